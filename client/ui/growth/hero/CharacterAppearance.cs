using static GameStruct.PropertySyncType;

namespace Kestrune;

/// <summary>The tabs for hair and faces.</summary>
public sealed class CharacterAppearanceMenu : Component
{
    public enum MenuType { HAIR, FACE }

    public void ChangeMenu(MenuType type) => Get<TabHost>()!.Open((int)type);
}

/// <summary>Hair or faces to choose from. What is chosen shows at once, and costs nothing.</summary>
public abstract class CharacterAppearance : StatePanel
{
    RowList itemList = null!;

    protected override PropertySyncType[] Reads => [HERO];

    protected abstract List<string> Looks { get; }

    protected abstract int WornBy(HeroProperty hero);

    public abstract void changeSelectedItem(int index);

    protected override void updateItemList()
    {
        var worn = Player.Instance.GetMainHero() is { } hero ? WornBy(hero) : -1;
        itemList.Show<CharacterHairIcon, (int Index, string Name)>(
            [.. Looks.Index()], (icon, look) => icon.Show(look.Index, look.Name, look.Index == worn));
    }
}

public sealed class CharacterAppearanceHair : CharacterAppearance
{
    protected override List<string> Looks => Tables.GetAppearanceHairList();

    protected override int WornBy(HeroProperty hero) => hero.AppearanceHair;

    public override void changeSelectedItem(int index) => Player.Instance.UpdateAppearanceHair((short)index);
}

public sealed class CharacterAppearanceFace : CharacterAppearance
{
    protected override List<string> Looks => Tables.GetAppearanceHeadList();

    protected override int WornBy(HeroProperty hero) => hero.AppearanceHead;

    public override void changeSelectedItem(int index) => Player.Instance.UpdateAppearanceHead((short)index);
}

public sealed class CharacterHairIcon : Component
{
    Image image = null!;
    Node selected = null!;
    int index;

    public void Show(int place, string name, bool isWorn)
    {
        index = place;
        image.Sprite = ResourceManager.Instance.GetSpriteFromAtlas("UI_Equipment", name);
        selected.ActiveSelf = isWorn;
        Get<Button>()!.Interactable = !isWorn;
    }

    protected override void Built() => Buttons.On(Get<Button>()!, () => Node.GetAbove<CharacterAppearance>()!.changeSelectedItem(index));
}

/// <summary>The picture of a player, and the costume that they wear.</summary>
public sealed partial class UICharacterAppearance : Component
{
    public int CostumeId;

    Image? icon;

    public void SetData(int costumeId) => CostumeId = costumeId;

    public void HideSkin() => icon?.Node.ActiveSelf = false;

    public void ShowSkin() => icon?.Node.ActiveSelf = true;
}
