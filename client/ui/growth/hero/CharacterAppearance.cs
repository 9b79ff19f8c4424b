using static GameStruct.PropertySyncType;

namespace Kestrune;

/// <summary>Hair or faces to choose from. What is chosen shows at once, and costs nothing.</summary>
public sealed class CharacterAppearance : StatePanel
{
    RowList itemList = null!;

    /// <summary>The faces, not the hair.</summary>
    public bool Faces { get; set; }

    protected override PropertySyncType[] Reads => [HERO];

    public void Choose(int index)
    {
        if (Faces)
            Player.Instance.UpdateAppearanceHead((short)index);
        else
            Player.Instance.UpdateAppearanceHair((short)index);
    }

    protected override void Show()
    {
        var hero = Player.Instance.GetMainHero();
        var worn = Faces ? hero?.AppearanceHead : hero?.AppearanceHair;
        var names = Faces ? Tables.GetAppearanceHeadList() : Tables.GetAppearanceHairList();
        itemList.Show<CharacterHairIcon, (int Index, string Name)>([.. names.Index()], (icon, look) => icon.Show(look.Index, look.Name, look.Index == worn));
    }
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

    protected override void Built() => Buttons.On(Get<Button>()!, () => Node.GetAbove<CharacterAppearance>()!.Choose(index));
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
