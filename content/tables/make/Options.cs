namespace Make;

/// <summary>What is drawn into slots: tattoos, the stars of the night sky, and fate. Each has six classes of values.</summary>
static class Options
{
    const int Classes = 6;

    /// <summary>
    /// The stage whose hero a class is made for. Luck can bring the best class on the first day, so it may not be worth more than all else;
    /// a page of the night sky is only seen by those who have filled the one before.
    /// </summary>
    static readonly int[] Stages = [14, 20, 27, 34, 42, 52];
    const int StagesAPage = 35;

    static readonly AbilityType[] Tattoos =
        [AbilityType.DAMAGE, AbilityType.HP, AbilityType.CRITICAL_DAMAGE, AbilityType.SKILL_DAMAGE, AbilityType.GOLD, AbilityType.EXP];

    static readonly AbilityType[] FineTattoos =
        [AbilityType.DAMAGE, AbilityType.HP, AbilityType.CRITICAL_DAMAGE, AbilityType.DEFENSE, AbilityType.GOLD, AbilityType.EXP];

    static readonly AbilityType[] Stars =
    [
        AbilityType.DAMAGE, AbilityType.HP, AbilityType.GOLD, AbilityType.CRITICAL_DAMAGE, AbilityType.ATTACK_SPEED, AbilityType.EXP,
        AbilityType.SKILL_DAMAGE, AbilityType.PENETRATION,
    ];

    static readonly AbilityType[] Fates =
        [AbilityType.DAMAGE, AbilityType.HP, AbilityType.CRITICAL_DAMAGE, AbilityType.SKILL_DAMAGE, AbilityType.GOLD, AbilityType.EXP];

    public static void Write(Sheets sheets)
    {
        sheets.Write("tattoo", "type data_id ability grade_{6}_min grade_{6}_max",
            from type in new[] { TattooType.NORMAL, TattooType.ADVANCED }
            from slot in (type == TattooType.NORMAL ? Tattoos : FineTattoos).Select(static (ability, i) => (Ability: ability, Id: i + 1))
            let share = type == TattooType.NORMAL ? 0.06 : 0.1
            select Row(type, slot.Id, slot.Ability, Values(slot.Ability, share, 0.5), Values(slot.Ability, share, 1)));

        sheets.Write("bagua", "page data_id open_grade ability grade_{6}_min grade_{6}_max",
            from page in Enumerable.Range(0, 4)
            from star in Stars.Select(static (ability, i) => (Ability: ability, Id: i + 1))
            let share = 0.04 * (page + 1)
            select Row(
                page, star.Id, star.Id == 1 ? ItemGrade.GRADE_None : ItemGrade.GRADE_9, star.Ability,
                Values(star.Ability, share, 0.5, page), Values(star.Ability, share, 1, page)));

        sheets.Write("assist_option", "data_id ability grade_{6}",
            Fates.Select(static (ability, i) => Row(i + 1, ability, Values(ability, 0.06, 1))));
    }

    static IEnumerable<int> Values(AbilityType ability, double share, double part, int page = 0) =>
        Enumerable.Range(0, Classes).Select(rank => Math.Max(1, (int)Math.Round(part * Value(ability, share, rank, page * StagesAPage))));

    static double Value(AbilityType ability, double share, int rank, int later) => ability switch
    {
        AbilityType.DAMAGE => Sheets.Round(share * Power.Damage(Stages[rank] + later)),
        AbilityType.HP => Sheets.Round(share * Power.Hp(Stages[rank] + later)),
        AbilityType.DEFENSE or AbilityType.PENETRATION or AbilityType.ATTACK_SPEED => rank + 1,
        _ => 4 * (rank + 1),
    };
}
