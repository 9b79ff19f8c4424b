using GameStruct;
using Kestrune;

namespace Tests.Client;

/// <summary>
/// Performs random actions of the player's rules and compares the account before and after each of them: no negative or infinite values, no loss
/// without a purchase, and no payment without a result. Every red dot must follow the changes that concern it.
/// </summary>
sealed class RandomPlay
{
    enum Kind
    {
        /// <summary>The action must not reduce any money or item.</summary>
        Free,

        /// <summary>If the action costs something, it must add goods, items or another currency.</summary>
        Bought,

        /// <summary>
        /// The action may cost something without a result that can be counted: a repeated draw, saved time, or the start of a quest.
        /// </summary>
        Paid,
    }

    readonly RichPlayer rich;
    readonly Random chance;
    readonly List<(string Name, Kind Kind, Action Do)> moves = [];

    public RandomPlay(RichPlayer rich, int seed)
    {
        (this.rich, chance) = (rich, new(seed));
        rich.Begin();
        GameUtil.Seed(seed);
        AddShop();
        AddGifts();
        AddGrowth();
        AddContents();
    }

    static Player Player => RichPlayer.Player;
    static CommonData Data => RichPlayer.Data;

    /// <summary>How often each move was made, and how often it changed the account's wealth.</summary>
    public SortedDictionary<string, (int Made, int Felt)> Seen { get; } = [];

    public void Play(int count)
    {
        var before = Wealth.Of(RichPlayer.Storage);
        for (var i = 0; i < count; i++)
        {
            var (name, kind, act) = moves[chance.Next(moves.Count)];
            if (i % 100 == 99)
                before = LosePurse();
            try
            {
                act();
                LookAtDots();
                var after = Wealth.Of(RichPlayer.Storage);
                Compare(before, after, kind);
                var (made, felt) = Seen.GetValueOrDefault(name);
                var changed = before.Gold != after.Gold || before.Diamond != after.Diamond || before.Goods != after.Goods;
                Seen[name] = (made + 1, felt + (changed ? 1 : 0));
                before = after;
            }
            catch (Exception e)
            {
                throw new InvalidOperationException($"move {i}, {name}: {e.Message}", e);
            }
        }
    }

    /// <summary>The state of every red dot. Fails if computing a dot again changes it.</summary>
    public static List<(NotificationType Dot, bool IsLit)> LookAtDots()
    {
        var (dots, seen) = (ContentsNotification.Instance, new List<(NotificationType, bool)>());
        for (var dot = NotificationType.NONE; dot < NotificationType.NotificationType_End; dot++)
        {
            var isLit = dots.IsContentsAvailable(dot);
            dots.UpdateNotification(dot);
            if (isLit != dots.IsContentsAvailable(dot))
                throw new InvalidOperationException($"{dot} is still {(isLit ? "lit" : "dark")}");
            seen.Add((dot, isLit));
        }

        return seen;
    }

    static void Compare(Wealth before, Wealth after, Kind kind)
    {
        var ids = before.Items.Keys.Union(after.Items.Keys).ToList();
        var lost = after.Gold < before.Gold || after.Diamond < before.Diamond || ids.Exists(id => after.Of(id) < before.Of(id));
        if (!lost)
            return;
        if (kind == Kind.Free)
            throw new InvalidOperationException($"something is gone: {Changes()}");
        if (kind == Kind.Bought && after.Goods <= before.Goods && after.Gold <= before.Gold && after.Diamond <= before.Diamond &&
            !ids.Exists(id => after.Of(id) > before.Of(id)))
            throw new InvalidOperationException($"paid, and nothing came: {Changes()}");

        string Changes() => $"gold {after.Gold - before.Gold}, diamonds {after.Diamond - before.Diamond}, " +
            string.Join(", ", ids.Where(id => after.Of(id) != before.Of(id)).Select(id => $"item {id} {after.Of(id) - before.Of(id)}"));
    }

    /// <summary>Sets random amounts of money and materials, so that some purchases are refused.</summary>
    Wealth LosePurse()
    {
        var user = RichPlayer.Storage.UserProp;
        RichPlayer.Storage.UpdateMoney(-Math.Floor(user.Gold * chance.NextDouble()), chance.Next(100_000) - user.Diamond);
        foreach (var item in RichPlayer.Storage.ItemList[ItemType.GROCERY].Values.ToList())
            RichPlayer.Storage.UpdateItem(ItemType.GROCERY, item.ItemId, chance.Next(1, 2_000), replace: true);
        return Wealth.Of(RichPlayer.Storage);
    }

    void Add(string name, Kind kind, Action act) => moves.Add((name, kind, act));

