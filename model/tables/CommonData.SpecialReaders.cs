namespace GameStruct;

/// <summary>Reads the tables whose rows need further processing.</summary>
public sealed partial class CommonData
{
    static readonly AbilityType[] VipColumns =
    [
        AbilityType.ATTENDANCE_BOOK_REWARD_UP, AbilityType.ATTENDANCE_REWARD_UP, AbilityType.NORMAL_DUNGEON_REWARD_UP,
        AbilityType.SPECIAL_DUNGEON_REWARD_UP, AbilityType.RAID_CHALLENGE_REWARD_UP, AbilityType.DUEL_CHALLENGE_REWARD_UP,
        AbilityType.TOWER_REWARD_UP, AbilityType.DEFENSIVE_BATTLE_REWARD_UP, AbilityType.TRAINING_COST_DOWN,
        AbilityType.HERO_DRAW_COST_DOWN, AbilityType.WEAPON_DRAW_COST_DOWN, AbilityType.SKILL_DRAW_COST_DOWN,
        AbilityType.ARTIFACT_DRAW_COST_DOWN, AbilityType.TATTOO_DRAW_COST_DOWN, AbilityType.BAGUA_DRAW_COST_DOWN,
        AbilityType.WEAPON_ENHANCEMENT_COST_DOWN,
    ];

    /// <summary>Reads texts. Four tables share one map, which reading does not clear. The first text of an alias is kept.</summary>
    public int ReadText(Stream document, bool versionOnly) => Read(document, versionOnly, row =>
        aliasData.TryAdd(GameUtil.GetString(row, "alias"), new()
        {
            [Language.ENGLISH] = GameUtil.GetString(row, "en"),
            [Language.KOREAN] = GameUtil.GetString(row, "ko"),
            [Language.CHINESE_TRADITIONAL] = GameUtil.GetString(row, "ct"),
            [Language.CHINESE_SIMPLIFIED] = GameUtil.GetString(row, "cs"),
            [Language.JAPANESE] = GameUtil.GetString(row, "jp"),
        }));

    public int ReadRuleServer(Stream document, bool versionOnly)
    {
        ruleServer = [];
        return Read(document, versionOnly, row => ruleServer[GameUtil.GetString(row, "id_alias")] = GameUtil.GetDouble(row, "value"));
    }

    public int ReadInsult(Stream document, bool versionOnly)
    {
        insultData = [];
        return Read(document, versionOnly, row =>
        {
            if (!row.IsEmpty("insult"))
                insultData.TryAdd(row["insult"]!, "");
        });
    }

    public int ReadRandomBox(Stream document, bool versionOnly)
    {
        randomBoxData = [];
        return Read<RandomBoxData>(document, versionOnly, row =>
        {
            row.TotalGradeProb = row.GradeProbs.Sum();
            randomBoxData[row.Id] = row;
        });
    }

    public int ReadLevel(Stream document, bool versionOnly)
    {
        (levelExpData, totalExp) = ([], 0);
        return Read<LevelExpData>(document, versionOnly, row =>
        {
            row.Level = levelExpData.Count + 1;
            row.TotalExp = totalExp += row.RequireEXP;
            levelExpData[row.Level] = row;
        });
    }

    public int ReadLevelStat(Stream document, bool versionOnly)
    {
        var version = Keyed(document, versionOnly, ref levelStatData, static row => row.Type, Repeat.FirstCounts);
        if (!versionOnly)
            CalculateStatValue();
        return version;
    }

    /// <summary>Computes every stat's value at every level. Every 100 levels, the gain per level changes and a bonus multiplies the value.</summary>
    public void CalculateStatValue()
    {
        for (var type = StatType.STR; type <= StatType.LUCK3; type++)
        {
            var values = levelStatValueList[type] = [];
            if (!levelStatData.TryGetValue(type, out var row) || (row.MaxLevel > 0 && row.LevelUpValueList.Count == 0))
                throw new InvalidDataException($"{type} has no gains");

            var value = row.BaesValue;
            for (var level = 0; level <= row.MaxLevel; level++)
            {
                if (level > 0)
                    value += row.LevelUpValueList[Math.Min(level / 100, row.LevelUpValueList.Count - 1)];
                if (level > 0 && level % 100 == 0)
                    value *= row.Lv100BonusRatio;
                values.Add(value);
            }
        }
    }

