using static Kestrune.Buttons;

namespace Kestrune;

/// <summary>All sets of rings. Raising one spends the rings that it asks for.</summary>
public sealed class RingCollectionPopup : StatePopup
{
    RowList list = null!;

    protected override PropertySyncType[] Reads { get; } = [PropertySyncType.RING, PropertySyncType.RING_COLLECTION];

    static List<RingCollectionData> Sets => [.. Tables.GetRingCollections().Values];

    public static int LevelOf(RingCollectionData set) => State.GetRingCollection(set.Id)?.Level ?? 0;

    /// <summary>Asks for confirmation first.</summary>
    public static void levelUp(int index)
    {
        var (texts, set) = (DataText.Instance, Sets[index]);
        Popup.ShowOKCancel(Popup.DefaultSize, texts.GetText("TEXT_RING_LEVEL_UP_TITLE"),
            texts.GetTextValue("TEXT_RING_LEVEL_UP_DESC", LevelOf(set), texts.GetText(set.NameAlias), DataGame.GetAbilityText(set.AbilityType)),
            TextAlign.Center, () => Player.Instance.LevelUpRing(set.Id), onClickCancel: null, defaultCancelAction: true);
    }

    protected override void updateItemList() => list.Show<RingCollectionRow, RingCollectionData>(Sets, static (row, set) => row.Show(set));
}

/// <summary>A ring set with its bonus, the rings for its next level, and the button that raises it.</summary>
public sealed class RingCollectionRow : Component
{
    Text title = null!;
    Text level = null!;
    Text ability = null!;
    RowList ringList = null!;
    Button levelUpBtn = null!;
    Text levelUpText = null!;

    public void Show(RingCollectionData set)
    {
        var (texts, reached, next) = (DataText.Instance, RingCollectionPopup.LevelOf(set), Player.Instance.GetNextRingLevel(set.Id));
        levelUpBtn.Interactable = next != null && Player.Instance.CountMissingRings(next) == 0;
        levelUpText.Value = next == null ? "MAX" : texts.GetText("TEXT_LEVEL_UP");

        var current = DataGame.Instance.CommonData.GetRingCollectionAbilityData(set.Id, reached);
        if ((next ?? current) is not { } shown)
            return;

        title.Value = texts.GetText(set.NameAlias);
        level.Value = $"Lv{reached}";
        ability.Value = $"({texts.GetText("TEXT_HOLDING_EFFECT")}) {DataGame.GetAbilityText(set.AbilityType)} + " +
            $"{AbilityLine.Amount(set.AbilityType, current?.AbilityValue ?? 0)} -> + {AbilityLine.Amount(set.AbilityType, shown.AbilityValue)}";
        ringList.Show<RingWiget, int>(shown.RingIdList.FindAll(static id => id > 0), (need, id) => need.Show(id, shown.RequiredCount));
    }

    protected override void Built() => On(levelUpBtn, () => RingCollectionPopup.levelUp(Node.SiblingIndex));
}

/// <summary>A ring that a set needs, with the owned and the needed number.</summary>
public sealed class RingWiget : Component
{
    Image icon = null!;
    Text count = null!;

    public void Show(int id, int required)
    {
        var held = Player.Instance.Storage.GetRing(id)?.Count ?? 0;
        icon.Sprite = ResourceManager.Instance.GetSpriteFromAtlas("UI_Ring", DataGame.Instance.CommonData.GetRingData(id).IconImg);
        (count.Value, count.Color) = ($"x{held}/{required}", held < required ? Color.Red : Color.White);
    }
}
