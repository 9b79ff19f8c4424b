using System.Globalization;
using System.Reflection;
using Server.Store;

namespace Server.Rules;

/// <summary>Makes a method a console command. Its name is the first word of the line, its parameters are the words that follow.</summary>
[AttributeUsage(AttributeTargets.Method)]
sealed class CommandAttribute(string help) : Attribute
{
    public string Help => help;
}

/// <summary>Runs lines of text as commands and returns their output.</summary>
sealed class Commands
{
    readonly SortedDictionary<string, (object Owner, MethodInfo Method)> commands = new(StringComparer.OrdinalIgnoreCase);
    readonly Accounts accounts;

    public Commands(Accounts accounts, params object[] owners)
    {
        this.accounts = accounts;
        foreach (var owner in owners)
        {
            foreach (var method in owner.GetType().GetMethods().Where(static method => method.IsDefined(typeof(CommandAttribute))))
                commands.Add(method.Name, (owner, method));
        }
    }

    public string Run(string line)
    {
        var words = line.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        if (words.Length == 0)
            return "";
        if (!commands.TryGetValue(words[0], out var command))
            return string.Join('\n', commands.Values.Select(static known => Usage(known.Method)));

        var parameters = command.Method.GetParameters();
        if (words.Length <= parameters.Length)
            return Usage(command.Method);
        // The last parameter takes all remaining words, for instance a title.
        var given = words[1..(parameters.Length + 1)];
        if (given.Length > 0)
            given[^1] = string.Join(' ', words[parameters.Length..]);
        try
        {
            var arguments = parameters.Select((parameter, i) => Read(parameter.ParameterType, given[i])).ToArray();
            return command.Method.Invoke(command.Owner, BindingFlags.DoNotWrapExceptions, null, arguments, null) as string ?? "done";
        }
        catch (Exception e) when (e is FormatException or ArgumentException or OverflowException)
        {
            return $"{e.Message}\n{Usage(command.Method)}";
        }
    }

    static string Usage(MethodInfo method)
    {
        var words = method.GetParameters().Select(static parameter => parameter.Name!.ToUpperInvariant()).Prepend(method.Name.ToLowerInvariant());
        return $"{string.Join(' ', words),-38} {method.GetCustomAttribute<CommandAttribute>()!.Help}";
    }

    object Read(Type type, string word)
    {
        if (type.IsEnum)
            return Enum.Parse(type, word, ignoreCase: true);
        if (type != typeof(Account))
            return Convert.ChangeType(word, type, CultureInfo.InvariantCulture);
        var userNo = accounts.FindByName(word) ?? (long.TryParse(word, CultureInfo.InvariantCulture, out var number) ? number : 0);
        return accounts.Find(userNo) ?? throw new FormatException($"there is no player with the name or number {word}");
    }
}
