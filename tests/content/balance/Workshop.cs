using GameStruct;
using Kestrune;

namespace Tests.Content.Balance;

/// <summary>Spends materials on their upgrades, and keeps trainings running.</summary>
sealed class Workshop(Head head, Books books)
{
    const int ManyLevels = 5, SweepsAtOnce = 2;

    readonly Buyer
        ether = new(head, books, static () => Player.GetItemCount(Material("ITEM_ETHER_STONE")), ForEther),
        grindstones = new(head, books, static () => Player.GetItemCount(Material("ITEM_GRINDING_STONE")), Swords);
    int turn;

    static Player Player => Player.Instance;
    static PropertyStorage State => Player.Storage;
    static CommonData Data => DataGame.Instance.CommonData;

    public void Use()
    {
        SpendEther();
        grindstones.Spend();
        books.Under("scrolls and passive skills", Study);
        books.Under("tickets", Sweep);
        books.Under("fair", VisitFair);
        Train();
    }

    public void SpendEther() => ether.Spend();

    public static IEnumerable<Offer> ForEther() => [.. Pets(), .. Rings()];

    static IEnumerable<Offer> Pets() =>
        from pet in Data.GetPetDatas()
        where State.GetPet(pet.Id)?.Level < pet.MaxLevel
        select new Offer("pets", pet.Id - 1, pet.PriceFrom(State.GetPet(pet.Id)!.Level), () => Player.LevelUpPet(pet.Id, ManyLevels));

    static IEnumerable<Offer> Rings()
    {
        if (!Treasury.IsOpen("RING") || !Data.GetRingCollections().Keys.Any(static set => Player.GetNextRingLevel(set) != null))
            yield break;

        yield return new("rings", 0, Data.GetShopData(ShopType.SHOP_RING, 1)!.PriceValue, static () =>
        {
            Player.DrawRing(1, ManyLevels);
            foreach (var set in Data.GetRingCollections().Keys)
                Player.LevelUpRing(set);
        });
    }

    public static IEnumerable<Offer> Swords() =>
        from sword in Enum.GetValues<DimensionSwordType>().SelectMany(static type => Data.GetDimensionSwordInfoDatas(type) ?? []).Index()
        let level = State.GetDimensionSword(sword.Item.Type, sword.Item.Id)?.Level ?? 0
        where Treasury.IsOpen("DIMENSION_SWORD") && level < sword.Item.MaxLevel && sword.Item.OpenStageNo <= Player.UserProperty.MaxStageNo
        select new Offer("swords", sword.Index, sword.Item.PriceFrom(level),
            () => Player.LevelUpDimensionSword(sword.Item.Type, sword.Item.Id, ManyLevels));

    /// <summary>The strength that passive skills add, summed over the trials in which they count.</summary>
    public static double PassiveStrength()
    {
        var hero = Player.GetMainHero()!.DataId;
        return Enumerable.Range(1, Passives().Count())
            .Select(skill => (Data: Data.GetHeroPassiveData(hero, skill)!, State.GetHeroPassive(hero, skill)?.Level))
            .Where(static passive => passive.Level > 0)
            .GroupBy(static passive => passive.Data.AbilityType, static passive => passive.Data.AbilityValue *
                Data.GetHeroPassiveAbilityData(false, passive.Data.AbilityType)!.PassiveInfo.ValueList[passive.Level!.Value - 1])
            .Sum(static trial => Math.Log(1 + trial.Sum() * SkillCalls.Percent));
    }

    /// <summary>Uses dungeon tickets to sweep each dungeon in turn.</summary>
    void Sweep()
    {
        while (Player.GetItemCount(Material("ITEM_DUNGEON_TICKET")) >= SweepsAtOnce)
        {
            var before = Player.GetItemCount(Material("ITEM_DUNGEON_TICKET"));
            Player.SweepDungeon(1 + turn++ % Data.GetDungeonDatas().Count, SweepsAtOnce, consumeQuota: false);
            if (Player.GetItemCount(Material("ITEM_DUNGEON_TICKET")) == before)
                return;
        }
    }

    /// <summary>Buys the goods of the event shop that have a daily limit, which are the best, and spends the rest on event draws.</summary>
    static void VisitFair()
    {
        foreach (var goods in Data.GetShopDatas(ShopType.SHOP_EVENT_ITEM)!.Where(static goods => goods.ContentQuotaType != ContentQuotaType.NONE))
        {
            for (var left = State.GetContentQuota(goods.ContentQuotaType, goods.ContentQuotaSubType)?.Value ?? 0; left > 0; left--)
                Player.BuyShopItem(goods.ShopType, goods.DataId);
        }

        while (Player.EventDraw(1) != null)
        {
        }
    }

    /// <summary>Uses all experience scrolls, and all soul stones on passive skills.</summary>
    static void Study()
    {
        if (Player.GetItemCount(Material("ITEM_EXP_SCROLL")) is > 0 and var scrolls)
            Player.UseExpScroll(CreatureType.KNIGHT, Player.GetMainHero()!.DataId, (int)scrolls);
        foreach (var passive in Passives().ToList())
            passive.Buy();
    }

    public static IEnumerable<Offer> Passives()
    {
        var hero = Player.GetMainHero()!.DataId;
        for (var skill = 1; Data.GetHeroPassiveData(hero, skill) is { } passive; skill++)
        {
            var number = skill;
            yield return new("passive skills", skill - 1, Player.GetHeroPassivePrice(passive, State.GetHeroPassive(hero, skill)?.Level ?? 0),
                () => Player.LevelUpHeroPassiveSkill(hero, number, ManyLevels));
        }
    }

    public static void Train()
    {
        for (var id = 1; Treasury.IsOpen("TRAINING") && id <= Data.GetTrainingInfoDataCount(); id++)
        {
            if (Player.Storage.GetTraining(id) is { Progress: 1 } running && running.Finished <= DataServer.Instance.GetServerTime())
                Player.CompleteTraining(id, 0, 0);
            if (Player.GetTrainingGate(Data.GetTrainingInfoData(id)) == TrainingGate.OPEN)
                Player.StartTraining(id);
        }
    }

    public static int Material(string alias) => Data.GetGroceryData(alias)!.Id;
}
