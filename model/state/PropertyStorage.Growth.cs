using static GameStruct.PropertySyncType;

namespace GameStruct;

/// <summary>Training, medals, artifacts and elixirs; assistants; tattoos, bagua and assist options on pages.</summary>
public sealed partial class PropertyStorage
{
    const int TattooPages = 3, AssistOptionPages = 3, BaguaPages = 4;

    public bool AddTraining(TrainingProperty prop) => Add(TrainingList, TRAINING, prop, prop.DataId, prop.UserNo);

    public TrainingProperty? GetTraining(int dataId) => Find(TrainingList, dataId);

    public void UpdateTraining(int dataId, short level, DateTime finished, byte progress)
    {
        if (Change(GetTraining(dataId), TRAINING) is { } training)
            (training.Level, training.Finished, training.Progress) = (level, finished, progress);
    }

    public bool AddMedal(MedalProperty prop) =>
        Inner(MedalList, (MedalType)prop.Type).TryAdd((AbilityType)prop.AbilityType, prop) ? setDataChanged(MEDAL)
        : Refuse($"already exists, userNo:{prop.UserNo}, abilityType:{prop.AbilityType}");

    public MedalProperty? GetMedal(MedalType type, AbilityType abilityType) => Find(Find(MedalList, type), abilityType);

    public void UpdateMedal(MedalType type, AbilityType abilityType, short level) =>
        Change(GetMedal(type, abilityType), MEDAL)?.Level = level;

    public void ResetNormalMedal()
    {
        if (Change(Find(MedalList, MedalType.NORMAL), MEDAL) is not { } medals)
            return;
        foreach (var medal in medals.Values)
            medal.Level = 0;
    }

    public bool AddArtifact(ArtifactProperty prop) =>
        ArtifactList.TryAdd((AbilityType)prop.AbilityType, prop) ? setDataChanged(ARTIFACT)
        : Refuse($"already exists, userNo:{prop.UserNo}, abilityType:{prop.AbilityType}");

    public ArtifactProperty? GetArtifact(AbilityType type) => Find(ArtifactList, type);

    public void UpdateArtifact(AbilityType type, short level, int count)
    {
        if (Change(GetArtifact(type), ARTIFACT) is { } artifact)
            (artifact.Level, artifact.Count) = (level, count);
    }

    public bool AddElixir(ElixirProperty prop) =>
        Inner(Inner(ElixirList, (ElixirType)prop.ElixirType), (CreatureType)prop.CreatureType)
            .TryAdd((AbilityType)prop.AbilityType, prop) ? setDataChanged(ELIXIR)
        : Refuse($"already exists, userNo:{prop.UserNo}, abilityType:{prop.AbilityType}");

    public ElixirProperty? GetElixir(ElixirType elixirType, CreatureType creatureType, AbilityType abilityType) =>
        Find(Find(Find(ElixirList, elixirType), creatureType), abilityType);

    public void UpdateElixir(ElixirType elixirType, CreatureType creatureType, AbilityType abilityType, short level) =>
        Change(GetElixir(elixirType, creatureType, abilityType), ELIXIR)?.Level = level;

    public bool AddTattoo(TattooType type, int pageIndex, TattooProperty prop)
    {
        if (pageIndex is < 0 or >= TattooPages)
            return false;
        return Inner(Inner(TattooList, type), pageIndex).TryAdd(prop.DataId, prop) ? setDataChanged(TATTOO)
            : Refuse($"already exists, userNo:{prop.UserNo}, type:{type}, dataId:{prop.DataId}");
    }

    public TattooProperty? GetTattoo(TattooType type, int pageIndex, int dataId) =>
        Find(Find(Find(TattooList, type), pageIndex), dataId);

    public void UpdateTattoo(TattooType type, int pageIndex, int dataId, short grade, int abilityValue)
    {
        if (Change(GetTattoo(type, pageIndex, dataId), TATTOO) is { } tattoo)
            (tattoo.Grade, tattoo.AbilityValue) = (grade, abilityValue);
    }

    public void UpdateTattooLock(TattooType type, int pageIndex, int dataId, byte locked) =>
        Change(GetTattoo(type, pageIndex, dataId), TATTOO)?.Locked = locked;

    public bool AddBagua(int pageIndex, BaguaProperty prop)
    {
        if (pageIndex is < 0 or >= BaguaPages)
            return false;
        return Add(Inner(BaguaList, pageIndex), BAGUA, prop, prop.DataId, prop.UserNo);
    }

    public BaguaProperty? GetBagua(int pageIndex, int dataId) => Find(Find(BaguaList, pageIndex), dataId);

    public void UpdateBagua(int pageIndex, int dataId, short grade, int abilityValue)
    {
        if (Change(GetBagua(pageIndex, dataId), BAGUA) is { } bagua)
            (bagua.Grade, bagua.AbilityValue) = (grade, abilityValue);
    }

    public void UpdateBaguaLock(int pageIndex, int dataId, byte locked) =>
        Change(GetBagua(pageIndex, dataId), BAGUA)?.Locked = locked;

    public bool AddAssist(AssistProperty prop)
    {
        var assists = Inner(AssistList, (CreatureType)prop.CreatureType);
        if (assists.Exists(row => row.DataId == prop.DataId))
            return false;
        assists.Add(prop);
        return setDataChanged(ASSIST);
    }

    public AssistProperty? GetAssist(CreatureType type, int dataId) =>
        Find(AssistList, type)?.Find(row => row.DataId == dataId);

    public AssistProperty? GetAssistEquipped(CreatureType type) =>
        Find(AssistList, type)?.Find(row => row.EquipState != 0);

    /// <summary>Equips an assistant and unequips the current one, even if the player does not own the new one.</summary>
    public void ChangeAssistEquipped(CreatureType type, int dataId)
    {
        GetAssistEquipped(type)?.EquipState = 0;
        GetAssist(type, dataId)?.EquipState = 1;
        setDataChanged(ASSIST);
    }

    /// <summary>Appends an option to a page. Its index in the list is its slot.</summary>
    public bool AddAssistOption(int pageIndex, AssistOptionProperty prop)
    {
        if (pageIndex is < 0 or >= AssistOptionPages)
            return false;
        Inner(AssistOptionList, pageIndex).Add(prop);
        return setDataChanged(ASSIST_OPTION);
    }

    public AssistOptionProperty? GetAssistOptionByIndex(int pageIndex, int slotIndex) =>
        Find(Find(AssistOptionList, pageIndex), slotIndex);

    public void UpdateAssistOption(int pageIndex, int slotIndex, int dataId, short grade, int abilityValue)
    {
        if (Change(GetAssistOptionByIndex(pageIndex, slotIndex), ASSIST_OPTION) is { } option)
            (option.DataId, option.Grade, option.AbilityValue) = (dataId, grade, abilityValue);
    }

    public void UpdateAssistOptionLock(int pageIndex, int slotIndex, byte locked) =>
        Change(GetAssistOptionByIndex(pageIndex, slotIndex), ASSIST_OPTION)?.Locked = locked;
}
