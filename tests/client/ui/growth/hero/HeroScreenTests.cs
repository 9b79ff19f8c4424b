using Engine;
using Engine.Objects;
using Engine.Ui;
using GameStruct;
using Kestrune;

namespace Tests.Client.Ui.Growth.Hero;

/// <summary>The screens for skills, equipment sets, costumes, heroes and ranks.</summary>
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
        Assert.Equal((48, "Lv.0"), (cards.Count, Word(cards[0], "Level")));
        Assert.Equal((true, false), (cards[0].Node.Find("Notify")!.Active, cards[0].Node.Find("Locked")!.Active));

        TapAt(PlaceOf(cards[1].Node));
        Assert.False(Find(Detail)!.Active);

        // From the fourth skill, the arrow skips those that are not owned and shows the first.
        TapAt(PlaceOf(cards[3].Node));
        Tap(Detail + "/LeftArrow");
        Tap(Detail + "/Button_Transcend");
        var skill = State.GetSkill(CreatureType.KNIGHT, 1)!;
        Assert.Equal((2, 20, 1), (skill.TranscendenceLevel, skill.Level, skill.Count));
        Tap(Detail + "/Button_Transcend");
        Assert.Equal((2, 1), (skill.TranscendenceLevel, skill.Count));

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

    [Fact]
    public void A_tap_on_the_chosen_deck_leaves_its_skills_ready()
    {
        EnterAgain();
        DataGame.Instance.ClientStoredData.AutoSkill = false;
        Player.Instance.UpdateSkillCount(CreatureType.KNIGHT, 1, 1);
        Player.Instance.ChangeSkillSlot(1, 0);
        Until(static () => Battle.Instance.InBattle, "a fight");
        var skill = Battle.Instance.GetBattleUnit(BattleUnit.HeroSide, 0)!.GetSkillInfo(1)!;
        OpenMenu("Skill");
        foreach (var decks in new[] { Frames + "/SkillSkill/Decks", "Canvas Main/CanvasMain/Lower/SkillBar/Decks" })
        {
            Tap(decks + "/Deck1");
            Assert.True(skill.PassedTime >= skill.Data.Cooltime, decks);
            if (Find(Menu)!.Active)
                Tap(Menu + "/Board/Close");
        }

        Tap("Canvas Main/CanvasMain/Lower/SkillBar/Decks/Deck2");
        Assert.Equal((1, true), (Player.Instance.UserProperty.ActionSkillDeckIndex, skill.PassedTime < 0.1f));
    }

    [Fact]
    public void A_complete_set_pays_once_and_then_grows_for_diamonds()
    {
        const string Row = Frames + "/EquipmentCollection/List/Rows/CollectionRow";
        const string Set = Popups + "/Collections/Panel/Content/Sets/List/Rows/CollectionRow";
        EnterAgain();
        HoldFights();
        Player.Instance.UpdateMoney(0, 1000);
        foreach (var piece in DataGame.Instance.CommonData.GetEquipmentCollectionData(1)!.EquipmentIdList)
            Player.Instance.GiveReward(new() { ItemType = ItemType.EQUIPMENT, DataId = piece, Value = 1 });
        OpenMenu("Equipment");
        Tap(Menu + "/Board/SubMenus/Sub4");
        var (diamonds, reward) = (Player.Instance.UserProperty.Diamond, int.Parse(Shown(Row + "/Button_Reward/Text"), null));
        Tap(Row + "/Button_Reward");
        Assert.Equal(diamonds + reward, Player.Instance.UserProperty.Diamond);
        Assert.Equal((false, true, false),
            (Find(Row + "/Button_Reward")!.Active, Find(Row + "/Button_Disabled")!.Active, Find(Row + "/Button_LevelUp")!.Active));

        Tap(Menu + "/Board/Close");
        Tap("Canvas Main/CanvasMain/TopFrame/Plate");
        Tap(Popups + "/CharacterInfo/Content/Doors/Collections");
        var price = int.Parse(Shown(Set + "/Button_LevelUp/Text_Value"), null);
        var before = Battle.Instance.GetBattleUnit(BattleUnit.HeroSide, 0)!.BattleParam.Damage;
        for (var level = 1; level <= 3; level++)
            Tap(Set + "/Button_LevelUp");
        Assert.Equal("Lv.3", Shown(Set + "/Level"));
        Assert.True(Player.Instance.UserProperty.Diamond <= diamonds + reward - 3 * price);
        Assert.True(Battle.Instance.GetBattleUnit(BattleUnit.HeroSide, 0)!.BattleParam.Damage > before);
    }

    [Fact]
    public void The_hero_wears_at_once_what_is_chosen_and_bought()
    {
        const string Info = Popups + "/CharacterInfo/Content";
        const string Card = Popups + "/Wardrobe/Content/Board/Costume/List/Rows/CostumeCard";
        EnterAgain();
        HoldFights();
        Tap("Canvas Main/CanvasMain/TopFrame/Plate");
        Tap(Info + "/Menu/Appearance");
        TapAt(PlaceOf(Find(Info + "/Board/Appearance/Hairs/List/Rows")!.Children[8]));
        Assert.Contains("HAIR/hairC_a1", Wardrobe.SkinsOf(State));

        Player.Instance.UpdateMoney(0, 5000);
        Tap(Info + "/Doors/Costumes");
        var diamonds = Player.Instance.UserProperty.Diamond;
        var price = long.Parse(Shown(Card + "/Button_Purchase/Cost"), System.Globalization.NumberStyles.AllowThousands, null);
        var damage = Battle.Instance.GetBattleUnit(BattleUnit.HeroSide, 0)!.BattleParam.Damage;
        Tap(Card + "/Button_Purchase");
        Assert.Equal(diamonds - price, Player.Instance.UserProperty.Diamond);
        var gain = Battle.Instance.GetBattleUnit(BattleUnit.HeroSide, 0)!.BattleParam.Damage - damage;
        Assert.Equal($"{DataGame.GetAbilityText(AbilityType.DAMAGE)} +{gain:0.##}", Shown(Card + "/HoldingAbility1"));
        Wait(0.5f);
        Tap(Card + "/Button_Equip");
        Assert.Contains("BODY/costume_2", Wardrobe.SkinsOf(State));
        Wait(0.5f);
        Tap(Card + "/Button_UnEquip");
        Assert.DoesNotContain("BODY/costume_2", Wardrobe.SkinsOf(State));

        // A costume of a later league can't be bought yet.
        diamonds = Player.Instance.UserProperty.Diamond;
        TapAt(PlaceOf(Find(Card)!.Parent!.Children[1].Find("Button_Purchase")!));
        Assert.Equal(diamonds, Player.Instance.UserProperty.Diamond);

        Game.Input.Back();
        Step();
        Tap(Info + "/League");
        Assert.True(Find(Popups + "/LeagueInfo")!.Active);
        Assert.DoesNotContain(Log, static line => line.StartsWith("error", StringComparison.Ordinal));
    }

    [Fact]
    public void A_title_counts_its_finished_steps_and_opens_its_details()
    {
        const string Titles = Popups + "/Titles/Panel/Content";
        EnterAgain();
        State.AddAchievement(new() { Id = 901, SubId = 3 });
        State.AddAchievement(new() { Id = 902, SubId = 3, Finished = (byte)REWARD_STATE.COMPLETED });
        Find(Popups + "/Titles")!.Get<UICharacterTitle>()!.Titles =
        [
            new() { Id = 1, MaxLevel = 5, AchievementId = 901 }, new() { Id = 2, MaxLevel = 5, AchievementId = 902 }, new() { Id = 3, MaxLevel = 5 },
            new() { Id = 4, MaxLevel = 9, TitleType = CharacterTitleType.TOWER },
        ];
        Tap("Canvas Main/CanvasMain/TopFrame/Plate");
        Tap(Popups + "/CharacterInfo/Content/Doors/Titles");
        Assert.Equal(["2/5", "3/5", "0/5"], Levels());
        Tap(Titles + "/List/Rows/TitleRow/Button_HoldEffect");
        Assert.True(Find(Popups + "/TitleDetail")!.Active);

        Tap(Popups + "/TitleDetail/Panel/Close");
        Tap(Titles + "/Menu/DimensionTower");
        Step();
        Assert.Equal(["0/9"], Levels());

        static IEnumerable<string> Levels() => Find(Titles + "/List/Rows")!.Children.Where(static row => row.Active)
            .Select(static row => row.Find("Level")!.Get<Text>()!.Value);
    }

    [Fact]
    public void The_list_of_promotions_opens_at_the_first_reward_that_has_not_been_taken()
    {
        EnterAgain();
        for (var rank = 0; rank < 15; rank++)
            Player.Instance.GetPromoted();
        Tap("Canvas Main/CanvasMain/TopFrame/Plate");
        Tap(Popups + "/CharacterInfo/Content/Doors/Heroes");
        Tap(Popups + "/Heroes/Content/Menu/Promotion");
        var list = Find(Popups + "/Heroes/Content/Board/Promotion/List")!.Get<ScrollView>()!;
        Assert.Equal(1, list.VerticalPosition);

        Player.Instance.GiveAllAchievementReward(AchievementType.ACHIEVEMENT_RANK_PROMOTION);
        Tap(Popups + "/Heroes/Content/Menu/Hero");
        Tap(Popups + "/Heroes/Content/Menu/Promotion");
        Assert.InRange(list.VerticalPosition, 0, 0.9f);
    }

    [Fact]
    public void Soul_stones_raise_passive_skills_and_a_promotion_starts_its_fight()
    {
        const string Heroes = Popups + "/Heroes/Content/Board";
        const string Detail = Popups + "/HeroDetail/Content";
        const string Rank = Heroes + "/Promotion/List/Rows/PromotionRow";
        EnterAgain();
        var stone = DataGame.Instance.CommonData.GetGroceryData("ITEM_SOUL_STONE")!.Id;
        Player.Instance.UpdateItem(ItemType.GROCERY, stone, 25, 0);
        Tap("Canvas Main/CanvasMain/TopFrame/Plate");
        Tap(Popups + "/CharacterInfo/Content/Doors/Heroes");
        Tap(Heroes + "/Hero/List/Rows/HeroCard/Button_Detail");
        Assert.False(Find(Detail + "/Button_Equip")!.Get<Button>()!.Interactable);
        Assert.False(Find(Detail + "/Menu/ActiveSkill")!.Active);
        Assert.Equal("0/5", Shown(Detail + "/Board/BattleParameter/Transcendence/Count"));
        Tap(Detail + "/Menu/PassiveSkill");
        for (var level = 0; level < 3; level++)
            Tap(Detail + "/Board/PassiveSkill/List/Rows/Skill/Button_LevelUp");
        Assert.Equal(2, State.GetHeroPassive(1, 1)!.Level);
        Tap(Popups + "/HeroDetail/Close");

        // A hero who is not owned can't learn. The skills show their price, but can't be upgraded, nor do they sparkle.
        Player.Instance.UpdateItem(ItemType.GROCERY, stone, 1000, 0);
        TapAt(PlaceOf(Find(Heroes + "/Hero/List/Rows")!.Children[1].Find("Button_Detail")!));
        Assert.DoesNotContain(Find(Detail + "/Board/PassiveSkill/List/Rows/Skill/Button_LevelUp")!.Children,
            static child => child.Get<ObjectPoolTag>() != null);
        Assert.False(Find(Detail + "/Button_Exp")!.Get<Button>()!.Interactable);
        Assert.False(Find(Detail + "/Board/PassiveSkill/List/Rows/Skill/Button_LevelUp")!.Get<Button>()!.Interactable);
        Tap(Detail + "/Menu/ActiveSkill");
        Tap(Detail + "/Board/ActiveSkill/Enhancement/Button_Enhancement");
        Assert.Null(State.GetSkill(CreatureType.KNIGHT, DataGame.Instance.CommonData.GetCreature(2).ActiveSkillId));
        Tap(Detail + "/Menu/BattleParameter");
        Assert.Equal("0/1", Shown(Detail + "/Board/BattleParameter/Transcendence/Count"));
        Assert.False(Find(Detail + "/Board/BattleParameter/Transcendence/Button_Transcend")!.Get<Button>()!.Interactable);
        Tap(Popups + "/HeroDetail/Close");

        Tap(Popups + "/Heroes/Content/Menu/Promotion");
        Until(static () => Battle.Instance.InBattle, "a fight of the league");
        Tap(Rank + "/Button_Challenge");
        Assert.Equal(0, PopupManager.Instance.GetPopupCount());
        Until(static () => Battle.Instance.BattleContentsType == BattleContentsType.PROMOTION, "the trial");

        Player.Instance.GetPromoted();
        Until(static () => Battle.Instance.BattleContentsType == BattleContentsType.LEAGUE, "the end of the trial", 200);
        Tap("Canvas Main/CanvasMain/TopFrame/Plate");
        Tap(Popups + "/CharacterInfo/Content/Doors/Heroes");
        var diamonds = Player.Instance.UserProperty.Diamond;
        Tap(Rank + "/Button_Reward");
        Assert.Equal(120, Player.Instance.UserProperty.Diamond - diamonds);
        Assert.True(Find(Rank + "/Completed")!.Active);

        // A ranking from the server must not reset the numbers of won and lost fights.
        Until(static () => State.RankingProp is { Win: > 0 } or { Lose: > 0 }, "the end of a fight", 200);
        var fights = (State.RankingProp.Win, State.RankingProp.Lose);
        State.SetRankingProperty(new() { Rating = 7 });
        Tap(Popups + "/Heroes/Close");
        Tap(Popups + "/CharacterInfo/Content/Menu/Record");
        Assert.Equal((fights, 7), ((State.RankingProp.Win, State.RankingProp.Lose), State.RankingProp.Rating));
        Assert.Equal($"{fights.Win}", Shown(Popups + "/CharacterInfo/Content/Board/Record/Lines/Line4/Ever"));
        Assert.DoesNotContain(Log, static line => line.StartsWith("error", StringComparison.Ordinal));
    }

    static string Word(Component row, string path) => row.Node.Find(path)!.Get<Text>()!.Value;

    static void OpenMenu(string menu)
    {
        Tap("Canvas Main/CanvasMain/Lower/MainMenu");
        Tap($"{Menu}/Board/Menus/{menu}");
    }
}
