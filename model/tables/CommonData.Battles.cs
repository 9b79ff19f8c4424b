namespace GameStruct;

/// <summary>Reads the battles of all contents. A few rows can define thousands of battles, whose values are computed by power functions.</summary>
public sealed partial class CommonData
{
    /// <summary>
    /// A row with an id defines one battle. A row without an id defines as many as its boss_no says, numbered on from the previous row. Where
    /// the rank of the bosses changes, the values of the previous row are interpolated linearly, so that strength does not jump.
    /// </summary>
    public int ReadBattleContents(Stream document, bool versionOnly)
    {
        battleContentsData = [];
        var (next, start, length, rank) = (1, 1, 1, 1);
        return Read(document, versionOnly, cells =>
        {
            var row = TableRecord<BattleContentsData>.Read(cells);
            row.BattleParam = ReadParameter(cells);
            row.BattleParam.Penetration = GameUtil.GetDouble(cells, "penetration");
            row.BattleParam.AttackSpeed = (GameUtil.GetDouble(cells, "attack_speed") + 1) * 0.75;
            if (row.Id != 0)
            {
                row.BattleParam.Hp = Math.Pow(row.BossNo, row.HpBossNoExponent) * 10;
                row.BattleParam.Damage = Math.Pow(row.BossNo, row.DamageBossNoExponent);
                battleContentsData.TryAdd(row.Id, row);
            }
            else
            {
                for (var i = 0; i < row.BossNo; i++)
                    battleContentsData.TryAdd(next + i, Generated(row, next + i, i + 1));
                next += Math.Max(0, row.BossNo);
            }

            var begin = next - row.BossNo;
            if (row.ContentsType == ContentsType.LEAGUE && row.BossRank != rank)
            {
                Smooth(start, length, begin);
                rank = row.BossRank;
            }

            (start, length) = (begin, row.BossNo);
        });
    }

    static BattleContentsData Generated(BattleContentsData row, int id, int number)
    {
        (row.Id, row.BossNo) = (id, number);
        row.Gold = Math.Pow(id + 1, row.GoldBossNoExponent);
        row.Exp *= id + 1;
        row.BattleParam.Hp = Math.Pow(id, row.HpBossNoExponent);
        row.BattleParam.Damage = Math.Pow(id, row.DamageBossNoExponent);
        return row;
    }

    void Smooth(int start, int length, int end)
    {
        var (from, to) = (battleContentsData[start].BattleParam, battleContentsData[end].BattleParam);
        for (var i = 1; i < length; i++)
        {
            var battle = battleContentsData[start + i];
            battle.BattleParam.Hp = from.Hp + (to.Hp - from.Hp) / length * i;
            battle.BattleParam.Damage = from.Damage + (to.Damage - from.Damage) / length * i;
            battleContentsData[start + i] = battle;
        }
    }
}
