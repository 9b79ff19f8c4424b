using static Kestrune.BattleContentsType;

namespace Kestrune;

/// <summary>Who of two duellists has dealt more, as a rope that both pull.</summary>
public sealed class DuelInfo : Component
{
    const float LeastShare = 10;

    readonly DamageText myDamage = new(), opponentDamage = new();
    Slider mySlider = null!;
    Text myTotalDamage = null!;
    Text opponentTotalDamage = null!;

    protected override void Visible() => mySlider.Value = 50;

    protected override void Frame()
    {
        var mine = Dealt(BattleUnit.HeroSide);
        var theirs = Dealt(BattleUnit.EnemySide);
        myDamage.Show(myTotalDamage, mine);
        opponentDamage.Show(opponentTotalDamage, theirs);
        if (mine + theirs > 0)
            mySlider.Value = Math.Clamp((float)(mine / (mine + theirs) * 100), LeastShare, 100 - LeastShare);
    }

    static double Dealt(string side) => Battle.Instance.GetBattleUnit(side, 0)?.TotalAttackDamage ?? 0;
}

/// <summary>The damage so far, where it is what counts.</summary>
public sealed class RaidInfo : Component
{
    readonly DamageText shown = new();
    Text damage = null!;

    protected override void Frame()
    {
        if (Battle.Instance is { BattleContentsType: RAID or DEVILS_WORLD } battle && battle.GetBattleUnit(BattleUnit.HeroSide, 0) is { } hero)
            shown.Show(damage, hero.TotalAttackDamage);
    }
}

/// <summary>The kills so far, where they are what counts.</summary>
public sealed class TowerInfo : Component
{
    Text killCount = null!;
    int shown;

    protected override void Visible() => Show(0);

    protected override void Frame()
    {
        if (Battle.Instance.NumberOfMonsterKills != shown)
            Show(Battle.Instance.NumberOfMonsterKills);
    }

    void Show(int kills)
    {
        shown = kills;
        killCount.Value = DataText.Instance.GetTextValue("TEXT_MONSTER_KILL_COUNT", kills);
    }
}

/// <summary>Writes an amount only when it has changed: most frames bring no blow.</summary>
public sealed class DamageText
{
    double shown = -1;

    public void Show(Text text, double amount)
    {
        if (amount == shown)
            return;

        shown = amount;
        text.Value = amount.ToDamageString();
    }
}
