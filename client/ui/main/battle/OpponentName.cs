using static Kestrune.BattleContentsType;

namespace Kestrune;

/// <summary>What the opponents of the running fight are called, and how many lives are left where they have several.</summary>
public sealed class OpponentName
{
    (BattleUnit?, int, int) known;

    public string Value { get; private set; } = "";

    /// <summary>Updates the name when the opponent, the stage or the number of kills has changed.</summary>
    public void Follow()
    {
        var battle = Battle.Instance;
        var now = (battle.GetBattleUnit(BattleUnit.EnemySide, 0), battle.StageNo, battle.NumberOfMonsterKills);
        if (now == known)
            return;

        known = now;
        Value = Find(battle, now.Item1 as Enemy);
    }

    static string Find(Battle battle, Enemy? boss)
    {
        var (tables, texts) = (DataGame.Instance.CommonData, DataText.Instance);
        var name = boss == null ? ""
            : texts.GetText(battle.BattleContentsData.BossNameAlias is { Length: > 0 } own ? own : tables.GetCreature(boss.CreatureId).NameAlias);
        return battle.BattleContentsType switch
        {
            LEAGUE_USER or DUEL => battle.OpponentStorage.UserProp.UserName,
            HUNTING_BOSS => $"{texts.GetText("TEXT_VILLAIN")} {texts.GetText("TEXT_RANK_ORDER")}{battle.BattleContentsData.BossNo} {name}",
            PROMOTION => texts.GetText("TEXT_SUM_OF_BOSS_HP"),
            DUNGEON => $"[{texts.GetTextValue("TEXT_CONTENTS_STEP", battle.StageNo % 100)}] {name}",
            RAID when tables.GetRaidDataByBattleId(battle.StageNo) is { } raid => $"{name} x{raid.MaxStage - battle.NumberOfMonsterKills}",
            _ => name,
        };
    }
}
