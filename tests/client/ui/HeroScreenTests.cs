using Engine.Objects;
using Engine.Ui;
using GameStruct;
using Kestrune;

namespace Tests.Client.Ui;

/// <summary>What the hero can do and wears, and who comes along.</summary>
public sealed class HeroScreenTests : PlayTest
{
    const string Menu = "Canvas Main/MainMenu";
    const string Frames = Menu + "/Board/Panel/Frames";
    const string Popups = "Canvas Popup";

    static PropertyStorage State => Player.Instance.Storage;

    [Fact]
    public void A_skill_gains_a_star_and_takes_its_place_in_the_deck()
    {
        const string Detail = Popups + "/SkillDetailPopup/Panel/Content";
        const string Slots = Popups + "/EquipSkillPopup/Panel/Content/Slots";
        EnterAgain();
        Player.Instance.UpdateSkillCount(CreatureType.KNIGHT, 1, 3);
        Player.Instance.UpdateSkillCount(CreatureType.KNIGHT, 4, 1);
        OpenMenu("Skill");
        var cards = Find(Frames + "/SkillSkill")!.Get<UISkillSkill>()!.ItemList.ToList();
        Assert.Equal((48, "Lv.0", true, false), (cards.Count, Word(cards[0], "Level"), cards[0].Node.Find("Notify")!.Active, cards[0].Node.Find("Locked")!.Active));

        TapAt(PlaceOf(cards[1].Node));
        Assert.False(Find(Detail)!.Active);

        // From the fourth, the arrow leads past those that are not owned.
        TapAt(PlaceOf(cards[3].Node));
        Tap(Detail + "/LeftArrow");
        Tap(Detail + "/Button_Transcend");
        var skill = State.GetSkill(CreatureType.KNIGHT, 1)!;
        Assert.Equal((2, 20, 1), (skill.TranscendenceLevel, skill.Level, skill.Count));
        Assert.False(Find(Detail + "/Button_Transcend")!.Get<Button>()!.Interactable);

        Tap(Detail + "/Button_Equip");
        Tap(Slots + "/Slot2");
        Assert.Equal([0, 1, 0, 0, 0], State.GetActionSkillDeck(0)!.SkillIdList);
        Tap(Detail + "/Button_UnEquip");
        Assert.Equal([0, 0, 0, 0, 0], State.GetActionSkillDeck(0)!.SkillIdList);
        Tap(Popups + "/SkillDetailPopup/Panel/Close");

        Tap(Frames + "/SkillSkill/Decks/Deck3");
        Assert.Equal(2, Player.Instance.UserProperty.ActionSkillDeckIndex);
        Assert.Equal(("1 / 5", "Lv.20"), (Shown(Frames + "/SkillSkill/Blessing/Slider/Text"), Word(cards[0], "Level")));
        Assert.DoesNotContain(Log, static line => line.StartsWith("error", StringComparison.Ordinal));
    }

    static string Word(Component row, string path) => row.Node.Find(path)!.Get<Text>()!.Value;

    static void OpenMenu(string menu)
    {
        Tap("Canvas Main/CanvasMain/Lower/MainMenu");
        Tap($"{Menu}/Board/Menus/{menu}");
    }
}
