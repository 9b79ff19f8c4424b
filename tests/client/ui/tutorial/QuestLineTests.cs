using System.Numerics;
using Engine;
using Engine.Drawing;
using Engine.Objects;
using Engine.Ui;
using GameStruct;
using Kestrune;

namespace Tests.Client.Ui.Tutorial;

public sealed class QuestLineTests : PlayTest
{
    const string Banner = "Canvas Main/CanvasMain/Lower/Home/Quest";
    const string Hand = "Canvas Guide/TutorialQuestPopup/Arrow";

    [Fact]
    public void A_hand_points_a_new_player_to_the_button_of_each_quest()
    {
        EnterAgain();
        Player.Instance.Storage.GetHeroStatus(CreatureType.KNIGHT)!.StatPoint = 5;
        Wait(1);
        Assert.Contains("(0/1)", Shown(Banner + "/Name"));
        Assert.Equal(NodeOf("Canvas Main/CanvasMain/Lower/MainMenu"), Pointed());

        var strength = Follow<UIGrowthLevel>(static panel => panel.ItemList[0].UpgradeBtn.Node);
        TapAt(PlaceOf(strength));
        Wait(0.5f);
        Assert.False(Find(Hand)!.ActiveSelf);

        var diamonds = Player.Instance.UserProperty.Diamond;
        Tap("Canvas Main/MainMenu/Board/Close");
        Tap(Banner);
        Wait(0.5f);
        Assert.True(Player.Instance.UserProperty.Diamond > diamonds);
        Assert.Equal(NodeOf("Canvas Main/CanvasMain/Lower/MainMenu"), Pointed());

        // Quests that are completed in league fights need no pointing hand, and others need none once their panel is open.
        Player.Instance.StartTutorial(AchievementDataId.TUTORIAL_LEAGUE_WIN);
        Wait(0.5f);
        Assert.False(Find(Hand)!.ActiveSelf);
        Player.Instance.Storage.UpdateMaxStage(60);
        Player.Instance.StartTutorial(AchievementDataId.TUTORIAL_EQUIP_ARMOR);
        for (var taps = 0; taps < 3; taps++)
        {
            Wait(0.5f);
            TapAt(PlaceOf(Pointed()!));
        }

        Wait(0.5f);
        Assert.False(Find(Hand)!.ActiveSelf);
    }

    /// <summary>Taps what the hand points at, until that is the expected button of the panel.</summary>
    Node Follow<T>(Func<T, Node> target) where T : Component
    {
        for (var taps = 0; taps < 4; taps++)
        {
            if (Game.Scenes.Find("Canvas Main")!.GetBelow<T>() is { Node.Active: true } panel && Pointed() == target(panel))
                return target(panel);

            TapAt(PlaceOf(Pointed()!));
            Wait(0.5f);
        }

        throw new InvalidOperationException("the hand leads elsewhere");
    }

    [Theory]
    [InlineData(AchievementDataId.TUTORIAL_GROWTH_DAMAGE)]
    [InlineData(AchievementDataId.TUTORIAL_DRAW_SKILL)]
    [InlineData(AchievementDataId.TUTORIAL_SKILL_TRANSCENDENCE)]
    [InlineData(AchievementDataId.TUTORIAL_DRAW_ARMOR)]
    [InlineData(AchievementDataId.TUTORIAL_WEAPON_ENHANCEMENT)]
    [InlineData(AchievementDataId.TUTORIAL_CHECK_LEAGUE_SCORE)]
    [InlineData(AchievementDataId.TUTORIAL_MEDAL_HP)]
    public void Whoever_follows_the_hand_does_the_quest(AchievementDataId quest)
    {
        EnterAgain();
        Player.Instance.Storage.UpdateMaxStage(60);
        Player.Instance.UserProperty.Gold = 1e9;
        Player.Instance.UserProperty.Diamond = 100_000;
        Player.Instance.UpdateSkillCount(CreatureType.KNIGHT, 4, 3);
        Player.Instance.UpdateItem(ItemType.GROCERY, 1, 10_000, 0);
        var goal = Player.Instance.Storage.GetAchievement((int)quest)?.RepeatCount ?? 0;
        Player.Instance.StartTutorial(quest);
        for (var taps = 0; taps < 8 && (Player.Instance.Storage.GetAchievement((int)quest)?.RepeatCount ?? 0) == goal; taps++)
        {
            Wait(1);
            if (Find(Hand)!.Active)
                TapAt(PlaceOf(Find(Hand)!));
        }

        Assert.True(Player.Instance.Storage.GetAchievement((int)quest)?.RepeatCount > goal);
    }

