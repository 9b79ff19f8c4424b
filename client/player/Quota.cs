namespace Kestrune;

/// <summary>What may be done so many times a day: "2/3".</summary>
public readonly record struct Quota(ContentQuotaType Type, int SubType = 1)
{
    public int Left => Player.Instance.Storage.GetContentQuota(Type, SubType)?.Value ?? 0;

    public ContentQuotaData Data => DataGame.Instance.CommonData.GetContentQuotaData(Type, SubType);

    /// <summary>By the player's own clock: "9:00".</summary>
    public string RefillTime => $"{DataServer.ToLocal(Data.LastRefill(DataServer.Instance.GetServerTime())):H:mm}";

    public override string ToString() => $"{Left}/{Data.ChargingValue}";

    /// <summary>"Free entries 2/3", by the text that says so.</summary>
    public string In(string alias) => DataText.Instance.GetTextValue(alias, Left, Data.ChargingValue);
}
