using Engine.Tweens;
using static Kestrune.Buttons;

namespace Kestrune;

/// <summary>The part of the main screen directly over the battle: the current league, and the buttons that open windows.</summary>
public sealed partial class UIWorld : Component
{
    Image leagueIcon = null!;
    Text leagueName = null!;
    Button btnleagueLeft = null!;
    Button btnleagueRight = null!;
    Button offlineReward = null!;
    Node premiumBuffItem = null!;

    static UserProperty User => Player.Instance.UserProperty;

    public void Init()
    {
        Node.ActiveSelf = true;
        On(btnleagueLeft, () => StepLeague(-1));
        On(btnleagueRight, () => StepLeague(1));
        offlineReward.Clicked += showOfflineRewardPopup;
        BindButtons();
        BindBattle();
        BindRewards();
        Player.BattleResultEvent += ShowBattleResult;
        Player.FirstPlaceAchievementEvent += showFirstPlaceReward;
        Battle.ItemDropEvent += AddItemDropInfo;
        Player.ItemPurchaseEvent += AddEquipmentDropInfo;
        Player.AttendanceAvailableEvent += ShowAttendance;
        ProcessPacket.RecvSuccessPacketEvent += processPacket;
        UpdateLeagueIcon();
        var earned = Player.Instance.OfflineRewardData;
        offlineReward.Node.ActiveSelf = earned.Gold > 0 || earned.Exp > 0;
        if (offlineReward.Node.ActiveSelf)
            new Sequence().Append(offlineReward.Node.ShakeAngles(new(0, 15, 0), 10, 0.3f)).Wait(0.9f).Loop().Play();
        if (DialoguePopup.WasSeen && Player.Instance.IsAttendanceAvailable())
            ShowAttendance();
    }

    protected override void Destroyed()
    {
        Player.BattleResultEvent -= ShowBattleResult;
        Player.FirstPlaceAchievementEvent -= showFirstPlaceReward;
        Battle.ItemDropEvent -= AddItemDropInfo;
        Player.ItemPurchaseEvent -= AddEquipmentDropInfo;
        Player.AttendanceAvailableEvent -= ShowAttendance;
        ProcessPacket.RecvSuccessPacketEvent -= processPacket;
        ReleaseBattle();
        ReleaseRewards();
    }

    protected override void Frame()
    {
        ShowFight();
        ShowButtons();
        premiumBuffItem.ActiveSelf = DataServer.Instance.GetServerTime() < Player.Instance.PremiumBuffExpiredTime;
        var chooses = Battle.Instance is not { RankerChallenge: true };
        btnleagueLeft.Node.ActiveSelf = chooses && User.CurrentLeagueNo > 1;
        btnleagueRight.Node.ActiveSelf = chooses && User.CurrentLeagueNo < Player.Instance.HighestLeagueNo;
    }

    void StepLeague(int step)
    {
        Player.Instance.ChangeCurrentLanguage(step);
        UpdateLeagueIcon();
    }

    /// <summary>Shows the league of the player's rank during a ranker challenge, otherwise the league that the player has chosen.</summary>
    void UpdateLeagueIcon()
    {
        var tables = DataGame.Instance.CommonData;
        var league = Battle.Instance is { RankerChallenge: true } ? tables.GetLeague(User.MaxStageNo)
            : tables.GetLeagueDatas().ElementAtOrDefault(Math.Max(1, User.CurrentLeagueNo) - 1);
        if (league != null)
            ShowLeague(league);
    }

    void ShowLeague(LeagueData league)
    {
        leagueIcon.Sprite = ResourceManager.Instance.GetSpriteFromAtlas("UI_LeagueIcon", league.IconImg);
        leagueName.Value = $"{DataText.Instance.GetText(league.NameAlias)} {DataText.Instance.GetText("TEXT_LEAGUE")}";
    }

    void showOfflineRewardPopup()
    {
        offlineReward.Node.ActiveSelf = false;
        var earned = Player.Instance.OfflineRewardData;
        ResourceManager.Instance.GetResource<Engine.Assets.Template>("OfflineRewardPopup")?.Make(Game.Scenes.Find("Canvas Top"))
            .Get<OfflinewReward>()!.SetData(earned.OfflineTime, earned.Gold, earned.Exp, earned.results);
    }
}
