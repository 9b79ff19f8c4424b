namespace Kestrune;

/// <summary>Reminders for players who are not looking at the game.</summary>
public static partial class LocalNotification
{
    static int NotificationId;

    public enum TimeRange { Morning, AfterNoon, Dinner, Night, SELECT }

    // The times of the latest call.
    public static DateTime Morning { get; private set; }
    public static DateTime AfterNoon { get; private set; }
    public static DateTime Dinner { get; private set; }
    public static DateTime Night { get; private set; }
    public static DateTime Select { get; private set; }

    public static void ClearNotifications() => Game.Platform.Notifications.CancelAll();

    /// <summary>
    /// Schedules a reminder for the next 6, 12, 18 or 24 o'clock, or for selectDate. A time that is already past is moved by one day.
    /// </summary>
    public static void SimpleNotification(string title, string content, TimeRange range, DateTime selectDate)
    {
        var now = Game.Setup.Clock.GetLocalNow().DateTime;
        var today = now.Date;
        (Morning, AfterNoon, Dinner, Night, Select) = (today.AddHours(6), today.AddHours(12), today.AddHours(18), today.AddHours(24), selectDate);
        var target = range switch
        {
            TimeRange.Morning => Morning,
            TimeRange.AfterNoon => AfterNoon,
            TimeRange.Dinner => Dinner,
            TimeRange.Night => Night,
            TimeRange.SELECT => Select,
            _ => now,
        };
        var delay = target >= now ? target - now : target - now + TimeSpan.FromDays(1);
        Game.Platform.Notifications.Send(NotificationId++, delay, title, content);
    }
}
