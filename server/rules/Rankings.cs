using GameStruct;
using Server.Store;

namespace Server.Rules;

/// <summary>Answers requests for the rankings.</summary>
sealed class Rankings(World world)
{
    public const int Shown = 100;

    public PACKET_RESULT Stages(Player player, StageRankingReqPacket _)
    {
        player.Send(new StageRankingSuccessResPacket
        {
            Ranking = Top(Ranking.Stage, static user =>
                new StageRankingUser { UserNo = user.UserNo, UserName = user.Name, MaxStageNo = user.Stage, PetId = user.PetId }),
            MyRank = world.Accounts.RankOf(Ranking.Stage, player.Account.UserNo),
        });
        return PACKET_RESULT.SUCCESS;
    }

    public PACKET_RESULT BattlePowers(Player player, BattlePowerRankingReqPacket _)
    {
        player.Send(new BattlePowerRankingSuccessResPacket
        {
            Ranking = Top(Ranking.BattlePower, static user =>
                new BattlePowerRankingUser { UserNo = user.UserNo, UserName = user.Name, BattlePower = user.BattlePower, PetId = user.PetId }),
            MyRank = world.Accounts.RankOf(Ranking.BattlePower, player.Account.UserNo),
        });
        return PACKET_RESULT.SUCCESS;
    }

    public PACKET_RESULT Duels(Player player, DuelRankingReqPacket _)
    {
        player.Send(new DuelRankingSuccessResPacket { Ranking = Top(Ranking.Duel, Duelist) });
        return PACKET_RESULT.SUCCESS;
    }

    public PACKET_RESULT Raids(Player player, RaidRankingReqPacket _)
    {
        player.Send(new RaidRankingSuccessResPacket
        {
            Ranking = Top(Ranking.RaidDamage, static user =>
                new RaidRankingUser { UserNo = user.UserNo, UserName = user.Name, MaxDamage = user.RaidDamage, PetId = user.PetId }),
        });
        return PACKET_RESULT.SUCCESS;
    }

    /// <summary>The rating is the player's highest stage, by which the client shows the league.</summary>
    public static DuelRankingUser Duelist(RankedUser user) => new()
    {
        Rank = user.Rank,
        Rating = user.Stage,
        UserNo = user.UserNo,
        UserName = user.Name,
        PetId = user.PetId,
        HeroIdList = [],
        HeroLevelList = [],
    };

    List<T> Top<T>(Ranking by, Converter<RankedUser, T> show) => world.Accounts.Ranked(by, 1, Shown).ConvertAll(show);
}
