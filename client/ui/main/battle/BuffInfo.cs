namespace Kestrune;

/// <summary>The icons of active buffs and debuffs on both sides. Skills add and remove them.</summary>
public sealed class BuffInfo : Component
{
    BuffRow heroBuffFrame = null!;
    BuffRow heroDebuffFrame = null!;
    BuffRow enemyBuffFrame = null!;
    BuffRow enemyDebuffFrame = null!;

    public void AddBuffInfo(SkillData skillData, string targetTag) => RowOf(skillData, targetTag)?.Add(skillData);

    public void RemoveBuff(SkillData skillData, string targetTag) => RowOf(skillData, targetTag)?.Remove(skillData);

    public void SetVisible(bool visible)
    {
        foreach (var row in new[] { heroBuffFrame, heroDebuffFrame, enemyBuffFrame, enemyDebuffFrame })
            row.Node.ActiveSelf = visible;
    }

    protected override void Created() => SetVisible(false);

    BuffRow? RowOf(SkillData skill, string tag) => (skill.ActionType, tag == BattleUnit.HeroSide) switch
    {
        (SkillActionType.BUFF, true) => heroBuffFrame,
        (SkillActionType.BUFF, false) => enemyBuffFrame,
        (SkillActionType.DEBUFF, true) => heroDebuffFrame,
        (SkillActionType.DEBUFF, false) => enemyDebuffFrame,
        _ => null,
    };
}

/// <summary>Up to five icons. Further ones are not shown, and a place that becomes free is used by the next one.</summary>
public sealed class BuffRow : Component
{
    readonly int[] skillIds = new int[5];
    Image[] icons = [];

    public void Add(SkillData skill)
    {
        var place = Array.IndexOf(skillIds, 0);
        if (place < 0)
            return;

        skillIds[place] = skill.GroupId;
        icons[place].Sprite = ResourceManager.Instance.GetSpriteFromAtlas("UI_SkillIcon", skill.IconImg);
        icons[place].Node.ActiveSelf = true;
    }

    public void Remove(SkillData skill)
    {
        var place = Array.IndexOf(skillIds, skill.GroupId);
        if (place < 0)
            return;

        skillIds[place] = 0;
        icons[place].Node.ActiveSelf = false;
    }
}
