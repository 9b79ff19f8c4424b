using GameStruct;
using Kestrune;
using Tests.Content.Balance;
using Tests.Engine;

namespace Tests.Content;

/// <summary>Simulates the first days, and a month with each way of choosing purchases. `bench balance` plays a whole season.</summary>
public sealed class BalanceTests : GameTest
{
    [Fact]
    public void A_newcomer_climbs_through_the_first_league_in_an_hour_and_gets_on_every_day()
    {
        using var newcomer = new SimulatedPlayer(Habit.Plain, Head.Cheapest, seed: 1);
        newcomer.PlayUntil(Habit.FirstVisit);
        Assert.True(Player.Instance.GetCurrentLeague() > LeagueType.LEAGUE_IRON, $"after an hour only stage {SimulatedPlayer.Stage}");
        Assert.InRange(newcomer.Seen.LostShare, 0.2, 0.6);
        Assert.InRange(newcomer.Seen.Length, 8, 15);

        for (var day = 1; day <= 3; day++)
        {
            var before = SimulatedPlayer.Stage;
            newcomer.PlayUntil(TimeSpan.FromDays(day));
            Assert.InRange(SimulatedPlayer.Stage, before + 1, before + 20);
        }
    }

    /// <summary>A poor choice of purchases costs stages, but no choice finishes the game early or gets stuck.</summary>
    [Theory]
    [InlineData(Head.Best)]
    [InlineData(Head.Cheapest)]
    [InlineData(Head.FirstRows)]
    [InlineData(Head.Random)]
    public void The_game_lasts_whatever_is_bought_first(Head head)
    {
        const double Ahead = 1.3;
        using var player = new SimulatedPlayer(Habit.Twice, head, seed: 1);
        (TimeSpan Age, int Stage)[] aims =
            [(Habit.FirstVisit, 40), (TimeSpan.FromDays(1), 60), (TimeSpan.FromDays(7), 110), (TimeSpan.FromDays(30), 210)];
        foreach (var (age, stage) in aims)
        {
            player.PlayUntil(age);
            Assert.InRange(SimulatedPlayer.Stage, stage / 2, stage * Ahead);
        }

        Assert.InRange(player.Seen.LongestWait.TotalDays, 0, 4);
    }

    /// <summary>`bench worth` prints the effect of every offer on five days.</summary>
    [Theory]
    [InlineData(3)]
    [InlineData(10)]
    public void Nearly_every_offer_for_a_thousand_diamonds_makes_the_hero_noticeably_stronger(int day)
    {
        const double Felt = 0.003;
        using var player = new SimulatedPlayer(Habit.Twice, Head.Cheapest, seed: 1);
        var offers = new Worth(player, day).OfDiamonds().ToList();
        Assert.InRange(offers.Count(static offer => offer.Gain < Felt) / (double)offers.Count, 0, 0.2);
        Assert.InRange(offers.Average(static offer => offer.Gain), Felt, 0.1);
    }

    [Fact]
    public void The_first_visit_to_the_devils_world_earns_a_reward()
    {
        using var player = new SimulatedPlayer(Habit.Much, Head.Best, seed: 1);
        var rank = DataGame.Instance.CommonData.GetDevilAbilityData(1)![0].OpenPromotionId;
        for (var day = 1; day < 30 && !Player.Instance.HasRank(rank); day++)
            player.PlayUntil(TimeSpan.FromDays(day));
        Assert.True(Trials.Visit().First(static visit => visit.Name == "devil").Reward.Value > 0);
    }
}
