using Engine;
using Engine.Platform;
using Engine.Storage;
using GameStruct;
using Kestrune;
using Server.Store;
using Newcomer = Server.Rules.Newcomer;

namespace Tests.Client;

public sealed class EnteringTests : PlayTest
{
    [Fact]
    public void A_new_player_gets_in_and_finds_everything_again()
    {
        Enter();
        var userNo = Player.Instance.UserNo;
        Player.Instance.UpdateMoney(0, 500);
        Player.Instance.GiveReward(ItemType.GOLD, 0, 1234);
        Wait(2);
        SendPacket.User.ChangeNickNameReq("ringer");
        Until(() => Player.Instance.UserName == "ringer", "the new name");
        Assert.Equal(1, Player.Instance.getAchievementRepeatCount(AchievementDataId.TUTORIAL_CHANGE_USER_NAME));
        var (gold, diamonds) = (Player.Instance.UserProperty.Gold, Player.Instance.UserProperty.Diamond);
        Wait(1.5f);

        Enter();

        Assert.Equal((userNo, "ringer", gold, diamonds), (Player.Instance.UserNo, Player.Instance.UserName,
            Player.Instance.UserProperty.Gold, Player.Instance.UserProperty.Diamond));
        Assert.DoesNotContain(Log, static line => line.StartsWith("error", StringComparison.Ordinal));
    }

    /// <summary>Tests use only the game's own font, without the system's fonts for other scripts.</summary>
    [Fact]
    public void Only_languages_that_can_be_read_are_offered()
    {
        Launch();
        Until(static () => Find("SelectLanguage") != null, "the language");
        Wait(0.1f);
        var offered = Find("SelectLanguage/Panel/Content/Languages")!.Children.Where(static row => row.ActiveSelf);
        Assert.Equal(["English"], offered.Select(static row => row.Name));
    }

    [Fact]
    public void The_rewards_for_yesterdays_ranks_are_paid_today()
    {
        Enter();
        SendPacket.Server.RaidResultReq(1000);
        Wait(0.5f);
        Clock.Now += TimeSpan.FromDays(1);
        Until(static () => Player.Instance.Storage.RaidRankingProp.RewardRank > 0, "the rank");

        var diamonds = Player.Instance.UserProperty.Diamond;
        SendPacket.Server.GetRaidRankingRewardReq(RaidType.PERSONAL);
        Until(() => Player.Instance.Storage.RaidRankingProp.GetReward == 1, "the raid's reward");
        SendPacket.Server.GetDuelRankingRewardReq();
        Until(() => Player.Instance.Storage.RankingProp.GetReward == 1, "the duel's reward");
        Assert.True(Player.Instance.UserProperty.Diamond > diamonds);
    }

    [Fact]
    public void A_date_that_was_wrong_for_a_while_leaves_no_waiting_times()
    {
        Enter();
        Clock.Now += TimeSpan.FromDays(400);
        Wait(12);
        Player.Instance.GiveAttendanceReward();
        var (duels, left) = (Player.Instance.Storage.GetContentQuota(ContentQuotaType.DUEL_FREE_ENTRANCE, 1)!, ContentEntry.Duel.Left());
        Player.Instance.Storage.UpdateContentQuota(ContentQuotaType.DUEL_FREE_ENTRANCE, 1, duels.ChargingTime, 0);
        Player.Instance.DoQuest(AchievementDataId.DAILY_SHOW_ADS, 1);
        Player.Instance.StartTraining(1);
        var gift = Player.Products(IapType.IAP_DAILY_FREE_PACKAGE)[0];
        Player.Instance.Buy(gift);
        Assert.False(Player.Instance.CanBuy(gift));

        Clock.Now -= TimeSpan.FromDays(400);
        Wait(12);
        Assert.Equal(left, ContentEntry.Duel.Left());
        Assert.True(Player.Instance.IsAttendanceAvailable());
        Assert.Equal(0, Player.Instance.getAchievementRepeatCount(AchievementDataId.DAILY_SHOW_ADS));
        Assert.Equal(1, Player.Instance.Storage.GetTraining(1)!.Level);
        Assert.True(Player.Instance.CanBuy(gift));
        Assert.True(Player.Instance.UserProperty.FollowerQuestUpdated < Clock.Now.DateTime);
        Assert.Equal(Clock.Now.Date, Server.Game.World.State.Day);
    }

