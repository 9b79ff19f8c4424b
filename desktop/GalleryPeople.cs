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
        ("ui/guild/GuildPopup", "guild", Member),
        ("ui/guild/GuildPopup", "guild-none", Stranger),
        ("ui/guild/GuildListPopup", "guild-list", List),
        ("ui/guild/GuildCreationPopup", "guild-creation", static page => Form(page.Find("Panel/Content/Form")!)),
        ("ui/guild/GuildMarkSelectionPopup", "guild-emblem", Marks),
        ("ui/guild/GuildBuffPopup", "guild-buffs", Buffs),
        ("ui/guild/GuildManagementPopup", "guild-office", Office),
        ("ui/guild/GuildMemberManagementPopup", "guild-member", static page => Show(page, "Panel/Content/Actions/Elite/Disabled", false)),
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

    static void Member(Node page)
    {
        page = page.Find("Content/MemberPage")!;
        Paint(page, "GuildMark", "UI_GuildMark/emblem_5");
        Say(page, "GuildName", "The Long Table");
        Say(page, "MemberCount", Words("TEXT_GUILD_MEMBER_COUNT", 9, 14));
        foreach (var buff in new[] { 2, 4, 6 })
            Show(page, $"Buffs/Icons/Buff{buff}", false);
        Show(page, "Doors/Button_Management/Notify");
        foreach (var (i, (name, grade, league, day)) in new[]
        {
            ("Tamsin", "LEADER", 5, "2026-12-23 07:41:09"), ("Odo", "CO_LEADER", 5, "2026-12-23 06:58:30"),
            ("Rowan", "ELITE", 4, "2026-12-22 21:15:44"), ("Lorda", "ELITE", 4, "2026-12-22 20:02:17"),
            ("Bramwell", "ADVANCED", 4, "2026-12-22 18:40:51"), ("Velpa", "ADVANCED", 3, "2026-12-22 12:33:05"),
            ("Wren", "INTERMEDIATE", 3, "2026-12-21 23:11:48"), ("Juniper", "MEMBER", 2, "2026-12-21 09:27:36"),
            ("Hob", "MEMBER", 2, "2026-12-20 16:05:22"),
        }.Index())
        {
            var row = Game.Layouts.Make("assets/UI/GuildMemberItem", page.Find("Board/Members/Rows")!);
            Paint(row, "Mark", $"UI_LeagueIcon/league_{league}");
            Say(row, "UserName", name);
            Say(row, "Grade", $"[ {Words($"TEXT_GUILD_MEMBER_GRADE_{grade}")} ]");
            Say(row, "Level", Words($"LEAGUE_NAME_{league}"));
            Say(row, "LastAttendance", $"{Words("TEXT_GUILD_MEMBER_ATTENDANCE")}: {day}");
            row.Find("Button_Attendance")!.ActiveSelf = i == 2;
        }
    }

    static void Stranger(Node page)
    {
        Show(page, "Content/MemberPage", false);
        page = page.Find("Content/NonMemberPage")!;
        page.ActiveSelf = true;
        Dress(page, "GuildCharacter", "HEAD/headA3 HAIR/hairB_a1 BODY/costume_2 RIGHTHAND/weapon_1002 HAT/costume_2", "Wait1");
        Wardrobe.TakeMarkOff(page.Find("GuildCharacter")!.Get<Engine.Rigs.RigView>()!);
        Say(page, "Talk/Text", Words("TEXT_GUILD_MANAGER_INTRODUCTION", "Rowan"));
        Show(page, "Ways/Button_Invitation/Notify");
    }

    static void List(Node page)
    {
        page = page.Find("Panel/Content")!;
        foreach (var (emblem, name, leader, members, free, words) in new[]
        {
            (5, "The Long Table", "Tamsin", "9/14", true, "Bread, soup and a raid every evening."),
            (11, "Scales and Tails", "Odo", "17/20", false, "We feed the dragons. Mostly."),
            (22, "Lucky Clovers", "Lorda", "12/16", true, "Beginners welcome, mistakes too."),
            (4, "Bell Ringers", "Bramwell", "22/25", false, "Up with the first bell, every day."),
            (17, "Green Thumbs", "Juniper", "6/12", true, "Slow and steady grows the hedge."),
        })
        {
            var card = Game.Layouts.Make("parts/GuildCard", page.Find("Guilds/Rows")!);
            Paint(card, "IconFrame/Icon", $"UI_GuildMark/emblem_{emblem}");
            Say(card, "GuildName", name);
            Say(card, "LeaderName", $"{Words("TEXT_GUILD_MEMBER_GRADE_LEADER")}: {leader}");
            Say(card, "MemberCount", Words("TEXT_GUILD_MEMBER_COUNT", members.Split('/')));
            Say(card, "JoinType", Words(free ? "TEXT_JOIN_FREE" : "TEXT_JOIN_PERMISSION"));
            Say(card, "IntroductionFrame/Text", words);
        }
    }

    static void Form(Node form)
    {
        Paint(form, "Emblem/Mark/Icon", "UI_GuildMark/emblem_5");
        foreach (var (path, alias) in new[]
        {
            ("Emblem/Title", "GUILD_MARK"), ("Emblem/Select/Text", "SELECT_MARK"), ("NameTitle", "GUILD_NAME"),
            ("IntroductionTitle", "GUILD_INTRODUCTION"), ("OpenTitle", "OPEN_TYPE"), ("JoinTitle", "JOIN_TYPE"),
            ("Public/Text", "OPEN_PUBLIC"), ("Private/Text", "OPEN_PRIVATE"), ("Free/Text", "JOIN_FREE"),
            ("Permission/Text", "JOIN_PERMISSION"), ("Introduction/Placeholder", "GUILD_NAME_RULE"), ("Confirm/Text", "GUILD_CREATION"),
        })
            Say(form, path, Words("TEXT_" + alias));
        form.Find("Name")!.Get<InputField>()!.Value = "The Long Table";
        Show(form, "Public/Disabled", false);
        Show(form, "Free/Disabled", false);
        Say(form, "Confirm/Cost", "500");
    }

    static void Marks(Node page)
    {
        for (var emblem = 1; emblem <= 24; emblem++)
        {
            var frame = Game.Layouts.Make("assets/UI/MarkFrame", page.Find("Panel/Content/List/Marks")!);
            Paint(frame, "Icon", $"UI_GuildMark/emblem_{emblem}");
            frame.Find("Selected")!.ActiveSelf = emblem == 5;
        }
    }

    static void Buffs(Node page)
    {
        page = page.Find("Panel/Content")!;
        Say(page, "Funds/GuildPoint", "1,840");
        foreach (var (ability, icon, value, cost, minutes) in new[]
        {
            ("RAID_DAMAGE", "UI_Boss/dragon_boss_raid", 20, 200, 94), ("DUNGEON_DAMAGE", "icon_key", 20, 300, 0),
            ("TOWER_DAMAGE", "icon_flag", 20, 400, 37),
            ("DEFENSIVE_BATTLE_DAMAGE", "icon_shield", 20, 500, 0), ("GOLD", "icon_gold", 15, 600, 118), ("EXP", "icon_star", 15, 700, 0),
        })
        {
            var row = Game.Layouts.Make("parts/GuildBuffRow", page.Find("Buffs")!);
            Paint(row, "Icon", icon);
            Say(row, "Text_Name", $"{Words($"TEXT_ABILITY_{ability}")} {value}%");
            Say(row, "Text_LeftTime", Words("TEXT_GUILD_BUFF_LEFT_TIME", minutes / 60, minutes % 60));
            Say(row, "Button_Purchase1/Cost", $"{cost}");
            Say(row, "Button_Purchase2/Cost", "200");
        }
    }

    static void Office(Node page)
    {
        page = page.Find("Panel/Content")!;
        Choose(page, "Menu", 1);
        foreach (var (name, league, rank) in new[] { ("Tilda", 4, 8), ("Marigold", 3, 21), ("Pike", 3, 4), ("Oswin", 2, 17), ("Sister Plum", 2, 9), ("Wick", 1, 22), ("Fern", 1, 14) })
        {
            var row = Game.Layouts.Make("parts/RequestRow", page.Find("Pages/AcceptGuildAdmission/Rows")!);
            Paint(row, "IconFrame/Icon", $"UI_LeagueIcon/league_{league}");
            Say(row, "UserName", name);
            Say(row, "Level", Words($"LEAGUE_NAME_{league}"));
            Say(row, "MilitaryRank", Words("TEXT_RANK", rank));
        }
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
