using System.Runtime.CompilerServices;
using GameStruct;
using static GameStruct.PropertySyncType;

namespace Tests.Model;

public sealed class PropertyStorageTests
{
    const CreatureType Knight = CreatureType.KNIGHT;
    static readonly DateTime Noon = new(2024, 3, 7, 12, 0, 0);
    static readonly PropertySyncType[] Flags = [.. Enumerable.Range(1, 34).Select(type => (PropertySyncType)type)];

    readonly PropertyStorage store = new(true);

    [Fact]
    public void A_new_storage_has_all_sections_and_a_partial_one_only_those_that_are_always_sent()
    {
        var shell = new PropertyStorage(false);
        foreach (var type in Flags.Except([TREASURE_PLATE, TREASURE_PALTE_COLLECTION]))
        {
            Assert.NotNull(store.GetSection(type));
            Assert.Null(shell.GetSection(type));
        }
        Assert.NotNull(shell.RaidRankingProp);
        Assert.NotNull(shell.LotteryTicketProp);
        Assert.Empty(shell.MailList);
        Assert.Empty(Raised(store));
        Assert.Empty(Raised(shell));
    }

    [Fact]
    public void A_partial_copy_shares_the_user_the_mails_and_the_sections_named()
    {
        store.AddPet(new PetProperty { DataId = 3 });
        store.SetRaidRankingProperty(new RaidRankingProperty { MaxDamage = 5 });
        var part = store.Share([USER, PET, RANKING, TREASURE_PLATE]);
        Assert.Same(store.UserProp, part.UserProp);
        Assert.Same(store.MailList, part.MailList);
        Assert.Same(store.PetList, part.PetList);
        Assert.Same(store.RankingProp, part.RankingProp);
        Assert.Null(part.RingList);
        Assert.Equal(0, part.RaidRankingProp.MaxDamage);
        Assert.Empty(Raised(part));
        Assert.Null(part.GetRing(1));
    }

    [Fact]
    public void A_new_rank_never_lowers_the_number_of_wins_and_losses()
    {
        store.SetRankingProperty(new() { Win = 23, Lose = 2, DailyWin = 4, Rank = 9 });
        store.SetRankingProperty(new() { Win = 3, Lose = 27, DailyWin = 1, Rank = 5 });
        Assert.Equal((23, 27, 5), (store.RankingProp.Win, store.RankingProp.Lose, store.RankingProp.Rank));
        store.SetRankingProperty(new() { Rank = 4 });
        Assert.Equal((23, 27, 1, 4), (store.RankingProp.Win, store.RankingProp.Lose, store.RankingProp.DailyWin, store.RankingProp.Rank));
    }

    [Fact]
    public void A_section_takes_only_rows_of_its_own_kind()
    {
        var pets = new Dictionary<int, PetProperty> { [3] = new() { DataId = 3 } };
        Assert.True(store.SetSection(PET, pets));
        Assert.Same(pets, store.PetList);
        Assert.False(store.SetSection(PET, new Dictionary<int, RingProperty>()));
        Assert.False(store.SetSection(PET, null));
        Assert.False(store.SetSection(TREASURE_PLATE, pets));
        Assert.Same(pets, store.PetList);
    }