    public int ReadLevelCalculation(Stream document, bool versionOnly)
    {
        levelExpCalculationData = [];
        LevelRange[] ranges = [LevelRange.LEVEL_RANEGE_2, LevelRange.LEVEL_RANEGE_3];
        return ReadCurves(document, versionOnly, ranges, static range => $"{range}".ToLowerInvariant(), range =>
        {
            var curve = levelExpCalculationData[range] = new() { LevelRange = range };
            return curve.levelCalculationForExp;
        });
    }

    /// <summary>Reads achievements. Three tables share one map. A repeatable or permanent one without a name gets that of the previous row.</summary>
    public int ReadAchievement(Stream document, bool versionOnly)
    {
        var name = "";
        return Read<AchievementData>(document, versionOnly, row =>
        {
            if (row.NameAlias == "" && row.Type is AchievementType.ACHIEVEMENT_REPEAT or AchievementType.ACHIEVEMENT_PERMANENT)
                row.NameAlias = name;
            name = row.NameAlias;
            if (!row.Available)
                return;

            Store(Within(achievementData, row.Id), row.SubId, row, Repeat.Fails);
            achievementTypeCountList[row.Type] = achievementTypeCountList.GetValueOrDefault(row.Type) + 1;
            Within(achievementDataByType, row.Type).Add(row);
        });
    }

    /// <summary>Clears the achievements before all tables are read again, as the readers only add to the shared map.</summary>
    public void ForgetAchievements()
    {
        achievementData.Clear();
        achievementDataByType.Clear();
        achievementTypeCountList.Clear();
    }

    public int ReadIap(Stream document, bool versionOnly)
    {
        iapData = [];
        return Read<IapData>(document, versionOnly, row =>
        {
            var products = Within(Within(iapData, row.MarketType), row.IapType);
            if (row.IsAvailable)
                Store(products, row.DataId, row, Repeat.Fails);
        });
    }

    public int ReadTrainingAbility(Stream document, bool versionOnly) =>
        ReadAbilities(document, versionOnly, trainingAbilityData = [], AbilityType.DAMAGE, AbilityType.HP, AbilityType.CRITICAL_DAMAGE);

    public int ReadArtifactAbility(Stream document, bool versionOnly) => ReadAbilities(
        document, versionOnly, artifactAbilityData = [], AbilityType.GOLD, AbilityType.EXP, AbilityType.DAMAGE, AbilityType.HP,
        AbilityType.CRITICAL_DAMAGE, AbilityType.DEFENSE, AbilityType.SKILL_DAMAGE, AbilityType.ARTIFACT_ENHANCEMENT_PROB);

    public int ReadElixirAbility(Stream document, bool versionOnly) => ReadAbilities(
        document, versionOnly, elixirAbilityData = [], AbilityType.DAMAGE, AbilityType.HP, AbilityType.CRITICAL_DAMAGE,
        AbilityType.CRITICAL_RESIST, AbilityType.DEFENSE);

    public int ReadElixirAdvancedAbility(Stream document, bool versionOnly) => ReadAbilities(
        document, versionOnly, elixirAdvancedAbilityData = [], AbilityType.DAMAGE, AbilityType.HP, AbilityType.CRITICAL_DAMAGE, AbilityType.DEFENSE);

    public int ReadMedalAbility(Stream document, bool versionOnly) => ReadAbilities(
        document, versionOnly, medalAbilityData = [], AbilityType.HP, AbilityType.DAMAGE, AbilityType.CRITICAL_DAMAGE,
        AbilityType.CRITICAL_RESIST, AbilityType.DEFENSE, AbilityType.ATTACK_SPEED, AbilityType.SKILL_DAMAGE);

    public int ReadMedalAdvancedAbility(Stream document, bool versionOnly) => ReadAbilities(
        document, versionOnly, medalAdvancedAbilityData = [], AbilityType.HP, AbilityType.DAMAGE, AbilityType.CRITICAL_DAMAGE, AbilityType.DEFENSE);

    public int ReadDimensionSwordAbility(Stream document, bool versionOnly)
    {
        dimensionSwordAbilityData = [];
        return ReadCurves(document, versionOnly, Enumerable.Range(1, 10), static id => $"ability_{id}", id =>
            (dimensionSwordAbilityData[id] = new() { DataId = id }).LevelValues);
    }

