using Engine.Tweens;
using static Kestrune.BattleContentsType;

namespace Kestrune;

/// <summary>A bar that shows how much of the damage in a duel each side has dealt.</summary>
public sealed class DuelInfo : Component
{
    const float LeastShare = 10;

    readonly DamageText myDamage = new(), opponentDamage = new();
    Slider mySlider = null!;
    Text myName = null!;
    Text opponentName = null!;
    Text myTotalDamage = null!;
    Text opponentTotalDamage = null!;

    protected override void Visible()
    {
        mySlider.Value = 50;
        (myName.Value, opponentName.Value) = (Player.Instance.UserName, Battle.Instance.OpponentStorage.UserProp.UserName);
    }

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

/// <summary>The damage dealt so far, in raids and against devils.</summary>
public sealed class RaidInfo : Component
{
    readonly DamageText shown = new();
    Text damage = null!;

    protected override void Frame()
    {
        if (Battle.Instance is { BattleContentsType: RAID or DEVILS_WORLD } battle && battle.GetCharacter() is { } hero)
            shown.Show(damage, hero.TotalAttackDamage);
    }
}

/// <summary>The number of kills so far, in towers and defence battles.</summary>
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

/// <summary>Counts down the last seconds of a league fight without a winner.</summary>
public sealed class BloodCurseInfo : Component
{
    const int Seconds = 10;

    Group descText = null!;
    Text countText = null!;
    float timeInterval;
    int count;
    Sequence? _seq;

    protected override void Visible()
    {
        timeInterval = 0;
        Show(Seconds);
        descText.Alpha = 1;
        _seq = new Sequence().Wait(2.5f).Append(descText.FadeTo(0, 0.5f)).Play();
    }

    protected override void Hidden() => _seq?.Kill();

    protected override void Frame()
    {
        timeInterval += Game.Time.Delta;
        if (timeInterval < 1)
            return;

        timeInterval--;
        Show(count - 1);
    }

    void Show(int left)
    {
        count = left;
        countText.Value = $"{left}";
    }
}

/// <summary>Names the place where a hunt begins.</summary>
public sealed class StageTitle : Component
{
    Text textRegionName = null!;

    public void SetRegionName(string regionName) => textRegionName.Value = regionName;
}

/// <summary>Writes an amount only when it has changed, which in most frames it has not.</summary>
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
