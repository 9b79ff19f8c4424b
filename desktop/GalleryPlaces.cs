using Engine.Objects;
using Kestrune;
using static Desktop.Samples;
using static Kestrune.UIContents.MenuType;

namespace Desktop;

/// <summary>Pages of dungeons, duels, raids and other contents, with sample data.</summary>
static class GalleryPlaces
{
    public static readonly (string Layout, string Name, Action<Node> Fill)[] All =
    [
        ("ui/main/UIMainMenu", "contents-dungeon", static page => Trial(page, DUNGEON)),
        ("ui/main/UIMainMenu", "contents-duel", static page => Trial(page, DUEL)),
        ("ui/main/UIMainMenu", "contents-raid", static page => Trial(page, RAID)),
        ("ui/main/UIMainMenu", "contents-defence", static page => Trial(page, DEFENSE)),
        ("ui/main/UIMainMenu", "contents-tower", static page => Trial(page, TOWER)),
        ("ui/main/UIMainMenu", "contents-follower", static page => Trial(page, FOLLOWER)),
        ("ui/main/UIMainMenu", "contents-race", static page => Trial(page, MONSTER_RACE)),
        ("ui/contents/UIContentsDevilsWorld", "contents-devil", Devils),
        ("ui/contents/FollowerRecruitmentPopup", "contents-follower-recruitment",
            static page => page.Get<FollowerRecruitmentPopup>()!.Show(free: true)),
        ("ui/contents/DevilChallengeReward", "contents-devil-prizes", static page => page.Get<DevilChallengeReward>()!.SetData(1)),
        ("ui/contents/TowerRankingPopup", "contents-tower-guilds", static page => page.Get<TowerRankingPopup>()!.SetRankingData(3, 0, [])),
        ("ui/contents/MonsterRacePopup", "race-running", static page => Race(page, 150)),
        ("ui/contents/MonsterRacePopup", "race-finished", static page => Race(page, 1200)),
    ];

    static void Trial(Node page, UIContents.MenuType tab)
    {
        var trials = OpenMenu(page, UIMainMenu.MenuType.CHALLENGE, 0).Find("ChallengeRaid")!;
        Player.Instance.UpdateDungeonClear(1, 12);
        Player.Instance.Storage.UpdateRaidInfo(3.97e6, 4.82e6);
        Player.Instance.Storage.UpdateDuelRank(128);
        Player.Instance.AcceptFollowerQuest(1);
        if (tab == DUEL)
        {
            SendPacket.Server.SearchDuelTargetReq();
            Await(static () => Player.Instance.DuelTargetList.Count > 0, 600);
        }

        trials.Get<UIContents>()!.ChangeMenu(tab);
        Await(90);
    }

    static void Devils(Node page)
    {
        Grow();
        Player.Instance.Storage.AddAchievement(new() { Id = 200 + Tables.GetDevilAbilityData(1)![0].OpenPromotionId });
        page.ActiveSelf = false;
        page.ActiveSelf = true;
    }

    static void Race(Node page, int frames)
    {
        Player.Instance.CreateMonsterRaceInfo();
        Player.Instance.MonsterRaceInfo.SelectedIndex = 1;
        page.Get<MonsterRacePopup>()!.ReadyToRace();
        Await(frames);
    }
}
