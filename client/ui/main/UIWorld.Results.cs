using Engine.Tweens;
using static Kestrune.BattleContentsType;

namespace Kestrune;

/// <summary>How a fight has ended, and what comes next.</summary>
public sealed partial class UIWorld
{
    /// <summary>How long the results are shown before the next fight is offered.</summary>
    const float ModeDelay = 2.4f;

    BattleResultPopup battleResult = null!;
    BossKillReward bossKillReward = null!;
    LeaguePromotionPopup leaguePromotion = null!;
    PromotionCelebration promotionCelebration = null!;
    FirstPlaceRewardPopup firstPlaceReward = null!;
    Node victoryTitle = null!;
    BattleModePopup battleMode = null!;
    Sequence? _battleResultSeq;
    Sequence? _bossKillRewardSeq;
    Routine? offer;

    // League fights and duels have result windows of their own.
    void BattleVictory(BattleContentsType type, bool bossClear)
    {
        buffInfo.SetVisible(false);
        if (type is LEAGUE or LEAGUE_USER or DUEL)
        {
            bloodCurse.ActiveSelf = false;
            offer = StartRoutine(showBattleMode());
            return;
        }

        Announce("VictoryEffect").Destroy(Battle.Instance.AutoBossChallenge ? 0.9f : 1.8f);
        HideWidgets();
        StartRoutine(ShowVictoryTitle(type));
        if (type != PROMOTION)
            return;

        promotionCelebration.Node.ActiveSelf = true;
        promotionCelebration.SetData();
    }

    void BattleDefeated(BattleContentsType type)
    {
        buffInfo.SetVisible(false);
        bloodCurse.ActiveSelf = false;
        offer = StartRoutine(showBattleMode());
        if (!Battle.Instance.BossDefeatIngore)
            toggleBossRepeat.IsOn = toggleBossRepeatInBoss.IsOn = false;
    }

    IEnumerator<Wait> ShowVictoryTitle(BattleContentsType type)
    {
        var isBoss = type == HUNTING_BOSS;
        yield return Wait.Seconds(isBoss ? 0.3f : 0.4f);
        victoryTitle.ActiveSelf = true;
        yield return Wait.Seconds(!isBoss ? 1.6f : Battle.Instance.AutoBossChallenge ? 0.9f : 2.1f);
        victoryTitle.ActiveSelf = false;
    }

    // Does nothing after other fights, which return to the league by themselves. Stopped when the next fight begins.
    IEnumerator<Wait> showBattleMode()
    {
        yield return Wait.Seconds(ModeDelay);
        if (Battle.Instance is not { BattleContentsType: LEAGUE or LEAGUE_USER, IsChanging: false })
            yield break;

        partyInfo.SetVisible(false);
        HideDuelStart();
        battleMode.Show();
    }

    // The banners are activated at once, but stay transparent until their delay has passed.
    void ShowBattleResult(BattleResult result, int prevStageNo, int currentStageNo, List<RewardData> rewardList)
    {
        _battleResultSeq?.Kill();
        battleResult.Node.ActiveSelf = true;
        battleResult.SetData(result, prevStageNo, currentStageNo, rewardList);
        _battleResultSeq = PassBy(battleResult.Node, 0.05f, 1.25f, 1.9f);
        if (prevStageNo >= currentStageNo)
            return;

        _bossKillRewardSeq?.Kill();
        bossKillReward.Node.ActiveSelf = true;
        _bossKillRewardSeq = PassBy(bossKillReward.Node, 0.55f, 1.2f, 1.4f);
        var tables = DataGame.Instance.CommonData;
        if (tables.GetLeague(currentStageNo) is not { } league || tables.GetLeague(prevStageNo)?.DataId == league.DataId)
            return;

        leaguePromotion.Node.ActiveSelf = true;
        leaguePromotion.SetData(prevStageNo, currentStageNo);
        StepLeague(league.DataId - 1);
    }

    /// <summary>Shows a banner for a while, then hides it.</summary>
    static Sequence PassBy(Node banner, float delay, float size, float stay) => Pop(banner, delay, size)
        .Wait(stay)
        .Append(banner.Get<Group>()!.FadeTo(0, 0.3f))
        .Call(() => banner.ActiveSelf = false)
        .Play();

    static Sequence Pop(Node banner, float delay, float size)
    {
        var group = banner.Get<Group>()!;
        (group.Alpha, banner.LocalScale) = (0, Vector3.One);
        return new Sequence().Wait(delay)
            .Append(group.FadeTo(1, 0))
            .Swell(banner, size, 0.1f);
    }

    void showFirstPlaceReward()
    {
        firstPlaceReward.Node.ActiveSelf = true;
        firstPlaceReward.SetData();
    }

    // What was bought in the shop is shown there.
    static void AddEquipmentDropInfo(ItemType type, int dataId, double value, bool shopPurchase)
    {
        if (type != ItemType.EQUIPMENT || shopPurchase)
            return;

        var template = ResourceManager.Instance.GetResource<Engine.Assets.Template>("WorldEffect/EquipmentDropInfo");
        template?.Make(Game.Scenes.Find("Canvas Top")).Get<EquipmentDropInfo>()!.Show(dataId, (int)value, true);
    }

    // Shows no messages while a window is open.
    static void AddItemDropInfo(ItemType type, int dataId, double value)
    {
        if (type is ItemType.GROCERY or ItemType.EQUIPMENT && PopupManager.Instance.GetPopupCount() == 0)
            Player.ShowItemAcquisitionNotification(type, dataId, Math.Truncate(value), Popup.UsualSeconds);
    }
}
