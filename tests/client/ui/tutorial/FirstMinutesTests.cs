using Engine;
using Engine.Ui;
using GameStruct;
using Kestrune;

namespace Tests.Client.Ui.Tutorial;

/// <summary>A newcomer who does what the game proposes, and nothing else.</summary>
public sealed class FirstMinutesTests : PlayTest
{
    const string Banner = "Canvas Main/CanvasMain/Lower/Home/Quest";
    const string Hand = "Canvas Guide/TutorialQuestPopup/Arrow";

    /// <summary>The button to press once a quest's panel is open and the pointing hand has gone, by a part of the quest's name.</summary>
    static readonly Dictionary<string, string> Obvious = new()
    {
        ["ADS_BUFF"] = "Button_Show",
        ["EQUIP_SKILL"] = "Slot1",
        ["TUTORIAL_EQUIP"] = "Button_Equip",
        ["TRAINING_INSTANT"] = "Button_Dia",
        ["TRAINING"] = "Button_Time",
    };

    static AchievementDataId Quest => Player.Instance.GetCurrentTutorialQuestId();

    [Fact]
    public void A_new_player_finishes_a_quest_every_few_minutes()
    {
        const int LongestWait = 300, End = 900;
        EnterAndListen();
        var (quest, since) = (Quest, 0);
        // A fast run reaches the quest that asks for a name, which would have to be typed.
        for (var second = 0; second < End && Quest != AchievementDataId.TUTORIAL_CHANGE_USER_NAME; second++)
        {
            Play();
            Wait(0.8f);
            if (quest != Quest)
                (quest, since) = (Quest, second);
            Assert.True(second - since < LongestWait,
                $"{quest} takes too long: stage {Player.Instance.UserProperty.MaxStageNo}, level {Player.Instance.GetMainHero()?.Level}");
        }

        Assert.True(quest > AchievementDataId.TUTORIAL_WEAPON_ENHANCEMENT, $"only {quest} after {End / 60} minutes");
        Assert.DoesNotContain(Log, static line => line.StartsWith("error", StringComparison.Ordinal));
    }

    static void Play()
    {
        // A card of the menu may lie over the button and would take the tap.
        if (Find("Canvas World/BattleMode/Ground/Start") is { Active: true } fight && Game.Input.Hit(PlaceOf(fight), out _)?.Name is not "ItemIcon")
            TapAt(PlaceOf(fight));
        if (Find(Hand)!.Active)
            TapAt(PlaceOf(Find(Hand)!));
        else if (ObviousButton() is { } button)
            TapAt(PlaceOf(button.Node));
        else if (PopupManager.Instance.GetPopupCount() > 0)
            Game.Input.Back();
        else
            Tap(Banner);
    }

    static Button? ObviousButton() => Obvious.Where(static word => $"{Quest}".Contains(word.Key))
        .Select(static word => Pressable(word.Value)).FirstOrDefault(static button => button != null);

    static Button? Pressable(string name)
    {
        var buttons = new List<Button>();
        foreach (var canvas in new[] { "Canvas Popup", "Canvas Main" })
            Game.Scenes.Find(canvas)?.GetAllBelow(buttons);
        return buttons.Find(button => button.Node.Name == name && button.Interactable);
    }
}