    [Fact]
    public void Damaged_files_of_the_player_never_keep_the_game_from_starting()
    {
        Enter();
        var (userNo, quests) = (Player.Instance.UserNo, Quests());
        Wait(1.5f);
        Game.End();
        foreach (var file in new[] { "d1", "d5", "actdata12", "actdata28" })
            File.WriteAllBytes(Path.Combine(Data, file), [1, 2, 3, 4, 5, 6, 7]);
        var achievements = Path.Combine(Data, $"actdata{CommonDataType.ACHIEVEMENT:D}");
        File.WriteAllBytes(achievements, File.ReadAllBytes(achievements)[..4000]);
        File.WriteAllText(Path.Combine(Data, "save.json"), "{ \"client_data\": ");

        Enter();

        Assert.Equal((userNo, quests), (Player.Instance.UserNo, Quests()));
        Assert.NotNull(DataGame.Instance.CommonData.GetEquipmentData(1001));

        static int Quests() => DataGame.Instance.CommonData.GetAchievementDatas().Values.Sum(static steps => steps.Count);
    }

    [Fact]
    public void A_player_whose_account_is_lost_on_both_sides_can_begin_again()
    {
        Enter();
        var title = DataText.Instance.GetText("TEXT_INVALID_USER_ID_TITLE");
        Restart(() =>
        {
            Directory.Delete(World, recursive: true);
            File.Delete(Path.Combine(Data, $"d{PropertySyncType.USER:D}"));
        });

        Launch();
        Until(() => Find(title) != null, title);
        Press($"Canvas Top/{title}/BG/Cancel");
        Until(static () => IsPlaying, "the game scene");
        Wait(1.5f);
        Player.Instance.UpdateMoney(4321, 0);
        Enter();
        Assert.True(Player.Instance.UserProperty.Gold >= 4321);
    }

    [Fact]
    public void Tables_that_are_old_or_empty_come_from_the_server_one_after_the_other()
    {
        Enter();
        Game.End();
        var rules = Path.Combine(Data, "actdata5");
        var table = GameUtil.Decompress(File.ReadAllBytes(rules));
        File.WriteAllBytes(rules, GameUtil.Compress(table.Replace("<version>", "<version>9", StringComparison.Ordinal)));
        File.WriteAllBytes(Path.Combine(Data, "actdata12"), []);

        Launch();
        Until(static () => Missing() != "", "the server's versions");
        Assert.Equal("RULE_SERVER CONTENT_QUOTA", Missing());
        Until(static () => Missing() != "RULE_SERVER CONTENT_QUOTA", "the first table");
        Assert.Equal("CONTENT_QUOTA", Missing());
        Until(static () => IsPlaying, "the game scene");

        static string Missing() => string.Join(' ', Enumerable.Range(1, (int)CommonDataType.COUNT).Select(static number => (CommonDataType)number)
            .Where(static type => DataGame.Instance?.GetCommonDataInfo(type) is { ServerVersion: > 0 } info && !info.IsMatched()));
    }

    [Theory]
    [InlineData("ringer", false)]
    [InlineData("ringer", true)]
    [InlineData("knight", false)]
    public void A_hero_whom_the_server_has_lost_comes_back_from_this_machine(string name, bool isTaken)
    {
        Enter();
        SendPacket.User.ChangeNickNameReq(name);
        Player.Instance.UpdateMoney(4321, 0);
        Wait(1.5f);
        var (id, gold) = (DataGame.Instance.ClientStoredData.Guid, Player.Instance.UserProperty.Gold);
        var shown = isTaken ? GameLogic.Unnamed : Player.Instance.UserName;
        var lost = new Account(Player.Instance.UserNo, Player.Instance.Storage);
        Game.End();
        AtServer(() =>
        {
            Server.Game.World.Accounts.Delete(lost);
            if (isTaken)
                Server.Game.World.Accounts.Create(Newcomer.Make(name, Server.Game.World.Now));
        });

        Enter();
        Assert.True(Player.Instance.UserProperty.Gold >= gold);
        Assert.Equal(Player.Instance.UserName, Server.Game.World.PlayerOf(Player.Instance.UserNo)!.Account.User.UserName);
        // A refusal of this name does not concern the account.
        SendPacket.User.ChangeNickNameReq("");
        Wait(12);
        Assert.Empty(Find("Canvas Last")!.Children);
        Enter();

        Assert.Equal((id, shown), (DataGame.Instance.ClientStoredData.Guid, Player.Instance.UserName));
        Assert.True(Player.Instance.UserProperty.Gold >= gold);
    }

    sealed class FullDisk(string folder) : DataFiles(folder)
    {
        public bool IsFull { get; set; } = true;

        public override bool Write(string name, ReadOnlySpan<byte> data) => !IsFull && base.Write(name, data);
    }

