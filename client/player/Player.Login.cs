using Ostrel;

namespace Kestrune;

/// <summary>
/// The login: the server sends its copy of the state section by section; at the end, a newer copy on this machine replaces it.
/// </summary>
public sealed partial class Player
{
    /// <summary>Handles every message that concerns the player's state. Fields missing in a message are skipped.</summary>
    public void ProcessPacket(CPacket msg)
    {
        var body = MessageBodies.Read(msg);
        if (body is ConnectSuccessResPacket { ServerProp: not null, ServerMergerProp: not null } login)
            OnConnected(login);
        else if (body != null && !TakeSnapshot(body))
            TakeMessage(body);
    }

    bool TakeSnapshot(object body)
    {
        switch (body)
        {
            case ConnectUserNotifyPacket { UserProperty: { } user }:
                propStorage.SetProperty(user);
                break;
            case ConnectHeroNotifyPacket { PropList: { } rows }:
                foreach (var row in rows)
                {
                    if (TypeOf(row.DataId) is { } type)
                        propStorage.AddHero(type, row);
                }

                break;
            case ConnectHeroStatusNotifyPacket { PropList: { } rows }:
                Add(rows.FindAll(row => TypeOf(row.DataId) != null), propStorage.AddHeroStatus);
                break;
            case ConnectHeroAbilityNotifyPacket { PropList: var rows }: Add(rows, propStorage.AddHeroAbility); break;
            case ConnectContentQuotaNotifyPacket { QuotaList: var rows }: Add(rows, ReceiveQuota); break;
            case ConnectMailNotifyPacket { MailList: var rows }: Add(rows, propStorage.AddMail); break;
            case ConnectItemNotifyPacket { ItemList: var rows }: Add(rows, propStorage.AddItem); break;
            case ConnectEquipmentNotifyPacket { EquipmentList: var rows }: Add(rows, propStorage.AddEquipment); break;
            case ConnectTrainingNotifyPacket { PropList: var rows }: Add(rows, propStorage.AddTraining); break;
            case ConnectSkillNotifyPacket { PropList: var rows }: Add(rows, propStorage.AddSkill); break;
            case ConnectAchievementNotifyPacket { AchievementList: var rows }: Add(rows, propStorage.AddAchievement); break;
            case ConnectMedalNotifyPacket { PropList: var rows }: Add(rows, propStorage.AddMedal); break;
            case ConnectArtifactNotifyPacket { PropList: var rows }: Add(rows, propStorage.AddArtifact); break;
            case ConnectElixirNotifyPacket { PropList: var rows }: Add(rows, propStorage.AddElixir); break;
            case ConnectRankingNotifyPacket { RankingProp: { } ranking }: propStorage.SetRankingProperty(ranking); break;
            case ConnectRaidRankingNotifyPacket { RaidRankingProp: { } ranking }: propStorage.SetRaidRankingProperty(ranking); break;
            case ConnectTattooNotifyPacket { PropList: var rows }:
                Add(rows, row => propStorage.AddTattoo((TattooType)row.Type, row.PageIndex, row));
                break;
            case ConnectLotteryTicketNotifyPacket { Prop: { } ticket }: propStorage.SetLotteryTicketProp(ticket); break;
            case ConnectAssistNotifyPacket { PropList: var rows }: Add(rows, propStorage.AddAssist); break;
            case ConnectAssistOptionNotifyPacket { PropList: var rows }: Add(rows, row => propStorage.AddAssistOption(row.PageIndex, row)); break;
            case ConnectActionSkillDeckNotifyPacket { PropList: var rows }: Add(rows, propStorage.AddActionSkillDeck); break;
            case ConnectDungeonNotifyPacket { PropList: var rows }: Add(rows, propStorage.AddDungeon); break;
            case ConnectCostumeNotifyPacket { PropList: var rows }: Add(rows, propStorage.AddCostume); break;
            case ConnectPetNotifyPacket { PropList: var rows }: Add(rows, propStorage.AddPet); break;
            case ConnectRingNotifyPacket { PropList: var rows }: Add(rows, propStorage.AddRing); break;
            case ConnectRingCollectionNotifyPacket { PropList: var rows }: Add(rows, propStorage.AddRingCollection); break;
            case ConnectBaguaNotifyPacket { PropList: var rows }: Add(rows, row => propStorage.AddBagua(row.PageIndex, row)); break;
            case ConnectDevilChallengegNotifyPacket { PropList: var rows }: Add(rows, propStorage.AddDevilChallenge); break;
            case ConnectSpecialRingNotifyPacket { PropList: var rows }: Add(rows, propStorage.AddSpecialRing); break;
            case ConnectDimensionTowerNotifyPacket { PropList: var rows }: Add(rows, propStorage.AddDimensionTower); break;
            case ConnectDimensionSwordNotifyPacket { PropList: var rows }: Add(rows, propStorage.AddDimensionSword); break;
            case ConnectHeroPassiveNotifyPacket { PropList: var rows }: Add(rows, propStorage.AddHeroPassive); break;
            case ConnectFollowerNotifyPacket { PropList: var rows }: Add(rows, propStorage.AddFollower); break;
            case ConnectFollowerQuestNotifyPacket { PropList: var rows }: Add(rows, propStorage.AddFollowerQuest); break;
            case ConnectEquipmentCollectionNotifyPacket { PropList: var rows }: Add(rows, propStorage.AddEquipmentCollection); break;
            default:
                return false;
        }

        return true;

        static void Add<T>(List<T>? rows, Func<T, bool> add)
        {
            foreach (var row in rows ?? [])
                add(row);
        }
    }

    CreatureType? TypeOf(int creatureId) => commonData.HasCreature(creatureId) ? commonData.GetCreature(creatureId).Type : null;

