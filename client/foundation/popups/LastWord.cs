namespace Kestrune;

/// <summary>Part of a dialog after which the game can only end: the back key quits, and closing the window needs no confirmation.</summary>
public sealed class LastWord : Component
{
    protected override void Visible() => Game.Input.TakesBack = Game.Quit;

    // An advert that closes while the dialog is open releases the back key, so take it again.
    protected override void Frame()
    {
        Game.AskToEnd = null;
        Game.Input.TakesBack ??= Game.Quit;
    }

    protected override void Hidden() => Game.Input.TakesBack = null;
}
