using System.Net;

namespace Kestrune;

/// <summary>Where this build finds its server and its pages. Whoever starts the game may say otherwise.</summary>
public sealed record Deployment
{
    public static Deployment Current { get; set; } = new();

    /// <summary>The same while a server on this machine is still starting.</summary>
    public static Task<Deployment> Coming { get; set; } = Task.FromResult(Current);

    /// <summary>Tells where the game server is. Nobody is asked at port 0.</summary>
    public string InquiryAddress { get; init; } = "127.0.0.1";
    public int InquiryPort { get; init; } = 31000;

    /// <summary>The game server for the case that nobody tells.</summary>
    public string GameAddress { get; init; } = "127.0.0.1";
    public int GamePort { get; init; } = 25000;
    public IPEndPoint GamePlace => new(IPAddress.Parse(GameAddress), GamePort);

    /// <summary>Translates what is said in the chat.</summary>
    public string TranslationAddress { get; init; } = "127.0.0.1";
    public int TranslationPort { get; init; } = 30000;

    /// <summary>Why this machine's own server did not start; null where it did, or where another one is played on.</summary>
    public ServerTrouble? Trouble { get; init; }

    /// <summary>The folder in which that server keeps its world.</summary>
    public string World { get; init; } = "";

    public string TermsPage { get; init; } = "http://127.0.0.1:8801";
    public string PrivacyPage { get; init; } = "http://127.0.0.1:8802";
    public string StorePage { get; init; } = "https://sardove.example/store";
    public string MakerPage { get; init; } = "https://sardove.example/games";
    public string CommunityPage { get; init; } = "https://sardove.example";
    public string SupportMail { get; init; } = "support@sardove.example";
}
