using System.Reflection;
using static GameStruct.PropertySyncType;

namespace GameStruct;

/// <summary>
/// One account's whole state, as the server keeps it and the client mirrors it. Every change goes through an operation,
/// which raises the flag of its section; a field set directly on a row is neither saved nor sent.
/// </summary>
/// <remarks>The store travels whole: its fields, their names and their order are the wire.</remarks>
[Serializable]
public sealed partial class PropertyStorage
{
    /// <summary>Of this layout; a local copy in an older one is not read.</summary>
    public const int STORAGE_VERSION = 13;

    [Section(USER)] public UserProperty UserProp;
    public RaidRankingProperty RaidRankingProp;
    public LotteryTicketProperty LotteryTicketProp;
    [Section(RANKING)] public RankingProperty RankingProp;
    [Section(HERO)] public Dictionary<CreatureType, Dictionary<int, HeroProperty>> HeroList;
    [Section(HERO_STATUS)] public Dictionary<CreatureType, HeroStatusProperty> HeroStatusList;
    [Section(HERO_ABILITY)] public Dictionary<int, Dictionary<byte, HeroAbilityProperty>> HeroAbilityList;
    [Section(ITEM)] public Dictionary<ItemType, Dictionary<int, ItemProperty>> ItemList;
    [Section(CONTENT_QUOTA)]
    public Dictionary<ContentQuotaType, Dictionary<int, ContentQuotaProperty>> ContentQuotaList;
    public Dictionary<long, MailProperty> MailList;
    [Section(ACHIEVEMENT)] public Dictionary<int, AchievementProperty> AchievementList;
    [Section(EQUIPMENT)]
    public Dictionary<EquipmentType, Dictionary<CreatureType, Dictionary<int, EquipmentProperty>>> EquipmentList;
    [Section(TRAINING)] public Dictionary<int, TrainingProperty> TrainingList;
    [Section(SKILL)] public Dictionary<CreatureType, Dictionary<int, SkillProperty>> SkillList;
    [Section(MEDAL)] public Dictionary<MedalType, Dictionary<AbilityType, MedalProperty>> MedalList;
    [Section(ARTIFACT)] public Dictionary<AbilityType, ArtifactProperty> ArtifactList;
    [Section(ELIXIR)]
    public Dictionary<ElixirType, Dictionary<CreatureType, Dictionary<AbilityType, ElixirProperty>>> ElixirList;
    [Section(TATTOO)] public Dictionary<TattooType, Dictionary<int, Dictionary<int, TattooProperty>>> TattooList;
    [Section(ASSIST)] public Dictionary<CreatureType, List<AssistProperty>> AssistList;
    [Section(ASSIST_OPTION)] public Dictionary<int, List<AssistOptionProperty>> AssistOptionList;
    [Section(ACTION_SKILL_DECK)] public Dictionary<int, ActionSkillDeckProperty> ActionSkillDeckList;
    [Section(DUNGEON)] public Dictionary<int, DungeonProperty> DungeonList;
    [Section(COSTUME)] public Dictionary<CostumeType, Dictionary<int, CostumeProperty>> CostumeList;
    [Section(PET)] public Dictionary<int, PetProperty> PetList;
    [Section(RING)] public Dictionary<int, RingProperty> RingList;
    [Section(RING_COLLECTION)] public Dictionary<int, RingCollectionProperty> RingCollectionList;
    [Section(BAGUA)] public Dictionary<int, Dictionary<int, BaguaProperty>> BaguaList;
    [Section(DEVIL_CHALLENGE)] public Dictionary<int, DevilChallengeProperty> DevilChallengeList;
    [Section(SPECIAL_RING)] public Dictionary<int, SpecialRingProperty> SpecialRingList;
    [Section(DIMENSION_TOWER)] public Dictionary<int, DimensionTowerProperty> DimensionTowerList;
    [Section(DIMENSION_SWORD)]
    public Dictionary<DimensionSwordType, Dictionary<int, DimensionSwordProperty>> DimensionSwordList;
    [Section(HERO_PASSIVE)] public Dictionary<int, Dictionary<int, HeroPassiveProperty>> HeroPassiveList;
    [Section(FOLLOWER)] public Dictionary<int, FollowerProperty> FollowerList;
    [Section(FOLLOWER_QUEST)] public List<FollowerQuestProperty> FollowerQuestList;
    [Section(EQUIPMENT_COLLECTION)] public Dictionary<int, EquipmentCollectionProperty> EquipmentCollectionList;

    // True for what is not saved. The wire knows it by this name.
    Dictionary<PropertySyncType, bool> dataChanged = [];

    static readonly Dictionary<PropertySyncType, FieldInfo> Sections = typeof(PropertyStorage).GetFields()
        .Where(field => field.IsDefined(typeof(SectionAttribute)))
        .ToDictionary(field => field.GetCustomAttribute<SectionAttribute>()!.Type);

    public delegate void PropertyChangedHandler(PropertySyncType syncType, int type, long id, long subId);

