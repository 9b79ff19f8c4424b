using System.Numerics;
using Engine.Input;
using Microsoft.Xna.Framework;
using Microsoft.Xna.Framework.Input;
using Vector2 = System.Numerics.Vector2;
using Vector4 = System.Numerics.Vector4;

namespace Desktop;

/// <summary>Translates mouse and keyboard into the game's input: touches on the page, the back key and typed text.</summary>
sealed class Controls
{
    /// <summary>This bit marks a key code that is a position on the keyboard; without it, the code is the character that the key types.</summary>
    const int Scan = 1 << 30;
    const int Escape = 27;

    static readonly Dictionary<int, EditKey> EditKeys = new()
    {
        [8] = EditKey.Backspace,
        [127] = EditKey.Delete,
        [13] = EditKey.Enter,
        [Scan | 88] = EditKey.Enter,
        [Scan | 80] = EditKey.Left,
        [Scan | 79] = EditKey.Right,
        [Scan | 74] = EditKey.Home,
        [Scan | 77] = EditKey.End,
    };
    static readonly Dictionary<int, EditKey> CommandKeys = new()
    {
        ['a'] = EditKey.SelectAll,
        ['c'] = EditKey.Copy,
        ['x'] = EditKey.Cut,
        ['v'] = EditKey.Paste,
    };

    Vector2 mouse;
    Vector4 caret;
    string copied = "";
    string composing = "";
    string kept = "";
    bool leftHeld;
    int framesUp;
    ITyped? focus;

    /// <summary>The window is minimised or hidden.</summary>
    public bool Asleep { get; private set; }

    /// <summary>Passes all input since the last call to the game.</summary>
    public void Read(GameWindow window)
    {
        var size = window.ClientBounds;
        Matrix3x2.Invert(Canvas.Fit(size.Width, size.Height), out var toPage);
        var input = Engine.Game.Input;
        while (Sdl.TryNext(out var next))
        {
            switch (next.Kind)
            {
                case SdlEventKind.Press:
                    (leftHeld, framesUp) = (false, 0);
                    input.Press(mouse = Vector2.Transform(new(next.X, next.Y), toPage));
                    break;
                case SdlEventKind.Release:
                    mouse = Vector2.Transform(new(next.X, next.Y), toPage);
                    if (framesUp > 1)
                        input.Press(mouse);
                    (leftHeld, framesUp) = (false, 0);
                    input.Release(mouse);
                    break;
                case SdlEventKind.Move:
                    input.Move(mouse = Vector2.Transform(new(next.X, next.Y), toPage));
                    break;
                case SdlEventKind.Wheel:
                    input.Wheel(mouse, next.Y);
                    break;
                case SdlEventKind.Key:
                    Press(next, input);
                    break;
                case SdlEventKind.Text when next.Text == kept:
                    kept = "";
                    break;
                case SdlEventKind.Text:
                    input.Type(next.Text);
                    break;
                case SdlEventKind.Composing:
                    composing = next.Text;
                    if (composing != "")
                        kept = "";
                    input.Compose(composing);
                    break;
                case SdlEventKind.Left:
                    // A release over another window is not reported, and a button that stays held would continue to buy upgrades.
                    leftHeld |= input.Held;
                    input.LetGo();
                    break;
                default:
                    Asleep = next.Kind == SdlEventKind.Asleep;
                    break;
            }
        }

        // SDL misses a release over another window too. It then ignores the next press and reports only its release, for which the press is added
        // above. Two frames are needed because SDL reports a release over this window a frame late.
        if (leftHeld && framesUp < 2)
            framesUp = Sdl.IsButtonUp ? framesUp + 1 : 0;

        var keys = Keyboard.GetState();
        // While a text field has the focus, these keys move its caret.
        input.Direction = input.Focus != null ? 0 : (keys.IsKeyDown(Keys.Right) ? 1 : 0) - (keys.IsKeyDown(Keys.Left) ? 1 : 0);
        FollowFocus(input);
        ShareClipboard(input);
        PlaceCandidates(input, Canvas.Fit(size.Width, size.Height));
    }

    void Press(in SdlEvent key, InputFeed input)
    {
        // While a word is being composed, the keys belong to the input method.
        if (composing != "")
            return;

        if (key.Key == Escape)
        {
            if (!key.Repeats)
                input.Back();
        }
        else if (key.Command && CommandKeys.TryGetValue(key.Key, out var command))
        {
            if (command == EditKey.Paste)
                input.Clipboard = copied = Sdl.Clipboard;
            input.Key(command);
        }
        else if (EditKeys.TryGetValue(key.Key, out var edit))
            input.Key(edit);
    }

    // Restarts text input for each text field, so that it begins without unfinished text. The previous field has already taken over its unfinished
    // text; the input method sends that text once more, which Read ignores.
    void FollowFocus(InputFeed input)
    {
        if (focus == input.Focus)
            return;

        if (composing != "")
            kept = composing;
        (focus, composing) = (input.Focus, "");
        Sdl.TakeText(false);
        if (focus != null)
            Sdl.TakeText(true);
    }

    void ShareClipboard(InputFeed input)
    {
        if (input.Clipboard != copied)
            Sdl.Clipboard = copied = input.Clipboard;
    }

    void PlaceCandidates(InputFeed input, in Matrix3x2 toWindow)
    {
        if (caret == input.Caret)
            return;

        caret = input.Caret;
        var at = Vector2.Transform(new(caret.X, caret.Y), toWindow);
        Sdl.PlaceCandidates((int)at.X, (int)at.Y, (int)(caret.Z * toWindow.M11), (int)(caret.W * toWindow.M22));
    }
}
