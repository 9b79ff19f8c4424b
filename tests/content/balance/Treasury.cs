using GameStruct;
using Kestrune;
using static GameStruct.ShopType;

namespace Tests.Content.Balance;

/// <summary>Claims the rewards of quests and spends diamonds.</summary>
sealed class Treasury(Head head, Books books, Workshop workshop)
{
    const int ManyLevels = 5, ManySetLevels = 25, Ether = 5, Weapon = 11;

    /// <summary>The highest price of a single purchase, in diamonds per stage reached, so that the player does not save for weeks.</summary>
    const int PriceForStage = 40;

    static readonly AchievementType[] Quests =
    [
        AchievementType.ACHIEVEMENT_DAILY, AchievementType.ACHIEVEMENT_REPEAT, AchievementType.ACHIEVEMENT_PERMANENT,
        AchievementType.ACHIEVEMENT_EQUIPMENT_COLLECTION, AchievementType.ACHIEVEMENT_RANK_PROMOTION, AchievementType.ACHIEVEMENT_DRAW_REWARD,
        AchievementType.ACHIEVEMENT_EVENT, AchievementType.ACHIEVEMENT_AD_BUFF,
    ];

    readonly Buyer buyer = new(head, books, static () => Player.UserProperty.Diamond, () => Offers(workshop));

    static Player Player => Player.Instance;
    static PropertyStorage State => Player.Storage;
    static CommonData Data => DataGame.Instance.CommonData;

    public static bool IsOpen(string content) => Data.GetRuleServer($"CONTENTS_LIMIT_FOR_{content}") <= Player.UserProperty.MaxStageNo;

    public void Use()
    {
        Claim();
        buyer.Spend();
    }

    /// <summary>Everything for diamonds that makes the hero stronger.</summary>
    public static IEnumerable<Offer> Offers(Workshop workshop) =>
    [
        Draw(DrawType.DRAW_WEAPON), Draw(DrawType.DRAW_SKILL), Draw(DrawType.DRAW_ARMOR),
        .. Medals(), Draw(DrawType.DRAW_SECONDARY), .. Elixirs(), .. Summons(), .. Pets(),
        .. Costumes(SHOP_COSTUME), .. Costumes(SHOP_COSTUME_WEAPON), .. Ink(TattooType.NORMAL, 1), .. Stars(), .. Ink(TattooType.ADVANCED, 11),
        .. Fate(), .. Sets(), .. Trainings(),
        new("ether", 0, Price(SHOP_RUBY, Ether), () =>
        {
            Player.BuyShopItem(SHOP_RUBY, Ether);
            workshop.SpendEther();
        }),
        .. Weapons(),
    ];

    void Claim()
    {
        books.Under("quest line", static () =>
        {
            while (Player.GetTutorialQuestReward() || Player.GetRankerChallengeReward())
            {
            }
        });
        foreach (var quests in Quests)
            books.Under($"{quests}"["ACHIEVEMENT_".Length..].ToLowerInvariant().Replace('_', ' '), () => Player.GiveAllAchievementReward(quests));
        books.Under("passes", static () =>
        {
            foreach (var pass in Enum.GetValues<PassType>().SelectMany(static type => Data.GetPassData(type) ?? []))
                Player.GiveAchievementReward(pass.FreePassAchievementId, Data.GetAchievementDatas(pass.FreePassAchievementId).Count);
        });
        books.Under("vip", static () =>
        {
            for (var level = 1; level <= Player.GetVipLevel(); level++)
                Player.GiveVipReward(level);
        });
    }

    static Offer Draw(DrawType kind)
    {
        var shop = 100 * (int)kind + 1 + Player.GetEquipmentDrawLevel(kind, 300 + (int)kind);
        return new($"{kind}"["DRAW_".Length..].ToLowerInvariant() + " draws", 0, Price(SHOP_EQUIPMENT_DRAW, shop), () =>
        {
            if (kind == DrawType.DRAW_SKILL)
                Player.DrawSkill(SHOP_EQUIPMENT_DRAW, shop);
            else
                Player.DrawEquipment(SHOP_EQUIPMENT_DRAW, shop);
            Spending.Wear();
            Deck.Wear();
        });
    }

