using GameStruct;
using Kestrune;
using Tests.Content.Balance;
using Tests.Engine;

namespace Tests.Content;

/// <summary>The first days of somebody who has nothing but points, gold and gear. `bench balance` plays the whole month.</summary>
public sealed class BalanceTests : GameTest
{
    [Fact]
    public void A_newcomer_climbs_through_the_first_league_in_an_hour_and_gets_on_every_day()
    {
        using var newcomer = new SimulatedPlayer(Habit.Plain, seed: 1);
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
}
