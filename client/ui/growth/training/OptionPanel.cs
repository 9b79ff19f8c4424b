using static Kestrune.Buttons;

namespace Kestrune;

/// <summary>What a slot shows.</summary>
/// <param name="IsLocked">Null where there is nothing to lock.</param>
/// <param name="Closed">Why it can't be used yet.</param>
/// <param name="Tile">The background of the icon, if it shows the class.</param>
public sealed record OptionLook(Sprite? Icon, string Name, string Value, bool? IsLocked, string? Closed = null, Sprite? Tile = null);

/// <summary>Pages of slots with random options. Each draw replaces the options in slots that are not locked.</summary>
public abstract class OptionPanel : StatePanel
{
    const byte Locked = 1;

    PageTab[] pageBtns = [];
    OptionSlot[] itemList = [];

    /// <summary>The currency of the draws; null in panels without a counter.</summary>
    Text? itemName;
    Image? itemIcon;
    Counter? itemCount;

    /// <summary>The part of the text aliases that stands for this kind of option.</summary>
    protected abstract string Kind { get; }

    protected abstract int LastOpenPage { get; }

    /// <summary>The text colour for each class of options.</summary>
    protected abstract string[] Inks { get; }

    protected virtual int CurrentPage { get; set; }

    protected IReadOnlyList<OptionSlot> ItemList => itemList;

    protected abstract OptionLook Look(int slot);

    /// <summary>False where the slot is empty.</summary>
    protected abstract bool SetLock(int slot, byte locked);

    protected override void Built()
    {
        for (var i = 0; i < pageBtns.Length; i++)
        {
            var page = i;
            On(pageBtns[i].Button, () => updatePage(page), "SOUND_SFX_EQUIP");
        }

        for (var i = 0; i < itemList.Length; i++)
        {
            var index = i;
            On(itemList[i].ActionLock, () => unlockItem(index));
            On(itemList[i].ActionUnLock, () => lockItem(index));
            // In some panels the whole slot is a button.
            itemList[i].Get<Button>()?.Clicked += () => changeLockState(index);
        }
    }

    protected override void updateItemList()
    {
        for (var i = 0; i < pageBtns.Length; i++)
            pageBtns[i].Show(i <= LastOpenPage, i == CurrentPage);
        for (var i = 0; i < itemList.Length; i++)
            itemList[i].Show(Look(i));
    }

    /// <summary>Shows what a draw is paid with, and how much the player has of it, unless these are diamonds, which the menu counts.</summary>
    protected void ShowCurrency(ShopType shopType, int shopId)
    {
        if (Tables.GetShopData(shopType, shopId) is not { } draw)
            return;

        var isShown = draw.PriceType != ItemType.DIAMOND;
        itemName?.Node.ActiveSelf = isShown;
        itemCount?.Node.ActiveSelf = isShown;
        itemName?.Value = DataGame.Instance.GetItemName(draw.PriceType, draw.PriceDataId);
        itemIcon?.Sprite = DataGame.Instance.GetItemIconSprite(draw.PriceType, draw.PriceDataId);
        itemCount?.Amount = Player.Instance.Has(draw.PriceType, draw.PriceDataId);
    }

    protected static ItemClass ClassOf(short grade) => DataGame.GetItemClass((ItemGrade)grade);

    /// <summary>"[Epic] Damage" in the colour of its class.</summary>
    protected string Name(ItemClass itemClass, AbilityType ability, string? ink = null)
    {
        var className = DataText.Instance.GetText($"TEXT_ITEM_CLASS_{itemClass:D}");
        return $"<color={ink ?? Inks[(int)itemClass]}>[{className}] {DataGame.GetAbilityText(ability)}</color>";
    }

