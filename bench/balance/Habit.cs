namespace Bench.Balance;

/// <summary>When somebody plays on a day, in hours: at the screen, or with the game only running. Both sit through their first hour.</summary>
sealed record Habit(string Name, (double From, double To)[] AtScreen, (double From, double To)[] Running)
{
    public static readonly Habit Idle = new("idle: ten minutes in the morning and in the evening", [(0, 0.17), (12, 12.17)], []);
    public static readonly Habit Active = new("active: three hours at the screen, ten more running", [(0, 2), (8, 9)], [(2, 8), (9, 13)]);

    const double Hour = 3600, Day = 24 * Hour;

    public bool IsAtScreen(double time) => time < Hour || Within(AtScreen, time);

    public bool IsPlaying(double time) => IsAtScreen(time) || Within(Running, time);

    static bool Within((double From, double To)[] hours, double time) =>
        Array.Exists(hours, span => time % Day / Hour >= span.From && time % Day / Hour < span.To);
}
