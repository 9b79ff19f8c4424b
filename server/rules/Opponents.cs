using GameStruct;
using Server.Store;
using static GameStruct.PropertySyncType;

namespace Server.Rules;

/// <summary>Selects opponents and sends their data: only what a fight shows, nothing private.</summary>
sealed class Opponents(World world)
{
    const int Near = 5;

    static readonly PropertySyncType[] Shown = [HERO, HERO_STATUS, HERO_ABILITY, EQUIPMENT, SKILL, ACTION_SKILL_DECK, PET, COSTUME];

    public PACKET_RESULT Offer(Player player, RequestLeagueBattleReqPacket _)
    {
        var userNo = player.Account.UserNo;
        var rank = world.Accounts.RankOf(Ranking.Stage, userNo);
        var near = world.Accounts.Ranked(Ranking.Stage, rank - Near, rank + Near).FindAll(user => user.UserNo != userNo);
        if (near.Count == 0 || world.Accounts.Find(near[world.Random.Next(near.Count)].UserNo) is not { } target || !CanFight(target))
            return PACKET_RESULT.REQUEST_LEAGUE_BATTLE_FAIL_NO_USER;
        player.Send(Show(target));
        return PACKET_RESULT.SUCCESS;
    }

    /// <summary>Whether an account has a hero and a skill deck. The state comes from a client; without them the opponent's game would fail.</summary>
    public static bool CanFight(Account account) =>
        account.State.GetEquippedHero(CreatureType.KNIGHT) != null &&
        account.State.GetActionSkillDeck(account.User.ActionSkillDeckIndex)?.SkillIdList?.Length == ActionSkillDeckProperty.Slots;

    public static RequestLeagueBattleSuccessResPacket Show(Account account)
    {
        var user = account.User;
        var shown = new PropertyStorage(true)
        {
            UserProp = new()
            {
                UserNo = user.UserNo,
                UserId = "",
                UserName = user.UserName,
                CountryCode = user.CountryCode ?? "",
                ServerLevel = user.ServerLevel,
                ServerNo = user.ServerNo,
                CurrentLeagueNo = user.CurrentLeagueNo,
                CurrentStageNo = user.CurrentStageNo,
                MaxStageNo = user.MaxStageNo,
                BattlePower = user.BattlePower,
                ActionSkillDeckIndex = user.ActionSkillDeckIndex,
            },
        };
        foreach (var section in Shown)
            shown.SetSection(section, account.State.GetSection(section));
        return new() { TargetPropertyStorage = shown };
    }
}
