namespace Kestrune;

/// <summary>The remaining minutes of the buff for the whole server.</summary>
public sealed class PremiumBuffItem : Component
{
    Text leftTimeText = null!;
    double prevTime = -1;

    static DateTime Ends => Player.Instance.PremiumBuffExpiredTime;

    protected override void Built() => Get<Button>()!.Clicked += showBuffInfo;

    protected override void Frame() => Minutes.Write(leftTimeText, Ends - DataServer.Instance.GetServerTime(), ref prevTime);

    static void showBuffInfo() => Popup.Notification(DataText.Instance.GetTextValue("TEXT_PREMIUM_BUFF_INFO", DataServer.Show(Ends)), 2.5f);
}

static class Minutes
{
    public static readonly TimeSpan Endless = TimeSpan.MaxValue;

    /// <param name="shown">What was written last; -1 at first.</param>
    public static void Write(Text text, TimeSpan left, ref double shown)
    {
        var minutes = left == Endless ? double.PositiveInfinity : Math.Round(Math.Max(0, left.TotalMinutes), MidpointRounding.AwayFromZero);
        if (minutes == shown)
            return;

        shown = minutes;
        text.Value = left == Endless ? "∞" : $"{minutes:N0}m";
    }
}

/// <summary>Explains, when pressed, up to which level stat points are given.</summary>
public sealed class MaxUserLevelBuff : Component
{
    protected override void Built() => Get<Button>()!.Clicked += showBuffInfo;

    static void showBuffInfo()
    {
        var tables = DataGame.Instance.CommonData;
        var isEvent = tables.GetRuleServer("MAX_USER_LEVEL_BUFF_VALUE_EVENT") > 0;
        var alias = isEvent ? "TEXT_MAX_USER_LEVEL_BUFF_INFO_EVENT" : "TEXT_MAX_USER_LEVEL_BUFF_INFO";
        // Texts may use a second value; at present none does.
        Popup.Notification(DataText.Instance.GetTextValue(alias, tables.GetRuleServer("MAX_USER_LEVEL_BUFF_VALUE"), 2.5));
    }
}

/// <summary>The remaining minutes of each buff from an advert.</summary>
public sealed class BuffItems : Component
{
    Text[] leftTimes = [];
    List<AdBuffData> buffList = [];
    double[] shown = [];

    protected override void Created()
    {
        buffList = [.. DataGame.Instance.CommonData.GetAdBuffDatas().Take(leftTimes.Length)];
        shown = [.. buffList.Select(static _ => -1d)];
    }

    protected override void Frame()
    {
        var (isEndless, now) = (Player.Instance.AdsRemoved(), DataServer.Instance.GetServerTime());
        for (var i = 0; i < buffList.Count; i++)
        {
            var ends = Player.Instance.Storage.GetItem(ItemType.ADS_BUFF, buffList[i].Id)?.Expired ?? default;
            Minutes.Write(leftTimes[i], isEndless ? Minutes.Endless : ends - now, ref shown[i]);
        }
    }
}

/// <summary>How much the player has of one thing.</summary>
public sealed class ItemInfoWidget : Component
{
    public ItemType itemType;

    /// <summary>The item's alias in the tables, only needed for the type GROCERY.</summary>
    public string itemAlias = "";

    Image itemIcon = null!;
    int itemId;

    protected override void Visible()
    {
        if (itemType == ItemType.GROCERY)
            itemId = DataGame.Instance.CommonData.GetGroceryData(itemAlias)!.Id;
        itemIcon.Sprite = DataGame.Instance.GetItemIconSprite(itemType, itemId);
    }

    protected override void Frame() => Get<Counter>()!.Amount = itemType switch
    {
        ItemType.GOLD => Player.Instance.UserProperty.Gold,
        ItemType.DIAMOND => Player.Instance.UserProperty.Diamond,
        ItemType.GROCERY => Player.Instance.GetItemCount(itemId),
        _ => 0,
    };
}

/// <summary>The player's hero, dressed as in battle, for use in a window.</summary>
public sealed class CharacterWidget : StatePanel
{
    const string Rest = "Wait3";

    RigView ptChar = null!;

    protected override PropertySyncType[] Reads => [PropertySyncType.HERO, PropertySyncType.EQUIPMENT, PropertySyncType.COSTUME];

    protected override void updateItemList()
    {
        Wardrobe.Dress(ptChar, State);
        if (ptChar.Playing != Rest)
            ptChar.Play(Rest, loop: true);
    }
}
