using static Kestrune.Buttons;

namespace Kestrune;

/// <summary>Uses experience scrolls on a hero.</summary>
public sealed class ExpScrollPopup : PopupBase
{
    static readonly int[] Portions = [1, 10, 100];

    Text title = null!;
    Text itemCount = null!;
    Text expGained = null!;
    Button[] useButtons = [];
    CreatureType creatureType;
    int creatureId;

    public void SetHeroInfo(CreatureType type, int dataId) => (creatureType, creatureId) = (type, dataId);

    protected override void Visible()
    {
        base.Visible();
        Draw();
    }

    protected override void Built()
    {
        for (var i = 0; i < useButtons.Length; i++)
        {
            var count = Portions[i];
            useButtons[i].Find<Text>("Count")!.Value = DataText.Instance.GetTextValue("TEXT_USE_ITEM", count);
            On(useButtons[i], () => Use(count));
        }
    }

    void Use(int count)
    {
        if (Player.Instance.UseExpScroll(creatureType, creatureId, count))
            Draw();
    }

    void Draw()
    {
        if (DataGame.Instance.CommonData.GetGroceryData("ITEM_EXP_SCROLL") is not { } scroll)
            return;

        var texts = DataText.Instance;
        title.Value = texts.GetText(scroll.NameAlias);
        itemCount.Value = texts.GetTextValue("TEXT_HAVE_ITEM", Player.Instance.GetItemCount(scroll.Id).ToMoneyString());
        expGained.Value = texts.GetTextValue("TEXT_EXP_SCROLL_GAINED", Player.Instance.GetExpScrollValue().ToDamageString());
    }
}