    T Any<T>(IReadOnlyList<T> rows) => rows[chance.Next(rows.Count)];

    void AddShop()
    {
        var shops = Enum.GetValues<ShopType>().SelectMany(type => Enumerable.Range(1, 1100).Select(id => Data.GetShopData(type, id)))
            .OfType<ShopData>().ToLookup(static shop => shop.ShopType);
        var draws = shops[ShopType.SHOP_EQUIPMENT_DRAW].ToLookup(static shop =>
            Data.GetRandomBoxData(shop.Reward.DataId).DrawType == DrawType.DRAW_SKILL);
        var (equipment, skills) = (draws[false].ToList(), draws[true].ToList());
        var rest = shops.SelectMany(static rows => rows).ToList();
        Add("draw equipment", Kind.Bought, () => Player.DrawEquipment(ShopType.SHOP_EQUIPMENT_DRAW, Any(equipment).DataId));
        Add("draw skills", Kind.Bought, () => Player.DrawSkill(ShopType.SHOP_EQUIPMENT_DRAW, Any(skills).DataId));
        Add("draw artifacts", Kind.Bought, () => Player.DrawArtifact(chance.Next(1, 3)));
        Add("draw rings", Kind.Bought, () => Player.DrawRing(1, chance.Next(0, 5)));
        Add("event draw", Kind.Bought, () => Player.EventDraw(1));
        Add("shop", Kind.Bought, () =>
        {
            var shop = Any(rest);
            Player.BuyShopItem(shop.ShopType, shop.DataId);
        });
        var products = Enum.GetValues<IapType>().Where(static type => type < IapType.IapType_End)
            .SelectMany(static type => Data.GetIapDatas(DataGame.GetMarketType(), type)).ToList();
        Add("purchase", Kind.Free, () => Player.FinishPurchase(chance.Next(10) > 0, Any(products).ProductId));
    }

    void AddGifts()
    {
        var achievements = Data.GetAchievementDatas().Keys.ToList();
        Add("quest", Kind.Free, () => Player.DoQuest(Any(achievements), chance.Next(1, 500)));
        Add("claim", Kind.Free, () => Player.GiveAchievementReward(Any(achievements), chance.Next(0, 4)));
        Add("claim all", Kind.Free, () => Player.GiveAllAchievementReward((AchievementType)chance.Next(14)));
        Add("tutorial", Kind.Free, () => Player.GetTutorialQuestReward());
        Add("ranker", Kind.Free, () => Player.GetRankerChallengeReward());
        Add("attendance", Kind.Free, Player.GiveAttendanceReward);
        Add("weekly attendance", Kind.Free, Player.GiveWeeklyAttendanceReward);
        Add("guild attendance", Kind.Free, Player.GiveGuildAttendanceReward);
        Add("vip", Kind.Free, () => Player.GiveVipReward(chance.Next(0, 32)));
        Add("ad buff", Kind.Free, () => Player.ApplyAdBuff(chance.Next(1, 5)));
        Add("ad gift", Kind.Free, () => Player.GetAdsReward(IapType.IAP_ADS, ContentQuotaType.ADS_ITEM, 1));
        Add("offline", Kind.Free, Player.GiveOfflineReward);
        Add("reward", Kind.Free, () => Player.GiveReward(new()
        {
            ItemType = (ItemType)chance.Next((int)ItemType.VIP),
            DataId = chance.Next(0, 12),
            Value = chance.NextDouble() * chance.Next(1, 100),
        }));
        Add("time", Kind.Free, () =>
        {
            rich.Clock.Now += TimeSpan.FromMinutes(chance.Next(200));
            Player.checkContentQuotaExpiredTime();
            Player.checkFollowerQuestRefreshTime();
        });
    }

