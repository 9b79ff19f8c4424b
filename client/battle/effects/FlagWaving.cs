using Engine.Tweens;

namespace Kestrune;

/// <summary>Swings a flag to and fro for as long as it is seen.</summary>
public sealed class FlagWaving : Component
{
    /// <summary>Seconds there and back.</summary>
    public float WaveDuration { get; set; } = 1;

    /// <summary>In degrees.</summary>
    public float WaveAmplitude { get; set; } = 20;

    public void StartFlagWaving() =>
        new Sequence().Append(Node.TurnTo(new(0, 0, WaveAmplitude), WaveDuration / 2).With(Ease.InOutSine)).Loop(swinging: true).Play(this);

    protected override void Visible() => StartFlagWaving();
}
