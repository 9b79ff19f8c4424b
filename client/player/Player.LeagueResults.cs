namespace Kestrune;

/// <summary>The rewards of league battles, and the player's progress on the ladder.</summary>
public sealed partial class Player
{
    /// <summary>The rule that holds a content's opening stage, and its announcement. If several open at once, only the first is announced.</summary>
    static readonly (string Rule, string Text, NotificationType Type)[] ContentOpenings =
    [
        ("TRAINING", "TEXT_GROWTH_TRAINING_OPEN", NotificationType.HERO_TRAINING_AVAILABLE),
        ("MEDAL", "TEXT_GROWTH_MEDAL_OPEN", NotificationType.MEDAL_PROMOTION_AVAILABLE),
        ("PET", "TEXT_GROWTH_PET_OPEN", NotificationType.PET_AVAILABLE),
        ("FATE_MODIFICATION", "TEXT_GROWTH_FATE_MODIFICATION", NotificationType.ASSIST_OPTION_OPEN),
        ("ARTIFACT", "TEXT_GROWTH_ARTIFACT_OPEN", NotificationType.ARTIFACT_ENHANCEMENT_AVAILABLE),
        ("TATTOO", "TEXT_GROWTH_TATTOO_OPEN", NotificationType.TATTOO_AVAILABLE),
        ("ELIXIR", "TEXT_GROWTH_ELIXIR_OPEN", NotificationType.ELIXIR_LEVEL_UP_AVAILABLE),
        ("BAGUA", "TEXT_GROWTH_BAGUA_OPEN", NotificationType.BAGUA_OPEN),
        ("RING", "TEXT_GROWTH_RING_OPEN", NotificationType.RING_COLLECTION_OPEN),
        ("DIMENSION_SWORD", "TEXT_GROWTH_DIMENSION_SWORD_OPEN", NotificationType.DIMENSION_SWORD_OPEN),
    ];

    /// <summary>Adds a fight against another hero or a boss of the ladder to the player's record.</summary>
    public void RecordFight(BattleContentsType type, BattleResult result)
    {
        if (result != BattleResult.DRAW &&
            type is BattleContentsType.LEAGUE or BattleContentsType.LEAGUE_USER or BattleContentsType.DUEL or BattleContentsType.HUNTING_BOSS)
            propStorage.CountFight(result == BattleResult.WIN, againstMonster: type == BattleContentsType.HUNTING_BOSS);
    }

    /// <param name="enemyStageNo">The opponent's highest stage after a win, else 0.</param>
    public void UpdateLeagueBattleResult(BattleContentsData contentsData, BattleResult battleResult, int enemyStageNo)
    {
        if (!DataGame.Instance.ClientStoredData.ReservedBoolValues[ClientStoredData.LeagueFought])
            Keep(settings => settings.ReservedBoolValues[ClientStoredData.LeagueFought] = true);

        var prevStageNo = UserProperty.MaxStageNo;
        var rewardList = new List<RewardData>();
        var ratio = battleResult switch
        {
            BattleResult.WIN => 1,
            BattleResult.DRAW => commonData.GetRuleServer("PVP_DRAW_REWARD_RATIO"),
            _ => commonData.GetRuleServer("PVP_LOSE_REWARD_RATIO"),
        };
        PayBattle(ItemType.GOLD, ratio * contentsData.Gold * Factor(AbilityOpt.GoldRewardUp), rewardList);
        PayBattle(ItemType.EXP, ratio * contentsData.Exp * Factor(AbilityOpt.ExpRewardUp) * Math.Max(1, Rule("EVENT_MONSTER_EXP_UP")), rewardList);
        if (battleResult == BattleResult.WIN)
        {
            for (var i = 0; i < commonData.GetAdBuffDataCount(); i++)
            {
                if (AdBuffActivated(commonData.GetAdBuffDataByIndex(i).Id))
                    DoQuest(AchievementDataId.AD_BUFF_DAMAGE + i, 1);
            }

            playInfo.WinningCount++;
            if (prevStageNo < Math.Min(enemyStageNo, commonData.MaxStageNo) && Battle.Instance.RankerChallenge)
                StepUp();
            else
                DropItems(contentsData.RandomBoxId, rewardList);
            DoQuests(
                [
                    AchievementDataId.DAILY_LEAGUE_MATCH_WIN, AchievementDataId.REPEAT_LEAGUE_MATCH_WIN,
                    AchievementDataId.PASS_DAILY_LEAGUE_MATCH_WIN_FREE, AchievementDataId.PASS_DAILY_LEAGUE_MATCH_WIN_PAID,
                ], 1);
            if (EventShopIsOpen)
            {
                CountEventKill();
                DropEventItem();
            }
        }

        BattleResultEvent?.Invoke(battleResult, prevStageNo, UserProperty.MaxStageNo, rewardList);
    }

    /// <summary>Raises the highest stage by one, up to the end of the ladder.</summary>
    public void UpdateStage()
    {
        if (IsAtTop)
            return;

        propStorage.UpdateMaxStage(UserProperty.MaxStageNo + 1);
        propStorage.UpdateCurrentStage(UserProperty.MaxStageNo);
        if (commonData.GetLeague(UserProperty.MaxStageNo) is { } league && GetMinStageNo(league.DataId) == UserProperty.MaxStageNo)
            OfferLeaguePackage(league);
    }

