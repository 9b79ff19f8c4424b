using Engine;
using Engine.Objects;
using Engine.Ui;
using GameStruct;
using Kestrune;
using static Desktop.Samples;
using static Kestrune.UIMainMenu.MenuType;

namespace Desktop;

/// <summary>The contents, each in the middle of a day.</summary>
static class GalleryPlaces
{
    public static readonly (string Layout, string Name, Action<Node> Fill)[] All =
    [
        ("ui/contents/Contents", "contents-dungeon", static page => Dungeons(Trial(page, 0))),
        ("ui/contents/Contents", "contents-duel", static page => Duel(Trial(page, 1))),
        ("ui/contents/Contents", "contents-raid", static page => Raid(Trial(page, 2))),
        ("ui/contents/Contents", "contents-tower", static page => Tower(Trial(page, 4))),
        ("ui/contents/Contents", "contents-follower", static page => Followers(Trial(page, 5))),
        ("ui/contents/Contents", "contents-race", static page => Race(Trial(page, 6))),
        ("ui/contents/Contents", "contents-devil", static page => Devil(Trial(page, 8))),
        ("popups/DungeonDetailPopup", "contents-dungeon-detail", DungeonDetail),
        ("popups/DevilsWorldDetailPopup", "contents-devil-detail", DevilDetail),
        ("popups/FollowerRecruitmentPopup", "contents-follower-recruitment", Recruits),
        ("popups/MonsterRacePopup", "race-running", Running),
        ("popups/MonsterRacePopup", "race-running-six", Six),
        ("popups/MonsterRacePopup", "race-finished", Finished),
    ];

    static Node Trial(Node page, int tab)
    {
        InMenu(page, CHALLENGE, 0);
        Show(page, "Menu/Follower/Notify");
        Show(page, "Menu/Dungeon/Notify");
        var frames = page.Find("Board/Frames")!;
        page.Find("Menu")!.Get<TabBar>()!.Choose(tab, [.. frames.Children]);
        return frames.Children[tab];
    }

    static void Dungeons(Node page)
    {
        foreach (var (id, boss, land, reward, amount, left) in new[]
        {
            (1, "golem_boss_1", "canyon", "icon_gold", "Gold x84,200", 2),
            (2, "ghost_boss_1", "night", "UI_Item/icon_exp", "EXP x12,400", 3),
            (3, "dragon_boss_1", "clouds", "UI_Item/item_ether_stone", "Ether x620", 1),
            (4, "skeleton_boss_1", "marsh", "UI_Item/item_soul_powder", "Souls x910", 3),
            (5, "beetle_boss_1", "ember", "UI_Item/item_grinding_stone", "Stones x48", 0),
        })
        {
            var row = Game.Layouts.Make("parts/DungeonRow", page.Find("Rows")!);
            row.Find("Land")!.Get<LandView>()!.Land = land;
            row.Find("BossImg")!.Get<MonsterView>()!.Look = boss;
            Say(row, "BossName", Words($"DUNGEON_NAME_{id}"));
            Say(row, "LeftQuota", Words("TEXT_DUNGEON_LEFT_QUOTA", left, 3));
            Paint(row, "Reward/RewardIcon", reward);
            Say(row, "Reward/RewardName", amount);
            row.Find("Button_Challenge")!.Get<Button>()!.Interactable = left > 0;
        }
    }

