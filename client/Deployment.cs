using System.Net;

namespace Kestrune;

/// <summary>The addresses of the servers and web pages. The program that starts the game can replace these defaults.</summary>
public sealed record Deployment
{
    public static Deployment Current { get; set; } = new();

    /// <summary>The deployment to use once a server on this machine has started; it then becomes <see cref="Current"/>.</summary>
    public static Task<Deployment> Coming { get; set; } = Task.FromResult(Current);

    /// <summary>The service that returns the game server's address. Port 0 skips it.</summary>
    public string InquiryAddress { get; init; } = "127.0.0.1";
    public int InquiryPort { get; init; } = 31000;

    /// <summary>The game server to use if that service is skipped or does not answer.</summary>
    public string GameAddress { get; init; } = "127.0.0.1";
    public int GamePort { get; init; } = 25000;
    public IPEndPoint GamePlace => new(IPAddress.Parse(GameAddress), GamePort);

    /// <summary>The server that translates chat messages.</summary>
    public string TranslationAddress { get; init; } = "127.0.0.1";
    public int TranslationPort { get; init; } = 30000;

    /// <summary>Why the server on this machine did not start; null if it did or if a remote server is used.</summary>
    public ServerTrouble? Trouble { get; init; }

    /// <summary>The data folder of the server that did not start.</summary>
    public string World { get; init; } = "";

    public string TermsPage { get; init; } = "http://127.0.0.1:8801";
    public string PrivacyPage { get; init; } = "http://127.0.0.1:8802";
    public string StorePage { get; init; } = "http://127.0.0.1:8804";
    public string MakerPage { get; init; } = "http://127.0.0.1:8804";
    public string CommunityPage { get; init; } = "http://127.0.0.1:8803";
    public string SupportMail { get; init; } = "support@sardove.example";
}
