namespace Make;

/// <summary>Abilities that are drawn into slots: tattoos, bagua stars and assist options. Each has six classes of values.</summary>
static class Options
{
    const int Classes = 6;

    /// <summary>
    /// The stage whose strength each class is made for. Luck can bring the best class on the first day, so it must not outweigh all other growth.
    /// Later bagua pages are made for later stages, because a page opens only when the one before is complete.
    /// </summary>
    static readonly int[] Stages = [14, 20, 27, 34, 42, 52];
    const int StagesAPage = 12;

    /// <summary>Percentages by class, the same at every stage.</summary>
    static readonly int[] Percents = [3, 5, 8, 12, 18, 26];

    static readonly AbilityType[] Tattoos =
        [AbilityType.DAMAGE, AbilityType.HP, AbilityType.CRITICAL_DAMAGE, AbilityType.SKILL_DAMAGE, AbilityType.GOLD, AbilityType.EXP];

    static readonly AbilityType[] FineTattoos =
        [AbilityType.DAMAGE, AbilityType.HP, AbilityType.CRITICAL_DAMAGE, AbilityType.DEFENSE, AbilityType.GOLD, AbilityType.EXP];

    static readonly AbilityType[] Stars =
    [
        AbilityType.DAMAGE, AbilityType.HP, AbilityType.GOLD, AbilityType.CRITICAL_DAMAGE, AbilityType.ATTACK_SPEED, AbilityType.EXP,
        AbilityType.CRITICAL_DAMAGE, AbilityType.PENETRATION,
    ];

    /// <summary>The abilities of assist options. Most are percentages, which stay useful for longer than flat values.</summary>
    static readonly AbilityType[] Fates =
    [
        AbilityType.DAMAGE, AbilityType.HP, AbilityType.CRITICAL_DAMAGE, AbilityType.SKILL_DAMAGE, AbilityType.GOLD, AbilityType.EXP,
        AbilityType.CRITICAL_DAMAGE, AbilityType.GOLD, AbilityType.CRITICAL_DAMAGE, AbilityType.EXP,
    ];

    public static void Write(Sheets sheets)
    {
        sheets.Write("tattoo", "type data_id ability grade_{6}_min grade_{6}_max",
            from type in new[] { TattooType.NORMAL, TattooType.ADVANCED }
            from slot in (type == TattooType.NORMAL ? Tattoos : FineTattoos).Select(static (ability, i) => (Ability: ability, Id: i + 1))
            let best = Values(slot.Ability, type == TattooType.NORMAL ? 0.06 : 0.1)
            select Row(type, slot.Id, slot.Ability, Least(best), best));

        sheets.Write("bagua", "page data_id open_grade ability grade_{6}_min grade_{6}_max",
            from page in Enumerable.Range(0, 4)
            from star in Stars.Select(static (ability, i) => (Ability: ability, Id: i + 1))
            let best = Values(star.Ability, 0.08, page * StagesAPage)
            select Row(page, star.Id, star.Id == 1 ? ItemGrade.GRADE_None : ItemGrade.GRADE_9, star.Ability, Least(best), best));

        sheets.Write("assist_option", "data_id ability grade_{6}",
            Fates.Select(static (ability, i) => Row(i + 1, ability, Values(ability, 0.06))));
    }

    static int[] Values(AbilityType ability, double share, int later = 0) =>
        [.. Enumerable.Range(0, Classes).Select(rank => Math.Max(1, (int)Math.Round(Value(ability, share, rank, later))))];

    /// <summary>The lowest value of each class, above the highest of the class below.</summary>
    static IEnumerable<int> Least(int[] best) =>
        best.Select((value, rank) => Math.Min(value, rank == 0 ? 1 + value / 2 : best[rank - 1] + 1));

    static double Value(AbilityType ability, double share, int rank, int later) => ability switch
    {
        AbilityType.DAMAGE => Sheets.Round(share * Power.Damage(Stages[rank] + later)),
        AbilityType.HP => Sheets.Round(share * Power.Hp(Stages[rank] + later)),
        // At most 3%, so only the two best classes give more than 1%.
        AbilityType.DEFENSE or AbilityType.PENETRATION => 1 + rank * rank / 12,
        AbilityType.ATTACK_SPEED => rank + 1,
        AbilityType.GOLD or AbilityType.EXP => Percents[rank] / 2d,
        AbilityType.SKILL_DAMAGE => 2 * Percents[rank],
        _ => Percents[rank],
    };
}
