using Engine.Input;

namespace Kestrune;

/// <summary>
/// Runs its action when it is pressed, and repeatedly while it is held, with a count that grows over time. It stands beside the engine's
/// button on the same node, but does not use that button's clicks.
/// </summary>
public class UIButton : Component
{
    public float Scale = 1.075f;
    public float ActionDelayTime = 0.5f;
    public float ActionIntervalTime = 0.05f;
    public float ActionCountIncreaseTime = 1;
    public float MaxEffectPerformedTime = 0.1f;
    public float MaxSoundPerformedTime = 0.2f;
    public string SFX = "SOUND_SFX_BUTTON";

    Vector3 oriScale = Vector3.One;
    Button btn = null!;
    DoAction? doAction;
    DoActionEffect? effectAction;
    bool isBtnDown;
    float downActionDelayed;
    int actionCountPerOnce;
    float actionCountIncreaseTime;
    float effectPerformedInterval;
    float soundPerformedInterval;
    bool booster;

    /// <param name="count">How many steps to take at once.</param>
    public delegate void DoAction(int count);

    public delegate void DoActionEffect();

    protected TouchEvents Touches { get; private set; } = null!;

    public void SetAction(DoAction action, bool booster = false) => (doAction, this.booster) = (action, booster);

    public void SetEffect(DoActionEffect action) => effectAction = action;

    protected override void Created()
    {
        btn = Get<Button>() ?? Node.Add<Button>();
        btn.Give = 1;
        Touches = Get<TouchEvents>() ?? Node.Add<TouchEvents>();
        downActionDelayed = ActionDelayTime;
    }

    protected override void FirstFrame()
    {
        oriScale = Node.LocalScale;
        Touches.Down += OnDown;
        Touches.Up += OnUp;
        Touches.Exit += _ => Node.LocalScale = oriScale;
    }

    protected override void Hidden()
    {
        if (isBtnDown)
            Node.LocalScale = oriScale;
        isBtnDown = false;
    }

    protected override void Frame()
    {
        if (!isBtnDown)
            return;

        var delta = Game.Time.Delta;
        downActionDelayed -= delta;
        var fires = false;
        if (downActionDelayed <= 0)
        {
            downActionDelayed += ActionIntervalTime;
            fires = btn.Interactable;
        }

        effectPerformedInterval -= delta;
        soundPerformedInterval -= delta;
        if (fires)
            Repeat();
        actionCountIncreaseTime -= delta;
        if (actionCountIncreaseTime > 0)
            return;

        actionCountIncreaseTime += ActionCountIncreaseTime;
        AdjustCount(delta);
    }

    void Repeat()
    {
        doAction?.Invoke(actionCountPerOnce);
        if (effectPerformedInterval <= 0)
        {
            effectPerformedInterval = MaxEffectPerformedTime;
            effectAction?.Invoke();
        }

        if (soundPerformedInterval <= 0)
        {
            soundPerformedInterval = MaxSoundPerformedTime;
            SoundManager.Instance.PlaySFX(SFX);
        }
    }

    // If a frame takes longer than the interval, reduce the count, as a larger one would slow the game down further.
    void AdjustCount(float delta)
    {
        if (ActionIntervalTime <= delta)
            actionCountPerOnce = Math.Max(actionCountPerOnce - 1, 1);
        else if (booster)
            actionCountPerOnce += actionCountPerOnce < 50 ? 5 : 0;
        else
            actionCountPerOnce += actionCountPerOnce <= 4 ? 1 : 0;
    }

    void OnDown(Touch touch)
    {
        oriScale = Node.LocalScale;
        Node.LocalScale = oriScale * Scale;
        if (btn.Interactable)
        {
            doAction?.Invoke(1);
            effectAction?.Invoke();
            SoundManager.Instance.PlaySFX(SFX);
        }

        (effectPerformedInterval, soundPerformedInterval) = (0, 0);
        (actionCountPerOnce, downActionDelayed, actionCountIncreaseTime) = (1, ActionDelayTime, ActionCountIncreaseTime);
        isBtnDown = true;
    }

    void OnUp(Touch touch)
    {
        Node.LocalScale = oriScale;
        isBtnDown = false;
    }
}

/// <summary>A <see cref="UIButton"/> in a scrolling list: drags that begin on it scroll the list.</summary>
public sealed class UIScrollButton : UIButton
{
    ScrollView? scrollRect;

    protected override void Visible()
    {
        base.Visible();
        if (scrollRect != null)
        {
            Touches.DragBegun -= scrollRect.BeginDrag;
            Touches.Dragged -= scrollRect.Drag;
            Touches.DragEnded -= scrollRect.EndDrag;
        }

        scrollRect = Node.Parent?.GetAbove<ScrollView>();
        if (scrollRect == null)
            return;

        Touches.DragBegun += scrollRect.BeginDrag;
        Touches.Dragged += scrollRect.Drag;
        Touches.DragEnded += scrollRect.EndDrag;
    }
}
