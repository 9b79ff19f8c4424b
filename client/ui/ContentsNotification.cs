namespace Kestrune;

/// <summary>The red dots. One changes only when somebody asks for it; screens look at them every frame.</summary>
public sealed class ContentsNotification : SingletonObject<ContentsNotification>
{
    readonly bool[] notificationList = new bool[(int)NotificationType.NotificationType_End];

    public override void PreInit() { }
    public override void Init() => IsInitialized = true;
    public override void Release() { }

    public bool IsContentsAvailable(NotificationType type) => notificationList[(int)type];

    public void RemoveNotification(NotificationType type) => notificationList[(int)type] = false;

    public void UpdateNotification(NotificationType type) => notificationList[(int)type] = IsDue(type, Player.Instance);

    static bool IsDue(NotificationType type, Player player) => type switch
    {
        NotificationType.MAIL_REMAINED => player.Storage.GetMailCount() > 0,
        NotificationType.NEW_CHATTING => player.ChatList.Count + player.GuildChatList.Count + player.WholeChatList.Count > 0,
        NotificationType.NEW_SERVER_CHATTING => player.ChatList.Count > 0,
        NotificationType.NEW_GUILD_CHATTING => player.GuildChatList.Count > 0,
        NotificationType.NEW_WHOLE_CHATTING => player.WholeChatList.Count > 0,
        NotificationType.RAID_RANKING_REWARD_EXIST => player.Storage.RaidRankingProp is var raid &&
            (raid is { RewardRank: >= 1, GetReward: 0 } || raid is { GuildRewardRank: >= 1, GetGuildReward: 0 }),
        _ => false,
    };
}
