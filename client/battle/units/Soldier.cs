using Engine.Effects;
using Engine.Tweens;

namespace Kestrune;

/// <summary>The player's own hero. It follows changes of equipment, skills and values at once.</summary>
public sealed class Soldier : Character
{
    const float FarAway = 10;

    Joystick? joystick;
    bool wasSteered;
    int growthVersion;

    private protected override bool IsSoldier => true;

    private protected override bool ManuageMove => !Immovable && joystick is { Released: false };

    public void RegisterEvent()
    {
        Player.HeroLevelChangedEvent += showLevelUpEffect;
        Player.EquipmentEquipChangedEvent += ChangeSkin;
        Player.CostumeChangedEvent += ChangeSkin;
        Player.SkillLevelUpEvent += initSkill;
        Player.SkillChangedEvent += initSkill;
        Player.SkillSlotChangedEvent += changeSkillSlot;
        Player.SkillDeckChangedEvent += resetSkillPassedTime;
    }

    protected override void Destroyed()
    {
        Player.HeroLevelChangedEvent -= showLevelUpEffect;
        Player.EquipmentEquipChangedEvent -= ChangeSkin;
        Player.CostumeChangedEvent -= ChangeSkin;
        Player.SkillLevelUpEvent -= initSkill;
        Player.SkillChangedEvent -= initSkill;
        Player.SkillSlotChangedEvent -= changeSkillSlot;
        Player.SkillDeckChangedEvent -= resetSkillPassedTime;
    }

    /// <summary>Prepares the hero for a new fight: updates its values, removes all effects and makes all skills ready.</summary>
    public void resetBattleParam()
    {
        Node.KillTweens();
        updateBattleParameter();
        ClearSkillEffect();
        BlockTime = 0;
        initSkill();
    }

    protected override void Frame()
    {
        if (growthVersion != Player.Instance.GrowthVersion)
            updateBattleParameter();
        MoveByUser();
        base.Frame();
    }

    private protected override void initBattleParam()
    {
        growthVersion = Player.Instance.GrowthVersion;
        var formula = DataGame.Instance.BattleFormula;
        formula.ResetBattleParameter();
        battleParam = Calculate(formula);
        updateBattlePower();
    }

    private protected override bool checkSkillAuto(bool manual) => manual || DataGame.Instance.ClientStoredData.AutoSkill;

    /// <summary>Walks while the player steers, whatever the hero was doing.</summary>
    void MoveByUser()
    {
        if (!Battle.InBattle || IsDied || BlockTime > 0 || joystick == null)
            return;

        if (ManuageMove)
        {
            TargetPos = getCenterPos() + new Vector3(joystick.Horizontal * FarAway, 0, 0);
            ChangeState(CreatureState.MOVE, State != CreatureState.MOVE);
        }
        else if (wasSteered)
            ChangeState(CreatureState.IDLE);
        wasSteered = ManuageMove;
    }

    void updateBattleParameter()
    {
        var left = playBattleParam.Hp;
        initBattleParam();
        playBattleParam = battleParam with { Hp = Math.Min(left, battleParam.Hp) };
        updatePlayContentsBattleParameter(Battle.BattleContentsType);
    }

    void updatePlayContentsBattleParameter(BattleContentsType type) => ContentsDamageUp = ContentsBonus.DamageUp(type, Storage);

    void updateBattlePower() => Battle.UpdateBattlePower();

    /// <summary>Adds a skill that the player has learned, or updates its level.</summary>
    void initSkill(int skillId)
    {
        if (GetSkillInfo(skillId) is { } known)
            known.Level = Storage.GetSkill(Type, skillId)?.Level ?? known.Level;
        else if (Storage.GetSkill(Type, skillId) is { } learned && DataGame.Instance.CommonData.GetSkillData(Type, skillId) is { } data)
            SkillList.Add(new() { Data = data, Level = learned.Level });
    }

    void changeSkillSlot(int skillId)
    {
        initSkill(skillId);
        if (GetSkillInfo(skillId) is { } skill)
            (skill.PassedTime, skill.SkillInstanceId) = (0, 0);
        // Keep only the main effects of skills that are in the deck.
        KeepSkillEffects(effect => SkillList.Exists(
            other => isEquippedSkill(other.Data.GroupId) && other.Data.EffectList.FirstOrDefault() == effect));
    }

    void resetSkillPassedTime()
    {
        foreach (var skill in SkillList)
            Restart(skill);
    }

    static void Restart(SkillInfo skill)
    {
        if (skill.IsAttack)
            return;
        if (skill.Activated && skill.Data.Lasts())
            SkillManager.Instance.FinishSkill(skill.SkillInstanceId);
        (skill.PassedTime, skill.SkillInstanceId) = (0, 0);
    }

    void showLevelUpEffect()
    {
        Node.Find("LevelLight")!.PlayEffect();
        Popup.SpriteNotify(ResourceManager.Instance.GetSpriteFromAtlas("UI_Effect", "fx_levelup_label"), Above(1.2f), new(384, 117, 0));
    }
}
