using Engine;
using Engine.Objects;
using Engine.Ui;
using GameStruct;
using Kestrune;
using static Desktop.Samples;
using static Kestrune.UIMainMenu.MenuType;

namespace Desktop;

/// <summary>Pages of heroes, skills, guild and chat, with sample data.</summary>
static class GalleryPeople
{
    public static readonly (string Layout, string Name, Action<Node> Fill)[] All =
    [
        ("ui/growth/hero/CharacterInfo", "hero-info", static page => OpenTab(page, 0)),
        ("ui/growth/hero/CharacterInfo", "hero-looks", static page => OpenTab(page, 1)),
        ("ui/growth/hero/CharacterInfo", "hero-record", static page => OpenTab(page, 2)),
        ("ui/growth/hero/UICharacter", "hero-list", static page => OpenTab(page, 0)),
        ("ui/growth/hero/UICharacter", "hero-reinforcement", static page => OpenTab(page, 1)),
        ("ui/growth/hero/UICharacter", "hero-training", static page => OpenTab(page, 2)),
        ("ui/growth/hero/UICharacter", "hero-promotion", static page => OpenTab(page, 3)),
        ("ui/growth/hero/HeroDetailPopup", "hero-detail", static page => HeroDetail(page, 1, 0)),
        ("ui/growth/hero/HeroDetailPopup", "hero-active", static page => HeroDetail(page, 8, 1)),
        ("ui/growth/hero/HeroDetailPopup", "hero-passives", static page => HeroDetail(page, 1, 2)),
        ("ui/growth/hero/BattleFormulaPopup", "hero-formula", static page => Grow()),
        ("ui/growth/hero/EquipmentCollectionPopup", "hero-collections", static page => Grow()),
        ("ui/growth/hero/UICharacterTitle", "hero-titles", static page => OpenTab(page, 0)),
        ("ui/growth/hero/UICharacterTitle", "hero-titles-earned", EarnTitles),
        ("ui/growth/hero/UIEquipmentCostumeMenu", "costumes", static page => Costumes(page, UIEquipmentCostumeMenu.MenuType.COSTUME)),
        ("ui/growth/hero/UIEquipmentCostumeMenu", "costumes-toys", static page => Costumes(page, UIEquipmentCostumeMenu.MenuType.WEAPON)),
        ("ui/main/UIMainMenu", "hero-sets", static page => OpenMenu(page, EQUIPMENT, 3)),
        ("ui/main/UIMainMenu", "skill-list", static page => OpenMenu(page, SKILL, 0)),
        ("ui/growth/hero/SkillDetailPopup", "skill-detail", SkillDetail),
        ("ui/growth/hero/EquipSkillPopup", "skill-places", SkillPlaces),
        ("ui/guild/GuildPopup", "guild", Gather),
        ("ui/guild/GuildListPopup", "guild-list", Gather),
        ("ui/guild/GuildInvitationPopup", "guild-invitations", Gather),
        ("ui/guild/GuildMarkSelectionPopup", "guild-emblem", static page => page.Get<GuildMarkSelectionPopup>()!.selectMark(5)),
        ("ui/guild/GuildBuffPopup", "guild-buffs", Gather),
        ("ui/guild/GuildManagementPopup", "guild-office", static page => Gather(InScene(page, "GuildOffice"), 0)),
        ("ui/guild/GuildManagementPopup", "guild-requests", static page => Gather(InScene(page, "GuildOffice"), 1)),
        ("ui/guild/GuildManagementPopup", "guild-letter", static page => Gather(InScene(page, "GuildOffice"), 3)),
        ("ui/chat/ChatManager", "chat", Chat),
        ("ui/chat/ChatViolationReport", "chat-report", static page => page.Get<ChatViolationReport>()!.SetUser("Grumbel")),
        ("ui/chat/ChatBlockUser", "chat-blocked", Blocked),
    ];

    static void OpenTab(Node page, int tab)
    {
        Grow();
        page.Get<TabHost>()!.Open(tab);
    }

    static void HeroDetail(Node page, int hero, int tab)
    {
        Grow();
        page.Get<HeroDetailPopup>()!.Show(hero);
        page.Get<TabHost>()!.Open(tab);
    }

    static void SkillDetail(Node page)
    {
        Grow();
        page.Get<SkillDetailPopup>()!.Show(12);
    }

    static void SkillPlaces(Node page)
    {
        Grow();
        Player.Instance.ChangeSkillSlot(7, 0);
        Player.Instance.ChangeSkillSlot(12, 2);
        page.Get<EquipSkillPopup>()!.Show(3);
    }

    /// <summary>Makes titles up, since no table has any.</summary>
    static void EarnTitles(Node page)
    {
        page.Get<UICharacterTitle>()!.Titles = [.. Enumerable.Range(0, 4).Select(static i => new CharacterTitleData
        {
            Id = i + 1, MaxLevel = 5, AchievementId = (int)AchievementDataId.DRAW_REWARD_WEAPON + i, NameAlias = $"MONSTER_NAME_{i + 1}01",
        })];
        OpenTab(page, 0);
    }

