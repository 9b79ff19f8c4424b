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

    /// <summary>
    /// What a hero deals, times what they withstand, against the next opponents, each of whom fights in another manner. The game's own number
    /// knows neither them nor skills, and adds up where it takes both to win.
    /// </summary>
    public static double Strength()
    {
        const int Manners = 3;
        const double Chance = 0.0001;
        var (hero, strength, stage) = (Hero(), 0d, Player.Instance.UserProperty.MaxStageNo);
        for (var i = 0; i < Manners; i++)
        {
            var rival = DataGame.Instance.CommonData.GetBattleContentsData(Math.Max(1, stage - i)).BattleParam;
            var critical = Math.Clamp((hero.CriticalProb - rival.CriticalResist) * Chance, 0, 1);
            var suffered = Math.Clamp((rival.CriticalProb - hero.CriticalResist) * Chance, 0, 1);
            strength += Math.Log(hero.AttackSpeed * hero.Damage * (1 + critical * (hero.CriticalDamage - 1)) * (1 - Math.Max(0, rival.Defense - hero.Penetration))) +
                Math.Log(hero.Hp / (1 - hero.Defense) / (1 + suffered * (rival.CriticalDamage - 1)));
        }

        return strength / Manners + Math.Log(1 + Deck.Worth(hero));
    }
}
