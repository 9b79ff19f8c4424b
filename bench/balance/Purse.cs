using GameStruct;
using static GameStruct.AbilityType;

namespace Bench.Balance;

/// <summary>What a player earns, and a sensible way to spend it.</summary>
sealed class Purse(CommonData game, Random chance)
{
    const int DrawSize = 10;

    static readonly AbilityType[] Medals = [DAMAGE, HP, CRITICAL_DAMAGE, DEFENSE, SKILL_DAMAGE];
    static readonly AbilityType[] Elixirs = [DAMAGE, HP, CRITICAL_DAMAGE, DEFENSE];

    static readonly string[] DrawQuests = ["QUEST_NAME_DRAW_WEAPON", "QUEST_NAME_DRAW_HELMET", "QUEST_NAME_DRAW_ARMOR",
        "QUEST_NAME_DRAW_SKILL"];

    /// <summary>The first piece of each kind that a draw can give.</summary>
    static readonly int[][] Kinds = [[1001, 1101], [2001, 3001], [4001, 4001]];

    readonly int[] drawn = new int[5];
    double gold, diamonds = 600, trainingEnds;
    int turn, wins, training;

    public Hero Hero { get; } = new(game);
    public double GoldEarned { get; private set; }
    public double DiamondsEarned { get; private set; }

    /// <summary>The newcomer's quest that is next, counted from 1.</summary>
    public int Quest { get; private set; } = 1;

    public void Earn(BattleContentsData fight, double times)
    {
        var earned = fight.Gold * times * Hero.GoldFactor;
        (gold, GoldEarned) = (gold + earned, GoldEarned + earned);
        Hero.Learn(fight.Exp * times);
    }

    public void ReceiveDiamonds(double count) => (diamonds, DiamondsEarned) = (diamonds + count, DiamondsEarned + count);

    public void Win()
    {
        var quest = game.GetAchievementData((int)AchievementDataId.REPEAT_LEAGUE_MATCH_WIN, 0)!;
        if (++wins % quest.RepeatCount == 0)
            ReceiveDiamonds(quest.Reward.Value);
    }

    public void Climb(int stage)
    {
        ReceiveDiamonds(Math.Min(stage * game.GetRuleServer("BOSS_KILL_DIAMOND_REWARD_VALUE"),
            game.GetRuleServer("BOSS_KILL_MAX_DIAMOND_REWARD_VALUE")));
        var ranker = game.GetAchievementDatasByType(AchievementType.ACHIEVEMENT_RANKER_CHALLENGE)!.Find(row => row.TargetCount == stage);
        ReceiveDiamonds(ranker?.Reward.Value ?? 0);
        if (game.GetLeague(stage + 1) is { } next && next != game.GetLeague(stage))
            ReceiveDiamonds(game.GetRuleServer($"FIRST_PLACE_REWARD_{next.DataId - 1}"));
        while (Hero.Rank < 30 && game.GetBattleContentsData(game.GetMilitaryRank(Hero.Rank + 1).BattleId).BattleParam.Hp < game.GetBattleContentsData(stage).BattleParam.Hp)
            Hero.Rank++;
    }

