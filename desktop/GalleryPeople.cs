using Engine;
using Engine.Objects;
using Engine.Ui;
using GameStruct;
using Kestrune;
using static Desktop.Samples;
using static Kestrune.UIMainMenu.MenuType;

namespace Desktop;

/// <summary>Heroes, skills, guild and chat, as a player halfway up the ladder sees them.</summary>
static class GalleryPeople
{
    public const string Hero = "HAIR/hairA_a1 HEAD/headA1 BODY/Armor_Epic2 RIGHTHAND/Sword_OneHand_Epic3 LEFTHAND/Shield_Epic2";

    public static readonly (string Layout, string Name, Action<Node> Fill)[] All =
    [
        ("popups/CharacterInfo", "hero-info", static page => CharacterInfo(page, 0)),
        ("popups/CharacterInfo", "hero-looks", static page => CharacterInfo(page, 1)),
        ("popups/CharacterInfo", "hero-record", static page => CharacterInfo(page, 2)),
        ("ui/hero/Character", "hero-list", static page => Heroes(page, 0)),
        ("ui/hero/Character", "hero-reinforcement", static page => Heroes(page, 1)),
        ("ui/hero/Character", "hero-training", static page => Heroes(page, 2)),
        ("ui/hero/Character", "hero-promotion", static page => Heroes(page, 3)),
        ("popups/HeroDetailPopup", "hero-detail", static page => HeroDetail(page, 0)),
        ("popups/HeroDetailPopup", "hero-passives", static page => HeroDetail(page, 1)),
        ("popups/BattleFormulaPopup", "hero-formula", static page => Grow()),
        ("popups/EquipmentCollectionPopup", "hero-collections", static page => Grow()),
        ("ui/hero/Costume", "costumes", static page => Costumes(page, 0)),
        ("ui/hero/Costume", "costumes-toys", static page => Costumes(page, 1)),
        ("ui/main/MainMenu", "hero-sets", static page => OpenMenu(page, EQUIPMENT, 3)),
        ("ui/main/MainMenu", "skill-list", static page => OpenMenu(page, SKILL, 0)),
        ("popups/SkillDetailPopup", "skill-detail", SkillDetail),
        ("ui/guild/GuildPopup", "guild", Gather),
        ("ui/guild/GuildListPopup", "guild-list", Gather),
        ("ui/guild/GuildInvitationPopup", "guild-invitations", Gather),
        ("ui/guild/GuildMarkSelectionPopup", "guild-emblem", static page => page.Get<GuildMarkSelectionPopup>()!.selectMark(5)),
        ("ui/guild/GuildBuffPopup", "guild-buffs", Gather),
        ("ui/guild/GuildManagementPopup", "guild-office", static page => Gather(page, 0)),
        ("ui/guild/GuildManagementPopup", "guild-requests", static page => Gather(page, 1)),
        ("ui/guild/GuildManagementPopup", "guild-letter", static page => Gather(page, 3)),
        ("ui/chat/Chat", "chat", Chat),
        ("ui/chat/ChatViolationReport", "chat-report", static page => page.Find("Panel/Content/Input")!.Get<InputField>()!.Value = "Grumbel"),
        ("ui/chat/ChatBlockUser", "chat-blocked", Blocked),
    ];

    static void CharacterInfo(Node page, int tab)
    {
        Grow();
        page.Get<TabHost>()!.Open(tab);
    }

    static void Heroes(Node page, int tab)
    {
        Grow();
        page.Get<TabHost>()!.Open(tab);
    }

    static void HeroDetail(Node page, int tab)
    {
        Grow();
        page.Get<HeroDetailPopup>()!.Show(1);
        page.Get<TabHost>()!.Open(tab);
    }

    static void SkillDetail(Node page)
    {
        Grow();
        page.Get<SkillDetailPopup>()!.Show(12);
    }

    static void Costumes(Node page, int tab)
    {
        Grow();
        foreach (var id in new short[] { 2, 3, 7 })
            Player.Instance.Storage.AddCostume(new() { Type = (byte)CostumeType.COSTUME, DataId = id });
        Player.Instance.ChangeCostume(CostumeType.COSTUME, 7);
        page.Get<TabHost>()!.Open(tab);
    }

    static void Gather(Node page, int tab)
    {
        Gather(page);
        page.Get<TabHost>()!.Open(tab);
    }

