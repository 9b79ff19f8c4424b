namespace Kestrune;

/// <summary>The accounts that the server gave to bots, in the order in which they came.</summary>
public sealed class StoredDummyData
{
    public List<string> storedUserIdList = [];
}

/// <summary>Tests the server under load: opens a hundred bot connections instead of the game's own.</summary>
public sealed class DummyClientManager : Component
{
    public const int DUMMY_CLIENT_COUNT = 100;
    const string STORED_USER_ID_LIST_KEY = "StoredUserIdList";

    readonly List<DummyClient> dummyClients = [];
    StoredDummyData storedDummyData = new();

    public static DummyClientManager Instance { get; private set; } = null!;

    public void Init()
    {
        Instance = this;
        storedDummyData = Game.Store.Load<StoredDummyData>(STORED_USER_ID_LIST_KEY) ?? new();
        for (var i = 0; i < DUMMY_CLIENT_COUNT; i++)
        {
            var client = new DummyClient(Node, storedDummyData.storedUserIdList.ElementAtOrDefault(i) ?? "", i);
            dummyClients.Add(client);
            client.Connect();
        }
    }

    public void AddNewUserId(string userId)
    {
        storedDummyData.storedUserIdList.Add(userId);
        Game.Store.Save(STORED_USER_ID_LIST_KEY, storedDummyData);
    }

    protected override void Frame()
    {
        foreach (var client in dummyClients)
            client.Behavior();
    }
}
