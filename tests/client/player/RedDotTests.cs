using GameStruct;
using Kestrune;
using static Kestrune.NotificationType;

namespace Tests.Client;

public sealed class RedDotTests(RichPlayer rich) : RulesTest
{
    readonly Random chance = new(1);

    [Fact]
    public void A_red_dot_appears_and_disappears_with_the_action_that_causes_it()
    {
        rich.Begin(stage: (int)Data.GetRuleServer("CONTENTS_LIMIT_FOR_TATTOO") - 1, diamonds: 0);
        Lit(TATTOO_AVAILABLE, false);
        Player.UpdateStage();
        Lit(TATTOO_AVAILABLE, true);

        Lit(MEDAL_PROMOTION_AVAILABLE, false);
        Player.UpdateMoney(0, 1_000_000);
        Lit(MEDAL_PROMOTION_AVAILABLE, true);

        Storage.UpdateSP(CreatureType.KNIGHT, 3);
        Player.UpgradeStat(StatType.HP, 3);
        Lit(HERO_SP_REMAINED, false);
        Player.ResetSP();
        Lit(HERO_SP_REMAINED, true);

        Player.UpdateMoney(0, -Player.UserProperty.Diamond);
        Lit(MEDAL_PROMOTION_AVAILABLE, false);
    }

    [Fact]
    public void Chat_messages_light_a_red_dot_only_if_the_player_can_read_them_and_has_not_blocked_the_writer()
    {
        rich.Begin(stage: (int)Data.GetRuleServer("CONTENTS_LIMIT_FOR_WHOLE_CHAT") - 1);
        Player.WholeChatList.Add(new() { UserNo = 8, Name = "Ben", ChatTime = rich.Clock.Now.DateTime });
        Player.RefreshChatDots();
        Lit(NEW_CHATTING, false);
        Player.UpdateStage();
        Lit(NEW_CHATTING, true);

        var settings = DataGame.Instance.ClientStoredData;
        settings.BlockUserList.Add("Ben");
        Player.RefreshChatDots();
        Lit(NEW_CHATTING, false);
        settings.BlockUserList.Clear();
        Player.RefreshChatDots();
        Lit(NEW_CHATTING, true);

        // After the player has looked at the chat, its dot stays off until the next line.
        ContentsNotification.Instance.RemoveNotification(NEW_CHATTING);
        Player.UpdateMoney(1, 0);
        Lit(NEW_CHATTING, false);
        Player.RefreshChatDots();
        Lit(NEW_CHATTING, true);
        Player.ClearChatList(ChatType.WHOLE_CHAT);
    }

    [Fact]
    public void Only_chat_messages_after_the_last_one_that_was_read_light_a_red_dot()
    {
        rich.Begin();
        var now = rich.Clock.Now.DateTime;
        // The server's clock was a day ahead when the first one was sent. The last one is an announcement, which does not come again.
        Hear(now.AddDays(1), now, now.AddHours(1));
        Player.ChatList.Add(new() { Name = "", ChatTime = now.AddHours(2), Type = ChatType.SYSTEM_BROADCAST });
        Lit(NEW_CHATTING, true);
        Player.ClearChatList(ChatType.CHAT);

        Hear(now.AddDays(1), now, now.AddHours(1));
        Lit(NEW_CHATTING, false);
        Hear(now.AddHours(3));
        Lit(NEW_CHATTING, true);
        Player.ClearChatList(ChatType.CHAT);

        static void Hear(params ReadOnlySpan<DateTime> times)
        {
            foreach (var time in times)
                Player.ChatList.Add(new() { UserNo = 8, Name = "Ben", ChatTime = time });
            Player.RefreshChatDots();
        }
    }

    [Fact]
    public void Every_dot_follows_the_state_and_the_time_by_itself()
    {
        rich.Begin();
        Data.GetAchievementDatas().Keys.ToList().ForEach(static id => Storage.AddAchievement(new() { Id = id }));
        Enumerable.Range(1, Data.GetTrainingInfoDataCount()).ToList().ForEach(static id => Storage.AddTraining(new() { DataId = id }));
        Data.GetMedalInfoDatas(MedalType.NORMAL).ForEach(
            static row => Storage.AddMedal(new() { Type = (byte)row.Type, AbilityType = (byte)row.AbilityType }));
        Data.GetElixirInfoDatas(ElixirType.NORMAL).ForEach(static row => Storage.AddElixir(
            new() { ElixirType = (byte)row.ElixirType, CreatureType = (byte)row.CreatureType, AbilityType = (byte)row.AbilityType }));
        Data.GetArtifactInfoDatas().ForEach(static row => Storage.AddArtifact(new() { AbilityType = (byte)row.AbilityType }));
        Storage.AddFollower(new());
        Storage.AddFollowerQuest(new() { DataId = 1 });

        var seen = new HashSet<(NotificationType Dot, bool IsLit)>();
        for (var i = 0; i < 10_000; i++)
        {
            Change(chance.Next(20));
            seen.UnionWith(RandomPlay.LookAtDots());
        }

        Assert.Equal(
            [
                BUFF_ADS_READY, SHOP_ADS_READY, EVENT_ADS_READY, ACHIEVEMENT_DAILY_COMPLETED, ACHIEVEMENT_REPEAT_COMPLETED,
                ACHIEVEMENT_PERMANENT_COMPLETED, ACHIEVEMENT_PASS_COMPLETED, ACHIEVEMENT_EVENT_PASS_COMPLETED, ACHIEVEMENT_EVENT_COMPLETED,
                ACHIEVEMENT_VIP_COMPLETED, HERO_SP_REMAINED, HERO_TRAINING_AVAILABLE, HERO_KNIGHT_TRANSCENDENCE_AVAILABLE,
                EQUIPMENT_COLLECTION_REWARD, HERO_PROMOTION_REWARD, MEDAL_PROMOTION_AVAILABLE, ARTIFACT_ENHANCEMENT_AVAILABLE,
                ELIXIR_LEVEL_UP_AVAILABLE, TATTOO_AVAILABLE, EQUIPMENT_DRAW_WEAPON_REWARD, EQUIPMENT_DRAW_HELMET_REWARD,
                EQUIPMENT_DRAW_ARMOR_REWARD, EQUIPMENT_DRAW_SKILL_REWARD, MAIL_REMAINED, NEW_CHATTING, NEW_SERVER_CHATTING, NEW_GUILD_CHATTING,
                NEW_WHOLE_CHATTING, RAID_FREE_QUOTA_REMAINED, RAID_RANKING_REWARD_EXIST, MONSTER_RACE_FREE_QUOTA_REMAINED, DAILY_FREE_PACKAGE,
                EVENT_DAILY_FREE_PACKAGE, FOLLOWER_CONTENT_REMAINING,
            ],
            Enum.GetValues<NotificationType>().Where(dot => seen.Contains((dot, true)) && seen.Contains((dot, false))));
    }

