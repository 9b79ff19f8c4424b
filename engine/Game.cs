using System.Collections.Concurrent;
using Engine.Assets;
using Engine.Drawing;
using Engine.Input;
using Engine.Layouts;
using Engine.Objects;
using Engine.Platform;
using Engine.Rigs;
using Engine.Scenes;
using Engine.Sound;
using Engine.Storage;
using Engine.Text;
using Engine.Time;
using Engine.Tweens;
using Engine.Ui;

namespace Engine;

/// <summary>
/// The one running game of this process. <see cref="Start"/> makes all of it anew, so that a test has a fresh game at once;
/// <see cref="Step"/> is one frame. A window, a test and a benchmark drive it in the same way.
/// </summary>
public static class Game
{
    /// <summary>What the game is given from outside.</summary>
    public static GameSetup Setup { get; private set; } = new();
    public static PlatformServices Platform => Setup.Platform;
    public static GameTime Time { get; private set; } = new();
    public static Frames Frames { get; private set; } = new();
    public static Routines Routines { get; private set; } = new();
    public static SceneList Scenes { get; private set; } = new();
    public static LayoutPass Layout { get; private set; } = new();
    public static LayoutLibrary Layouts { get; private set; } = new();
    public static Pictures Pictures { get; private set; } = new();
    public static Fonts Fonts { get; private set; } = new();
    public static InputFeed Input { get; private set; } = new();
    public static RigLibrary Rigs { get; private set; } = new("");
    public static AssetStore Assets { get; private set; } = new();
    public static TweenList Tweens { get; private set; } = new();
    public static SoundList Sounds { get; private set; } = new();
    public static DataFiles Files { get; private set; } = new("data");
    public static SaveStore Store { get; private set; } = new(Files);
    public static Painter Drawing { get; private set; } = new();

    /// <summary>All chance of the game, as the setup gives or seeds it.</summary>
    public static Random Random { get; private set; } = new(1);

    internal static List<HitBox> HitBoxes { get; private set; } = [];

    static readonly ConcurrentQueue<Action> Posted = new();

    const int UsualPictureRate = 60;

    /// <summary>Pictures a second that are worth showing; the game's steps don't depend on it.</summary>
    public static int PictureRate { get; set; } = UsualPictureRate;

    /// <summary>What a window of another shape shows beside the page; null leaves it black.</summary>
    public static Sprite? Around { get; set; }

    /// <summary>True once the game has asked to end; whoever drives it stops then.</summary>
    public static bool Quitting { get; private set; }

    /// <summary>
    /// Asks the player whether to end, for a window that is being closed. False where the question can't be shown or stands already.
    /// </summary>
    public static Func<bool>? AskToEnd { get; set; }

    public static event Action? Ending;

    public static void Start(GameSetup setup)
    {
        Setup = setup;
        Posted.Clear();
        Time = new();
        Frames = new();
        Routines = new();
        Scenes = new();
        Layout = new();
        Layouts = new();
        Pictures = Pictures.Read(Path.Combine(setup.Assets, "pictures"));
        Rigs = new(Path.Combine(setup.Content, "rigs"));
        Fonts = new(OwnFaces(Path.Combine(setup.Assets, "fonts")), setup.SystemFonts);
        Input = new();
        Drawing = new();
        Tweens = new();
        HitBoxes = [];
        Sounds = new();
        Files = setup.Files ?? new DataFiles(setup.Data);
        Store = new(Files);
        Random = setup.Random ?? new(setup.Seed);
        (PictureRate, Around, Quitting) = (UsualPictureRate, null, false);
        (Ending, AskToEnd) = (null, null);
        Layouts.Read(Path.Combine(setup.Content, "layouts"));
        Layouts.Read(Path.Combine(setup.Content, "scenes"), "scenes/");
        Assets = AssetStore.Read(setup.Content, setup.Assets);
    }

    /// <summary>One frame of 1/60 s: the order of all that happens in it.</summary>
    public static void Step()
    {
        Time.Advance();
        RunQueued();
        Assets.Advance();
        Scenes.Advance();
        Input.Hand();
        Frames.Start();
        while (Time.TakeFixedStep())
            Frames.FixedStep();
        Frames.Frame();
        Routines.Resume();
        Tweens.Advance();
        Frames.LateFrame();
        Sounds.Advance();
        Frames.EndDue();
        Layout.Run();
    }

    /// <summary>Lists what is to be seen now. Only as often as somebody looks.</summary>
    public static DrawList Paint()
    {
        Layout.Run();
        Drawing.Paint();
        return Drawing.List;
    }

    /// <summary>Asks for the end; the frame goes on to its end first.</summary>
    public static void Quit() => Quitting = true;

    /// <summary>Ends all scenes, each object with its last moment.</summary>
    public static void End()
    {
        Ending?.Invoke();
        Scenes.End();
        Store.Finish();
        Files.Dispose();
    }

    /// <summary>Hands work from any thread to the game's own, at the beginning of its next frame.</summary>
    public static void Post(Action work) => Posted.Enqueue(work);

    public static void Log(string line) => Setup.Log(line);

    // Without a face of its own the game takes the system's.
    static List<Typeface> OwnFaces(string folder)
    {
        var faces = new List<Typeface>();
        var files = Directory.Exists(folder) ? Directory.GetFiles(folder, "*.ttf") : [];
        foreach (var file in files.Order(StringComparer.Ordinal))
        {
            try
            {
                faces.Add(new(Path.GetFileName(file), file));
            }
            catch (Exception e) when (e is IOException or InvalidDataException)
            {
                Log($"error: {file}: {e.Message}");
            }
        }

        return faces;
    }

    static void RunQueued()
    {
        for (var left = Posted.Count; left > 0 && Posted.TryDequeue(out var work); left--)
        {
            try
            {
                work();
            }
            catch (Exception e) when (Survives(e))
            {
            }
        }
    }

    /// <summary>
    /// Reports a failure inside one object's moment. In play the rest of the frame goes on; a test wants to know and stops.
    /// </summary>
    internal static bool Survives(Exception e)
    {
        if (Setup.Strict)
            return false;

        Setup.Log($"error: {e}");
        return true;
    }
}