    void OnConnected(ConnectSuccessResPacket login)
    {
        DataServer.Instance.SetServerTime(login.ServerTime);
        (serverProp, serverMergerProp) = (login.ServerProp, login.ServerMergerProp);
        LastUpdatedTime = UserProperty.LastUpdated;
        StampServer();

        var version = DataGame.Instance.ClientStoredData.PropertyStorageVer;
        if (version == PropertyStorage.STORAGE_VERSION)
        {
            // An account never played on takes over any local copy: this restores a player whom the server has lost.
            var isUntouched = UserProperty.LastUpdated == UserProperty.Created;
            if (LoadLocalCopy() is { } local && (local.UserNo == UserNo || isUntouched))
            {
                if (!isUntouched && local.UserProp.LastUpdated <= UserProperty.LastUpdated)
                {
                    updateStoredData();
                    ShowUserDataLoadPopup();
                    return;
                }

                LastUpdatedTime = local.UserProp.LastUpdated;
                if (UserProperty.ForceSync == 0)
                    Adopt(local);
                else
                    KeptRequests.Forget();
                BinaryLog.Instance.ForceSaving();
                propStorage.SendAll();
                updateStoredData();
                initGame();
                foreach (var reward in BinaryLog.Instance.TakeOwed())
                    Grant(reward);
                KeptRequests.Resume();
                return;
            }

            BinaryLog.Instance.DeleteAllProperty();
        }

        updateStoredData();
        TakeServersCopy();
    }

    void TakeServersCopy()
    {
        KeptRequests.Forget();
        BinaryLog.Instance.ForceSaving();
        initGame();
    }

    /// <summary>Null if a section is damaged, or if the copy has no user number.</summary>
    public static PropertyStorage? LoadLocalCopy()
    {
        var local = new PropertyStorage(true);
        foreach (var type in BinaryLog.Sections())
        {
            if (BinaryLog.Instance.FileExists(type) && !BinaryLog.Instance.load(local, type))
                return null;
        }

        return local.UserNo >= 1 ? local : null;
    }

    // Replaces the server's copy by the local one, except for what only the server decides.
    void Adopt(PropertyStorage local)
    {
        var server = propStorage;
        propStorage = local;
        local.SetRankingProperty(server.RankingProp);
        local.SetRaidRankingProperty(server.RaidRankingProp);
        local.SetLotteryTicketProp(server.LotteryTicketProp);
        foreach (var mail in server.GetAllMail())
            local.AddMail(mail);
        local.SetBlock(server.UserProp.BlockReason, server.UserProp.BlockTime);
        local.UpdateGuildNo(server.UserProp.GuildNo);
        // The server's name is kept: the local one may belong to another player by now.
        local.UpdateUserName(server.UserProp.UserName);
        local.UserProp.LanguageCode = server.UserProp.LanguageCode;
        if (local.UserNo != server.UserNo)
        {
            BinaryLog.Instance.Renumber(local.UserNo, server.UserNo);
            local.UserProp.UserNo = server.UserNo;
        }

        StampServer();
    }

    void StampServer() => (UserProperty.ServerLevel, UserProperty.ServerNo) = (serverProp.ServerLevel, serverProp.ServerNo);

    static void updateStoredData()
    {
        DataGame.Instance.ClientStoredData.PropertyStorageVer = PropertyStorage.STORAGE_VERSION;
        DataGame.Instance.SaveClientStoredData();
    }

    void ShowUserDataLoadPopup() => Popup.ShowOKCancel(
        Popup.ExpandedSize, DataText.Instance.GetText("TEXT_USERDATA_LOAD_TITLE"),
        DataText.Instance.GetTextValue("TEXT_USERDATA_RESOLVE_LOAD_CONTENT", DataServer.Show(UserProperty.LastUpdated)),
        TextAlign.Center, TakeServersCopy, Game.Quit);

    /// <summary>Brings the state up to date before the game scene is loaded. Must not access that scene.</summary>
    void initGame()
    {
        try
        {
            initContentQuota();
            CountLotteryTicket();
            checkEquipmentCollectionAchievement();
            CheckLeagueWinAchievement();
            var settings = DataGame.Instance.ClientStoredData;
            (AutoHeroSynthesis, AutoEquipmentSynthesis, AutoEnhancement) =
                (settings.AutoHeroSynthesis, settings.AutoEquipmentSynthesis, settings.AutoEquipped);
            PremiumBuffOn = serverProp.PremiumBuffExpiredTime >= DataServer.Instance.GetServerTime();
            if (AdsRemoved())
                Array.Fill(activatedAdBuffs, true);
            StartRoutine(checkExpiredItem());
            updateAbilityOption();
            checkAchievementRepeatCount(AchievementDataId.NONE);
            ContentsNotification.Instance.Follow(propStorage);
            GiveOfflineReward();
            CheckStatValue();
            Adjust10000LvStat();
            Adjust20000LvStat();
            Adjust30000LvStat();
            AdjustMaxHeroAbility();
            AdjustBoughtLevels();
            AdjustDungeonClears();
            OpenPassiveSkills();
            if (AutoEnhancement)
                ProcessAutoEnhancement();
            if (UserName == "")
                propStorage.UpdateUserName(DataText.Instance.GetText("TEXT_DEFAULT_USER_NAME"));
            ResumeMails();
            DataPlay.Instance.GameStart();
            connectSuccessReceived = true;
        }
        catch (Exception e) when (!Game.Setup.Strict)
        {
            // Quit, so that a state on which the rules fail is not saved.
            Game.Log($"error: the game can't start: {e}");
            Game.Quit();
        }
    }
}
