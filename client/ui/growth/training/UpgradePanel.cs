using static Kestrune.Buttons;

namespace Kestrune;

/// <summary>Abilities side by side, each raised level by level.</summary>
public abstract class UpgradePanel : StatePanel
{
    RowList list = null!;

    public UpgradeRow[] ItemList { get; private set; } = [];

    protected abstract IReadOnlyList<Upgrade> Upgrades { get; }

    protected override void updateItemList()
    {
        var upgrades = Upgrades;
        ItemList = list.Make<UpgradeRow>(upgrades.Count);
        for (var i = 0; i < upgrades.Count; i++)
            ItemList[i].Show(upgrades[i]);
    }

    protected static string Level(int level) => DataText.Instance.GetTextValue("TEXT_LEVEL_NUMBER", level);

    protected static Sprite? Picture(string atlas, string name) => ResourceManager.Instance.GetSpriteFromAtlas(atlas, name);
}

/// <summary>The medals, which turn from bronze to silver and gold as their levels rise.</summary>
public sealed class UIGrowthMedal : UpgradePanel
{
    Button medalResetBtn = null!;
    ResetContentsLevelUp popupResetContentsLevel = null!;

    protected override PropertySyncType[] Reads { get; } = [PropertySyncType.MEDAL, PropertySyncType.USER];

    protected override IReadOnlyList<Upgrade> Upgrades => Tables.GetMedalInfoDatas(MedalType.NORMAL).ConvertAll(static medal =>
    {
        var level = State.GetMedal(MedalType.NORMAL, medal.AbilityType)?.Level ?? 0;
        var (icon, tile) = level >= medal.GoldLevel ? (medal.GoldIcon, "grade_6")
            : level >= medal.SilverLevel ? (medal.SilverIcon, "grade_1")
            : (medal.BronzeIcon, "grade_4");
        return new Upgrade(Picture("UI_Medal", icon), $"[{Level(level)}] {DataText.Instance.GetText(medal.NameAlias)}",
            AbilityLine.Next(medal.AbilityType, medal.FormulaType, Tables.GetMedalAbilityData(medal.AbilityType).LevelValues, level, medal.MaxLevel),
            ItemType.DIAMOND, 0, level < medal.MaxLevel ? medal.PriceFrom(level) : null,
            count => Player.Instance.LevelUpMedal(MedalType.NORMAL, medal.AbilityType, count), tile);
    });

    protected override void Built() => On(medalResetBtn, () =>
    {
        popupResetContentsLevel.SetData(ResetContentsLevelUp.ContentsType.MEDAL);
        popupResetContentsLevel.Node.ActiveSelf = true;
    });
}

public sealed class UIGrowthElixir : UpgradePanel
{
    protected override PropertySyncType[] Reads { get; } = [PropertySyncType.ELIXIR, PropertySyncType.USER];

    protected override IReadOnlyList<Upgrade> Upgrades => Tables.GetElixirInfoDatas(ElixirType.NORMAL).ConvertAll(static elixir =>
    {
        var level = State.GetElixir(ElixirType.NORMAL, elixir.CreatureType, elixir.AbilityType)?.Level ?? 0;
        var values = Tables.GetElixirAbilityData(elixir.AbilityType).LevelValues;
        return new Upgrade(Picture("UI_Potion", elixir.IconImg), $"{Level(level)} {DataText.Instance.GetText(elixir.NameAlias)}",
            AbilityLine.Next(elixir.AbilityType, elixir.FormulaType, values, level, elixir.MaxLevel),
            ItemType.DIAMOND, 0, level < elixir.MaxLevel ? elixir.PriceFrom(level) : null,
            count => Player.Instance.LevelUpElixir(ElixirType.NORMAL, elixir.CreatureType, elixir.AbilityType, count));
    });
}

/// <summary>Gives back what all medals or all skills have cost, for blood stones.</summary>
public sealed class ResetContentsLevelUp : ResetPopup
{
    Text info = null!;
    ContentsType contentsType;

    public enum ContentsType { MEDAL, SKILL }

    protected override (ItemType Type, int Id, int Value) Price =>
        (ItemType.GROCERY, Tables.GetGroceryData("ITEM_BLOOD_SOTNE")!.Id, (int)Tables.GetRuleServer($"{contentsType}_RESET_COST"));

    static CommonData Tables => DataGame.Instance.CommonData;

    /// <summary>Sets what is reset. Call it before the window opens.</summary>
    public void SetData(ContentsType type) => contentsType = type;

    protected override void Visible()
    {
        base.Visible();
        info.Value = DataText.Instance.GetText($"TEXT_{contentsType}_RESET_INFO");
    }

    protected override void Reset()
    {
        if (contentsType == ContentsType.SKILL)
            Player.Instance.ResetSkill();
        else
            Player.Instance.ResetMedal();
    }
}
