namespace GameStruct;

public enum GuildMemberGrade { INVALID, LEADER, CO_LEADER, ELITE, ADVANCED, INTERMEDIATE, MEMBER, MAX }

public enum GuildOpenType { OPEN_PUBLIC, OPEN_PRIVATE }

public enum GuildJoinType { JOIN_FREE, JOIN_PERMISSION }
