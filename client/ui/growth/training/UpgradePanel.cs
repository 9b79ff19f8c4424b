using static Kestrune.Buttons;

namespace Kestrune;

/// <summary>Abilities side by side, each raised level by level.</summary>
public abstract class UpgradePanel : StatePanel
{
    RowList list = null!;

    public UpgradeRow[] ItemList { get; private set; } = [];

    /// <summary>The player can pay for something here.</summary>
    public bool CanGrow => Upgrades.Any(static upgrade => upgrade.CanBePaid);

    protected abstract IReadOnlyList<Upgrade> Upgrades { get; }

    protected override void Show()
    {
        var upgrades = Upgrades;
        ItemList = list.Make<UpgradeRow>(upgrades.Count);
        for (var i = 0; i < upgrades.Count; i++)
            ItemList[i].Show(upgrades[i]);
    }

    protected static string Level(int level) => DataText.Instance.GetTextValue("TEXT_LEVEL_NUMBER", level);

    protected static Sprite? Picture(string atlas, string name) => ResourceManager.Instance.GetSpriteFromAtlas(atlas, name);
}

/// <summary>The usual kind of something, and the way to its better kind, which has a panel of its own.</summary>
public abstract class TwoKindsPanel : UpgradePanel
{
    Button changeBtn = null!;
    Node chosen = null!;
    Node news = null!;
    Node usual = null!;
    UpgradePanel better = null!;

    protected override void Built() => On(changeBtn, () => ChangeKind(!chosen.ActiveSelf), "SOUND_SFX_EQUIP");

    // Nobody has to look for the kind that can grow.
    protected override void Visible()
    {
        ChangeKind(!CanGrow && better.CanGrow);
        base.Visible();
    }

    protected override void Show()
    {
        base.Show();
        news.ActiveSelf = !chosen.ActiveSelf && better.CanGrow;
    }

    void ChangeKind(bool isBetter)
    {
        (usual.ActiveSelf, better.Node.ActiveSelf, chosen.ActiveSelf) = (!isBetter, isBetter, isBetter);
        Redraw();
    }
}

/// <summary>Medals, each from bronze to gold.</summary>
public sealed class UIGrowthMedal : TwoKindsPanel
{
    Button medalResetBtn = null!;
    Node popupResetContentsLevel = null!;

    protected override PropertySyncType[] Reads { get; } = [PropertySyncType.MEDAL, PropertySyncType.USER];

    protected override IReadOnlyList<Upgrade> Upgrades => Of(MedalType.NORMAL);

    protected override void Built()
    {
        base.Built();
        On(medalResetBtn, () => popupResetContentsLevel.ActiveSelf = true);
    }

    public static List<Upgrade> Of(MedalType type) => Tables.GetMedalInfoDatas(type).ConvertAll(medal =>
    {
        var level = State.GetMedal(type, medal.AbilityType)?.Level ?? 0;
        var (icon, tile) = level >= medal.GoldLevel ? (medal.GoldIcon, "grade_6") : level < medal.SilverLevel ? (medal.BronzeIcon, "grade_4") : (medal.SilverIcon, "grade_1");
        var values = type == MedalType.NORMAL ? Tables.GetMedalAbilityData(medal.AbilityType) : Tables.GetMedalAdvancedAbilityData(medal.AbilityType);
        return new Upgrade(Picture("UI_Medal", icon), $"[{Level(level)}] {DataText.Instance.GetText(medal.NameAlias)}",
            AbilityLine.Next(medal.AbilityType, medal.FormulaType, values.LevelValues, level, medal.MaxLevel),
            ItemType.DIAMOND, 0, level < medal.MaxLevel ? medal.PriceFrom(level) : null,
            count => Player.Instance.LevelUpMedal(type, medal.AbilityType, count), tile,
            Contents.ConditionOfNext(level, Player.Instance.GetOpenLevels(medal), medal.MaxLevel));
    });
}

/// <summary>Medals in the shape of a star. The ladder opens their levels.</summary>
public sealed class StarMedals : UpgradePanel
{
    protected override PropertySyncType[] Reads { get; } = [PropertySyncType.MEDAL, PropertySyncType.USER];

    protected override IReadOnlyList<Upgrade> Upgrades => UIGrowthMedal.Of(MedalType.ADVANCED);
}

/// <summary>What the hero drinks in the morning.</summary>
public sealed class UIGrowthElixir : TwoKindsPanel
{
    protected override PropertySyncType[] Reads { get; } = [PropertySyncType.ELIXIR, PropertySyncType.USER];

    protected override IReadOnlyList<Upgrade> Upgrades => Of(ElixirType.NORMAL);

    public static List<Upgrade> Of(ElixirType type) => Tables.GetElixirInfoDatas(type).ConvertAll(elixir =>
    {
        var level = State.GetElixir(type, elixir.CreatureType, elixir.AbilityType)?.Level ?? 0;
        var values = type == ElixirType.NORMAL ? Tables.GetElixirAbilityData(elixir.AbilityType) : Tables.GetElixirAdvancedAbilityData(elixir.AbilityType);
        return new Upgrade(Picture("UI_Potion", elixir.IconImg), $"{Level(level)} {DataText.Instance.GetText(elixir.NameAlias)}",
            AbilityLine.Next(elixir.AbilityType, elixir.FormulaType, values.LevelValues, level, elixir.MaxLevel),
            ItemType.DIAMOND, 0, level < elixir.MaxLevel ? elixir.PriceFrom(level) : null,
            count => Player.Instance.LevelUpElixir(type, elixir.CreatureType, elixir.AbilityType, count),
            Closed: Contents.ConditionOfNext(level, Player.Instance.GetOpenLevels(elixir), elixir.MaxLevel));
    });
}

/// <summary>What it drinks by moonlight. The ladder opens their levels, too.</summary>
public sealed class MoonwellElixirs : UpgradePanel
{
    protected override PropertySyncType[] Reads { get; } = [PropertySyncType.ELIXIR, PropertySyncType.USER];

    protected override IReadOnlyList<Upgrade> Upgrades => UIGrowthElixir.Of(ElixirType.ADVANCED);
}

/// <summary>Gives back what all medals have cost, for blood stones.</summary>
public sealed class ResetContentsLevelUp : ResetPopup
{
    public enum ContentsType { MEDAL, SKILL }

    /// <summary>Skills can be asked for, too.</summary>
    public ContentsType Contents { get; set; }

    protected override (ItemType Type, int Id, int Value) Price =>
        (ItemType.GROCERY, DataGame.Instance.CommonData.GetGroceryData("ITEM_BLOOD_SOTNE")!.Id, (int)DataGame.Instance.CommonData.GetRuleServer($"{Contents}_RESET_COST"));

    protected override void Reset()
    {
        if (Contents == ContentsType.SKILL)
            Player.Instance.ResetSkill();
        else
            Player.Instance.ResetMedal();
    }
}