    static void Duel(Node page)
    {
        Dress(page, "Stage/Figure", GalleryPeople.Hero, "Wait4");
        Say(page, "Stage/Rank", "128");
        Say(page, "ChallengeDesc", Words("TEXT_DUEL_CHALLENGE_DESC"));
        Show(page, "Stage/Button_RankingReward/Notify");
        foreach (var (name, rank, rating, skins) in new[]
        {
            ("Velpa", 121, 1482, "HEAD/headB1 HAIR/hairE_a1 BODY/costume_9 RIGHTHAND/weapon_1012 HAT/hood"),
            ("Tamsin", 123, 1467, "HEAD/headA6 HAIR/hairB_a2 BODY/costume_7 RIGHTHAND/Sword_TwoHand_Rare2 HAT/costume_7"),
            ("Odo", 124, 1460, "HEAD/headA3 HAIR/hairD_a2 BODY/costume_4 RIGHTHAND/weapon_1011 HAT/tophat"),
            ("Lorda", 126, 1451, "HEAD/headB5 HAIR/hairE_a3 BODY/costume_10 RIGHTHAND/weapon_1009 HAT/tiara"),
            ("Bramwell", 127, 1449, "HEAD/headB5 HAIR/hairB_a4 BODY/Armor_Magic4 RIGHTHAND/Sword_TwoHand_Magic4 HAT/helm"),
        })
        {
            var row = Game.Layouts.Make("parts/RivalRow", page.Find("Targets")!);
            Dress(row, "Window/Figure", skins, "Wait4");
            Wardrobe.TakeMarkOff(row.Find("Window/Figure")!.Get<Engine.Rigs.RigView>()!);
            Say(row, "UserName", name);
            Say(row, "Rank", Words("TEXT_RANK", rank));
            Say(row, "Rating", $"{rating}pt");
            Paint(row, "Mark", "UI_LeagueIcon/league_4");
        }

        Say(page, "LeftQuota", Words("TEXT_DUEL_LEFT_QUOTA", 4, 5));
    }

    static void Raid(Node page)
    {
        Say(page, "Record/MaxDamage", Words("TEXT_RAID_MAX_DAMAGE", "4.82M"));
        Say(page, "Record/CurrentDamage", Words("TEXT_RAID_CURRENT_DAMAGE", "3.97M"));
        Measure(page, "Record/Next", 0.74f);
        Say(page, "Record/Next/Text", Words("TEXT_NEXT_PRIZE", "6.50M"));
        Show(page, "Prizes/Button_RankingReward/Notify");
        Say(page, "LeftQuota", $"{Words("TEXT_DUEL_LEFT_QUOTA", 2, 3)}   {Words("TEXT_DUEL_QUOTA_RESET_DESC", 5)}");
    }

    static void Tower(Node page)
    {
        foreach (var (floor, monster, land) in new[] { (1, "slime_1", "meadow"), (2, "bat_1", "meadow"), (3, "golem_1", "autumn"), (4, "skeleton_1", "marsh"), (5, "dragon_2", "snow") })
        {
            var row = Game.Layouts.Make("parts/TowerRow", page.Find("Floors/Rows")!);
            row.Find("Window/Land")!.Get<LandView>()!.Land = land;
            row.Find("Window/MonsterImage")!.Get<MonsterView>()!.Look = monster;
            Say(row, "Title/Text", $"[ {Words("TEXT_FLOOR", floor)} ] {Words($"TOWER_NAME_{floor}")}");
            Say(row, "ChallengeReward/Text", Words("TEXT_TOWER_REWARD_BY_MONSTER_KILL", 10));
            Say(row, "ChallengeReward/RewardCount", $"x{floor + 4}");
            Say(row, "GuildRanking/RankingRewardValue1", "x3");
            Say(row, "GuildRanking/RankingRewardValue2", "x2");
            Say(row, "GuildRanking/RankingRewardValue3", "x1.5");
            Show(row, "Mask", floor > 3);
            Say(row, "Mask/Text", Words("TEXT_DIMENSION_TOWER_UNLOCK_CONDITION", floor, 30));
        }

        Say(page, "LeftQuota", $"{Words("TEXT_DUEL_LEFT_QUOTA", 1, 2)}   {Words("TEXT_DUEL_QUOTA_RESET_DESC", 5)}");
    }

