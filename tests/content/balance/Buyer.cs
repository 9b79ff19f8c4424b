using Engine;
using GameStruct;
using Kestrune;

namespace Tests.Content.Balance;

/// <summary>By what somebody chooses among all that can be had.</summary>
public enum Head
{
    /// <summary>Each list in turn, and there the cheapest row.</summary>
    Cheapest,

    /// <summary>Whatever has helped most for its price.</summary>
    Best,

    /// <summary>Each list in turn, but nothing below its second row.</summary>
    FirstRows,

    Random,
}

/// <summary>A row of a list, and what the next step of it costs.</summary>
readonly record struct Offer(string List, int Row, double Price, Action Buy);

/// <summary>Spends one kind of money.</summary>
sealed class Buyer(Head head, Books books, Func<double> purse, Func<IEnumerable<Offer>> offers)
{
    const int FirstRows = 2;

    /// <summary>What has disappointed is tried again when it is nearly forgotten.</summary>
    const double Memory = 0.99, Hope = 0.0003;

    readonly Dictionary<(string, int), (double Strength, double Price)> seen = [];
    int turn;

    /// <summary>Until what is wanted next has to be saved for.</summary>
    public bool Spend()
    {
        var (bought, brought) = (false, purse());
        while (Choose([.. offers()], brought) is { } offer && offer.Price <= purse())
        {
            var (money, strength) = (purse(), head == Head.Best ? Strength() : 0);
            books.Under(offer.List, offer.Buy);
            if (purse() >= money)
                break;

            bought = true;
            if (head == Head.Best)
                Learn((offer.List, offer.Row), Strength() - strength, money - purse());
        }

        return bought;
    }

    public static BattleParameter Hero() => new BattleParameterCalculator().Calculate(Player.Instance.GetMainHero()!, Player.Instance.Storage, null);

    Offer? Choose(List<Offer> all, double brought)
    {
        if (head == Head.Best)
            all.RemoveAll(offer => offer.Price > brought);
        else if (head == Head.FirstRows)
            all.RemoveAll(static offer => offer.Row >= FirstRows);
        if (all.Count == 0)
            return null;
        if (head == Head.Best)
            return all.MaxBy(offer => seen.TryGetValue((offer.List, offer.Row), out var sum) ? (sum.Strength + Hope) / sum.Price : double.MaxValue);

        var lists = all.GroupBy(static offer => offer.List).ToList();
        var list = lists[turn++ % lists.Count].ToList();
        return head == Head.Random ? list[Game.Random.Next(list.Count)] : list.MinBy(static offer => offer.Price);
    }

    void Learn((string, int) what, double strength, double price)
    {
        foreach (var (old, sum) in seen)
            seen[old] = (sum.Strength * Memory, sum.Price * Memory);
        var before = seen.GetValueOrDefault(what);
        seen[what] = (before.Strength + strength, before.Price + price);
    }

    /// <summary>The game's own number adds up health and blows, but it takes both to win, and knows nothing of skills.</summary>
    static double Strength()
    {
        var hero = Hero();
        return Math.Log((hero with { Hp = 0 }).Power) + Math.Log((hero with { Damage = 0 }).Power) + Math.Log(1 + Deck.Worth(hero));
    }
}
