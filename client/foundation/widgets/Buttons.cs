namespace Kestrune;

/// <summary>What pressing a button does, with the sound that belongs to it. Those that answer without any have <see cref="Button.Clicked"/>.</summary>
static class Buttons
{
    /// <summary>Does something with the usual sound after it.</summary>
    public static void On(Button button, Action action, string sound = "SOUND_SFX_BUTTON") => button.Clicked += () =>
    {
        action();
        SoundManager.Instance.PlaySFX(sound);
    };

    public static void Closes(Button button, PopupBase popup) => On(button, () => popup.Hide(), "SOUND_EFFECT_POPUP");
}
