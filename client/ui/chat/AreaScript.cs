namespace Kestrune;

/// <summary>The row of one chat message. Consecutive messages with the same time and sender are shown as one block.</summary>
public sealed class AreaScript : Component
{
    /// <summary>The speech bubble around the text.</summary>
    public Rect BoxRect = null!;
    public Text TextRect = null!;

    /// <summary>Tail, time and name exist only in players' messages.</summary>
    public Node? Tail;
    public Text? TimeText;
    public Text? UserText;

    /// <summary>The date, only in the rows that separate days.</summary>
    public Text? DateText;

    /// <summary>Picture, league and report button exist only in messages of other players.</summary>
    public Node? UserImage;

    /// <summary>The sender's league.</summary>
    public Image? CharacterAppearance;
    public Button? ReportBtn;

    /// <summary>To the minute, as "2026-03-01-08-05".</summary>
    public string Time { get; set; } = "";
    public string User { get; set; } = "";
}