    [Fact]
    public void Every_change_raises_the_flag_of_its_own_section_and_no_other()
    {
        Raises(USER, () => store.UpdateMoney(5, -2));
        Raises(USER, () => store.SetProperty(new UserProperty()));
        Raises(HERO, () => store.AddHero(Knight, new HeroProperty { DataId = 1, Level = 1 }));
        Raises(HERO, () => store.AddHeroLevel(Knight, 1, 1));
        Raises(HERO_STATUS, () => store.AddHeroStatus(new HeroStatusProperty { DataId = 1 }));
        Raises(HERO_STATUS, () => store.UpgradeStat(Knight, 1, 2, 3, 4));
        Raises(HERO_STATUS, () => store.ResetHeroStat(Knight));
        Raises(HERO_ABILITY, () => store.AddHeroAbility(new HeroAbilityProperty { DataId = 1, AbilityType = 2 }));
        Raises(HERO_ABILITY, () => store.UpdateHeroAbility(1, 2, 9));
        Raises(HERO_PASSIVE, () => store.AddHeroPassive(new HeroPassiveProperty { HeroId = 1, PassiveId = 2 }));
        Raises(HERO_PASSIVE, () => store.UpdateHeroPassive(1, 2, 3));
        Raises(SKILL, () => store.AddSkill(new SkillProperty { Type = 1, DataId = 4 }));
        Raises(SKILL, () => store.UpdateSkillLevel(Knight, 4, 2, 1));
        Raises(ACTION_SKILL_DECK, () => store.AddActionSkillDeck(new ActionSkillDeckProperty { DeckIndex = 4 }));
        Raises(ACTION_SKILL_DECK, () => store.UpdateActionSkillDeckSlot(4, 4, 7));
        Raises(ITEM, () => store.AddItem(new ItemProperty { ItemType = ItemType.GROCERY, ItemId = 1, Count = 3 }));
        Raises(ITEM, () => store.UpdateItem(ItemType.GROCERY, 1, 1, false));
        Raises(ITEM, () => store.UpdateItemExpiredTime(ItemType.GROCERY, 1, Noon));
        Raises(ITEM, () => store.RemoveItem(ItemType.GROCERY, 1));
        Raises(EQUIPMENT, () => store.AddEquipment(Weapon(1)));
        Raises(EQUIPMENT, () => store.UpdateEquipmentStep(EquipmentType.MAIN_WEAPON, Knight, 1, 1));
        Raises(EQUIPMENT, () => store.UpdateEquipmentCount(EquipmentType.MAIN_WEAPON, Knight, 1, 1));
        Raises(EQUIPMENT, () => store.ChangeEquipped(EquipmentType.ARMOR, Knight, 1));
        Raises(EQUIPMENT, () => store.UnequipEquipment(EquipmentType.ARMOR, Knight, 1));
        Raises(EQUIPMENT_COLLECTION, () => store.AddEquipmentCollection(new EquipmentCollectionProperty()));
        Raises(EQUIPMENT_COLLECTION, () => store.UpdateEquipmentCollection(0, 1));
        Raises(COSTUME, () => store.AddCostume(new CostumeProperty { Type = 1, DataId = 5 }));
        Raises(COSTUME, () => store.UpdateCostume(CostumeType.COSTUME, 5, 1));
        Raises(PET, () => store.AddPet(new PetProperty { DataId = 6 }));
        Raises(PET, () => store.UpdateEquippedPet(6, 1));
        Raises(RING, () => store.AddRing(new RingProperty { DataId = 7, Count = 1 }));
        Raises(RING, () => store.UpdateRing(7, -1, false));
        Raises(RING_COLLECTION, () => store.AddRingCollection(new RingCollectionProperty()));
        Raises(RING_COLLECTION, () => store.UpdateRingCollection(0, 1));
        Raises(SPECIAL_RING, () => store.AddSpecialRing(new SpecialRingProperty()));
        Raises(DIMENSION_SWORD, () => store.AddDimensionSword(new DimensionSwordProperty { Type = 2 }));
        Raises(DIMENSION_SWORD, () => store.UpdateDimensionSword(DimensionSwordType.DIMENSION_SWORD_GLACIAL, 0, 1));
        Raises(TRAINING, () => store.AddTraining(new TrainingProperty()));
        Raises(TRAINING, () => store.UpdateTraining(0, 1, Noon, 1));
        Raises(null, store.ResetNormalMedal);
        Raises(MEDAL, () => store.AddMedal(new MedalProperty { Type = 1, AbilityType = 1 }));
        Raises(MEDAL, () => store.UpdateMedal(MedalType.NORMAL, AbilityType.DAMAGE, 4));
        Raises(MEDAL, store.ResetNormalMedal);
        Raises(ARTIFACT, () => store.AddArtifact(new ArtifactProperty { AbilityType = 1 }));
        Raises(ARTIFACT, () => store.UpdateArtifact(AbilityType.DAMAGE, 4, 1));
        Raises(ELIXIR, () => store.AddElixir(new ElixirProperty { ElixirType = 1, CreatureType = 1, AbilityType = 1 }));
        Raises(ELIXIR, () => store.UpdateElixir(ElixirType.NORMAL, Knight, AbilityType.DAMAGE, 4));
        Raises(TATTOO, () => store.AddTattoo(TattooType.ADVANCED, 2, new TattooProperty()));
        Raises(TATTOO, () => store.UpdateTattooLock(TattooType.ADVANCED, 2, 0, 1));
        Raises(BAGUA, () => store.AddBagua(3, new BaguaProperty()));
        Raises(BAGUA, () => store.UpdateBagua(3, 0, 1, 1));
        Raises(ASSIST, () => store.AddAssist(new AssistProperty { CreatureType = 1, DataId = 8 }));
        Raises(ASSIST, () => store.ChangeAssistEquipped(Knight, 8));
        Raises(ASSIST_OPTION, () => store.AddAssistOption(2, new AssistOptionProperty()));
        Raises(ASSIST_OPTION, () => store.UpdateAssistOption(2, 0, 1, 1, 1));
        Raises(CONTENT_QUOTA, () => store.AddContentQuota(new ContentQuotaProperty { Type = 2, SubType = 1 }));
        Raises(CONTENT_QUOTA, () => store.UpdateContentQuota(ContentQuotaType.ADS_BUFF, 1, Noon, 3));
        Raises(ACHIEVEMENT, () => store.AddAchievement(new AchievementProperty { Id = 1 }));
        Raises(ACHIEVEMENT, () => store.UpdateAchievementReward(1, 1, Noon));
        Raises(null, () => store.UpdateAchievementReward(1, 1, Noon.AddDays(1)));
        Raises(null, () => store.UpdateAchievementRepeatCount(1, 5));
        Raises(ACHIEVEMENT, store.SetAchievementDataChanged);
        Raises(DUNGEON, () => store.AddDungeon(new DungeonProperty()));
        Raises(DUNGEON, () => store.UpdateDungeon(0, 1));
        Raises(DIMENSION_TOWER, () => store.AddDimensionTower(new DimensionTowerProperty()));
        Raises(DIMENSION_TOWER, () => store.UpdateDimensionTower(0, 1));
        Raises(DEVIL_CHALLENGE, () => store.AddDevilChallenge(new DevilChallengeProperty()));
        Raises(DEVIL_CHALLENGE, () => store.UpdateDevilChallenge(0, 1, 1));
        Raises(FOLLOWER, () => store.AddFollower(new FollowerProperty()));
        Raises(FOLLOWER, () => store.UpdateFollower(0, -1, 0));
        Raises(FOLLOWER_QUEST, () => store.AddFollowerQuest(new FollowerQuestProperty()));
        Raises(FOLLOWER_QUEST, () => store.UpdateFollowerQuest(0, Noon, 1));
        Raises(null, () => store.UpdateFollowerQuest(1, Noon, 1));
        Raises(null, () => store.AddMail(new MailProperty()));
        Raises(null, () => store.UpdateDuelRank(1));
        Raises(null, store.ClearEquipment);
        Raises(null, store.ClearSkill);

        store.SetAllDataChanged();
        Assert.Equal(Flags, Raised(store));
    }

