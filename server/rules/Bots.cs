using GameStruct;

namespace Server.Rules;

/// <summary>
/// Creates the bots: accounts without a player, so that there are rankings and opponents from the first day. Each bot is the opponent that the
/// tables describe for its stage.
/// </summary>
sealed class Bots(World world)
{
    const int Count = 40;

    /// <summary>The exponent by which the bots are spread over the stages: above 1, there are more at the start than at the end.</summary>
    const double Crowding = 1.8;
    const int LevelsAStage = 4;

    /// <summary>About the number of hits that a hero lands in a raid.</summary>
    const int RaidHits = 60;

    /// <summary>Creates the bots. Does nothing if the tables describe no opponents.</summary>
    public void Settle()
    {
        var last = 0;
        while (world.Data.GetDummyInfoByIndex(last) != null && world.Data.GetDummyNameByIndex(last) != null)
            last++;
        var stages = Enumerable.Range(1, Count).Select(i => (int)Math.Ceiling(last * Math.Pow((double)i / Count, Crowding)))
            .Where(static stage => stage > 0).Distinct();
        // The strongest are created first and so get the best ranks in the duel.
        foreach (var state in stages.OrderDescending().Select(Make).DistinctBy(static state => state.UserName, StringComparer.OrdinalIgnoreCase))
            world.Accounts.Create(state, isBot: true);
    }

    PropertyStorage Make(int stage)
    {
        var (name, look) = (world.Data.GetDummyNameByIndex(stage - 1)!, world.Data.GetDummyInfoByIndex(stage - 1)!);
        var league = world.Data.GetLeague(stage);
        var state = Newcomer.Make(name.DummyName, world.Now);
        var (user, hero, fight) = (state.UserProp, state.GetHero(CreatureType.KNIGHT, 1)!, world.Data.GetBattleContentsData(stage).BattleParam);
        (user.CountryCode, user.MaxStageNo, user.CurrentStageNo, user.CurrentLeagueNo) = (name.CountryCode, stage, stage, league?.DataId ?? 1);
        user.BattlePower = fight.Power;
        state.RaidRankingProp.MaxDamage = fight.Damage * RaidHits;
        (hero.Level, hero.AppearanceHead, hero.AppearanceHair) = (1 + stage * LevelsAStage, (byte)look.Head, (byte)look.Hair);

        state.ClearEquipment();
        Newcomer.Equip(state, EquipmentType.MAIN_WEAPON, look.WeaponId);
        if (look.ShieldId > 0)
            Newcomer.Equip(state, EquipmentType.SHIELD, look.ShieldId);
        else
            Newcomer.Equip(state, EquipmentType.SECONDARY_WEAPON, look.SecondaryWeaponId);
        Newcomer.Equip(state, EquipmentType.ARMOR, look.ArmorId);
        Learn(state, look, (byte)(league?.MaxSkillGranscendenceLevel ?? 0));
        if (look.PetId > 0)
            state.AddPet(new() { DataId = look.PetId, Level = 1, EquipState = 1 });
        return state;
    }

    void Learn(PropertyStorage state, DummyInfoData look, byte transcendence)
    {
        for (var slot = 0; slot < look.SkillList.Count; slot++)
        {
            var id = look.SkillList[slot];
            if (id <= 0 || world.Data.GetSkillTranscendenceData(id, transcendence) is not { } skill)
                continue;
            state.AddSkill(new()
            {
                Type = (byte)CreatureType.KNIGHT,
                DataId = id,
                Count = 1,
                Level = (short)skill.MaxEnhancementLevel,
                TranscendenceLevel = transcendence,
            });
            state.UpdateActionSkillDeckSlot(0, slot, (short)id);
        }
    }
}
