using GameStruct;
using Kestrune;

namespace Tests.Client;

public sealed class AccountTests : PlayTest
{
    static PropertyStorage Own => Player.Instance.Storage;

    [Fact]
    public void Whoever_began_with_an_earlier_version_gets_what_newcomers_have()
    {
        Enter();
        Assert.Equal(7, Player.Instance.GetMainHero()!.TranscendenceLevel);
        Own.UpdateHeroTranscendence(CreatureType.KNIGHT, 1, 1);
        Own.AddDungeon(new() { UserNo = Player.Instance.UserNo, DataId = 1, ClearStage = 60 });
        Wait(2);

        Enter();
        Assert.Equal(7, Player.Instance.GetMainHero()!.TranscendenceLevel);
        Assert.Equal(DataGame.Instance.CommonData.GetDungeonData(1)!.MaxStage, Own.GetDungeon(1)!.ClearStage);
    }

    [Fact]
    public void The_server_hears_at_once_what_was_paid_and_of_what_was_bought_when_it_has_been_saved()
    {
        Enter();
        Wait(12);
        Own.UpdateMoney(0, -10);
        Own.AddPet(new() { DataId = 3, Level = 2 });
        foreach (var level in new short?[] { null, 2 })
        {
            Own.SendAll();
            Wait(0.1f);
            var told = Server.Game.World.Accounts.Find(Player.Instance.UserNo)!.State;
            Assert.Equal((Own.UserProp.Diamond, level), (told.UserProp.Diamond, told.GetPet(3)?.Level));
            Wait(1);
        }
    }

    [Fact]
    public void Lessons_are_worth_more_as_soon_as_a_stage_is_won()
    {
        Enter();
        var worth = Player.Instance.GetExpScrollValue();
        Player.Instance.UpdateStage();
        Until(() => Player.Instance.GetExpScrollValue() > worth, "the server's rating", 25);
        worth = Player.Instance.GetExpScrollValue();
        Enter();
        Assert.Equal(worth, Player.Instance.GetExpScrollValue());
    }
}
