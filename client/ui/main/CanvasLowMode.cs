using Engine.Input;

namespace Kestrune;

/// <summary>The dark screen of the power-saving mode. Holding it pressed ends the mode.</summary>
public sealed class CanvasLowMode : Component
{
    const float BlinkSeconds = 3;
    const float HoldSeconds = 1;
    const float InfoSeconds = 3;

    /// <summary>Longer than the pause between two fights.</summary>
    const float IdleSeconds = 15;

    TouchEvents screen = null!;
    RigView walker = null!;
    Text state = null!;
    Slider timerSlider = null!;
    Text totalTime = null!;
    Text monsterKillPerMin = null!;
    Text totalGold = null!;
    Text totalExp = null!;
    CanvasMain canvasMain = null!;
    float timer;
    float touchTimer;
    float infoUpdateTime;
    float idleTime;

    static PlayInfoData Info => Player.Instance.PlayInfo;

    public void SetState(bool alive) => state.Value = DataText.Instance.GetText(alive ? "CODE_TEXT_LOWMODE_BATTLE" : "CODE_TEXT_LOWMODE_FAIL");

    protected override void Visible()
    {
        (infoUpdateTime, touchTimer, idleTime) = (InfoSeconds, 0, 0);
        Wardrobe.Dress(walker, Player.Instance.Storage);
    }

    protected override void Created() => screen.Down += TouchScreenOn;

    protected override void Frame()
    {
        var delta = Game.Time.RealDelta;
        Blink(delta);
        idleTime = Battle.Instance.InBattle ? 0 : idleTime + delta;
        infoUpdateTime += delta;
        if (infoUpdateTime >= InfoSeconds)
        {
            infoUpdateTime -= InfoSeconds;
            ShowInfo();
        }

        Hold(delta);
    }

    // Each press counts from zero.
    void TouchScreenOn(Touch touch) => touchTimer = 0;

    // Fades out in the first half, comes back and stays in the second.
    void Blink(float delta)
    {
        timer = timer >= BlinkSeconds ? 0 : timer + delta;
        var share = timer / (BlinkSeconds / 2);
        foreach (var text in new[] { state, totalTime, monsterKillPerMin, totalGold, totalExp })
            text.Alpha = Math.Min(1, share < 1 ? 1 - share : share);
    }

    void ShowInfo()
    {
        // The next fight may be waiting for the player, who can't see that here.
        SetState(alive: idleTime < IdleSeconds);
        var seconds = (int)Math.Max(0, Info.TotalTime);
        Write(totalTime, "TIME", $"{seconds / 3600:D2}:{seconds % 3600 / 60:D2}:{seconds % 60:D2}");
        Write(monsterKillPerMin, "WINNING_COUNT", $"{Info.WinningCount}");
        Write(totalGold, "TOTAL_GOLD", Info.TotalGold.ToDamageString());
        Write(totalExp, "TOTAL_EXP", Info.TotalExp.ToDamageString());
    }

    static void Write(Text text, string alias, string value) => text.Value = $"{DataText.Instance.GetText("TEXT_SAVING_MODE_" + alias)} : {value}";

    void Hold(float delta)
    {
        touchTimer = Math.Max(0, touchTimer + (screen.IsHeld ? delta : -delta));
        timerSlider.Node.ActiveSelf = touchTimer > 0;
        timerSlider.Value = touchTimer / HoldSeconds;
        if (screen.IsHeld && touchTimer >= HoldSeconds)
            canvasMain.SetLowMode(false);
    }
}
