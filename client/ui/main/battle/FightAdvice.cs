namespace Kestrune;

/// <summary>Tells after a lost fight what would help: whoever still stood at the end lacks strength, whoever fell lacks health.</summary>
public sealed class FightAdvice : Component
{
    // In the first league there are no easier fights yet.
    public static string Text => DataText.Instance.GetText(Player.Instance.IsInFirstLeague
        ? HasFallen ? "TEXT_ADVICE_HEALTH_FIRST" : "TEXT_ADVICE_STRENGTH_FIRST"
        : HasFallen ? "TEXT_ADVICE_HEALTH" : "TEXT_ADVICE_STRENGTH");

    /// <summary>With less than a whole point left nobody stands.</summary>
    static bool HasFallen => Battle.Instance.GetBattleUnit(BattleUnit.HeroSide, 0) is { PlayBattleParam.Hp: < 1 };

    protected override void Visible() => Get<Text>()!.Value = Text;
}
