using GameStruct;
using Kestrune;
using static GameStruct.SkillEffectType;

namespace Tests.Content.Balance;

/// <summary>Equips the skills that help most in a fight.</summary>
static class Deck
{
    const int Size = 5;

    /// <summary>The length of a usual fight in seconds.</summary>
    const double Fight = 12;

    static Player Player => Player.Instance;
    static PropertyStorage State => Player.Storage;
    static CommonData Data => DataGame.Instance.CommonData;

    static IEnumerable<int> Known => State.SkillList.GetValueOrDefault(CreatureType.KNIGHT)?.Keys ?? Enumerable.Empty<int>();

    /// <summary>Turns copies of skills into stars, and then equips the best skills.</summary>
    public static void Wear()
    {
        foreach (var id in Known.ToList())
        {
            while (Player.CanTranscendSkill(id) && Player.TranscendSkill(id))
            {
            }
        }

        var hero = Buyer.Hero();
        var best = Known.OrderByDescending(id => Worth(id, hero)).Take(Size).ToList();
        if (best.TrueForAll(Player.IsEquippedSkill))
            return;
        for (var slot = 0; slot < best.Count; slot++)
            Player.ChangeSkillSlot(best[slot], slot);
    }

    /// <summary>The effect of the equipped skills in a fight, relative to that of normal attacks.</summary>
    public static double Worth(BattleParameter hero) => Known.Where(Player.IsEquippedSkill).Sum(id => Worth(id, hero));

    static double Worth(int id, BattleParameter hero)
    {
        var (skill, level) = (Data.GetSkillData(CreatureType.KNIGHT, id)!, State.GetSkill(CreatureType.KNIGHT, id)!.Level);
        var rival = Data.GetBattleContentsData(Player.UserProperty.MaxStageNo).BattleParam;
        return Math.Max(1, Fight / skill.Cooltime) * skill.EffectList.Select((effect, i) => effect switch
        {
            NORMAL_ATTACK => skill.ExecCount / Fight,
            DAMAGE => Harm(skill),
            ATTACH_TARGET_EFFECT => Harm(Data.GetSkillData(CreatureType.NONE, skill.HitSkillId)!),
            HEAL => skill.ValueOf(i, level) * skill.ExecCount / hero.Hp,
            SHIELD => Share(i) * skill.ExecCount,
            DAMAGE_UP or ATTACK_SPEED_UP or DAMAGE_DOWN or DEFENSE_UP or REFLECTION => Share(i) * skill.Duration / Fight,
            _ => 0,
        }).Sum();

        double Share(int effect) => skill.ValueOf(effect, level) * SkillCalls.Percent;

        double Harm(SkillData hit) => hit.ValueOf(0, level) * hit.ExecCount * (1 + hero.SkillDamage) / rival.Hp;
    }
}
