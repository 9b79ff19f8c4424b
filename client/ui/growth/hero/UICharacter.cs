using static GameStruct.PropertySyncType;

namespace Kestrune;

/// <summary>The window with tabs for heroes, reinforcement, training and promotion.</summary>
public sealed partial class UICharacter : PopupBase
{
    Button btnCharacterInfo = null!;

    public enum MenuType { HERO, REINFORCEMENT, TRAINING, PROMOTION }

    public void ChangeMenu(MenuType type) => Get<TabHost>()!.Open((int)type);

    protected override void Built() => Buttons.On(btnCharacterInfo, ShowCharacterInfo);

    // The hero's own window opened this one and lies below it.
    void ShowCharacterInfo() => Hide();
}

/// <summary>The window of the equipment collections.</summary>
public sealed class EquipmentCollectionPopup : PopupBase;

/// <summary>A window for special rings. There are none yet.</summary>
public sealed class UIEquipmentSpecialRing : PopupBase;

/// <summary>The titles that the player has earned, step by step.</summary>
public sealed partial class UICharacterTitle : StatePopup
{
    static readonly string[] Inks = ["#00FF3D", "#BDFF00", "#FFCC00"];

    RowList itemList = null!;
    Node empty = null!;
    CharacterTitlePopup popupTitleDetail = null!;
    List<CharacterTitleData> shown = [];

    public enum MenuType { HUNTING, DIMENSION_TOWER, CHALLENGE }

    /// <summary>All titles that can be earned. No table has any yet.</summary>
    public IReadOnlyList<CharacterTitleData> Titles { get; set; } = [];

    protected override PropertySyncType[] Reads => [ACHIEVEMENT];

    public void ChangeMenu(MenuType type) => Get<TabHost>()!.Open((int)type);

    public void showDetail(int index)
    {
        popupTitleDetail.SetData(shown[index].Id);
        popupTitleDetail.Node.ActiveSelf = true;
    }

    protected override void Built() => Get<TabHost>()!.Changed += _ => Redraw();

    protected override void updateItemList()
    {
        var type = Get<TabHost>()!.Chosen;
        shown = [.. Titles.Where(title => (int)title.TitleType == type)];
        empty.ActiveSelf = shown.Count == 0;
        itemList.Show<TitleRow, CharacterTitleData>(shown, static (row, title) => row.Show(title, Inks[(int)title.TitleType]));
    }
}

public sealed class TitleRow : Component
{
    Text title = null!;
    Text level = null!;
    Button detailBtn = null!;

    public void Show(CharacterTitleData data, string ink)
    {
        var step = Player.Instance.Storage.GetAchievement(data.AchievementId) is { } own ? own.SubId - (own.Finished == 0 ? 1 : 0) : 0;
        title.Value = $"<color={ink}>{DataText.Instance.GetText(data.NameAlias)} [{step} {DataText.Instance.GetText("TEXT_STEP")}]</color>";
        level.Value = $"{step}/{data.MaxLevel}";
    }

    protected override void Built() => detailBtn.Clicked += () => Node.GetAbove<UICharacterTitle>()!.showDetail(Node.SiblingIndex);
}

/// <summary>The details of a title.</summary>
public sealed partial class CharacterTitlePopup : PopupBase;

/// <summary>The list of all heroes.</summary>
public sealed partial class UICharacterHero : StatePanel
{
    RowList list = null!;
    HeroDetailPopup heroDetailPopup = null!;

    protected override PropertySyncType[] Reads => [HERO];

    static CreatureData[] Heroes => [.. Enumerable.Range(1, HeroDetailPopup.Heroes).Where(Tables.HasCreature).Select(Tables.GetCreature)];

    public static void Equip(int index) => Player.Instance.ChangeHero(CreatureType.KNIGHT, getHeroDataId(index));

    public void showHeroDetailPopup(int index) => heroDetailPopup.Show(getHeroDataId(index));

    protected override void updateItemList() =>
        list.Show<HeroCard, CreatureData>(Heroes, static (card, hero) => card.Show(hero, State.GetHero(hero.Type, hero.Id)));

    static int getHeroDataId(int index) => Heroes[index].Id;
}

public sealed class HeroCard : Component
{
    readonly BattleParameterCalculator values = new();

    ItemCell cell = null!;
    Text title = null!;
    Stars stars = null!;
    Node content = null!;
    Text hp = null!;
    Text damage = null!;
    Button equipBtn = null!;
    Button detailBtn = null!;
    Node detailNotification = null!;
    Node mask = null!;

    public void Show(CreatureData hero, HeroProperty? own)
    {
        var picture = ResourceManager.Instance.GetSpriteFromAtlas("UI_HeroStanding", hero.IconImg);
        cell.Show(hero.Grade, picture, own is { Count: > 0 } ? $"x{own.Count}" : "");
        title.Value = DataText.Instance.GetText(hero.NameAlias);
        stars.Lit = own?.TranscendenceLevel ?? 0;
        (content.ActiveSelf, mask.ActiveSelf) = (own != null, own == null);
        equipBtn.Interactable = own is { EquipState: 0 };
        detailNotification.ActiveSelf = Player.Instance.CanMergeHero(hero.Id);
        if (own == null)
            return;

        var worth = values.Calculate(own, Player.Instance.Storage, null);
        (hp.Value, damage.Value) = (worth.Hp.ToDamageString(), worth.Damage.ToDamageString());
    }

    protected override void Built()
    {
        Buttons.On(equipBtn, () => UICharacterHero.Equip(Node.SiblingIndex), "SOUND_SFX_EQUIP");
        Buttons.On(detailBtn, () => Node.GetAbove<UICharacterHero>()!.showHeroDetailPopup(Node.SiblingIndex));
    }
}