    [Fact]
    public void Adding_an_existing_row_does_not_replace_it()
    {
        Raises(ITEM, () => store.AddItem(new ItemProperty { ItemType = ItemType.GROCERY, ItemId = 1, Count = 3 }));
        Raises(null, () => Assert.False(store.AddItem(new ItemProperty { ItemType = ItemType.GROCERY, ItemId = 1 })));
        Assert.Equal(3, store.GetItem(ItemType.GROCERY, 1)!.Count);

        Assert.True(store.AddMail(new MailProperty { InstanceId = 9, Title = "first" }));
        Assert.False(store.AddMail(new MailProperty { InstanceId = 9, Title = "second" }));
        Assert.Equal("first", Assert.Single(store.GetAllMail()).Title);

        Assert.True(store.AddAssist(new AssistProperty { CreatureType = 1, DataId = 8 }));
        Assert.False(store.AddAssist(new AssistProperty { CreatureType = 1, DataId = 8 }));
        Assert.True(store.AddAssistOption(0, new AssistOptionProperty { DataId = 1 }));
        Assert.True(store.AddAssistOption(0, new AssistOptionProperty { DataId = 1 }));
        Assert.NotNull(store.GetAssistOptionByIndex(0, 1));
    }

    [Fact]
    public void Missing_rows_are_neither_found_nor_changed()
    {
        Assert.Null(store.GetEquipment(EquipmentType.ARMOR, Knight, 1));
        Assert.Null(store.GetEquipped(EquipmentType.ARMOR, Knight));
        Assert.Null(store.GetFollowerQuest(0));
        Assert.Null(store.GetFollowerQuest(-1));
        Assert.Equal(0, store.GetEquippedPetId());
        Assert.Equal(0, store.GetEquippedCostumeId(CostumeType.WEAPON));
        Raises(null, () => Assert.False(store.UpdateItem(ItemType.GROCERY, 1, 1, true)));
        Raises(null, () => Assert.False(store.RemoveItem(ItemType.GROCERY, 1)));
        Raises(null, () => store.UpdatePet(1, 1));
        Raises(null, () => store.UpdateSP(Knight, 1));
        Raises(null, () => store.ResetHeroStat(Knight));
    }

