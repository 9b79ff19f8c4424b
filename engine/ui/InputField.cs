using System.Globalization;
using System.Numerics;
using Engine.Drawing;
using Engine.Input;
using Engine.Objects;
using Engine.Text;

namespace Engine.Ui;

/// <summary>A single-line text field that also supports input methods.</summary>
public sealed class InputField : Component, IPressed, ITyped
{
    const float BlinkSeconds = 0.5f;
    const string Unfinished = "#2f86d0";

    static readonly char[] LineEnds = ['\r', '\n', '\t'];

    Text text = null!;
    Node? placeholder;
    Node? caret;
    string composing = "";
    int at;
    float shift;
    bool allChosen;

    public event Action<string>? Changed;
    public event Action<string>? Submitted;

    public bool Interactable { get; set; } = true;

    /// <summary>The maximum length in UTF-16 units; 0 for no limit.</summary>
    public int Limit { get; set; }

    public string Value
    {
        get;
        set
        {
            value = Cut(value ?? "");
            if (field == value)
                return;

            field = value;
            at = Math.Min(at, value.Length);
            Show();
            Changed?.Invoke(value);
        }
    } = "";

    protected override void Visible() => Show();

    protected override void Hidden()
    {
        if (Game.Input.Focus == this)
            Game.Input.Focus = null;
    }

    protected internal override void Frame()
    {
        if (caret != null)
            caret.ActiveSelf = Focused && Game.Time.Real % (2 * BlinkSeconds) < BlinkSeconds;
    }

    void IPressed.Press(Touch touch)
    {
        if (!Interactable)
        {
            Game.Input.Focus = null;
            return;
        }

        Game.Input.Focus = this;
        at = Nearest(touch.In(text.Rect).X);
        Show();
    }

    void IPressed.Release(Touch touch) { }
    void IPressed.Click(Touch touch) { }
    void IPressed.Leave(Touch touch) { }

    void ITyped.Type(string typed)
    {
        typed = string.Concat(typed.Where(character => !char.IsControl(character)));
        if (allChosen)
            Replace("", 0);
        composing = "";
        var room = Limit > 0 ? Math.Max(0, Limit - Value.Length) : typed.Length;
        typed = CutAt(typed, room);
        var place = at;
        Value = Value.Insert(place, typed);
        at = place + typed.Length;
        Show();
    }

    void ITyped.Compose(string unfinished)
    {
        composing = unfinished;
        Show();
    }

    void ITyped.Blur()
    {
        // Unfinished input counts as typed: in Korean the last syllable is still being composed when the player presses OK.
        if (composing != "")
            ((ITyped)this).Type(composing);
        allChosen = false;
        Show();
    }

    void ITyped.Press(EditKey key)
    {
        switch (key)
        {
            case EditKey.Backspace when allChosen:
            case EditKey.Delete when allChosen:
                Replace("", 0);
                break;
            case EditKey.Backspace when at > 0:
                var before = Step(-1);
                Replace(Value.Remove(before, at - before), before);
                break;
            case EditKey.Delete when at < Value.Length:
                Replace(Value.Remove(at, Step(1) - at), at);
                break;
            case EditKey.Left: at = Step(-1); break;
            case EditKey.Right: at = Step(1); break;
            case EditKey.Home: at = 0; break;
            case EditKey.End: at = Value.Length; break;
            case EditKey.Copy: Game.Input.Clipboard = Value; return;
            case EditKey.Cut:
                Game.Input.Clipboard = Value;
                Replace("", 0);
                break;
            case EditKey.Paste:
                ((ITyped)this).Type(string.Join(' ', Game.Input.Clipboard.Split(LineEnds, StringSplitOptions.RemoveEmptyEntries)));
                return;
            case EditKey.Enter:
                Game.Input.Focus = null;
                Submitted?.Invoke(Value);
                return;
        }

        allChosen = key == EditKey.SelectAll && Value != "";
        Show();
    }

    bool Focused => Game.Input.Focus == this;

    void Replace(string value, int place)
    {
        allChosen = false;
        Value = value;
        at = Math.Min(place, Value.Length);
    }

    // The next caret position to the left or right. Combined characters count as one.
    int Step(int direction)
    {
        var starts = StringInfo.ParseCombiningCharacters(Value);
        return direction < 0 ? starts.LastOrDefault(start => start < at) : starts.Where(start => start > at).Append(Value.Length).First();
    }

    string Cut(string value) => Limit > 0 ? CutAt(value, Limit) : value;

    static string CutAt(string value, int length) =>
        value.Length <= length ? value : value[..(length > 0 && char.IsHighSurrogate(value[length - 1]) ? length - 1 : length)];

    int Nearest(float x)
    {
        var best = 0;
        for (var i = 1; i <= Value.Length; i++)
        {
            if (MathF.Abs(CaretX(i) - x) < MathF.Abs(CaretX(best) - x))
                best = i;
        }

        return best;
    }

    float CaretX(int place)
    {
        var (shown, width) = (Value.Insert(at, composing), 0f);
        foreach (var rune in shown.AsSpan(0, Math.Min(place, shown.Length)).EnumerateRunes())
            width += Game.Fonts.Width(rune) * text.Size;
        return (text.Block.Runs is [var run, ..] ? run.At.X : text.Rect.Box.X) + width;
    }

    void Show()
    {
        if (text == null)
            return;

        (text.Plain, text.Wrap, text.Smallest) = (composing == "", false, 1);
        text.Value = composing == "" ? Value
            : $"{Markup.Escape(Value[..at])}<color={Unfinished}>{Markup.Escape(composing)}</color>{Markup.Escape(Value[at..])}";
        KeepInView(CaretX(Focused ? at + composing.Length : 0) - text.Rect.Box.X);
        text.Tint = allChosen ? new(0.5f, 0.7f, 1) : Color.White;
        if (placeholder != null)
            placeholder.ActiveSelf = text.Value == "" && !Focused;
        if (caret == null)
            return;

        caret.LocalPosition = caret.LocalPosition with { X = text.Node.LocalPosition.X + CaretX(at + composing.Length) };
        if (Focused)
        {
            var place = Vector2.Transform(default, caret.World * Painter.CanvasView);
            Game.Input.Caret = new(place.X, place.Y - text.Size / 2, 2, text.Size);
        }
    }

    // Scrolls a line that is longer than the field, so that the caret stays visible.
    void KeepInView(float caret)
    {
        var (room, hidden) = (text.Rect.Width, text.Block.Size.X - text.Rect.Width);
        var now = hidden <= 0 ? 0 : Math.Clamp(Math.Max(shift, -hidden), -caret, room - caret);
        text.Node.LocalPosition += new Vector3(now - shift, 0, 0);
        shift = now;
    }
}
