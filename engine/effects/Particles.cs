using System.Numerics;
using Engine.Drawing;
using Engine.Objects;

namespace Engine.Effects;

/// <summary>
/// Emits small sprites that fly, turn, change colour and fade. Sizes and speeds are in the node's
/// own units. It has its own random numbers, so that effects never influence the course of the game.
/// </summary>
public sealed class Particles : Component, IDrawn
{
    struct Particle
    {
        public Vector2 At;
        public Vector2 Speed;
        public float Age;
        public float Life;
        public float Angle;
        public float Spin;
        public float Size;

        /// <summary>The node's world matrix when the particle was emitted.</summary>
        public Matrix3x2 Home;
    }

    readonly Random random = new(7);
    Particle[] particles = [];
    int count;
    float owed;
    float age;

    public Sprite? Sprite { get; set; }

    /// <summary>The number of particles emitted at once at the start.</summary>
    public int Burst { get; set; }

    /// <summary>The number of particles emitted per second.</summary>
    public float Rate { get; set; }

    /// <summary>Seconds before the first particle.</summary>
    public float Delay { get; set; }

    /// <summary>Seconds during which particles are emitted; 0 for no end.</summary>
    public float Duration { get; set; }

    /// <summary>Minimum and maximum seconds. Speed, size and spin are such ranges, too.</summary>
    public Vector2 Life { get; set; } = new(0.5f, 0.8f);
    public Vector2 Speed { get; set; } = new(100, 200);
    public Vector2 Size { get; set; } = new(0.6f, 1);
    public Vector2 Spin { get; set; }

    /// <summary>The range of directions in degrees; 90 is up.</summary>
    public Vector2 Direction { get; set; } = new(0, 360);

    /// <summary>Half the width and height of the area in which particles begin.</summary>
    public Vector2 Area { get; set; }
    public Vector2 Gravity { get; set; }

    /// <summary>The share of the speed that is left after a second.</summary>
    public float Drag { get; set; } = 1;

    /// <summary>The size at the end of a particle's life relative to its beginning. Most of the change happens early.</summary>
    public float Growth { get; set; } = 0.3f;

    /// <summary>The share of a particle's life after which its colour begins to change.</summary>
    public float Hold { get; set; }
    public Color From { get; set; } = Color.White;
    public Color To { get; set; } = Color.Clear;
    public bool Glows { get; set; }

    /// <summary>Particles don't follow the node when it moves, like dust behind a runner.</summary>
    public bool StaysBehind { get; set; }
    public bool AutoPlay { get; set; } = true;

    /// <summary>The node at which all particles end their flight; null for free flight.</summary>
    public Node? Goal { get; set; }

    public bool Emitting { get; private set; }
    public int Count => count;

    public void Play()
    {
        Clear();
        (Emitting, age, owed) = (true, -Delay, Burst);
    }

    /// <summary>Emits more particles at once, in addition to the existing ones.</summary>
    public void Add(int more)
    {
        while (more-- > 0)
            Emit();
    }

    public void Stop() => Emitting = false;

    public void Clear() => count = 0;

    protected override void Visible()
    {
        if (AutoPlay)
            Play();
    }

    protected override void Hidden()
    {
        Stop();
        Clear();
    }

    protected internal override void LateFrame()
    {
        var delta = Game.Time.Delta;
        if (Emitting)
        {
            age += delta;
            if (age >= 0)
                EmitDue(delta);
        }

        var slowing = Drag == 1 ? 1 : MathF.Pow(Drag, delta);
        for (var i = 0; i < count; i++)
        {
            ref var particle = ref particles[i];
            particle.Age += delta;
            if (particle.Age >= particle.Life)
            {
                particles[i--] = particles[--count];
                continue;
            }

            particle.Speed = (particle.Speed + Gravity * delta) * slowing;
            particle.At += particle.Speed * delta;
            particle.Angle += particle.Spin * delta;
        }
    }

    public void Draw(in Brush brush)
    {
        if (Sprite is not { } sprite)
            return;

        var box = new Vector4(-sprite.Size.X / 2, -sprite.Size.Y / 2, sprite.Size.X, sprite.Size.Y);
        for (var i = 0; i < count; i++)
        {
            ref var particle = ref particles[i];
            var share = particle.Age / particle.Life;
            var grown = 1 - (1 - share) * (1 - share) * (1 - share);
            var size = particle.Size * (1 + (Growth - 1) * grown);
            var changed = Math.Clamp((share - Hold) / (1 - Hold), 0, 1);
            var (sin, cos) = MathF.SinCos(particle.Angle * MathF.PI / 180);
            var place = new Matrix3x2(size * cos, size * sin, -size * sin, size * cos, particle.At.X, particle.At.Y)
                * (StaysBehind ? particle.Home : Node.World);
            if (Goal != null)
                place.Translation = Vector2.Lerp(place.Translation, Goal.World.Translation, share * share * share);
            ref var item = ref brush.Draw(DrawKind.Sprite, place, box, Color.Mix(From, To, changed));
            item.Sprite = sprite;
            item.Glows = Glows;
        }
    }

    void EmitDue(float delta)
    {
        owed += Rate * delta;
        for (; owed >= 1; owed--)
            Emit();
        Emitting = Rate > 0 && (Duration <= 0 || age < Duration);
    }

    void Emit()
    {
        if (count == particles.Length)
            Array.Resize(ref particles, Math.Max(16, count * 2));

        var (sin, cos) = MathF.SinCos(Between(Direction) * MathF.PI / 180);
        particles[count++] = new()
        {
            At = new(Between(new(-Area.X, Area.X)), Between(new(-Area.Y, Area.Y))),
            Speed = new Vector2(cos, sin) * Between(Speed),
            Life = Between(Life),
            Angle = Spin == default ? 0 : Between(new(0, 360)),
            Spin = Between(Spin),
            Size = Between(Size),
            Home = Node.World,
        };
    }

    float Between(Vector2 range) => range.X + (range.Y - range.X) * random.NextSingle();
}

/// <summary>An effect is a node with particles on it and on its descendants, which start together.</summary>
public static class EffectCalls
{
    public static void PlayEffect(this Node effect)
    {
        effect.Get<Particles>()?.Play();
        for (var i = 0; i < effect.Children.Count; i++)
            effect.Children[i].PlayEffect();
    }
}