    static IEnumerable<Offer> Medals() =>
        from medal in Open("MEDAL", Data.GetMedalInfoDatas(MedalType.NORMAL)).Index()
        let level = State.GetMedal(MedalType.NORMAL, medal.Item.AbilityType)?.Level ?? 0
        where level < medal.Item.MaxLevel
        select new Offer("medals", medal.Index, medal.Item.PriceFrom(level),
            () => Player.LevelUpMedal(MedalType.NORMAL, medal.Item.AbilityType, ManyLevels));

    static IEnumerable<Offer> Elixirs() =>
        from elixir in Open("ELIXIR", Data.GetElixirInfoDatas(ElixirType.NORMAL)).Index()
        let level = State.GetElixir(ElixirType.NORMAL, elixir.Item.CreatureType, elixir.Item.AbilityType)?.Level ?? 0
        where level < elixir.Item.MaxLevel
        select new Offer("elixirs", elixir.Index, elixir.Item.PriceFrom(level),
            () => Player.LevelUpElixir(ElixirType.NORMAL, elixir.Item.CreatureType, elixir.Item.AbilityType, ManyLevels));

    static IEnumerable<Offer> Summons()
    {
        if (!IsOpen("ARTIFACT") || Player.IsAllArtifactMaxLevel())
            yield break;

        yield return new("artifacts", 0, Price(SHOP_ARTIFACT_DRAW, 2), static () =>
        {
            Player.DrawArtifact(2);
            foreach (var artifact in Data.GetArtifactInfoDatas())
                Player.LevelUpArtifact(artifact.AbilityType, int.MaxValue);
        });
    }

    static IEnumerable<Offer> Pets() =>
        from pet in Open("PET", Data.GetPetDatas())
        where State.GetPet(pet.Id) == null && !IsTooDear(SHOP_PET, pet.Id)
        select new Offer("new pets", pet.Id - 1, Price(SHOP_PET, pet.Id), () => Player.BuyPet(pet.Id));

    static IEnumerable<Offer> Costumes(ShopType shop) =>
        from offer in Data.GetShopDatas(shop)!.Index()
        where State.GetCostume(Data.GetCostumeData(offer.Item.Reward.DataId)!.Type, offer.Item.Reward.DataId) == null &&
            offer.Item.LeagueLimit <= Player.GetCurrentLeagueId() && !IsTooDear(shop, offer.Item.DataId)
        select new Offer("costumes", offer.Index, offer.Item.PriceValue, () => Player.BuyShopItem(shop, offer.Item.DataId));

    /// <summary>The weapon that the shop sells for diamonds, until the hero has one of its class.</summary>
    static IEnumerable<Offer> Weapons()
    {
        var worn = State.GetEquipped(EquipmentType.MAIN_WEAPON, CreatureType.KNIGHT)?.DataId ?? 0;
        if (Data.GetEquipmentData(worn) is not { Grade: >= ItemGrade.GRADE_9 })
        {
            yield return new("magic weapon", 0, Price(SHOP_RUBY, Weapon), static () =>
            {
                Player.BuyShopItem(SHOP_RUBY, Weapon);
                Spending.Wear();
            });
        }
    }

    static IEnumerable<Offer> Sets() =>
        from set in Data.GetEquipmentCollections()
        let price = Player.GetEquipmentCollectionPrice(set.Id)
        where price != null
        select new Offer("sets", set.Id - 1, price.Value, () =>
        {
            for (var i = 0; i < ManySetLevels && Player.UpdateEquipmentCollectionLevel(set.Id); i++)
            {
            }
        });

