namespace Kestrune;

/// <summary>Bosses that continue as the next, stronger boss when their hit points run out.</summary>
public abstract partial class Enemy
{
    int _bossKillCount;

    /// <summary>Turns a boss without hit points into the next one. Returns false if there is none and it dies.</summary>
    bool GoesOn()
    {
        var next = ContentsData.Id + 1;
        switch (Battle.BattleContentsType)
        {
            case BattleContentsType.DUNGEON when Battle.Dungeon is { } dungeon:
                Player.Instance.UpdateDungeonClear(dungeon.RegionId, ContentsData.Id % 100);
                return changeBattleDetailData(next <= dungeon.BattleEndId ? next : 0, "TEXT_DUNGEON_BOSS_POWER_UP");
            case BattleContentsType.DEVILS_WORLD:
                return changeBattleDetailData(next, "TEXT_DEVILS_WORLD_BOSS_POWER_UP");
            case BattleContentsType.EVENT_DUNGEON:
                return changeBattleDetailData(next, "TEXT_DUNGEON_BOSS_POWER_UP");
            case BattleContentsType.RAID:
                (_bossKillCount, battleParam) = (_bossKillCount + 1, ContentsData.BattleParam);
                return updateRaidBossBattleParameter();
            default:
                return false;
        }
    }

    bool changeBattleDetailData(int stageNo, string notice)
    {
        var row = DataGame.Instance.CommonData.GetBattleContentsData(stageNo);
        if (row.Id == 0 || row.ContentsType != ContentsData.ContentsType)
        {
            // Each boss counts for the result of the fight. The last one pays nothing on top.
            ContentsData = default;
            return false;
        }

        Battle.StageNo = stageNo;
        (ContentsData, battleParam) = (row, row.BattleParam);
        playBattleParam = battleParam;
        Player.Say(notice);
        return true;
    }

    /// <summary>Starts the raid boss's next life; a stage has several, each stronger. Damage beyond one life counts against the next ones.</summary>
    bool updateRaidBossBattleParameter()
    {
        var tables = DataGame.Instance.CommonData;
        for (var over = Math.Max(0, -playBattleParam.Hp); ; _bossKillCount++)
        {
            if (_bossKillCount >= ContentsData.BossNo)
            {
                (_bossKillCount, ContentsData) = (0, tables.GetBattleContentsData(ContentsData.Id + 1));
                if (ContentsData.BossNo <= 0 || ContentsData.ContentsType != ContentsType.RAID)
                    return false;

                Battle.StageNo = ContentsData.Id;
            }

            var before = tables.GetBattleContentsData(ContentsData.Id - 1) is { ContentsType: ContentsType.RAID } row ? row.BattleParam : default;
            var share = (_bossKillCount + 1d) / ContentsData.BossNo;
            battleParam.Hp = ContentsData.BattleParam.Hp * share + before.Hp;
            battleParam.Damage = ContentsData.BattleParam.Damage * share + before.Damage;
            if (battleParam.Hp > over)
                break;

            over -= battleParam.Hp;
            Battle.KillMonster();
        }

        playBattleParam = battleParam;
        return true;
    }
}
