using Engine.Assets;
using Ostrel;
using static PROTOCOL;

namespace Kestrune;

/// <summary>Shows what the server sends: rankings, buffs for the whole server and planned server mergers.</summary>
public sealed partial class UIWorld
{
    const int DaysToMerger = 7;

    RankingPopup popupRanking = null!;

    /// <summary>Null while none is planned.</summary>
    static ServerMergerReservationProperty? Merger => Player.Instance.ServerMergerProp is { NewServerNo: > 0 } planned ? planned : null;

    /// <summary>The window opens with the server's answer.</summary>
    public void ShowRanking()
    {
        if (DataGame.Instance.CommonData.GetLeague(User.MaxStageNo) is not { } league)
            return;

        if (league.League < LeagueType.LEAGUE_BRONZE)
            Player.Say("TEXT_RANKING_AVAILABLE");
        else
            popupRanking.Ask();
    }

    public void ShowMainNotice()
    {
        if (Merger is not { } merger)
            return;

        var (texts, level) = (DataText.Instance, Player.Instance.ServerProp.ServerLevel);
        var date = DataServer.ToLocal(merger.Created.AddDays(DaysToMerger));
        Popup.ShowOKCancel(Popup.ExpandedSize, texts.GetText("TEXT_DIMENSION_MERGER_INFO_TITLE"),
            texts.GetTextValue("TEXT_DIMENSION_MERGER_INFO_DESC", level, merger.MergedServerNo1, level, merger.MergedServerNo2,
                $"{date.Year}/{date.Month}/{date.Day} {date.Hour:00}", merger.NewServerLevel, merger.NewServerNo),
            TextAlign.Left, null, null);
    }

    void processPacket(PROTOCOL protocol, CPacket msg)
    {
        if (protocol is not (STAGE_RANKING_RES or BATTLE_POWER_RANKING_RES or DUEL_RANKING_RES or RAID_RANKING_RES or GUILD_RAID_RANKING_RES
            or PREMIUM_BUFF_NOTIFY))
            return;

        switch (MessageBodies.Read(msg))
        {
            case PremiumBuffNotifyPacket buff:
                Announce(buff);
                return;
            case StageRankingSuccessResPacket { Ranking: { } users } reply:
                popupRanking.SetStageRankingData(users, reply.MyRank);
                break;
            case BattlePowerRankingSuccessResPacket { Ranking: { } users } reply:
                popupRanking.SetBattlePowerRankingData(users, reply.MyRank);
                break;
            case DuelRankingSuccessResPacket { Ranking: { } users }:
                popupRanking.SetDuelRankingData(users);
                break;
            case RaidRankingSuccessResPacket { Ranking: { } users }:
                popupRanking.SetRaidRankingData(users);
                break;
            case GuildRaidRankingSuccessResPacket { Ranking: { } guilds }:
                popupRanking.SetGuildRaidRankingData(guilds);
                break;
            default:
                Player.Say("TEXT_RANKING_REFRESH_SOON");
                return;
        }

        if (popupRanking.IsAwaited)
            popupRanking.Node.ActiveSelf = true;
    }

    // A notice without an end time could not be read. It must not end the running buff.
    static void Announce(in PremiumBuffNotifyPacket buff)
    {
        if (buff.PremiumBuffExpiredTime == default)
            return;

        Player.Instance.UpdatePremiumBuff(buff.PremiumBuffExpiredTime);
        ResourceManager.Instance.GetResource<Template>("PremiumBuffPopup")?.Make(Game.Scenes.Find("Canvas Top"))
            .Get<PremiumBuffPopup>()!.SetData(buff.PremiumBuffId, buff.UserName ?? "");
    }
}
