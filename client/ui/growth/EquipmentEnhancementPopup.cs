using Engine.Tweens;
using static Kestrune.Buttons;

namespace Kestrune;

/// <summary>Raises a piece of gear step by step; each try costs one of its copies.</summary>
public sealed class EquipmentEnhancementPopup : PopupBase
{
    const float IconScale = 2;

    UIButton btnAction = null!;
    Node iconPos = null!;
    Text nameText = null!;
    Text abilityTypeText = null!;
    Text enhancementActionText = null!;
    Text equipValue = null!;
    Text holdingValue = null!;
    Text enhancementProb = null!;
    Text enhancementCost = null!;
    Node materialEquipmentIconPos = null!;
    Button leftArrowBtn = null!;
    Button rightArrowBtn = null!;
    ItemCell? equipmentIcon;
    ItemCell? materialEquipmentIcon;
    EquipmentData? data;

    static CommonData Tables => DataGame.Instance.CommonData;

    public void Show(int id)
    {
        data = Tables.GetEquipmentData(id);
        if (data == null)
            return;

        equipmentIcon?.Node.Destroy();
        materialEquipmentIcon?.Node.Destroy();
        equipmentIcon = Cell(data, iconPos);
        materialEquipmentIcon = Cell(data, materialEquipmentIconPos);
        abilityTypeText.Value = DataText.Instance.GetTextValue("TEXT_EQUIPMENT_ENHANCEMENT_ABILITY_TYPE", DataGame.GetAbilityText(data.AbilityType));
        updateUi();
    }

    public UIButton BtnAction => btnAction;

    protected override void Built()
    {
        Player.EquipmentEnhancementChangedEvent += updateUi;
        On(leftArrowBtn, () => moveEquipment(next: false));
        On(rightArrowBtn, () => moveEquipment(next: true));
        btnAction.SetAction(enhancement);
    }

    protected override void Destroyed() => Player.EquipmentEnhancementChangedEvent -= updateUi;

    static ItemCell Cell(EquipmentData data, Node parent)
    {
        var cell = ItemCell.Make(data.Grade, parent);
        cell.Icon = ResourceManager.Instance.GetSpriteFromAtlas("UI_Equipment", data.IconImg);
        cell.Count = 1;
        return cell;
    }

    static EquipmentProperty? Own(EquipmentData data) => Player.Instance.Storage.GetEquipment(data.EquipmentType, data.CreatureType, data.Id);

    void updateUi()
    {
        if (data == null || equipmentIcon == null)
            return;

        var own = Own(data);
        var (step, held) = (own?.EnhancementStep ?? 0, own?.Count ?? 0);
        var isFinished = step >= Player.LastStep;
        nameText.Value = $"(+{step}) {DataText.Instance.GetText(data.NameAlias)}";
        equipmentIcon.Count = held;

        var now = GrowthBonuses.EquipmentValues(Tables, data, step);
        var next = isFinished ? now : GrowthBonuses.EquipmentValues(Tables, data, step + 1);
        var line = data.EquipmentType is EquipmentType.SHIELD or EquipmentType.SECONDARY_WEAPON
            ? "{0:N3} -> <color=yellow>{1:N3}</color>" : "{0:N0} -> <color=yellow>{1:N0}</color>";
        equipValue.Value = string.Format(null, line, now.Equip, next.Equip);
        holdingValue.Value = string.Format(null, line, now.Holding, next.Holding);

        materialEquipmentIconPos.ActiveSelf = !isFinished;
        btnAction.Get<Button>()!.Interactable = !isFinished && held > 0;
        enhancementActionText.Value = isFinished ? "MAX" : DataText.Instance.GetText("TEXT_ENHANCEMENT");
        var chance = isFinished ? 0 : Tables.GetEquipmentEnhancementProbData(step + 1).Prob * 0.1;
        enhancementProb.Value = $"{DataText.Instance.GetText("TEXT_EQUIPMENT_ENHANCEMENT_PROB")} {chance:N1}%";
        enhancementCost.Value = isFinished ? "" : "x" + Player.Instance.GetEnhancementPrice(data, step).ToMoneyString();
        enhancementCost.Color = held > 0 ? Color.White : Color.Red;
    }

    void enhancement(int count)
    {
        if (data == null)
            return;

        for (var i = 1; i <= count; i++)
        {
            // Only the last try makes the screens redraw. One that uses up the last copy counts as the last.
            var isLast = i == count || Own(data) is not { Count: > 1 };
            if (!Player.Instance.UpdateEquipmentntStep(data.EquipmentType, data.CreatureType, data.Id, isLast))
                continue;

            Jump();
            DataGame.CreateEffectFromObjectPool(iconPos, "UIEffect/MagicPillarBlastBlue", 2.1f, default);
            Popup.Notification(DataText.Instance.GetText("TEXT_ENHANCEMENT_SUCCESS"), 0.5f);
        }

        updateUi();
    }

    void Jump()
    {
        iconPos.KillTweens();
        iconPos.LocalScale = Vector3.One * IconScale;
        new Sequence().Append(iconPos.ScaleTo(IconScale * 1.15f, 0.07f)).Append(iconPos.ScaleTo(IconScale, 0.15f)).Play();
    }

    /// <summary>Shows the next or the previous piece of the same kind that the player owns.</summary>
    void moveEquipment(bool next)
    {
        if (data == null)
            return;

        var way = next ? 1 : -1;
        var grades = Tables.GetEquipmentData(data.EquipmentType, CreatureType.KNIGHT)?.Count ?? 0;
        for (var id = data.Id + way; id % 100 >= 1 && id % 100 <= grades; id += way)
        {
            if (Player.Instance.Storage.GetEquipment(data.EquipmentType, CreatureType.KNIGHT, id) == null)
                continue;

            Show(id);
            return;
        }
    }
}
