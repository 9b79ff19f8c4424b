using System.Globalization;
using System.Text;
using Microsoft.Xna.Framework;
using Microsoft.Xna.Framework.Graphics;
using Game = Engine.Game;

namespace Desktop;

/// <summary>Keeps where the window stood and how large it was until the next start.</summary>
static class WindowPlace
{
    const string File = "window.txt";

    public static void Keep(GameWindow window)
    {
        var corner = window.Position - Sdl.TitleSize(window.Handle);
        Game.Files.Write(File, Encoding.UTF8.GetBytes($"{corner.X} {corner.Y} {window.ClientBounds.Width} {window.ClientBounds.Height}"));
    }

    public static void Restore(GameWindow window, GraphicsDeviceManager graphics, DisplayMode display)
    {
        var numbers = Encoding.UTF8.GetString(Game.Files.Read(File) ?? []).Split(' ').Take(4).ToArray();
        if (numbers.Length != 4 || !Array.TrueForAll(numbers, static number => int.TryParse(number, out _)))
            return;

        var place = Array.ConvertAll(numbers, static number => int.Parse(number, CultureInfo.InvariantCulture));
        if (place[2] < 100 || place[3] < 100 || place[2] > display.Width || place[3] > display.Height)
            return;

        (graphics.PreferredBackBufferWidth, graphics.PreferredBackBufferHeight) = (place[2], place[3]);
        graphics.ApplyChanges();
        // A screen that is no longer there would hide the window.
        if (place[0] >= 0 && place[1] >= 0 && place[0] < display.Width - 100 && place[1] < display.Height - 100)
            window.Position = new(place[0], place[1]);
    }
}
