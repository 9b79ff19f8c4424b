using Engine;
using Engine.Storage;
using GameStruct;
using Kestrune;

namespace Tests.Client;

/// <summary>What was played is kept, whatever happens to the disk, the connection or another login.</summary>
public sealed partial class EnteringTests
{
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
}
