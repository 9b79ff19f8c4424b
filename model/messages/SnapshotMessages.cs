using static PROTOCOL;

namespace GameStruct;

[Serializable, Message(CONNECT_USER_NOTIFY)]
public struct ConnectUserNotifyPacket { public UserProperty UserProperty; }

[Serializable, Message(CONNECT_HERO_NOTIFY)]
public struct ConnectHeroNotifyPacket { public List<HeroProperty> PropList; }

[Serializable, Message(CONNECT_HERO_STATUS_NOTIFY)]
public struct ConnectHeroStatusNotifyPacket { public List<HeroStatusProperty> PropList; }

[Serializable, Message(CONNECT_HERO_ABILITY_NOTIFY)]
public struct ConnectHeroAbilityNotifyPacket { public List<HeroAbilityProperty> PropList; }

[Serializable, Message(CONNECT_CONTENT_QUOTA_NOTIFY)]
public struct ConnectContentQuotaNotifyPacket { public List<ContentQuotaProperty> QuotaList; }

[Serializable, Message(CONNECT_MAIL_NOTIFY)]
public struct ConnectMailNotifyPacket { public List<MailProperty> MailList; }

[Serializable, Message(CONNECT_ITEM_NOTIFY)]
public struct ConnectItemNotifyPacket { public List<ItemProperty> ItemList; }

[Serializable, Message(CONNECT_EQUIPMENT_NOTIFY)]
public struct ConnectEquipmentNotifyPacket { public List<EquipmentProperty> EquipmentList; }

[Serializable, Message(CONNECT_TRAINING_NOTIFY)]
public struct ConnectTrainingNotifyPacket { public List<TrainingProperty> PropList; }

[Serializable, Message(CONNECT_SKILL_NOTIFY)]
public struct ConnectSkillNotifyPacket { public List<SkillProperty> PropList; }

[Serializable, Message(CONNECT_ACHIEVEMENT_NOTIFY)]
public struct ConnectAchievementNotifyPacket { public List<AchievementProperty> AchievementList; }

[Serializable, Message(CONNECT_MEDAL_NOTIFY)]
public struct ConnectMedalNotifyPacket { public List<MedalProperty> PropList; }

[Serializable, Message(CONNECT_ARTIFACT_NOTIFY)]
public struct ConnectArtifactNotifyPacket { public List<ArtifactProperty> PropList; }

[Serializable, Message(CONNECT_ELIXIR_NOTIFY)]
public struct ConnectElixirNotifyPacket { public List<ElixirProperty> PropList; }

[Serializable, Message(CONNECT_RAKING_NOTIFY)]
public struct ConnectRankingNotifyPacket { public RankingProperty RankingProp; }

[Serializable, Message(CONNECT_RAID_RAKING_NOTIFY)]
public struct ConnectRaidRankingNotifyPacket { public RaidRankingProperty RaidRankingProp; }

[Serializable, Message(CONNECT_TATTOO_NOTIFY)]
public struct ConnectTattooNotifyPacket { public List<TattooProperty> PropList; }

[Serializable, Message(CONNECT_LOTTERY_TICKET_NOTIFY)]
public struct ConnectLotteryTicketNotifyPacket { public LotteryTicketProperty Prop; }

[Serializable, Message(CONNECT_ASSIST_NOTIFY)]
public struct ConnectAssistNotifyPacket { public List<AssistProperty> PropList; }

[Serializable, Message(CONNECT_ASSIST_OPTION_NOTIFY)]
public struct ConnectAssistOptionNotifyPacket { public List<AssistOptionProperty> PropList; }

[Serializable, Message(CONNECT_ACTION_SKILL_DECK_NOTIFY)]
public struct ConnectActionSkillDeckNotifyPacket { public List<ActionSkillDeckProperty> PropList; }

[Serializable, Message(CONNECT_DUNGEON_NOTIFY)]
public struct ConnectDungeonNotifyPacket { public List<DungeonProperty> PropList; }

[Serializable, Message(CONNECT_COSTUME_NOTIFY)]
public struct ConnectCostumeNotifyPacket { public List<CostumeProperty> PropList; }

[Serializable, Message(CONNECT_PET_NOTIFY)]
public struct ConnectPetNotifyPacket { public List<PetProperty> PropList; }

[Serializable, Message(CONNECT_RING_NOTIFY)]
public struct ConnectRingNotifyPacket { public List<RingProperty> PropList; }

[Serializable, Message(CONNECT_RING_COLLECTION_NOTIFY)]
public struct ConnectRingCollectionNotifyPacket { public List<RingCollectionProperty> PropList; }

[Serializable, Message(CONNECT_BAGUA_NOTIFY)]
public struct ConnectBaguaNotifyPacket { public List<BaguaProperty> PropList; }

[Serializable, Message(CONNECT_DEVIL_CHALLENGE_NOTIFY)]
public struct ConnectDevilChallengegNotifyPacket { public List<DevilChallengeProperty> PropList; }

[Serializable, Message(CONNECT_SPECIAL_RING_NOTIFY)]
public struct ConnectSpecialRingNotifyPacket { public List<SpecialRingProperty> PropList; }

[Serializable, Message(CONNECT_DIMENSION_TOWER_NOTIFY)]
public struct ConnectDimensionTowerNotifyPacket { public List<DimensionTowerProperty> PropList; }

[Serializable, Message(CONNECT_DIMENSION_SWORD_NOTIFY)]
public struct ConnectDimensionSwordNotifyPacket { public List<DimensionSwordProperty> PropList; }

[Serializable, Message(CONNECT_HERO_PASSIVE_NOTIFY)]
public struct ConnectHeroPassiveNotifyPacket { public List<HeroPassiveProperty> PropList; }

[Serializable, Message(CONNECT_FOLLOWER_NOTIFY)]
public struct ConnectFollowerNotifyPacket { public List<FollowerProperty> PropList; }

[Serializable, Message(CONNECT_FOLLOWER_QUEST_NOTIFY)]
public struct ConnectFollowerQuestNotifyPacket { public List<FollowerQuestProperty> PropList; }

[Serializable, Message(CONNECT_EQUIPMENT_COLLECTION_NOTIFY)]
public struct ConnectEquipmentCollectionNotifyPacket { public List<EquipmentCollectionProperty> PropList; }
