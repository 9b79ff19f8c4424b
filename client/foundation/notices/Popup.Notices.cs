using Engine.Tweens;

namespace Kestrune;

/// <summary>Toasts, shown one at a time, and texts that float above the battle. All are pooled; if a pool is empty, nothing is shown.</summary>
public static partial class Popup
{
    /// <summary>The default time for which a toast is shown.</summary>
    public const float UsualSeconds = 0.65f;

    /// <summary>How high toasts stand over the middle of the page.</summary>
    const float ToastHeight = 280;

    /// <summary>The greatest width of the text, and the margin round it.</summary>
    const float ToastWidth = 780, ToastMargin = 34;

    static readonly List<NotificationInfo> notificationList = [];
    static float notificationInterval;

    readonly record struct NotificationInfo(string Content, float Duration, bool ShowEffect);

    /// <summary>Queues a toast, unless the same text waits already.</summary>
    public static void Notification(string content, float duration = UsualSeconds, bool showEffect = false)
    {
        if (!notificationList.Exists(waiting => waiting.Content == content))
            notificationList.Add(new(content, duration, showEffect));
    }

    /// <summary>The main screen calls it every frame. The longer the queue, the shorter each toast stays.</summary>
    public static void Process()
    {
        if (notificationInterval > 0)
            notificationInterval -= Game.Time.Delta;
        if (notificationList.Count == 0 || notificationInterval > 0)
            return;

        var (content, duration, showEffect) = notificationList[0];
        if (notificationList.Count >= 3)
        {
            var share = notificationList.Count * -0.1f + 1;
            duration *= share < 0.1 ? 0.05f : share;
        }

        ShowNotification(content, duration, showEffect);
        notificationInterval = duration;
        notificationList.RemoveAt(0);
    }

    /// <summary>Shows a toast now, outside the queue.</summary>
    public static void ShowNotification(string content, float duration, bool showEffect = false)
    {
        if (CanvasTop is not { } canvas || HasChild(canvas, content) || Take("Notify", canvas) is not { } toast)
            return;

        toast.Get<Image>()!.Color = Color.White;
        var text = toast.Find("Text")!.Get<Text>()!;
        text.Value = content;
        // Fit the toast to its text, which wraps at the greatest width.
        var rect = toast.Get<Rect>()!;
        rect.Size = text.Measure(ToastWidth) + new Vector2(2 * ToastMargin);
        rect.Anchored = new(0, ToastHeight);
        // Draw the effect behind the toast's background.
        if (showEffect && DataGame.CreateEffectFromObjectPool(toast, "UIEffect/MagicCircleBlastYellow", 2.1f, default, 1) is { } burst)
            burst.SiblingIndex = 0;
        // The pool takes a copy back one step after its time, when the next toast is already shown.
        ObjectPool.Instance.ReleaseObject(toast, duration - Game.Time.Delta);
    }

    /// <summary>Shows a text at a position in the world.</summary>
    public static void TextNotify(string content, Vector3 position)
    {
        if (CanvasNearest is not { } canvas || HasChild(canvas, content) || Take("TextNotify", canvas) is not { } notice)
            return;

        PlaceAt(notice, canvas, position);
        var text = notice.Get<Text>()!;
        (text.Color, text.Value) = (Color.White, content);
        ObjectPool.Instance.ReleaseObject(notice, 1);
    }

    /// <summary>A number that jumps up from a place in the world.</summary>
    public static void DamageNotify(double value, Vector3 position, DamageType damageType, int upperCriticalNo = 0)
    {
        if (!DataGame.Instance.ClientStoredData.ReservedBoolValues[ClientStoredData.BattleEffects])
            return;

        var label = "DamageNotify";
        switch (damageType)
        {
            case DamageType.CRITICAL_DAMAGE:
                label = upperCriticalNo < 1 ? "CriticalDamageNotify" : "DamageHurtNotify";
                position.Y += upperCriticalNo * 0.45f;
                break;
            case DamageType.HURT or DamageType.HEAL:
                label = "DamageHurtNotify";
                break;
            case DamageType.SKILL:
                label = "SkillDamageNotify";
                position.X += Game.Random.Next(-2, 3) * 0.1f;
                position.Y += Game.Random.Next(-3, 4) * 0.1f;
                break;
        }

        if (CanvasNearest is not { } canvas || Take(label, canvas) is not { } notice)
            return;

        PlaceAt(notice, canvas, position);
        var text = notice.Get<Text>()!;
        (text.Color, text.Size) = (Color.White, 40);
        text.Value = (damageType == DamageType.HEAL ? "+" : "") + value.ToDamageString();
        new Sequence()
            .Append(text.SizeTo(80 + 3 * upperCriticalNo, 0.1f).With(Ease.InQuad))
            .Append(text.SizeTo(50 + 3 * upperCriticalNo, 0.1f).With(Ease.OutQuad))
            .Insert(0.2f, notice.MoveBy(new(0, 200, 0), 0.5f).With(Ease.InCubic))
            .Insert(0.2f, text.FadeTo(0, 0.5f).With(Ease.InSine))
            .Play();
        ObjectPool.Instance.ReleaseObject(notice, 0.7f);
    }

    /// <summary>A flash behind the number of a critical hit.</summary>
    public static void CriticalNotify(Vector3 position)
    {
        if (!DataGame.Instance.ClientStoredData.ReservedBoolValues[ClientStoredData.BattleEffects] ||
            CanvasNearest is not { } canvas || Take("CriticalEffect", canvas) is not { } flash)
            return;

        PlaceAt(flash, canvas, position);
        flash.SiblingIndex = 0;
        SoundManager.Instance.PlaySFX("SOUND_EFFECT_CRITICAL");
        ObjectPool.Instance.ReleaseObject(flash, 0.7f);
    }

    /// <summary>A picture that pops up at a place in the world.</summary>
    public static void SpriteNotify(Sprite? sprite, Vector3 position, Vector3 size)
    {
        if (CanvasNearest is not { } canvas || Take("SpriteNotify", canvas) is not { } notice)
            return;

        var image = notice.Get<Image>()!;
        image.Rect.Size = new(size.X, size.Y);
        PlaceAt(notice, canvas, position);
        image.Sprite = sprite;
        new Sequence()
            .Append(image.FadeTo(1, 0))
            .Swell(notice, 1.5f, 0.15f)
            .Wait(1)
            .Append(image.FadeTo(0, 0.25f).With(Ease.InSine))
            .Play();
        ObjectPool.Instance.ReleaseObject(notice, 1.45f);
    }

    static Node? Take(string label, Node canvas)
    {
        var notice = ObjectPool.Instance.GetObject(label, canvas);
        if (notice != null)
            notice.LocalScale = Vector3.One;
        return notice;
    }

    static void PlaceAt(Node notice, Node canvas, Vector3 position) =>
        notice.LocalPosition = new(DataGame.WorldToUI(Game.Drawing.FieldCamera, canvas.Get<Rect>()!, position), 0);
}
