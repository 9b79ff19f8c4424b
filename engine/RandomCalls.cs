using System.Numerics;

namespace Engine;

/// <summary>Random numbers and directions that <see cref="Random"/> doesn't offer.</summary>
public static class RandomCalls
{
    const int Steps = 1 << 24;

    /// <summary>A random number between two bounds, both inclusive.</summary>
    public static float Between(this Random random, float least, float most) =>
        least + (most - least) * (random.Next(Steps + 1) / (float)Steps);

    /// <summary>A random point on the unit sphere.</summary>
    public static Vector3 OnSphere(this Random random)
    {
        var (sin, cos) = MathF.SinCos(random.NextSingle() * MathF.Tau);
        var z = random.Between(-1, 1);
        return new(new Vector2(cos, sin) * MathF.Sqrt(1 - z * z), z);
    }
}
