using static Kestrune.Buttons;
using static GameStruct.PropertySyncType;

namespace Kestrune;

/// <summary>The details of a skill, with the buttons that raise its stars and put it into the deck.</summary>
public sealed class SkillDetailPopup : StatePopup
{
    Text titleText = null!;
    Text gradeText = null!;
    Text descText = null!;
    Text cooltimeText = null!;
    Image tile = null!;
    Image skillIcon = null!;
    Stars stars = null!;
    Node next = null!;
    Image materialSkillIcon = null!;
    Text materialSkillCurrentCountText = null!;
    Text materialSkillRequiredCountText = null!;
    Text materialSkillTranscendenceLevelText = null!;
    Button leftArrowBtn = null!;
    Button rightArrowBtn = null!;
    Button transcendenceBtn = null!;
    Button equipBtn = null!;
    Button unequipBtn = null!;
    EquipSkillPopup equipSkillPopup = null!;
    int _skillId = 1;

    public Button EquipBtn => equipBtn;
    public Button TranscendenceBtn => transcendenceBtn;

    protected override PropertySyncType[] Reads => [SKILL, ACTION_SKILL_DECK, USER];

    public void Show(int id)
    {
        _skillId = id;
        Open();
    }

    protected override void Built()
    {
        On(leftArrowBtn, () => moveSkill(next: false));
        On(rightArrowBtn, () => moveSkill(next: true));
        On(transcendenceBtn, Transcend);
        On(equipBtn, () => equipSkillPopup.Show(_skillId));
        On(unequipBtn, () =>
        {
            Player.Instance.UpequipSkill(_skillId);
            Player.Say("TEXT_NOTIFICATION_UNEQUIP_SKILL");
        });
    }

    protected override void updateItemList()
    {
        if (Tables.GetSkillData(CreatureType.KNIGHT, _skillId) is not { } skill)
        {
            PopupManager.Instance.ClosePopup(this);
            return;
        }

        var own = State.GetSkill(CreatureType.KNIGHT, _skillId);
        skillIcon.Sprite = materialSkillIcon.Sprite = ResourceManager.Instance.GetSpriteFromAtlas("UI_SkillIcon", skill.IconImg);
        tile.Sprite = DataGame.GetGradeTile(skill.Grade);
        var (name, star) = (DataText.Instance.GetText(skill.NameAlias), own?.TranscendenceLevel ?? 1);
        titleText.Value = $"<color=#FFFF00>[{StarsOf(star)}]</color> {name}";
        (gradeText.Value, gradeText.Color) = (DataGame.GetItemClassText(skill.Grade), DataGame.GetGradeColor(skill.Grade));
        stars.Lit = star;
        descText.Value = Describe(skill, own?.Level ?? 0);
        cooltimeText.Value = DataText.Instance.GetTextValue("TEXT_COOLTIME_INFO", skill.Cooltime);
        ShowNext(own, name);
        var isEquipped = Player.Instance.IsEquippedSkill(_skillId);
        (equipBtn.Node.ActiveSelf, unequipBtn.Node.ActiveSelf) = (!isEquipped, isEquipped);
        equipBtn.Interactable = own != null;
    }

    void ShowNext(SkillProperty? own, string name)
    {
        var needed = Player.Instance.GetNextTranscendence(_skillId);
        next.ActiveSelf = transcendenceBtn.Node.ActiveSelf = needed != null;
        if (own == null || needed == null)
            return;

        materialSkillTranscendenceLevelText.Value = $"{StarsOf(own.TranscendenceLevel)} (Max {StarsOf(Player.MaxTranscendence)})";
        materialSkillCurrentCountText.Value = $"x{own.Count}";
        ShowNeed(materialSkillRequiredCountText, name, own.Count, needed.RequiredSkillCount);
    }

    static string StarsOf(int count) => DataText.Instance.GetTextValue("TEXT_TRANSCENDENCE_LEVEL_INFO", count);

    /// <summary>Writes the owned and the needed amount, in red if there is not enough.</summary>
    public static void ShowNeed(Text line, string name, long held, long needed) =>
        (line.Value, line.Color) = ($"{name} {held}/{needed}", held < needed ? Color.Red : Color.Green);

    /// <summary>Describes a skill with the damage of one hit and the average damage per second.</summary>
    public static string Describe(SkillData skill, int level)
    {
        var isBrief = skill.ActionType is SkillActionType.INSTANT or SkillActionType.THROW;
        var (value, hits, cycle) = (skill.ValueOf(0, level), skill.ExecCount, skill.Cooltime + (isBrief ? 0 : skill.Duration));
        if (skill.EffectList.FirstOrDefault() == SkillEffectType.ATTACH_TARGET_EFFECT &&
            Tables.GetSkillData(CreatureType.NONE, skill.HitSkillId) is { } next)
            (hits, cycle) = (next.ExecCount, cycle + next.Duration);
        return DataText.Instance.GetTextValue(skill.DescAlias, GrowthRow.Number(value), (long)(value * hits / cycle));
    }

    void Transcend()
    {
        if (Player.Instance.TranscendSkill(_skillId))
            DataGame.CreateEffectFromObjectPool(skillIcon.Node, "UIEffect/MagicPillarBlastYellow", 2.1f, default);
    }

    /// <summary>Shows the next or the previous skill that the player owns.</summary>
    void moveSkill(bool next)
    {
        var way = next ? 1 : -1;
        for (var id = _skillId + way; Tables.GetSkillData(CreatureType.KNIGHT, id) != null && id > 0; id += way)
        {
            if (State.GetSkill(CreatureType.KNIGHT, id) == null)
                continue;

            Show(id);
            return;
        }
    }
}

/// <summary>Puts the skill into a free slot of the deck. Pressing a used slot empties it.</summary>
public sealed class EquipSkillPopup : StatePopup
{
    SkillSlot[] itemList = [];
    int selectedSkillId;

    protected override PropertySyncType[] Reads => [ACTION_SKILL_DECK, USER];

    static ActionSkillDeckProperty? Deck => State.GetActionSkillDeck(Player.Instance.UserProperty.ActionSkillDeckIndex);

    public void Show(int skillId)
    {
        selectedSkillId = skillId;
        Open();
    }

    protected override void Built()
    {
        for (var i = 0; i < itemList.Length; i++)
        {
            var slot = i;
            On(itemList[i].ActionBtn, () => Use(slot));
        }
    }

    protected override void updateItemList()
    {
        for (var i = 0; i < itemList.Length && Deck is { } deck; i++)
            itemList[i].Show(deck.SkillIdList[i]);
    }

    void Use(int slot)
    {
        if (Deck is not { } deck)
            return;

        var isFree = deck.SkillIdList[slot] == 0;
        Player.Instance.ChangeSkillSlot(isFree ? selectedSkillId : 0, slot);
        if (!isFree)
            return;

        Player.Say("TEXT_NOTIFICATION_EQUIP_SKILL");
        Hide();
    }
}
