namespace Kestrune;

/// <summary>The daily gifts of the two attendance books and of the guild.</summary>
public sealed partial class Player
{
    /// <summary>Whether today's gift can still be taken, by the server's clock.</summary>
    public bool IsAttendanceAvailable() => UserProperty.AttendanceDay == 0 || WasBeforeToday(UserProperty.AttendanceUpdated);

    /// <summary>Whether today's gift of the weekly book can still be taken. It does not depend on the other book.</summary>
    public bool IsWeeklyAttendanceAvailable() => WasBeforeToday(DataGame.Instance.ClientStoredData.WeeklyGiftTaken);

    static bool WasBeforeToday(DateTime time) => GameUtil.WasBeforeToday(time, DataServer.Instance.GetServerTime());

    public void GiveAttendanceReward()
    {
        if (!IsAttendanceAvailable())
        {
            Say("TEXT_ALREADY_GET_ATTENDANCE_REWARD");
            return;
        }

        var day = DayAfter(UserProperty.AttendanceDay, commonData.GetAttendanceDataSize());
        if (commonData.GetAttendanceData(day) is not { Reward: var reward })
            return;

        propStorage.UpdateAttendanceDay((byte)day, DataServer.Instance.GetServerTime());
        var value = Whole(reward.Value * (1 + GetVipBenefits(AbilityType.ATTENDANCE_BOOK_REWARD_UP)));
        GiveReward(reward.ItemType, reward.DataId, value);
        ClientLogging.Instance.Send($"AD, AR, val:{reward.Value}, cur:{UserProperty.Diamond}",
            ClientLoggingType.AD_GIVE_ATTENDANCE_REWARD, day, (long)value, GetVipPoint());
    }

    /// <summary>The days begin again after the last one. A day without diamonds gives an equipment draw.</summary>
    public void GiveWeeklyAttendanceReward()
    {
        const int WeeklyDraw = 11;
        var day = DayAfter(UserProperty.WeeklyAttendanceDay, commonData.GetWeeklyAttendanceDataSize());
        if (commonData.GetWeeklyAttendanceData(day) is not { Reward: var reward })
            return;

        if (reward.ItemType == ItemType.DIAMOND)
        {
            GiveReward(ItemType.DIAMOND, reward.DataId, reward.Value);
            ClientLogging.Instance.Send($"AD, WAR, val:{reward.Value}, cur:{UserProperty.Diamond}",
                ClientLoggingType.AD_Give_Weekly_Attendance_Reward, day, (long)reward.Value);
        }
        else if (DrawEquipment(ShopType.SHOP_RUBY, WeeklyDraw) is [var first, ..])
        {
            ItemPurchaseEvent?.Invoke(ItemType.EQUIPMENT, first.data.Id, 1, false);
            ClientLogging.Instance.Send($"WAE, GiveWeeklyAttendanceReward, equipmentId:{first.data.Id}");
        }
        else
        {
            return;
        }

        propStorage.UpdateWeeklyAttendanceDay((byte)day);
        // The date is kept in the settings file. Save the state first: a crash in between must not lose the gift.
        DataGame.Instance.ClientStoredData.WeeklyGiftTaken = DataServer.Instance.GetServerTime();
        BinaryLog.Instance.SaveBefore(DataGame.Instance.SaveClientStoredData);
    }

    public void GiveGuildAttendanceReward()
    {
        var league = GetCurrentLeagueId();
        var rewards = commonData.GetBonusGameRewardDatas(league);
        if (rewards.Count == 0 || !UseQuota(ContentQuotaType.GUILD_ATTENDANCE, 1))
            return;

        var reward = rewards[GameUtil.Random(0, rewards.Count)];
        var amount = Math.Truncate(GameUtil.Random(Math.Truncate(reward.Value), Math.Truncate(reward.Value * 1.5)));
        GiveReward(reward.ItemType, reward.DataId, amount);
        Say("TEXT_GUILD_ATTENDANCE_REWARD_DESC");
        SendPacket.Guild.UpdateGuildAttendanceReq();
        if (reward.ItemType == ItemType.DIAMOND)
        {
            ClientLogging.Instance.Send($"AD, GAR, val:{amount}, cur:{UserProperty.Diamond}, leagueId:{league}",
                ClientLoggingType.AD_Guild_Attendance_Reward, league, (long)amount);
        }
        else if (reward.ItemType == ItemType.GROCERY)
        {
            ClientLogging.Instance.Send($"AG, GAR, dataId:{reward.DataId}, val:{amount}, cul:{GetItemCount(reward.DataId)}, rankId:{league}");
        }
        else
        {
            ClientLogging.Instance.Send($"GAR, type:{reward.ItemType}, dataId:{reward.DataId}, value:{amount}");
        }

        GuildAttendanceRewardChangedEvent?.Invoke();
    }

    static int DayAfter(int day, int days) => day >= days ? 1 : day + 1;
}
