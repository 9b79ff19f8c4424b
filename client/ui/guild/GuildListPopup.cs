using Ostrel;
using static Kestrune.Buttons;
using InvitationInfo = GameStruct.GuildInvitationListNotifyPacket.GuildInvitationInfo;

namespace Kestrune;

/// <summary>Guilds that the player can join: recommended ones page by page, or the one with a given name.</summary>
public sealed class GuildListPopup : GuildWindow
{
    RowList objList = null!;
    Button refreshBtn = null!;
    Button searchBtn = null!;
    InputField guildNameInputField = null!;

    /// <param name="index">The guild's place in the list.</param>
    public void applyGuild(int index) => SendPacket.Guild.ApplyGuildReq(Guild.RecommendedGuildList[index].Prop.GuildNo, hasInvitation: 0);

    protected override void Built()
    {
        On(searchBtn, searchGuild);
        On(refreshBtn, refreshGuildList);
    }

    protected override void FirstFrame() => refreshGuildList();

    protected override void updateItemList() => objList.Show<GuildCard, GuildRecommendationInfo>(Guild.RecommendedGuildList, static (card, guild) =>
        card.Show(guild, EmblemOf(guild.Prop.EmblemId), Tables.GetGuildLevelData(guild.Prop.GuildLevel)?.MaxMember));

    protected override void processPacket(PROTOCOL protocol, CPacket msg)
    {
        if (protocol == PROTOCOL.APPLY_GUILD_RES)
            Player.Say(IsMember ? "TEXT_GUILD_JOIN_OK" : "TEXT_APPLY_GUILD_WAITING_OK");
    }

    protected override void RecvFailPacketHandler(PACKET_RESULT result)
    {
        if (result == PACKET_RESULT.SEARCH_GUILD_FAIL_NO_GUILD)
            guildNameInputField.Value = "";
    }

    void searchGuild() => Guild.Search(guildNameInputField.Value);

    static void refreshGuildList() => SendPacket.Guild.GetGuildRecommendationReq(Guild.NextRecommendedIndex);
}

/// <summary>A guild in the list, with the button that applies for membership.</summary>
public sealed class GuildCard : Component
{
    Image icon = null!;
    Text guildName = null!;
    Text leaderName = null!;
    Text memberCount = null!;
    Text joinType = null!;
    Text introduction = null!;
    Button applyBtn = null!;

    public void Show(GuildRecommendationInfo guild, Sprite? emblem, int? most)
    {
        var texts = DataText.Instance;
        icon.Sprite = emblem ?? icon.Sprite;
        guildName.Value = guild.Prop.GuildName;
        leaderName.Value = $"{texts.GetText("TEXT_GUILD_MEMBER_GRADE_LEADER")}: {guild.GuildLeaderName}";
        if (most != null)
            memberCount.Value = texts.GetTextValue("TEXT_GUILD_MEMBER_COUNT", guild.CurrentMemberCount, most);
        joinType.Value = texts.GetText(guild.Prop.JoinType != 0 ? "TEXT_JOIN_PERMISSION" : "TEXT_JOIN_FREE");
        introduction.Value = guild.Prop.Introduction;
    }

    protected override void Built() => applyBtn.Clicked += () => Node.GetAbove<GuildListPopup>()!.applyGuild(Node.SiblingIndex);
}

/// <summary>The guilds that have invited the player.</summary>
public sealed class GuildInvitationPopup : GuildWindow
{
    RowList objList = null!;
    Node nobody = null!;

    protected override void updateItemList()
    {
        nobody.ActiveSelf = Guild.InvitationList.Count == 0;
        objList.Show<RequestRow, InvitationInfo>(Guild.InvitationList, static (row, invitation) => row.Show(
            EmblemOf(invitation.EmblemId), invitation.GuildName,
            $"{DataText.Instance.GetText("TEXT_GUILD_INVITATION_REGISTRATION")}:", DataServer.Show(invitation.Prop.InvitedDate),
            accetpAdmission, refuseAdmission));
    }

    protected override void processPacket(PROTOCOL protocol, CPacket msg)
    {
        if (protocol == PROTOCOL.APPLY_GUILD_RES && IsMember)
            Player.Say("TEXT_GUILD_JOIN_OK");
    }

    static void accetpAdmission(int index) => SendPacket.Guild.ApplyGuildReq(Guild.InvitationList[index].Prop.GuildNo, hasInvitation: 1);
    static void refuseAdmission(int index) => SendPacket.Guild.RefuseGuildInvitationReq(Guild.InvitationList[index].Prop.GuildNo);
}

/// <summary>An invitation or an application, with buttons that accept and refuse it.</summary>
public sealed class RequestRow : Component
{
    Image icon = null!;
    Text title = null!;
    Text line = null!;
    Text secondLine = null!;
    Button actionAcceptBtn = null!;
    Button actionRefuseBtn = null!;
    Action<int>? accept;
    Action<int>? refuse;

    /// <param name="accept">Receives the row's place in the list, as does <paramref name="refuse"/>.</param>
    public void Show(Sprite? sprite, string name, string first, string second, Action<int> accept, Action<int> refuse)
    {
        (icon.Sprite, title.Value, line.Value, secondLine.Value) = (sprite, name, first, second);
        (this.accept, this.refuse) = (accept, refuse);
        actionAcceptBtn.Subject = actionRefuseBtn.Subject = name;
    }

    protected override void Built()
    {
        actionAcceptBtn.Clicked += () => accept?.Invoke(Node.SiblingIndex);
        actionRefuseBtn.Clicked += () => refuse?.Invoke(Node.SiblingIndex);
    }
}
