using static GameStruct.PropertySyncType;

namespace Kestrune;

/// <summary>How the player's fights in the league have ended, today and in all.</summary>
public sealed class BattleRecord : StatePanel
{
    RecordRow[] itemList = [];

    protected override PropertySyncType[] Reads => [RANKING];

    /// <summary>In percent; 0 before the first fight.</summary>
    public static double Rate(int won, int lost) =>
        won + lost < 1 || won < 1 ? 0 : lost < 1 ? 100 : (double)won / (won + lost) * 100;

    protected override void updateItemList()
    {
        var record = State.RankingProp;
        var today = Lines(record.DailyWin, record.DailyLose, record.DailyMonsterWin, record.DailyMonsterLose);
        var ever = Lines(record.Win, record.Lose, record.MonsterWin, record.MonsterLose);
        for (var i = 0; i < itemList.Length; i++)
            itemList[i].Show(DataText.Instance.GetText($"TEXT_BATTLE_RECORD_{i + 1}"), today[i], ever[i]);
    }

    // Results against heroes are the total minus those against monsters.
    static string[] Lines(int won, int lost, int monstersWon, int monstersLost) =>
    [
        $"{Rate(won, lost):N1}%", $"{Rate(monstersWon, monstersLost):N1}%", $"{Rate(won - monstersWon, lost - monstersLost):N1}%",
        won.ToMoneyString(), monstersWon.ToMoneyString(), (won - monstersWon).ToMoneyString(),
    ];
}

public sealed class RecordRow : Component
{
    Text name = null!;
    Text today = null!;
    Text ever = null!;

    public void Show(string what, string nowadays, string always) => (name.Value, today.Value, ever.Value) = (what, nowadays, always);
}
