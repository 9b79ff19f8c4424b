using static Kestrune.Buttons;

namespace Kestrune;

/// <summary>All sets of rings. Raising one spends the rings that it asks for.</summary>
public sealed class RingCollectionPopup : StatePopup
{
    RowList list = null!;

    protected override PropertySyncType[] Reads { get; } = [PropertySyncType.RING, PropertySyncType.RING_COLLECTION];

    protected override void Show() =>
        list.Show<RingCollectionRow, RingCollectionData>([.. Tables.GetRingCollections().Values], static (row, set) => row.Show(set));
}

/// <summary>One set with the button that raises it.</summary>
public sealed class RingCollectionRow : Component
{
    Button levelUpBtn = null!;
    Text levelUpText = null!;
    RingCollectionData set = null!;

    public void Show(RingCollectionData set)
    {
        this.set = set;
        Get<RingSet>()!.Show(set);
        var next = Player.Instance.GetNextRingLevel(set.Id);
        levelUpBtn.Interactable = next != null && Player.Instance.CountMissingRings(next) == 0;
        levelUpText.Value = next == null ? "MAX" : DataText.Instance.GetText("TEXT_LEVEL_UP");
    }

    protected override void Built() => On(levelUpBtn, AskForLevelUp);

    void AskForLevelUp()
    {
        var texts = DataText.Instance;
        Popup.ShowOKCancel(Popup.DefaultSize, texts.GetText("TEXT_RING_LEVEL_UP_TITLE"),
            texts.GetTextValue("TEXT_RING_LEVEL_UP_DESC",
                Player.Instance.Storage.GetRingCollection(set.Id)?.Level ?? 0, texts.GetText(set.NameAlias), DataGame.GetAbilityText(set.AbilityType)),
            TextAlign.Center, () => Player.Instance.LevelUpRing(set.Id), onClickCancel: null, defaultCancelAction: true);
    }
}
