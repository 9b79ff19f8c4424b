using GameStruct;
using Kestrune;
using static GameStruct.ShopType;

namespace Tests.Content.Balance;

/// <summary>Claims what quests pay, and spends the diamonds.</summary>
sealed class Treasury(Head head, Books books, Workshop workshop)
{
    const int ManyLevels = 5, ManyDraws = 10, Ether = 5, Weapon = 11;

    /// <summary>Dear things are for those who have come far: nobody saves for weeks.</summary>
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

    /// <summary>All that diamonds buy and battles feel.</summary>
    static IEnumerable<Offer> Offers(Workshop workshop) =>
    [
        Draw(DrawType.DRAW_WEAPON), Draw(DrawType.DRAW_SKILL), Draw(DrawType.DRAW_ARMOR),
        .. Medals(), Draw(DrawType.DRAW_SECONDARY), .. Elixirs(), .. Summons(), .. Pets(), .. Costumes(SHOP_COSTUME), .. Costumes(SHOP_COSTUME_WEAPON),
        .. Ink(TattooType.NORMAL, 1), .. Stars(), .. Ink(TattooType.ADVANCED, 11), .. Fate(), .. Sets(), .. Trainings(),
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
        select new Offer("medals", medal.Index, medal.Item.PriceFrom(level), () => Player.LevelUpMedal(MedalType.NORMAL, medal.Item.AbilityType, ManyLevels));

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

    /// <summary>The sundries' weapon, for those who have none of its class yet.</summary>
    static IEnumerable<Offer> Weapons()
    {
        var worn = State.GetEquipped(EquipmentType.MAIN_WEAPON, CreatureType.KNIGHT)?.DataId ?? 0;
        if (Data.GetEquipmentData(worn) is not { Grade: >= ItemGrade.GRADE_9 })
            yield return new("magic weapon", 0, Price(SHOP_RUBY, Weapon), static () =>
            {
                Player.BuyShopItem(SHOP_RUBY, Weapon);
                Spending.Wear();
            });
    }

    static IEnumerable<Offer> Sets() =>
        from set in Data.GetEquipmentCollections()
        let price = Player.GetEquipmentCollectionPrice(set.Id)
        where price != null
        select new Offer("sets", set.Id - 1, price.Value, () => Player.UpdateEquipmentCollectionLevel(set.Id));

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
        int page = type == TattooType.NORMAL ? Player.UserProperty.TattooPage : Player.UserProperty.AdvancedTattooPage;
        return IsOpen("TATTOO") ? Redraw($"{type} tattoos", [.. Data.GetTattooDatas(type).Select(row => State.GetTattoo(type, page, row.Id)?.Grade)], Price(SHOP_TATTOO_DRAW, shop),
            (slot, isLocked) => State.UpdateTattooLock(type, page, slot + 1, isLocked), () => Player.DrawTattoo(type, page, shop, ManyDraws)) : [];
    }

    static IEnumerable<Offer> Fate()
    {
        var page = Player.UserProperty.AssistOptionPage;
        return IsOpen("FATE_MODIFICATION") ? Redraw("fate", [.. Enumerable.Range(0, Player.GetAvailableAssistOptionSlotCount()).Select(slot => State.GetAssistOptionByIndex(page, slot)?.Grade)],
            Price(SHOP_ASSIST_OPTION_DRAW, 1),
            (slot, isLocked) => State.UpdateAssistOptionLock(page, slot, isLocked), static () => Player.DrawAssistOption(1, ManyDraws)) : [];
    }

    static IEnumerable<Offer> Stars()
    {
        var page = Player.UserProperty.BaguaPage;
        return from star in Open("BAGUA", Data.GetBaguaDatas(page)!)
               where (star.Id == 1 || State.GetBagua(page, star.Id) != null) && ClassOf(State.GetBagua(page, star.Id)?.Grade) < ItemClass.CLASS_6
               select new Offer("stars", star.Id - 1, Price(SHOP_BAGUA_DRAW, 1), () =>
               {
                   Player.DrawBagua(page, star.Id, 1, ManyDraws);
                   Player.ResetContentsLock();
               });
    }

    /// <summary>Only the worst slots are drawn again.</summary>
    static IEnumerable<Offer> Redraw(string name, short?[] grades, double price, Action<int, byte> setLock, Action draw)
    {
        var worst = grades.Min(ClassOf);
        if (worst == ItemClass.CLASS_6)
            yield break;

        yield return new(name, 0, price * grades.Count(grade => ClassOf(grade) == worst), () =>
        {
            for (var slot = 0; slot < grades.Length; slot++)
                setLock(slot, (byte)(ClassOf(grades[slot]) > worst ? 1 : 0));
            draw();
            Player.ResetContentsLock();
        });
    }

    static IEnumerable<T> Open<T>(string content, IEnumerable<T> rows) => IsOpen(content) ? rows : [];

    static double Price(ShopType shop, int id) => Player.GetDrawPrice(Data.GetShopData(shop, id)!);

    static bool IsTooDear(ShopType shop, int id) => Data.GetShopData(shop, id)!.PriceValue > PriceForStage * Player.UserProperty.MaxStageNo;

    static ItemClass ClassOf(short? grade) => grade is { } held ? DataGame.GetItemClass((ItemGrade)held) : ItemClass.CLASS_1;
}