    /// <summary>Completes the tutorial's quests for reaching a stage or, after the tutorial, those of the ranker challenge.</summary>
    public void CheckLeagueWinAchievement()
    {
        if (propStorage.GetAchievement((int)AchievementDataId.TUTORIAL_ALL_QUEST_FINISHED) == null)
        {
            foreach (var quest in QuestSeries.LeagueWins)
                Check(quest);
            return;
        }

        for (var id = AchievementDataId.RANKER_CHALLENGE_LEAGUE_WIN_START; id <= AchievementDataId.RANKER_CHALLENGE_LEAGUE_WIN_END; id++)
            Check(id);

        void Check(AchievementDataId id)
        {
            if (propStorage.GetAchievement((int)id) is null or { Finished: 0 } &&
                commonData.GetAchievementData((int)id, 0) is { } data && data.TargetCount <= UserProperty.MaxStageNo)
                DoQuest(id, 1);
        }
    }

    /// <summary>Updates the passes and quests that depend on the highest stage.</summary>
    void CountStage()
    {
        checkAchievementRepeatCount(AchievementDataId.NONE);
        CheckLeagueWinAchievement();
    }

    /// <summary>Claims the first completed quest of the ranker challenge; false if there is none.</summary>
    public bool GetRankerChallengeReward()
    {
        for (var id = AchievementDataId.RANKER_CHALLENGE_LEAGUE_WIN_START; id <= AchievementDataId.RANKER_CHALLENGE_LEAGUE_WIN_END; id++)
        {
            if (propStorage.GetAchievement((int)id) is not { Finished: 1 })
                continue;

            GiveAchievementReward((int)id, 1);
            return true;
        }

        return false;
    }

    /// <summary>Completes the next promotion step.</summary>
    public void GetPromoted()
    {
        if (GetNextPromotionId() is not (> 0 and var step))
            return;

        var id = PromotionBase + step;
        AddAchievement(id, step: 0, count: 1, Completed);
        PromotionChangedEvent?.Invoke();
        ClientLogging.Instance.Send($"P, dataId:{id}");
    }

    /// <summary>Raises rates below 1 to 1, so that they never lower a reward.</summary>
    static double Factor(double rate) => Math.Max(1, rate);

    void PayBattle(ItemType type, double value, List<RewardData> rewardList)
    {
        // Gold is rounded here, so that every place that shows the amount agrees with the balance.
        value = type == ItemType.GOLD ? Math.Round(value) : value;
        if (value <= 0)
            return;

        Battle.Instance.AddDropInfo(type, 0, value);
        if (type == ItemType.GOLD)
            UpdateMoney(value, 0);
        else if (propStorage.GetEquippedHero(CreatureType.KNIGHT) != null)
            UpdateHeroExp(CreatureType.KNIGHT, 0, value);
        rewardList.Add(new() { ItemType = type, Value = value });
    }

    /// <summary>Moves the player up by one stage and gives the rewards for it.</summary>
    void StepUp()
    {
        UpdateStage();
        var stageNo = UserProperty.MaxStageNo;
        if (GetLeagueRank(stageNo) == 1 && Rule($"FIRST_PLACE_REWARD_{GetCurrentLeagueId()}") is >= 1 and var prize)
        {
            GiveReward(ItemType.DIAMOND, 0, prize);
            FirstPlaceAchievementEvent?.Invoke();
        }

        var diamonds = Math.Min(stageNo * Rule("BOSS_KILL_DIAMOND_REWARD_VALUE"), Rule("BOSS_KILL_MAX_DIAMOND_REWARD_VALUE"));
        var reward = new RewardData { ItemType = ItemType.DIAMOND, Value = diamonds };
        GiveReward(reward);
        Battle.Instance.ItemDropEffect(reward);
        ClientLogging.Instance.Send($"AD, FBD::GiveReward, val:{diamonds}, cur:{UserProperty.Diamond}",
            ClientLoggingType.AD_FIELD_BOSS_GIVE_REWARD, stageNo, diamonds);
        CountStage();
        foreach (var (rule, text, type) in ContentOpenings)
        {
            if (Rule("CONTENTS_LIMIT_FOR_" + rule) != stageNo)
                continue;

            SpecialReleaseEvent?.Invoke(DataText.Instance.GetText(text), type);
            return;
        }
    }

    void DropItems(int boxId, List<RewardData> rewardList)
    {
        var drops = new List<RandomRewardData>();
        if (boxId > 0)
            commonData.CalcRandombox(boxId, drops);
        foreach (var drop in drops)
        {
            if (drop.RewardType == ItemType.NONE)
                continue;

            var factor = drop.RewardType switch
            {
                ItemType.GROCERY => Factor(AbilityOpt.ItemRewardUp),
                ItemType.EQUIPMENT => Factor(AbilityOpt.EquipmentRewardUp),
                _ => 1,
            };
            var count = Math.Truncate(GameUtil.Random(drop.ValueMin, drop.ValueMax + 1));
            var reward = new RewardData { ItemType = drop.RewardType, DataId = drop.Id, Value = Math.Max(1, Whole(factor * count)) };
            GiveReward(reward);
            Battle.Instance.ItemDropEffect(reward);
            rewardList.Add(reward);
        }
    }

    void CountEventKill() => DoQuests([AchievementDataId.PASS_EVENT_MONSTER_KILL_FREE, AchievementDataId.PASS_EVENT_MONSTER_KILL_PAID], 1);

    void DropEventItem()
    {
        if (GameUtil.Random(0, 1000) < Rule("EVENT_ITEM_DROP_PROB") && EventItemId is > 0 and var item)
            GiveReward(ItemType.GROCERY, item, 1);
    }
}
