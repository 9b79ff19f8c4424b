using System.Diagnostics;

namespace Kestrune;

/// <summary>The main loop keeps restarting a stopwatch, which a timer checks on another thread. Nothing is done about a blocked loop.</summary>
public sealed class BlockDetector : SingletonObject<BlockDetector>
{
    const float RestartSeconds = 2;
    const int BlockedMilliseconds = 5000;
    const int LookMilliseconds = 1000;

    readonly Stopwatch _sw = new();
    ITimer? _timer;
    float _interval;

    public override void PreInit() { }

    public override void Init()
    {
        _sw.Start();
        _timer = Game.Setup.Clock.CreateTimer(Look, null, TimeSpan.Zero, TimeSpan.FromMilliseconds(LookMilliseconds));
    }

    public override void Release()
    {
        _timer?.Dispose();
        _sw.Stop();
    }

    protected override void Frame()
    {
        _interval += Game.Time.Delta;
        if (_interval <= RestartSeconds)
            return;

        _interval -= RestartSeconds;
        lock (_sw)
            _sw.Restart();
    }

    void Look(object? state)
    {
        lock (_sw)
        {
            if (_sw.ElapsedMilliseconds > BlockedMilliseconds)
                _sw.Restart();
        }
    }
}
