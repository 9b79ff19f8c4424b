namespace Kestrune;

/// <summary>Shows the text of an alias, in the language that is set when the node first appears.</summary>
public sealed class UIText : Component
{
    public string alias = "";

    protected override void FirstFrame() => Get<Text>()!.Value = DataText.Instance.GetText(alias);
}

/// <summary>Like <see cref="UIText"/>, but keeps the text of the layout if there is no alias.</summary>
public sealed class UITextMesh : Component
{
    public string alias = "";

    protected override void FirstFrame()
    {
        if (alias != "" && Get<Text>() is { } text)
            text.Value = DataText.Instance.GetText(alias);
    }
}

/// <summary>A size for each language, in the order of <see cref="Language"/>; 0 leaves it as designed.</summary>
public sealed class UITextMeshSize : Component
{
    public int[] Size = [];

    protected override void FirstFrame()
    {
        if (Size.Length == 0)
            return;

        var language = Math.Max(0, (int)DataGame.Instance.ClientStoredData.Language);
        if (Size[Math.Min(language, Size.Length - 1)] is > 0 and var size)
            Get<Text>()!.Size = size;
    }
}

public sealed class UITextSize : Component
{
    public int Size;

    protected override void FirstFrame() => Get<Text>()!.Size = Size;
}
