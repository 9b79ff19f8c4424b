using Engine;
using Engine.Platform;
using Microsoft.Xna.Framework;
using Microsoft.Xna.Framework.Graphics;
using Game = Engine.Game;

namespace Desktop;

/// <summary>
/// The game's window. It runs the game in steps of 1/60 s at any frame rate, and draws nothing while it is minimised or hidden.
/// </summary>
sealed class NativeWindow : Microsoft.Xna.Framework.Game
{
    /// <summary>The updates a second while the window is minimised or hidden. Few updates with many steps each take less processor time.</summary>
    const int UnseenBitesPerSecond = 4;

    /// <summary>Pictures a second while the player works in another window.</summary>
    const int AsideRate = 30;

    const string Name = "Sardove";

    readonly Options options;
    readonly GameSetup setup;
    readonly Action begin;
    readonly GraphicsDeviceManager graphics;
    readonly Controls controls = new();
    readonly Speaker speaker = new();
    readonly Gallery? gallery;
    readonly Meter? meter;
    readonly Pace pace = new();
    Canvas? canvas;
    long steps;

    public NativeWindow(Options options, GameSetup setup, Action begin)
    {
        (this.options, this.setup, this.begin) = (options, setup, begin);
        gallery = options.Gallery != null ? new(options.Gallery, options.Only) : null;
        meter = options.Measure > 0 ? new(options.Measure) : null;
        graphics = new(this)
        {
            GraphicsProfile = GraphicsProfile.HiDef,
            SynchronizeWithVerticalRetrace = true,
            PreferMultiSampling = false,
            PreferredDepthStencilFormat = DepthFormat.None,
        };
        InactiveSleepTime = TimeSpan.Zero;
        MaxElapsedTime = TimeSpan.FromSeconds(1);
        Window.Title = Name;
        Window.AllowUserResizing = true;
        IsMouseVisible = true;
    }

    /// <summary>Whether the window was opened successfully.</summary>
    public bool IsOpen { get; private set; }

    /// <inheritdoc cref="Canvas.TextureBytes"/>
    public int TextureBytes => canvas?.TextureBytes ?? 0;

    protected override void Initialize()
    {
        Sdl.Listen();
        var display = GraphicsAdapter.DefaultAdapter.CurrentDisplayMode;
        var height = (int)(display.Height * 0.88f);
        var (width, tall) = options.Size ?? (height * 9 / 16, height);
        (graphics.PreferredBackBufferWidth, graphics.PreferredBackBufferHeight) = (width, tall);
        graphics.ApplyChanges();
        base.Initialize();
        IsOpen = true;
        Game.Start(setup);
        if (options.Size == null && !options.IsHidden)
            WindowPlace.Restore(Window, graphics, display);
        ShowIcon(Path.Combine(setup.Assets, "pictures", "icon.png"));
        canvas = new(GraphicsDevice, Path.Combine(setup.Assets, "pictures"));
        begin();
    }

    protected override void Update(GameTime gameTime)
    {
        controls.Read(Window);
        IsFixedTimeStep = gallery?.IsOpen != true;
        var rate = controls.Asleep ? UnseenBitesPerSecond
            : Math.Clamp(Game.PictureRate, 1, IsActive || options.IsHidden ? Pace.StepsPerSecond : AsideRate);
        TargetElapsedTime = TimeSpan.FromSeconds(1.0 / rate);
        for (var due = pace.Take(gameTime.ElapsedGameTime); due > 0 && !Game.Quitting; due--, steps++)
            Game.Step();
        Game.Sounds.Muted = controls.Asleep;
        speaker.Follow(Game.Sounds);
        meter?.Advance();
        ShowReminder();

        if (gallery?.Advance() is { } picture)
        {
            if (picture == "")
                Game.Quit();
            else
                Save(picture);
        }

        if (options.Shot != null && (Game.Quitting || steps >= options.After * Pace.StepsPerSecond))
        {
            Save(options.Shot);
            Game.Quit();
        }

        if (Game.Quitting)
            Exit();
        else if (controls.Asleep)
        {
            SuppressDraw();
            // Sleep until the next update is due: the base class would check the time a thousand times a second.
            Thread.Sleep(TargetElapsedTime);
        }
    }

    protected override void Draw(GameTime gameTime)
    {
        GraphicsDevice.Clear(Color.Black);
        var size = GraphicsDevice.Viewport;
        canvas!.Draw(Game.Paint(), size.Width, size.Height, Game.Around);
    }

    protected override void EndDraw()
    {
        base.EndDraw();
        meter?.Show(Game.Drawing.List.Count);
    }

    protected override void OnExiting(object sender, ExitingEventArgs args)
    {
        if (!Game.Quitting && !options.IsHidden && !Sdl.HasLostDisplay && Game.AskToEnd?.Invoke() == true)
        {
            args.Cancel = true;
            if (controls.Asleep)
                Sdl.Restore(Window.Handle);
            return;
        }

        if (!options.IsHidden && !controls.Asleep)
            WindowPlace.Keep(Window);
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

    /// <summary>Shows a due reminder as the window's title while the player works in another window.</summary>
    void ShowReminder()
    {
        var due = (setup.Platform.Notifications as Reminders)?.TakeDue();
        if (IsActive)
            Window.Title = Name;
        else if (due is { } reminder)
        {
            Window.Title = $"{reminder.Title} - {Name}";
            Sdl.Flash(Window.Handle);
        }
    }

    void ShowIcon(string file)
    {
        if (!File.Exists(file))
            return;

        using var icon = new PictureFile(file);
        var pixels = new uint[icon.Width * icon.Height];
        icon.Read(pixels, premultiplied: false);
        Sdl.SetIcon(Window.Handle, pixels, icon.Width, icon.Height);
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
}
