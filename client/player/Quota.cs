namespace Kestrune;

/// <summary>A limited number of uses a day. Its text is "2/3" while two of three are left.</summary>
public readonly record struct Quota(ContentQuotaType Type, int SubType = 1)
{
    public int Left => Player.Instance.Storage.GetContentQuota(Type, SubType)?.Value ?? 0;

    public ContentQuotaData Data => DataGame.Instance.CommonData.GetContentQuotaData(Type, SubType);

    /// <summary>The local time of the next refill: "9:00". That of the last one could differ, if summer time has begun or ended since.</summary>
    public string RefillTime => $"{DataServer.ToLocal(Data.LastRefill(DataServer.Instance.GetServerTime()).AddDays(1)):H:mm}";

    public override string ToString() => $"{Left}/{Data.ChargingValue}";

    /// <summary>"Free entries 2/3", from the text with this alias.</summary>
    public string In(string alias) => DataText.Instance.GetTextValue(alias, Left, Data.ChargingValue);
}
