using Engine;
using GameStruct;
using Kestrune;
using Server.Store;
using Newcomer = Server.Rules.Newcomer;

namespace Tests.Client;

public sealed partial class EnteringTests : PlayTest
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
}
