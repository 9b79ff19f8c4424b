namespace Kestrune;

/// <summary>A collection with its pieces, its level, its bonus and its reward.</summary>
public sealed class CollectionRow : Component
{
    Text title = null!;
    Text level = null!;
    Text ability = null!;
    ItemCell[] collections = [];
    PriceButton levelUpBtn = null!;
    Button rewardBtn = null!;
    Text rewardBtnText = null!;
    Node disabledBtn = null!;

    public PriceButton LevelUpBtn => levelUpBtn;

    /// <summary>Claims the reward for a complete collection.</summary>
    public Button RewardBtn => rewardBtn;

    /// <param name="grown">What the level is; empty before there is one.</param>
    public void Show(string name, ItemGrade grade, string grown, string effect)
    {
        DataGame.WriteOnPaper(title, name, grade);
        (level.Value, ability.Value) = (grown, effect);
    }

    public void ShowPieces(ItemGrade tile, IReadOnlyList<(Sprite? Icon, string Count, bool IsOwned)> pieces)
    {
        for (var i = 0; i < collections.Length; i++)
        {
            collections[i].Node.ActiveSelf = i < pieces.Count;
            if (i >= pieces.Count)
                continue;

            collections[i].Show(tile, pieces[i].Icon, pieces[i].Count);
            collections[i].Missing = !pieces[i].IsOwned;
        }
    }

    public void ShowReward(double diamonds, bool isReady, bool isTaken)
    {
        (rewardBtn.Node.ActiveSelf, disabledBtn.ActiveSelf) = (!isTaken, isTaken);
        rewardBtnText.Value = $"{diamonds}";
        rewardBtn.Interactable = isReady;
    }
}
