using GameStruct;
using Kestrune;

namespace Tests.Client;

public sealed class AccountTests : PlayTest
{
    static PropertyStorage Own => Player.Instance.Storage;

    [Fact]
    public void An_account_of_an_earlier_version_gets_what_new_accounts_have()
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
    public void SendAll_sends_money_at_once_and_other_sections_only_after_they_have_been_saved()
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
    public void No_error_covers_the_farewell_after_an_account_was_deleted()
    {
        Enter();
        SocialManager.Instance.SignInPlatform(static _ => { });
        Wait(0.3f);
        SendPacket.User.DeleteUserReq();
        Until(static () => Find("Canvas Last")!.Children.Count > 0, "the farewell");
        Wait(15);
        Assert.Single(Find("Canvas Last")!.Children);
    }

    [Fact]
    public void Scrolls_of_lessons_are_worth_more_after_the_next_stage()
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
