namespace Tests.Content.Balance;

/// <summary>How somebody plays: when, and with which screens. Everybody begins with an hour.</summary>
/// <param name="Visits">Hours of the day, and minutes that the visit lasts.</param>
public sealed record Habit(string Name, bool DrawsAndTrains, params (double Hour, double Minutes)[] Visits)
{
    public static readonly TimeSpan FirstVisit = TimeSpan.FromHours(1);

    public static readonly Habit Idle = new("idle: ten minutes in the morning and in the evening", true, (8, 10), (21, 10));
    public static readonly Habit Active = new("active: ten minutes in the morning, an hour and a half in the evening", true, (8, 10), (21, 90));
    public static readonly Habit Plain = new("plain: as active, but with points, gold and gear alone", false, (8, 10), (21, 90));

    /// <summary>The next visit that begins after a moment.</summary>
    public (DateTime Begin, TimeSpan Length) After(DateTime now)
    {
        var visits = from day in Enumerable.Range(0, 2)
                     from visit in Visits
                     select (Begin: now.Date.AddDays(day).AddHours(visit.Hour), TimeSpan.FromMinutes(visit.Minutes));
        return visits.First(visit => visit.Begin > now);
    }
}
