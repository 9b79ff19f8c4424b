using static GameStruct.PropertySyncType;

namespace GameStruct;

/// <summary>Items, equipment, costumes, pets, rings and swords, with the collections made of them.</summary>
public sealed partial class PropertyStorage
{
    public bool AddItem(ItemProperty prop) =>
        Inner(ItemList, prop.ItemType).TryAdd(prop.ItemId, prop) ? setDataChanged(ITEM)
        : Refuse($"already exists, userNo:{prop.UserNo}, itemType:{prop.ItemType}, itemId:{prop.ItemId}");

    public ItemProperty? GetItem(ItemType itemType, int itemId) => Find(Find(ItemList, itemType), itemId);

    /// <summary>Changes the count of an item and removes the item if none is left.</summary>
    public bool UpdateItem(ItemType itemType, int itemId, long itemValue, bool replace)
    {
        if (GetItem(itemType, itemId) is not { } item)
            return Refuse($"no item, userNo:{UserNo}, itemType:{itemType}, itemId:{itemId}, value:{itemValue}");
        item.Count = replace ? itemValue : item.Count + itemValue;
        if (item.Count <= 0)
            RemoveItem(itemType, itemId);
        return setDataChanged(ITEM);
    }

    public bool RemoveItem(ItemType itemType, int itemId) =>
        Find(ItemList, itemType)?.Remove(itemId) == true && setDataChanged(ITEM);

    public bool UpdateItemExpiredTime(ItemType itemType, int itemId, DateTime expired)
    {
        if (GetItem(itemType, itemId) is not { } item)
            return Refuse($"no item, userNo:{UserNo}, itemType:{itemType}, itemId:{itemId}");
        item.Expired = expired;
        return setDataChanged(ITEM);
    }

    public bool AddEquipment(EquipmentProperty prop) =>
        Inner(Inner(EquipmentList, prop.Type), prop.CreatureType).TryAdd(prop.DataId, prop) ? setDataChanged(EQUIPMENT)
        : Refuse($"already exists, userNo:{prop.UserNo}, type:{prop.Type}, creatureType:{prop.CreatureType}, " +
            $"dataId:{prop.DataId}");

    public EquipmentProperty? GetEquipment(EquipmentType type, CreatureType creatureType, int dataId) =>
        Find(Find(Find(EquipmentList, type), creatureType), dataId);

    public bool UpdateEquipmentStep(EquipmentType type, CreatureType creatureType, int dataId, int equipmentStep)
    {
        if (GetEquipment(type, creatureType, dataId) is not { } equipment)
        {
            return Refuse($"no item, userNo:{UserNo}, type:{type}, creatureType:{creatureType}, dataId:{dataId}, " +
                $"equipmentStep:{equipmentStep}");
        }
        equipment.EnhancementStep += equipmentStep;
        return setDataChanged(EQUIPMENT);
    }

    public bool UpdateEquipmentCount(EquipmentType type, CreatureType creatureType, int dataId, int equipmentCount)
    {
        if (GetEquipment(type, creatureType, dataId) is not { } equipment)
        {
            return Refuse($"no item, userNo:{UserNo}, type:{type}, creatureType:{creatureType}, dataId:{dataId}, " +
                $"equipmentCount:{equipmentCount}");
        }
        equipment.Count += equipmentCount;
        return setDataChanged(EQUIPMENT);
    }

    public EquipmentProperty? GetEquipped(EquipmentType type, CreatureType creatureType) =>
        First(Find(Find(EquipmentList, type), creatureType), row => row.EquipState != 0);

    /// <summary>Equips a piece in place of the current one. If the player does not own it, the slot stays empty.</summary>
    public void ChangeEquipped(EquipmentType type, CreatureType creatureType, int dataId)
    {
        GetEquipped(type, creatureType)?.EquipState = 0;
        GetEquipment(type, creatureType, dataId)?.EquipState = 1;
        setDataChanged(EQUIPMENT);
    }

