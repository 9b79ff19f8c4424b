using System.Globalization;
using GameStruct;
using Kestrune;
using Tests.Content.Balance;

namespace Bench.Balance;

/// <summary>
/// Plays a hundred days of the game with simulated players and prints how far they get. Run it after a change of the tables to see what becomes of a
/// player's first hour, month and season.
/// </summary>
static class BalanceBench
{
    static readonly TimeSpan[] Looks =
    [
        .. new[] { 5, 20, 60 }.Select(static minutes => TimeSpan.FromMinutes(minutes)),
        .. new[] { 1, 2, 4, 7, 14, 30, 60, 100 }.Select(static days => TimeSpan.FromDays(days)),
    ];

    static readonly TimeSpan[] LongLooks = [.. new[] { 1, 7, 30, 100 }.Select(static days => TimeSpan.FromDays(days))];

    /// <summary>The sources of the hero's damage. Shares below <see cref="Notable"/> are not printed.</summary>
    static readonly (string Source, Func<BattleFormula, double> Damage)[] Sources =
    [
        ("gold", static part => part.AbilityDamage),
        ("points", static part => part.StatStr),
        ("gear", static part => part.EquipmentDamage),
        ("training", static part => part.TrainingSumDamage + part.TrainingMulDamage + part.TrainingAmplifierDamage + part.TrainingAmplifierDamage4),
        ("medals", static part => part.MedalDamage + part.AdvancedMedalDamage),
        ("elixirs", static part => part.ElixirDamage + part.AdvancedElixirDamage),
        ("costumes", static part => part.CostumeSumDamage),
        ("tattoos", static part => part.TattooDamage + part.AdvancedTattooDamage),
        ("stars", static part => part.BaguaDamage),
        ("fate", static part => part.AssistOptionDamage),
        ("pets", static part => part.PetAmplifierDamage),
        ("rank", static part => part.PromotionDamage),
    ];

    const double Notable = 0.02;

    public static void Run()
    {
        CompareHeads();
        foreach (var habit in new[] { Habit.Idle, Habit.Twice, Habit.Much })
        {
            using var player = new SimulatedPlayer(habit, Head.Best, seed: 1);
            Console.WriteLine($"{habit.Name}\n{"after",8} {"stage",6} {"league",6} {"level",6} {"damage",9} {"health",9} {"levels",7} {"draws",6} " +
                $"{"won",4} {"in",5} {"lost",5} {"in",5} {"longest wait",13} {"rush",5}  of the damage");
            var (levels, draws) = (0, 0);
            foreach (var look in Looks)
            {
                player.PlayUntil(look);
                var (seen, rules, hero) = (player.Seen, Player.Instance, Battle.Instance.GetBattleUnit(BattleUnit.HeroSide, 0)!.BattleParam);
                var (levelsNow, drawsNow) = (Spending.LevelsBought, Spending.Draws);
                var shares = Sources.Select(part => (part.Source, Share: part.Damage(DataGame.Instance.BattleFormula) / hero.Damage)).ToList();
                var more = new GrowthBonuses(DataGame.Instance.CommonData, rules.Storage);
                var lists = new[]
                {
                    ("artifacts", more.Artifacts()), ("rings", more.Rings()), ("swords", more.DimensionSwords()),
                    ("sets", more.EquipmentCollections()), ("devils", more.Devils()),
                };
                foreach (var (source, list) in lists)
                    shares.Add((source, list.Where(static bonus => bonus.Type == AbilityType.DAMAGE).Sum(static bonus => bonus.Value) / hero.Damage));
                shares.Add(("others", 1 - shares.Sum(static part => part.Share)));
                var notable = shares.Where(static part => part.Share >= Notable).OrderByDescending(static part => part.Share);
                Console.WriteLine(
                    $"{Time(look),8} {SimulatedPlayer.Stage,6} {rules.GetCurrentLeagueId(),6} {rules.GetMainHero()!.Level,6} " +
                    $"{Short(hero.Damage),9} {Short(hero.Hp),9} {levelsNow - levels,7} {drawsNow - draws,6} " +
                    $"{seen.Won,4} {seen.WonLength,4:0.0}s {seen.Lost,5} {seen.LostLength,4:0.0}s {Time(seen.LongestWait),13} {seen.Rush,5}  " +
                    string.Join(", ", notable.Select(static part => $"{part.Source} {part.Share:P0}")) +
                    $"; skills add {Deck.Worth(hero):P0}");
                (levels, draws) = (levelsNow, drawsNow);
                player.ResetFigures();
                if (!LongLooks.Contains(look))
                    continue;

                ShowBooks(player.Books);
                if (habit == Habit.Twice)
                    ShowTrials();
            }
        }
    }

    /// <summary>Prints the stage that each way of choosing purchases reaches. None of them may use up the stages early.</summary>
    static void CompareHeads()
    {
        Console.WriteLine($"{Habit.Twice.Name}\n{"stage after",-12}" + string.Concat(Looks.Select(static look => $"{Time(look),9}")));
        foreach (var head in Enum.GetValues<Head>())
        {
            using var player = new SimulatedPlayer(Habit.Twice, head, seed: 1);
            var stages = new List<int>();
            foreach (var look in Looks)
            {
                player.PlayUntil(look);
                stages.Add(SimulatedPlayer.Stage);
            }

            Console.WriteLine($"{head,-12}" + string.Concat(stages.Select(static stage => $"{stage,9}")));
        }
    }

    /// <summary>Prints income and spending since the last call. A currency that piles up or always runs out needs other prices.</summary>
    static void ShowBooks(Books books)
    {
        foreach (var (i, money) in Books.Monies.Index())
        {
            var (earned, spent, left, reasons) = books.Sum(i);
            if (earned == 0 && spent == 0)
                continue;

            Console.WriteLine($"{"",8} {money,-24} {Short(earned),8} earned {Short(spent),8} spent {Short(left),8} left: " +
                string.Join(", ", reasons.Take(money == "diamonds" ? 12 : 4).Select(static entry => $"{entry.Reason} {Short(entry.Value)}")));
        }

        books.Open();
    }

    /// <summary>Prints the rewards of trials, with gold and experience in minutes of league fights that earn as much.</summary>
    static void ShowTrials()
    {
        var places = Trials.Minutes();
        var league = places["in the league"];
        foreach (var (where, earned) in places)
            Console.WriteLine($"{"",8} a minute {where}: {Short(earned.Gold)} gold, {Short(earned.Exp)} experience, {earned.Feathers:0.0} feathers");
        foreach (var (_, name, seconds, reward) in Trials.Visit())
        {
            var minutes = reward.ItemType switch { ItemType.GOLD => reward.Value / league.Gold, ItemType.EXP => reward.Value / league.Exp, _ => 0 };
            var worth = minutes > 0 ? $", {minutes:0.0} minutes of the league" : "";
            Console.WriteLine($"{"",8} {name,-10} {seconds,4:0} s  {Short(reward.Value)} {reward.ItemType}{worth}");
        }
    }

    static string Time(TimeSpan time) =>
        time.TotalHours < 1 ? $"{time.TotalMinutes:0} min" : time.TotalDays < 2 ? $"{time.TotalHours:0.#} h" : $"{time.TotalDays:0.#} days";

    static string Short(double value) => value.ToString(value < 100000 ? "0" : "0.00E+0", CultureInfo.InvariantCulture);
}