    static IEnumerable<Offer> Trainings() =>
        from id in Enumerable.Range(1, Data.GetTrainingInfoDataCount())
        let price = Player.GetTrainingPrice(id)
        where price > 0
        select new Offer("trainings", id - 1, price, () =>
        {
            Player.FinishTraining(id);
            Workshop.Train();
        });

    static IEnumerable<Offer> Ink(TattooType type, int shop)
    {
        if (!IsOpen("TATTOO"))
            return [];

        int page = type == TattooType.NORMAL ? Player.UserProperty.TattooPage : Player.UserProperty.AdvancedTattooPage;
        return Redraw($"{type} tattoos", Data.GetTattooDatas(type).Count, slot => State.GetTattoo(type, page, slot + 1)?.Grade,
            Data.GetShopData(SHOP_TATTOO_DRAW, shop)!,
            (slot, isLocked) => State.UpdateTattooLock(type, page, slot + 1, isLocked), () => Player.DrawTattoo(type, page, shop, 1));
    }

    static IEnumerable<Offer> Fate()
    {
        if (!IsOpen("FATE_MODIFICATION"))
            return [];

        var page = Player.UserProperty.AssistOptionPage;
        return Redraw("fate", Player.GetAvailableAssistOptionSlotCount(), slot => State.GetAssistOptionByIndex(page, slot)?.Grade,
            Data.GetShopData(SHOP_ASSIST_OPTION_DRAW, 1)!,
            (slot, isLocked) => State.UpdateAssistOptionLock(page, slot, isLocked), static () => Player.DrawAssistOption(1, 1));
    }

    static IEnumerable<Offer> Stars()
    {
        var page = Player.UserProperty.BaguaPage;
        return from star in Open("BAGUA", Data.GetBaguaDatas(page)!)
               where star.Id == 1 || State.GetBagua(page, star.Id) != null
               from offer in Redraw("stars", 1, _ => State.GetBagua(page, star.Id)?.Grade, Data.GetShopData(SHOP_BAGUA_DRAW, 1)!,
                   static (_, _) => { }, () => Player.DrawBagua(page, star.Id, 1, 1))
               select offer with { Row = star.Id - 1 };
    }

    /// <summary>Draws the worst slot again until it is better. All other slots are locked, so that nothing gets worse.</summary>
    static IEnumerable<Offer> Redraw(string name, int slots, Func<int, short?> gradeOf, ShopData shop, Action<int, byte> setLock, Action draw)
    {
        var worst = Enumerable.Range(0, slots).MinBy(slot => gradeOf(slot) ?? -1);
        var (old, weights) = (ClassOf(gradeOf(worst)), Data.GetRandomBoxData(shop.Reward.DataId).GradeProbs);
        if (old == ItemClass.CLASS_6)
            yield break;

        var chance = weights.Where((_, grade) => DataGame.GetItemClass((ItemGrade)grade) > old).Sum() / (double)weights.Sum();
        yield return new(name, 0, Player.GetDrawPrice(shop) / chance, () =>
        {
            var isNew = gradeOf(worst) == null;
            for (var slot = 0; slot < slots; slot++)
                setLock(slot, (byte)(slot == worst || isNew ? 0 : 1));
            var money = long.MaxValue;
            while (Player.UserProperty.Diamond < money && (isNew || ClassOf(gradeOf(worst)) <= old))
            {
                (money, isNew) = (Player.UserProperty.Diamond, false);
                draw();
                Player.ResetContentsLock();
            }
        });
    }

    static IEnumerable<T> Open<T>(string content, IEnumerable<T> rows) => IsOpen(content) ? rows : [];

    static double Price(ShopType shop, int id) => Player.GetDrawPrice(Data.GetShopData(shop, id)!);

    static bool IsTooDear(ShopType shop, int id) => Data.GetShopData(shop, id)!.PriceValue > PriceForStage * Player.UserProperty.MaxStageNo;

    static ItemClass ClassOf(short? grade) => grade is { } held ? DataGame.GetItemClass((ItemGrade)held) : ItemClass.CLASS_1;
}
