using Engine;
using Engine.Objects;
using GameStruct;
using Kestrune;
using Tests.Server;

namespace Tests.Client;

/// <summary>The player's rules with the real tables, without server and screens, for an account that can afford everything.</summary>
public class RichPlayer : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("rich").FullName;

    // Some rules read the state of the battle, so there must be one, but it does not run.
    public RichPlayer() : this(new() { Content = "", Assets = "" }) => Managers.Add(new Battle { Enabled = false });

    protected RichPlayer(GameSetup setup)
    {
        GameStatics.Reset();
        Game.Start(setup with { Data = folder, Clock = Clock, Strict = true, Log = Log.Add });
        var managers = Managers = Game.Scenes.Make("Rules").AddNode("Managers");
        managers.Add<ResourceManager>();
        managers.Add<ObjectPool>();
        managers.Add<DataGame>();
        managers.Add<DataText>();
        managers.Add<DataServer>();
        managers.Add<ContentsNotification>();
        managers.Add<ClientLogging>();
        managers.Add<NetworkManager>();
        managers.Add<BinaryLog>();
        managers.Add<DataPlay>();
        managers.Add<Guild>();
        managers.Add<Player>();
        Game.Step();
        foreach (var type in CommonData.ReadOrder.Where(static type => type > CommonDataType.TEXT_REF_HELP))
        {
            using var table = File.OpenRead(Path.Combine(SourceTree.Root, "content", "tables", CommonData.NameOf(type) + ".xml"));
            Data.ReaderOf(type)(table, false);
        }
    }

    public static Player Player => Player.Instance;
    public static PropertyStorage Storage => Player.Storage;
    public static CommonData Data => DataGame.Instance.CommonData;

    protected Node Managers { get; }
    internal MovedClock Clock { get; } = new();
    public List<string> Log { get; } = [];

    /// <summary>Starts with a new account that has a hero of level 1, a high stage and plenty of money.</summary>
    public void Begin(int stage = 300, long diamonds = 1_000_000)
    {
        var account = new PropertyStorage(true);
        account.SetProperty(new() { UserNo = 7, UserName = "Rowan", Gold = 1e15, Diamond = diamonds, CurrentStageNo = stage, MaxStageNo = stage });
        account.AddHero(CreatureType.KNIGHT,
            new() { Type = (byte)CreatureType.KNIGHT, DataId = 1, Level = 1, TranscendenceLevel = 1, EquipState = 1 });
        account.AddHeroStatus(new() { DataId = (byte)CreatureType.KNIGHT });
        account.AddActionSkillDeck(new());
        for (var id = 1; Data.GetGroceryData(id) != null; id++)
            account.AddItem(new() { ItemType = ItemType.GROCERY, ItemId = id, Count = 10_000 });
        Begin(account);
    }

    /// <summary>Starts with the given account, at noon on a Monday.</summary>
    protected void Begin(PropertyStorage account)
    {
        GameUtil.Seed(1);
        Clock.Now = new(2026, 5, 4, 12, 0, 0, TimeSpan.Zero);
        DataServer.Instance.SetServerTime(Clock.Now.DateTime);
        DataGame.Instance.ClientStoredData.Init();
        Player.ResetContentsLock();
        foreach (var section in BinaryLog.Sections())
            Storage.SetSection(section, account.GetSection(section));
        Player.initContentQuota();
        Player.updateAbilityOption();
        KeptRequests.Forget();
        ContentsNotification.Instance.Follow(Storage);
        foreach (var room in Enum.GetValues<ChatType>())
            Player.ClearChatList(room);
    }

    public void Dispose()
    {
        GC.SuppressFinalize(this);
        Game.End();
        Directory.Delete(folder, recursive: true);
    }
}
