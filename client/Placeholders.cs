namespace Kestrune;

// Members that other parts of the system may call, but that do nothing here. Once implemented, a member moves to the other files of its class.

partial class Player
{
    /// <summary>Does nothing: the hero who fights can't be exchanged.</summary>
    public void ChangeHero(CreatureType type, int dataId) { }

    /// <summary>Does nothing: a hero's stars can't be raised.</summary>
    public bool TranscendHero(int creatureId) => true;

    /// <summary>Does nothing: levels and stars of skills can't be reset.</summary>
    public void ResetSkill() { }

    /// <summary>Does nothing: heroes merge as soon as copies are received.</summary>
    public void ProcessAutoHeroSynthesis() { }

    /// <summary>Does nothing: the player chooses what the hero wears.</summary>
    public void ProcessAutoEquip() { }

    /// <summary>Does nothing: there are no treasure plates.</summary>
    public void UpdateTreasurePlateCount(int dataId, int count) { }

    /// <summary>Does nothing: special rings have no levels.</summary>
    public void LevelUpSpecialRing(int ringId, int count) { }

    /// <summary>Does nothing: monsters can't become assistants.</summary>
    public void GetAssist(int monsterId) { }
}

partial class Battle
{
    /// <summary>Meant for a curse on long league fights; never raised.</summary>
    public static event BattleTimeoutHandler BattleTimeoutEvent { add { } remove { } }
}

partial class DataGame
{
    /// <summary>Does nothing: tables are checked when they are read.</summary>
    public void Verify() { }

    /// <summary>Always false: <see cref="RatingPopup"/> knows when to ask for a review.</summary>
    public static bool CheckReviewPredicate() => false;
}

partial class CanvasMain
{
    /// <summary>Does nothing: screens redraw themselves when the state changes.</summary>
    public void RefreshContents() { }

    /// <summary>Does nothing: each screen shows its own level limits.</summary>
    public void showReinforcementLevelLimitNotification() { }
}

partial class UIWorld
{
    /// <summary>Does nothing: no quest unlocks anything on this screen.</summary>
    public void processTutorial(AchievementDataId id) { }
}

partial class UIContents
{
    /// <summary>Does nothing: <see cref="UIMainMenu.openContents"/> opens the tab.</summary>
    public void openContents(TutorialQuestType type) { }
}

/// <summary>Does nothing: <see cref="TabHost"/> shows the tabs and their contents.</summary>
public sealed class UIContentsTabMenuVisible : Component
{
    public Node? ClassTabMenu, ContentsTabMenu, popupResetContentsLevel, popupAssistOpt;
    public Node[]? classNotificationList, contentsNotificationList;
    public Button? skillResetBtn, assistOptBtn;
}

partial class SocialManager
{
    readonly List<GameServiceAchievement> userAchievements = [];

    /// <summary>Always false: the player's quests are not reported to the platform.</summary>
    public bool FindGPGSAchievement(string id) => GetGPGSAchievement(id) != null;

    /// <summary>Always null, see <see cref="FindGPGSAchievement"/>.</summary>
    public GameServiceAchievement? GetGPGSAchievement(string id) => userAchievements.Find(achievement => achievement.Id == id);

    // These do nothing: rankings and quests are screens of the game.
    public void SetPlatformLeaderBoard() { }
    public void SetGPGSLeaderBoard() { }
    public void SetPlatformAchievement() { }
    public void SetGPGSAchievement() { }
    public void ShowPlatformLeaderBoard() { }
    public void ShowGPGSLeaderBoard() { }
    public void ShowPlatformAchievement() { }
    public void ShowGPGSAchievement() { }
}

/// <summary>An achievement that the platform keeps for the player.</summary>
public sealed record GameServiceAchievement(string Id);

partial class LocalNotification
{
    /// <summary>Does nothing: reminders need no preparation.</summary>
    public static void InitNotification() { }

    /// <summary>Does nothing: <see cref="SimpleNotification"/> works on every system.</summary>
    public static void SimpleIOSNotification(string title, string content, TimeRange range, DateTime selectDate) { }
}

partial class Share
{
    /// <summary>Does nothing: <see cref="SimpleShare"/> works on every system.</summary>
    public static void IOSShare(string title, string body) { }
}

// These have no behaviour: the game does not run on the phones that they are for.
public sealed class GeneralSharingiOSBridge;
public sealed class iOSPlugin;
public sealed class iOSPluginCallBacks;
public sealed class UIBindings;

