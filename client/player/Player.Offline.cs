namespace Kestrune;

/// <summary>The reward for the time the game was closed, as if the hero had kept fighting slightly below the highest stage reached.</summary>
public sealed partial class Player
{
    OfflineRewardData offlineReward = new() { results = [] };

    /// <summary>The offline reward of the last start of the game.</summary>
    public OfflineRewardData OfflineRewardData => offlineReward;

    public void ResetOfflineReward()
    {
        (offlineReward.OfflineTime, offlineReward.Gold, offlineReward.Exp) = (0, 0, 0);
        offlineReward.results.Clear();
    }

    public void GiveOfflineReward()
    {
        ResetOfflineReward();
        var away = (DataServer.Instance.GetServerTime() - LastUpdatedTime).TotalSeconds;
        if (away < 60 || commonData.GetBattleContentsData(OfflineStage()) is not { Id: not 0 } battle)
            return;

        var seconds = Math.Min(away, commonData.GetRuleServer("MAX_OFFLINE_REWARD_TIME") * 3600);
        var minutes = (int)(seconds / 60);
        var eventRate = Math.Max(0, Rule("EVENT_MONSTER_EXP_UP"));
        var gold = battle.Gold * Math.Max(1, AbilityOpt.GoldRewardUp) * minutes;
        var exp = battle.Exp * Math.Max(1, AbilityOpt.ExpRewardUp) * minutes * Math.Max(1, eventRate);
        OpenOfflineBoxes(battle.RandomBoxId, minutes);
        UpdateMoney(gold, 0);
        if (exp > 0)
            UpdateHeroExp(CreatureType.KNIGHT, MainHero, exp);

        var wins = commonData.GetAchievementData((int)AchievementDataId.REPEAT_LEAGUE_MATCH_WIN, 0);
        if (minutes >= wins?.RepeatCount && wins.Reward.Value * minutes * 0.1 is >= 1 and var diamonds)
            Merge(offlineReward.results, ItemType.DIAMOND, 0, diamonds);
        foreach (var reward in offlineReward.results)
        {
            GiveReward(reward);
            if (reward.ItemType == ItemType.GROCERY)
            {
                ClientLogging.Instance.Send(
                    $"AG, FOFF, dataId:{reward.DataId}, val:{reward.Value}, cul:{GetItemCount(reward.DataId)}, " +
                    $"rating:{propStorage.RankingProp.Rating}, evc:{eventRate}");
            }
        }

        (offlineReward.OfflineTime, offlineReward.Gold, offlineReward.Exp) = (seconds, gold, exp);
        propStorage.SetAchievementDataChanged();
        propStorage.SendAll();
        ClientLogging.Instance.Send($"OR, time:{seconds}, gold:{gold}, exp:{exp}", ClientLoggingType.OR_Offline_Reward, (long)seconds);
    }

    int OfflineStage()
    {
        var low = Math.Max(1, UserProperty.MaxStageNo - Rule("SMURFING_LOW_RANK"));
        var high = UserProperty.MaxStageNo - Rule("SMURFING_HIGH_RANK");
        return high > low ? low + (high - low) / 2 : low;
    }

    /// <summary>Opens one box for each minute. A reward rate above 1 counts as the next higher whole number.</summary>
    void OpenOfflineBoxes(int boxId, int minutes)
    {
        var rows = new List<RandomRewardData>();
        for (var i = 0; i < minutes && boxId > 0; i++)
            commonData.CalcRandombox(boxId, rows);
        foreach (var row in rows)
        {
            if (row.RewardType == ItemType.NONE)
                continue;

            var bonus = row.RewardType switch
            {
                ItemType.GROCERY => AbilityOpt.ItemRewardUp,
                ItemType.EQUIPMENT => AbilityOpt.EquipmentRewardUp,
                _ => 0,
            };
            var amount = (long)GameUtil.Random(row.ValueMin, row.ValueMax + 1) * (bonus > 1 ? (long)(bonus + 1) : 1);
            Merge(offlineReward.results, row.RewardType, row.Id, Math.Max(1, amount));
        }
    }
}
