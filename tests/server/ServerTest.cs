using GameStruct;
using Server.Rules;
using Server.Store;
using Tests.Model.Tables;

namespace Tests.Server;

/// <summary>For tests of the server's rules without a network: a test passes in messages, reads the answers and moves the clock.</summary>
public abstract class ServerTest : IDisposable
{
    static readonly (string, string[])[] Rules =
    [
        ("rule_server", ["id_alias=CHANGE_NICKNAME_COST value=100", "id_alias=TOWER_REWARD_UNIT value=10"]),
        ("insult", ["insult=rude"]),
    ];

    private protected readonly Database database = new(":memory:");

    protected ServerTest(params (string Table, string[] Rows)[] tables)
    {
        foreach (var (table, rows) in Rules.Concat(tables))
            File.WriteAllText(Path.Combine(Folder, table + ".xml"), Table.Xml(rows));
        Game = new(database, new(Folder), Clock, new(1));
    }

    protected string Folder { get; } = Directory.CreateTempSubdirectory("server").FullName;
    private protected MovedClock Clock { get; } = new();
    private protected Game Game { get; }
    private protected World World => Game.World;

    public virtual void Dispose()
    {
        database.Dispose();
        Directory.Delete(Folder, recursive: true);
        GC.SuppressFinalize(this);
    }

    private protected List<object> Ask(Player player, object request)
    {
        Game.Handle(player, request);
        return [.. player.TakeOutbox().Select(static message => message.Body ?? message.Id)];
    }

    private protected T Ask<T>(Player player, object request) => Assert.Single(Ask(player, request).OfType<T>());

    /// <summary>The only message of this type in the player's outbox, which is emptied.</summary>
    private protected static T Told<T>(Player player) => Assert.Single(player.TakeOutbox().Select(static message => message.Body).OfType<T>());

    private protected string Register(string name = "")
    {
        var request = new CreateUserReqPacket { Name = name, MarketType = MarketType.MARKET_ANDROID, CountryCode = "CH" };
        return Ask<CreateUserSuccessResPacket>(new(), request).Guid;
    }

    private protected Player Login(string id)
    {
        var player = new Player();
        Ask<ConnectSuccessResPacket>(player, new ConnectReqPacket { Guid = id, Language = Language.ENGLISH });
        return player;
    }

    private protected Player Join(string name = "") => Login(Register(name));
}
