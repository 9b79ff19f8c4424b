using System.Globalization;
using Kestrune;
using Tests.Content.Balance;

namespace Bench.Balance;

/// <summary>
/// Plays a month of the game and prints how far players get. Change a number in the tables' generator, run it, run this, and see what
/// becomes of a player's first hour and month.
/// </summary>
static class BalanceBench
{
    static readonly TimeSpan[] Looks =
    [
        .. new[] { 2, 5, 10, 20, 40, 60 }.Select(static minutes => TimeSpan.FromMinutes(minutes)),
        .. new[] { 1, 2, 4, 7, 14, 30 }.Select(static days => TimeSpan.FromDays(days)),
    ];

    public static void Run()
    {
        foreach (var habit in new[] { Habit.Plain })
        {
            using var player = new SimulatedPlayer(habit, seed: 1);
            Console.WriteLine($"{habit.Name}\n{"after",8} {"stage",6} {"level",6} {"damage",9} {"health",9} {"gold",9} {"diamonds",9} {"won",5} {"lost",5} {"fight",6} {"longest wait",13}");
            foreach (var look in Looks)
            {
                player.PlayUntil(look);
                var (seen, rules, hero) = (player.Seen, Player.Instance, Battle.Instance.GetBattleUnit(BattleUnit.HeroSide, 0)!.BattleParam);
                Console.WriteLine(
                    $"{Time(look),8} {SimulatedPlayer.Stage,6} {rules.GetMainHero()!.Level,6} {Short(hero.Damage),9} {Short(hero.Hp),9} {Short(rules.PlayInfo.TotalGold),9} " +
                    $"{rules.UserProperty.Diamond,9} {seen.Won,5} {seen.Lost,5} {seen.Length,5:0.0}s {Time(seen.LongestWait),13}");
                player.ResetFigures();
            }
        }
    }

    static string Time(TimeSpan time) => time.TotalHours < 1 ? $"{time.TotalMinutes:0} min" : time.TotalDays < 2 ? $"{time.TotalHours:0.#} h" : $"{time.TotalDays:0.#} days";

    static string Short(double value) => value.ToString(value < 100000 ? "0" : "0.00E+0", CultureInfo.InvariantCulture);
}
