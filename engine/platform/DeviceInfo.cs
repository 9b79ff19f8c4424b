using System.Globalization;

namespace Engine.Platform;

/// <summary>The machine's model and system, and its owner's language and region.</summary>
public sealed record DeviceInfo
{
    static readonly string[] Variables = ["LC_ALL", "LC_MESSAGES", "LANG"];

    /// <summary>A language code, for Chinese with its script: "ko", "zh-Hant".</summary>
    public string Language { get; init; } = "en";

    /// <summary>A country code of two letters, such as "KR".</summary>
    public string Region { get; init; } = "US";
    public string Model { get; init; } = "Desktop";
    public string System { get; init; } = "Desktop";

    /// <summary>Reads the locale from environment variables, because the runtime is configured without culture data.</summary>
    /// <param name="preferred">The locale to use if no environment variable has one: "ja_JP", "zh-Hant-TW".</param>
    public static DeviceInfo Read(string preferred = "")
    {
        var locale = Variables.Select(Environment.GetEnvironmentVariable).FirstOrDefault(static value => value is { Length: > 0 });
        return Parse(locale ?? preferred) with { Model = Environment.MachineName, System = Environment.OSVersion.VersionString };
    }

    public static DeviceInfo Parse(string locale)
    {
        var info = new DeviceInfo();
        var parts = locale.Split('.')[0].Split('_', '-');
        if (parts[0].Length != 2)
            return info;

        var region = parts.Length > 1 && parts[^1].Length == 2 ? parts[^1].ToUpperInvariant() : info.Region;
        var script = region is "TW" or "HK" or "MO" || parts.Contains("Hant") ? "-Hant" : "-Hans";
        var language = parts[0] == "zh" && parts.Length > 1 ? $"zh{script}" : parts[0].ToLower(CultureInfo.InvariantCulture);
        return info with { Language = language, Region = region };
    }
}
