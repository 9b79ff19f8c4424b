using Engine.Tweens;

namespace Kestrune;

/// <summary>The prologue in four pictures. Each is shown for some seconds before the player can go on.</summary>
public sealed class CanvasPrologue : Component
{
    const int Pages = 4;
    const float HintSeconds = 3;

    readonly Sprite?[] prologueSprites = new Sprite?[Pages];
    Image prologueImg = null!;
    Text story = null!;
    Text touchText = null!;
    Node finishImg = null!;
    Image maskImg = null!;
    int page;
    float touchDelayInterval;

    /// <summary>Whether the player has gone through all pages.</summary>
    public bool finished { get; private set; }

    protected override void FirstFrame()
    {
        for (var i = 0; i < Pages; i++)
            prologueSprites[i] = Game.Pictures.Find("Prologue_Cartoon", $"tarnvale_prologue_{i + 1}");
        touchText.Node.ActiveSelf = finishImg.ActiveSelf = false;
        new Sequence().Append(touchText.FadeTo(0, 1).With(Ease.Flash)).Loop(swinging: true).Play(this);
        updatePage();
        maskImg.FadeTo(0, 4).Play();
    }

    protected override void Frame()
    {
        if (finished)
            return;

        touchDelayInterval += Game.Time.Delta;
        if (touchDelayInterval >= HintSeconds)
        {
            touchDelayInterval = 0;
            (touchText.Node.ActiveSelf, finishImg.ActiveSelf) = (page < Pages, page == Pages);
        }

        if (!Game.Input.Pressed || !(touchText.Node.ActiveSelf || finishImg.ActiveSelf))
            return;

        touchText.Node.ActiveSelf = finishImg.ActiveSelf = false;
        if (page < Pages)
            updatePage();
        else
            Close();
    }

    void updatePage()
    {
        prologueImg.Sprite = prologueSprites[page++];
        story.Value = DataText.Instance.GetText($"TEXT_PROLOGUE_{page}");
        touchDelayInterval = 0;
        var picture = prologueImg.Node;
        picture.KillTweens();
        (picture.LocalScale, prologueImg.Alpha) = (new(1.08f, 1.08f, 1), 0);
        new Sequence().Append(picture.ScaleTo(1, 8).With(Ease.OutSine)).Join(prologueImg.FadeTo(1, 0.6f)).Play();
    }

    void Close()
    {
        finished = true;
        new Sequence().Append(Get<Group>()!.FadeTo(0, 1)).Call(() => Node.ActiveSelf = false).Play();
    }
}
