namespace Kestrune;

/// <summary>The monster race: three random monsters on a random map, and diamonds for the place of the one that the player chose.</summary>
public sealed partial class Player
{
    const int Runners = 3, RaceMaps = 8;

    public void CreateMonsterRaceInfo()
    {
        if (_monsterRaceInfo.MonsterIdList.Count > 0)
            return;

        _monsterRaceInfo.MapId = GameUtil.Random(0, RaceMaps) + 1;
        var monsters = Enumerable.Range(0, commonData.GetMonsterRaceDataCount())
            .Select(i => commonData.GetMonsterRaceDataByIndex(i)!.MonsterId).Distinct().ToList();
        while (_monsterRaceInfo.MonsterIdList.Count < Runners && monsters.Count > 0)
        {
            var runner = monsters[GameUtil.Random(0, monsters.Count)];
            monsters.Remove(runner);
            _monsterRaceInfo.MonsterIdList.Add(runner);
        }
    }

    /// <summary>A monster's speed bonus on the map of this race, in percent.</summary>
    public int GetMapBonus(MonsterRaceData runner) => runner.BonusMapId == _monsterRaceInfo.MapId ? (int)Rule("MONSTER_RACE_MAP_BONUS") : 0;

    public int GetMonsterRacePrize(int rank) => (int)Rule($"MONSTER_RACE_RANK_{rank}_REWARD");

    /// <summary>Chooses a monster. Returns false and shows a toast if no race is left today.</summary>
    public bool BetOnMonster(int lane)
    {
        if (!HasRaceLeft())
            return false;

        _monsterRaceInfo.SelectedIndex = lane;
        return true;
    }

    /// <summary>Takes one of the day's races, once the player has bet on a monster.</summary>
    public bool StartMonsterRace() =>
        HasRaceLeft() && _monsterRaceInfo.SelectedIndex >= 0 && UseQuota(ContentQuotaType.MONSTER_RACE, SharedQuota);

    bool HasRaceLeft()
    {
        var isLeft = propStorage.GetContentQuota(ContentQuotaType.MONSTER_RACE, SharedQuota) is { Value: > 0 };
        if (!isLeft)
            Say("TEXT_NOTIFICATION_NOT_ENOUGH_CONTENTQUOTA");
        return isLeft;
    }

    public void GiveMonsterRaceReward(int rank)
    {
        var diamonds = GetMonsterRacePrize(rank);
        GiveReward(ItemType.DIAMOND, 0, diamonds);
        ClientLogging.Instance.Send($"AD, MR, val:{diamonds}, cur:{UserProperty.Diamond}");
        resetMonsterRaceInfo();
        MonsterRaceChangedEvent?.Invoke();
    }

    public void resetMonsterRaceInfo()
    {
        _monsterRaceInfo.MonsterIdList.Clear();
        _monsterRaceInfo.SelectedIndex = -1;
    }
}
