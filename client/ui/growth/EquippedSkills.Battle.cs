namespace Kestrune;

public sealed partial class EquippedSkills
{
    protected override void Frame()
    {
        if (Deck is not { } deck || Battle.Instance?.GetCharacter() is not { } hero)
            return;

        for (var i = 0; i < itemList.Length; i++)
        {
            if (deck.SkillIdList[i] == 0 || hero.GetSkillInfo(deck.SkillIdList[i]) is not { } skill)
                continue;

            itemList[i].ShowTime(skill.Data.Cooltime - skill.PassedTime, skill.Data.Cooltime, skill.Activated && skill.Data.Lasts());
        }
    }

    void BindCasts()
    {
        for (var i = 0; i < itemList.Length; i++)
        {
            var slot = i;
            itemList[i].ActionBtn.Clicked += () => UseSkill(slot);
        }
    }

    void UseSkill(int slot)
    {
        if (Battle.Instance is not { InBattle: true } battle)
            Player.Say("TEXT_NOT_IN_COMBAT");
        else if (Deck?.SkillIdList[slot] is > 0 and var skill && itemList[slot].IsReady)
            battle.GetCharacter()?.UseSkill(skill);
    }
}
