using GameStruct;
using Kestrune;
using static GameStruct.ShopType;

namespace Tests.Content.Balance;

/// <summary>Claims what quests pay, and buys a little of everything for the diamonds.</summary>
sealed class Treasury(Books books)
{
    const int ManyLevels = 5, ManyDraws = 10;

    /// <summary>Dear things are for those who have come far: nobody saves for weeks.</summary>
    const int PriceForStage = 40;

    static readonly AchievementType[] Quests =
    [
        AchievementType.ACHIEVEMENT_DAILY, AchievementType.ACHIEVEMENT_REPEAT, AchievementType.ACHIEVEMENT_PERMANENT,
        AchievementType.ACHIEVEMENT_EQUIPMENT_COLLECTION, AchievementType.ACHIEVEMENT_RANK_PROMOTION, AchievementType.ACHIEVEMENT_DRAW_REWARD,
        AchievementType.ACHIEVEMENT_EVENT, AchievementType.ACHIEVEMENT_AD_BUFF,
    ];

    /// <summary>
    /// In turn; each saves until it can be paid, and answers whether there is anything left to wish for. What is not open yet is passed over.
    /// </summary>
    static readonly (string Content, string Name, Func<bool> Buy)[] Wishes =
    [
        ("", "draws", static () => Draw(DrawType.DRAW_WEAPON)),
        ("", "draws", static () => Draw(DrawType.DRAW_SKILL)),
        ("", "draws", static () => Draw(DrawType.DRAW_ARMOR)),
        ("MEDAL", "medals", static () => Raise([.. Data.GetMedalInfoDatas(MedalType.NORMAL), .. Data.GetMedalInfoDatas(MedalType.ADVANCED)],
            static medal => (State.GetMedal(medal.Type, medal.AbilityType)?.Level ?? 0, medal.MaxLevel), static (medal, level) => medal.PriceFrom(level),
            static medal => Player.LevelUpMedal(medal.Type, medal.AbilityType, 1))),
        ("", "draws", static () => Draw(DrawType.DRAW_SECONDARY)),
        ("ELIXIR", "elixirs", static () => Raise([.. Data.GetElixirInfoDatas(ElixirType.NORMAL), .. Data.GetElixirInfoDatas(ElixirType.ADVANCED)],
            static elixir => (State.GetElixir(elixir.ElixirType, elixir.CreatureType, elixir.AbilityType)?.Level ?? 0, elixir.MaxLevel),
            static (elixir, level) => elixir.PriceFrom(level),
            static elixir => Player.LevelUpElixir(elixir.ElixirType, elixir.CreatureType, elixir.AbilityType, 1))),
        ("ARTIFACT", "artifacts", Summon),
        ("PET", "pets", Adopt),
        ("", "costumes", DressUp),
        ("TATTOO", "tattoos", static () => Ink(TattooType.NORMAL, 1)),
        ("BAGUA", "stars", Stargaze),
        ("TATTOO", "tattoos", static () => Ink(TattooType.ADVANCED, 11)),
        ("FATE_MODIFICATION", "fate", TurnFate),
    ];

    int turn;

    static Player Player => Player.Instance;
    static PropertyStorage State => Player.Storage;
    static CommonData Data => DataGame.Instance.CommonData;
    static long Diamonds => Player.UserProperty.Diamond;

    public static bool IsOpen(string content) => Data.GetRuleServer($"CONTENTS_LIMIT_FOR_{content}") <= Player.UserProperty.MaxStageNo;

    public void Use()
    {
        Claim();
        for (var pointless = 0; pointless < Wishes.Length; turn++)
        {
            var (content, name, buy) = Wishes[turn % Wishes.Length];
            var (before, isWanted) = (Diamonds, false);
            if (content == "" || IsOpen(content))
                books.Under(name, () => isWanted = buy());
            if (isWanted && Diamonds == before)
                return;
            pointless = isWanted ? 0 : pointless + 1;
        }
    }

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

    static bool Draw(DrawType kind)
    {
        var shop = 100 * (int)kind + 1 + Player.GetEquipmentDrawLevel(kind, 300 + (int)kind);
        if (kind == DrawType.DRAW_SKILL)
            Player.DrawSkill(SHOP_EQUIPMENT_DRAW, shop);
        else
            Player.DrawEquipment(SHOP_EQUIPMENT_DRAW, shop);
        return true;
    }

