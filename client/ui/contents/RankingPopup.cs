namespace Kestrune;

/// <summary>The server's five rankings. Each is requested when its tab is chosen, and shown when the answer arrives.</summary>
public sealed class RankingPopup : PopupBase
{
    readonly Ranking[] rankings = [.. Enum.GetValues<MenuType>().Select(static _ => new Ranking([], 0))];
    TabBar menuList = null!;
    RowList list = null!;
    Text myRankText = null!;
    Text myScore = null!;

    public enum MenuType { STAGE, BATTLE_POWER, RAID, DUEL, GUILD }

    /// <param name="Emblem">A guild's; 0 for players.</param>
    internal readonly record struct Ranked(long No, string? Name, string Score, int Emblem = 0);

    /// <param name="Own">The player's own rank; 0 without one.</param>
    sealed record Ranking(List<Ranked> Best, int Own);

    /// <summary>The ranking that was chosen last. It stays the same while the window is closed.</summary>
    public MenuType currentType { get; private set; }

    /// <summary>Whether the answer opens the window: it was asked for, and the window has not been closed since.</summary>
    public bool IsAwaited { get; private set; }

    public void ChangeMenu(MenuType type)
    {
        currentType = type;
        Ask();
    }

    public void Ask()
    {
        IsAwaited = true;
        switch (currentType)
        {
            case MenuType.STAGE: SendPacket.Server.StageRankingReq(); break;
            case MenuType.BATTLE_POWER: SendPacket.Server.BattlePowerRankingReq(); break;
            case MenuType.RAID: SendPacket.Server.RaidRankingReq(); break;
            case MenuType.DUEL: SendPacket.Server.DuelRankingReq(); break;
            case MenuType.GUILD: SendPacket.Server.GuildRaidRankingReq(); break;
        }
    }

    public void SetStageRankingData(List<StageRankingUser> users, int rank) =>
        Set(MenuType.STAGE,
            users.ConvertAll(static user => new Ranked(user.UserNo, user.UserName, DataGame.Instance.GetStageName(user.MaxStageNo))), rank);

    public void SetBattlePowerRankingData(List<BattlePowerRankingUser> users, int rank) =>
        Set(MenuType.BATTLE_POWER, users.ConvertAll(static user => new Ranked(user.UserNo, user.UserName, user.BattlePower.ToDamageString())), rank);

    public void SetRaidRankingData(List<RaidRankingUser> users) =>
        FindAndSet(MenuType.RAID,
            users.ConvertAll(static user => new Ranked(user.UserNo, user.UserName, user.MaxDamage.ToDamageString())), Player.Instance.UserNo);

    public void SetDuelRankingData(List<DuelRankingUser> users) =>
        FindAndSet(MenuType.DUEL,
            users.ConvertAll(static user => new Ranked(user.UserNo, user.UserName, $"{user.Rating}pt")), Player.Instance.UserNo);

    public void SetGuildRaidRankingData(List<GuildRaidRankingInfo> guilds) =>
        FindAndSet(MenuType.GUILD,
            guilds.ConvertAll(static guild => new Ranked(guild.GuildNo, guild.GuildName, guild.TotalDamage.ToDamageString(), guild.EmblemId)),
            Player.Instance.UserProperty.GuildNo);

    protected override void Visible()
    {
        base.Visible();
        updateItemList();
    }

    protected override void Built() => menuList.Pressed += tab => ChangeMenu((MenuType)tab);

    protected override void Hidden() => IsAwaited = false;

    // Some lists come without the player's rank.
    void FindAndSet(MenuType type, List<Ranked> best, long no) => Set(type, best, best.FindIndex(entry => entry.No == no) + 1);

    void Set(MenuType type, List<Ranked> best, int own)
    {
        rankings[(int)type] = new(best, own);
        if (list.Node.Active)
            updateItemList();
    }

    void updateItemList()
    {
        menuList.Choose((int)currentType);

        var (best, own) = rankings[(int)currentType];
        list.Show<RankingRow, (int Place, Ranked Entry)>([.. best.Select(static (entry, i) => (i + 1, entry))],
            (row, ranked) => row.Show(ranked.Place, ranked.Entry, isOwn: ranked.Place == own));
        myRankText.Value = DataText.Instance.GetText(currentType == MenuType.GUILD ? "TEXT_RANKING_MY_GUILD_RANK" : "TEXT_RANKING_MY_RANK");
        myScore.Value = own > 0 ? $"{own}" : DataText.Instance.GetText("TEXT_OUT_OF_RANK");
    }
}

/// <summary>A row of a ranking. The first three places show a medal instead of a number.</summary>
public sealed class RankingRow : Component
{
    static readonly string[] Metals = ["gold", "silver", "bronze"];

    static readonly Color Own = Color.Parse("#ffd97a");

    Image ground = null!;
    Text rank = null!;
    Text userName = null!;
    Text score = null!;
    Image topRankerIcon = null!;
    Image guildMark = null!;

    internal void Show(int place, in RankingPopup.Ranked entry, bool isOwn)
    {
        ground.Color = isOwn ? Own : Color.White;
        var isTop = place <= Metals.Length;
        (rank.Node.ActiveSelf, topRankerIcon.Node.ActiveSelf) = (!isTop, isTop);
        rank.Value = $"{place}";
        if (isTop)
            topRankerIcon.Sprite = ResourceManager.Instance.GetSpriteFromAtlas("UI_Medal", $"medal_7_{Metals[place - 1]}");
        userName.Value = entry.Name ?? "";
        score.Value = entry.Score;
        guildMark.Node.ActiveSelf = entry.Emblem > 0;
        guildMark.Sprite = GuildWindow.EmblemOf(entry.Emblem) ?? guildMark.Sprite;
    }
}
