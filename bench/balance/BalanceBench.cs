using System.Globalization;
using System.Reflection;
using GameStruct;

namespace Bench.Balance;

/// <summary>
/// Plays a month of the game in seconds and prints how far players get. It models what grows the hero with the tables and formulas of
/// the game, but no screens: change a number in the tables, run this, and see what becomes of a player's first hour and month.
/// </summary>
static class BalanceBench
{
    const double Minute = 60, Hour = 60 * Minute, Day = 24 * Hour;

    static readonly double[] Looks =
        [2 * Minute, 5 * Minute, 10 * Minute, 20 * Minute, 40 * Minute, Hour, 2 * Hour, 6 * Hour, Day, 2 * Day, 4 * Day, 7 * Day,
            14 * Day, 30 * Day, 60 * Day, 120 * Day, 180 * Day];

    public static void Run()
    {
        var game = ReadTables();
        foreach (var habit in new[] { Habit.Idle, Habit.Active })
        {
            var life = new Life(game, habit, new Random(1));
            Console.WriteLine($"{habit.Name}\n{"",8} {"stage",6} {"level",6} {"damage",9} {"health",9} {"gold",9} {"diamonds",9} {"quest",6} {"fight",6} {"lost",5} {"longest wait",13}  " +
                string.Concat(life.Hero.Sources.Select(part => $"{part.Source,10}")) + " (shares of the damage)");
            foreach (var look in Looks)
            {
                life.PlayUntil(look);
                var hero = life.Hero;
                Console.WriteLine(
                    $"{Time(look),8} {life.Stage,6} {hero.Level,6} {Short(hero.Damage),9} {Short(hero.Hp),9} {Short(life.GoldEarned),9} {Short(life.DiamondsEarned),9} " +
                    $"{life.Quest,6} {life.FrontierSeconds,5:0.0}s {life.FrontierLost,5:P0} {Time(life.LongestWait),13}  " +
                    string.Concat(hero.Sources.Select(part => $"{part.Value / hero.Damage,10:P0}")));
                life.ResetFigures();
            }
        }
    }

    static CommonData ReadTables()
    {
        var root = Assembly.GetExecutingAssembly().GetCustomAttributes<AssemblyMetadataAttribute>().Single(item =>
            item.Key == "Root").Value!;
        var data = new CommonData();
        foreach (var type in CommonData.ReadOrder.Where(type => type > CommonDataType.TEXT_REF_HELP))
        {
            using var file = File.OpenRead(Path.Combine(root, "content", "tables", CommonData.NameOf(type) + ".xml"));
            data.ReaderOf(type)(file, false);
        }

        return data;
    }

    static string Time(double seconds) => seconds switch
    {
        < Hour => $"{seconds / Minute:0} min",
        < 2 * Day => $"{seconds / Hour:0.#} h",
        _ => $"{seconds / Day:0.#} days",
    };

    static string Short(double value) => value.ToString(value < 100000 ? "0" : "0.00E+0", CultureInfo.InvariantCulture);
}
