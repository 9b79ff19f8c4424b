using System.Globalization;

namespace Engine.Platform;

/// <summary>What the machine says of itself and its owner.</summary>
public sealed record DeviceInfo
{
    /// <summary>A language code, with the script or region where it matters: "ko", "zh-Hant".</summary>
    public string Language { get; init; } = "en";

    /// <summary>Two letters, such as "KR".</summary>
    public string Region { get; init; } = "US";
    public string Model { get; init; } = "Desktop";
    public string System { get; init; } = "Desktop";

    /// <summary>Asks the system. The runtime is told to know no cultures, so the environment answers.</summary>
    public static DeviceInfo Read()
    {
        var locale = Environment.GetEnvironmentVariable("LC_ALL") is { Length: > 0 } all ? all
            : Environment.GetEnvironmentVariable("LC_MESSAGES") is { Length: > 0 } messages ? messages
            : Environment.GetEnvironmentVariable("LANG") ?? "";
        var parts = locale.Split('.')[0].Split('_', '-');
        var info = new DeviceInfo { Model = Environment.MachineName, System = Environment.OSVersion.VersionString };
        if (parts[0].Length != 2)
            return info;

        var region = parts.Length > 1 ? parts[^1].ToUpperInvariant() : info.Region;
        var script = region is "TW" or "HK" or "MO" ? "-Hant" : "-Hans";
        return info with { Language = parts[0] == "zh" && parts.Length > 1 ? $"zh{script}" : parts[0].ToLower(CultureInfo.InvariantCulture), Region = region };
    }
}
