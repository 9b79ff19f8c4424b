using System.Reflection;

namespace Tests;

/// <summary>The root folder of the source tree, where tests and benches find the game's content.</summary>
static class SourceTree
{
    public static readonly string Root = Path.GetFullPath(typeof(SourceTree).Assembly
        .GetCustomAttributes<AssemblyMetadataAttribute>().Single(static item => item.Key == "Root").Value!);
}
