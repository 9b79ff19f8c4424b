namespace Kestrune;

/// <summary>The main hero's level, and the stat points it gives. Every ten thousand levels a new block of four stats takes the points.</summary>
public sealed partial class Player
{
    const int LevelsPerBlock = 10_000, StatBlocks = 3, StatsPerBlock = 4;

    public HeroProperty? GetMainHero() => propStorage.GetHero(CreatureType.KNIGHT, MainHero);

    /// <summary>Raises a hero's level as far as the experience allows. Id 0 stands for the equipped hero of the type.</summary>
    public void HeroLevelUp(CreatureType type, int dataId)
    {
        var hero = dataId > 0 ? propStorage.GetHero(type, dataId) : propStorage.GetEquippedHero(type);
        if (hero == null || !commonData.HasCreature(hero.DataId))
            return;

        var gained = 0;
        while (hero.Level < LastLevel && hero.Exp >= Math.Truncate(commonData.GetLevelTotalEXP(hero.Level + 1)))
        {
            propStorage.AddHeroLevel(type, hero.DataId, 1);
            propStorage.UpdateSP(CreatureType.KNIGHT, Rule("LEVEL_UP_STATUS_POINT"));
            gained++;
            if (hero.Level == LastLevel)
            {
                propStorage.SetHeroExp(type, hero.DataId, Math.Truncate(commonData.GetLevelTotalEXP(LastLevel)));
                Adjust10000LvStat();
            }
        }

        if (gained > 0)
        {
            DoQuest(AchievementDataId.PERMANENT_HERO_LEVEL_UP, gained);
            for (var pass = AchievementDataId.PASS_LEVEL_1_FREE; pass <= AchievementDataId.PASS_LEVEL_10_PAID; pass++)
                DoQuest(pass, gained);
            StatChangedEvent?.Invoke();
            HeroLevelChangedEvent?.Invoke();
        }
    }

    public int GetStatLevel(StatType stat) => Growth.StatLevel(stat);

    /// <summary>Spends stat points. Only stats of the hero's current block can be raised.</summary>
    public void UpgradeStat(StatType type, int count)
    {
        var room = (int)type / StatsPerBlock == StatBlock ? commonData.GetLevelStatData(type).MaxLevel - GetStatLevel(type) : 0;
        var points = Math.Min(count, Math.Min(room, propStorage.GetHeroStatus(CreatureType.KNIGHT)?.StatPoint ?? 0));
        if (points > 0)
        {
            propStorage.UpdateSP(CreatureType.KNIGHT, -points);
            AddStat(type, points);
            DoQuests(QuestSeries.OfStat.GetValueOrDefault(type), points);
        }

        StatChangedEvent?.Invoke();
    }

    /// <summary>Gives the points of the current block back, for diamonds.</summary>
    public void ResetSP()
    {
        var cost = Rule("RESET_STATUS_POINT_COST");
        var before = UserProperty.Diamond;
        if (before < cost)
            return;

        var spent = StatBlock is < StatBlocks and var block ? SpentIn(block) : 0;
        if (spent == 0)
        {
            Say("TEXT_NO_USED_STAT_POINT");
            return;
        }

        UpdateMoney(0, -cost);
        propStorage.UpdateSP(CreatureType.KNIGHT, spent);
        propStorage.ResetHeroStat(CreatureType.KNIGHT);
        ReportSpending("STP", before);
        StatChangedEvent?.Invoke();
    }

    /// <summary>Repairs a negative number of stat points: resets the current block and returns all points earned in it.</summary>
    public void CheckStatValue()
    {
        if (propStorage.GetHeroStatus(CreatureType.KNIGHT) is not { StatPoint: < 0 } status)
            return;

        propStorage.UpdateSP(CreatureType.KNIGHT, -status.StatPoint);
        if (StatBlock is not (< StatBlocks and var block))
            return;

        propStorage.ResetHeroStat(CreatureType.KNIGHT);
        propStorage.UpdateSP(CreatureType.KNIGHT, EarnedIn(block));
    }

    public void Adjust10000LvStat() => CloseStatBlock(1);
    public void Adjust20000LvStat() => CloseStatBlock(2);
    public void Adjust30000LvStat() => CloseStatBlock(3);

    /// <summary>The block of stats that takes points at the hero's level; null without a main hero.</summary>
    int? StatBlock => GetMainHero()?.Level / LevelsPerBlock;

    /// <summary>Once the hero has reached a block: fills the stats of the previous block, and removes points not earned in the new one.</summary>
    void CloseStatBlock(int block)
    {
        if (StatBlock is not { } current || (block < StatBlocks ? current != block : current < block))
            return;

        for (var i = 0; i < StatsPerBlock; i++)
        {
            var stat = (StatType)((block - 1) * StatsPerBlock + i);
            var missing = commonData.GetLevelStatData(stat).MaxLevel - GetStatLevel(stat);
            if (missing > 0)
                AddStat(stat, missing);
        }

        var points = propStorage.GetHeroStatus(CreatureType.KNIGHT)?.StatPoint ?? 0;
        var surplus = block < StatBlocks ? points + SpentIn(block) - EarnedIn(block) : points;
        if (surplus > 0 || block == StatBlocks)
            propStorage.UpdateSP(CreatureType.KNIGHT, -surplus);
    }

    int EarnedIn(int block) => (GetMainHero()!.Level - block * LevelsPerBlock) * Rule("LEVEL_UP_STATUS_POINT");

    int SpentIn(int block)
    {
        var sum = 0;
        for (var i = 0; i < StatsPerBlock; i++)
            sum += GetStatLevel((StatType)(block * StatsPerBlock + i));
        return sum;
    }

    void AddStat(StatType type, int levels)
    {
        Action<CreatureType, short, short, short, short> add = ((int)type / StatsPerBlock) switch
        {
            0 => propStorage.UpgradeStat,
            1 => propStorage.UpgradeStat2,
            _ => propStorage.UpgradeStat3,
        };
        add(CreatureType.KNIGHT, On(StatType.STR), On(StatType.HP), On(StatType.CRI), On(StatType.LUCK));

        short On(StatType first) => (int)type % StatsPerBlock == (int)first ? (short)levels : (short)0;
    }
}
