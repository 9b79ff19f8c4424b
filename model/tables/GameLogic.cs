using System.Text.RegularExpressions;

namespace GameStruct;

/// <summary>Small rules that client and server share.</summary>
public sealed partial class GameLogic
{
    /// <summary>The name of players who have not chosen one yet.</summary>
    public const string Unnamed = "knight";

    const int Promotions = 80;

    public static GameLogic Instance { get; } = new();

    /// <summary>Allows 2 to 8 letters, digits and a few signs from the scripts of the supported languages.</summary>
    public string GetNameRegexPattern() =>
        @"^([a-z]|[A-Z]|[\u1100-\u11FF]|[\uAC00-\uD7A3]|[\u0061-\u007A]|[\u0041-\u005A]|[\u0030-\u0039]|[\u002D-\u005F]|" +
        @"[\u3041-\u3096]|[\u309D-\u309E]|[\u30A1-\u30FA]|[\u30FC]|[\u00C0-\u00D6]|[\u00D8-\u00F6]|[\u00F8-\u00FF]|[\u0100-\u017F]|" +
        @"[\u0180-\u024F]|[\u2C60-\u2C7F]|[\u20AC]|[\u4E00-\u9FEA]){2,8}$";

    public string RemoveWhiteSpace(string? name) => WhiteSpace().Replace(name ?? "", "");

    /// <summary>The player's promotion rank: the number of promotions completed without a gap.</summary>
    public int GetCurrentPromotionId(CommonData commonData, PropertyStorage storage)
    {
        for (var rank = 0; rank < Promotions; rank++)
        {
            if (storage.GetAchievement((int)AchievementDataId.RANK_PROMOTION + rank) is not { Finished: > 0 })
                return rank;
        }

        return Promotions;
    }

    [GeneratedRegex(@"\s")]
    private static partial Regex WhiteSpace();
}
