using GameStruct;
using Server.Store;

namespace Server.Rules;

/// <summary>Console commands for the operator. They can cause every situation that a client has to handle.</summary>
sealed class Operator(Game game)
{
    readonly World world = game.World;

    [Command("lists the connected players")]
    public string Players() => string.Join('\n', world.Players.Select(static player => player.Account.User)
        .Select(static user => $"{user.UserNo} {user.UserName}, stage {user.MaxStageNo}"));

    [Command("refuses the next request of this type, for example: refuse CHANGE_NICKNAME_REQ 10")]
    public void Refuse(PROTOCOL request, PACKET_RESULT result) => game.Requests.RefuseNext(request, result);

    [Command("accepts requests without answering them: mute true")]
    public void Mute(bool silent) => world.IsSilent = silent;

    [Command("announces maintenance in this many minutes")]
    public void Announce(int minutes) => world.TellAll(new ServerMaintenanceNotifyPacket { LeftMinutes = minutes });

    [Command("refuses all logins: maintenance true")]
    public void Maintenance(bool closed) => world.InMaintenance = closed;

    [Command("bans a player; REASON is BLACKLIST, TEMPBAN or CHATBAN, or NONE to end a ban")]
    public void Ban(Account player, BlockReasonType reason, int minutes) =>
        game.Do(() => game.Bans.Set(player.UserNo, reason, TimeSpan.FromMinutes(minutes)));

    [Command("ends a player's connection")]
    public void Kick(Account player) => world.PlayerOf(player.UserNo)?.IsDismissed = true;

    [Command("makes the next login use the server's copy, even if the client's is newer")]
    public void Force(Account player) => Change(player, static user => user.ForceSync = 1);

    [Command("makes the client ask at the next login whether to load the server's copy; the player must be offline")]
    public void Renew(Account player) => Change(player, user => user.LastUpdated = world.Now.AddDays(1));

    [Command("sends a mail with a reward: mail Rowan DIAMOND 0 500 A gift for you")]
    public string? Mail(Account player, ItemType type, int id, double value, string title)
    {
        if (!(value >= 1 && CanBeGiven(type, id)))
            return $"{value} of {type} {id} would be an empty letter";
        game.Do(() => game.Mailbox.Give(player.UserNo, title, new() { ItemType = type, DataId = id, Value = value }));
        return null;
    }

    [Command("deletes all mails of a player")]
    public void Unmail(Account player) => game.Do(() => game.Mailbox.Empty(player.UserNo));

    [Command("starts the premium buff of a product, as if this player had bought it")]
    public string? Premium(Account player, int product)
    {
        if (world.Data.GetPremiumBuffData(product) is not { } buff)
            return $"product {product} has no premium buff";
        game.Do(() => game.Premium.Start(buff, player.User.UserName));
        return null;
    }

    [Command("draws the lottery now")]
    public void Draw() => game.Do(game.Lottery.Draw);

    [Command("ends the day's rankings now")]
    public void Settle() => game.Do(game.Days.End);

    [Command("moves the server's clock forward; affects later logins")]
    public string Clock(double hours)
    {
        world.ClockOffset += TimeSpan.FromHours(hours);
        return $"{world.Now:yyyy-MM-dd HH:mm}";
    }

    /// <summary>Whether the client can grant such an attachment.</summary>
    bool CanBeGiven(ItemType type, int id) => type switch
    {
        ItemType.GOLD or ItemType.DIAMOND or ItemType.EXP or ItemType.VIP => true,
        ItemType.GROCERY => world.Data.GetGroceryData(id) != null,
        ItemType.EQUIPMENT => world.Data.GetEquipmentData(id) is { Id: not 0 },
        ItemType.COSTUME => world.Data.GetCostumeData(id) != null,
        ItemType.PET => world.Data.GetPetDatas().Exists(pet => pet.Id == id),
        _ => false,
    };

    void Change(Account player, Action<UserProperty> change) => game.Do(() =>
    {
        change(player.User);
        world.Accounts.Save(player);
    });
}
