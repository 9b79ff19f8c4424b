using GameStruct;

namespace Server.Rules;

/// <summary>The state of a new account: the rows that the client does not create itself.</summary>
static class Newcomer
{
    const int Decks = 5;

    /// <summary>Each transcendence level opens a passive skill. New heroes begin with all seven.</summary>
    const byte Transcendence = 7;

    const byte Costume = 1;
    const short WeaponCostume = 1001;
    const int Weapon = 1001;
    const int Armor = 4001;

    public static PropertyStorage Make(string name, DateTime now)
    {
        var state = new PropertyStorage(true)
        {
            UserProp = new()
            {
                UserId = "",
                UserName = name,
                CountryCode = "",
                ServerLevel = 1,
                ServerNo = 1,
                CurrentLeagueNo = 1,
                CurrentStageNo = 1,
                MaxStageNo = 1,
                Created = now,
                LastLogin = now,
                LastLogout = now,
                LastUpdated = now,
            },
        };
        state.AddHero(CreatureType.KNIGHT, new()
        {
            Type = (byte)CreatureType.KNIGHT,
            DataId = 1,
            Level = 1,
            TranscendenceLevel = Transcendence,
            EquipState = 1,
        });
        state.AddHeroStatus(new() { DataId = (byte)CreatureType.KNIGHT });
        for (byte deck = 0; deck < Decks; deck++)
            state.AddActionSkillDeck(new() { DeckIndex = deck });
        state.AddCostume(new() { Type = (byte)CostumeType.COSTUME, DataId = Costume, EquipState = 1 });
        state.AddCostume(new() { Type = (byte)CostumeType.WEAPON, DataId = WeaponCostume, EquipState = 1 });
        Equip(state, EquipmentType.MAIN_WEAPON, Weapon);
        Equip(state, EquipmentType.ARMOR, Armor);
        return state;
    }

    public static void Equip(PropertyStorage state, EquipmentType type, int dataId)
    {
        if (dataId > 0)
            state.AddEquipment(new() { Type = type, CreatureType = CreatureType.KNIGHT, DataId = dataId, Count = 1, EquipState = 1 });
    }
}
