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

    /// <summary>Refuses the next request of this kind, from any player.</summary>
    public void RefuseNext(PROTOCOL request, PACKET_RESULT result) => forced[request] = result;

    /// <summary>Carries out a request in one transaction. Answers are sent only after everything is stored.</summary>
    /// <param name="number">Identifies a request that may arrive twice: the second time, only the stored answer is sent. 0 for most requests.</param>
    public PACKET_RESULT Handle(Player player, object body, int number)
    {
        if (world.IsSilent)
            return PACKET_RESULT.SUCCESS;

        var id = MessageTypes.IdOf(body.GetType());
        var isKnown = rules.TryGetValue(body.GetType(), out var rule);
        if (!forced.Remove(id, out var result))
            result = isKnown ? Run(player, number == 0 ? CarryOut : () => Once(player, id, number, CarryOut)) : PACKET_RESULT.ERROR;
        if (result != PACKET_RESULT.SUCCESS && Messages.Refusal(id, result) is { } refusal)
            player.Send(refusal);
        return result;

        PACKET_RESULT CarryOut() => (PACKET_RESULT)rule.Method.Invoke(rule.Rules, BindingFlags.DoNotWrapExceptions, null, [player, body], null)!;
    }

    // A database error refuses the request, but does not close the connection.
    PACKET_RESULT Run(Player player, Func<PACKET_RESULT> rule)
    {
        var waiting = player.Waiting;
        try
        {
            return world.Whole(rule);
        }
        catch (SqliteException e)
        {
            Console.Error.WriteLine(e.Message);
            player.Unsay(waiting);
            return PACKET_RESULT.DB_ERROR;
        }
    }

    PACKET_RESULT Once(Player player, PROTOCOL id, int number, Func<PACKET_RESULT> rule)
    {
        var userNo = player.Account.UserNo;
        if (world.Answers.Find(userNo, id, number) is { } answer)
        {
            player.Send(answer);
            return PACKET_RESULT.SUCCESS;
        }

        var result = rule();
        if (result == PACKET_RESULT.SUCCESS)
            world.Answers.Keep(userNo, id, number, player.Told(id + 1));
        return result;
    }
}
