using System.Reflection;

namespace Kestrune;

/// <summary>Starts the client in a running engine.</summary>
public static class ClientGame
{
    /// <summary>The assembly in which layouts look up the classes that they name.</summary>
    public static Assembly Code => typeof(ClientGame).Assembly;

    public static void Begin(Deployment deployment) => Begin(Task.FromResult(deployment));

    /// <summary>Shows the title screen at once, even while the server is still starting.</summary>
    public static void Begin(Task<Deployment> deployment)
    {
        GameStatics.Reset();
        GameUtil.Seed(Game.Setup.Seed);
        Game.Files.Claim();
        Deployment.Coming = deployment;
        Prepare();
        ShowVillage(true);
        Game.Scenes.Load(SceneUtil.TitleScene);
    }

    /// <summary>Shows or hides the picture beside the page, in windows wider than the page.</summary>
    public static void ShowVillage(bool shown) => Game.Around = shown ? Game.Pictures.Find("Home/village") : null;

    /// <summary>Registers what is needed to read and check layouts, also without a running game.</summary>
    public static void Prepare()
    {
        Game.Layouts.Shorthands["alias"] = "UITextMesh.alias";
        Game.Frames.Order(typeof(Player), typeof(NetworkManager), typeof(BinaryLog));
    }
}
