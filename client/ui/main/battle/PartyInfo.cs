namespace Kestrune;

/// <summary>The hit points of both sides, each with a second bar that follows more slowly, and what the hero has dealt and taken.</summary>
public sealed class PartyInfo : Component
{
    const float backSliderSpeed = 3;

    readonly OpponentName opponentName = new();
    readonly DamageText dealt = new(), taken = new();
    Node sliderBg = null!;
    Text heroName = null!;
    Text attack = null!;
    Text damage = null!;
    Text enemyPartyName = null!;
    HitPoints hero = null!;
    HitPoints opponent = null!;

    public void SetVisible(bool visible) => sliderBg.ActiveSelf = visible;

    protected override void Created()
    {
        Battle.BattleChangedEvent += Reset;
        SetVisible(false);
    }

    protected override void Destroyed() => Battle.BattleChangedEvent -= Reset;

    protected override void Frame()
    {
        if (!sliderBg.ActiveSelf)
            return;

        hero.Show(BattleUnit.HeroSide, backSliderSpeed);
        opponent.Show(BattleUnit.EnemySide, backSliderSpeed);
        if (Battle.Instance.GetCharacter() is { } unit)
        {
            dealt.Show(attack, unit.TotalAttackDamage);
            taken.Show(damage, unit.TotalDamageReceived);
        }

        opponentName.Follow();
        enemyPartyName.Value = opponentName.Value;
    }

    void Reset(BattleContentsType type)
    {
        SetVisible(false);
        hero.Fill();
        opponent.Fill();
        // In the league the opponent's name stands on the banner that announces the fight.
        enemyPartyName.Node.ActiveSelf = type is not (BattleContentsType.LEAGUE or BattleContentsType.LEAGUE_USER);
        if (Player.Instance.Storage.GetEquippedHero(CreatureType.KNIGHT) is { } own)
            heroName.Value = $"Lv.{own.Level} {DataText.Instance.GetText(DataGame.Instance.CommonData.GetCreature(own.DataId).NameAlias)}";
    }
}

/// <summary>The health bar of one side.</summary>
public sealed class HitPoints : Component
{
    readonly DamageText shown = new();
    Image front = null!;
    Image back = null!;
    Text totalHp = null!;

    /// <summary>The highest maximum that the side has had, so that the death of a summoned helper shows as lost health.</summary>
    double total;

    public void Fill() => (front.Fill, back.Fill, total) = (1, 1, 0);

    public void Show(string side, float backSpeed)
    {
        var (left, full) = Battle.Instance.GetHitPoints(side);
        total = Math.Max(total, full);
        front.Fill = left > 0 ? (float)(left / total) : 0;
        var after = back.Fill + (front.Fill - back.Fill) * Math.Min(1, Game.Time.Delta * backSpeed);
        // The last hit empties both bars at once.
        var isBeaten = left <= 0 && !Battle.Instance.InBattle;
        back.Fill = isBeaten || front.Fill > after - 0.015f ? front.Fill : after;
        shown.Show(totalHp, Math.Truncate(left));
    }
}
