namespace Kestrune;

/// <summary>Puts what others write into the reader's language.</summary>
public static class ChatTranslation
{
    static readonly TimeSpan Patience = TimeSpan.FromSeconds(5);

    /// <summary>Each line has an answer of its own: the translation, or the line itself where none comes in time. It never fails.</summary>
    public static async Task<string> Translate(string line, Language language)
    {
        var place = Deployment.Current;
        var question = $"{line}&{CodeOf(language)}";
        // Even to begin a connection takes longer than a frame has.
        var answer = await Task.Run(() => WebSocketQuestion.Ask(place.TranslationAddress, place.TranslationPort, question, Patience)).ConfigureAwait(false);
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
