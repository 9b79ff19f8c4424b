using static GameStruct.AbilityType;

namespace Kestrune;

/// <summary>The battle values of a hero, with a cell for each ability.</summary>
public abstract class Strengths : Component
{
    AbilityCell[] itemList = [];

    /// <param name="valueOf">Null leaves an ability out.</param>
    protected void Show(Func<AbilityType, string?> valueOf)
    {
        foreach (var cell in itemList)
            cell.Show(valueOf(cell.Ability));
    }
}

/// <summary>The values with which the player's hero is fighting, and the reward rates.</summary>
public sealed class CharacterBattleParameter : Strengths
{
    const double ShortDamage = 10_000, UsualPace = 0.75;

    public void UpdateItemList()
    {
        if (Battle.Instance.GetCharacter() is not { BattleParam: var hero })
            return;

        var rates = Player.Instance.AbilityOpt;
        Show(ability => ability switch
        {
            DAMAGE => hero.Damage > ShortDamage ? hero.Damage.ToDamageString() : $"{Math.Truncate(hero.Damage)}",
            HP => hero.Hp.ToDamageString(),
            CRITICAL_DAMAGE => $"{hero.CriticalDamage * 100:N2}%",
            CRITICAL_PROB => $"{hero.CriticalProb * 0.01:N2}%",
            CRITICAL_RESIST => $"{hero.CriticalResist * 0.01:N1}%",
            DEFENSE => $"{hero.Defense * 100:N2}%",
            PENETRATION => $"{hero.Penetration * 100:N0}%",
            ATTACK_SPEED => $"{hero.AttackSpeed * 100 / UsualPace:N1}%",
            SKILL_DAMAGE => $"{hero.SkillDamage * 100 + 100:N0}%",
            GOLD => $"{rates.GoldRewardUp * 100:N0}%",
            EXP => $"{rates.ExpRewardUp * 100:N0}%",
            _ => null,
        });
    }
}

/// <summary>The values of any hero, whether or not it is fighting.</summary>
public sealed class HeroBattleParameter : Strengths
{
    readonly BattleParameterCalculator battleParamCalculator = new();

    public void UpdateList(int creatureId)
    {
        var (hero, state) = (DataGame.Instance.CommonData.GetCreature(creatureId), Player.Instance.Storage);
        var worth = state.GetHero(CreatureType.KNIGHT, creatureId) is { } own
            ? battleParamCalculator.Calculate(own, state, null) : hero.BattleParameter;
        Show(ability => ability switch
        {
            DAMAGE => worth.Damage.ToDamageString(),
            HP => worth.Hp.ToDamageString(),
            CRITICAL_DAMAGE => $"{(worth.CriticalDamage * 100).ToDamageString()}%",
            CRITICAL_PROB => $"{worth.CriticalProb * 0.01:N2}%",
            CRITICAL_RESIST => $"{worth.CriticalResist * 0.01:N1}%",
            DEFENSE => worth.Defense > 0 ? $"1/{(1 / worth.Defense).ToDamageString()}" : "0",
            MOVE_SPEED => $"{worth.MoveSpeed * 100:N1}%",
            ATTACK_SPEED => $"{worth.AttackSpeed * 100:N1}%",
            SKILL_DAMAGE when hero.ActiveSkillId > 0 => $"{worth.SkillDamage * 100:N0}%",
            _ => null,
        });
    }
}

public sealed class AbilityCell : Component
{
    Image icon = null!;
    Text name = null!;
    Text value = null!;

    public AbilityType Ability { get; set; }

    public void Show(string? amount)
    {
        Node.ActiveSelf = amount != null;
        (name.Value, value.Value) = (DataGame.GetAbilityText(Ability), amount ?? "");
    }

    public void Show(string sign, string title, string amount) =>
        (icon.Sprite, name.Value, value.Value) = (Game.Pictures.Find(sign), title, amount);
}
