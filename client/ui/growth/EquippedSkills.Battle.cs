namespace Kestrune;

public sealed partial class EquippedSkills
{
    protected override void Frame()
    {
        if (autoLock.ActiveSelf == Player.Instance.MayFightAlone)
            ShowAutoSkill();
        if (Deck is not { } deck || Battle.Instance?.GetBattleUnit(BattleUnit.HeroSide, 0) is not { } hero)
            return;

        for (var i = 0; i < itemList.Length; i++)
        {
            if (deck.SkillIdList[i] == 0 || hero.GetSkillInfo(deck.SkillIdList[i]) is not { } skill)
                continue;

            // Every fight begins with all of them ready.
            if (Battle.Instance.InBattle)
                itemList[i].ShowTime(skill.Data.Cooltime - skill.PassedTime, skill.Data.Cooltime, skill.Activated && skill.Data.Lasts());
            else
                itemList[i].ShowTime(0, skill.Data.Cooltime, isActive: false);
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
        if (Deck?.SkillIdList[slot] is not (> 0 and var skill))
            return;

        if (Battle.Instance is not { InBattle: true } battle)
            Popup.Notification(DataText.Instance.GetText("TEXT_NOT_IN_COMBAT"));
        else if (itemList[slot].IsReady)
            battle.GetBattleUnit(BattleUnit.HeroSide, 0)?.UseSkill(skill);
    }
}
