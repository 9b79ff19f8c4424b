using static Kestrune.MonsterRacePopup;

namespace Kestrune;

/// <summary>
/// Simulates a race in steps of 0.02 s, whatever the frame rate. Runners keep their speed except while they are frightened. The first one to reach
/// the finish ends the race.
/// </summary>
public sealed class MonsterRace
{
    public const float Start = -420, Finish = 580;

    const float StepSeconds = 0.02f;

    readonly RaceInfo[] lanes;
    readonly Random random;
    float owed;

    /// <param name="runners">In the order of their lanes, each with its bonus on this land in percent.</param>
    public MonsterRace(IEnumerable<(MonsterRaceData Data, int MapBonus)> runners, Random random)
    {
        lanes = [.. runners.Select(static runner => new RaceInfo(runner.Data, runner.MapBonus))];
        this.random = random;
    }

    public IReadOnlyList<RaceInfo> Lanes => lanes;

    public bool IsOver { get; private set; }

    /// <summary>The lanes from the winner on.</summary>
    public IEnumerable<int> Places => Enumerable.Range(0, lanes.Length).OrderByDescending(lane => lanes[lane].Distance);

    public void Run(float seconds)
    {
        for (owed += seconds; owed >= StepSeconds && !IsOver; owed -= StepSeconds)
            Step();
    }

    /// <summary>The position at which a runner is drawn, interpolated between two steps.</summary>
    public float PlaceOf(int lane) => lanes[lane].Distance + (IsOver ? 0 : lanes[lane].Pace * owed / StepSeconds);

    void Step()
    {
        foreach (var runner in lanes)
        {
            runner.Step(StepSeconds, random);
            IsOver = runner.Distance >= Finish;
            if (IsOver)
                return;
        }
    }
}

partial class MonsterRacePopup
{
    /// <summary>A runner in its lane. It is slow while it is frightened.</summary>
    public sealed class RaceInfo(MonsterRaceData data, int mapBonus)
    {
        const float FirstCheck = 0.5f, Calm = 1, Rest = 0.7f, ShortestFright = 0.9f, LongestFright = 1.2f, FrightenedPace = 0.1f;

        float mentalBreakdownTime;
        float mentalInvincibleTime = FirstCheck;

        public MonsterRaceData Data => data;
        public float Distance { get; private set; } = MonsterRace.Start;
        public bool IsFrightened => mentalBreakdownTime > 0;

        /// <summary>The distance covered in one step.</summary>
        public float Pace => data.Speed * (1 + mapBonus * 0.01f) * (IsFrightened ? FrightenedPace : 1);

        internal void Step(float seconds, Random random)
        {
            var pace = Pace;
            mentalInvincibleTime -= seconds;
            mentalBreakdownTime -= seconds;
            if (mentalInvincibleTime <= 0 && mentalBreakdownTime <= 0)
            {
                if (data.Mental > random.Next(100))
                {
                    mentalInvincibleTime = Calm;
                }
                else
                {
                    mentalBreakdownTime = ShortestFright + random.NextSingle() * (LongestFright - ShortestFright);
                    mentalInvincibleTime = mentalBreakdownTime + Rest;
                }
            }

            Distance += pace;
        }
    }
}