    [Fact]
    public void A_full_disk_costs_neither_the_account_nor_the_game()
    {
        Enter();
        var userNo = Player.Instance.UserNo;
        Wait(1.5f);

        Enter(new FullDisk(Data));
        Player.Instance.UpdateMoney(77, 0);
        Wait(1.5f);
        var title = DataText.Instance.GetText("UI_TEXT_LOCAL_DATA_SAVE_ERROR_TITLE");
        Assert.NotNull(Find(title));
        Enter();
        Assert.Equal(userNo, Player.Instance.UserNo);

        Directory.Delete(Data, recursive: true);
        Launch(new FullDisk(Data));
        Until(static () => Find("SelectLanguage") != null, "the language");
        Press("SelectLanguage/Panel/Content/Confirm");
        Until(() => Find(title) != null, title);
    }

    [Fact]
    public void Changes_are_saved_as_soon_as_a_full_disk_has_room_again()
    {
        var disk = new FullDisk(Data) { IsFull = false, WaitsForDisk = false };
        Enter(disk);
        disk.IsFull = true;
        Player.Instance.Storage.AddPet(new() { DataId = 3, Level = 2 });
        Wait(1.5f);
        disk.IsFull = false;
        Wait(1.5f);

        Enter();

        Assert.Equal((short)2, Player.Instance.Storage.GetPet(3)!.Level);
    }

    [Fact]
    public void The_latest_changes_are_saved_when_the_game_or_the_connection_ends()
    {
        Enter();
        Player.Instance.DoQuest(AchievementDataId.REPEAT_LEAGUE_MATCH_WIN, 1);
        Wait(12);
        var (gold, steps) = (Player.Instance.UserProperty.Gold, Player.Instance.getAchievementRepeatCount(AchievementDataId.REPEAT_LEAGUE_MATCH_WIN));
        Player.Instance.UpdateMoney(100, 0);
        Player.Instance.DoQuest(AchievementDataId.REPEAT_LEAGUE_MATCH_WIN, 1);
        Enter();
        Assert.True(Player.Instance.UserProperty.Gold >= gold + 100);
        Assert.Equal(steps + 1, Player.Instance.getAchievementRepeatCount(AchievementDataId.REPEAT_LEAGUE_MATCH_WIN));

        Wait(1.5f);
        gold = Player.Instance.UserProperty.Gold;
        var userNo = Player.Instance.UserNo;
        Player.Instance.UpdateMoney(100, 0);
        Server.Run($"kick {userNo}", static _ => { });
        Until(static () => Game.Time.Scale == 0, "the end of the line");
        var kept = new PropertyStorage(true);
        Assert.True(BinaryLog.Instance.load(kept, PropertySyncType.USER));
        Assert.True(kept.UserProp.Gold >= gold + 100);
    }

    [Fact]
    public async Task What_was_played_elsewhere_since_the_connection_was_lost_is_not_overwritten()
    {
        Enter();
        Wait(1.5f);
        var question = DataText.Instance.GetText("TEXT_USERDATA_LOAD_TITLE");
        // The machine sleeps, and another one takes over the login.
        Clock.Now += TimeSpan.FromMinutes(1);
        AtServer(static () => { });
        using (var other = await Invite(id: DataGame.Instance.ClientStoredData.Guid))
        {
            other.State.UserProp.LastUpdated = Clock.Now.UtcDateTime;
            other.Send(new PropertySyncReqPacket { Storage = other.State });
            Step();
        }

        Clock.Now += TimeSpan.FromMinutes(1);
        Until(static () => Game.Time.Scale == 0, "the end of the line");
        Launch();
        Until(() => Find(question) != null, question);
    }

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

    [Fact]
    public void The_player_is_asked_before_a_newer_copy_is_loaded_from_the_server_unless_it_is_forced()
    {
        Enter();
        var userNo = Player.Instance.UserNo;
        Player.Instance.UpdateMoney(4321, 0);
        Server.Run("mute true", static _ => { });
        SendPacket.User.ChangeNickNameReq("ringer");
        Wait(1.5f);
        Game.End();
        Server.Run("mute false", static _ => { });
        Server.Run($"force {userNo}", static _ => { });
        Enter();
        Assert.True(Player.Instance.UserProperty.Gold < 4321);

        Wait(1.5f);
        Assert.NotEqual("ringer", Player.Instance.UserName);
        Game.End();
        Server.Run($"renew {userNo}", static _ => { });
        Launch();
        Until(static () => Find("Canvas Top")?.Children.Count > 0, "the question");
        Assert.False(Player.Instance.ConnectSuccessReceived);
        Press($"Canvas Top/{Find("Canvas Top")!.Children[0].Name}/BG/OK");
        Until(static () => IsPlaying, "the game scene");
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
