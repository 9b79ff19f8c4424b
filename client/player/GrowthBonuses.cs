namespace Kestrune;

/// <summary>Computes the bonuses that an account gets from each source of growth. The account may be another player's.</summary>
public readonly struct GrowthBonuses(CommonData tables, PropertyStorage storage)
{
    public const int MostAssistOptions = 8;

    public int StatLevel(StatType stat) => storage.GetHeroStatus(CreatureType.KNIGHT) is not { } status ? 0 : stat switch
    {
        StatType.STR => status.StatusStr,
        StatType.HP => status.StatusHp,
        StatType.CRI => status.StatusCri,
        StatType.LUCK => status.StatusLuck,
        StatType.STR2 => status.StatusStr2,
        StatType.HP2 => status.StatusHp2,
        StatType.CRI2 => status.StatusCri2,
        StatType.LUCK2 => status.StatusLuck2,
        StatType.STR3 => status.StatusStr3,
        StatType.HP3 => status.StatusHp3,
        StatType.CRI3 => status.StatusCri3,
        StatType.LUCK3 => status.StatusLuck3,
        _ => 0,
    };

    /// <summary>The bonus of a stat. Stored levels can exceed the tables' maximum, so they are capped here.</summary>
    public double Stat(StatType stat) => tables.GetLevelStatValue(stat, Math.Min(StatLevel(stat), tables.GetLevelStatData(stat).MaxLevel));

    public double LevelAbility(CreatureType creature, AbilityType ability) =>
        tables.GetLevelAbilityValue(creature, ability, storage.GetHeroAbility((byte)creature, (byte)ability)?.AbilityValue ?? 0);

    public List<AbilityInfo> Trainings(AttackRange range, AbilityFormulaType formula)
    {
        var bonuses = new List<AbilityInfo>();
        foreach (var info in tables.GetTrainingInfoDatas().Values)
        {
            if (info.MaxLevel <= 0 || info.AttackRange != range || info.FormulaType != formula ||
                storage.GetTraining(info.Id) is not { Level: > 0 } training)
                continue;

            // The level of another player may still exceed a lowered maximum.
            var level = Math.Min(training.Level, info.MaxLevel);
            Add(bonuses, info.AbilityType, tables.GetTrainingAbilityData(info.AbilityType, info.AbilityStartLevel + level - 1));
        }

        return bonuses;
    }

    public List<AbilityInfo> Costumes()
    {
        var bonuses = new List<AbilityInfo>();
        for (var type = CostumeType.COSTUME; type <= CostumeType.WEAPON; type++)
        {
            foreach (var costume in tables.GetCostumeDatas(type) ?? [])
            {
                if (storage.GetCostume(type, costume.Id) != null)
                    bonuses.AddRange(costume.AbilityList.Where(static ability => ability.FormulaType == AbilityFormulaType.SUM));
            }
        }

        return bonuses;
    }

    /// <summary>Every owned piece gives its holding bonus, those worn also their equip bonus.</summary>
    public List<AbilityInfo> Equipment(CreatureType creature)
    {
        var bonuses = new List<AbilityInfo>();
        for (var type = EquipmentType.MAIN_WEAPON; type <= EquipmentType.ARMOR; type++)
        {
            foreach (var piece in tables.GetEquipmentData(type, creature) ?? [])
            {
                if (storage.GetEquipment(type, creature, piece.Id) is not { } row)
                    continue;

                var (equip, holding) = EquipmentValues(tables, piece, row.EnhancementStep);
                Add(bonuses, piece.AbilityType, row.EquipState != 0 ? holding + equip : holding);
            }
        }

        return bonuses;
    }

    /// <summary>The equip and the holding bonus of a piece at a step of its enhancement.</summary>
    public static (double Equip, double Holding) EquipmentValues(CommonData tables, EquipmentData piece, int step) =>
        step > 0 && tables.GetEquipmentUpgradeAbility(piece.UpgradeId) is { } upgrade
            ? (At(upgrade.EquipValueList, step), At(upgrade.HoldingValueList, step))
            : (piece.EquipValue, piece.HoldingValue);

    public bool HoldsTwoHanded(CreatureType creature) =>
        storage.GetEquipped(EquipmentType.MAIN_WEAPON, creature) is { } weapon &&
        tables.GetEquipmentData(EquipmentType.MAIN_WEAPON, creature, weapon.DataId) is { OneHand: false };

    public List<AbilityInfo> EquipmentCollections()
    {
        var bonuses = new List<AbilityInfo>();
        foreach (var collection in tables.GetEquipmentCollections())
            Add(bonuses, collection.AbilityType, EquipmentCollection(collection));
        return bonuses;
    }

    /// <summary>The bonus depends on the number of owned pieces, or on the collection's level once it has one.</summary>
    public double EquipmentCollection(EquipmentCollectionData collection)
    {
        var pieces = 0;
        foreach (var id in collection.EquipmentIdList)
            pieces += OwnsEquipment(id) ? 1 : 0;
        if (pieces == 0)
            return 0;

        return storage.GetEquipmentCollection(collection.Id) is { Level: >= 1 } row &&
            tables.GetEquipmentCollectionUpgradeAbility(collection.Id) is { } upgrade
            ? At(upgrade.AbilityValueList, row.Level)
            : At(collection.AbilityValueList, pieces);
    }

    /// <summary>An equipment id divided by 1000 is its type.</summary>
    public bool OwnsEquipment(int id) => storage.GetEquipment((EquipmentType)(id / 1000), CreatureType.KNIGHT, id) != null;

    public List<AbilityInfo> Medals(MedalType type)
    {
        var bonuses = new List<AbilityInfo>();
        foreach (var (ability, curve) in type == MedalType.NORMAL ? tables.GetMedalAbilityDatas() : tables.GetMedalAdvancedAbilityDatas())
            Add(bonuses, ability, At(curve.LevelValues, storage.GetMedal(type, ability)?.Level));
        return bonuses;
    }

    public List<AbilityInfo> Elixirs(ElixirType type, CreatureType creature)
    {
        var bonuses = new List<AbilityInfo>();
        foreach (var (ability, curve) in type == ElixirType.NORMAL ? tables.GetElixirAbilityDatas() : tables.GetElixirAdvancedAbilityDatas())
            Add(bonuses, ability, At(curve.LevelValues, storage.GetElixir(type, creature, ability)?.Level));
        return bonuses;
    }

    public List<AbilityInfo> Artifacts()
    {
        var bonuses = new List<AbilityInfo>();
        foreach (var (ability, curve) in tables.GetArtifactAbilityDatas())
            Add(bonuses, ability, At(curve.LevelValues, storage.GetArtifact(ability)?.Level));
        return bonuses;
    }

    public List<AbilityInfo> Rings()
    {
        var bonuses = new List<AbilityInfo>();
        foreach (var collection in tables.GetRingCollections().Values)
        {
            if (storage.GetRingCollection(collection.Id) is { Level: >= 1 } row &&
                tables.GetRingCollectionAbilityData(collection.Id, row.Level) is { } ability)
                Add(bonuses, collection.AbilityType, ability.AbilityValue);
        }

        return bonuses;
    }

    /// <summary>The bonuses of all owned pets, equipped or not.</summary>
    /// <param name="rewards">True for reward bonuses, false for battle bonuses.</param>
    public List<AbilityInfo> Pets(bool rewards)
    {
        var bonuses = new List<AbilityInfo>();
        foreach (var pet in tables.GetPetDatas())
        {
            if (storage.GetPet(pet.Id) is not { } row)
                continue;

            var (ability, step) = rewards ? (pet.EquipAbilityInfo, pet.EquipLevelUpValue) : (pet.HoldingAbilityInfo, pet.HoldingLevelUpValue);
            Add(bonuses, ability.Type, ability.Value + step * (row.Level - 1));
        }

        return bonuses;
    }

    /// <summary>The bonuses of all open pages. On each page, slots after the first empty one are ignored.</summary>
    public List<AbilityInfo> Tattoos(TattooType type, int lastPage)
    {
        var bonuses = new List<AbilityInfo>();
        var rows = tables.HasTattooDatas(type) ? tables.GetTattooDatas(type) : [];
        for (var page = 0; page <= lastPage; page++)
        {
            foreach (var row in rows)
            {
                if (storage.GetTattoo(type, page, row.Id) is not { } slot)
                    break;
                Add(bonuses, row.AbilityType, slot.AbilityValue);
            }
        }

        return bonuses;
    }

    public List<AbilityInfo> Bagua(int lastPage)
    {
        var bonuses = new List<AbilityInfo>();
        for (var page = 0; page <= lastPage; page++)
        {
            foreach (var row in tables.GetBaguaDatas(page) ?? [])
                Add(bonuses, row.AbilityType, storage.GetBagua(page, row.Id)?.AbilityValue ?? 0);
        }

        return bonuses;
    }

    public List<AbilityInfo> AssistOptions(int page)
    {
        var bonuses = new List<AbilityInfo>();
        for (var slot = 0; slot < MostAssistOptions && storage.GetAssistOptionByIndex(page, slot) is { } option; slot++)
        {
            if (tables.GetAssistOptionData(option.DataId) is { } row)
                Add(bonuses, row.AbilityType, option.AbilityValue);
        }

        return bonuses;
    }

    public List<AbilityInfo> DimensionSwords()
    {
        var bonuses = new List<AbilityInfo>();
        for (var type = DimensionSwordType.DIMENSION_SWORD_FIRE; type < DimensionSwordType.DimensionSwordType_End; type++)
        {
            if (tables.GetDimensionSwordInfoDatas(type) is not { Count: > 0 } swords)
                break;

            foreach (var sword in swords)
            {
                if (tables.GetDimensionSwordAbilityData(sword.Id) is { } curve)
                    Add(bonuses, sword.AbilityType, At(curve.LevelValues, storage.GetDimensionSword(type, sword.Id)?.Level) * sword.AbilityRatio);
            }
        }

        return bonuses;
    }

    /// <summary>Permanent bonuses: one for each damage threshold that the player's record against a devil reaches.</summary>
    /// <param name="formula">Returns only bonuses of this formula type; null for all.</param>
    public List<AbilityInfo> Devils(AbilityFormulaType? formula = null)
    {
        var bonuses = new List<AbilityInfo>();
        for (var id = 1; tables.GetDevilAbilityData(id) is { } thresholds; id++)
        {
            if (storage.GetDevilChallenge(id) is not { } record)
                continue;

            foreach (var threshold in thresholds)
            {
                if ((formula ?? threshold.FormulaType) == threshold.FormulaType && threshold.Damage <= record.MaxDamage)
                    Add(bonuses, threshold.AbilityType, threshold.AilityValue);
            }
        }

        return bonuses;
    }

    static void Add(List<AbilityInfo> bonuses, AbilityType type, double value)
    {
        if (value != 0)
            bonuses.Add(new() { Type = type, Value = value });
    }

    /// <summary>The value at a level, counted from 1; 0 without a level. Levels past the end of the list return its last value.</summary>
    internal static T At<T>(List<T> values, int? level) where T : struct =>
        level >= 1 && values.Count > 0 ? values[Math.Min(level.Value, values.Count) - 1] : default;
}
