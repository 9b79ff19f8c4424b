namespace Kestrune;

public sealed partial class EquippedSkills
{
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
            Popup.Notification(DataText.Instance.GetText("TEXT_NOT_IN_COMBAT"));
        else if (Deck is { } deck && itemList[slot].IsReady)
            battle.GetBattleUnit("Character", 0)?.UseSkill(deck.SkillIdList[slot]);
    }
}