    static void Followers(Node page)
    {
        foreach (var (count, held) in new[] { (0, "12/14"), (1, "7/9"), (2, "3/5"), (3, "1/2"), (4, "0/1"), (5, "0/0") })
        {
            var grade = (ItemGrade)(4 * count);
            Say(page, $"Friends/Counts/Grade{count + 1}/Count", $"{DataGame.GetItemClassText(grade)}: {held}");
        }

        Say(page, "Friends/Button_RecruitmentFree/Quota", "2/3");
        foreach (var (quest, grade, face, level, reward, value, time, done) in new[]
        {
            (7, "ADVANCED", 612, 3, "icon_diamond", "90", "TEXT_QUEST_FINISHED", 1f),
            (4, "INTERMEDIATE", 540, 2, "icon_diamond", "40", "00:11:42", 0.61f),
            (12, "SPECIAL", 120, 4, "UI_Item/item_ether_stone", "250", "02:03:18", 0.32f),
            (2, "LOW", 655, 1, "UI_Item/item_soul_powder", "15", "00:10:00", 0),
            (13, "LEGEND", 31, 5, "icon_diamond", "700", "08:00:00", 0),
            (5, "INTERMEDIATE", 571, 2, "UI_Item/item_soul_powder", "40", "00:30:00", 0),
            (1, "LOW", 633, 1, "icon_diamond", "15", "00:10:00", 0), (8, "ADVANCED", 690, 3, "UI_Item/item_soul_powder", "90", "01:00:00", 0),
        })
        {
            var row = Game.Layouts.Make("parts/ErrandRow", page.Find("Errands/Rows")!);
            Paint(row, "Face", $"grade_{level}");
            Paint(row, "Face/Icon", $"UI_Follower/follower_{face}");
            Say(row, "Title", $"{{color=#a8683f}}[{Words($"TEXT_QUEST_GRADE_{grade}")} Lv.{level}]{{/color}} {Words($"FOLLOWER_QUEST_NAME_{quest}")}".Replace('{', '<').Replace('}', '>'));
            Say(row, "Frame1/Required", Words("TEXT_REQUIRED_FELLOWER_INFO", DataGame.GetItemClassText((ItemGrade)(4 * level - 4)), (level + 2) / 2));
            Paint(row, "Frame2/RewardIcon", reward);
            Say(row, "Frame2/RewardValue", value);
            Say(row, "Slider/TimeText", done == 1 ? Words(time) : time);
            Measure(row, "Slider", done);
            row.Find("Button_GetReward")!.ActiveSelf = done == 1;
            Show(row, "Button_Accept", done < 1);
            row.Find("Button_Accept")!.Get<Button>()!.Interactable = done == 0;
            Say(row, "Button_Accept/Text_Info", Words(done > 0 ? "TEXT_ON_GOING" : "TEXT_FOLLOWER_QUEST_ACCETP"));
        }

        Say(page, "LeftQuota", Words("TEXT_FOLLOWER_QUEST_LEFT_QUOTA", 6, 10));
        Say(page, "NextRefresh", Words("TEXT_NEXT_QUEST_REFRESH_TIME", "00:24:51"));
    }

    static void Race(Node page)
    {
        page.Find("Stage/MapImg")!.Get<LandView>()!.Land = "autumn";
        foreach (var (lane, monster, speed, mental, bonus) in new[] { (1, "slime_3", "2.5", 88, 0), (2, "wolf_2", "3", 80, 20), (3, "dragon_4", "3.5", 72, 0) })
        {
            page.Find($"Stage/Monster{lane}")!.Get<MonsterView>()!.Look = monster;
            var row = page.Find($"Monsters/Lane{lane}")!;
            Paint(row, "Frame/MonsterImg", $"UI_Boss/{monster}");
            Say(row, "Title", DataText.Instance.GetText(DataGame.Instance.CommonData.GetCreature(lane switch { 1 => 103, 2 => 602, _ => 504 }).NameAlias));
            Say(row, "Speed", Words("TEXT_SPEED", speed));
            Say(row, "Mental", Words("TEXT_MENTAL", mental));
            Say(row, "MapBonus", Words("TEXT_MAP_BONUS", bonus));
            Say(row, "Button_Select/Text", Words(lane == 2 ? "TEXT_RACE_YOURS" : "TEXT_SELECT"));
            row.Find("Button_Select")!.Get<Button>()!.Interactable = lane != 2;
            Say(page, $"Prizes/Rank{lane}/Text", Words("TEXT_RANK_REWARD", lane));
            Say(page, $"Prizes/Rank{lane}/Value", lane switch { 1 => "x300", 2 => "x100", _ => "x50" });
        }

        Say(page, "Left/LeftQuota", "2/3");
    }