    /// <summary>Asks whether to lock a rare option. No further draw is possible until the question is closed.</summary>
    protected void AskToLock(int slot, ItemClass itemClass, AbilityType ability, string? ink = null)
    {
        var texts = DataText.Instance;
        var question = Popup.ShowOKCancel(Popup.DefaultSize, texts.GetText($"TEXT_HIGHER_{Kind}_ACQUISITION_TITLE"),
            texts.GetTextValue($"TEXT_HIGHER_{Kind}_ACQUISITION_DESC", Name(itemClass, ability, ink)), TextAlign.Center,
            () => lockItem(slot), onClickCancel: null, defaultCancelAction: true);
        if (question == null)
            Player.Instance.ResetContentsLock();
        else
            question.Gone += Player.Instance.ResetContentsLock;
    }

    /// <summary>Binds a draw to a button. Drawn slots sparkle, since a draw may well bring the same option again.</summary>
    protected void BindDraw(PriceButton button, Action<int> draw, params IReadOnlyList<OptionSlot> slots) =>
        button.Get<UIButton>()!.SetAction(count =>
        {
            var isDrawn = false;
            PropertyStorage.Touched += Note;
            draw(count);
            PropertyStorage.Touched -= Note;
            foreach (var slot in isDrawn ? slots : [])
                slot.Sparkle();

            void Note(PropertyStorage storage, PropertySyncType section) => isDrawn |= section == Reads[0];
        });

    protected void updatePage(int index)
    {
        CurrentPage = index;
        Redraw();
    }

    void changeLockState(int index)
    {
        if (itemList[index].IsLocked == true)
            unlockItem(index);
        else
            lockItem(index);
    }

    void lockItem(int index) => ChangeLock(index, Locked);

    void unlockItem(int index) => ChangeLock(index, 0);

    void ChangeLock(int index, byte locked)
    {
        if (!SetLock(index, locked))
            Player.Say($"TEXT_{Kind}_SLOT_EMPTY");
    }
}

/// <summary>A slot with the icon, name and value of its option, and the lock that keeps it.</summary>
public sealed class OptionSlot : Component
{
    Image iconFrame = null!;
    Image icon = null!;
    Text title = null!;
    Text value = null!;
    Button actionLock = null!;
    Button actionUnLock = null!;
    OpenCondition mask = null!;

    /// <summary>Draws this slot alone; null in panels that draw all slots at once.</summary>
    PriceButton? summonBtn;

    public PriceButton SummonBtn => summonBtn!;

    /// <summary>The closed lock, which opens when it is pressed.</summary>
    public Button ActionLock => actionLock;

    /// <summary>The open lock, which closes when it is pressed.</summary>
    public Button ActionUnLock => actionUnLock;

    /// <summary>Null where there is nothing to lock.</summary>
    public bool? IsLocked { get; private set; }

    public void Show(OptionLook look)
    {
        iconFrame.Sprite = look.Tile ?? iconFrame.Sprite;
        icon.Sprite = look.Icon;
        icon.Node.ActiveSelf = look.Icon != null;
        (title.Value, value.Value) = (look.Name, look.Value);
        IsLocked = look.IsLocked;
        (actionLock.Node.ActiveSelf, actionUnLock.Node.ActiveSelf) = (IsLocked == true, IsLocked == false);
        mask.Show(look.Closed);
        summonBtn?.Button.Interactable = IsLocked == false;
        Get<Button>()?.Interactable = IsLocked != null;
    }

    /// <summary>Plays an effect, unless the slot is closed or locked.</summary>
    public void Sparkle()
    {
        if (IsLocked != true && !mask.Node.ActiveSelf)
            DataGame.CreateEffectFromObjectPool(iconFrame.Node, "UIEffect/MagicEnchantYellow", 0.7f, default);
    }
}

/// <summary>The button of a page; one that is still closed shows its lock.</summary>
public sealed class PageTab : Component
{
    Text text = null!;
    Node lockIcon = null!;

    public Button Button => Get<Button>()!;

    public void Show(bool isOpen, bool isChosen)
    {
        (text.Node.ActiveSelf, lockIcon.ActiveSelf, Button.Interactable) = (isOpen, !isOpen, isOpen);
        TabBar.Mark(text, isChosen);
    }
}
