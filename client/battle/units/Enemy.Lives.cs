namespace Kestrune;

/// <summary>Bosses that don't fall at their last hit point, but become the next one.</summary>
public abstract partial class Enemy
{
    int _bossKillCount;

    /// <summary>Some bosses turn into the next stage's, where they stand.</summary>
    bool GoesOn()
    {
        var next = ContentsData.Id + 1;
        switch (Battle.BattleContentsType)
        {
            case BattleContentsType.DUNGEON when Battle.Dungeon is { } dungeon:
                Player.Instance.UpdateDungeonClear(dungeon.RegionId, ContentsData.Id % 100);
                return next <= dungeon.BattleEndId && changeBattleDetailData(next, "TEXT_DUNGEON_BOSS_POWER_UP");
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
            return false;

        Battle.StageNo = stageNo;
        (ContentsData, battleParam) = (row, row.BattleParam);
        playBattleParam = battleParam;
        Player.Say(notice);
        return true;
    }

    /// <summary>A raid's row holds several lives of rising strength. A blow that is strong enough takes more than one.</summary>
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