    /// <summary>The cheapest levels first.</summary>
    static bool Raise<T>(List<T> rows, Func<T, (int Now, int Most)> level, Func<T, int, double> price, Action<T> raise)
    {
        for (var i = 0; i < ManyLevels; i++)
        {
            rows.RemoveAll(row => level(row).Now >= level(row).Most);
            if (rows.Count == 0)
                return false;

            raise(rows.MinBy(row => price(row, level(row).Now))!);
        }

        return true;
    }

    static bool Adopt()
    {
        if (Data.GetPetDatas().Find(static pet => State.GetPet(pet.Id) == null) is not { Id: > 0 and var pet } || IsTooDear(SHOP_PET, pet))
            return false;

        Player.BuyPet(pet);
        return true;
    }

    static bool DressUp()
    {
        foreach (var shop in new[] { SHOP_COSTUME, SHOP_COSTUME_WEAPON })
        {
            var next = Data.GetShopDatas(shop)!.Find(static offer => State.GetCostume(Data.GetCostumeData(offer.Reward.DataId)!.Type, offer.Reward.DataId) == null);
            if (next == null || next.LeagueLimit > Player.GetCurrentLeagueId() || IsTooDear(shop, next.DataId))
                continue;

            Player.BuyShopItem(shop, next.DataId);
            return true;
        }

        return false;
    }

    static bool IsTooDear(ShopType shop, int id) => Data.GetShopData(shop, id)!.PriceValue > PriceForStage * Player.UserProperty.MaxStageNo;

    static bool Summon()
    {
        Player.DrawArtifact(2);
        foreach (var artifact in Data.GetArtifactInfoDatas())
            Player.LevelUpArtifact(artifact.AbilityType, int.MaxValue);
        return !Player.IsAllArtifactMaxLevel();
    }

    static bool Ink(TattooType type, int shop)
    {
        int page = type == TattooType.NORMAL ? Player.UserProperty.TattooPage : Player.UserProperty.AdvancedTattooPage;
        return Redraw([.. Data.GetTattooDatas(type).Select(row => State.GetTattoo(type, page, row.Id)?.Grade)],
            (slot, isLocked) => State.UpdateTattooLock(type, page, slot + 1, isLocked), () => Player.DrawTattoo(type, page, shop, ManyDraws));
    }

    static bool TurnFate()
    {
        var page = Player.UserProperty.AssistOptionPage;
        return Redraw([.. Enumerable.Range(0, Player.GetAvailableAssistOptionSlotCount()).Select(slot => State.GetAssistOptionByIndex(page, slot)?.Grade)],
            (slot, isLocked) => State.UpdateAssistOptionLock(page, slot, isLocked), static () => Player.DrawAssistOption(1, ManyDraws));
    }

    static bool Stargaze()
    {
        var page = Player.UserProperty.BaguaPage;
        var stars = Data.GetBaguaDatas(page)!.FindAll(star => star.Id == 1 || State.GetBagua(page, star.Id) != null);
        var dullest = stars.MinBy(star => State.GetBagua(page, star.Id)?.Grade ?? -1)!.Id;
        Player.DrawBagua(page, dullest, 1, ManyDraws);
        Player.ResetContentsLock();
        return ClassOf(State.GetBagua(page, dullest)?.Grade) < ItemClass.CLASS_6;
    }

    /// <summary>Only the worst slots are drawn again.</summary>
    static bool Redraw(short?[] grades, Action<int, byte> setLock, Action draw)
    {
        var worst = grades.Min(ClassOf);
        if (worst == ItemClass.CLASS_6)
            return false;

        for (var slot = 0; slot < grades.Length; slot++)
            setLock(slot, (byte)(ClassOf(grades[slot]) > worst ? 1 : 0));
        draw();
        Player.ResetContentsLock();
        return true;
    }

    static ItemClass ClassOf(short? grade) => grade is { } held ? DataGame.GetItemClass((ItemGrade)held) : ItemClass.CLASS_1;
}
