using Engine;
using Engine.Drawing;
using Engine.Objects;
using GameStruct;
using Kestrune;
using Ostrel;

namespace Tests.Client;

/// <summary>The battle field alone: no server, no screens, and as many fights a second as the machine can do.</summary>
public sealed class BattleGround : RichPlayer
{
    public BattleGround() : this(1)
    {
    }

    internal BattleGround(int seed) : base(new()
    {
        Seed = seed,
        Content = Path.Combine(SourceTree.Root, "content"),
        Assets = Path.Combine(SourceTree.Root, "artifacts", "assets"),
        Code = [ClientGame.Code],
    })
    {
    }

    Node? field;

    public static Battle Battle => Battle.Instance;

    /// <summary>A new hero on the field, who has reached a stage.</summary>
    public void Enter(int stage, int seed = 1)
    {
        Begin(stage);
        Storage.UpdateCurrentLeague(1);
        Open(seed);
    }

    /// <summary>As whoever the account belongs to.</summary>
    public void Enter(PropertyStorage account, int seed)
    {
        Begin(account);
        Open(seed);
    }

    void Open(int seed)
    {
        Leave();
        if (SoundManager.Instance == null)
        {
            Managers.Add<SoundManager>();
            Managers.Add<DataPlay>();
        }

        DialoguePopup.WasSeen = true;
        foreach (var skill in Data.GetSkillDatas(CreatureType.KNIGHT)!.Values.Select(static group => group[0]))
        {
            // What was on the last field has gone with it.
            foreach (var label in new[] { skill.PrefabName, skill.HitPrefabName, "Creature/DEvid_AlterEgo", "Arrow/Fireball" }.Where(static label => label != ""))
                ObjectPool.Instance.CreatePool(label, 10);
        }

        Run(() => ObjectPool.Instance.GetPoolCount("Creature/DEvid_AlterEgo") >= 10, 5);
        GameUtil.Seed(seed);
        field = Managers.AddChild("Field");
        field.Add<Layer>();
        Game.Layouts.Make("battle/Battle", field);
    }

    /// <summary>Makes the hero as strong as a test needs.</summary>
    public static void Arm(int damageLevel, int hpLevel)
    {
        Storage.AddHeroAbility(new() { DataId = (byte)CreatureType.KNIGHT, AbilityType = (byte)AbilityType.DAMAGE, AbilityValue = damageLevel });
        Storage.AddHeroAbility(new() { DataId = (byte)CreatureType.KNIGHT, AbilityType = (byte)AbilityType.HP, AbilityValue = hpLevel });
    }

    /// <summary>A message of a server that is not there.</summary>
    public static void Answer(PROTOCOL id, object? body = null)
    {
        var packet = MessageBodies.Write(id, body);
        packet.record_size();
        new ProcessPacket().on_recv(new(null!, packet.buffer));
    }

    /// <summary>Somebody worth a fight.</summary>
    public static RequestLeagueBattleSuccessResPacket Rival(int stage)
    {
        var rival = new PropertyStorage(true) { UserProp = new() { UserNo = 8, UserId = "", UserName = "Wren", CountryCode = "CH", MaxStageNo = stage } };
        rival.AddActionSkillDeck(new());
        rival.AddHero(CreatureType.KNIGHT, new() { Type = (byte)CreatureType.KNIGHT, DataId = 1, Level = 1, TranscendenceLevel = 1, EquipState = 1 });
        return new() { TargetPropertyStorage = rival };
    }

    /// <summary>The seconds until something happens; -1 if it does not.</summary>
    public static float Run(Func<bool> happens, float seconds)
    {
        for (var frame = 0; frame < seconds * 60; frame++)
        {
            if (happens())
                return frame / 60f;

            Game.Step();
        }

        return -1;
    }

    public void Leave() => field?.Destroy();
}
