using static Kestrune.Buttons;
using static GameStruct.PropertySyncType;

namespace Kestrune;

/// <summary>A skill from near by: what it does, its next star, and its place in the deck.</summary>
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
    Slider materialSkillCount = null!;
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
        On(leftArrowBtn, () => Step(-1));
        On(rightArrowBtn, () => Step(1));
        On(transcendenceBtn, Transcend);
        On(equipBtn, () => equipSkillPopup.Show(_skillId));
        On(unequipBtn, () =>
        {
            Player.Instance.UpequipSkill(_skillId);
            Player.Say("TEXT_NOTIFICATION_UNEQUIP_SKILL");
        });
    }

    protected override void Show()
    {
        if (Tables.GetSkillData(CreatureType.KNIGHT, _skillId) is not { } skill)
            return;

        var own = State.GetSkill(CreatureType.KNIGHT, _skillId);
        skillIcon.Sprite = materialSkillIcon.Sprite = ResourceManager.Instance.GetSpriteFromAtlas("UI_SkillIcon", skill.IconImg);
        tile.Sprite = DataGame.GetGradeTile(skill.Grade);
        titleText.Value = DataText.Instance.GetText(skill.NameAlias);
        gradeText.Value = $"{DataGame.GetItemClassText(skill.Grade)}  Lv.{own?.Level ?? 0}";
        stars.Lit = own?.TranscendenceLevel ?? 1;
        descText.Value = Describe(skill, own?.Level ?? 0);
        cooltimeText.Value = DataText.Instance.GetTextValue("TEXT_COOLTIME_INFO", skill.Cooltime);
        ShowNext(own);
        var isEquipped = Player.Instance.IsEquippedSkill(_skillId);
        (equipBtn.Node.ActiveSelf, unequipBtn.Node.ActiveSelf) = (!isEquipped, isEquipped);
        equipBtn.Interactable = own != null;
    }

    void ShowNext(SkillProperty? own)
    {
        var needed = Player.Instance.GetNextTranscendence(_skillId);
        next.ActiveSelf = transcendenceBtn.Node.ActiveSelf = needed != null;
        if (own == null || needed == null)
            return;

        materialSkillTranscendenceLevelText.Value = $"{StarsOf(needed.TranscendenceLevel)} (Max {StarsOf(Player.MaxTranscendence)})";
        materialSkillRequiredCountText.Value = $"{titleText.Value} {own.Count}/{needed.RequiredSkillCount}";
        materialSkillCount.Value = (float)own.Count / needed.RequiredSkillCount;
        transcendenceBtn.Interactable = Player.Instance.CanTranscendSkill(_skillId);
    }

    static string StarsOf(int count) => DataText.Instance.GetTextValue("TEXT_TRANSCENDENCE_LEVEL_INFO", count);

    /// <summary>What one cast does, and what that comes to in a second where it hurts.</summary>
    static string Describe(SkillData skill, int level)
    {
        var value = skill.ValueOf(0, level);
        // What goes on working on whoever was hit counts as a whole.
        if (skill.EffectList[0] == SkillEffectType.ATTACH_TARGET_EFFECT && Tables.GetSkillData(CreatureType.NONE, skill.HitSkillId) is { } next)
            value *= next.ExecCount;
        var cycle = skill.Cooltime + (skill.Lasts() ? skill.Duration : 0);
        return DataText.Instance.GetTextValue(skill.DescAlias, value.ToAmountString(), Math.Truncate(value * skill.ExecCount / cycle).ToAmountString());
    }

    void Transcend()
    {
        if (Player.Instance.TranscendSkill(_skillId))
            DataGame.CreateEffectFromObjectPool(skillIcon.Node, "UIEffect/MagicPillarBlastYellow", 2.1f, default);
    }

    /// <summary>To the nearest skill that is owned.</summary>
    void Step(int way)
    {
        for (var id = _skillId + way; Tables.GetSkillData(CreatureType.KNIGHT, id) != null && id > 0; id += way)
        {
            if (State.GetSkill(CreatureType.KNIGHT, id) == null)
                continue;

            Show(id);
            return;
        }
    }
}

/// <summary>Puts a skill into a slot of the deck, and takes out what is in one.</summary>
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

    protected override void Show()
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
