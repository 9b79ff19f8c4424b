using Engine.Tweens;
using static Kestrune.Buttons;

namespace Kestrune;

/// <summary>Four lines that greet a new player. Seen to the end, they never come again.</summary>
public sealed class DialoguePopup : Component
{
    const int SeenSetting = 5;
    const int Lines = 4;

    Button btnAction = null!;
    Text text = null!;
    int _dialogueIndex;
    bool _initComplete;

    public static bool WasSeen => DataGame.Instance.ClientStoredData.ReservedBoolValues[SeenSetting];

    protected override void Created() => Get<Group>()!.Alpha = 0;

    protected override void FirstFrame()
    {
        On(btnAction, () =>
        {
            if (_initComplete)
                touchAction();
        });
        touchAction();
        new Sequence().Append(Get<Group>()!.FadeTo(1, 1.5f)).Call(() => _initComplete = true).Play();
    }

    void touchAction()
    {
        if (_dialogueIndex < Lines)
        {
            text.Value = DataText.Instance.GetText($"TEXT_GODDESS_TALK_{_dialogueIndex++}");
            return;
        }

        DataGame.Instance.ClientStoredData.ReservedBoolValues[SeenSetting] = true;
        DataGame.Instance.SaveClientStoredData();
        Node.ActiveSelf = false;
    }
}
