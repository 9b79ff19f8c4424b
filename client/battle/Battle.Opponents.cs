namespace Kestrune;

/// <summary>The computer-controlled opponents of the league. The tables give each stage a name, a look, equipment and skills.</summary>
public sealed partial class Battle
{
    PropertyStorage? challenged;

    /// <summary>The state of the computer-controlled opponent, rewritten for every league battle and never sent to the server.</summary>
    public PropertyStorage MonsterStorage { get; } = makeAIUser();

    /// <summary>The state of the current opponent: another player's, or <see cref="MonsterStorage"/>.</summary>
    public PropertyStorage OpponentStorage => challenged ?? MonsterStorage;

    /// <summary>Returns a state with the looks and equipment that the tables give the opponent of a stage.</summary>
    public static PropertyStorage PersonOf(int stage)
    {
        var person = makeAIUser();
        if (DataGame.Instance.CommonData.GetDummyInfoByIndex(stage - 1) is { } info)
            Dress(person, info);
        return person;
    }

    static PropertyStorage makeAIUser()
    {
        var rival = new PropertyStorage(true);
        rival.AddActionSkillDeck(new());
        rival.AddHero(CreatureType.KNIGHT, new() { Type = (byte)CreatureType.KNIGHT, DataId = 1, Level = 1, TranscendenceLevel = 1, EquipState = 1 });
        return rival;
    }

    /// <summary>Returns the stage: the one above the player's highest with RankerChallenge, else a random one of the chosen league.</summary>
    int ChooseOpponent()
    {
        var (player, tables) = (Player.Instance, DataGame.Instance.CommonData);
        var best = player.UserProperty.MaxStageNo;
        if (RankerChallenge)
            return Math.Clamp(best + 1, 1, tables.MaxStageNo);

        var league = player.UserProperty.CurrentLeagueNo;
        var (low, high) = (player.GetMinStageNo(league), player.GetMaxStageNo(league));
        if (tables.GetLeague(best) is { } highest)
        {
            if (highest.DataId > league)
                low = high - (int)tables.GetRuleServer("SMURFING_LOW_RANK");
            else
                high = best - 1;
        }

        low = Math.Max(1, low);
        return Game.Random.Next(low, (high < low ? low + 1 : high) + 1);
    }

    void updateAIUserInfo()
    {
        var tables = DataGame.Instance.CommonData;
        MonsterStorage.UpdateMaxStage(StageNo);
        if (tables.GetDummyNameByIndex(StageNo - 1) is not { } name || tables.GetDummyInfoByIndex(StageNo - 1) is not { } info)
            return;

        (MonsterStorage.UserProp.UserName, MonsterStorage.UserProp.CountryCode) = (name.DummyName, name.CountryCode);
        Dress(MonsterStorage, info);

        MonsterStorage.ClearSkill();
        var level = LeagueData?.MaxSkillGranscendenceLevel ?? 1;
        for (var slot = 0; slot < info.SkillList.Count; slot++)
        {
            var id = info.SkillList[slot];
            if (id == 0 || tables.GetSkillTranscendenceData(id, level) is not { } skill)
                continue;

            if (MonsterStorage.GetSkill(CreatureType.KNIGHT, id) == null)
            {
                MonsterStorage.AddSkill(new()
                {
                    Type = (byte)CreatureType.KNIGHT,
                    DataId = id,
                    Count = 1,
                    Level = (short)skill.MaxEnhancementLevel,
                    TranscendenceLevel = (byte)level,
                });
            }

            MonsterStorage.UpdateActionSkillDeckSlot(0, slot, (short)id);
        }
    }

    static void Dress(PropertyStorage person, DummyInfoData info)
    {
        person.UpdateHeroAppearanceHead(CreatureType.KNIGHT, 1, info.Head);
        person.UpdateHeroAppearanceHair(CreatureType.KNIGHT, 1, info.Hair);
        person.ClearEquipment();
        Wear(EquipmentType.MAIN_WEAPON, info.WeaponId);
        Wear(EquipmentType.ARMOR, info.ArmorId);
        Wear(info.ShieldId > 0 ? EquipmentType.SHIELD : EquipmentType.SECONDARY_WEAPON, info.ShieldId > 0 ? info.ShieldId : info.SecondaryWeaponId);

        void Wear(EquipmentType type, int id)
        {
            if (id > 0)
                person.AddEquipment(new() { Type = type, CreatureType = CreatureType.KNIGHT, DataId = id, EquipState = 1 });
        }
    }
}
