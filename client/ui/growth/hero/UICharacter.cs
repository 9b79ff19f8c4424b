using static GameStruct.PropertySyncType;

namespace Kestrune;

/// <summary>The heroes, what all of them learn, and the ranks that they can rise to.</summary>
public sealed class UICharacter : PopupBase
{
    Button btnCharacterInfo = null!;

    protected override void Built() => Buttons.On(btnCharacterInfo, ShowCharacterInfo);

    // The hero's own window leads here, and lies below.
    void ShowCharacterInfo() => Hide();
}

/// <summary>The sets of gear in a window of their own.</summary>
public sealed class EquipmentCollectionPopup : PopupBase;

/// <summary>What magic rings will be made of.</summary>
public sealed class UIEquipmentSpecialRing : PopupBase;

/// <summary>Where the titles will be.</summary>
public sealed class UICharacterTitle : PopupBase;

/// <summary>Everybody who may ever stand in the hero's shoes.</summary>
public sealed class UICharacterHero : StatePanel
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
