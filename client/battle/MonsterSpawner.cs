using static Kestrune.BattleContentsType;

namespace Kestrune;

/// <summary>Spawns the opponents of every mode and removes them.</summary>
public sealed class MonsterSpawner : Component
{
    const int Horde = 100, BossIds = 5000, Bosses = 31;
    const float Apart = 0.9f, Ground = 1.83f, LaneWidth = 0.14f;

    /// <summary>Monsters that keep spawning walk on this many lanes, which differ slightly in height.</summary>
    const int Lanes = 4;

    /// <summary>How far from the ends of the field hunted monsters appear.</summary>
    const float Margin = 1;

    /// <summary>How far behind the opponent's place the monsters of the defensive battle appear, out of sight.</summary>
    const float Beyond = 2.5f;

    readonly List<(CreatureData Creature, string Label, int Count)> coming = [];
    readonly List<Enemy> _livingCreatures = [];

    /// <summary>How many monsters of each kind the defensive battle still has to spawn.</summary>
    readonly List<int> _defensiveBattleMonsterList = [];
    int _monsterSpawnCount;
    float _monsterSpawnInterval;

    /// <summary>How many monsters are on the field at once in modes that keep spawning them.</summary>
    public static int MaxMonsterCount => Field.BattleContentsType == HUNTING_NORMAL ? 2 : 24;
    public bool MonsterAllDied { get; private set; }

    /// <summary>Whether monsters will appear during the fight.</summary>
    public bool HasMore => IsStream && coming.Count > 0;

    static Battle Field => Battle.Instance;
    static bool IsStream => Field.BattleContentsType is DEFENSIVE_BATTLE or HUNTING_NORMAL;

    /// <summary>Makes sure that the pools hold enough nodes for all opponents of the fight.</summary>
    public IEnumerator<Wait> Prepare()
    {
        coming.Clear();
        FindComing();
        foreach (var (_, label, count) in coming)
        {
            if (ObjectPool.Instance.GetPoolCount(label) >= count)
                continue;

            var made = false;
            ObjectPool.Instance.CreatePool(label, count, () => made = true);
            yield return Wait.Until(() => made);
        }
    }

    public void SummonMonster()
    {
        (MonsterAllDied, _monsterSpawnCount, _monsterSpawnInterval) = (false, 0, 0);
        _defensiveBattleMonsterList.Clear();
        foreach (var (_, _, count) in coming)
            _defensiveBattleMonsterList.Add(count);
        for (var i = 0; !IsStream && coming.Count > 0 && i < coming[0].Count; i++)
            Summon(coming[0].Creature, coming[0].Label, i);
    }

    /// <summary>Called in every frame of a fight. Replaces killed monsters, or notices that all are dead.</summary>
    public void Refill()
    {
        // Remove inactive units before the pool reuses their nodes.
        _livingCreatures.RemoveAll(static unit => !unit.Node.Active);
        var living = GetMonsterCount();
        switch (Field.BattleContentsType)
        {
            case HUNTING_NORMAL:
                for (var missing = IsDue(0.1f) ? MaxMonsterCount - living : 0; missing > 0; missing--)
                    Summon(coming[0].Creature, coming[0].Label, _monsterSpawnCount);
                break;
            case DEFENSIVE_BATTLE when _monsterSpawnCount < Horde:
                for (var missing = IsDue(0.2f) ? Math.Min(MaxMonsterCount - living, Horde - _monsterSpawnCount) : 0; missing > 0; missing--)
                    SummonDefensiveBattleMonster();
                break;
            default:
                MonsterAllDied = living == 0;
                break;
        }
    }

    /// <summary>Removes all monsters. Dying ones too, because their delayed removal would otherwise happen during the next fight.</summary>
    public void RemoveMonster()
    {
        foreach (var unit in _livingCreatures)
            unit.ForceKill();
        _livingCreatures.Clear();
    }

    public void BattleFinished()
    {
        foreach (var unit in _livingCreatures)
            unit.ChangeState(CreatureState.IDLE);
    }

    /// <summary>How many opponents are alive.</summary>
    int GetMonsterCount()
    {
        var living = 0;
        foreach (var unit in _livingCreatures)
            living += unit.IsDied ? 0 : 1;
        return living;
    }