    public int ReadEquipment(Stream document, bool versionOnly)
    {
        equipmentData = [];
        weaponList.Clear();
        secondaryList.Clear();
        armorList.Clear();
        return Read<EquipmentData>(document, versionOnly, row =>
        {
            Within(Within(equipmentData, row.EquipmentType), row.CreatureType).Add(row);
            (row.EquipmentType switch
            {
                EquipmentType.MAIN_WEAPON => weaponList,
                EquipmentType.SHIELD or EquipmentType.SECONDARY_WEAPON => secondaryList,
                _ => armorList,
            }).Add(row);
        });
    }

    public int ReadSkill(Stream document, bool versionOnly)
    {
        skillData = [];
        return Read<SkillData>(document, versionOnly, row => Within(Within(skillData, row.CreatureType), row.GroupId).Add(row));
    }

    public int ReadVip(Stream document, bool versionOnly)
    {
        vipData = [];
        return Read(document, versionOnly, row =>
        {
            var vip = TableRecord<VipData>.Read(row);
            vip.AbilityList =
                [.. VipColumns.Select(type => new AbilityInfo { Type = type, Value = GameUtil.GetDouble(row, $"{type}".ToLowerInvariant()) })];
            vipData.Add(vip);
        });
    }

    public int ReadCreature(Stream document, bool versionOnly)
    {
        creatureData = [];
        return Read(document, versionOnly, row =>
        {
            var creature = TableRecord<CreatureData>.Read(row);
            creature.BattleParameter = ReadParameter(row);
            creature.BattleParameter.Hp = GameUtil.GetDouble(row, "hp");
            creature.BattleParameter.Damage = GameUtil.GetDouble(row, "damage");
            creature.BattleParameter.AttackSpeed = GameUtil.GetDouble(row, "attack_speed");
            creature.BattleParameter.MoveSpeed = GameUtil.GetDouble(row, "move_speed");
            if (creature.Available)
                Store(creatureData, creature.Id, creature, Repeat.Fails);
        });
    }

    public int ReadLeague(Stream document, bool versionOnly)
    {
        maxStageNo = 0;
        var version = Listed(document, versionOnly, ref leagueData);
        maxStageNo = leagueData.Sum(static league => league.StartingRank);
        return version;
    }

    public int ReadHeroPassiveAbility(Stream document, bool versionOnly)
    {
        heroPassiveAbilityData = [];
        return Read<HeroPassiveInfo>(document, versionOnly, info => Store(
            Within(heroPassiveAbilityData, info.WholeClass), info.AbilityType,
            new() { AbilityType = info.AbilityType, PassiveInfo = info }, Repeat.FirstCounts));
    }

    public int ReadDummyName(Stream document, bool versionOnly)
    {
        (dummyNameData, dummyNameDict) = ([], []);
        return Read<DummyNameData>(document, versionOnly, row =>
        {
            dummyNameData.Add(row);
            Store(dummyNameDict, row.DummyName, row, Repeat.Fails);
        });
    }

    public int ReadAppearance(Stream document, bool versionOnly)
    {
        appearanceData = new();
        return Read(document, versionOnly, row =>
        {
            if (!row.IsEmpty("head"))
                appearanceData.HeadList.Add(row["head"]!);
            if (!row.IsEmpty("hair"))
                appearanceData.HairList.Add(row["hair"]!);
        });
    }

    static BattleParameter ReadParameter(TableRow row) => new()
    {
        CriticalProb = GameUtil.GetDouble(row, "critical_prob"),
        CriticalDamage = GameUtil.GetDouble(row, "critical_damage"),
        CriticalResist = GameUtil.GetDouble(row, "critical_resist"),
        Defense = GameUtil.GetDouble(row, "defense"),
        SkillDamage = GameUtil.GetDouble(row, "skill_damage"),
        UpperCriticalDamageList = new double[9],
    };

    /// <summary>A table with a column for each ability and a row for each level.</summary>
    static int ReadAbilities<T>(Stream document, bool versionOnly, Dictionary<AbilityType, T> curves, params AbilityType[] types)
        where T : AbilityCurve, new() =>
        ReadCurves(document, versionOnly, types, static type => $"{type}".ToLowerInvariant(),
            type => (curves[type] = new() { AbilityType = type }).LevelValues);

    static int ReadCurves<TKey>(Stream document, bool versionOnly, IEnumerable<TKey> keys, Func<TKey, string> column, Func<TKey, List<double>> make)
    {
        List<(string Column, List<double> Values)>? curves = null;
        return Read(document, versionOnly, row =>
        {
            curves ??= [.. keys.Select(key => (column(key), make(key)))];
            foreach (var (name, values) in curves)
                values.Add(GameUtil.GetDouble(row, name));
        });
    }
}
