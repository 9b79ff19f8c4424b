namespace Kestrune;

/// <summary>A piece of equipment that has just been received.</summary>
public sealed class EquipmentDropInfo : DropInfo
{
    Node bg = null!;
    Node iconPos = null!;
    Text nameText = null!;

    public void Show(int id, int count, bool bgVisible)
    {
        if (DataGame.Instance.CommonData.GetEquipmentData(id) is not { } equipment)
            return;

        var cell = ItemCell.Make(equipment.Grade, iconPos);
        (cell.Icon, cell.Count) = (ResourceManager.Instance.GetSpriteFromAtlas("UI_Equipment", equipment.IconImg), count);
        nameText.Value = DataText.Instance.GetTextValue("TEXT_GETTING_ITEM", DataText.Instance.GetText(equipment.NameAlias));
        bg.ActiveSelf = bgVisible;
        if (equipment.Grade > ItemGrade.GRADE_16)
        {
            var effect = equipment.Grade > ItemGrade.GRADE_20 ? "UIEffect/MagicEnchantRed" : "UIEffect/MagicEnchantYellow";
            DataGame.CreateEffectFromObjectPool(cell.Node, effect, Seconds, default);
        }

        PassBy();
    }
}