    bool IsDue(float seconds)
    {
        _monsterSpawnInterval += Game.Time.Delta;
        if (_monsterSpawnInterval < seconds)
            return false;

        _monsterSpawnInterval -= seconds;
        return true;
    }

    /// <summary>Spawns a monster of a random kind. In total there are as many of each kind as the table says.</summary>
    void SummonDefensiveBattleMonster()
    {
        var kind = 0;
        for (var roll = Game.Random.Next(Horde) - coming[0].Count; roll >= 0 && kind < coming.Count - 1; roll -= coming[kind].Count)
            kind++;
        if (_defensiveBattleMonsterList[kind] == 0)
            kind = Math.Max(0, _defensiveBattleMonsterList.FindIndex(static left => left > 0));
        if (Summon(coming[kind].Creature, coming[kind].Label, _monsterSpawnCount))
            _defensiveBattleMonsterList[kind]--;
    }

    void FindComing()
    {
        var (tables, stage) = (DataGame.Instance.CommonData, Field.StageNo);
        switch (Field.BattleContentsType)
        {
            case HUNTING_BOSS:
                Come(BossIds + (stage % Bosses == 0 ? Bosses : stage % Bosses));
                break;
            case DUNGEON:
                Come(Field.Dungeon?.BossId ?? 0);
                break;
            case PROMOTION:
                Come(tables.GetMilitaryRank(Player.Instance.GetNextPromotionId()).BossList[0]);
                break;
            case RAID:
                Come(tables.GetRaidDataByBattleId(stage)?.BossId ?? 0);
                break;
            case TOWER:
                Come(tables.GetDimensionTowerData(stage % 100)?.CreatureId ?? 0, Horde);
                break;
            case DEVILS_WORLD:
                Come(stage);
                break;
            case EVENT_DUNGEON when tables.GetEventDungeonData(stage % 100) is { } dungeon:
                Come(dungeon.MonsterList[0], 1, dungeon.BossPrefab);
                break;
            case DEFENSIVE_BATTLE when tables.GetDefensiveBattleDataByBattleId(stage) is { } defence:
                foreach (var (id, share) in defence.MonsterIdList.Zip(defence.MonsterSpawnProbList))
                    Come(id, share);
                break;
            case HUNTING_NORMAL:
                Come(tables.GetMonsterParty(Field.EnemyPartyId).MonsterId, MaxMonsterCount);
                break;
        }

        void Come(int id, int count = 1, string? label = null)
        {
            if (count > 0 && tables.HasCreature(id))
                coming.Add((tables.GetCreature(id), label ?? tables.GetCreature(id).Prefab, count));
        }
    }

    /// <returns>False if the pool has no free node, or holds something else than opponents.</returns>
    bool Summon(CreatureData creature, string label, int number)
    {
        if (ObjectPool.Instance.GetObject(label, Field.Node, true) is not { } body)
            return false;
        if (body.Get<Enemy>() is not { } unit)
        {
            ObjectPool.Instance.ReleaseObject(body);
            return false;
        }

        // Drawn behind the hero, so that large monsters don't hide it.
        body.SiblingIndex = 0;
        body.Tag = BattleUnit.EnemySide;
        // Listed first, so that it is removed even if it can't be set up.
        _livingCreatures.Add(unit);
        unit.Init(creature, Field.StageNo);
        // All stand with their feet on the same line.
        var x = Field.BattleContentsType switch
        {
            TOWER => number * Apart,
            HUNTING_NORMAL => Game.Random.Between(Field.MapLeft + Margin, Field.MapRight - Margin),
            DEFENSIVE_BATTLE => Field.AnyOpponentPlace.X + Beyond,
            _ => Field.OpponentPlace.X,
        };
        var lane = IsStream ? number % Lanes * LaneWidth : 0;
        unit.ResetPos(new(x, unit is EnemyHero ? Field.OpponentPlace.Y : Ground - lane + unit.Box2DSize.Y / 2, 0));
        unit.Immovable = !IsStream && creature.Type != CreatureType.FIELD_BOSS;
        if (Field.BattleContentsType == TOWER)
            unit.SetBlock(80, false);
        _monsterSpawnCount++;
        Field.AddBattleUnit(BattleUnit.EnemySide, unit);
        unit.InitialDirectionSetting();
        return true;
    }
}
