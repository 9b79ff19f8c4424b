using static Kestrune.UIContents.MenuType;

namespace Kestrune;

/// <summary>The game modes besides the league, with a column of tabs.</summary>
public sealed partial class UIContents : Component
{
    /// <summary>The tab that each notification leads to.</summary>
    static readonly Dictionary<NotificationType, MenuType> Moves = new()
    {
        [NotificationType.DUEL_FREE_QUOTA_REMAINED] = DUEL,
        [NotificationType.RAID_FREE_QUOTA_REMAINED] = RAID,
        [NotificationType.TOWER_FREE_QUOTA_REMAINED] = TOWER,
        [NotificationType.DEFENSIVE_BATTLE_FREE_QUOTA_REMAINED] = DEFENSE,
        [NotificationType.MONSTER_RACE_FREE_QUOTA_REMAINED] = MONSTER_RACE,
    };

    public enum MenuType { NONE = -1, DUNGEON, DUEL, RAID, DEFENSE, TOWER, FOLLOWER, MONSTER_RACE, DIMENSION_PLUNDER, DEVIL }

    TabHost Host => Get<TabHost>()!;

    public void ChangeMenu(MenuType type) => Host.Open((int)type);

    protected override void Built()
    {
        CanvasMain.ContentsMoveEvent += moveMenu;
        Host.MayOpen = static tab => (MenuType)tab <= MONSTER_RACE || IsInPreparation();
    }

    protected override void Destroyed() => CanvasMain.ContentsMoveEvent -= moveMenu;

    static bool IsInPreparation()
    {
        Player.Say("TEXT_UPDATE_IS_IN_PREPARATION");
        return false;
    }

    void moveMenu(NotificationType type)
    {
        if (Moves.TryGetValue(type, out var menu))
            ChangeMenu(menu);
    }
}
