using static GameStruct.PropertySyncType;

namespace Kestrune;

/// <summary>The equipment collections with their bonuses, rewards and levels.</summary>
public sealed class UIEquipmentCollection : StatePanel
{
    RowList list = null!;

    /// <summary>Complete sets can be raised here.</summary>
    public bool Raises { get; set; }

    protected override PropertySyncType[] Reads => [EQUIPMENT, EQUIPMENT_COLLECTION, ACHIEVEMENT, USER];

    public static void levelUp(int index) => Player.Instance.UpdateEquipmentCollectionLevel(Tables.GetEquipmentCollections()[index].Id);
    public static void getReward(int achievementId) => Player.Instance.GiveAchievementReward(achievementId, 1);

    protected override void updateItemList() => list.Show<EquipmentCollectionRow, EquipmentCollectionData>(
        Tables.GetEquipmentCollections(), (row, collection) => row.Show(collection, Raises));
}

public sealed class EquipmentCollectionRow : Component
{
    int achievementId;

    static PropertyStorage State => Player.Instance.Storage;

    CollectionRow Row => Get<CollectionRow>()!;

    public void Show(EquipmentCollectionData collection, bool raises)
    {
        achievementId = collection.AchievementId;
        var tables = DataGame.Instance.CommonData;
        var value = Player.Instance.GetEquipmentCollectionValue(collection);
        Row.Show(
            $"{DataGame.GetItemGradeChar(collection.Grade)} {DataText.Instance.GetText("TEXT_WEAPON_COLLECTION")}", collection.Grade,
            State.GetEquipmentCollection(collection.Id) is { } grown ? $"Lv.{grown.Level}" : "",
            $"({DataText.Instance.GetText("TEXT_HOLDING_EFFECT")}) {DataGame.GetAbilityText(collection.AbilityType)} +" +
            (collection.AbilityType is AbilityType.DAMAGE or AbilityType.HP ? $"{value:N0}" : $"{value:N2}%"));
        Row.ShowPieces(collection.Grade, [.. collection.EquipmentIdList.Select(tables.GetEquipmentData).OfType<EquipmentData>().Select(Piece)]);

        var achievement = State.GetAchievement(achievementId);
        var reward = tables.GetAchievementData(achievementId, 0)?.Reward?.Value ?? 0;
        Row.ShowReward(reward, achievement != null, achievement?.Finished == (byte)REWARD_STATE.FINISHED);
        Row.LevelUpBtn.Node.ActiveSelf = raises && State.GetEquipmentCollection(collection.Id) != null;
        Row.LevelUpBtn.ShowNext(ItemType.DIAMOND, 0, Player.Instance.GetEquipmentCollectionPrice(collection.Id));
    }

    protected override void Built()
    {
        Row.LevelUpBtn.Get<UIButton>()!.SetAction(_ => UIEquipmentCollection.levelUp(Node.SiblingIndex));
        Buttons.On(Row.RewardBtn, () => UIEquipmentCollection.getReward(achievementId));
    }

    static (Sprite? Icon, string Count, bool IsOwned) Piece(EquipmentData piece)
    {
        var own = State.GetEquipment(piece.EquipmentType, piece.CreatureType, piece.Id);
        return (ResourceManager.Instance.GetSpriteFromAtlas("UI_Equipment", piece.IconImg), own == null ? "" : $"x{own.Count}", own != null);
    }
}