    [Fact]
    public void Pages_and_decks_after_the_last_one_are_refused()
    {
        Raises(null, () =>
        {
            Assert.False(store.AddTattoo(TattooType.NORMAL, 3, new TattooProperty()));
            Assert.False(store.AddTattoo(TattooType.NORMAL, -1, new TattooProperty()));
            Assert.False(store.AddAssistOption(3, new AssistOptionProperty()));
            Assert.False(store.AddBagua(4, new BaguaProperty()));
            Assert.False(store.AddActionSkillDeck(new ActionSkillDeckProperty { DeckIndex = 5 }));
            Assert.False(store.AddHeroAbility(new HeroAbilityProperty { DataId = 2 }));
        });
        Assert.Empty(store.TattooList);
    }

    [Fact]
    public void Used_up_items_are_removed_and_rings_stay_with_a_count_of_zero()
    {
        store.AddItem(new ItemProperty { ItemType = ItemType.GROCERY, ItemId = 1, Count = 3 });
        Assert.True(store.UpdateItem(ItemType.GROCERY, 1, -2, false));
        Assert.Equal(1, store.GetItem(ItemType.GROCERY, 1)!.Count);
        Assert.True(store.UpdateItem(ItemType.GROCERY, 1, 0, true));
        Assert.Null(store.GetItem(ItemType.GROCERY, 1));
        Assert.Empty(store.ItemList[ItemType.GROCERY]);

        store.AddRing(new RingProperty { DataId = 7, Count = 1 });
        store.UpdateRing(7, -1, false);
        Assert.Equal(0, store.GetRing(7)!.Count);
    }

    [Fact]
    public void Hero_counts_add_up_and_skill_counts_are_set()
    {
        store.AddHero(Knight, new HeroProperty { DataId = 2, Count = 3 });
        store.UpdateHeroCount(Knight, 2, 5);
        Assert.Equal(8, store.GetHero(Knight, 2)!.Count);
        store.AddSkill(new SkillProperty { Type = 1, DataId = 4, Count = 3 });
        store.UpdateSkillCount(Knight, 4, 5);
        Assert.Equal(5, store.GetSkill(Knight, 4)!.Count);
    }

