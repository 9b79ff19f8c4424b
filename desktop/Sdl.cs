using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using System.Text;
using Microsoft.Xna.Framework;

namespace Desktop;

enum SdlEventKind { Press, Release, Move, Wheel, Key, Text, Composing, Left, Asleep, Awake }

/// <param name="X">In pixels of the window, as is Y; for the wheel, Y is the number of lines.</param>
/// <param name="Key">SDL's code of the key; for a letter, the small letter.</param>
/// <param name="Repeats">Whether the event is a repetition while the key is held.</param>
readonly record struct SdlEvent(
    SdlEventKind Kind, float X = 0, float Y = 0, int Key = 0, bool Repeats = false, bool Command = false, string Text = "");

/// <summary>
/// Receives events directly from SDL, as MonoGame misses a click between two frames and the unfinished text of an input method. Events
/// arrive in order, on the thread that runs the window.
/// </summary>
static unsafe partial class Sdl
{
    const int Quit = 0x100, Window = 0x200, KeyDown = 0x300, TextEditing = 0x302, TextInput = 0x303, LongTextEditing = 0x305;
    const int MouseMotion = 0x400, MouseDown = 0x401, MouseUp = 0x402, MouseWheel = 0x403;
    const int ControlKeys = 0x00c0, CommandKeys = 0x0c00;

    const int LeastMapped = -3, MostKept = -1;

    static readonly Queue<SdlEvent> Events = new();

    static bool isClosed;

    static Sdl() => NativeLibrary.SetDllImportResolver(typeof(Sdl).Assembly, static (name, assembly, path) => name != "SDL2" ? 0
        : NativeLibrary.Load(OperatingSystem.IsWindows() ? "SDL2.dll"
            : OperatingSystem.IsMacOS() ? "libSDL2-2.0.0.dylib" : "libSDL2-2.0.so.0", assembly, path));

    /// <summary>Before the window is made.</summary>
    public static void Prepare(bool display)
    {
        // Windows hides an input method's candidates without this.
        SDL_SetHint("SDL_IME_SHOW_UI", "1");
        // Without this, the unfinished text of an input method is cut off after ten kana.
        SDL_SetHint("SDL_IME_SUPPORT_EXTENDED_TEXT", "1");
        // Without this, a click from another window only gives this one the focus, and does not press the button under it.
        SDL_SetHint("SDL_MOUSE_FOCUS_CLICKTHROUGH", "1");
        // Without this, Windows scales the window's picture up on a high-resolution display, which blurs it.
        SDL_SetHint("SDL_WINDOWS_DPI_AWARENESS", "permonitorv2");
        if (!OperatingSystem.IsLinux())
            return;

        // Allocate large blocks outside the heap: freed textures of a software renderer would fragment it.
        _ = mallopt(LeastMapped, 256 << 10);
        // Keep some free memory in the heap for the next frame; the line above turns off the C library's own adjustment of this limit.
        _ = mallopt(MostKept, 32 << 20);
        if (display)
            return;

        // The libraries read the C environment, which the runtime does not change.
        setenv("SDL_VIDEODRIVER", "offscreen", 1);
        setenv("ALSOFT_DRIVERS", "null", 1);
    }

    /// <summary>Has the C library give free memory back to the system, on another core: it may take half a frame.</summary>
    public static void ReturnMemory()
    {
        if (OperatingSystem.IsLinux())
            _ = Task.Run(static () => malloc_trim(0));
    }

    /// <summary>False if SDL has no display and uses an invisible window instead, unless SDL_VIDEODRIVER asks for that.</summary>
    public static bool HasDisplay => Driver is { } driver &&
        (driver is not ("offscreen" or "dummy") || driver == Environment.GetEnvironmentVariable("SDL_VIDEODRIVER"));

    /// <summary>Whether the display is gone, as Wayland's after logging out. SDL then ends the program without closing its window first.</summary>
    public static bool HasLostDisplay { get; private set; }

    /// <summary>SDL's last error message; "" if there is none.</summary>
    public static string Error => Marshal.PtrToStringUTF8(SDL_GetError()) ?? "";