    /// <summary>Empties the slot, whatever <paramref name="dataId"/> is.</summary>
    public void UnequipEquipment(EquipmentType type, CreatureType creatureType, int dataId)
    {
        GetEquipped(type, creatureType)?.EquipState = 0;
        setDataChanged(EQUIPMENT);
    }

    /// <summary>For generated opponents. Does not mark the section as changed.</summary>
    public void ClearEquipment() => EquipmentList.Clear();

    public bool AddEquipmentCollection(EquipmentCollectionProperty prop) =>
        Add(EquipmentCollectionList, EQUIPMENT_COLLECTION, prop, prop.DataId, prop.UserNo);

    public EquipmentCollectionProperty? GetEquipmentCollection(int dataId) => Find(EquipmentCollectionList, dataId);

    public void UpdateEquipmentCollection(int dataId, short level) =>
        Change(GetEquipmentCollection(dataId), EQUIPMENT_COLLECTION)?.Level = level;

    public bool AddCostume(CostumeProperty prop) =>
        Add(Inner(CostumeList, (CostumeType)prop.Type), COSTUME, prop, prop.DataId, prop.UserNo);

    public CostumeProperty? GetCostume(CostumeType type, int dataId) => Find(Find(CostumeList, type), dataId);

    public int GetEquippedCostumeId(CostumeType type) =>
        First(Find(CostumeList, type), row => row.EquipState != 0)?.DataId ?? 0;

    public void UpdateCostume(CostumeType type, int dataId, byte equipState) =>
        Change(GetCostume(type, dataId), COSTUME)?.EquipState = equipState;

    public bool AddPet(PetProperty prop) => Add(PetList, PET, prop, prop.DataId, prop.UserNo);

    public PetProperty? GetPet(int id) => Find(PetList, id);
    public int GetEquippedPetId() => First(PetList, row => row.EquipState != 0)?.DataId ?? 0;
    public void UpdatePet(int id, short level) => Change(GetPet(id), PET)?.Level = level;
    public void UpdateEquippedPet(int id, byte equipState) => Change(GetPet(id), PET)?.EquipState = equipState;

    public bool AddRing(RingProperty prop) => Add(RingList, RING, prop, prop.DataId, prop.UserNo);

    public RingProperty? GetRing(int dataId) => Find(RingList, dataId);

    /// <summary>Changes the count of a ring. The row stays even if none is left.</summary>
    public void UpdateRing(int dataId, int count, bool replace)
    {
        if (Change(GetRing(dataId), RING) is { } ring)
            ring.Count = replace ? count : ring.Count + count;
    }

    public bool AddRingCollection(RingCollectionProperty prop) =>
        Add(RingCollectionList, RING_COLLECTION, prop, prop.DataId, prop.UserNo);

    public RingCollectionProperty? GetRingCollection(int dataId) => Find(RingCollectionList, dataId);

    public void UpdateRingCollection(int dataId, short level) =>
        Change(GetRingCollection(dataId), RING_COLLECTION)?.Level = level;

    public bool AddSpecialRing(SpecialRingProperty prop) =>
        Add(SpecialRingList, SPECIAL_RING, prop, prop.DataId, prop.UserNo);

    public SpecialRingProperty? GetSpecialRing(int id) => Find(SpecialRingList, id);

    public bool AddDimensionSword(DimensionSwordProperty prop) =>
        Add(Inner(DimensionSwordList, (DimensionSwordType)prop.Type), DIMENSION_SWORD, prop, prop.DataId, prop.UserNo);

    public DimensionSwordProperty? GetDimensionSword(DimensionSwordType type, int dataId) =>
        Find(Find(DimensionSwordList, type), dataId);

    public void UpdateDimensionSword(DimensionSwordType type, int dataId, short level) =>
        Change(GetDimensionSword(type, dataId), DIMENSION_SWORD)?.Level = level;
}
