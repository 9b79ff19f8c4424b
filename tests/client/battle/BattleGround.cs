using Engine;
using Engine.Drawing;
using Engine.Objects;
using GameStruct;
using Kestrune;
using Ostrel;

namespace Tests.Client;

/// <summary>The battle alone, without server and screens, as fast as the machine can run it.</summary>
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

    /// <summary>Starts the battle with a new account that has reached this stage.</summary>
    public void Enter(int stage, int seed = 1)
    {
        Begin(stage);
        Storage.UpdateCurrentLeague(1);
        Open(seed);
    }

    /// <summary>Starts the battle with the given account.</summary>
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
            // Pooled objects in use were destroyed with the last battlefield, so the pools are filled again.
            string[] labels = [skill.PrefabName, skill.HitPrefabName, "Creature/DEvid_AlterEgo", "Monster/RaidBoss_AlterEgo", "Arrow/Fireball"];
            foreach (var label in labels.Where(static label => label != ""))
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

    /// <summary>Handles a message as if a server had sent it.</summary>
    public static void Answer(PROTOCOL id, object? body = null)
    {
        var packet = MessageBodies.Write(id, body);
        packet.record_size();
        new ProcessPacket().on_recv(new(packet.buffer, null));
    }

    public static void Learn(int skill) =>
        Storage.AddSkill(new() { Type = (byte)CreatureType.KNIGHT, DataId = skill, Count = 1, Level = 1, TranscendenceLevel = 1 });

    /// <summary>The server's answer with an opponent who has reached this stage.</summary>
    public static RequestLeagueBattleSuccessResPacket Rival(int stage)
    {
        var user = new UserProperty { UserNo = 8, UserId = "", UserName = "Wren", CountryCode = "CH", MaxStageNo = stage };
        var rival = new PropertyStorage(true) { UserProp = user };
        rival.AddActionSkillDeck(new());
        rival.AddHero(CreatureType.KNIGHT, new() { Type = (byte)CreatureType.KNIGHT, DataId = 1, Level = 1, TranscendenceLevel = 1, EquipState = 1 });
        return new() { TargetPropertyStorage = rival };
    }

    /// <summary>Runs frames until a condition holds. Returns the seconds that this took, or -1 if they were not enough.</summary>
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
