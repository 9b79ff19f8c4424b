namespace Kestrune;

/// <summary>Tells after a lost fight what would help: whoever still stood at the end lacks strength, whoever fell lacks health.</summary>
public sealed class FightAdvice : Component
{
    public static string Text => DataText.Instance.GetText(HasFallen ? "TEXT_ADVICE_HEALTH" : "TEXT_ADVICE_STRENGTH");

    /// <summary>With less than a whole point left nobody stands.</summary>
    static bool HasFallen => Battle.Instance.GetBattleUnit(BattleUnit.HeroSide, 0) is { PlayBattleParam.Hp: < 1 };

    protected override void Visible() => Get<Text>()!.Value = Text;
}
