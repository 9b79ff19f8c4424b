namespace Kestrune;

// Other parts of the system may call all of this, and nothing happens here. What gets something to do moves to the rest of its class.

partial class Player
{
    /// <summary>One hero fights, and no other takes its place.</summary>
    public void ChangeHero(CreatureType type, int dataId) { }

    /// <summary>A hero's stars don't change.</summary>
    public bool TranscendHero(int creatureId) => true;

    /// <summary>Levels and stars of skills stay: there is nothing to give back.</summary>
    public void ResetSkill() { }

    /// <summary>Heroes merge as soon as copies come, and what is worn is the player's choice: these switches have nothing to catch up on.</summary>
    public void ProcessAutoHeroSynthesis() { }

    /// <inheritdoc cref="ProcessAutoHeroSynthesis"/>
    public void ProcessAutoEquip() { }

    /// <summary>Nobody has treasure plates.</summary>
    public void UpdateTreasurePlateCount(int dataId, int count) { }

    /// <summary>Special rings have no levels.</summary>
    public void LevelUpSpecialRing(int ringId, int count) { }

    /// <summary>No monster joins as an assistant.</summary>
    public void GetAssist(int monsterId) { }
}

partial class Battle
{
    /// <summary>For a curse on league fights that drag on. Nobody casts it.</summary>
    public static event BattleTimeoutHandler BattleTimeoutEvent { add { } remove { } }
}

partial class CanvasMain
{
    /// <summary>Every screen draws itself.</summary>
    public void RefreshContents() { }

    /// <summary>Each screen tells of its own limits.</summary>
    public void showReinforcementLevelLimitNotification() { }
}

partial class UIWorld
{
    /// <summary>Nothing here opens with a quest.</summary>
    public void processTutorial(AchievementDataId id) { }
}

partial class UIContents
{
    /// <summary>The menu leads here; the tab stays.</summary>
    public void openContents(TutorialQuestType type) { }
}

/// <summary>Rankers are known by their rows in the lists.</summary>
public sealed class RankerWidget : Component
{
    public void UpdateInfo(int rank, string userName, int weaponId, int weaponSkinId, int costumeId, int cloudId, int petId) { }
}