    static void Running(Node page)
    {
        page.Find("MapImg")!.Get<LandView>()!.Land = "autumn";
        Show(page, "StartText", false);
        // What the game has to say at its beginning is soon gone.
        for (var frame = 0; frame < 90; frame++)
            Game.Step();
        foreach (var face in new[] { 612, 31, 540, 655, 120, 571, 633, 690, 88, 505, 207 })
        {
            var spectator = new Node("Face") { ActiveSelf = true };
            spectator.Add(new Rect { Size = new(104, 104 + face % 5 * 9) });
            spectator.Add(new Image { Sprite = Game.Pictures.Find($"UI_Follower/follower_{face}"), KeepShape = true });
            spectator.SetParent(page.Find("Crowd")!);
        }

        foreach (var (lane, monster, x) in new[] { (1, "slime_3", -96), (2, "wolf_2", 330), (3, "dragon_4", 150) })
        {
            var racer = page.Find($"Racers/Racer{lane}")!;
            racer.LocalPosition = racer.LocalPosition with { X = x };
            racer.Find("Monster")!.Get<MonsterView>()!.Look = monster;
            racer.Find("Chosen")!.ActiveSelf = lane == 2;
            racer.Find("Breakdown")!.ActiveSelf = lane == 1;
            Say(page, $"Prizes/Rank{lane}/Text", Words("TEXT_RANK_REWARD", lane));
            Say(page, $"Prizes/Rank{lane}/Value", lane switch { 1 => "x300", 2 => "x100", _ => "x50" });
        }
    }

    /// <summary>Should the rules ever know six runners: lanes half as high.</summary>
    static void Six(Node page)
    {
        Running(page);
        var racers = page.Find("Racers")!;
        foreach (var racer in racers.Children.ToArray())
            racer.Destroy();
        foreach (var (lane, monster, x) in new[] { (0, "slime_3", 20), (1, "wolf_2", 380), (2, "dragon_4", 214), (3, "imp_5", 96), (4, "beetle_2", 300), (5, "ghost_6", -130) })
        {
            var line = new Node("Line");
            line.Add(new Rect { Size = new(1400, 8) });
            line.Add(new Image { Sprite = Game.Pictures.Find("white"), Color = Engine.Drawing.Color.Parse("#fffaf0c0") });
            line.SetParent(page.Find("Track")!);
            line.LocalPosition = new(0, 610 - 203.3f * lane, 0);
            var racer = Game.Layouts.Make("parts/Racer", racers);
            racer.LocalPosition = new(x, 346 - 203.3f * lane, 0);
            racer.LocalScale = new(0.62f, 0.62f, 1);
            racer.Find("Monster")!.Get<MonsterView>()!.Look = monster;
            racer.Find("Chosen")!.ActiveSelf = lane == 1;
            racer.Find("Breakdown")!.ActiveSelf = lane == 5;
        }
    }

    static void DungeonDetail(Node page)
    {
        Say(page, "Panel/Ribbon/Text", Words("DUNGEON_NAME_1"));
        page = page.Find("Panel/Content")!;
        page.Find("Stage/Land")!.Get<LandView>()!.Land = "canyon";
        page.Find("Stage/BossFrameImg")!.Get<MonsterView>()!.Look = "golem_boss_1";
        Say(page, "Stage/Record/TopRecord", Words("TEXT_DUNGEON_TOP_RECORD", 23));
        Say(page, "Desc", Words("TEXT_DUNGEON_DESC"));
        Paint(page, "Reward/Icon", "icon_gold");
        Say(page, "Reward/Title", Words("TEXT_DUNGEON_STAGE_CLEAR_REWARD", 23));
        Say(page, "Reward/Name", DataGame.Instance.GetItemName(ItemType.GOLD, 0));
        Say(page, "Reward/Count", "x84,200");
        Say(page, "Rules/Title", Words("TEXT_CONSTRAINTS"));
        Say(page, "Rules/Detail", Words("DUNGEON_DESC_1"));
        Say(page, "LeftQuota", Words("TEXT_DUNGEON_LEFT_QUOTA", 2, 3));
    }

