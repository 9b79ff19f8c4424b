namespace Engine.Rigs;

/// <summary>A smooth curve through values at given times, which never overshoots them.</summary>
sealed class Curve
{
    readonly float[] times, values, slopes;

    public Curve(float[] times, float[] values, bool loops)
    {
        (this.times, this.values) = (times, values);
        slopes = new float[values.Length];
        for (var i = 1; i < values.Length - 1; i++)
            slopes[i] = Between(Rise(i - 1), Rise(i));
        if (loops && values.Length > 2)
            slopes[0] = slopes[^1] = Between(Rise(values.Length - 2), Rise(0));
    }

    public float At(float time)
    {
        if (time <= times[0])
            return values[0];
        if (time >= times[^1])
            return values[^1];

        var i = 0;
        while (time >= times[i + 1])
            i++;
        var span = times[i + 1] - times[i];
        var t = (time - times[i]) / span;
        var (t2, t3) = (t * t, t * t * t);
        return values[i] * (2 * t3 - 3 * t2 + 1) + values[i + 1] * (3 * t2 - 2 * t3)
            + span * (slopes[i] * (t3 - 2 * t2 + t) + slopes[i + 1] * (t3 - t2));
    }

    float Rise(int i) => (values[i + 1] - values[i]) / (times[i + 1] - times[i]);

    static float Between(float before, float after) => before * after <= 0 ? 0 : 2 * before * after / (before + after);
}
