using static Kestrune.BattleContentsType;

namespace Kestrune;

public sealed partial class UIWorld
{
    const float BannerSeconds = 1.8f;

    Slider sliderBossChallengeTimeLimit = null!;
    Node victoryTitle = null!;
    DuelStart? duelStartObj;
    BattleContentsType battleContentsType = LEAGUE;

    void BindBattle()
    {
        Battle.BattleChangedEvent += BattleChanged;
        Battle.BattleVictoryEvent += BattleVictory;
        Battle.BattleVictoryEvent += OfferNextBattle;
        Battle.BattleDefeatedEvent += OfferNextBattle;
    }

    void ReleaseBattle()
    {
        Battle.BattleChangedEvent -= BattleChanged;
        Battle.BattleVictoryEvent -= BattleVictory;
        Battle.BattleVictoryEvent -= OfferNextBattle;
        Battle.BattleDefeatedEvent -= OfferNextBattle;
    }

    void BattleChanged(BattleContentsType type)
    {
        battleContentsType = type;
        sliderBossChallengeTimeLimit.Node.ActiveSelf = false;
        HideDuelStart();
        if (type is LEAGUE or LEAGUE_USER or DUEL)
            duelStartObj = Banner("DuelStart")?.Get<DuelStart>();
        else if (type is not (HUNTING_NORMAL or TOWER or DEFENSIVE_BATTLE))
            Banner("BossWarning");
        if (type != HUNTING_NORMAL)
            StartRoutine(ShowBattleUi(type));
    }

    /// <summary>Below all that the overlay itself has to say.</summary>
    Node? Banner(string label)
    {
        var banner = ResourceManager.Instance.GetResource<Engine.Assets.Template>(label)?.Make(Node);
        banner?.SiblingIndex = 0;
        return banner;
    }

    void HideDuelStart()
    {
        duelStartObj?.Hide();
        duelStartObj = null;
    }

    // Another mode may have begun during the banner.
    IEnumerator<Wait> ShowBattleUi(BattleContentsType type)
    {
        yield return Wait.Seconds(BannerSeconds);
        if (battleContentsType != type)
            yield break;

        sliderBossChallengeTimeLimit.Node.ActiveSelf = true;
    }

    // The league tells its results by itself.
    void BattleVictory(BattleContentsType type, bool bossClear)
    {
        if (type is not (LEAGUE or LEAGUE_USER or DUEL))
            StartRoutine(ShowVictoryTitle());
    }

    IEnumerator<Wait> ShowVictoryTitle()
    {
        yield return Wait.Seconds(0.4f);
        victoryTitle.ActiveSelf = true;
        yield return Wait.Seconds(1.6f);
        victoryTitle.ActiveSelf = false;
    }

    void ShowTime() => sliderBossChallengeTimeLimit.Value = Battle.Instance is { } battle ? battle.PassedTime / battle.TimeLimit : 0;
}
