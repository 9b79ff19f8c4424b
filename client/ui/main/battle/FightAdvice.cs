namespace Kestrune;

/// <summary>Tells after a lost fight what would help: whoever still stood at the end lacks strength, whoever fell lacks health.</summary>
public sealed class FightAdvice : Component
{
    /// <summary>So many defeats in a row, and the next rank is sought in vain.</summary>
    const int Series = 3;

    /// <summary>For a fight of the league, which has easier ones, but not yet in the first. The villain stands a step below the next hero.</summary>
    public static string Text => !Player.Instance.IsAtTop &&
        Battle.Instance is { RankerChallenge: true, NumberOfConsecutiveDefeats: > 0 and var defeats } && defeats % Series == 0
        ? DataText.Instance.GetText("TEXT_ADVICE_VILLAIN") : Advise(hasEasierOnes: !Player.Instance.IsInFirstLeague);

    /// <summary>With less than a whole point left nobody stands.</summary>
    static bool HasFallen => Battle.Instance.GetBattleUnit(BattleUnit.HeroSide, 0) is { PlayBattleParam.Hp: < 1 };

    // The window tells of all other fights.
    protected override void Visible() => Get<Text>()!.Value = Advise(hasEasierOnes: false);

    static string Advise(bool hasEasierOnes) => DataText.Instance.GetText(hasEasierOnes
        ? HasFallen ? "TEXT_ADVICE_HEALTH" : "TEXT_ADVICE_STRENGTH"
        : HasFallen ? "TEXT_ADVICE_HEALTH_FIRST" : "TEXT_ADVICE_STRENGTH_FIRST");
}
