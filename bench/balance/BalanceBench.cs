using System.Globalization;
using GameStruct;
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

    static readonly TimeSpan[] TrialLooks = [TimeSpan.FromHours(1), TimeSpan.FromDays(7), TimeSpan.FromDays(30)];

    /// <summary>What makes up the hero's damage.</summary>
    static readonly (string Source, Func<BattleFormula, double> Damage)[] Sources =
    [
        ("gold", static part => part.AbilityDamage),
        ("points", static part => part.StatStr),
        ("gear", static part => part.EquipmentDamage),
        ("training", static part => part.TrainingSumDamage + part.TrainingMulDamage + part.TrainingAmplifierDamage + part.TrainingAmplifierDamage4),
        ("medals", static part => part.MedalDamage),
        ("elixirs", static part => part.ElixirDamage),
        ("pets", static part => part.PetAmplifierDamage),
        ("rank", static part => part.PromotionDamage),
    ];

    public static void Run()
    {
        foreach (var habit in new[] { Habit.Plain, Habit.Active, Habit.Idle })
        {
            using var player = new SimulatedPlayer(habit, seed: 1);
            Console.WriteLine($"{habit.Name}\n{"after",8} {"stage",6} {"league",6} {"level",6} {"damage",9} {"health",9} {"levels",7} {"draws",6} " +
                $"{"won",4} {"in",5} {"lost",5} {"in",5} {"longest wait",13} {"rush",5} {"dungeon",7}  {string.Concat(Sources.Select(static part => $"{part.Source,9}"))} (of the damage)");
            var (levels, draws) = (0, 0);
            foreach (var look in Looks)
            {
                player.PlayUntil(look);
                var (seen, rules, hero) = (player.Seen, Player.Instance, Battle.Instance.GetBattleUnit(BattleUnit.HeroSide, 0)!.BattleParam);
                var (levelsNow, drawsNow) = (Spending.LevelsBought, Spending.Draws);
                Console.WriteLine(
                    $"{Time(look),8} {SimulatedPlayer.Stage,6} {rules.GetCurrentLeagueId(),6} {rules.GetMainHero()!.Level,6} {Short(hero.Damage),9} {Short(hero.Hp),9} " +
                    $"{levelsNow - levels,7} {drawsNow - draws,6} {seen.Won,4} {seen.WonLength,4:0.0}s {seen.Lost,5} {seen.LostLength,4:0.0}s {Time(seen.LongestWait),13} {seen.Rush,5} {rules.Storage.GetDungeon(1)?.ClearStage ?? 0,7}  " +
                    string.Concat(Sources.Select(part => $"{part.Damage(DataGame.Instance.BattleFormula) / hero.Damage,9:P0}")));
                (levels, draws) = (levelsNow, drawsNow);
                player.ResetFigures();
                if (habit == Habit.Active && TrialLooks.Contains(look))
                    ShowTrials();
            }
        }
    }

    /// <summary>A trial has to be worth its minutes: gold and experience are compared with the league's.</summary>
    static void ShowTrials()
    {
        var league = Trials.MinuteInTheLeague();
        Console.WriteLine($"{"",8} a minute in the league: {Short(league.Gold)} gold, {Short(league.Exp)} experience");
        foreach (var (_, name, seconds, reward) in Trials.Visit())
        {
            var minutes = reward.ItemType switch { ItemType.GOLD => reward.Value / league.Gold, ItemType.EXP => reward.Value / league.Exp, _ => 0 };
            Console.WriteLine($"{"",8} {name,-10} {seconds,4:0} s  {Short(reward.Value)} {reward.ItemType}{(minutes > 0 ? $", {minutes:0.0} minutes of the league" : "")}");
        }
    }

    static string Time(TimeSpan time) => time.TotalHours < 1 ? $"{time.TotalMinutes:0} min" : time.TotalDays < 2 ? $"{time.TotalHours:0.#} h" : $"{time.TotalDays:0.#} days";

    static string Short(double value) => value.ToString(value < 100000 ? "0" : "0.00E+0", CultureInfo.InvariantCulture);
}
