namespace Kestrune;

/// <summary>Translates other players' messages into the player's language.</summary>
public static class ChatTranslation
{
    static readonly TimeSpan Patience = TimeSpan.FromSeconds(5);

    /// <summary>Returns the translation, or the line itself if none comes in time. Connection errors are not thrown.</summary>
    public static async Task<string> Translate(string line, Language language)
    {
        var place = Deployment.Current;
        var question = $"{line}&{CodeOf(language)}";
        // Opening a connection can take longer than a frame, so it must not run on the game's thread.
        var answer = await Task.Run(() => WebSocketQuestion.Ask(place.TranslationAddress, place.TranslationPort, question, Patience))
            .ConfigureAwait(false);
        return string.IsNullOrWhiteSpace(answer) ? line : answer;
    }

    static string CodeOf(Language language) => language switch
    {
        Language.KOREAN => "ko",
        Language.JAPANESE => "ja",
        Language.CHINESE_SIMPLIFIED => "zh-CN",
        Language.CHINESE_TRADITIONAL => "zh-TW",
        _ => "en",
    };
}
