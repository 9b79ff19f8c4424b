using static GameStruct.PropertySyncType;
using static Kestrune.Buttons;

namespace Kestrune;

/// <summary>The details of a hero: description, level, battle values and skills.</summary>
public sealed class HeroDetailPopup : StatePopup
{
    public const int Heroes = 30;

    ItemCell heroIcon = null!;
    Text nameText = null!;
    Text gradeText = null!;
    Text organizationText = null!;
    Text heroDescText = null!;
    Stars stars = null!;
    Text levelText = null!;
    Slider expSlider = null!;
    Text expValueText = null!;
    Text expPerText = null!;
    Button btnExp = null!;
    Button btnEquip = null!;
    Button leftArrowBtn = null!;
    Button rightArrowBtn = null!;
    HeroBattleParameter heroBattleParam = null!;
    Node activeSkillTab = null!;
    HeroActiveSkill heroActiveSkill = null!;
    HeroPassiveSkill heroPassiveSkill = null!;
    HeroCopies copies = null!;
    ExpScrollPopup expScrollPopup = null!;
    int creatureId = 1;

    public enum MenuType { BATTLE_PARAMETER, ACTIVE_SKILL, PASSIVE_SKILL }

    protected override PropertySyncType[] Reads => [HERO, HERO_PASSIVE, EQUIPMENT];

    TabHost Menu => Get<TabHost>()!;

    public void ChangeMenu(MenuType type) => Menu.Open((int)type);

    public void Show(int id)
    {
        creatureId = id;
        Open();
    }

    protected override void Built()
    {
        On(leftArrowBtn, () => moveSkill(next: false));
        On(rightArrowBtn, () => moveSkill(next: true));
        On(btnEquip, changeHero);
        On(btnExp, showExpScrollPopup);
    }

    protected override void updateItemList()
    {
        var (hero, own) = (Tables.GetCreature(creatureId), State.GetHero(CreatureType.KNIGHT, creatureId));
        var texts = DataText.Instance;
        heroIcon.Show(hero.Grade, ResourceManager.Instance.GetSpriteFromAtlas("UI_HeroStanding", hero.IconImg), $"x{own?.Count ?? 0}");
        nameText.Value = texts.GetText(hero.NameAlias);
        gradeText.Value = texts.GetTextValue("TEXT_GRADE_INFO", DataGame.GetItemClassText(hero.Grade));
        gradeText.Color = DataGame.GetGradeColor(hero.Grade);
        organizationText.Value = texts.GetTextValue("TEXT_ORGANIZATION_INFO", texts.GetText(hero.OrganizationAlias ?? ""));
        heroDescText.Value = texts.GetText(hero.DescAlias ?? "");
        stars.Lit = own?.TranscendenceLevel ?? 0;
        (btnExp.Interactable, btnEquip.Interactable) = (own != null, own is { EquipState: 0 });
        ShowExp(own);
        heroBattleParam.UpdateList(creatureId);
        activeSkillTab.ActiveSelf = hero.ActiveSkillId > 0;
        if (hero.ActiveSkillId <= 0 && Menu.Chosen == (int)MenuType.ACTIVE_SKILL)
            ChangeMenu(MenuType.PASSIVE_SKILL);
        heroActiveSkill.UpdateInfo(hero.Type, creatureId, hero.ActiveSkillId);
        heroPassiveSkill.UpdateList(creatureId);
        copies.Show(hero, own);
    }

    void ShowExp(HeroProperty? own)
    {
        var (gained, share) = own == null ? default : Player.Instance.GetProgress(own);
        levelText.Value = $"Lv.{own?.Level ?? 0}/{Tables.GetHeroTranscendenceData(creatureId, own?.TranscendenceLevel ?? 0)?.MaxLevel ?? 0}";
        expSlider.Value = share;
        expValueText.Value = $"Exp.{(long)gained}";
        expPerText.Value = $"{share * 100:F2}%";
    }

    void changeHero() => Player.Instance.ChangeHero(CreatureType.KNIGHT, creatureId);

    void showExpScrollPopup()
    {
        expScrollPopup.SetHeroInfo(CreatureType.KNIGHT, creatureId);
        expScrollPopup.Node.ActiveSelf = true;
    }

    /// <summary>Shows the next or the previous hero that the player owns.</summary>
    void moveSkill(bool next)
    {
        var way = next ? 1 : -1;
        for (var id = creatureId + way; id is >= 1 and <= Heroes; id += way)
        {
            if (State.GetHero(CreatureType.KNIGHT, id) == null)
                continue;

            Show(id);
            return;
        }
    }
}

/// <summary>Spends copies of a hero: on its first stars, and later on merging them into the next hero.</summary>
public sealed class HeroCopies : Component
{
    static readonly Color Orange = Color.Parse("#FDB83A");

    Image materialHeroIcon = null!;
    Text materialRequiredHeroCount = null!;
    Button transcendenceBtn = null!;
    Node transcendenceNotification = null!;
    Button synthesisBtn = null!;
    Node synthesisNotification = null!;
    Toggle autoSynthesis = null!;
    int creatureId;

    static CommonData Tables => DataGame.Instance.CommonData;

    public void Show(CreatureData hero, HeroProperty? own)
    {
        creatureId = hero.Id;
        var (held, star) = (own?.Count ?? 0, own?.TranscendenceLevel ?? 0);
        var merges = star >= Player.TranscendenceToMerge;
        transcendenceBtn.Node.ActiveSelf = !merges;
        synthesisBtn.Node.ActiveSelf = autoSynthesis.Node.ActiveSelf = merges;
        materialHeroIcon.Sprite = ResourceManager.Instance.GetSpriteFromAtlas("UI_HeroStanding", hero.IconImg);
        // The last hero can't be merged any further.
        materialHeroIcon.Node.ActiveSelf = materialRequiredHeroCount.Node.ActiveSelf = !merges || hero.Grade < ItemGrade.GRADE_24;
        if (merges)
        {
            materialRequiredHeroCount.Value = $"{held}/{(int)Tables.GetRuleServer("HERO_SYNTHESIS_AVAILABLE_COUNT")}";
            synthesisBtn.Interactable = synthesisNotification.ActiveSelf = Player.Instance.CanMergeHero(hero.Id);
            materialRequiredHeroCount.Color = synthesisBtn.Interactable ? Orange : Color.White;
        }
        else if (Tables.GetHeroTranscendenceData(hero.Id, star + 1) is { } next)
        {
            materialRequiredHeroCount.Value = $"{held}/{next.RequiredHeroCount}";
            transcendenceBtn.Interactable = transcendenceNotification.ActiveSelf = held >= next.RequiredHeroCount;
            materialRequiredHeroCount.Color = transcendenceBtn.Interactable ? Color.White : Orange;
        }
    }

    protected override void Visible() => autoSynthesis.IsOn = Player.Instance.AutoHeroSynthesis;

    protected override void Built()
    {
        autoSynthesis.Changed += ChangeAutoSynthesis;
        On(transcendenceBtn, transcend);
        On(synthesisBtn, synthesis);
    }

    static void ChangeAutoSynthesis(bool bOn) => Player.Instance.AutoHeroSynthesis = bOn;
    void transcend() => Celebrate(Player.Instance.TranscendHero(creatureId), "UIEffect/MagicPillarBlastBlue");
    void synthesis() => Celebrate(Player.Instance.SyntheticHero(creatureId, notify: true), "UIEffect/MagicEnchantRed");

    void Celebrate(bool hasWorked, string effect)
    {
        if (hasWorked)
            DataGame.CreateEffectFromObjectPool(materialHeroIcon.Node, effect, 2.1f, default);
    }
}
