using Engine.Tweens;
using static Kestrune.BattleContentsType;
using static Kestrune.Buttons;
using static Kestrune.NotificationType;

namespace Kestrune;

/// <summary>The buttons on the main screen that open windows.</summary>
public sealed partial class UIWorld
{
    /// <summary>The first league in which gifts are offered.</summary>
    const int GiftLeague = 2;

    // A scene may lack some of the windows. Their buttons are hidden.
    Node? popupAchievement;
    Node? popupChatting;
    Node? popupGuild;
    Node? popupWeeklyAttendance;
    Node? popupAttendance;
    Node? popupBattleFormula;
    Node? popupRoulette;
    Node? popupMap;
    Node? popupLotteryTicket;
    Node? popupEventDungeon;
    Node? popupEventItem;
    Node? popupMailbox;
    Node? popupLeaguePackage;
    Node? popupPassPackage;
    Node? popupVip;
    Node? buffItemPopup;

    WorldButton btnBossChallenge = null!;
    WorldButton btnAchievement = null!;
    WorldButton btnBuffItem = null!;
    WorldButton btnChatting = null!;
    WorldButton btnGuild = null!;
    WorldButton btnBattleFormula = null!;
    WorldButton btnMailbox = null!;
    WorldButton btnPassPackage = null!;
    WorldButton btnVip = null!;
    WorldButton btnRanking = null!;
    WorldButton btnMap = null!;
    WorldButton btnMainNotice = null!;
    WorldButton btnBonusGift = null!;
    WorldButton btnLotteryTicket = null!;
    WorldButton btnLeaguePackage = null!;
    WorldButton btnEventDungeon = null!;
    WorldButton btnEventItem = null!;
    Node imgRankingLocked = null!;
    Node buffItems = null!;

    /// <summary>Null while there is none.</summary>
    static EventDungeonData? EventDungeon => DataGame.Instance.CommonData.GetEventDungeonData((int)Rule("EVENT_DUNGEON_ID"));

    static double Rule(string alias) => DataGame.Instance.CommonData.GetRuleServer(alias);

    public void ShowAchievement() => Open(popupAchievement);
    public void ShowChatting() => Open(popupChatting);
    public void ShowGuild() => Open(popupGuild);
    public void ShowBattleFormula() => Open(popupBattleFormula);
    public void ShowBonusGift() => Open(popupRoulette);
    public void ShowLotteryTicket() => Open(popupLotteryTicket);
    public void ShowPassPackage() => Open(popupPassPackage);
    public void ShowEventItem() => Open(popupEventItem);
    public void ShowMap() => Open(popupMap);
    public void showBuffItemPopup() => Open(buffItemPopup);

    public void ShowEventDungeon()
    {
        if (EventDungeon != null)
            Open(popupEventDungeon);
    }

    /// <summary>Opens the attendance calendar, and over it the weekly one if its gift is available.</summary>
    public void ShowAttendance()
    {
        Open(popupAttendance);
        if (Player.Instance.IsWeeklyAttendanceAvailable())
            Open(popupWeeklyAttendance);
    }

    /// <summary>Opens the screen where a tutorial quest is done.</summary>
    public void openContents(TutorialQuestType type)
    {
        if (type == TutorialQuestType.AD_BUFF)
            showBuffItemPopup();
    }

    static void Open(Node? popup) => popup?.ActiveSelf = true;

    static bool IsCharged(ContentQuotaType type) => Player.Instance.Storage.GetContentQuota(type, 1) is { Value: >= 1 };