partial class PTCharacter
{
    /// <summary>Does nothing: skills decide when a blow lands.</summary>
    public void HitEvent(string param) { }

    /// <summary>Does nothing, like <see cref="HitEvent"/>.</summary>
    public void ShootEvent(int index) { }

    /// <summary>Does nothing: pets have no clothes.</summary>
    public void UdpatePetSkin() { }

    /// <summary>Does nothing: <see cref="Reaction"/> shows hits.</summary>
    public void ShowDamagedEffect() { }
}

/// <summary>Does nothing: <see cref="NetworkManager"/> does its regular work in every frame.</summary>
public sealed class NetworkLoop : Component
{
    /// <summary>In seconds.</summary>
    public float RefreshTime = 5;
}

/// <summary>Does nothing: the box is meant for a scene editor, and scenes are written as text.</summary>
public sealed class DebugCube : Component
{
    public Vector3 Center, Size;
}

/// <summary>Does nothing: the battlefield's camera never moves.</summary>
public sealed class BattleCameraController : Component
{
    public void battleChanged(BattleContentsType type) { }
    public void LimitCameraArea() { }
}

/// <summary>Does nothing: rankers are shown as rows of lists.</summary>
public sealed class RankerWidget : Component
{
    public void UpdateInfo(int rank, string userName, int weaponId, int weaponSkinId, int costumeId, int cloudId, int petId) { }
}

/// <summary>Does nothing: there are no treasure plates to draw.</summary>
public sealed class TreasurePlateDrawResult : PopupBase
{
    public Button? btnDraw, btnExit;
    public Toggle? toggleAutoDraw;
    public Text? textAutoDrawCount, remainedDiamond;
    public Node? itemList;
}

/// <summary>Does nothing: <see cref="UIMainMenu"/> opens the lists of gear.</summary>
public sealed class UIEquipment : Component
{
    public enum MenuType { WEAPON }

    public void moveMenu(NotificationType type) { }
    public void openContents(TutorialQuestType type) { }
}

/// <summary>Does nothing: there are no vehicles to wear yet.</summary>
public sealed class UIEquipmentVehicle : Component
{
    public void updateItemList() { }
    public void Equip(int costumeId) { }
    public void UnEquip() { }
}

/// <summary>Has no behaviour: there are no vehicles to buy yet.</summary>
public sealed class UIShopCostumeVehicle : Component;

partial class UICharacter
{
    /// <summary>Does nothing: no quest is done on this screen.</summary>
    public void openContents(TutorialQuestType type) { }
}

partial class UICharacterHero
{
    public enum MenuType { NONE = -1, KNIGHT, WARRIOR, ASSASSIN, ARCHER, MAGE }

    /// <summary>Does nothing: all heroes are knights.</summary>
    public void ChangeMenu(MenuType type) { }

    /// <summary>Does nothing: no quest is done on this screen.</summary>
    public void openContents(TutorialQuestType type) { }

    /// <summary>Does nothing: no notification leads to this list.</summary>
    public void moveMenu(NotificationType type) { }

    /// <summary>Does nothing: the list redraws itself when the heroes change.</summary>
    public void HeroChanged(CreatureType type) { }

    /// <inheritdoc cref="HeroChanged"/>
    public void UpdateItemList() { }
}

partial class UISkill
{
    public enum MenuType { NONE = -1, SKILL }

    /// <summary>Does nothing: the list of skills is the only tab.</summary>
    public void ChangeMenu(MenuType type) { }
}

partial class UICharacterAppearance
{
    /// <summary>Does nothing: the picture shows no skins.</summary>
    public void ApplySkinChanges() { }
}

partial class UICharacterTitle
{
    /// <summary>Does nothing: titles have no abilities yet.</summary>
    public void showAbility() { }
}

partial class CharacterTitlePopup
{
    /// <summary>The elements for the details of a title. No code writes to them yet.</summary>
    public Text? popupTitleText, characterTitle, desc, holdingEffectText, ability, repeatCount;
    public Slider? slider;
    public Button? btnHelp;

    /// <summary>Does nothing: titles have no details yet.</summary>
    public void SetData(int dataId) { }

    /// <summary>Always empty: no title belongs to monsters.</summary>
    public List<string> getMapNameList(int startMonsterId, int endMonsterId) => [];
}
