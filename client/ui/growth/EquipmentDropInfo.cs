using Engine.Tweens;

namespace Kestrune;

/// <summary>Holds up a piece of equipment that has just been received, and is gone soon.</summary>
public sealed class EquipmentDropInfo : Component
{
    const float Seconds = 2.5f;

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
            DataGame.CreateEffectFromObjectPool(cell.Node, equipment.Grade > ItemGrade.GRADE_20 ? "UIEffect/MagicEnchantRed" : "UIEffect/MagicEnchantYellow", Seconds, default);

        var group = Get<Group>()!;
        new Sequence()
            .Swell(Node, 1.3f, 0.12f)
            .Wait(1.2f)
            .Append(group.FadeTo(0, 0.5f))
            .Play();
        Node.Destroy(Seconds);
    }

    protected override void FirstFrame() => SoundManager.Instance.PlaySFX("SOUND_EFFECT_GET_ITEM");
}
