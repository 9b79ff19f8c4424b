using System.Reflection;
using static GameStruct.PropertySyncType;

namespace GameStruct;

/// <summary>
/// One account's whole state, as the server keeps it and the client mirrors it. Every change goes through an operation,
/// which raises the flag of its section; a field set directly on a row is neither saved nor sent.
/// </summary>
/// <remarks>The class is serialised as it is: the names and the order of its fields are part of the wire format.</remarks>
[Serializable]
public sealed partial class PropertyStorage
{
    /// <summary>The version of this layout. Local copies with another version are not loaded.</summary>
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

    // True for sections that have not been saved yet. The field's name is part of the wire format.
    Dictionary<PropertySyncType, bool> dataChanged = [];

    static readonly Dictionary<PropertySyncType, FieldInfo> Sections = typeof(PropertyStorage).GetFields()
        .Where(field => field.IsDefined(typeof(SectionAttribute)))
        .ToDictionary(field => field.GetCustomAttribute<SectionAttribute>()!.Type);

    public delegate void PropertyChangedHandler(PropertySyncType syncType, int type, long id, long subId);

    /// <summary>Raised only by <see cref="SendAll"/>, whichever store it is called on.</summary>
    public static event PropertyChangedHandler? PropertyChangedEvent;

    /// <param name="init">False for a partial copy, whose sections stay null.</param>
    public PropertyStorage(bool init) => Reset(init);

    /// <summary>For deserialising: sections that the data does not contain stay null.</summary>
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

    /// <summary>Creates the sections that are null, because the state was stored by an earlier version.</summary>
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

    /// <summary>A partial copy for a synchronisation: the user row, the mails and the given sections. The rows are shared, not copied.</summary>
    public PropertyStorage Share(IEnumerable<PropertySyncType> sections)
    {
        var part = new PropertyStorage(false) { UserProp = UserProp, MailList = MailList };
        foreach (var type in sections)
            part.SetSection(type, GetSection(type));
        return part;
    }

    /// <summary>The row, map or list of a section, or null.</summary>
    public object? GetSection(PropertySyncType type) => Sections.GetValueOrDefault(type)?.GetValue(this);

    /// <summary>Replaces the rows of a section. Returns false if there is no such section or the rows have the wrong type.</summary>
    public bool SetSection(PropertySyncType type, object? rows)
    {
        if (!Sections.TryGetValue(type, out var section) || !section.FieldType.IsInstanceOfType(rows))
            return false;
        section.SetValue(this, rows);
        return true;
    }

    /// <summary>Whether a section has changed since it was last saved on this machine.</summary>
    public bool DataChanged(PropertySyncType type) => dataChanged.GetValueOrDefault(type);

    public void ResetDataChanged(PropertySyncType type) => dataChanged[type] = false;

    public void SetAllDataChanged()
    {
        for (var type = USER; type < PROPERTY_SYNC_END; type++)
            setDataChanged(type);
    }

    public void SetAchievementDataChanged() => setDataChanged(ACHIEVEMENT);

    /// <summary>Requests that all unsent changes are sent to the server.</summary>
    public void SendAll() => PropertyChangedEvent?.Invoke(SEND_ALL, 0, 0, 0);

    /// <summary>Raised when a section of any store changes. <see cref="SEND_ALL"/> stands for the mails, which have no section.</summary>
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

    /// <summary>Adds a row under its data id. Returns false if there already is one.</summary>
    bool Add<T>(Dictionary<int, T> rows, PropertySyncType type, T row, int dataId, long userNo) =>
        rows.TryAdd(dataId, row) ? setDataChanged(type)
        : Refuse($"already exists, userNo:{userNo}, dataId:{dataId}");

    static bool Refuse(string reason)
    {
        Debug.LogError(reason);
        return false;
    }

    /// <summary>The inner map or list of a key, created if missing.</summary>
    static T Inner<TKey, T>(Dictionary<TKey, T> map, TKey key) where TKey : notnull where T : new()
    {
        if (!map.TryGetValue(key, out var inner))
            map.Add(key, inner = new());
        return inner;
    }

    /// <summary>Returns null if the map or the key is missing: the store of another player may be incomplete.</summary>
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
