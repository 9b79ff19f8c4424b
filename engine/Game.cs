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
/// The game that runs in this process. <see cref="Start"/> replaces its whole state, so that each test begins with a
/// fresh game; <see cref="Step"/> runs one frame. The window, tests and benchmarks all drive it through these two.
/// </summary>
public static class Game
{
    /// <summary>The setup passed to <see cref="Start"/>.</summary>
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

    /// <summary>The random numbers of the game: the setup's own generator, or one with the setup's seed.</summary>
    public static Random Random { get; private set; } = new(1);

    internal static List<HitBox> HitBoxes { get; private set; } = [];

    static readonly ConcurrentQueue<Action> Posted = new();

    const int UsualPictureRate = 60;

    /// <summary>The frame rate at which the window draws; the game itself always runs 60 steps a second.</summary>
    public static int PictureRate { get; set; } = UsualPictureRate;

    /// <summary>The picture that fills the window beside the page when their proportions differ; null leaves that area black.</summary>
    public static Sprite? Around { get; set; }

    /// <summary>True after <see cref="Quit"/>; the caller of <see cref="Step"/> should then stop.</summary>
    public static bool Quitting { get; private set; }

    /// <summary>
    /// Called when the player closes the window: asks whether to quit. Returns false if the question can't be shown or is already open.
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

    /// <summary>Runs one frame of 1/60 s.</summary>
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

    /// <summary>Builds the draw list of the current state. Only needed for frames that are shown.</summary>
    public static DrawList Paint()
    {
        Layout.Run();
        Drawing.Paint();
        return Drawing.List;
    }

    /// <summary>Sets <see cref="Quitting"/>; the current frame still finishes.</summary>
    public static void Quit() => Quitting = true;

    /// <summary>Destroys all scenes and waits until the save file is written.</summary>
    public static void End()
    {
        Ending?.Invoke();
        Scenes.End();
        Store.Finish();
        Files.Dispose();
    }

    /// <summary>Runs work on the game's thread at the beginning of the next frame. Can be called from any thread.</summary>
    public static void Post(Action work) => Posted.Enqueue(work);

    public static void Log(string line) => Setup.Log(line);

    // The game's own fonts; where the folder has none, the system's fonts are used.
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
    /// Exception filter for callbacks. Logs the exception and returns true, so that the rest of the
    /// frame goes on; in strict mode, as in tests, returns false, so that the exception is thrown.
    /// </summary>
    internal static bool Survives(Exception e)
    {
        if (Setup.Strict)
            return false;

        Setup.Log($"error: {e}");
        return true;
    }
}