    /// <summary>The language and region that the player has chosen in the system: "ja_JP"; "" where it does not say.</summary>
    public static string Locale
    {
        get
        {
            // An array of pairs of language and region, ended by an empty pair.
            var locales = (nint*)SDL_GetPreferredLocales();
            if (locales == null)
                return "";

            var locale = $"{Marshal.PtrToStringUTF8(locales[0])}_{Marshal.PtrToStringUTF8(locales[1])}";
            SDL_free((nint)locales);
            return locale.TrimEnd('_');
        }
    }

    static string? Driver => Marshal.PtrToStringUTF8(SDL_GetCurrentVideoDriver());

    /// <param name="pixels">Their lowest byte is red, their highest alpha.</param>
    public static void SetIcon(nint window, uint[] pixels, int width, int height)
    {
        fixed (uint* first = pixels)
        {
            var surface = SDL_CreateRGBSurfaceFrom(first, width, height, 32, width * 4, 0xff, 0xff00, 0xff0000, 0xff000000);
            SDL_SetWindowIcon(window, surface);
            SDL_FreeSurface(surface);
        }
    }

    /// <summary>
    /// The distance of the window's content from the corner of its frame. On X11, setting the position moves the frame, but reading it returns
    /// the position of the content. Zero on other systems.
    /// </summary>
    public static Point TitleSize(nint window)
    {
        if (Driver != "x11" || SDL_GetWindowBordersSize(window, out var top, out var left, out _, out _) != 0)
            return Point.Zero;

        return new(left, top);
    }

    /// <summary>Brings back a minimised window.</summary>
    public static void Restore(nint window) => SDL_RestoreWindow(window);

    /// <summary>Lets the window's entry in the task bar flash until the player returns to the window.</summary>
    public static void Flash(nint window)
    {
        const int UntilFocused = 2;
        _ = SDL_FlashWindow(window, UntilFocused);
    }

    /// <summary>Starts to receive events. Call once the window is open. Text input is off at first.</summary>
    public static void Listen()
    {
        SDL_AddEventWatch(&Watch, null);
        TakeText(false);
    }

    public static bool TryNext(out SdlEvent next) => Events.TryDequeue(out next);

    /// <summary>Turns text input on or off. While it is off, an input method gets no keys, and its unfinished text is discarded.</summary>
    public static void TakeText(bool takes)
    {
        if (takes)
            SDL_StartTextInput();
        else
            SDL_StopTextInput();
    }

    /// <summary>Where an input method shows its candidates, in pixels of the window.</summary>
    public static void PlaceCandidates(int x, int y, int width, int height)
    {
        var box = stackalloc int[] { x, y, width, height };
        SDL_SetTextInputRect(box);
    }

    public static string Clipboard
    {
        get
        {
            var text = SDL_GetClipboardText();
            var copy = Marshal.PtrToStringUTF8(text) ?? "";
            SDL_free(text);
            return copy;
        }
        set => _ = SDL_SetClipboardText(value);
    }

    /// <summary>Whether the left mouse button is up according to X11, where SDL can miss a release. Always false on other systems.</summary>
    public static bool IsButtonUp => Driver == "x11" && (SDL_GetGlobalMouseState(null, null) & 1) == 0;

