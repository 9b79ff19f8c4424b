namespace Kestrune;

/// <summary>Creates the object pools that the game scene needs at its start.</summary>
public sealed partial class DataPlay
{
    static readonly (int Count, string Labels)[] Pools =
    [
        (20, "SoundObject"),
        (10, "TextNotify DamageNotify"),
        (20, "CriticalDamageNotify"),
        (10, "DamageHurtNotify SkillDamageNotify HealNotify CriticalEffect SpriteNotify TextNotify TextNotify"),
        (10, "Items/Equipment Items/Diamond UIEffect/BalloonPopExplosion"),
        (20, "UIEffect/MagicCircleBlastYellow"),
        (30, "UIEffect/MagicEnchantRed UIEffect/MagicEnchantYellow UIEffect/MagicEnchantBlue"),
        (10, "UIEffect/MagicEnchantGreen UIEffect/MagicPillarBlastBlue UIEffect/MagicPillarBlastYellow ItemFrame2"),
        (100, "ItemFrame2_Gray ItemFrame2_Green ItemFrame2_Blue ItemFrame2_Orange ItemFrame2_Purple ItemFrame2_Yellow"),
        (10, "SkillHitEffect/SwordHitMagicBlue SkillHitEffect/SwordHitMagicYellow SkillHitEffect/SwordHitMagicRed"),
        (100, "Skill/fx2_splatter_red"),
        (4, "Skill/summoner_smite Skill/summoner_speed_up Skill/summoner_attack_up Skill/summoner_heal Skill/summoner_ignite"),
        (4, "Skill/summoner_distortion Skill/summoner_attack_down Skill/summoner_divine_arrow Skill/summoner_glacier"),
        (4, "Skill/summoner_damage_bounce Skill/summoner_greatsword Skill/summoner_poison_bomb Skill/summoner_buff_cancel"),
        (4, "Skill/summoner_treatment Skill/summoner_purification Skill/summoner_ground_shockwave Skill/summoner_flame"),
        (4, "Skill/summoner_eletric_shock Skill/summoner_ice_dragon Skill/summoner_reflect Skill/summoner_fire_sword"),
        (4, "Skill/summoner_shock Skill/summoner_giants_strike Skill/blood_magic_cast"),
        (4, "Hit/summoner_invincible Hit/summoner_vertigo Hit/summoner_poison_hit"),
        (20, "Effect/fx_teleport ActiveSkill/MagicSoftExplosionBlue"),
        (4, "Creature/DEvid_AlterEgo Monster/RaidBoss_AlterEgo Arrow/Fireball"),
        (2, "Hero/Hero_New Pet/DragonGold Pet/WispFire Pet/DragonRed Pet/DragonSilver Pet/DragonBlack Pet/DragonBlue Pet/DragonGreen"),
        (2, "Pet/WispWind Pet/WispEarth Pet/DragonBronze Pet/WispWater Pet/DragonNight"),
        (1, "Enemy/BlackDragon"),
    ];

    int createPoolCount;

    public bool IsCreatePool { get; private set; }

    /// <summary>0 to 1, for the loading scene.</summary>
    public float CreatePoolProgress { get; private set; }

    public void CreateObjectPool()
    {
        if (IsCreatePool)
            return;

        (string Label, int Count)[] wanted = [.. Pools.SelectMany(static pool => pool.Labels.Split(' ').Select(label => (label, pool.Count)))];
        foreach (var (label, count) in wanted)
        {
            ObjectPool.Instance.CreatePool(label, count, () =>
            {
                CreatePoolProgress = ++createPoolCount / (float)wanted.Length;
                IsCreatePool = createPoolCount >= wanted.Length;
            });
        }
    }
}
