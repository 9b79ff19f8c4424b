namespace Kestrune;

/// <summary>One message of the chat: the parts of its row, and what tells whether the next one goes on where it ended.</summary>
public sealed class AreaScript : Component
{
    /// <summary>The whole row, as high as what is in it.</summary>
    public readonly Rect AreaRect = null!;
    public readonly Rect BoxRect = null!;
    public readonly Text TextRect = null!;
    public readonly Node Tail = null!;
    public readonly Text TimeText = null!;
    public readonly Text UserText = null!;

    /// <summary>Only where a new day begins.</summary>
    public readonly Text? DateText;
    public readonly Image UserImage = null!;

    /// <summary>The sender's league.</summary>
    public readonly Image CharacterAppearance = null!;
    public readonly Button ReportBtn = null!;

    /// <summary>To the minute, as "2026-03-01-08-05".</summary>
    public string Time { get; set; } = "";
    public string User { get; set; } = "";
}
