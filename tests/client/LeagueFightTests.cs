using Kestrune;

namespace Tests.Client;

public sealed class LeagueFightTests : PlayTest
{
    [Fact]
    public void A_new_player_wins_the_first_fight_is_paid_and_starts_the_next()
    {
        Begin();
        var (gold, stage) = (Player.Instance.UserProperty.Gold, Player.Instance.UserProperty.MaxStageNo);
        Until(static () => Battle.Instance.InBattle, "the first fight");
        Until(static () => IsOffered, "the next fight");

        Assert.Equal(stage + 1, Player.Instance.UserProperty.MaxStageNo);
        Assert.True(Player.Instance.UserProperty.Gold > gold);

        Press("BattleMode/Ground/Start");
        Until(static () => Battle.Instance.InBattle, "the second fight");
        Assert.Equal(stage + 2, Battle.Instance.StageNo);
        Assert.DoesNotContain(Log, static line => line.StartsWith("error", StringComparison.Ordinal));
    }

    [Fact]
    public void Who_is_beaten_keeps_the_rank_and_may_try_again_in_full_health()
    {
        Begin();
        Player.Instance.Storage.UpdateMaxStage(400);
        Battle.Instance.GoLeagueBattle(0);
        var lost = 0;
        Battle.BattleDefeatedEvent += _ => lost++;
        Until(static () => IsOffered, "the end of the fight");

        Assert.Equal((1, 400), (lost, Player.Instance.UserProperty.MaxStageNo));
        Assert.True(Battle.Instance.GetBattleUnit(BattleUnit.HeroSide, 0)!.PlayBattleParam.Hp < 1);

        Press("BattleMode/Ground/Start");
        Until(static () => Battle.Instance.InBattle, "another try");
        var hero = Battle.Instance.GetBattleUnit(BattleUnit.HeroSide, 0)!;
        Assert.Equal(hero.BattleParam.Hp, hero.PlayBattleParam.Hp);
        Assert.Equal(1, Battle.Instance.GetBattleUnitCount(BattleUnit.EnemySide));
    }

    static bool IsOffered => Find("BattleMode") is { ActiveSelf: true };

    void Begin()
    {
        Enter();
        DataGame.Instance.ClientStoredData.ReservedBoolValues[5] = true;
    }
}