    [Theory]
    [InlineData(9999, 0, 2, 3)]
    [InlineData(10000, 1, 0, 3)]
    [InlineData(20000, 1, 2, 0)]
    public void A_reset_empties_the_stat_block_of_the_heros_level(int level, short first, short second, short third)
    {
        store.AddHero(Knight, new HeroProperty { DataId = 1, Level = level });
        store.AddHeroStatus(new HeroStatusProperty { DataId = 1, StatPoint = 6 });
        store.UpgradeStat(Knight, 1, 1, 1, 1);
        store.UpgradeStat2(Knight, 2, 2, 2, 2);
        store.UpgradeStat3(Knight, 3, 3, 3, 3);
        store.ResetHeroStat(Knight);
        var status = store.GetHeroStatus(Knight)!;
        Assert.Equal((first, first, first, first),
            (status.StatusStr, status.StatusHp, status.StatusCri, status.StatusLuck));
        Assert.Equal((second, second, second, second),
            (status.StatusStr2, status.StatusHp2, status.StatusCri2, status.StatusLuck2));
        Assert.Equal((third, third, third, third),
            (status.StatusStr3, status.StatusHp3, status.StatusCri3, status.StatusLuck3));
        Assert.Equal(6, status.StatPoint);
    }

    [Fact]
    public void A_slot_holds_one_piece_and_is_empty_after_choosing_one_that_is_not_owned()
    {
        store.AddEquipment(Weapon(1));
        store.AddEquipment(Weapon(2));
        store.ChangeEquipped(EquipmentType.MAIN_WEAPON, Knight, 1);
        store.ChangeEquipped(EquipmentType.MAIN_WEAPON, Knight, 2);
        Assert.Equal(0, store.GetEquipment(EquipmentType.MAIN_WEAPON, Knight, 1)!.EquipState);
        Assert.Equal(2, store.GetEquipped(EquipmentType.MAIN_WEAPON, Knight)!.DataId);
        store.ChangeEquipped(EquipmentType.MAIN_WEAPON, Knight, 3);
        Assert.Null(store.GetEquipped(EquipmentType.MAIN_WEAPON, Knight));
    }

    [Fact]
    public void A_new_mail_takes_the_place_of_the_one_removed()
    {
        for (var i = 1; i <= 3; i++)
            store.AddMail(new MailProperty { InstanceId = i });
        store.RemoveMail(new MailProperty { InstanceId = 2 });
        store.AddMail(new MailProperty { InstanceId = 4 });
        Assert.Equal([1, 4, 3], store.GetAllMail().Select(mail => mail.InstanceId));
    }

    [Fact]
    public void SendAll_raises_the_event_that_starts_a_synchronisation()
    {
        store.SendAll();
        var heard = new List<PropertySyncType>();
        void Listen(PropertySyncType type, int kind, long id, long subId) => heard.Add(type);
        PropertyStorage.PropertyChangedEvent += Listen;
        store.SendAll();
        PropertyStorage.PropertyChangedEvent -= Listen;
        Assert.Equal([SEND_ALL], heard);
    }

    static EquipmentProperty Weapon(int id) =>
        new() { Type = EquipmentType.MAIN_WEAPON, CreatureType = Knight, DataId = id };

    static IEnumerable<PropertySyncType> Raised(PropertyStorage store) => Flags.Where(store.DataChanged);

    /// <summary>Checks that a change raises exactly this flag, or none for null.</summary>
    void Raises(PropertySyncType? flag, Action change, [CallerArgumentExpression(nameof(change))] string call = "")
    {
        change();
        var raised = Raised(store).ToArray();
        Assert.True(raised.SequenceEqual(flag is { } one ? [one] : []), $"{call} raised {string.Join(", ", raised)}");
        foreach (var type in raised)
            store.ResetDataChanged(type);
    }
}
