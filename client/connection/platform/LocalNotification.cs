namespace Kestrune;

/// <summary>Reminders for players who are not looking at the game.</summary>
public static partial class LocalNotification
{
    static int NotificationId;

    public enum TimeRange { Morning, AfterNoon, Dinner, Night, SELECT }

    public static void ClearNotifications() => Game.Platform.Notifications.CancelAll();

    /// <summary>
    /// Schedules a reminder for the next 6, 12, 18 or 24 o'clock, or for selectDate. A time that is already past is moved by one day.
    /// </summary>
    public static void SimpleNotification(string title, string content, TimeRange range, DateTime selectDate)
    {
        var now = Game.Setup.Clock.GetLocalNow().DateTime;
        var target = range switch
        {
            TimeRange.Morning => now.Date.AddHours(6),
            TimeRange.AfterNoon => now.Date.AddHours(12),
            TimeRange.Dinner => now.Date.AddHours(18),
            TimeRange.Night => now.Date.AddHours(24),
            TimeRange.SELECT => selectDate,
            _ => now,
        };
        var delay = target >= now ? target - now : target - now + TimeSpan.FromDays(1);
        Game.Platform.Notifications.Send(NotificationId++, delay, title, content);
    }
}
