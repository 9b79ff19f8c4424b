using System.Numerics;

namespace Engine;

/// <summary>Draws that battles and effects need besides whole numbers.</summary>
public static class RandomCalls
{
    const int Steps = 1 << 24;

    /// <summary>Both ends can come up.</summary>
    public static float Between(this Random random, float least, float most) =>
        least + (most - least) * (random.Next(Steps + 1) / (float)Steps);

    /// <summary>Anywhere at a distance of 1 from 0,0,0.</summary>
    public static Vector3 OnSphere(this Random random)
    {
        var (sin, cos) = MathF.SinCos(random.NextSingle() * MathF.Tau);
        var z = random.Between(-1, 1);
        return new(new Vector2(cos, sin) * MathF.Sqrt(1 - z * z), z);
    }
}
