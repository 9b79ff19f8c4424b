using Engine.Assets;

namespace Kestrune;

/// <summary>An item on the tile of its class, with its grade and how many there are.</summary>
public sealed class ItemCell : Component
{
    Image itemIcon = null!;
    Text grade = null!;
    Text count = null!;
    Node mask = null!;

    public Sprite? Icon
    {
        set => itemIcon.Sprite = value;
    }

    public int Count
    {
        set => count.Value = $"x{value}";
    }

    /// <summary>Covers the cell with a shade.</summary>
    public bool Missing
    {
        set => mask.ActiveSelf = value;
    }

    /// <summary>Replaces the contents of the cell, with a text in place of grade and count.</summary>
    public void Show(ItemGrade tile, Sprite? icon, string words)
    {
        (Get<Image>()!.Sprite, Icon) = (DataGame.GetGradeTile(tile), icon);
        (grade.Value, count.Value) = ("", words);
    }

    public static ItemCell Make(ItemGrade grade, Node parent)
    {
        var cell = ResourceManager.Instance.GetResource<Template>(DataGame.GetItemPrefabName(grade))!.Make(parent).Get<ItemCell>()!;
        cell.grade.Value = DataGame.GetItemGradeChar(grade);
        return cell;
    }
}
