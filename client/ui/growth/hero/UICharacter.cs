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

/// <summary>A window for titles. There are none yet.</summary>
public sealed class UICharacterTitle : PopupBase;

/// <summary>The list of all heroes.</summary>
public sealed partial class UICharacterHero : StatePanel
{
    RowList list = null!;
    HeroDetailPopup heroDetailPopup = null!;

    protected override PropertySyncType[] Reads => [HERO];

    public void ShowHeroDetailPopup(int heroId) => heroDetailPopup.Show(heroId);

    protected override void Show() =>
        list.Show<HeroCard, CreatureData>(
            [.. Enumerable.Range(1, HeroDetailPopup.Heroes).Select(Tables.GetCreature)], static (card, hero) => card.Show(hero, State.GetHero(hero.Type, hero.Id)));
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
    int heroId;

    public void Show(CreatureData hero, HeroProperty? own)
    {
        heroId = hero.Id;
        cell.Show(hero.Grade, ResourceManager.Instance.GetSpriteFromAtlas("UI_HeroStanding", hero.IconImg), own is { Count: > 0 } ? $"x{own.Count}" : "");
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
        Buttons.On(equipBtn, () => Player.Instance.ChangeHero(CreatureType.KNIGHT, heroId), "SOUND_SFX_EQUIP");
        Buttons.On(detailBtn, () => Node.GetAbove<UICharacterHero>()!.ShowHeroDetailPopup(heroId));
    }
}