    void BindButtons()
    {
        btnBossChallenge.Bind(static () => Battle.Instance.ChallengeBoss(HUNTING_BOSS, 0));
        btnAchievement.Bind(popupAchievement, ShowAchievement,
            ACHIEVEMENT_DAILY_COMPLETED, ACHIEVEMENT_REPEAT_COMPLETED, ACHIEVEMENT_PERMANENT_COMPLETED);
        btnBuffItem.Bind(buffItemPopup, showBuffItemPopup, BUFF_ADS_READY);
        buffItems.ActiveSelf = buffItemPopup != null;
        btnChatting.Bind(popupChatting, ShowChatting, NEW_CHATTING);
        btnGuild.Bind(popupGuild, ShowGuild, GUILD_ATTENDANCE_REWARD);
        btnBattleFormula.Bind(popupBattleFormula, ShowBattleFormula);
        btnMailbox.Bind(popupMailbox, () => Open(popupMailbox), MAIL_REMAINED);
        btnPassPackage.Bind(popupPassPackage, ShowPassPackage, ACHIEVEMENT_PASS_COMPLETED);
        btnVip.Bind(popupVip, () => Open(popupVip), ACHIEVEMENT_VIP_COMPLETED);
        btnRanking.Bind(ShowRanking);
        btnMap.Bind(popupMap, ShowMap);
        btnMainNotice.Bind(ShowMainNotice);
        btnBonusGift.Bind(popupRoulette, ShowBonusGift);
        btnLotteryTicket.Bind(popupLotteryTicket, ShowLotteryTicket);
        btnLeaguePackage.Bind(popupLeaguePackage, () => Open(popupLeaguePackage));
        btnEventDungeon.Bind(popupEventDungeon, ShowEventDungeon);
        btnEventItem.Bind(popupEventItem, ShowEventItem,
            ACHIEVEMENT_EVENT_PASS_COMPLETED, ACHIEVEMENT_EVENT_COMPLETED, EVENT_DAILY_FREE_PACKAGE, EVENT_ADS_READY);
        ShowEvents();
        new Sequence()
            .Swell(btnBonusGift.Node, 1.2f, 0.1f)
            .Wait(1.2f).Loop().Play();
    }

    // The button of the event shop shows the event's currency, that of the event dungeon the dungeon's icon.
    void ShowEvents()
    {
        if (Player.Instance.EventShopIsOpen && DataGame.Instance.CommonData.GetGroceryData(Player.Instance.EventItemId) is { } money)
            btnEventItem.Find<Image>("Icon")!.Sprite = DataGame.Instance.GetItemIconSprite(ItemType.GROCERY, money.Id);
        if (EventDungeon is not { } dungeon)
            return;

        btnEventDungeon.Find<Image>("Icon")!.Sprite = ResourceManager.Instance.GetSpriteFromAtlas("UI_TreasurePlate", dungeon.IconImg);
        btnEventDungeon.Find<Text>("Text")!.Value = DataText.Instance.GetText(dungeon.SimpleNameAlias);
    }

    void ShowButtons()
    {
        btnBossChallenge.Offered = battleContentsType is LEAGUE or LEAGUE_USER or HUNTING_NORMAL;
        btnMainNotice.Offered = Merger != null;
        btnMap.Offered = battleContentsType == HUNTING_NORMAL;
        btnLeaguePackage.Offered = Player.Instance.HasLeagueOffer();
        btnEventItem.Offered = Player.Instance.EventShopIsOpen;
        btnEventDungeon.Offered = EventDungeon != null;
        imgRankingLocked.ActiveSelf = DataGame.Instance.CommonData.GetLeague(User.MaxStageNo) is { League: < LeagueType.LEAGUE_BRONZE };

        // One gift at a time: what was earned offline, the bonus gift, the lottery.
        var mayOffer = !offlineReward.Node.ActiveSelf && Player.Instance.GetCurrentLeagueId() >= GiftLeague;
        btnBonusGift.Offered = mayOffer && popupRoulette is { ActiveSelf: false } && IsCharged(ContentQuotaType.DAILY_ROULETTE);
        btnLotteryTicket.Offered = mayOffer && !btnBonusGift.Node.ActiveSelf && IsCharged(ContentQuotaType.LOTTERY) &&
            Player.Instance.Storage.GetLotteryTicketProperty() is { LotteryNumbers: 0 };
    }
}

/// <summary>A button on the main screen that opens a window and shows the red dot for it.</summary>
public sealed class WorldButton : Component
{
    Node notify = null!;
    NotificationType[] dots = [];
    bool leadsSomewhere;

    /// <summary>Shows or hides the button. It stays hidden if there is nothing to open.</summary>
    public bool Offered { set => Node.ActiveSelf = leadsSomewhere && value; }

    public void Bind(Action open, params NotificationType[] dots)
    {
        (this.dots, leadsSomewhere) = (dots, true);
        On(Get<Button>()!, open);
    }

    public void Bind(Node? window, Action open, params NotificationType[] dots)
    {
        if (window != null)
            Bind(open, dots);
        else
            Offered = false;
    }

    protected override void Frame() => notify.ActiveSelf = ContentsNotification.Instance.IsAnyAvailable(dots);
}