    /// <summary>A guild with the player at its head, and others that would like to have one.</summary>
    static void Gather(Node page)
    {
        Grow();
        var (guild, now) = (Guild.Instance, DataServer.Instance.GetServerTime());
        Player.Instance.Storage.UpdateGuildNo(1);
        (guild.GuildProp.GuildName, guild.GuildProp.GuildLevel, guild.GuildProp.EmblemId, guild.GuildProp.GuildFunds) = ("The Long Table", 4, 5, 1840);
        (guild.GuildProp.Introduction, guild.GuildProp.Notice) = ("Bread, soup and a raid every evening.", "Vesper at eight. Bring spoons.");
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
                Prop = new() { GuildName = $"{name}'s friends", GuildLevel = 3, EmblemId = (short)(3 * i + 1), JoinType = (byte)(i % 2), Introduction = "Up with the first bell, every day." },
                CurrentMemberCount = 9 - i,
                GuildLeaderName = name,
            });
            guild.InvitationList.Add(new() { Prop = new() { InvitedDate = now.AddHours(-i) }, EmblemId = (short)(i + 8), GuildName = $"{name}'s friends" });
        }

        page.ActiveSelf = false;
        page.ActiveSelf = true;
    }

    static void Chat(Node page)
    {
        page = page.Find("Content")!;
        Choose(page, "Menu", 0);
        Show(page, "Menu/Guild/Notify");
        Say(page, "Button_Channel/Text", $"{Words("TEXT_DIMENSION")} Lv.3");
        Say(page, "Flow/FlowNotice", Words("TEXT_CHATTING_FLOW_NOTICE"));
        var rows = page.Find("Board/Server/Rows")!;
        Message(rows, false, "Odo", 5, 9, "Anyone up for Vesper tonight?", "PM 8:05");
        Message(rows, false, "Tamsin", 5, 4, "Count me in. I bring the soup, you bring the swords.", "PM 8:06");
        Message(rows, true, "Rowan", 4, 12, "My dove says yes. I say maybe.", "PM 8:07");
        var system = Game.Layouts.Make("parts/ChatSystemRow", rows);
        Say(system, "Area/Box/Text", "Lorda drew a Legendary Bell Blade!");
        system.Find("Area/Box/Text")!.Get<Text>()!.Color = Engine.Drawing.Color.Parse("#ffd75a");
        Message(rows, false, "Lorda", 4, 26, "It was in the very last chest!!", "PM 8:11");
        Say(Game.Layouts.Make("parts/ChatDateRow", rows), "Area/Date", $"{Words("TEXT_DATE", 2026, 12, 23)} {Words("TEXT_WEDNESDAY")}");
        Message(rows, true, "Rowan", 4, 12, "Good morning, valley!", "AM 6:30");
        Message(rows, false, "Bramwell", 4, 27, "Rowan, rematch? I was holding back.", "AM 6:32");
        Message(rows, true, "Rowan", 4, 12, "After breakfast. And after the Coin Cellar.", "AM 6:33");
        Message(rows, false, "Wren", 3, 8, "Does anybody know how to pass the ghost with the hat?", "AM 6:41");
    }

    // As high and wide as the text wants, at most 600.
    static void Message(Node rows, bool own, string name, int league, int rank, string words, string time)
    {
        var row = Game.Layouts.Make(own ? "parts/ChatOwnRow" : "parts/ChatRow", rows);
        var area = row.Get<AreaScript>()!;
        area.UserText.Value = $"[{Words($"LEAGUE_NAME_{league}")} {Words("TEXT_RANK", rank)}] {name}";
        area.TextRect.Value = words;
        area.TimeText.Value = time;
        var size = area.TextRect.Measure(600);
        area.BoxRect.Size = new(size.X + 52, size.Y + 36);
        row.Get<Rect>()!.Height = area.BoxRect.Height + 52;
        if (!own)
            area.CharacterAppearance.Sprite = Game.Pictures.Find($"UI_LeagueIcon/league_{league}");
    }

    static void Blocked(Node page)
    {
        Say(page, "Panel/Ribbon/Text", $"{Words("TEXT_BLOCK_LIST")} (5/30)");
        foreach (var name in new[] { "Grumbel", "Snark", "Nag77", "Trolo", "Moaner" })
            Say(Game.Layouts.Make("assets/UI/ChatBlockUserListItem", page.Find("Panel/Content/List/Rows")!), "UserName", name);
    }
}
