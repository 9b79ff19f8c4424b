using GameStruct;
using Kestrune;
using Ostrel;
using static GameStruct.StatType;

namespace Tests.Content.Balance;

/// <summary>Measures how much stronger each offer alone makes a hero on a given day, as a share of damage times endurance.</summary>
sealed class Worth
{
    const int Thousand = 1000;

    /// <summary>The share of an income by which currencies other than diamonds are measured.</summary>
    const double Tenth = 0.1;

    /// <summary>The number of repetitions over which random results are averaged.</summary>
    const int Tries = 30;

    const int Plenty = 1_000_000;
    const string Gold = "gold", Experience = "experience";

    readonly Workshop workshop;
    readonly Books books;
    readonly Dictionary<string, double> income;
    readonly byte[] saved;
    readonly double strength, worthOfGold, worthOfExperience;

    /// <param name="day">Counted from 1. The player plays until the end of this day first.</param>
    public Worth(SimulatedPlayer player, int day)
    {
        player.PlayUntil(TimeSpan.FromDays(day - 1));
        books = player.Books;
        books.Open();
        var before = Player.PlayInfo.TotalExp;
        player.PlayUntil(TimeSpan.FromDays(day));
        Workshop.Train();
        income = Books.Monies.Index().ToDictionary(static money => money.Item, money => books.Sum(money.Index).Earned);
        income[Experience] = Player.PlayInfo.TotalExp - before;
        (workshop, saved) = (new(Head.Cheapest, books), Save());

        // A bonus on income is worth as much as the same share of everything earned so far, because it soon adds that much.
        (worthOfGold, worthOfExperience) =
            (OfGold(Player.PlayInfo.TotalGold * Tenth) / Tenth, OfExperience(Player.PlayInfo.TotalExp * Tenth) / Tenth);
        strength = Strength;
    }

    static Player Player => Player.Instance;
    static PropertyStorage State => Player.Storage;

    double Strength => Buyer.Strength() + Workshop.PassiveStrength() +
        worthOfGold * Math.Log(Player.AbilityOpt.GoldRewardUp) + worthOfExperience * Math.Log(Player.AbilityOpt.ExpRewardUp);

    /// <summary>The strength that a thousand diamonds add through each offer. If more or less was spent, the result is scaled.</summary>
    public IEnumerable<(string List, int Row, double Gain)> OfDiamonds()
    {
        foreach (var (list, row, _, _) in Treasury.Offers(workshop).ToList())
        {
            var gain = OfOffer((list, row), () => Treasury.Offers(workshop), static () => Player.UserProperty.Diamond,
                static () => Player.GiveReward(ItemType.DIAMOND, 0, Plenty), Thousand);
            if (gain != null)
                yield return (list, row, gain.Value);
        }
    }

    /// <summary>The strength that a tenth of a day's income of each currency adds at its best use. Leaves out those without a use.</summary>
    public IEnumerable<(string Name, double Gain)> OfGoods()
    {
        yield return (Gold, OfGold(income[Gold] * Tenth));
        yield return (Experience, OfExperience(income[Experience] * Tenth));
        (string Name, Func<IEnumerable<Offer>> Offers)[] stones =
            [("ether stone", Workshop.ForEther), ("grinding stone", Workshop.Swords), ("soul stone", Workshop.Passives)];
        foreach (var (name, offers) in stones)
        {
            var (id, amount) = (Workshop.Material($"ITEM_{name.ToUpperInvariant().Replace(' ', '_')}"), income[name] * Tenth);
            var gains = offers().ToList().ConvertAll(offer => OfOffer((offer.List, offer.Row), offers,
                () => Player.GetItemCount(id), () => Player.UpdateItem(ItemType.GROCERY, id, Plenty, 0), amount));
            if (gains.Max() is { } best)
                yield return (name, best);
        }
    }

    /// <summary>Null where nothing could be bought.</summary>
    double? OfOffer((string List, int Row) wanted, Func<IEnumerable<Offer>> offers, Func<double> purse, Action fill, double amount)
    {
        var (gain, cost, first) = (0d, 0d, 0d);
        for (var tries = 0; tries < Tries; tries++)
        {
            Load(saved);
            fill();
            cost += Spend();
            gain += Strength - strength;
            if (cost == 0 || (tries == 1 && gain == 2 * first && gain > 0))
                break;

            first = gain;
        }

        Load(saved);
        return cost > 0 ? gain * amount / cost : null;

        double Spend()
        {
            var (start, last) = (purse(), -1.0);
            while (start - purse() is var spent && spent > last && spent < amount)
            {
                last = spent;
                offers().FirstOrDefault(offer => (offer.List, offer.Row) == wanted).Buy?.Invoke();
            }

            return start - purse();
        }
    }

    double OfGold(double amount) => Gain(() =>
    {
        Player.UpdateMoney(amount, 0);
        new Buyer(Head.Cheapest, books, static () => Player.UserProperty.Gold, Spending.Levels).Spend();
    });

    double OfExperience(double amount) => new[] { STR, HP, CRI, LUCK }.Max(stat => Gain(() =>
    {
        Player.UpdateHeroExp(CreatureType.KNIGHT, 0, amount);
        Player.UpgradeStat(stat, State.GetHeroStatus(CreatureType.KNIGHT)!.StatPoint);
    }));

    double Gain(Action step)
    {
        var before = Strength;
        step();
        var gain = Strength - before;
        Load(saved);
        return gain;
    }

    static byte[] Save() =>
        MessageBodies.Pack(PROTOCOL.REQUEST_LEAGUE_BATTLE_RES, new RequestLeagueBattleSuccessResPacket { TargetPropertyStorage = State });

    static void Load(byte[] saved)
    {
        var copy = ((RequestLeagueBattleSuccessResPacket)MessageBodies.Unpack(PROTOCOL.REQUEST_LEAGUE_BATTLE_RES, saved)!).TargetPropertyStorage;
        foreach (var section in BinaryLog.Sections())
            State.SetSection(section, copy.GetSection(section));
        State.SetAllDataChanged();
    }
}
