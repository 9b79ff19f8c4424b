using Engine;
using Engine.Objects;
using Engine.Ui;
using GameStruct;
using Kestrune;

namespace Tests.Client.Ui;

public sealed class RandomTapTests : PlayTest
{
    static readonly string[] Canvases = ["Canvas World", "Canvas Main", "Canvas Popup", "Canvas Top", "Canvas Last"];

    /// <summary>The back key closes the popup on top of the stack, so the stack must always match the popups that are shown.</summary>
    [Fact]
    public void After_any_sequence_of_clicks_the_back_key_closes_the_topmost_window()
    {
        EnterAndListen();
        var state = Player.Instance.Storage;
        state.UpdateMaxStage(290);
        state.GetHeroStatus(CreatureType.KNIGHT)!.StatPoint = 300;
        Player.Instance.UpdateMoney(1e9, 1_000_000);
        Player.Instance.UpdateEquipmentCount(EquipmentType.MAIN_WEAPON, CreatureType.KNIGHT, 1001, 200, eventTrigger: true);

        var random = new Random(3);
        var pressed = new List<string>();
        for (var tap = 0; tap < 2500; tap++)
        {
            if (random.Next(15) == 0)
            {
                pressed.Add("back");
                Game.Input.Back();
            }
            else
            {
                var buttons = Shown<Button>();
                var button = buttons[random.Next(buttons.Count)].Node;
                pressed.Add($"{button.Parent?.Name}/{button.Name}");
                Game.Input.Press(PlaceOf(button));
                Step(random.Next(20) == 0 ? 50 : 2);
                Game.Input.Release(PlaceOf(button));
            }

            Step(3);
            var (open, count) = (Shown<PopupBase>().ConvertAll(static popup => popup.Node.Name), PopupManager.Instance.GetPopupCount());
            Assert.True(open.Count == count,
                $"{count} on the stack, but {string.Join(" ", open)} open after {string.Join(" ", pressed.TakeLast(10))}");
        }

        Assert.DoesNotContain(Log, static line => line.StartsWith("error", StringComparison.Ordinal));
    }

    static List<T> Shown<T>() where T : Component
    {
        var found = new List<T>();
        foreach (var canvas in Canvases)
            Game.Scenes.Find(canvas)?.GetAllBelow(found);
        return found;
    }
}
