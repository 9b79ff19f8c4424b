namespace Tests.Content.Balance;

/// <summary>What a simulated player uses besides stat points, gold and equipment.</summary>
public enum Interest
{
    Nothing,

    /// <summary>Free rewards, which are also spent, but no trials.</summary>
    Gifts,

    /// <summary>Free rewards, and every trial that has an entry left.</summary>
    Everything,
}

/// <summary>When a simulated player plays, and what is used. The first visit always lasts an hour.</summary>
/// <param name="Visits">The hour of the day at which each visit begins, and its length in minutes.</param>
public sealed record Habit(string Name, Interest Interest, params (double Hour, double Minutes)[] Visits)
{
    public static readonly TimeSpan FirstVisit = TimeSpan.FromHours(1);

    public static readonly Habit Idle = new("idle: five minutes in the evening", Interest.Gifts, (21, 5));
    public static readonly Habit Twice =
        new("twice a day: a quarter of an hour in the morning and in the evening", Interest.Everything, (8, 15), (21, 15));
    public static readonly Habit Much = new("much: runs on the desk all day, and two hours in the evening", Interest.Everything, (9, 480), (20, 120));
    public static readonly Habit Plain = new("plain: with points, gold and gear alone", Interest.Nothing, (8, 10), (21, 90));

    /// <summary>The next visit after this time.</summary>
    public (DateTime Begin, TimeSpan Length) After(DateTime now)
    {
        var visits = from day in Enumerable.Range(0, 2)
                     from visit in Visits
                     select (Begin: now.Date.AddDays(day).AddHours(visit.Hour), TimeSpan.FromMinutes(visit.Minutes));
        return visits.First(visit => visit.Begin > now);
    }
}
