using static GameStruct.PropertySyncType;

namespace Kestrune;

/// <summary>The active skill of a hero, and the price of its next level.</summary>
public sealed class HeroActiveSkill : StatePanel
{
    Image tile = null!;
    Image skillIcon = null!;
    Text gradeText = null!;
    Stars stars = null!;
    Text titleText = null!;
    Text descText = null!;
    Text cooltimeText = null!;
    Image enhancementItemIcon = null!;
    Text enhancementItemCurrentCountText = null!;
    Text enhancementItemRequiredText = null!;
    Text enhancementLevelText = null!;
    Button enhancementBtn = null!;
    OpenCondition mask = null!;
    CreatureType _creatureType = CreatureType.KNIGHT;
    int _heroId;
    int _skillId;

    protected override PropertySyncType[] Reads => [HERO, SKILL, ITEM];

    public void UpdateInfo(CreatureType creatureType, int heroId, int skillId)
    {
        (_creatureType, _heroId, _skillId) = (creatureType, heroId, skillId);
        Redraw();
    }

    protected override void Built() => enhancementBtn.Get<UIButton>()!.SetAction(enhance);

    void enhance(int count)
    {
        if (Player.Instance.EnhanceSkill(_creatureType, _heroId, _skillId, count))
            DataGame.CreateEffectFromObjectPool(skillIcon.Node, "UIEffect/MagicEnchantBlue", 1.5f, default, 1.5f);
    }

    protected override void updateItemList()
    {
        if (Tables.GetSkillData(_creatureType, _skillId) is not { } skill || Tables.GetGroceryData("ITEM_SOUL_STONE") is not { } stone)
            return;

        var texts = DataText.Instance;
        var star = State.GetHero(_creatureType, _heroId)?.TranscendenceLevel ?? 0;
        var level = State.GetSkill(_creatureType, _skillId)?.Level ?? 0;
        tile.Sprite = DataGame.GetGradeTile(skill.Grade);
        skillIcon.Sprite = ResourceManager.Instance.GetSpriteFromAtlas("UI_SkillIcon", skill.IconImg);
        (gradeText.Value, gradeText.Color) = (DataGame.GetItemClassText(skill.Grade), DataGame.GetGradeColor(skill.Grade));
        stars.Lit = star;
        var transcendence = texts.GetTextValue("TEXT_TRANSCENDENCE_LEVEL_INFO", star);
        titleText.Value = $"<color=#FFFF00>[{transcendence}]</color> {texts.GetText(skill.NameAlias)} Lv.{level}";
        descText.Value = SkillDetailPopup.Describe(skill, level);
        cooltimeText.Value = texts.GetTextValue("TEXT_COOLTIME_INFO", skill.Cooltime);

        var last = Tables.GetHeroTranscendenceData(_heroId, star)?.MaxActiveSkillLevel ?? 0;
        var (price, held) = (skill.BaseCost + level * skill.LevelUpCost, Player.Instance.GetItemCount(stone.Id));
        enhancementBtn.Interactable = level < last && held >= price;
        mask.Show(level >= last && star < Player.MaxTranscendence
            ? texts.GetTextValue("TEXT_HERO_ACTIVE_SKILL_MAX_LEVEL_CONDITION", star + 1) : null);
        enhancementItemIcon.Sprite = DataGame.Instance.GetItemIconSprite(ItemType.GROCERY, stone.Id);
        enhancementItemCurrentCountText.Value = $"x{held}";
        SkillDetailPopup.ShowNeed(enhancementItemRequiredText, texts.GetText(stone.NameAlias), held, price);
        enhancementLevelText.Value = $"Lv.{level} (Max {last})";
    }
}
