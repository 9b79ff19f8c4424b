using GameStruct;
using Kestrune;
using static GameStruct.ShopType;

namespace Tests.Content.Balance;

/// <summary>Claims what quests pay, and buys a little of everything for the diamonds. Trainings go on beside it.</summary>
sealed class Treasury
{
    const int DeckSize = 5, ManyLevels = 5;

    static readonly AchievementType[] Quests =
    [
        AchievementType.ACHIEVEMENT_DAILY, AchievementType.ACHIEVEMENT_REPEAT, AchievementType.ACHIEVEMENT_PERMANENT,
        AchievementType.ACHIEVEMENT_EQUIPMENT_COLLECTION, AchievementType.ACHIEVEMENT_RANK_PROMOTION, AchievementType.ACHIEVEMENT_DRAW_REWARD,
    ];

    /// <summary>In turn; each saves until it can be paid. What is not open yet is passed over.</summary>
    static readonly (string Content, Action Buy)[] Wishes =
    [
        ("", static () => Draw(DrawType.DRAW_WEAPON)),
        ("", static () => Draw(DrawType.DRAW_SKILL)),
        ("", static () => Draw(DrawType.DRAW_ARMOR)),
        ("MEDAL", static () => Raise(Data.GetMedalInfoDatas(MedalType.NORMAL),
            static medal => Player.Storage.GetMedal(medal.Type, medal.AbilityType)?.Level ?? 0,
            static medal => Player.LevelUpMedal(medal.Type, medal.AbilityType, 1))),
        ("", static () => Draw(DrawType.DRAW_SECONDARY)),
        ("ELIXIR", static () => Raise(Data.GetElixirInfoDatas(ElixirType.NORMAL),
            static elixir => Player.Storage.GetElixir(elixir.ElixirType, elixir.CreatureType, elixir.AbilityType)?.Level ?? 0,
            static elixir => Player.LevelUpElixir(elixir.ElixirType, elixir.CreatureType, elixir.AbilityType, 1))),
        ("ARTIFACT", Summon),
    ];

    int turn;

    static Player Player => Player.Instance;
    static CommonData Data => DataGame.Instance.CommonData;
    static long Diamonds => Player.UserProperty.Diamond;

    public void Use()
    {
        while (Player.GetTutorialQuestReward() || Player.GetRankerChallengeReward())
        {
        }

        foreach (var quests in Quests)
            Player.GiveAllAchievementReward(quests);
        while (Fulfil(Wishes[turn % Wishes.Length]))
            turn++;
        Adopt();
        Learn();
        Study();
        Train();
    }

    static bool Fulfil((string Content, Action Buy) wish)
    {
        if (wish.Content != "" && !IsOpen(wish.Content))
            return true;

        var before = Diamonds;
        wish.Buy();
        return Diamonds != before;
    }

    static bool IsOpen(string content) => Data.GetRuleServer($"CONTENTS_LIMIT_FOR_{content}") <= Player.UserProperty.MaxStageNo;

    static void Draw(DrawType kind)
    {
        var shop = 100 * (int)kind + 1 + Player.GetEquipmentDrawLevel(kind, 300 + (int)kind);
        if (kind == DrawType.DRAW_SKILL)
            Player.DrawSkill(SHOP_EQUIPMENT_DRAW, shop);
        else
            Player.DrawEquipment(SHOP_EQUIPMENT_DRAW, shop);
    }

    static void Raise<T>(IEnumerable<T> rows, Func<T, int> level, Action<T> raise)
    {
        for (var i = 0; i < ManyLevels; i++)
            raise(rows.MinBy(level)!);
    }

    static void Adopt()
    {
        if (IsOpen("PET") && Data.GetPetDatas().Find(static pet => Player.Storage.GetPet(pet.Id) == null) is { Id: > 0 } pet &&
            Data.GetShopData(SHOP_PET, pet.Id)!.PriceValue < Diamonds / 2)
            Player.BuyPet(pet.Id);
        foreach (var own in Player.Storage.PetList.Values.ToList())
            Player.LevelUpPet(own.DataId, ManyLevels);
    }

    static void Summon()
    {
        Player.DrawArtifact(2);
        foreach (var artifact in Data.GetArtifactInfoDatas())
            Player.LevelUpArtifact(artifact.AbilityType, int.MaxValue);
    }

    /// <summary>The deck holds what hurts most.</summary>
    static void Learn()
    {
        var known = Player.Storage.SkillList.GetValueOrDefault(CreatureType.KNIGHT)?.Keys.ToList() ?? [];
        foreach (var id in known)
        {
            while (Player.Storage.GetSkill(CreatureType.KNIGHT, id)!.Count >= Data.GetSkillTranscendenceData(id, Stars(id) + 1)?.RequiredSkillCount && Player.TranscendSkill(id))
            {
            }

            Player.EnhanceSkill(CreatureType.KNIGHT, 1, id, Data.GetSkillTranscendenceData(id, Stars(id))!.MaxEnhancementLevel - Player.Storage.GetSkill(CreatureType.KNIGHT, id)!.Level);
        }

        var best = known.OrderByDescending(Strength).Take(DeckSize).ToList();
        if (best.TrueForAll(Player.IsEquippedSkill))
            return;
        for (var slot = 0; slot < best.Count; slot++)
            Player.ChangeSkillSlot(best[slot], slot);

        static int Stars(int id) => Player.Storage.GetSkill(CreatureType.KNIGHT, id)!.TranscendenceLevel;
        static double Strength(int id)
        {
            var skill = Data.GetSkillData(CreatureType.KNIGHT, id)!;
            return skill.EffectList[0] == SkillEffectType.DAMAGE
                ? skill.ValueOf(0, Player.Storage.GetSkill(CreatureType.KNIGHT, id)!.Level) * Math.Max(1, skill.ExecCount) / skill.Cooltime : 0;
        }
    }

    /// <summary>Scrolls and soul stones are good for nothing else.</summary>
    static void Study()
    {
        var hero = Player.GetMainHero()!.DataId;
        if (Player.GetItemCount(Data.GetGroceryData("ITEM_EXP_SCROLL")!.Id) is > 0 and var scrolls)
            Player.UseExpScroll(CreatureType.KNIGHT, hero, (int)scrolls);
        for (var skill = 1; Data.GetHeroPassiveData(hero, skill) != null; skill++)
            Player.LevelUpHeroPassiveSkill(hero, skill, ManyLevels);
    }

    static void Train()
    {
        for (var id = 1; IsOpen("TRAINING") && id <= Data.GetTrainingInfoDataCount(); id++)
        {
            var info = Data.GetTrainingInfoData(id);
            if (Player.Storage.GetTraining(id) is { Progress: 1 } running && running.Finished <= DataServer.Instance.GetServerTime())
                Player.CompleteTraining(id, 0, 0);
            if (info.OpenStageNo <= Player.UserProperty.MaxStageNo &&
                (info.PrecedingTrainingId == 0 || Player.Storage.GetTraining(info.PrecedingTrainingId)?.Level >= info.PrecedingTrainingLevelLimit))
                Player.StartTraining(id);
        }
    }
}