    /// <summary>Raised only by <see cref="SendAll"/>, for all stores alike.</summary>
    public static event PropertyChangedHandler? PropertyChangedEvent;

    /// <param name="init">False for the shell of a partial copy, whose sections stay null.</param>
    public PropertyStorage(bool init) => Reset(init);

    /// <summary>As it is read: a section that did not come is one that was not sent.</summary>
    PropertyStorage() : this(false) { }

    /// <param name="init">False to leave the sections as they are.</param>
    public void Reset(bool init)
    {
        dataChanged = [];
        for (var type = USER; type < PROPERTY_SYNC_END; type++)
            dataChanged.Add(type, false);
        RaidRankingProp = new();
        LotteryTicketProp = new();
        MailList = [];
        if (!init)
            return;

        foreach (var section in Sections.Values)
            section.SetValue(this, Activator.CreateInstance(section.FieldType));
    }

    /// <summary>Gives a state that was kept whole the sections that its version did not have yet.</summary>
    public PropertyStorage Complete()
    {
        foreach (var section in Sections.Values)
        {
            if (section.GetValue(this) == null)
                section.SetValue(this, Activator.CreateInstance(section.FieldType));
        }

        return this;
    }

    public long UserNo => UserProp.UserNo;
    public string UserName => UserProp.UserName;

    /// <summary>What a synchronisation sends: the user row, the mails and the sections named, all shared.</summary>
    public PropertyStorage Share(IEnumerable<PropertySyncType> sections)
    {
        var part = new PropertyStorage(false) { UserProp = UserProp, MailList = MailList };
        foreach (var type in sections)
            part.SetSection(type, GetSection(type));
        return part;
    }

    /// <summary>The row, map or list of a section; null where it has none.</summary>
    public object? GetSection(PropertySyncType type) => Sections.GetValueOrDefault(type)?.GetValue(this);

    /// <summary>False, and nothing done, if the section has no rows or rows of another kind.</summary>
    public bool SetSection(PropertySyncType type, object? rows)
    {
        if (!Sections.TryGetValue(type, out var section) || !section.FieldType.IsInstanceOfType(rows))
            return false;
        section.SetValue(this, rows);
        return true;
    }

    /// <summary>It has changed since it was last written to this machine's disk.</summary>
    public bool DataChanged(PropertySyncType type) => dataChanged.GetValueOrDefault(type);

    public void ResetDataChanged(PropertySyncType type) => dataChanged[type] = false;

    public void SetAllDataChanged()
    {
        for (var type = USER; type < PROPERTY_SYNC_END; type++)
            setDataChanged(type);
    }

    public void SetAchievementDataChanged() => setDataChanged(ACHIEVEMENT);

    /// <summary>Tells the server of every change that it has not heard of.</summary>
    public void SendAll() => PropertyChangedEvent?.Invoke(SEND_ALL, 0, 0, 0);

    /// <summary>A section of some store changes. <see cref="SEND_ALL"/> stands for the mails, which travel with every synchronisation.</summary>
    public static event Action<PropertyStorage, PropertySyncType>? Touched;

    bool setDataChanged(PropertySyncType type)
    {
        Touched?.Invoke(this, type);
        return dataChanged[type] = true;
    }

    /// <summary>Raises the section's flag if there is a row to change.</summary>
    T? Change<T>(T? row, PropertySyncType type) where T : class
    {
        if (row != null)
            setDataChanged(type);
        return row;
    }

    /// <summary>Adds a row that is known by its data id alone; one that is there already stays.</summary>
    bool Add<T>(Dictionary<int, T> rows, PropertySyncType type, T row, int dataId, long userNo) =>
        rows.TryAdd(dataId, row) ? setDataChanged(type)
        : Refuse($"already exists, userNo:{userNo}, dataId:{dataId}");

    static bool Refuse(string reason)
    {
        Debug.LogError(reason);
        return false;
    }

    /// <summary>The inner map or list under a key, made when missing.</summary>
    static T Inner<TKey, T>(Dictionary<TKey, T> map, TKey key) where TKey : notnull where T : new()
    {
        if (!map.TryGetValue(key, out var inner))
            map.Add(key, inner = new());
        return inner;
    }

    /// <summary>Null at any level that is missing, also in another player's store that came incomplete.</summary>
    static T? Find<TKey, T>(Dictionary<TKey, T>? map, TKey key) where TKey : notnull where T : class =>
        map != null && map.TryGetValue(key, out var row) ? row : null;

    static T? Find<T>(List<T>? rows, int index) where T : class =>
        rows != null && index >= 0 && index < rows.Count ? rows[index] : null;

    static T? First<TKey, T>(Dictionary<TKey, T>? rows, Predicate<T> matches) where TKey : notnull where T : class
    {
        if (rows != null)
        {
            foreach (var row in rows.Values)
            {
                if (matches(row))
                    return row;
            }
        }
        return null;
    }

    [AttributeUsage(AttributeTargets.Field)]
    sealed class SectionAttribute(PropertySyncType type) : Attribute
    {
        public PropertySyncType Type => type;
    }
}
