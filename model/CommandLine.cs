namespace GameStruct;

/// <summary>Reads a program's switches and their values. The known switches are taken from its usage text.</summary>
public static class CommandLine
{
    /// <summary>Throws if a switch is unknown or has no value.</summary>
    public static Dictionary<string, string> Read(string usage, IReadOnlyList<string> args)
    {
        var known = usage.Split('\n').Select(static line => line.Trim().Split(' ')[0])
            .Where(static word => word.StartsWith("--", StringComparison.Ordinal)).ToHashSet();
        var values = new Dictionary<string, string>();
        for (var i = 0; i < args.Count; i += 2)
        {
            if (!known.Contains(args[i]) || i + 1 == args.Count || args[i + 1] == "")
                throw new FormatException(known.Contains(args[i]) ? $"{args[i]} needs a value" : $"there is no switch {args[i]}");
            values[args[i]] = args[i + 1];
        }

        return values;
    }
}
