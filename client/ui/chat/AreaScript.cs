namespace Kestrune;

/// <summary>One message of the chat: the parts of its row, and what tells whether the next one goes on where it ended.</summary>
public sealed class AreaScript : Component
{
    /// <summary>The speech box; in it is the text.</summary>
    public Rect BoxRect = null!;
    public Text TextRect = null!;

    /// <summary>Only on what somebody says.</summary>
    public Node? Tail;
    public Text? TimeText;
    public Text? UserText;

    /// <summary>Only where a new day begins.</summary>
    public Text? DateText;

    /// <summary>Only on what others say.</summary>
    public Node? UserImage;

    /// <summary>The sender's league.</summary>
    public Image? CharacterAppearance;
    public Button? ReportBtn;

    /// <summary>To the minute, as "2026-03-01-08-05".</summary>
    public string Time { get; set; } = "";
    public string User { get; set; } = "";
}
