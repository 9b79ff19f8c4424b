using System.Text.RegularExpressions;
using GameStruct;

namespace Server.Rules;

/// <summary>Names that players choose: once each, and fit to be read by others.</summary>
sealed class Names(World world, GuildHall guilds)
{
    readonly Regex form = new(GameLogic.Instance.GetNameRegexPattern(), RegexOptions.CultureInvariant);

    /// <param name="name">As plain text.</param>
    /// <param name="id">Of whoever comes back, and may find the old name still beside what the disk has damaged.</param>
    public PACKET_RESULT Check(string name, string? id = null)
    {
        if (!form.IsMatch(name) || world.Data.IsInsultText(name))
            return PACKET_RESULT.CREATE_USER_WRONG_NAME;
        var isTaken = name.Equals(GameLogic.Unnamed, StringComparison.OrdinalIgnoreCase) || world.Accounts.FindByName(name, besides: id) != null;
        return isTaken ? PACKET_RESULT.CREATE_USER_CONFLICT_NAME : PACKET_RESULT.SUCCESS;
    }

    /// <summary>The client pays when it is told of the new name, so it is only told when it can.</summary>
    public PACKET_RESULT Change(Player player, ChangeNickNameReqPacket request)
    {
        var (account, name) = (player.Account, PlainText.Of(request.NewName));
        if (Check(name) is not PACKET_RESULT.SUCCESS and var reason)
            return reason;
        if (account.User.Diamond < (int)world.Data.GetRuleServer("CHANGE_NICKNAME_COST"))
            return PACKET_RESULT.NOT_ENOUGH_DIAMOND;

        account.User.UserName = name;
        world.Accounts.Save(account);
        guilds.Refresh(account.UserNo);
        player.Send(new ChangeNickNameSuccessResPacket { UserName = name });
        return PACKET_RESULT.SUCCESS;
    }
}
