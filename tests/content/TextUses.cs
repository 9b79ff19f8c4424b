using System.Text.RegularExpressions;
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.CSharp;
using Microsoft.CodeAnalysis.CSharp.Syntax;

namespace Tests.Content;

/// <summary>A text that the client's code asks for.</summary>
/// <param name="Alias">The text's name, with a * for a part that is only known at run time.</param>
/// <param name="Values">The number of values that it is given; null if the call does not show it.</param>
/// <param name="MayLack">Whether the text may be missing, because only some members of the enum have one.</param>
sealed record TextUse(string Alias, int? Values, string Place, bool MayLack);

/// <summary>Finds the text names in the client's code. It compiles the code, because a name may contain the members of an enum.</summary>
static partial class TextUses
{
    /// <summary>The beginnings of names that exist only for some members of their enum.</summary>
    static readonly string[] Partly = ["$\"TEXT_{board.Type}", "$\"TEXT_CLASS_{", "$\"TEXT_VIP_BENEFTIS_{", "$\"TEXT_NOTIFICATION_{"];

    /// <param name="known">The names of all texts, to recognise those without the usual prefix.</param>
    public static List<TextUse> Read(IReadOnlySet<string> known)
    {
        var options = new CSharpParseOptions(LanguageVersion.Preview);
        var built = new DirectoryInfo(AppContext.BaseDirectory);
        var usings = Directory.GetFiles(Path.Combine(built.Parent!.Parent!.Parent!.FullName, "obj", "Client", built.Name), "*.GlobalUsings.g.cs");
        var files = Directory.GetFiles(Path.Combine(SourceTree.Root, "client"), "*.cs", SearchOption.AllDirectories);
        var trees = files.Concat(usings).AsParallel().Select(file => CSharpSyntaxTree.ParseText(File.ReadAllText(file), options, file)).ToList();
        var libraries = ((string)AppContext.GetData("TRUSTED_PLATFORM_ASSEMBLIES")!).Split(Path.PathSeparator)
            .Where(static file => Path.GetFileName(file) != "Client.dll").Select(static file => MetadataReference.CreateFromFile(file));
        var code = CSharpCompilation.Create("Client", trees, libraries, new(OutputKind.DynamicallyLinkedLibrary));
        return [.. trees.AsParallel().SelectMany(tree => In(tree, code, known))];
    }

    static IEnumerable<TextUse> In(SyntaxTree tree, CSharpCompilation code, IReadOnlySet<string> known) =>
        from name in tree.GetRoot().DescendantNodes().OfType<ExpressionSyntax>()
        where name switch
        {
            LiteralExpressionSyntax literal => Alias().IsMatch(literal.Token.ValueText) || known.Contains(literal.Token.ValueText),
            InterpolatedStringExpressionSyntax { Contents: [InterpolatedStringTextSyntax start, ..] } => Alias().IsMatch(start.TextToken.ValueText),
            _ => false,
        }
        let model = code.GetSemanticModel(tree)
        let values = ValuesOf(name, model)
        from alias in Names(name, model)
        select new TextUse(alias, values, $"{tree.FilePath}({tree.GetLineSpan(name.Span).StartLinePosition.Line + 1})",
            Partly.Any(name.ToString().StartsWith));

    static IEnumerable<string> Names(ExpressionSyntax name, SemanticModel model)
    {
        if (name is LiteralExpressionSyntax literal)
            return [literal.Token.ValueText + (name.Parent is BinaryExpressionSyntax sum && sum.Left == name ? "*" : "")];

        IEnumerable<string> names = [""];
        foreach (var part in ((InterpolatedStringExpressionSyntax)name).Contents)
        {
            names = part is InterpolationSyntax hole
                ? names.SelectMany(_ => Ends(model.GetTypeInfo(hole.Expression).Type!, hole.FormatClause != null), static (start, end) => start + end)
                : names.Select(start => start + ((InterpolatedStringTextSyntax)part).TextToken.ValueText);
        }

        return names;
    }

    // Members that mark the end or no value have no text.
    static IEnumerable<string> Ends(ITypeSymbol type, bool asNumber) => type.TypeKind == TypeKind.Enum
        ? from member in type.GetMembers().OfType<IFieldSymbol>()
          where member.HasConstantValue && !member.Name.EndsWith("_End", StringComparison.Ordinal) &&
              member.Name is not ("NONE" or "INVALID" or "MAX")
          select asNumber ? $"{member.ConstantValue}" : member.Name
        : ["*"];

    static int? ValuesOf(ExpressionSyntax name, SemanticModel model)
    {
        SyntaxNode choice = name;
        while (choice.Parent is ConditionalExpressionSyntax or ParenthesizedExpressionSyntax or SwitchExpressionArmSyntax or SwitchExpressionSyntax)
            choice = choice.Parent;
        if (choice.Parent is not ArgumentSyntax argument ||
            argument.Parent is not ArgumentListSyntax { Arguments: var given, Parent: InvocationExpressionSyntax call })
            return null;

        var next = given.IndexOf(argument) + 1;
        var taken = (model.GetSymbolInfo(call).Symbol as IMethodSymbol)?.Parameters.ElementAtOrDefault(next);
        var takesValues = taken is { IsParams: true, Type: IArrayTypeSymbol { ElementType.SpecialType: SpecialType.System_Object } };
        var isArray = given.Count == next + 1 && model.GetTypeInfo(given[next].Expression).Type is IArrayTypeSymbol;
        return takesValues && !isArray ? given.Count - next : null;
    }

    [GeneratedRegex("^(UI_|CODE_)?TEXT_")]
    private static partial Regex Alias();
}
