namespace Kestrune;

/// <summary>The rank that has just been won, and what it gives.</summary>
public sealed class PromotionCelebration : Celebration
{
    Text rank = null!;
    Text ability = null!;
    Image mark = null!;

    public void SetData()
    {
        var tables = DataGame.Instance.CommonData;
        var next = Player.Instance.GetNextPromotionId();
        var reached = tables.GetMilitaryRank(next > 0 ? next - 1 : tables.GetAchievementDatasByType(AchievementType.ACHIEVEMENT_RANK_PROMOTION)!.Count);
        Play();
        rank.Value = PromotionRow.NameOf(reached);
        ability.Value = PromotionRow.GainOf(reached);
        mark.Sprite = ResourceManager.Instance.GetSpriteFromAtlas("UI_HeroStanding", tables.GetCreature(reached.BossList[0]).IconImg);
    }

    protected override void Popped() => SoundManager.Instance.PlaySFX("SOUND_SFX_FANFARE");
    protected override void Landed() => DataGame.CreateEffectFromObjectPool(mark.Node, "UIEffect/MagicCircleBlastYellow", 2.1f, default);
}
