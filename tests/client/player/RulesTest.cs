using GameStruct;
using Kestrune;
using Ostrel;
using Tests.Engine;

namespace Tests.Client;

/// <summary>For tests of the player's rules. All tests of a class share one <see cref="RichPlayer"/>, which gets a new account for each.</summary>
public abstract class RulesTest : GameTest, IClassFixture<RichPlayer>
{
    protected static Player Player => RichPlayer.Player;
    protected static PropertyStorage Storage => RichPlayer.Storage;
    protected static CommonData Data => RichPlayer.Data;

    /// <summary>A message as it comes from the server.</summary>
    protected static CPacket Packet(PROTOCOL id, object? body)
    {
        var sent = MessageBodies.Write(id, body);
        sent.record_size();
        return new(sent.buffer, null);
    }
}
