using Engine;
using GameStruct;
using Kestrune;

namespace Tests.Content.Balance;

/// <summary>How a simulated player chooses what to buy.</summary>
public enum Head
{
    /// <summary>The cheapest row of each list in turn.</summary>
    Cheapest,

    /// <summary>The row that has added the most strength for its price so far.</summary>
    Best,

    /// <summary>The cheaper one of the first two rows of each list in turn.</summary>
    FirstRows,

    Random,
}

/// <summary>A row of a list that can be bought, with the price of its next step.</summary>
readonly record struct Offer(string List, int Row, double Price, Action Buy);

/// <summary>Spends one currency.</summary>
sealed class Buyer(Head head, Books books, Func<double> purse, Func<IEnumerable<Offer>> offers)
{
    const int FirstRows = 2;

    /// <summary>Past results fade with each purchase. A small bonus lets an offer that added nothing be tried again later.</summary>
    const double Memory = 0.99, Hope = 0.0003;

    readonly Dictionary<(string, int), (double Strength, double Price)> seen = [];
    int turn;

    /// <summary>Buys until the next choice is too expensive. Returns whether anything was bought.</summary>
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
    /// The logarithm of the hero's damage times endurance, averaged over the opponents of the last three stages, who differ in style. Unlike the
    /// battle power that the game shows, it considers opponents and skills, and multiplies damage and endurance instead of adding them.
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
            var defense = Math.Max(0, rival.Defense - hero.Penetration);
            strength += Math.Log(hero.AttackSpeed * hero.Damage * (1 + critical * (hero.CriticalDamage - 1)) * (1 - defense)) +
                Math.Log(hero.Hp / (1 - hero.Defense) / (1 + suffered * (rival.CriticalDamage - 1)));
        }

        return strength / Manners + Math.Log(1 + Deck.Worth(hero));
    }
}