    /// <summary>Daily quests, the attendance book and the dungeons' gold and experience.</summary>
    public void StartDay(int day, int stage)
    {
        ReceiveDiamonds(game.GetAchievementDatasByType(AchievementType.ACHIEVEMENT_DAILY)!.Sum(quest => quest.Reward.Value));
        ReceiveDiamonds(game.GetAttendanceData(day % game.GetAttendanceDataSize() + 1)!.Reward is { ItemType: ItemType.DIAMOND } gift
            ? gift.Value : 0);
        ReceiveDiamonds(2 * game.GetRuleServer("DAILY_GIFT_DIAMOND_VALUE"));
        ReceiveDiamonds(stage < game.GetRuleServer("CONTENTS_LIMIT_FOR_RAID")
            ? 0 : 3 * game.GetRaidChallengeRewards().LastOrDefault(row => row.Damage < Hero.Damage * 40)?.Reward.Value ?? 0);
        foreach (var dungeon in game.GetDungeonDatas().Take(2))
        {
            var step = Enumerable.Range(0, dungeon.MaxStage).TakeWhile(i =>
                game.GetBattleContentsData(dungeon.BattleStartId + i).BattleParam.Hp < Hero.Damage * 20).Count();
            var reward = game.GetDungeonReward(dungeon.RegionId, Math.Max(1, step))!;
            if (reward.ItemType == ItemType.GOLD)
                gold += 3 * reward.Value * Hero.GoldFactor;
            else
                Hero.Learn(3 * reward.Value);
        }
    }

    public void Spend(int stage, double time)
    {
        SpendPoints();
        SpendGold();
        Train(stage, time);
        DoQuests(stage);
        while (SpendDiamonds(stage))
        {
            turn++;
            DoQuests(stage);
        }

        Hero.Update();
    }

    void SpendPoints()
    {
        StatType[] order = [StatType.STR, StatType.HP, StatType.STR, StatType.HP, StatType.CRI, StatType.LUCK];
        for (var left = Hero.Points; left > 0; left--)
        {
            var stat = order[Hero.Stats.Values.Sum() % order.Length];
            if (Hero.Stats[stat] >= game.GetLevelStatData(stat).MaxLevel)
                stat = order.MinBy(other => Hero.Stats[other]);
            Hero.Stats[stat]++;
        }
    }

    void SpendGold()
    {
        while (true)
        {
            var (damage, critical) = (Hero.Abilities[DAMAGE], Hero.Abilities[CRITICAL_PROB]);
            var next = damage > Hero.Abilities[HP] ? HP : DAMAGE;
            if (critical < game.GetLevelAbilityMaxLevel(CreatureType.KNIGHT, CRITICAL_PROB) &&
                game.GetLevelAbilityCost(CRITICAL_PROB, critical) < game.GetLevelAbilityCost(DAMAGE, damage))
                next = CRITICAL_PROB;
            var price = game.GetLevelAbilityCost(next, Hero.Abilities[next]);
            if (price > gold)
                return;
            gold -= price;
            Hero.Abilities[next]++;
        }
    }

    void Train(int stage, double time)
    {
        if (stage < game.GetRuleServer("CONTENTS_LIMIT_FOR_TRAINING") || time < trainingEnds)
            return;
        if (training > 0)
            Hero.Trainings[training] = Hero.Trainings.GetValueOrDefault(training) + 1;
        training = Enumerable.Range(1, game.GetTrainingInfoDataCount())
            .Where(id => Hero.Trainings.GetValueOrDefault(id) < game.GetTrainingInfoData(id).MaxLevel &&
                game.GetTrainingInfoData(id).OpenStageNo <= stage)
            .OrderBy(id => (game.GetTrainingInfoData(id).GroupNo, Hero.Trainings.GetValueOrDefault(id))).FirstOrDefault();
        if (training > 0)
            trainingEnds = time + game.GetTrainingTimeData(game.GetTrainingInfoData(training).TrainingTimeStartLevel + Hero.Trainings.GetValueOrDefault(training)).Duration;
    }

