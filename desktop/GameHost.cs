using System.Globalization;
using System.Text;
using Engine;
using Microsoft.Xna.Framework;
using Microsoft.Xna.Framework.Graphics;
using Game = Engine.Game;

namespace Desktop;

/// <summary>
/// The native window: it drives the game in steps of 1/60 s, however often it shows a picture, and shows none while nobody can see it.
/// </summary>
sealed class GameHost : Microsoft.Xna.Framework.Game
{
    const int StepsPerSecond = 60;

    /// <summary>Unseen, the game is driven in a few larger bites: waking up is what costs.</summary>
    const int UnseenBitesPerSecond = 4;

    /// <summary>Pictures a second while the player works in another window.</summary>
    const int AsideRate = 30;
    const string PlaceFile = "window.txt";

    readonly Options options;
    readonly GameSetup setup;
    readonly Action begin;
    readonly GraphicsDeviceManager graphics;
    readonly Controls controls = new();
    readonly Speaker speaker = new();
    readonly Gallery? gallery;
    Canvas? canvas;
    long steps;

    public GameHost(Options options, GameSetup setup, Action begin)
    {
        (this.options, this.setup, this.begin) = (options, setup, begin);
        gallery = options.Gallery != null ? new(options.Gallery) : null;
        graphics = new(this)
        {
            GraphicsProfile = GraphicsProfile.HiDef,
            SynchronizeWithVerticalRetrace = true,
            PreferMultiSampling = false,
        };
        InactiveSleepTime = TimeSpan.Zero;
        MaxElapsedTime = TimeSpan.FromSeconds(1);
        Window.Title = "Sardove";
        Window.AllowUserResizing = true;
        IsMouseVisible = true;
    }

    protected override void Initialize()
    {
        Sdl.Listen();
        var display = GraphicsAdapter.DefaultAdapter.CurrentDisplayMode;
        var height = (int)(display.Height * 0.88f);
        var (width, tall) = options.Size ?? (height * 9 / 16, height);
        (graphics.PreferredBackBufferWidth, graphics.PreferredBackBufferHeight) = (width, tall);
        graphics.ApplyChanges();
        base.Initialize();
        Game.Start(setup);
        if (options.Size == null && !options.IsHidden)
            RestorePlace(display);
        ShowIcon(Path.Combine(setup.Assets, "pictures", "icon.png"));
        canvas = new(GraphicsDevice, Path.Combine(setup.Assets, "pictures"));
        begin();
    }

    protected override void Update(GameTime gameTime)
    {
        controls.Read(Window);
        IsFixedTimeStep = gallery?.IsOpen != true;
        var rate = controls.Asleep ? UnseenBitesPerSecond
            : Math.Clamp(Game.PictureRate, 1, IsActive || options.IsHidden ? StepsPerSecond : AsideRate);
        TargetElapsedTime = TimeSpan.FromSeconds(1.0 / rate);
        for (var i = 0; i < StepsPerSecond / rate && !Game.Quitting; i++, steps++)
            Game.Step();
        speaker.Follow(Game.Sounds);

        if (gallery?.Advance() is { } picture)
        {
            if (picture == "")
                Game.Quit();
            else
                Save(picture);
        }

        if (options.Shot != null && steps >= options.After * StepsPerSecond)
        {
            Save(options.Shot);
            Game.Quit();
        }

        if (Game.Quitting)
            Exit();
        else if (controls.Asleep)
        {
            SuppressDraw();
            // The base class waits by asking the time a thousand times a second.
            Thread.Sleep(TargetElapsedTime * 0.9);
        }
    }

    protected override void Draw(GameTime gameTime)
    {
        GraphicsDevice.Clear(Color.Black);
        var size = GraphicsDevice.Viewport;
        canvas!.Draw(Game.Paint(), size.Width, size.Height, gameTime.TotalGameTime.Ticks);
    }

    protected override void OnExiting(object sender, ExitingEventArgs args)
    {
        KeepPlace();
        Game.End();
        base.OnExiting(sender, args);
    }

    protected override void Dispose(bool disposing)
    {
        if (disposing)
        {
            canvas?.Dispose();
            speaker.Dispose();
            graphics.Dispose();
        }

        base.Dispose(disposing);
    }

    void ShowIcon(string file)
    {
        if (!File.Exists(file))
            return;

        using var stream = File.OpenRead(file);
        var icon = StbImageSharp.ImageResult.FromStream(stream, StbImageSharp.ColorComponents.RedGreenBlueAlpha);
        Sdl.SetIcon(Window.Handle, icon.Data, icon.Width, icon.Height);
    }

    void Save(string file)
    {
        var size = GraphicsDevice.Viewport;
        using var target = new RenderTarget2D(GraphicsDevice, size.Width, size.Height);
        GraphicsDevice.SetRenderTarget(target);
        Draw(new GameTime());
        GraphicsDevice.SetRenderTarget(null);
        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(file))!);
        using var stream = File.Create(file);
        target.SaveAsPng(stream, size.Width, size.Height);
    }

    void RestorePlace(DisplayMode display)
    {
        var numbers = Encoding.UTF8.GetString(Game.Files.Read(PlaceFile) ?? []).Split(' ');
        if (numbers.Length != 4 || !Array.TrueForAll(numbers, static number => int.TryParse(number, out _)))
            return;

        var place = Array.ConvertAll(numbers, static number => int.Parse(number, CultureInfo.InvariantCulture));
        if (place[2] < 100 || place[3] < 100 || place[2] > display.Width || place[3] > display.Height)
            return;

        (graphics.PreferredBackBufferWidth, graphics.PreferredBackBufferHeight) = (place[2], place[3]);
        graphics.ApplyChanges();
        // A screen that is no longer there would hide the window.
        if (place[0] >= 0 && place[1] >= 0 && place[0] < display.Width - 100 && place[1] < display.Height - 100)
            Window.Position = new(place[0], place[1]);
    }

    void KeepPlace()
    {
        if (!options.IsHidden && !controls.Asleep)
            Game.Files.Write(PlaceFile, Encoding.UTF8.GetBytes(
                $"{Window.Position.X} {Window.Position.Y} {Window.ClientBounds.Width} {Window.ClientBounds.Height}"));
    }
}