    void Change(int what)
    {
        var (isOn, now) = (chance.Next(2), DataServer.Instance.GetServerTime());
        var soon = now.AddMinutes(chance.Next(-30, 60));
        switch (what)
        {
            case 0: rich.Clock.Now += TimeSpan.FromMinutes(chance.Next(60)); break;
            case 1: Storage.UpdateMoney(0, isOn * 1_000_000 - Storage.UserProp.Diamond); break;
            case 2 when isOn == 1: Storage.UpdateGuildNo(chance.Next(2)); break;
            case 2: Storage.UpdateMaxStage(chance.Next(2) * 300); break;
            case 3: Storage.UpdateSP(CreatureType.KNIGHT, isOn - Storage.GetHeroStatus(CreatureType.KNIGHT)!.StatPoint); break;
            case 4:
                foreach (var (type, rows) in Storage.ContentQuotaList)
                    rows.Keys.ToList().ForEach(row => Storage.UpdateContentQuota(type, row, now, chance.Next(2)));
                break;
            case 5:
                // Rewards for owners of a pass have even ids. Either these or the free ones become available.
                var (kind, odd) = ((AchievementType)chance.Next((int)AchievementType.ACHIEVEMENT_RANKER_CHALLENGE), chance.Next(2));
                Data.GetAchievementDatasByType(kind)?.ForEach(
                    row => Storage.UpdateAchievementReward(row.Id, (byte)(row.Id % 2 == odd ? isOn : 0), now));
                break;
            case 6:
                var products = Player.Products((IapType)chance.Next(1, (int)IapType.IapType_End));
                Items(ItemType.IAP, products.ConvertAll(static product => product.DataId));
                break;
            case 7: Items(ItemType.ADS_BUFF, [1, 2, 3, 4]); break;
            case 8: Items(ItemType.ADS_ITEM, [1, 2]); break;
            case 9:
                foreach (var id in Storage.TrainingList.Keys)
                    Storage.UpdateTraining(id, (short)(isOn * Data.GetTrainingInfoData(id).MaxLevel), soon, 0);
                break;
            case 10:
                foreach (var medal in Data.GetMedalInfoDatas(MedalType.NORMAL))
                    Storage.UpdateMedal(MedalType.NORMAL, medal.AbilityType, (short)(isOn * medal.MaxLevel));
                break;
            case 11:
                foreach (var elixir in Data.GetElixirInfoDatas(ElixirType.NORMAL))
                    Storage.UpdateElixir(ElixirType.NORMAL, elixir.CreatureType, elixir.AbilityType, (short)(isOn * elixir.MaxLevel));
                break;
            case 12: Data.GetArtifactInfoDatas().ForEach(row => Storage.UpdateArtifact(row.AbilityType, 0, isOn)); break;
            case 13: Storage.UpdateHeroCount(CreatureType.KNIGHT, 1, isOn * 100 - Player.GetMainHero()!.Count); break;
            case 14: Storage.UpdateFollower(0, isOn - Storage.GetFollower(0)!.Count, 0); break;
            case 15: Storage.UpdateFollowerQuest(0, soon, (byte)chance.Next(4)); break;
            case 16:
                Storage.UpdateRaidRewardRank(isOn, (byte)chance.Next(2));
                Storage.UpdateGuildRaidRewardRank(chance.Next(2), (byte)chance.Next(2));
                break;
            case 17 when isOn == 1: Storage.AddMail(new() { InstanceId = 1 }); break;
            case 17: Storage.RemoveMail(new() { InstanceId = 1 }); break;
            case 18: Player.ClearChatList((ChatType)chance.Next(4)); break;
            case 19 when isOn == 1:
                var news = new ChatNotifyPacket { ChatList = [new() { Type = (ChatType)chance.Next(4), ChatTime = now }] };
                Player.ProcessPacket(Packet(PROTOCOL.CHAT_NOTIFY, news));
                break;
        }

        void Items(ItemType type, List<int> ids)
        {
            foreach (var id in ids)
            {
                Storage.RemoveItem(type, id);
                if (isOn == 1)
                    Storage.AddItem(new() { ItemType = type, ItemId = id, Count = 1, Expired = soon });
            }
        }
    }

    static void Lit(NotificationType dot, bool due) => Assert.Equal((dot, due), (dot, ContentsNotification.Instance.IsContentsAvailable(dot)));
}
