using GameStruct;
using Server.Rules;
using Server.Store;

namespace Tests.Server;

/// <summary>Rankings, duels, raids and the tower, with their rewards.</summary>
public sealed class ContestTests() : ServerTest(
    ("league", ["data_id=1 starting_rank=50", "data_id=2 starting_rank=150"]),
    ("pvp_data", ["league_id=1 reward_diamond=30", "league_id=2 reward_diamond=60"]),
    ("battle_contents", ["contents_type=LEAGUE boss_no=200 boss_rank=1 hp_boss_no_exponent=2 damage_boss_no_exponent=1.5"]),
    ("skill_transcendence", ["skill_id=5 level=0 max_enhancement_level=10"]),
    ("dummy_name", [.. Enumerable.Range(1, 200).Select(static i => $"name=Rival{i} code=CH")]),
    ("dummy_info", [.. Enumerable.Range(1, 200).Select(static i => $"e_w={1000 + i} e_s={2000 + i} e_a={4000 + i} s_2=5 pet=3 head=2")]),
    ("duel_ranking_reward", ["rank=1 reward_type=DIAMOND reward_value=900", "rank=50 reward_type=DIAMOND reward_value=100"]),
    ("raid_challenge_reward",
    [
        "enable=y damage=100 reward_type=DIAMOND reward_value=10", "enable=y damage=1000 reward_type=DIAMOND reward_value=20",
    ]),
    ("raid_ranking_reward", ["type=PERSONAL rank=1 reward_type=DIAMOND reward_value=700", "type=GUILD rank=1 reward_type=DIAMOND reward_value=800"]),
    ("content_quota",
    [
        "type=DUEL_FREE_ENTRANCE available=y sub_type=1 hour=5 charging_value=2",
        "type=RAID_FREE_ENTRANCE available=y sub_type=1 charging_value=3",
        "type=TOWER_FREE_ENTRANCE available=y sub_type=1 charging_value=3",
    ]),
    ("dimension_tower", ["region_id=2 available=y reward_type=GROCERY reward_data_id=9 reward_value=3"]))
{
    [Fact]
    public void Forty_simulated_players_are_ranked_from_the_first_day()
    {
        var player = Join();
        var stages = Ask<StageRankingSuccessResPacket>(player, new StageRankingReqPacket());
        Assert.InRange(stages.Ranking.Count, 35, 41);
        Assert.Equal(stages.Ranking.Count - 1, stages.MyRank);
        Assert.Equal(("Rival200", 200, 3), (stages.Ranking[0].UserName, stages.Ranking[0].MaxStageNo, stages.Ranking[0].PetId));
        Assert.Equal(stages.Ranking.Select(static user => user.MaxStageNo).OrderDescending(), stages.Ranking.Select(static user => user.MaxStageNo));

        var powers = Ask<BattlePowerRankingSuccessResPacket>(player, new BattlePowerRankingReqPacket());
        Assert.Equal((0, "Rival200"), (powers.MyRank, powers.Ranking[0].UserName));
        Assert.Equal("Rival200", Ask<DuelRankingSuccessResPacket>(player, new DuelRankingReqPacket()).Ranking[0].UserName);
        Assert.Equal("Rival200", Ask<RaidRankingSuccessResPacket>(player, new RaidRankingReqPacket()).Ranking[0].UserName);

        var rival = Ask<RequestLeagueBattleSuccessResPacket>(player, new RequestLeagueBattleReqPacket()).TargetPropertyStorage;
        var stage = rival.UserProp.MaxStageNo;
        var gear = Snapshots.RowsOf(rival.EquipmentList).Cast<EquipmentProperty>().Select(static piece => piece.DataId);
        Assert.Equal([1000 + stage, 2000 + stage, 4000 + stage], gear.Order());
        Assert.Equal([0, 5, 0, 0, 0], rival.GetActionSkillDeck(0)!.SkillIdList);
        Assert.All(typeof(PropertyStorage).GetFields(), field => Assert.NotNull(field.GetValue(rival)));

        player.Account.User.MaxStageNo = 200;
        World.Accounts.Save(player.Account);
        Assert.Equal(1, World.Accounts.RankOf(Ranking.Stage, player.Account.UserNo));
    }

    [Fact]
    public void Whoever_wins_a_duel_takes_the_place_of_the_beaten()
    {
        var (weak, strong) = (Join("Weak"), Join("Strong"));
        var (from, to) = (Rank(strong), Rank(weak));
        Assert.Equal(from, to + 1);
        var offered = Ask<SearchDuelTargetSuccessResPacket>(strong, new SearchDuelTargetReqPacket()).TargetList;
        Assert.Equal(5, offered.Count);
        Assert.All(offered, target => Assert.True(target.Rank < from));

        var begun = Ask(strong, new RequestDuelReqPacket { TargetUserNo = weak.Account.UserNo });
        Assert.Equal(1, ((ConnectContentQuotaNotifyPacket)begun[0]).QuotaList.Single().Value);
        Assert.Equal(PROTOCOL.REQUEST_DUEL_RES, begun[1]);
        Assert.Equal("Weak", ((RequestLeagueBattleSuccessResPacket)begun[2]).TargetPropertyStorage.UserName);

        var won = new FinishDuelReqPacket { WinnerUserNo = strong.Account.UserNo, LoserUserNo = weak.Account.UserNo };
        var result = Ask<FinishDuelSuccessResPacket>(strong, won);
        Assert.Equal((to, 30), (result.CurrentRank, result.RewardDiamond));
        Assert.Equal(("Strong", from), (Told<FinishDuelNotifyPacket>(weak).ChallengerName, Rank(weak)));
        Assert.Equal(PACKET_RESULT.INVALID_PARAMETER, Ask<FinishDuelFailResPacket>(strong, won).Result);
    }

    [Fact]
    public void A_duel_needs_an_opponent_of_higher_rank_and_must_end_in_time()
    {
        var (above, player) = (Join("Above"), Join("Player"));
        Assert.Equal(PACKET_RESULT.REQUEST_DUEL_FAIL_NO_USER, Refusal(player, player));
        Assert.Equal(PACKET_RESULT.REQUEST_DUEL_FAIL_LOWER_RANK, Refusal(above, player));

        var lost = new FinishDuelReqPacket { WinnerUserNo = above.Account.UserNo, LoserUserNo = player.Account.UserNo };
        Assert.IsType<FinishDuelFailResPacket>(Assert.Single(Ask(player, lost)));
        Ask(player, new RequestDuelReqPacket { TargetUserNo = above.Account.UserNo });
        Clock.Now += TimeSpan.FromMinutes(6);
        Assert.IsType<FinishDuelFailResPacket>(Assert.Single(Ask(player, lost)));
    }

    [Fact]
    public void Each_duel_takes_a_free_entry_and_entries_are_refilled_at_their_hour()
    {
        var (above, player) = (Join("Above"), Join("Player"));
        var duel = new RequestDuelReqPacket { TargetUserNo = above.Account.UserNo };
        Assert.Equal([1, 0], [Left(), Left()]);
        Clock.Now += TimeSpan.FromHours(16.9);
        Assert.Equal(PACKET_RESULT.ERROR, Refusal(player, above));
        Clock.Now += TimeSpan.FromHours(0.2);
        Assert.Equal(1, Left());
        // The server has also stored the time of the refill, so that the client does not refill the entries again.
        Assert.Equal(World.Now.Date.AddHours(5), player.Account.State.GetContentQuota(ContentQuotaType.DUEL_FREE_ENTRANCE, 1)!.ChargingTime);

        int Left() => Ask<ConnectContentQuotaNotifyPacket>(player, duel).QuotaList.Single().Value;
    }

    [Fact]
    public void Players_without_a_hero_are_never_chosen_as_opponents()
    {
        var (target, player) = (Join("Target"), Join());
        target.Account.State.HeroList.Clear();
        Assert.Equal(PACKET_RESULT.REQUEST_DUEL_FAIL_NO_USER, Refusal(player, target));
    }

    [Fact]
    public void The_end_of_a_day_turns_ranks_into_rewards_that_are_taken_once()
    {
        var player = Join();
        Assert.Equal(20, Ask<RaidResultSuccessResPacket>(player, new RaidResultReqPacket { Damage = 1e9 }).RewardDiamond);
        Assert.Equal(0, Ask<RaidResultSuccessResPacket>(player, new RaidResultReqPacket { Damage = 99 }).RewardDiamond);
        Assert.Equal(1e9, Ask<RaidRankingSuccessResPacket>(player, new RaidRankingReqPacket()).Ranking[0].MaxDamage);
        Assert.Equal(PACKET_RESULT.INVALID_PARAMETER,
            Ask<RaidResultFailResPacket>(player, new RaidResultReqPacket { Damage = double.PositiveInfinity }).Result);
        Assert.Equal(PACKET_RESULT.RANKING_REWARD_FAIL_NO_REWARD,
            Ask<GetDuelRankingRewardFailResPacket>(player, new GetDuelRankingRewardReqPacket()).Result);

        Game.Tick();
        Assert.Empty(player.TakeOutbox());
        Clock.Now += TimeSpan.FromDays(1);
        Game.Tick();
        Game.Tick();
        var record = Told<ConnectRaidRankingNotifyPacket>(player).RaidRankingProp;
        Assert.Equal((1, (byte)0, 0.0, 1e9 + 99), (record.RewardRank, record.GetReward, record.MaxDamage, record.TotalDamage));

        Assert.Equal(100, Ask<GetDuelRankingRewardSuccessResPacket>(player, new GetDuelRankingRewardReqPacket()).Reward.Value);
        Assert.Equal(PACKET_RESULT.RANKING_REWARD_FAIL_ALREADY_GET_REWARD,
            Ask<GetDuelRankingRewardFailResPacket>(player, new GetDuelRankingRewardReqPacket()).Result);
        var raid = new GetRaidRankingRewardReqPacket { RaidType = (byte)RaidType.PERSONAL };
        Assert.Equal(700, Ask<GetRaidRankingRewardSuccessResPacket>(player, raid).Reward.Value);
        Assert.Equal(PACKET_RESULT.RANKING_REWARD_FAIL_ALREADY_GET_REWARD, Ask<GetRaidRankingRewardFailResPacket>(player, raid).Result);
        raid.RaidType = (byte)RaidType.GUILD;
        Assert.Equal(PACKET_RESULT.RANKING_REWARD_FAIL_NO_REWARD, Ask<GetRaidRankingRewardFailResPacket>(player, raid).Result);
    }

    [Fact]
    public void The_end_of_a_day_reads_no_accounts_and_players_who_were_away_find_its_rewards_at_their_next_login()
    {
        var others = Enumerable.Range(0, 100).Select(_ => Register()).ToList();
        for (var i = 0; i < others.Count; i++)
        {
            var other = Login(others[i]);
            Ask(other, new BuyLotteryTicketsReqPacket { LotteryNumbers = 1 + i % 20 });
            Game.Leave(other);
        }

        var id = Register();
        var player = Login(id);
        Ask(player, new RaidResultReqPacket { Damage = 1e9 });
        Game.Leave(player);
        var reading = Allocated(() => World.Accounts.FindById(id));
        Clock.Now += TimeSpan.FromDays(1);
        Assert.InRange(Allocated(Game.Tick), 0, reading);

        var early = Login(others[0]);
        Assert.DoesNotContain(Ask<RaidRankingSuccessResPacket>(early, new RaidRankingReqPacket()).Ranking, user => user.MaxDamage == 1e9);
        player = Login(id);
        var record = player.Account.State.RaidRankingProp;
        Assert.Equal((1, 0.0, Rank(player)), (record.RewardRank, record.MaxDamage, player.Account.State.RankingProp.RewardRank));
        var raid = new GetRaidRankingRewardReqPacket { RaidType = (byte)RaidType.PERSONAL };
        Assert.Equal(700, Ask<GetRaidRankingRewardSuccessResPacket>(player, raid).Reward.Value);

        Game.Leave(player);
        Assert.Equal(PACKET_RESULT.RANKING_REWARD_FAIL_ALREADY_GET_REWARD, Ask<GetRaidRankingRewardFailResPacket>(Login(id), raid).Result);
    }

    [Theory]
    [InlineData(2, 29, 6.0)]
    [InlineData(2, 5, 0.0)]
    [InlineData(2, -1, null)]
    [InlineData(2, 101, null)]
    [InlineData(1, 29, null)]
    public void The_tower_pays_for_every_ten_kills_on_a_floor_that_exists(int region, long score, double? expected)
    {
        var answer = Assert.Single(Ask(Join(), new TowerResultReqPacket { RegionId = region, Score = score }));
        Assert.Equal(expected, (answer as TowerResultResPacket?)?.Reward.Value);
    }

    [Fact]
    public void Nobody_is_paid_for_more_fights_than_a_day_allows()
    {
        var (player, other) = (Join(), Join());
        object[] ends = [new RaidResultReqPacket { Damage = 500 }, new TowerResultReqPacket { RegionId = 2, Score = 10 }];
        foreach (var end in ends)
        {
            // One fight more than the daily entries is allowed, because it may have begun the day before.
            for (var fight = 0; fight < 4; fight++)
                Assert.True(IsPaid(player, end));
            Assert.False(IsPaid(player, end));
            Assert.True(IsPaid(other, end));
        }

        Assert.Equal(2000, player.Account.State.RaidRankingProp.TotalDamage);
        Clock.Now += TimeSpan.FromDays(1);
        Game.Tick();
        player.TakeOutbox();
        Assert.All(ends, end => Assert.True(IsPaid(player, end)));
    }

    static long Allocated(Action action)
    {
        var before = GC.GetAllocatedBytesForCurrentThread();
        action();
        return GC.GetAllocatedBytesForCurrentThread() - before;
    }

    bool IsPaid(Player player, object end) => Ask(player, end)[0] is RaidResultSuccessResPacket or TowerResultResPacket;

    int Rank(Player player) => World.Accounts.RankOf(Ranking.Duel, player.Account.UserNo);

    PACKET_RESULT Refusal(Player player, Player target) =>
        Ask<RequestDuelFailResPacket>(player, new RequestDuelReqPacket { TargetUserNo = target.Account.UserNo }).Result;
}