    void AddGrowth()
    {
        var abilities = Enum.GetValues<AbilityType>().Where(static type => Data.GetLevelAbilityData(CreatureType.KNIGHT, type) != null).ToList();
        var medals = new[] { MedalType.NORMAL, MedalType.ADVANCED }.SelectMany(Data.GetMedalInfoDatas).ToList();
        var elixirs = new[] { ElixirType.NORMAL, ElixirType.ADVANCED }.SelectMany(Data.GetElixirInfoDatas).ToList();
        Add("ability", Kind.Bought, () => Player.UpgradeAbility(Any(abilities), chance.Next(1, 100)));
        Add("stat", Kind.Free, () => Player.UpgradeStat((StatType)chance.Next(12), chance.Next(1, 20)));
        Add("reset stats", Kind.Paid, Player.ResetSP);
        Add("scroll", Kind.Paid, () => Player.UseExpScroll(CreatureType.KNIGHT, 1, chance.Next(-1, 20)));
        Add("medal", Kind.Bought, () =>
        {
            var medal = Any(medals);
            Player.LevelUpMedal(medal.Type, medal.AbilityType, chance.Next(1, 10));
        });
        Add("reset medals", Kind.Paid, Player.ResetMedal);
        Add("elixir", Kind.Bought, () =>
        {
            var elixir = Any(elixirs);
            Player.LevelUpElixir(elixir.ElixirType, elixir.CreatureType, elixir.AbilityType, chance.Next(1, 10));
        });
        Add("pet", Kind.Bought, () => Player.BuyPet(chance.Next(1, 14)));
        Add("pet level", Kind.Bought, () => Player.LevelUpPet(chance.Next(1, 13), chance.Next(1, 10)));
        Add("sword", Kind.Bought, () => Player.LevelUpDimensionSword((DimensionSwordType)chance.Next(1, 8), chance.Next(1, 11), chance.Next(1, 10)));
        Add("training", Kind.Free, () => Player.StartTraining(chance.Next(1, Data.GetTrainingInfoDataCount() + 1)));
        Add("collection", Kind.Bought, () => Player.UpdateEquipmentCollectionLevel(chance.Next(1, 30)));
        Add("enhance", Kind.Free,
            () => Player.UpdateEquipmentntStep(AnyEquipment(), CreatureType.KNIGHT, chance.Next(1, 5) * 1000 + chance.Next(1, 25), true));
        Add("merge", Kind.Free, () => Player.SyntheticEquipment(AnyEquipment(), CreatureType.KNIGHT, chance.Next(24), chance.Next(2) == 0));
        Add("extract", Kind.Free, () => Player.ExtractEquipment(AnyEquipment(), CreatureType.KNIGHT, chance.Next(24), chance.Next(2) == 0));
        Add("wear", Kind.Free, () => Player.ChangeEquipment(AnyEquipment(), CreatureType.KNIGHT, chance.Next(24), chance.Next(2) == 0));
        Add("skill level", Kind.Free, () => Player.EnhanceSkill(CreatureType.KNIGHT, 1, chance.Next(1, 50), chance.Next(1, 5)));
        Add("transcend", Kind.Free, () => Player.TranscendSkill(chance.Next(1, 50)));
        Add("artifact", Kind.Free, () => Player.LevelUpArtifact(Any(Data.GetArtifactInfoDatas()).AbilityType, chance.Next(1, 10)));
        Add("spare artifacts", Kind.Free, () => Player.ExtractionArtifact(Any(Data.GetArtifactInfoDatas()).AbilityType));
        Add("rings", Kind.Free, () => Player.LevelUpRing(chance.Next(1, 12)));
        Add("tattoo", Kind.Paid, () =>
        {
            Player.ResetContentsLock();
            Player.DrawTattoo(TattooType.NORMAL, chance.Next(0, 2), 1, chance.Next(1, 4));
        });
        Add("bagua", Kind.Paid, () =>
        {
            Player.ResetContentsLock();
            Player.DrawBagua(0, chance.Next(1, 7), 1, chance.Next(1, 4));
        });
        Add("assist options", Kind.Paid, () =>
        {
            Player.ResetContentsLock();
            Player.DrawAssistOption(1, chance.Next(1, 4));
        });

        EquipmentType AnyEquipment() => (EquipmentType)chance.Next(1, 5);
    }

    void AddContents()
    {
        Add("league battle", Kind.Free, () =>
        {
            var stage = Player.UserProperty.MaxStageNo;
            Player.UpdateLeagueBattleResult(Data.GetBattleContentsData(stage), (BattleResult)chance.Next(3), stage + chance.Next(2));
        });
        Add("promotion", Kind.Free, Player.GetPromoted);
        Add("sweep", Kind.Paid, () => Player.SweepDungeon(chance.Next(1, 6), chance.Next(1, 4), chance.Next(2) == 0));
        Add("dungeon", Kind.Free, () => Player.GetDungeonReward(chance.Next(1, 6), chance.Next(1, 20), false));
        Add("recruit", Kind.Paid, () =>
        {
            if (Player.RequestFollowerRecruitment(chance.Next(2) == 0))
                Player.HireFollower(chance.Next(24));
        });
        Add("follower quest", Kind.Free, () => Player.AcceptFollowerQuest(chance.Next(8)));
        Add("follower reward", Kind.Free, () => Player.GetFollowerQuestReward(chance.Next(8)));
        Add("race", Kind.Free, () => Player.GiveMonsterRaceReward(chance.Next(1, 4)));
    }
}
