namespace Kestrune;

/// <summary>The dimension swords, three for each world. They take effect without being equipped.</summary>
public sealed class UIGrowthDimensionSword : UpgradePanel
{
    TabBar menuList = null!;
    DimensionSwordType currentType = DimensionSwordType.DIMENSION_SWORD_FIRE;

    protected override PropertySyncType[] Reads { get; } = [PropertySyncType.DIMENSION_SWORD, PropertySyncType.ITEM, PropertySyncType.USER];

    protected override IReadOnlyList<Upgrade> Upgrades => [.. (Tables.GetDimensionSwordInfoDatas(currentType) ?? []).Select(sword =>
    {
        var level = State.GetDimensionSword(sword.Type, sword.Id)?.Level ?? 0;
        var value = level > 0 ? Tables.GetDimensionSwordAbilityData(sword.Id)!.LevelValues[level - 1] * sword.AbilityRatio : 0;
        return new Upgrade(Picture("UI_DimensionSword", sword.IconImg), $"Lv.{level} {DataText.Instance.GetText(sword.NameAlias)}",
            $"{DataGame.GetAbilityText(sword.AbilityType)} + {AbilityLine.Amount(sword.AbilityType, value)}",
            sword.LevelUpItemType, sword.LevelUpItemId, level < sword.MaxLevel ? sword.PriceFrom(level) : null,
            count => LevelUp(sword.Id, count));
    })];

    protected override void Built()
    {
        menuList.Pressed += tab => ChangeMenu((DimensionSwordType)(tab + 1));
        updateMenu();
    }

    // The button stays enabled without enough stones: pressing it then shows a message.
    protected override void updateItemList()
    {
        base.updateItemList();
        foreach (var (row, sword) in ItemList.Zip(Upgrades))
            row.ActionBtn.Button.Interactable = sword.Price != null;
    }

    public void ChangeMenu(DimensionSwordType type)
    {
        if (type == currentType || Tables.GetDimensionSwordInfoData(type, 1) is not { } first)
            return;
        if (Player.Instance.UserProperty.MaxStageNo < first.OpenStageNo)
        {
            if (Contents.Condition(first.OpenStageNo) is not "" and var condition)
                Popup.Notification(condition);
            return;
        }

        currentType = type;
        updateMenu();
    }

    void updateMenu()
    {
        menuList.Choose((int)currentType - 1);
        Redraw();
    }

    void LevelUp(int dataId, int count) => Player.Instance.LevelUpDimensionSword(currentType, dataId, count);
}
