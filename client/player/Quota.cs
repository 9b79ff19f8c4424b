namespace Kestrune;

/// <summary>What may be done so many times a day: "2/3".</summary>
public readonly record struct Quota(ContentQuotaType Type, int SubType = 1)
{
    public int Left => Player.Instance.Storage.GetContentQuota(Type, SubType)?.Value ?? 0;

    public ContentQuotaData Data => DataGame.Instance.CommonData.GetContentQuotaData(Type, SubType);

    /// <summary>The next one, by the player's own clock: "9:00". The last one may have come before a change to summer time.</summary>
    public string RefillTime => $"{DataServer.ToLocal(Data.LastRefill(DataServer.Instance.GetServerTime()).AddDays(1)):H:mm}";

    public override string ToString() => $"{Left}/{Data.ChargingValue}";

    /// <summary>"Free entries 2/3", by the text that says so.</summary>
    public string In(string alias) => DataText.Instance.GetTextValue(alias, Left, Data.ChargingValue);
}
