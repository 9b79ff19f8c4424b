using Engine.Assets;

namespace Kestrune;

/// <summary>Names, icons, colours and cells of items, heroes and skills, and the texts of prices.</summary>
public sealed partial class DataGame
{
    sealed record ClassLook(Color Color, string Shade, string Word, string FullName)
    {
        public string Frame => "ItemFrame03_" + Shade;
        public string Cell => "ItemFrame2_" + Shade;
    }

    static readonly ClassLook[] Classes =
    [
        new(Color.Parse("#626E8B"), "Gray", "black", "Common"),
        new(Color.Parse("#34B153"), "Green", "green", "Uncommon"),
        new(Color.Parse("#3C88F6"), "Blue", "blue", "Magic"),
        new(Color.Parse("#FDB83A"), "Orange", "orange", "Rare"),
        new(Color.Parse("#734DEE"), "Purple", "purple", "Epic"),
        new(Color.Parse("#FFE600"), "Yellow", "yellow", "Legendary"),
    ];

    /// <summary>The lowest grade at which a cell shows each enchantment effect, highest first.</summary>
    static readonly (int Grade, string Colour)[]
        EquipmentEffects = [(19, "Red"), (18, "Yellow"), (16, "Blue")],
        HeroEffects = [(23, "Red"), (20, "Blue")],
        SkillEffects = [(23, "Red"), (22, "Yellow"), (20, "Blue")];

    public static ItemClass GetItemClass(ItemGrade grade) => (ItemClass)Math.Max(0, (int)grade / 4);

    /// <summary>The background tile of a grade.</summary>
    public static Sprite? GetGradeTile(ItemGrade grade) => Game.Pictures.Find($"grade_{(int)GetItemClass(grade) + 1}");

    public static Color GetGradeColor(ItemGrade grade) => LookOf(grade)?.Color ?? new(0, 0, 0, 0);

    /// <summary>Writes a text in its grade's colour on a light background, where the two brightest colours need an outline.</summary>
    public static void WriteOnPaper(Text text, string words, ItemGrade grade)
    {
        (text.Value, text.Color) = (words, GetGradeColor(grade));
        text.Outline = GetItemClass(grade) is ItemClass.CLASS_4 or ItemClass.CLASS_6 ? 1 : 0;
    }

    public static string GetItemFrameName(ItemGrade grade) => LookOf(grade)?.Frame ?? "";
    public static string GetItemPrefabName(ItemGrade grade) => LookOf(grade)?.Cell ?? "";
    public static string GetItemGradeColorName(ItemGrade grade) => LookOf(grade)?.Word ?? "";
    public static string GetItemGradeFullName(ItemGrade grade) => grade < 0 ? "" : LookOf(grade)?.FullName ?? "";

    public static string GetItemClassText(ItemGrade grade) =>
        LookOf(grade) == null ? "" : DataText.Instance.GetText($"TEXT_ITEM_CLASS_{GetItemClass(grade):D}");

    /// <summary>The name of the grade's class, with the step within the class from 4 (lowest) to 1 (highest).</summary>
    public static string GetItemGradeChar(ItemGrade grade) =>
        GetItemClassText(grade) + (grade is >= ItemGrade.GRADE_1 and <= ItemGrade.GRADE_24 ? $"{4 - (int)grade % 4}" : "");

    public string GetItemName(ItemType type, int id)
    {
        var (alias, missing) = type switch
        {
            ItemType.GOLD => ("TEXT_GOLD", ""),
            ItemType.DIAMOND => ("TEXT_DIAMOND", ""),
            ItemType.EXP => ("TEXT_EXP", ""),
            ItemType.VIP => ("NAME_VIP", ""),
            ItemType.RANDOM_BOX => (commonData.GetRandomBoxData(id) is { Id: > 0 } box ? box.NameAlias : null, "randombox"),
            ItemType.GROCERY => (commonData.GetGroceryData(id)?.NameAlias, "grocery"),
            ItemType.EQUIPMENT => (commonData.GetEquipmentData(id)?.NameAlias, "equipment"),
            ItemType.RING => (commonData.GetRingDatas().GetValueOrDefault(id)?.NameAlias, "ring"),
            _ => (null, null),
        };
        return alias != null ? DataText.Instance.GetText(alias) : missing != null ? $"{missing}{id}" : "";
    }

    public static string GetHeroClassText(CreatureType creatureType) => DataText.Instance.GetText($"TEXT_CLASS_{creatureType}");
    public static string GetAbilityText(AbilityType ability) => DataText.Instance.GetText($"TEXT_ABILITY_{ability}");

    public string GetLeagueName(int leagueId) =>
        commonData.GetLeagueByDataId(leagueId) is { } league ? DataText.Instance.GetText(league.NameAlias) : "";

    /// <summary>Returns a name such as "[Iron League] Rank 7"; empty for a stage that belongs to no league.</summary>
    public string GetStageName(int stageNo) => commonData.GetLeague(stageNo) is not { } league ? "" :
        $"[{DataText.Instance.GetText(league.NameAlias)}] {DataText.Instance.GetTextValue("TEXT_RANK", Player.Instance.GetLeagueRank(stageNo))}";

    public string GetIconName(ItemType type, int id) => type switch
    {
        ItemType.GOLD => "icon_gold_2",
        ItemType.DIAMOND => "icon_diamond",
        ItemType.EXP => "icon_exp",
        ItemType.VIP => "icon_vip",
        ItemType.RANDOM_BOX => commonData.GetRandomBoxData(id)?.Icon ?? "",
        ItemType.GROCERY => commonData.GetGroceryData(id)?.Icon ?? "",
        ItemType.EQUIPMENT => commonData.GetEquipmentData(id)?.IconImg ?? "",
        _ => "",
    };

