using static Kestrune.Buttons;

namespace Kestrune;

/// <summary>The skills of the active deck, the choice of the deck, and whether the hero casts by itself.</summary>
public sealed partial class EquippedSkills : Component
{
    SkillSlot[] itemList = [];
    Button autoSkillOn = null!;
    Button autoSkillOff = null!;
    TabBar deckList = null!;

    static ActionSkillDeckProperty? Deck => Player.Instance.Storage.GetActionSkillDeck(Player.Instance.UserProperty.ActionSkillDeckIndex);

    protected override void Built()
    {
        Player.SkillDeckChangedEvent += Show;
        Player.SkillSlotChangedEvent += SlotChanged;
        deckList.Pressed += static deck => Player.Instance.ChangeSkillDeck(deck);
        BindCasts();
        On(autoSkillOn, () => ChangeAutoSkill(false));
        On(autoSkillOff, () => ChangeAutoSkill(true));
        ShowAutoSkill();
        Show();
    }

    protected override void Destroyed()
    {
        Player.SkillDeckChangedEvent -= Show;
        Player.SkillSlotChangedEvent -= SlotChanged;
    }

    void ChangeAutoSkill(bool on)
    {
        if (!Player.Instance.MayFightAlone)
        {
            Player.Say("TEXT_AUTO_SKILL_AVAILABLE");
            return;
        }

        DataGame.Instance.ClientStoredData.AutoSkill = on;
        DataGame.Instance.SaveClientStoredData();
        ShowAutoSkill();
    }

    void ShowAutoSkill()
    {
        var isOn = DataGame.Instance.ClientStoredData.AutoSkill;
        (autoSkillOn.Node.ActiveSelf, autoSkillOff.Node.ActiveSelf) = (isOn, !isOn);
    }

    void SlotChanged(int skillId) => Show();

    void Show()
    {
        if (Deck is not { } deck)
            return;

        for (var i = 0; i < itemList.Length; i++)
            itemList[i].Show(deck.SkillIdList[i]);
        deckList.Choose(deck.DeckIndex);
    }
}

/// <summary>A slot of a skill deck, with the remaining cooldown of its skill.</summary>
public sealed class SkillSlot : Component
{
    Image iconImg = null!;
    Image mask = null!;
    Text remainedTime = null!;
    Node activation = null!;

    public Button ActionBtn => Get<Button>()!;
    public bool IsReady => iconImg.Node.ActiveSelf && !activation.ActiveSelf && mask.Fill <= 0;

    public void Show(int skillId)
    {
        var skill = skillId == 0 ? null : DataGame.Instance.CommonData.GetSkillData(CreatureType.KNIGHT, skillId);
        Get<Image>()!.Sprite = skill == null ? Game.Pictures.Find("grade_0") : DataGame.GetGradeTile(skill.Grade);
        iconImg.Node.ActiveSelf = skillId != 0;
        if (skillId != 0)
            iconImg.Sprite = ResourceManager.Instance.GetSpriteFromAtlas("UI_SkillIcon", skill?.IconImg ?? "");
        else
            ShowTime(0, 1, isActive: false);
    }

    public void ShowTime(float left, float coolTime, bool isActive)
    {
        activation.ActiveSelf = isActive;
        mask.Fill = isActive || left <= 0 || coolTime <= 0 ? 0 : left / coolTime;
        remainedTime.Value = isActive || left < 0.1f ? "" : $"{left:0.0}s";
    }
}
