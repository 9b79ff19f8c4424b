using System.Reflection;
using GameStruct;
using Microsoft.Data.Sqlite;

namespace Server.Rules;

/// <summary>
/// Finds the rule for a request: the method of a rule class that takes a player and the request's body. The method answers through the
/// player and returns <see cref="PACKET_RESULT.SUCCESS"/>, or returns why it refuses and has changed nothing.
/// </summary>
sealed class Requests
{
    readonly Dictionary<Type, (object Rules, MethodInfo Method)> rules = [];
    readonly Dictionary<PROTOCOL, PACKET_RESULT> forced = [];
    readonly World world;

    public Requests(World world, params object[] classes)
    {
        this.world = world;
        foreach (var owner in classes)
        {
            foreach (var method in owner.GetType().GetMethods())
            {
                var parameters = method.GetParameters().Select(static parameter => parameter.ParameterType).ToArray();
                if (parameters is [var player, var body] && player == typeof(Player) && body.IsDefined(typeof(MessageAttribute)))
                    rules.Add(body, (owner, method));
            }
        }
    }

    /// <summary>Refuses the next request of a kind, whoever sends it.</summary>
    public void RefuseNext(PROTOCOL request, PACKET_RESULT result) => forced[request] = result;

    /// <summary>What it changes is stored whole before anyone is told, or not at all.</summary>
    public PACKET_RESULT Handle(Player player, object body)
    {
        if (world.IsSilent)
            return PACKET_RESULT.SUCCESS;

        var id = MessageTypes.IdOf(body.GetType());
        if (!forced.Remove(id, out var result))
            result = rules.TryGetValue(body.GetType(), out var rule) ? Run(rule.Rules, rule.Method, player, body) : PACKET_RESULT.ERROR;
        if (result != PACKET_RESULT.SUCCESS && Messages.Refusal(id, result) is { } refusal)
            player.Send(refusal);
        return result;
    }

    // A disk that takes nothing is no reason to throw anybody out.
    PACKET_RESULT Run(object owner, MethodInfo method, Player player, object body)
    {
        var waiting = player.Waiting;
        try
        {
            return world.Whole(() => (PACKET_RESULT)method.Invoke(owner, BindingFlags.DoNotWrapExceptions, null, [player, body], null)!);
        }
        catch (SqliteException e)
        {
            Console.WriteLine(e.Message);
            player.Unsay(waiting);
            return PACKET_RESULT.DB_ERROR;
        }
    }
}