    // The numbers added to e are the offsets of fields in SDL's event structures, which all begin with the type of the event.
    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static int Watch(void* user, byte* e)
    {
        var (x, y) = (*(int*)(e + 20), *(int*)(e + 24));
        switch (*(int*)e)
        {
            case MouseDown when e[16] == 1:
                Events.Enqueue(new(SdlEventKind.Press, x, y));
                break;
            case MouseUp when e[16] == 1:
                Events.Enqueue(new(SdlEventKind.Release, x, y));
                break;
            case MouseMotion:
                Events.Enqueue(new(SdlEventKind.Move, x, y));
                break;
            case MouseWheel:
                Events.Enqueue(new(SdlEventKind.Wheel, Y: *(int*)(e + 20)));
                break;
            case KeyDown:
                var held = *(ushort*)(e + 24);
                var commands = OperatingSystem.IsMacOS() ? CommandKeys : ControlKeys;
                Events.Enqueue(new(SdlEventKind.Key, Key: x, Repeats: e[13] != 0, Command: (held & commands) != 0));
                break;
            case TextInput:
                Events.Enqueue(new(SdlEventKind.Text, Text: TextAt(e + 12)));
                break;
            case TextEditing:
                Events.Enqueue(new(SdlEventKind.Composing, Text: TextAt(e + 12)));
                break;
            case LongTextEditing:
                Events.Enqueue(new(SdlEventKind.Composing, Text: Marshal.PtrToStringUTF8(*(nint*)(e + 16)) ?? ""));
                break;
            case Window when e[12] is 13: // keyboard focus lost
                Events.Enqueue(new(SdlEventKind.Left));
                break;
            case Window when e[12] is 2 or 7: // hidden, minimised
                Events.Enqueue(new(SdlEventKind.Asleep));
                break;
            case Window when e[12] is 1 or 8 or 9: // shown, maximised, restored
                Events.Enqueue(new(SdlEventKind.Awake));
                break;
            case Window when e[12] is 14: // closed
                isClosed = true;
                break;
            case Quit:
                (HasLostDisplay, isClosed) = (!isClosed && OperatingSystem.IsLinux(), false);
                break;
        }

        return 1;
    }

    static string TextAt(byte* text)
    {
        var bytes = new ReadOnlySpan<byte>(text, 32);
        return Encoding.UTF8.GetString(bytes[..Math.Max(0, bytes.IndexOf((byte)0))]);
    }

    [LibraryImport("SDL2")]
    private static partial void SDL_AddEventWatch(delegate* unmanaged[Cdecl]<void*, byte*, int> watch, void* user);

    [LibraryImport("SDL2", StringMarshalling = StringMarshalling.Utf8)]
    private static partial int SDL_SetHint(string name, string value);

    [LibraryImport("SDL2")]
    private static partial nint SDL_GetCurrentVideoDriver();

    [LibraryImport("SDL2")]
    private static partial nint SDL_GetError();

    [LibraryImport("SDL2")]
    private static partial nint SDL_GetPreferredLocales();

    [LibraryImport("SDL2")]
    private static partial nint SDL_CreateRGBSurfaceFrom(
        uint* pixels, int width, int height, int depth, int pitch, uint red, uint green, uint blue, uint alpha);

    [LibraryImport("SDL2")]
    private static partial void SDL_SetWindowIcon(nint window, nint icon);

    [LibraryImport("SDL2")]
    private static partial void SDL_FreeSurface(nint surface);

    [LibraryImport("SDL2")]
    private static partial int SDL_GetWindowBordersSize(nint window, out int top, out int left, out int bottom, out int right);

    [LibraryImport("SDL2")]
    private static partial void SDL_RestoreWindow(nint window);

    [LibraryImport("SDL2")]
    private static partial int SDL_FlashWindow(nint window, int operation);

    [LibraryImport("SDL2")]
    private static partial uint SDL_GetGlobalMouseState(int* x, int* y);

    [LibraryImport("SDL2")]
    private static partial void SDL_StartTextInput();

    [LibraryImport("SDL2")]
    private static partial void SDL_StopTextInput();

    [LibraryImport("SDL2")]
    private static partial void SDL_SetTextInputRect(int* box);

    [LibraryImport("SDL2")]
    private static partial nint SDL_GetClipboardText();

    [LibraryImport("SDL2", StringMarshalling = StringMarshalling.Utf8)]
    private static partial int SDL_SetClipboardText(string text);

    [LibraryImport("SDL2")]
    private static partial void SDL_free(nint memory);

    [LibraryImport("libc", StringMarshalling = StringMarshalling.Utf8)]
    private static partial int setenv(string name, string value, int overwrite);

    [LibraryImport("libc")]
    private static partial int mallopt(int parameter, int value);

    [LibraryImport("libc")]
    private static partial int malloc_trim(nuint kept);
}
