using static Kestrune.BattleContentsType;

namespace Kestrune;

public sealed partial class CanvasMain
{
    int prevLeagueId;

    /// <summary>Whether the idle league battle runs; menus stay shut during challenges.</summary>
    public static bool IsLeague => Battle.Instance is not { } battle || battle.BattleContentsType is LEAGUE or LEAGUE_USER or NONE;

    void BindBattle() => Battle.BattleChangedEvent += BattleChanged;

    void ReleaseBattle() => Battle.BattleChangedEvent -= BattleChanged;

    void BattleChanged(BattleContentsType type)
    {
        Popup.SetCanvas();
        if (type is LEAGUE or LEAGUE_USER or HUNTING_NORMAL)
        {
            if (Battle.Instance.LeagueData is not { } league || league.DataId == prevLeagueId)
                return;

            prevLeagueId = league.DataId;
            SoundManager.Instance.PlayBGM(DataGame.Instance.CommonData.GetMapData(league.MapId).SoundName ?? "");
            return;
        }

        prevLeagueId = 0;
        SoundManager.Instance.PlayBGM(type switch
        {
            HUNTING_BOSS => "SOUND_BGM_BOSS",
            DUNGEON or EVENT_DUNGEON => "SOUND_BGM_DUNGEON",
            DEFENSIVE_BATTLE => "SOUND_BGM_DEFENSE",
            _ => $"SOUND_BGM_{type}",
        });
    }
}
