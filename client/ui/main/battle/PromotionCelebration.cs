namespace Kestrune;

/// <summary>The rank that has just been won, and what it gives.</summary>
public sealed class PromotionCelebration : Celebration
{
    Text rank = null!;
    Text ability = null!;
    Image mark = null!;

    public void SetData()
    {
        Play();
        if (Player.Instance.GetNextPromotionId() is not (>= 2 and var next))
        {
            Node.ActiveSelf = false;
            return;
        }

        var tables = DataGame.Instance.CommonData;
        var reached = tables.GetMilitaryRank(next - 1);
        rank.Value = PromotionRow.NameOf(reached);
        ability.Value = PromotionRow.GainOf(reached);
        mark.Sprite = ResourceManager.Instance.GetSpriteFromAtlas("UI_HeroStanding", tables.GetCreature(reached.BossList[0]).IconImg);
    }
}
