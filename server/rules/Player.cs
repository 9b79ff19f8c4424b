using GameStruct;
using Server.Store;

namespace Server.Rules;

/// <summary>A connected client: its account after the login, and the messages that wait to be sent to it.</summary>
sealed class Player
{
    List<Message> outbox = [];
    Account? account;

    /// <summary>Throws before the login, and the request fails.</summary>
    public Account Account
    {
        get => account ?? throw new InvalidDataException("this request needs a login first");
        set => account = value;
    }

    public bool IsLoggedIn => account != null;

    /// <summary>The secret account id that the client remembers. The account may not exist on this server.</summary>
    public string? RememberedId { get; set; }

    /// <summary>True if the client had to load the server's copy at the login. The next synchronisation resets <c>ForceSync</c>.</summary>
    public bool HasForcedCopy { get; set; }
    public (long Opponent, DateTime Began) Duel { get; set; }

    /// <summary>True to close the connection once the outbox has been sent.</summary>
    public bool IsDismissed { get; set; }

    /// <summary>True if nothing has come from the client for longer than its heartbeats allow: the connection is probably broken.</summary>
    public bool IsSilent { get; set; }

    public void LogOut() => account = null;

    public void Send<T>(T body) where T : struct => Send(new Message(MessageTypes.IdOf(typeof(T)), body));
    public void Send(PROTOCOL id) => Send(new Message(id, null));
    public void Send(Message message) => outbox.Add(message);

    /// <summary>The body of the latest waiting message with this id.</summary>
    public object? Told(PROTOCOL id) => outbox.FindLast(message => message.Id == id).Body;

    /// <summary>The number of waiting messages.</summary>
    public int Waiting => outbox.Count;

    /// <summary>Removes all but the first <paramref name="waiting"/> messages, as the request that added the others has failed.</summary>
    public void Unsay(int waiting) => outbox.RemoveRange(waiting, outbox.Count - waiting);

    public List<Message> TakeOutbox()
    {
        var messages = outbox;
        outbox = [];
        return messages;
    }
}