    static void DevilDetail(Node page)
    {
        Say(page, "Panel/Ribbon/Text", Words("DEVIL_NAME_1"));
        page = page.Find("Panel/Content")!;
        page.Find("Stage/BossImg")!.Get<MonsterView>()!.Look = "imp_boss_3";
        Say(page, "Record/MaxDamage", Words("TEXT_RAID_MAX_DAMAGE", "12.6M"));
        Say(page, "Record/CurrentDamage", Words("TEXT_RAID_CURRENT_DAMAGE", "9.84M"));
        Say(page, "AbilityTitle", Words("TEXT_DEVIL_ADDITIONAL_ABILITY"));
        foreach (var (damage, ability, value, done) in new[] { ("5.20M", "DAMAGE", 100, true), ("10.4M", "HP", 120, true), ("20.8M", "CRITICAL_DAMAGE", 150, false), ("41.6M", "GOLD", 200, false) })
        {
            var row = Game.Layouts.Make("parts/GiftRow", page.Find("Gifts/Rows")!);
            Say(row, "Damage", damage);
            Say(row, "OptionName", $"{Words($"TEXT_ABILITY_{ability}")} +{value}%");
            row.Find("OptionName")!.Get<Text>()!.Color = Engine.Drawing.Color.Parse(done ? "#FFF400" : "#BFBFBF");
            Paint(row, "Icon", done ? "check_on" : "lock");
        }

        Say(page, "LeftQuota", Words("TEXT_DUNGEON_LEFT_QUOTA", 1, 1));
    }

    static void Recruits(Node page)
    {
        page = page.Find("Panel/Content")!;
        foreach (var (offer, face, grade) in new[] { (1, 655, 1), (2, 120, 4), (3, 540, 2) })
        {
            var card = page.Find($"Offers/Offer{offer}")!;
            Paint(card, "IconFrame", $"grade_{grade}");
            Paint(card, "IconFrame/Icon", $"UI_Follower/follower_{face}");
            Say(card, "Grade", DataGame.GetItemClassText((ItemGrade)(4 * grade - 4)));
        }

        Say(page, "LeftQuota", Words("TEXT_FREE_RECRUIT_LEFT_QUOTA", 1, 3));
    }

    static void Finished(Node page)
    {
        Running(page);
        Show(page, "ResultFrame");
        page = page.Find("ResultFrame/Panel/Content")!;
        foreach (var (place, monster) in new[] { (1, "wolf_2"), (2, "dragon_4"), (3, "slime_3") })
        {
            Paint(page, $"Monster{place}", $"UI_Boss/{monster}");
            Say(page, $"Step{place}/Text", Words("TEXT_RANK_REWARD", place));
        }

        Say(page, "Reward/Value", "300");
    }

    static void Devil(Node page)
    {
        foreach (var (boss, open) in new[] { ("imp_boss_3", true), ("imp_boss_2", false) })
        {
            var card = Game.Layouts.Make("parts/DevilCard", page.Find("Rows")!);
            card.Find("BossImg")!.Get<MonsterView>()!.Look = boss;
            Say(card, "Title/Text", open ? Words("DEVIL_NAME_1") : "???");
            Say(card, "LeftQuota", Words("TEXT_DUNGEON_LEFT_QUOTA", 1, 1));
            Show(card, "Locked", !open);
            Say(card, "Locked/Text", Words("TEXT_LEAGUE_OPEN_CONDITION", Words("LEAGUE_NAME_7")));
        }
    }
}
