using System.Text.RegularExpressions;
using GameStruct;

namespace Server.Rules;

/// <summary>Checks and changes the names of players. A name must be unique, well-formed and free of banned words.</summary>
sealed class Names(World world, GuildHall guilds)
{
    readonly Regex form = new(GameLogic.Instance.GetNameRegexPattern(), RegexOptions.CultureInvariant);

    /// <param name="name">The name as plain text.</param>
    /// <param name="id">The secret id of a returning player, whose old, damaged account may still have the name.</param>
    public PACKET_RESULT Check(string name, string? id = null)
    {
        if (!form.IsMatch(name) || world.Data.IsInsultText(name))
            return PACKET_RESULT.CREATE_USER_WRONG_NAME;
        var isTaken = name.Equals(GameLogic.Unnamed, StringComparison.OrdinalIgnoreCase) || world.Accounts.FindByName(name, besides: id) != null;
        return isTaken ? PACKET_RESULT.CREATE_USER_CONFLICT_NAME : PACKET_RESULT.SUCCESS;
    }

    /// <summary>The client deducts the price when it receives the new name, so the player's diamonds are checked first.</summary>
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