    /// <summary>
    /// A newcomer saves for the draws that the quest line asks of him. Later each turn is for something else: mostly draws, between
    /// them medals, elixirs, artifacts and pets.
    /// </summary>
    bool SpendDiamonds(int stage)
    {
        var wanted = Array.IndexOf(DrawQuests,
            game.GetAchievementData((int)AchievementDataId.TUTORIAL_TYPE_START + Quest - 1, 0)!.NameAlias) + 1;
        if (wanted > 0)
            return Draw(wanted);
        if (Quest + (int)AchievementDataId.TUTORIAL_TYPE_START <= (int)AchievementDataId.TUTORIAL_DRAW_ARMOR)
            return false;
        return (turn % 8) switch
        {
            0 or 4 => Draw(1),
            1 => Draw(3),
            2 => Draw(4),
            3 => Draw(2),
            5 => stage < game.GetRuleServer("CONTENTS_LIMIT_FOR_MEDAL") ||
                Raise(Hero.Medals, Medals, type => Price(game.GetMedalInfoData(MedalType.NORMAL, type))),
            6 => stage < game.GetRuleServer("CONTENTS_LIMIT_FOR_ELIXIR") ||
                Raise(Hero.Elixirs, Elixirs, type => Price(game.GetElixirInfoData(ElixirType.NORMAL, CreatureType.KNIGHT, type)!)),
            _ => Adopt(stage) && (stage < game.GetRuleServer("CONTENTS_LIMIT_FOR_ARTIFACT") || Summon()),
        };

        static (int, int) Price(object row) => row switch
        {
            MedalInfoData medal => (medal.BaseCost, medal.LevelUpCost),
            ElixirInfoData elixir => (elixir.BaseCost, elixir.LevelUpCost),
            _ => default,
        };
    }

    bool Pay(double price)
    {
        if (diamonds < price)
            return false;
        diamonds -= price;
        return true;
    }

    /// <summary>Five levels, wherever the level is lowest.</summary>
    bool Raise(Dictionary<AbilityType, int> levels, AbilityType[] types, Func<AbilityType, (int Base, int Growth)> cost)
    {
        for (var i = 0; i < 5; i++)
        {
            var type = types.MinBy(levels.GetValueOrDefault);
            var level = levels.GetValueOrDefault(type);
            if (level >= 200)
                return true;
            if (!Pay(cost(type).Base + level * cost(type).Growth))
                return i > 0;
            levels[type] = level + 1;
        }

        return true;
    }

    /// <summary>Buys the next pet when it costs little of what lies there, and saves for none.</summary>
    bool Adopt(int stage)
    {
        var pet = game.GetShopData(ShopType.SHOP_PET, Hero.Pets.Count + 1);
        if (pet != null && stage >= game.GetRuleServer("CONTENTS_LIMIT_FOR_PET") &&
            (diamonds > 3 * pet.PriceValue || pet.PriceValue < 20 * stage && Hero.Pets.Count < 3) && Pay(pet.PriceValue))
            Hero.Pets.Add(pet.DataId);
        return true;
    }

    bool Summon()
    {
        var shop = game.GetShopData(ShopType.SHOP_ARTIFACT_DRAW, 2)!;
        if (!Pay(shop.PriceValue))
            return false;
        for (var i = 0; i < shop.Reward.Value; i++)
        {
            var artifact = game.GetArtifactInfoDatas()[chance.Next(game.GetArtifactInfoDatas().Count)];
            var (level, _) = Hero.Artifacts.GetValueOrDefault(artifact.AbilityType);
            var luck = game.GetArtifactAbilityData(ARTIFACT_ENHANCEMENT_PROB).LevelValues[level];
            Hero.Artifacts[artifact.AbilityType] = (level < artifact.MaxLevel && chance.Next(1000) < luck ? level + 1 : level, 0);
        }

        return true;
    }

    bool Draw(int kind)
    {
        var level = game.GetAchievementDatas(300 + kind).Count(step => step.RepeatCount <= drawn[kind]);
        if (!Pay(game.GetShopData(ShopType.SHOP_EQUIPMENT_DRAW, 100 * kind + 1 + level)!.PriceValue))
            return false;
        var box = game.GetRandomBoxData((int)game.GetShopData(ShopType.SHOP_EQUIPMENT_DRAW, 100 * kind + 1 + level)!.Reward.DataId);
        for (var i = 0; i < DrawSize; i++)
        {
            var roll = chance.Next(box.TotalGradeProb);
            var grade = 0;
            while (roll >= box.GradeProbs[grade])
                roll -= box.GradeProbs[grade++];
            if (kind == 4)
                GetSkill(2 * grade + 1 + chance.Next(2));
            else
                GetPiece(Kinds[kind - 1][chance.Next(2)] + grade);
        }

        drawn[kind] += DrawSize;
        if (game.GetAchievementDatas(300 + kind).Find(step =>
            step.RepeatCount > drawn[kind] - DrawSize && step.RepeatCount <= drawn[kind]) is { } reached)
            ReceiveDiamonds(reached.Reward.Value);
        return true;
    }

