using static GameStruct.PropertySyncType;

namespace Kestrune;

/// <summary>The menu's frame for skills: the tabs of the decks and the reset, beside the list of <see cref="UISkillSkill"/>.</summary>
public sealed partial class UISkill : StatePanel
{
    TabBar deckList = null!;
    Button skillResetBtn = null!;
    ResetContentsLevelUp popupResetContentsLevel = null!;

    protected override PropertySyncType[] Reads => [USER];

    protected override void Built()
    {
        deckList.Pressed += static deck => Player.Instance.ChangeSkillDeck(deck);
        Buttons.On(skillResetBtn, () =>
        {
            popupResetContentsLevel.SetData(ResetContentsLevelUp.ContentsType.SKILL);
            popupResetContentsLevel.Node.ActiveSelf = true;
        });
    }

    protected override void updateItemList() => deckList.Choose(Player.Instance.UserProperty.ActionSkillDeckIndex);
}

/// <summary>All skills of the hero, and the cooldown reduction for the stars of all skills.</summary>
public sealed class UISkillSkill : StatePanel
{
    Slider skillLevelSlider = null!;
    Text sliderText = null!;
    Text totalSkillLevel = null!;
    Text skillCooltimeDown = null!;
    RowList list = null!;
    SkillDetailPopup detailPopup = null!;

    public IEnumerable<SkillCard> ItemList => list.Node.Children.Select(static row => row.Get<SkillCard>()!);

    // All skills but group 0, which is the normal attack.
    static SkillData[] Skills =>
        [.. Tables.GetSkillDatas(CreatureType.KNIGHT)!.Values.Select(static steps => steps[0]).Where(static skill => skill.GroupId > 0)];

    protected override PropertySyncType[] Reads => [SKILL, ACTION_SKILL_DECK, USER];

    public void ShowDetail(int skillId) => detailPopup.Show(skillId);

    protected override void updateItemList()
    {
        list.Show<SkillCard, SkillData>(Skills, static (card, skill) => card.Show(skill, State.GetSkill(CreatureType.KNIGHT, skill.GroupId)));
        ShowBlessing();
    }

    void ShowBlessing()
    {
        var total = Player.Instance.GetTotalSkillLevel();
        var now = Tables.GetSkillIntegrationLevelData(total);
        var id = now?.Id ?? 0;
        var goal = Tables.GetSkillIntegrationLevelDataById(Math.Min(id + 1, Tables.GetMaxSkillIntegrationLevel()))?.LevelSum ?? 0;
        skillLevelSlider.Value = total <= 0 ? 0 : (float)total / goal;
        sliderText.Value = $"{total} / {goal}";
        totalSkillLevel.Value = DataText.Instance.GetTextValue("TEXT_BLESS_SKILL_TOTAL_LEVEL", id);
        skillCooltimeDown.Value = DataText.Instance.GetTextValue("TEXT_BLESS_SKILL_COOLTIME_DOWN", (int)(now?.CooltimeReduction ?? 0));
    }
}

/// <summary>A skill in the list. Pressing the card opens the details of an owned skill.</summary>
public sealed class SkillCard : Component
{
    Image tile = null!;
    Image skillIcon = null!;
    Text title = null!;
    Text grade = null!;
    Text level = null!;
    Stars stars = null!;
    Node mask = null!;
    Node equipped = null!;
    Node notification = null!;
    int skillId;

    public Button DetailBtn => Get<Button>()!;
    public bool CanGrow => notification.ActiveSelf;

    public void Show(SkillData skill, SkillProperty? own)
    {
        if (skillId != skill.GroupId)
        {
            skillId = skill.GroupId;
            tile.Sprite = DataGame.GetGradeTile(skill.Grade);
            skillIcon.Sprite = ResourceManager.Instance.GetSpriteFromAtlas("UI_SkillIcon", skill.IconImg);
            title.Value = DataText.Instance.GetText(skill.NameAlias);
            (grade.Value, grade.Color) = (DataGame.GetItemGradeChar(skill.Grade), DataGame.GetGradeColor(skill.Grade));
        }

        level.Value = $"Lv.{own?.Level ?? 0}";
        stars.Lit = own?.TranscendenceLevel ?? 0;
        mask.ActiveSelf = own == null;
        DetailBtn.Interactable = own != null;
        equipped.ActiveSelf = Player.Instance.IsEquippedSkill(skillId);
        notification.ActiveSelf = Player.Instance.CanTranscendSkill(skillId);
    }

    protected override void Built() => Buttons.On(DetailBtn, () => Node.GetAbove<UISkillSkill>()!.ShowDetail(skillId));
}
