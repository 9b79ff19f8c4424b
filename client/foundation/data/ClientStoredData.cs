using System.Text.Json;
using System.Text.Json.Serialization;
using Kestrune;

/// <summary>The settings and other values that are stored on this machine.</summary>
public sealed class ClientStoredData : IJsonOnDeserialized
{
    public const int MAX_REVIEW_SHOWING_COUNT = 2;
    public const int MAX_BLOCK_USER_COUNT = 30;

    /// <summary>The indices in <see cref="ReservedBoolValues"/>.</summary>
    public const int SkillEffects = 0, SweepByEntries = 1, BattleEffects = 2, LanguageChosen = 3, LeagueFought = 4, GreetingSeen = 5,
        ChatTranslation = 6, AutoLeagueStart = 7, RankerChallenge = 8;

    const int Places = 10;

    static readonly JsonSerializerOptions Json = new() { IncludeFields = true };

    /// <summary>The account's id; empty until there is an account.</summary>
    public string? Guid;

    /// <summary>The format version of the local copy of the player's state, which is ignored if this is not the current one.</summary>
    public int PropertyStorageVer;
    public float BGMVolume;
    public float SFXVolume;
    public int Platform;
    public Language Language;
    public int ReviewShowingCount;
    public bool ReviewOk;
    public bool Push;
    public bool AutoHeroSynthesis;
    public bool AutoEquipmentSynthesis;
    public bool AutoEquipped;
    public bool AutoSkill;
    public int HeroSpeechIndex;
    public int BossSpeechIndex;
    public List<string> BlockUserList = [];
    public bool FirstOpen;
    public DateTime WeeklyGiftTaken;

    /// <summary>When the last message was sent that the player has read in each chat room.</summary>
    public Dictionary<ChatType, DateTime> ChatRead = [];

    /// <summary>
    /// Switches by index. Add new settings as fields with a default in <see cref="Init"/>, not here: a stored array of another length counts as
    /// damaged.
    /// </summary>
    public bool[] ReservedBoolValues = [];

    /// <summary>The chosen number of levels per press: at index 0 on the reinforcement screen, at 1 on the level screen.</summary>
    public int[] ReservedIntValues = [];
    public float[] ReservedFloatValues = [];

    public ClientStoredData() => Init();

    /// <summary>Resets all values except those of the review prompt.</summary>
    public void Init()
    {
        const int android = 11;
        (Guid, PropertyStorageVer, Platform, Language) = (null, 0, android, Language.NONE);
        (BGMVolume, SFXVolume, Push) = (0.5f, 0.5f, true);
        (AutoHeroSynthesis, AutoEquipmentSynthesis, AutoEquipped, AutoSkill, FirstOpen) = (false, false, false, false, false);
        (HeroSpeechIndex, BossSpeechIndex) = (0, 0);
        WeeklyGiftTaken = default;
        ChatRead = [];
        BlockUserList = [];
        ReservedBoolValues = [true, true, true, false, true, false, true, false, true, false];
        ReservedIntValues = new int[Places];
        ReservedFloatValues = new float[Places];
    }

    /// <summary>Takes the machine's language where none was chosen.</summary>
    public void SetLanguage()
    {
        if (Language == Language.NONE)
            Language = Languages.OfSystem;
    }

    public bool AddBlockUser(string userName)
    {
        if (BlockUserList.Count >= MAX_BLOCK_USER_COUNT || IsBlockUser(userName))
            return false;

        BlockUserList.Add(userName);
        DataGame.Instance.SaveClientStoredData();
        return true;
    }

    public bool IsBlockUser(string userName) => BlockUserList.Contains(userName);

    public void RemoveBlockUser(string userName)
    {
        if (BlockUserList.Remove(userName))
            DataGame.Instance.SaveClientStoredData();
    }

    /// <summary>Rejects a record with values that would cause errors later.</summary>
    void IJsonOnDeserialized.OnDeserialized()
    {
        if (ReservedBoolValues is not { Length: Places } || ReservedIntValues is not { Length: Places } ||
            ReservedFloatValues is not { Length: Places } || BlockUserList?.Contains(null!) != false || ChatRead == null ||
            !Enum.IsDefined(Language))
            throw new JsonException("a value is missing or out of range");
    }

    public override string ToString() => JsonSerializer.Serialize(this, Json);
}
