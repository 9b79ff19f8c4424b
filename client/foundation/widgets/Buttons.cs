namespace Kestrune;

/// <summary>Connects buttons to actions with a sound. For a silent button use <see cref="Button.Clicked"/>.</summary>
static class Buttons
{
    /// <summary>Runs an action on each click, then plays a sound.</summary>
    public static void On(Button button, Action action, string sound = "SOUND_SFX_BUTTON") => button.Clicked += () =>
    {
        action();
        SoundManager.Instance.PlaySFX(sound);
    };

    public static void Closes(Button button, PopupBase popup) => On(button, () => popup.Hide(), "SOUND_EFFECT_POPUP");
}
