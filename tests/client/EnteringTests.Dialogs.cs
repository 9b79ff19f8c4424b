using Engine;
using Engine.Platform;
using Engine.Storage;
using GameStruct;
using Kestrune;

namespace Tests.Client;

/// <summary>Dialogs about the server, the connection and a second start.</summary>
public sealed partial class EnteringTests
{
    [Theory]
    [InlineData("maintenance true", "TEXT_SERVER_MAINTENANCE_TITLE")]
    [InlineData("refuse VERSION_REQ QA_MODE", "TEXT_NONE_CONNECTED_SERVER_TITLE")]
    [InlineData("refuse VERSION_REQ DB_ERROR", "TEXT_LOGIN_FAIL_TITLE")]
    [InlineData("refuse CREATE_USER_REQ ERROR", "TEXT_LOGIN_FAIL_TITLE")]
    [InlineData("refuse CONNECT_REQ DB_ERROR", "TEXT_LOGIN_FAIL_TITLE")]
    public void A_server_that_refuses_says_so_in_a_dialog(string command, string alias)
    {
        Server.Run(command, static _ => { });
        Launch();
        Until(static () => Find("SelectLanguage") != null, "the language");
        Press("SelectLanguage/Panel/Content/Confirm");

        var title = DataText.Instance.GetText(alias);
        Until(() => Find($"Canvas Last/{title}") != null, title);
        Wait(0.1f);
        Game.Input.Back();
        Wait(0.1f);
        Assert.True(Game.Quitting);
    }

    [Fact]
    public void An_announcement_that_arrives_while_the_game_loads_is_shown_in_the_game()
    {
        Enter();
        Launch();
        Until(static () => Game.Scenes.Active.Name == SceneUtil.LoadingScene, "the loading scene");
        Server.Run("announce 5", static _ => { });
        Until(static () => IsPlaying, "the game scene");
        Wait(0.1f);
        Assert.NotNull(Find($"Canvas Top/{DataText.Instance.GetText("TEXT_SERVER_MAINTENANCE_TITLE")}"));
    }

    [Fact]
    public void If_the_local_server_does_not_start_the_game_shows_the_reason_and_the_folder()
    {
        Launch();
        Deployment.Coming = Task.FromResult(new Deployment { Trouble = ServerTrouble.Access, World = Path.Combine(Data, "world") });

        Until(static () => Find("Canvas Last")?.Children.Count > 0, "the dialog");
        var told = Shown($"Canvas Last/{DataText.Instance.GetText("TEXT_SERVER_TROUBLE_TITLE")}/BG/Content");
        Assert.StartsWith(DataText.Instance.GetText("TEXT_SERVER_TROUBLE_ACCESS"), told, StringComparison.Ordinal);
        Assert.Contains(Path.Combine(Data, "world"), told, StringComparison.Ordinal);
    }

    [Fact]
    public void An_address_that_no_program_opens_is_copied_to_the_clipboard()
    {
        Server.Run("maintenance true", static _ => { });
        Launch();
        ((LinkLog)Game.Platform.Links).HasNoProgram = true;
        Until(static () => Find("SelectLanguage") != null, "the language");
        Press("SelectLanguage/Panel/Content/Confirm");
        Until(static () => Find("Canvas Last")!.Children.Count > 0, "the dialog");
        Press($"Canvas Last/{DataText.Instance.GetText("TEXT_SERVER_MAINTENANCE_TITLE")}/BG/OK");

        Assert.False(Game.Quitting);
        var title = DataText.Instance.GetText("TEXT_NO_PROGRAM_TITLE");
        Assert.Contains(Game.Input.Clipboard, Shown($"Canvas Last/{title}/BG/Content"), StringComparison.Ordinal);
        Press($"Canvas Last/{title}/BG/OK");
        Assert.True(Game.Quitting);
    }

    [Fact]
    public void A_second_start_says_that_the_game_is_open_and_changes_nothing()
    {
        Enter();
        var title = DataText.Instance.GetText("TEXT_ALREADY_OPEN_TITLE");
        Game.End();
        using var first = new DataFiles(Data);
        first.Claim();
        var before = Saved();

        Launch();
        Until(() => Find(title) != null, title);
        Game.End();
        Assert.Equal(before, Saved());

        first.Dispose();
        Enter();

        string Saved() => string.Join('\n', Directory.GetFiles(Data).Order().Select(static file => $"{file} {File.GetLastWriteTimeUtc(file).Ticks}"));
    }

    [Theory]
    [InlineData("Loading")]
    [InlineData("Main")]
    public void A_lost_connection_ends_in_one_dialog_and_escape_ends_the_game(string scene)
    {
        Launch();
        Until(static () => Find("SelectLanguage") != null, "the language");
        Press("SelectLanguage/Panel/Content/Confirm");
        Until(() => Game.Scenes.Active.Name == scene, scene);
        Server.Run($"kick {Player.Instance.UserNo}", static _ => { });
        Until(static () => Game.Time.Scale == 0, "the end of the line");
        Until(static () => Game.Scenes.Active.Name == "Main", "the game scene");
        Wait(1);

        var title = DataText.Instance.GetText("TEXT_NONE_CONNECTED_SERVER_TITLE");
        Assert.Equal([title], Find("Canvas Last")!.Children.Select(static dialog => dialog.Name));
        Assert.Equal(1, Find($"Canvas Last/{title}/BG")!.LocalScale.X);
        Assert.Equal("Cancel", Game.Input.Hit(PlaceOf($"Canvas Last/{title}/BG/Cancel"), out _)?.Parent?.Name);
        Assert.False(Game.Quitting);
        Game.Input.Back();
        Wait(0.1f);
        Assert.True(Game.Quitting);
    }

    [Fact]
    public void Escape_at_the_moment_when_the_connection_is_lost_ends_the_game()
    {
        Enter();
        Server.Run($"kick {Player.Instance.UserNo}", static _ => { });
        Until(static () =>
        {
            Game.Input.Back();
            return Game.Time.Scale == 0;
        }, "the end of the line");
        Wait(0.1f);
        Assert.True(Game.Quitting);
    }
}
