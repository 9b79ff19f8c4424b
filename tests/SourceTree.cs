using System.Reflection;

namespace Tests;

/// <summary>The folder of the whole project: tests and benches read the game's content where it was written.</summary>
static class SourceTree
{
    public static readonly string Root = Path.GetFullPath(typeof(SourceTree).Assembly
        .GetCustomAttributes<AssemblyMetadataAttribute>().Single(static item => item.Key == "Root").Value!);
}
