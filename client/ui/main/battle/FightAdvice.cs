namespace Kestrune;

/// <summary>Tells after a lost fight what would help: whoever still stood at the end lacks strength, whoever fell lacks health.</summary>
public sealed class FightAdvice : Component
{
    /// <summary>For a fight of the league, which has easier ones, but not yet in the first.</summary>
    public static string Text => Advise(hasEasierOnes: !Player.Instance.IsInFirstLeague);

    /// <summary>With less than a whole point left nobody stands.</summary>
    static bool HasFallen => Battle.Instance.GetBattleUnit(BattleUnit.HeroSide, 0) is { PlayBattleParam.Hp: < 1 };

    // The window tells of all other fights.
    protected override void Visible() => Get<Text>()!.Value = Advise(hasEasierOnes: false);

    static string Advise(bool hasEasierOnes) => DataText.Instance.GetText(hasEasierOnes
        ? HasFallen ? "TEXT_ADVICE_HEALTH" : "TEXT_ADVICE_STRENGTH"
        : HasFallen ? "TEXT_ADVICE_HEALTH_FIRST" : "TEXT_ADVICE_STRENGTH_FIRST");
}
