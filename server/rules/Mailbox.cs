using GameStruct;
using Server.Store;

namespace Server.Rules;

/// <summary>Mails with purchases and gifts. The client grants an attachment when its mail is taken, which deletes the mail here.</summary>
sealed class Mailbox(World world)
{
    const int LongestText = 200;
    static readonly TimeSpan GiftWaits = TimeSpan.FromDays(30);

    public PACKET_RESULT Post(Player player, InsertMailReq request)
    {
        var userNo = player.Account.UserNo;
        if (request.MailProp is not { } mail || !IsSound(mail) || world.Mails.CountOf(userNo) >= Mails.MostInABox)
            return PACKET_RESULT.INVALID_PARAMETER;
        mail.Content ??= "";
        if (world.Mails.IsNew(userNo, mail))
            world.Mails.Put(userNo, mail);
        else
            mail.InstanceId = 0;
        player.Send(new InsertMailSuccessRes { MailProp = mail });
        return PACKET_RESULT.SUCCESS;
    }

    public PACKET_RESULT Take(Player player, ReceiveMailItemReq request)
    {
        var wanted = (request.MailPropList ?? []).Where(static mail => mail != null).Select(static mail => mail.InstanceId).ToHashSet();
        var mails = world.Mails.Of(player.Account.UserNo, world.Now).FindAll(mail => wanted.Contains(mail.InstanceId));
        if (mails.Count == 0)
            return PACKET_RESULT.INVALID_PARAMETER;
        foreach (var mail in mails)
            world.Mails.Remove(mail.UserNo, mail.InstanceId);
        player.Send(new ReceiveMailItemSuccessRes { MailPropList = mails });
        return PACKET_RESULT.SUCCESS;
    }

    public void Give(long userNo, string title, RewardData reward)
    {
        var mail = world.Mails.Put(userNo, new()
        {
            Title = title,
            Content = "",
            AttachItemType = reward.ItemType,
            AttachItemId = reward.DataId,
            Value = reward.Value,
            ReceiveTime = world.Now,
            ExpiredTime = world.Now + GiftWaits,
        });
        world.PlayerOf(userNo)?.Send(new InsertMailSuccessRes { MailProp = mail });
    }

    public void Empty(long userNo)
    {
        foreach (var mail in world.Mails.Of(userNo, world.Now))
            world.PlayerOf(userNo)?.Send(new DeleteMailNotifyPacket { MailProp = mail });
        world.Mails.RemoveAll(userNo);
    }

    static bool IsSound(MailProperty mail) =>
        mail.Title is { Length: <= LongestText } && mail.Content is null or { Length: <= LongestText } &&
        Enum.IsDefined(mail.AttachItemType) && double.IsFinite(mail.Value) && mail.Value >= 0;
}
