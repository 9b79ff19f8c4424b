using static GameStruct.AbilityType;
using static GameStruct.PropertySyncType;
using static Kestrune.Buttons;

namespace Kestrune;

/// <summary>One of the heroes: who it is, how far it has come, and what it has learned.</summary>
public sealed class HeroDetailPopup : StatePopup
{
    public const int Heroes = 30;

    const int HighestLevel = 9999;

    readonly BattleParameterCalculator values = new();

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
    Button leftArrowBtn = null!;
    Button rightArrowBtn = null!;
    Strengths heroBattleParam = null!;
    HeroPassiveSkill heroPassiveSkill = null!;
    HeroSynthesis synthesis = null!;
    ExpScrollPopup expScrollPopup = null!;
    int creatureId = 1;

    protected override PropertySyncType[] Reads => [HERO, HERO_PASSIVE, EQUIPMENT];

    public void Show(int id)
    {
        creatureId = id;
        Open();
    }

    protected override void Built()
    {
        On(leftArrowBtn, () => Step(-1));
        On(rightArrowBtn, () => Step(1));
        On(btnExp, () =>
        {
            expScrollPopup.SetHeroInfo(CreatureType.KNIGHT, creatureId);
            expScrollPopup.Node.ActiveSelf = true;
        });
    }

    protected override void Show()
    {
        var (hero, own) = (Tables.GetCreature(creatureId), State.GetHero(CreatureType.KNIGHT, creatureId));
        var texts = DataText.Instance;
        heroIcon.Show(hero.Grade, ResourceManager.Instance.GetSpriteFromAtlas("UI_HeroStanding", hero.IconImg), $"x{own?.Count ?? 0}");
        nameText.Value = texts.GetText(hero.NameAlias);
        gradeText.Value = texts.GetTextValue("TEXT_GRADE_INFO", DataGame.GetItemClassText(hero.Grade));
        organizationText.Value = texts.GetTextValue("TEXT_ORGANIZATION_INFO", texts.GetText(hero.OrganizationAlias ?? ""));
        heroDescText.Value = texts.GetText(hero.DescAlias ?? "");
        stars.Lit = own?.TranscendenceLevel ?? 0;
        btnExp.Node.ActiveSelf = own != null;
        ShowExp(own);
        ShowStrengths(hero, own);
        heroPassiveSkill.UpdateList(creatureId);
        synthesis.Show(hero, own);
    }

    void ShowExp(HeroProperty? own)
    {
        var level = own?.Level ?? 0;
        levelText.Value = $"Lv.{level}/{Tables.GetHeroTranscendenceData(creatureId, own?.TranscendenceLevel ?? 0)?.MaxLevel ?? 0}";
        var gained = own == null ? 0 : own.Exp - Tables.GetLevelTotalEXP(level);
        var needed = level > HighestLevel ? 0 : Tables.GetLevelRequireEXP(level + 1);
        expSlider.Value = gained <= 0 ? 0 : needed <= gained ? 1 : (float)(gained / needed);
        expValueText.Value = $"Exp.{Math.Truncate(gained).ToDamageString()}";
        expPerText.Value = $"{expSlider.Value * 100:F2}%";
    }

    void ShowStrengths(CreatureData hero, HeroProperty? own)
    {
        var worth = own == null ? hero.BattleParameter : values.Calculate(own, State, null);
        heroBattleParam.Show(ability => ability switch
        {
            DAMAGE => worth.Damage.ToDamageString(),
            HP => worth.Hp.ToDamageString(),
            CRITICAL_DAMAGE => $"{(worth.CriticalDamage * 100).ToDamageString()}%",
            CRITICAL_PROB => $"{worth.CriticalProb * 0.01:N2}%",
            CRITICAL_RESIST => $"{worth.CriticalResist * 0.01:N1}%",
            DEFENSE => worth.Defense > 0 ? $"1/{(1 / worth.Defense).ToDamageString()}" : "0",
            MOVE_SPEED => $"{worth.MoveSpeed * 100:N1}%",
            ATTACK_SPEED => $"{worth.AttackSpeed * 100:N1}%",
            SKILL_DAMAGE when hero.ActiveSkillId > 0 => $"{worth.SkillDamage * 100:N0}%",
            _ => null,
        });
    }

    /// <summary>To the nearest hero who is there.</summary>
    void Step(int way)
    {
        for (var id = creatureId + way; id is >= 1 and <= Heroes; id += way)
        {
            if (State.GetHero(CreatureType.KNIGHT, id) == null)
                continue;

            Show(id);
            return;
        }
    }
}

/// <summary>Copies of a hero, and how many of them make the next one.</summary>
public sealed class HeroSynthesis : Component
{
    Node plate = null!;
    Image materialHeroIcon = null!;
    Slider materialCount = null!;
    Text materialRequiredHeroCount = null!;
    Button synthesisBtn = null!;
    Node synthesisNotification = null!;
    Toggle autoSynthesis = null!;
    int creatureId;

    public void Show(CreatureData hero, HeroProperty? own)
    {
        creatureId = hero.Id;
        plate.ActiveSelf = own?.TranscendenceLevel >= Player.TranscendenceToMerge;
        var (held, needed) = (own?.Count ?? 0, (int)DataGame.Instance.CommonData.GetRuleServer("HERO_SYNTHESIS_AVAILABLE_COUNT"));
        materialHeroIcon.Sprite = ResourceManager.Instance.GetSpriteFromAtlas("UI_HeroStanding", hero.IconImg);
        materialRequiredHeroCount.Value = $"{held}/{needed}";
        materialCount.Value = needed > 0 ? (float)held / needed : 0;
        synthesisBtn.Interactable = synthesisNotification.ActiveSelf = Player.Instance.CanMergeHero(hero.Id);
    }

    protected override void Visible() => autoSynthesis.IsOn = Player.Instance.AutoHeroSynthesis;

    protected override void Built()
    {
        autoSynthesis.Changed += static on => Player.Instance.AutoHeroSynthesis = on;
        On(synthesisBtn, () =>
        {
            if (Player.Instance.SyntheticHero(creatureId, notify: true))
                DataGame.CreateEffectFromObjectPool(materialHeroIcon.Node, "UIEffect/MagicEnchantRed", 2.1f, default);
        });
    }
}
