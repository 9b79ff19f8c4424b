using static Kestrune.Buttons;

namespace Kestrune;

/// <summary>The attendance calendar, with a gift for each day of four weeks.</summary>
public sealed class AttendancePopup : StatePopup
{
    DayCell[] itemList = [];
    Button btnGet = null!;

    protected override PropertySyncType[] Reads => [PropertySyncType.USER];

    protected override void Built() => On(btnGet, getReward);

    protected override void updateItemList()
    {
        var isAvailable = btnGet.Interactable = Player.Instance.IsAttendanceAvailable();
        var next = DayCell.Next(Player.Instance.UserProperty.AttendanceDay, itemList.Length);
        for (var i = 0; i < itemList.Length; i++)
        {
            if (Tables.GetAttendanceData(i + 1) is { } day)
                itemList[i].Show(i, next, day.Reward, isAvailable);
        }
    }

    void getReward()
    {
        Player.Instance.GiveAttendanceReward();
        Hide();
    }
}

/// <summary>A calendar with seven gifts. One can be claimed each time it opens.</summary>
public sealed class WeeklyAttendancePopup : StatePopup
{
    DayCell[] itemList = [];
    Button btnGet = null!;
    bool alreadyGetReward;

    protected override PropertySyncType[] Reads => [PropertySyncType.USER];

    protected override void Built() => On(btnGet, getReward);

    protected override void updateItemList()
    {
        var next = DayCell.Next(Player.Instance.UserProperty.WeeklyAttendanceDay, itemList.Length);
        for (var i = 0; i < itemList.Length; i++)
        {
            if (Tables.GetWeeklyAttendanceData(i + 1) is { } day)
                itemList[i].Show(i, next, day.Reward, isAvailable: true);
        }
    }

    protected override void Leave()
    {
        alreadyGetReward = false;
        base.Leave();
    }

    void getReward()
    {
        if (alreadyGetReward)
            return;

        alreadyGetReward = true;
        Player.Instance.GiveWeeklyAttendanceReward();
        Hide();
    }
}

/// <summary>A day of a calendar, and what it brings.</summary>
public sealed class DayCell : Component
{
    const float Past = 0.16f;

    Node bgOn = null!;
    Image icon = null!;
    Text day = null!;
    Text value = null!;
    Node check = null!;
    Node focus = null!;

    /// <summary>The index of the next day to claim. After the last day the calendar starts again.</summary>
    public static int Next(int claimed, int days) => claimed < days ? claimed : 0;

    public void Show(int index, int next, RewardData reward, bool isAvailable)
    {
        day.Value = $"Day {index + 1}";
        value.Value = reward.Value.ToMoneyString();
        icon.Sprite = reward.ItemType == ItemType.RANDOM_BOX ? Game.Pictures.Find("UI_CommonIcon/box_1")
            : DataGame.Instance.GetItemIconSprite(reward.ItemType, reward.DataId);
        var isTaken = index < next;
        (bgOn.ActiveSelf, check.ActiveSelf, focus.ActiveSelf) = (!isTaken, isTaken, index == next && isAvailable);
        icon.Alpha = value.Alpha = isTaken ? Past : 1;
    }
}