    static void Costumes(Node page, UIEquipmentCostumeMenu.MenuType kind)
    {
        Grow();
        foreach (var id in new short[] { 2, 3, 7 })
            Player.Instance.Storage.AddCostume(new() { Type = (byte)CostumeType.COSTUME, DataId = id });
        Player.Instance.ChangeCostume(CostumeType.COSTUME, 7);
        page.Get<UIEquipmentCostumeMenu>()!.ChangeMenu(kind);
    }

    /// <summary>Hides the page and returns the scene's own instance of the window, which has references to related windows.</summary>
    static Node InScene(Node page, string name)
    {
        page.ActiveSelf = false;
        return Game.Scenes.Find("Canvas Popup")!.Find(name)!;
    }

    static void Gather(Node page, int tab)
    {
        Gather(page);
        page.Get<TabHost>()!.Open(tab);
    }

    /// <summary>Makes the player the leader of a guild, with sample members, applicants, invitations and other guilds.</summary>
    static void Gather(Node page)
    {
        Grow();
        var (guild, now) = (Guild.Instance, DataServer.Instance.GetServerTime());
        Player.Instance.Storage.UpdateGuildNo(1);
        var about = guild.GuildProp;
        (about.GuildName, about.GuildLevel, about.EmblemId, about.GuildFunds) = ("The Long Table", 4, 5, 1840);
        (about.Introduction, about.Notice) = ("Bread, soup and a raid every evening.", "Vesper at eight. Bring spoons.");
        guild.MemberList.Clear();
        guild.AdmissionWaitingList.Clear();
        guild.RecommendedGuildList.Clear();
        guild.InvitationList.Clear();
        foreach (var (i, name) in "Rowan,Odo,Tamsin,Sister Plum,<b>Bramwell,Wren".Split(',').Index())
        {
            guild.MemberList.Add(new()
            {
                MemberProp = new() { UserNo = i == 0 ? Player.Instance.UserNo : -i, Grade = (byte)(i + 1), AttendanceDate = now.AddHours(-5 * i) },
                UserName = name,
                LeagueId = 6 - i,
            });
            guild.AdmissionWaitingList.Add(new() { League = 6 - i, Level = 120 - (17 * i), UserName = name, Prop = new() });
            guild.RecommendedGuildList.Add(new()
            {
                Prop = new()
                {
                    GuildName = $"{name}'s friends",
                    GuildLevel = 3,
                    EmblemId = (short)(3 * i + 1),
                    JoinType = (byte)(i % 2),
                    Introduction = "Up with the first bell, every day.",
                },
                CurrentMemberCount = 9 - i,
                GuildLeaderName = name,
            });
            guild.InvitationList.Add(new()
            {
                Prop = new() { InvitedDate = now.AddHours(-i) },
                EmblemId = (short)(i + 8),
                GuildName = $"{name}'s friends",
            });
        }

        page.ActiveSelf = false;
        page.ActiveSelf = true;
    }

    static void Chat(Node page)
    {
        Grow();
        page.Find("Content/AutoTranslation")!.Get<Toggle>()!.IsOn = false;
        Player.Instance.UserProperty.GuildNo = 1;
        Player.Instance.GuildChatList.Add(new() { Type = ChatType.GUILD_CHAT, Name = "Wren", ChatTime = DataServer.Instance.GetServerTime() });
        ContentsNotification.Instance.UpdateNotification(NotificationType.NEW_GUILD_CHATTING);
        var (night, morning) = (new DateTime(2026, 12, 22, 20, 5, 0), new DateTime(2026, 12, 23, 6, 30, 0));
        Say("Odo", 101, "Anyone up for Vesper tonight?", night);
        Say("Odo", 101, "Bring spoons.", night);
        Say("Tamsin", 96, "Count me in. I bring the soup, you bring the swords.", night.AddMinutes(1));
        Say("Rowan", Far, "My dove says yes. I say maybe.", night.AddMinutes(2));
        Say("", 0, "Lorda drew a Legendary Bell Blade!", night.AddMinutes(3), ChatType.SYSTEM_BROADCAST);
        Say("Lorda", 70, "It was in the very last chest!!", night.AddMinutes(6));
        Say("Rowan", Far, "Good morning, valley!", morning);
        Say("<b>Bram", 71, "Rowan, <color=#ff0000>rematch</color>? I was holding back.", morning.AddMinutes(2));
        Say("Wren", 40, "Does anybody know how to pass the ghost with the hat?", morning.AddMinutes(11));

        static void Say(string name, int stage, string words, DateTime time, ChatType type = ChatType.CHAT) => Player.Instance.ChatList.Add(new()
        {
            UserNo = name == "Rowan" ? Player.Instance.UserNo : type == ChatType.CHAT ? 7 : 0,
            Name = name,
            Content = words,
            ServerNo = 1,
            League = stage,
            ChatTime = time,
            Type = type,
            ItemGrade = ItemGrade.GRADE_9,
        });
    }

    static void Blocked(Node page)
    {
        DataGame.Instance.ClientStoredData.BlockUserList = ["Grumbel", "Snark", "Nag77", "Trolo", "Moaner"];
        page.ActiveSelf = false;
        page.ActiveSelf = true;
    }
}
