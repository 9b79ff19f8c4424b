namespace Kestrune;

/// <summary>Stands on a dialog after which there is no game: the back key ends it, and nobody is asked whether to end.</summary>
public sealed class LastWord : Component
{
    protected override void Visible() => Game.Input.TakesBack = Game.Quit;

    // An advert that was still running has let go of the key.
    protected override void Frame()
    {
        Game.AskToEnd = null;
        Game.Input.TakesBack ??= Game.Quit;
    }

    protected override void Hidden() => Game.Input.TakesBack = null;
}
