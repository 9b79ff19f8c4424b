using Engine.Tweens;

namespace Kestrune;

/// <summary>Greets a new player with four lines. Does not appear again once they have been read to the end.</summary>
public sealed class DialoguePopup : Component
{
    const int Lines = 4;

    Button btnAction = null!;
    Text text = null!;
    int _dialogueIndex;
    bool _initComplete;

    public static bool WasSeen
    {
        get => DataGame.Instance.ClientStoredData.ReservedBoolValues[ClientStoredData.GreetingSeen];
        set => DataGame.Instance.ClientStoredData.ReservedBoolValues[ClientStoredData.GreetingSeen] = value;
    }

    protected override void Created() => Get<Group>()!.Alpha = 0;

    protected override void FirstFrame()
    {
        btnAction.Clicked += () =>
        {
            if (!_initComplete)
                return;

            touchAction();
            SoundManager.Instance.PlaySFX("SOUND_SFX_BUTTON");
        };
        touchAction();
        new Sequence().Append(Get<Group>()!.FadeTo(1, 1.5f)).Call(() => _initComplete = true).Play(this);
    }

    void touchAction()
    {
        if (_dialogueIndex < Lines)
        {
            text.Value = DataText.Instance.GetText($"TEXT_GODDESS_TALK_{_dialogueIndex++}");
            return;
        }

        _initComplete = false;
        WasSeen = true;
        DataGame.Instance.SaveClientStoredData();
        Node.ActiveSelf = false;
    }
}
