using Tests.Content.Balance;

namespace Bench.Balance;

/// <summary>
/// Prints how much stronger a hero gets by a thousand diamonds, and by a tenth of a day's income of each other currency, on several days: the average
/// of some players. Less than 0.3 % is not noticeable. An empty cell stands for something that is not open yet, or complete.
/// </summary>
static class OfferBench
{
    static readonly int[] Days = [1, 3, 10, 30, 60];
    const int Players = 3;

    public static void Run()
    {
        var gains = new SortedDictionary<(string Name, int Row), List<double>[]>();
        for (var seed = 1; seed <= Players; seed++)
        {
            using var player = new SimulatedPlayer(Habit.Twice, Head.Cheapest, seed);
            foreach (var (column, day) in Days.Index())
            {
                var worth = new Worth(player, day);
                foreach (var (name, gain) in worth.OfGoods())
                    Add(($"a tenth of a day's {name}", 0), column, gain);
                foreach (var (list, row, gain) in worth.OfDiamonds())
                    Add((list, row), column, gain);
            }
        }

        Console.WriteLine($"{"a thousand diamonds add",-36}" + string.Concat(Days.Select(static day => $"{$"day {day}",10}")));
        foreach (var ((name, row), days) in gains)
        {
            var cells = days.Select(static day => day.Count > 0 ? $"{day.Average():P2}" : "");
            Console.WriteLine($"{$"{name} {row + 1}",-36}" + string.Concat(cells.Select(static cell => $"{cell,10}")));
        }

        void Add((string, int) row, int column, double gain)
        {
            if (!gains.TryGetValue(row, out var days))
                gains[row] = days = [.. Days.Select(static _ => new List<double>())];
            days[column].Add(gain);
        }
    }
}