    public Sprite? GetItemIconSprite(ItemType type, int id) => type switch
    {
        ItemType.GOLD or ItemType.DIAMOND or ItemType.EXP or ItemType.GROCERY or ItemType.VIP =>
            ResourceManager.Instance.GetSpriteFromAtlas("UI_Item", GetIconName(type, id)),
        ItemType.EQUIPMENT => ResourceManager.Instance.GetSpriteFromAtlas("UI_Equipment", GetIconName(type, id)),
        _ => null,
    };

    public string GetNationFlagIconName(string? countryCode) => commonData.GetNationFlagData(countryCode ?? "")?.IconImg ?? "NONE";

    public ItemGrade GetItemGrade(ItemType type, int id) => type switch
    {
        ItemType.EQUIPMENT => commonData.GetEquipmentData(id)?.Grade ?? 0,
        ItemType.GROCERY => commonData.GetGroceryData(id)?.Grade ?? 0,
        _ => 0,
    };

    public static bool IsVisibleItemType(ItemType type) => type is >= ItemType.GOLD and <= ItemType.ARTIFACT;

    public static string ReplaceColorHex(string text, string oldHex, string colorHex) =>
        text.Replace(oldHex, colorHex, StringComparison.Ordinal);

    /// <summary>A cell with icon, grade and count. Null where its pool is empty.</summary>
    public Node? CreateEquipmentItem(EquipmentData equipment, Node parent, bool usePool, bool showCount = false, int itemCount = 0) =>
        Cell(equipment.Grade, "UI_Equipment", equipment.IconImg, parent, usePool, showCount ? itemCount : 0, EquipmentEffects, 1.5f);

    public Node? CreateHeroItem(CreatureData hero, Node parent, bool usePool, bool useEffect, bool showCount = false, int itemCount = 0) =>
        Cell(hero.Grade, "UI_HeroStanding", hero.IconImg, parent, usePool, showCount ? itemCount : 0, useEffect ? HeroEffects : [], 2.5f);

    public Node? CreateSkillItem(SkillData skill, Node parent, bool usePool, bool showCount = false, int itemCount = 0) =>
        Cell(skill.Grade, "UI_SkillIcon", skill.IconImg, parent, usePool, showCount ? itemCount : 0, SkillEffects, 2.5f);

    public Node? CreateItem(Node parent, ItemType itemType, int itemId, bool usePool, int itemCount)
    {
        if (CopyOf("ItemFrame", parent, usePool) is not { } cell)
            return null;

        cell.Find("ItemIcon")!.Get<Image>()!.Sprite = GetItemIconSprite(itemType, itemId);
        cell.Find("Count")!.Get<Text>()!.Value = "x" + itemCount.ToMoneyString();
        return cell;
    }

    public string GetCurrencyText(IapData iapData) => clientStoredData.Language switch
    {
        Language.CHINESE_TRADITIONAL => $"{iapData.PriceTWD}TWD",
        Language.JAPANESE => $"¥{iapData.PriceJPY}",
        Language.KOREAN => $"{iapData.PriceKR}원",
        _ => $"${iapData.BasePrice}",
    };

    /// <summary>Converts a point of the world to a position on a canvas, relative to the canvas's centre.</summary>
    public static Vector2 WorldToUI(Camera? cam, Rect canvas, Vector3 world) =>
        cam == null ? default : (cam.WorldToViewport(world) - new Vector2(0.5f)) * canvas.Size;

    /// <param name="postion">Relative to <paramref name="itemObj"/>.</param>
    public static Node? CreateEffectFromObjectPool(Node itemObj, string effectLabel, float duration, Vector3 postion, float scaleRatio = 1)
    {
        if (ObjectPool.Instance.GetObject(effectLabel, null, true) is not { } copy)
            return null;

        var template = copy.Get<ObjectPoolTag>()!;
        copy.SetParent(itemObj);
        (copy.LocalScale, copy.LocalAngles, copy.LocalPosition) = (template.Scale * scaleRatio, template.Angles, postion);
        ObjectPool.Instance.ReleaseObject(copy, duration);
        return copy;
    }

    static ClassLook? LookOf(ItemGrade grade) => (int)GetItemClass(grade) < Classes.Length ? Classes[(int)GetItemClass(grade)] : null;

    static Node? Cell(
        ItemGrade grade, string atlas, string icon, Node parent, bool usePool, int count, (int Grade, string Colour)[] effects, float seconds)
    {
        if (CopyOf(GetItemPrefabName(grade), parent, usePool) is not { } cell)
            return null;

        cell.Find("ItemIcon")!.Get<Image>()!.Sprite = ResourceManager.Instance.GetSpriteFromAtlas(atlas, icon);
        cell.Find("Grade")!.Get<Text>()!.Value = GetItemGradeChar(grade);
        var number = cell.Find("Count")!;
        number.ActiveSelf = count > 0;
        number.Get<Text>()!.Value = $"x{count}";

        var effect = Array.Find(effects, effect => effect.Grade <= (int)grade).Colour;
        cell.Find("LineFrame_Activation")!.ActiveSelf = effect != null;
        if (effect != null)
            CreateEffectFromObjectPool(cell, "UIEffect/MagicEnchant" + effect, seconds, default);
        return cell;
    }

    static Node? CopyOf(string label, Node parent, bool usePool)
    {
        if (!usePool)
            return ResourceManager.Instance.GetResource<Template>(label)?.Make(parent);

        var copy = ObjectPool.Instance.GetObject(label, parent, true);
        if (copy != null)
            copy.LocalPosition = Vector3.Zero;
        return copy;
    }
}
