using GameStruct;
using Server.Store;

namespace Server.Rules;

/// <summary>Somebody who is connected: their account after the login, and what they are to be told.</summary>
sealed class Player
{
    List<Message> outbox = [];
    Account? account;

    /// <summary>Fails before the login, and with it the request.</summary>
    public Account Account
    {
        get => account ?? throw new InvalidDataException("a request that needs an account came before the login");
        set => account = value;
    }

    public bool IsLoggedIn => account != null;

    /// <summary>The account that the client remembers, whether it exists here or not.</summary>
    public string? RememberedId { get; set; }

    /// <summary>The login has told that the server's copy wins; the next synchronisation comes from that copy.</summary>
    public bool HasForcedCopy { get; set; }
    public (long Opponent, DateTime Began) Duel { get; set; }

    /// <summary>The connection ends when the outbox has been sent.</summary>
    public bool IsDismissed { get; set; }

    public void LogOut() => account = null;

    public void Send<T>(T body) where T : struct => Send(new Message(MessageTypes.IdOf(typeof(T)), body));
    public void Send(PROTOCOL id) => Send(new Message(id, null));
    public void Send(Message message) => outbox.Add(message);

    /// <summary>The body of what is to be told under an id.</summary>
    public object? Told(PROTOCOL id) => outbox.FindLast(message => message.Id == id).Body;

    /// <summary>How much there is to tell.</summary>
    public int Waiting => outbox.Count;

    /// <summary>Drops what came after: it did not happen.</summary>
    public void Unsay(int waiting) => outbox.RemoveRange(waiting, outbox.Count - waiting);

    public List<Message> TakeOutbox()
    {
        var messages = outbox;
        outbox = [];
        return messages;
    }
}
