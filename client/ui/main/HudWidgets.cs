using static Kestrune.Buttons;

namespace Kestrune;

/// <summary>The minutes left of the blessing that the whole server enjoys.</summary>
public sealed class PremiumBuffItem : Component
{
    Text leftTimeText = null!;
    double prevTime = -1;

    static DateTime Ends => Player.Instance.PremiumBuffExpiredTime;

    protected override void Built() => On(Get<Button>()!, static () =>
        Popup.Notification(DataText.Instance.GetTextValue("TEXT_PREMIUM_BUFF_INFO", $"{Ends:yyyy-MM-dd HH:mm:ss}"), 2.5f));

    protected override void Frame()
    {
        var minutes = Math.Round(Math.Max(0, (Ends - DataServer.Instance.GetServerTime()).TotalMinutes));
        if (minutes == prevTime)
            return;

        prevTime = minutes;
        leftTimeText.Value = $"{minutes:N0}m";
    }
}

/// <summary>Tells what helps players below the highest level.</summary>
public sealed class MaxUserLevelBuff : Component
{
    const double GoldFactor = 2.5;

    protected override void Built() => On(Get<Button>()!, static () =>
    {
        var tables = DataGame.Instance.CommonData;
        var alias = tables.GetRuleServer("MAX_USER_LEVEL_BUFF_VALUE_EVENT") > 0 ? "TEXT_MAX_USER_LEVEL_BUFF_INFO_EVENT" : "TEXT_MAX_USER_LEVEL_BUFF_INFO";
        Popup.Notification(DataText.Instance.GetTextValue(alias, tables.GetRuleServer("MAX_USER_LEVEL_BUFF_VALUE"), GoldFactor));
    });
}