    /// <summary>Copies enhance the piece; once it can go no further, four make one of the next grade.</summary>
    void GetPiece(int id)
    {
        if (!Hero.Gear.TryGetValue(id, out var piece))
            Hero.Gear[id] = (0, 0);
        else if (piece.Step < 100)
            Hero.Gear[id] = (chance.Next(1000) < game.GetEquipmentEnhancementProbData(piece.Step + 1).Prob ? piece.Step + 1 : piece.Step,
                0);
        else if (piece.Count + 1 < game.GetRuleServer("EQUIPMENT_SYNTHESIS_AVAILABLE_COUNT") || id % 100 >= 20)
            Hero.Gear[id] = (piece.Step, piece.Count + 1);
        else
        {
            Hero.Gear[id] = (piece.Step, 0);
            GetPiece(id + 1);
        }
    }

    void GetSkill(int id)
    {
        var (stars, count) = Hero.Skills.TryGetValue(id, out var skill) ? skill : (1, 0);
        count++;
        if (stars < 10 && count >= game.GetSkillTranscendenceData(id, stars + 1)!.RequiredSkillCount)
            (stars, count) = (stars + 1, count - game.GetSkillTranscendenceData(id, stars + 1)!.RequiredSkillCount);
        Hero.Skills[id] = (stars, count);
    }

    void DoQuests(int stage)
    {
        for (var id = (int)AchievementDataId.TUTORIAL_TYPE_START + Quest - 1; id <= (int)AchievementDataId.TUTORIAL_TYPE_END; id++, Quest++)
        {
            var quest = game.GetAchievementData(id, 0)!;
            if (quest.TargetCount > stage || quest.TargetCount == 0 && Count(quest.NameAlias) < quest.RepeatCount)
                return;
            ReceiveDiamonds(quest.Reward.Value);
        }
    }

    /// <summary>How much of a quest's task is done; what takes only a tap counts as done.</summary>
    int Count(string name) => name["QUEST_NAME_".Length..] switch
    {
        "LEVEL_STR" => Hero.Stats[StatType.STR],
        "LEVEL_HP" => Hero.Stats[StatType.HP],
        "LEVEL_CRI" => Hero.Stats[StatType.CRI],
        "LEVEL_LUCK" => Hero.Stats[StatType.LUCK],
        "GROWTH_DAMAGE" => Hero.Abilities[DAMAGE],
        "GROWTH_HP" => Hero.Abilities[HP],
        "GROWTH_CRITICAL_PROB" => Hero.Abilities[CRITICAL_PROB],
        "DRAW_WEAPON" => drawn[1],
        "DRAW_HELMET" => drawn[2],
        "DRAW_ARMOR" => drawn[3],
        "DRAW_SKILL" => drawn[4],
        "MEDAL_HP" => Hero.Medals.GetValueOrDefault(HP),
        "MEDAL_DAMAGE" => Hero.Medals.GetValueOrDefault(DAMAGE),
        "MEDAL_CRITICAL_DAMAGE" => Hero.Medals.GetValueOrDefault(CRITICAL_DAMAGE),
        "TRAINING_COMPLETE" => Hero.Trainings.Values.Sum(),
        "BUY_PET" => Hero.Pets.Count,
        _ => int.MaxValue,
    };
}