    // The tabs of the first quest have only icons, those of the second also names.
    [Theory]
    [InlineData(AchievementDataId.TUTORIAL_GROWTH_DAMAGE)]
    [InlineData(AchievementDataId.TUTORIAL_EQUIP_HELMET)]
    public void The_hand_covers_no_text_when_it_points_at_a_tab(AchievementDataId quest)
    {
        EnterAgain();
        Player.Instance.Storage.UpdateMaxStage(60);
        Player.Instance.StartTutorial(quest);
        Wait(0.5f);
        for (var taps = 0; taps < 2 && Pointed()!.Parent!.Name != "SubMenus"; taps++)
        {
            TapAt(PlaceOf(Pointed()!));
            Wait(0.5f);
        }

        Assert.Equal("SubMenus", Pointed()!.Parent!.Name);
        // The hand moves to and fro.
        for (var frame = 0; frame < 60; frame++)
        {
            Step();
            Assert.Empty(Covered());
        }
    }

    /// <summary>The texts of the main menu that the pointing hand overlaps.</summary>
    static string[] Covered()
    {
        const float ClearEdge = 5;
        var texts = new List<Text>();
        Find("Canvas Main/MainMenu")!.GetAllBelow(texts);
        var items = Game.Paint().Items.ToArray();
        var hand = items.Single(static item => item.Sprite?.Name == "icon_hand");
        var (from, to) = Area(hand, hand.Box + new Vector4(ClearEdge, ClearEdge, -2 * ClearEdge, -2 * ClearEdge));
        return [.. texts.Where(text => Array.Exists(items, item => item.Text == text.Block && Overlaps(item))).Select(static text => text.Value)];

        bool Overlaps(in DrawItem item)
        {
            if (item.Text!.Runs is not [var run, ..])
                return false;

            var (start, end) = Area(item, new(run.At, item.Text.Size.X, run.Size / 2));
            return start.X < to.X && start.Y < to.Y && end.X > from.X && end.Y > from.Y;
        }
    }

    /// <summary>The left top and the right bottom corner on the page.</summary>
    static (Vector2 From, Vector2 To) Area(in DrawItem item, Vector4 box)
    {
        var corner = Vector2.Transform(new(box.X, box.Y), item.Place);
        var other = Vector2.Transform(new(box.X + box.Z, box.Y + box.W), item.Place);
        return (Vector2.Min(corner, other), Vector2.Max(corner, other));
    }

    [Fact]
    public void The_reward_for_the_whole_tutorial_is_kept_if_the_game_ends_before_it_is_taken()
    {
        EnterAgain();
        for (var id = AchievementDataId.TUTORIAL_TYPE_START; id < AchievementDataId.TUTORIAL_TYPE_END; id++)
            Finish(id, REWARD_STATE.FINISHED);
        Finish(AchievementDataId.TUTORIAL_TYPE_END, REWARD_STATE.COMPLETED);
        Wait(0.1f);
        Tap(Banner);
        Wait(2);
        EnterAgain();
        HoldFights();
        Wait(1);
        Assert.NotNull(Find("Canvas Popup/TutorialQuestFinished"));

        var diamonds = Player.Instance.UserProperty.Diamond;
        Game.Input.Back();
        Wait(0.5f);
        Assert.Equal(diamonds + 3000, Player.Instance.UserProperty.Diamond);
        Assert.Null(Find("Canvas Popup/TutorialQuestFinished"));
    }

    static void Finish(AchievementDataId id, REWARD_STATE state) =>
        Player.Instance.Storage.AddAchievement(new() { UserNo = Player.Instance.UserNo, Id = (int)id, RepeatCount = 1, Finished = (byte)state });

    static Node NodeOf(string path) => Find(path)!;

    /// <summary>The button that a tap at the tip of the pointing hand would press.</summary>
    static Node? Pointed()
    {
        var hand = Find(Hand)!;
        Assert.True(hand.Active);
        return (Game.Input.Hit(PlaceOf(hand), out _)?.GetAbove<Button>())?.Node;
    }
}
