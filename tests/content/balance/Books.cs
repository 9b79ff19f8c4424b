using GameStruct;
using Kestrune;

namespace Tests.Content.Balance;

/// <summary>Records what a simulated player earns and spends of each currency, by reason.</summary>
public sealed class Books
{
    readonly Dictionary<(int Money, string Reason), double> entries = [];
    double[] start = Purse();

    public static IEnumerable<string> Monies =>
        ["gold", "diamonds", .. Groceries().Select(static grocery => grocery.IdAlias["ITEM_".Length..].Replace('_', ' ').ToLowerInvariant())];

    /// <summary>Runs a step and records under a reason how it changes each currency. Calls must not be nested.</summary>
    public void Under(string reason, Action step)
    {
        var before = Purse();
        step();
        var after = Purse();
        for (var money = 0; money < after.Length; money++)
        {
            // Income and spending get separate entries, because they would cancel each other out.
            var (value, key) = (after[money] - before[money], (money, after[money] < before[money] ? reason : $"+{reason}"));
            if (value != 0)
                entries[key] = entries.GetValueOrDefault(key) + value;
        }
    }

    /// <summary>Income and spending since <see cref="Open"/>, the largest first. Changes without a reason are counted as fights.</summary>
    public (double Earned, double Spent, double Left, List<(string Reason, double Value)> Reasons) Sum(int money)
    {
        var left = Purse()[money];
        var known = entries.Where(entry => entry.Key.Money == money).Select(static entry => (entry.Key.Reason, entry.Value)).ToList();
        known.Add(("fights", left - start[money] - known.Sum(static entry => entry.Value)));
        return (known.Sum(static entry => Math.Max(0, entry.Value)), -known.Sum(static entry => Math.Min(0, entry.Value)), left,
            [.. known.OrderByDescending(static entry => Math.Abs(entry.Value))]);
    }

    public void Open()
    {
        entries.Clear();
        start = Purse();
    }

    static double[] Purse() =>
    [
        Player.Instance.UserProperty.Gold, Player.Instance.UserProperty.Diamond,
        .. Groceries().Select(static grocery => (double)Player.Instance.GetItemCount(grocery.Id)),
    ];

    static IEnumerable<GroceryData> Groceries()
    {
        for (var id = 1; DataGame.Instance.CommonData.GetGroceryData(id) is { } grocery; id++)
            yield return grocery;
    }
}
