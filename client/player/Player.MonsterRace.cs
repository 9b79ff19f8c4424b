namespace Kestrune;

/// <summary>The monster race: three runners on a land drawn by chance, and diamonds for the place of the one picked.</summary>
public sealed partial class Player
{
    const int Runners = 3, RaceMaps = 8;

    public void CreateMonsterRaceInfo()
    {
        if (_monsterRaceInfo.MonsterIdList.Count > 0)
            return;

        _monsterRaceInfo.MapId = GameUtil.Random(0, RaceMaps) + 1;
        var monsters = Enumerable.Range(0, commonData.GetMonsterRaceDataCount()).Select(i => commonData.GetMonsterRaceDataByIndex(i)!.MonsterId).Distinct().ToList();
        while (_monsterRaceInfo.MonsterIdList.Count < Runners && monsters.Count > 0)
        {
            var runner = monsters[GameUtil.Random(0, monsters.Count)];
            monsters.Remove(runner);
            _monsterRaceInfo.MonsterIdList.Add(runner);
        }
    }

    public void GiveMonsterRaceReward(int rank)
    {
        var diamonds = Rule($"MONSTER_RACE_RANK_{rank}_REWARD");
        GiveReward(ItemType.DIAMOND, 0, diamonds);
        ClientLogging.Instance.Send($"AD, MR, val:{diamonds}, cur:{UserProperty.Diamond}");
        resetMonsterRaceInfo();
        MonsterRaceChangedEvent?.Invoke();
        RefreshDots(NotificationType.MONSTER_RACE_FREE_QUOTA_REMAINED);
    }

    public void resetMonsterRaceInfo()
    {
        _monsterRaceInfo.MonsterIdList.Clear();
        _monsterRaceInfo.SelectedIndex = -1;
    }
}
