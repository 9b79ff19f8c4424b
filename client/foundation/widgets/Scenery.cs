namespace Kestrune;

/// <summary>A landscape as a background. The sky fills the rectangle; the other layers keep their proportions and stand at the bottom.</summary>
public sealed class LandView : Graphic
{
    const float LandWidth = 1080;
    const float LandHeight = 460;

    static readonly string[] Layers = ["sky", "far", "mid", "near"];

    Sprite?[] layers = [];

    /// <summary>"snow", or "Map/snow" as the tables name it.</summary>
    public string Land
    {
        get;
        set
        {
            var land = LastWord(value);
            if (field != land)
                (field, layers) = (land, []);
        }
    } = "meadow";

    /// <summary>1 is the size in which heroes are 200 high.</summary>
    public float Zoom { get; set; } = 1;

    /// <summary>How much of the landscape is cut off on the left, in its own units.</summary>
    public float From { get; set; }

    /// <summary>How much of the ground is cut off below.</summary>
    public float Sunk { get; set; } = 30;

    internal static string LastWord(string? path) => path?[(path.LastIndexOf('/') + 1)..] ?? "";

    public override void Draw(in Brush brush)
    {
        if (layers.Length == 0)
            layers = [.. Layers.Select(name => Game.Pictures.Find("Land", $"{Land}_{name}"))];

        var box = Rect.Box;
        brush.Draw(DrawKind.Clip, Node.World, box, Color.White);
        brush.Draw(DrawKind.Sprite, Node.World, box, Color * Tint).Sprite = layers[0];
        for (var i = 1; i < layers.Length; i++)
        {
            if (layers[i] is not { } layer)
                continue;

            // Repetitions overlap by a pixel, or a line of sky would show between them.
            for (var x = -From % LandWidth; x * Zoom < box.Z; x += LandWidth - 1)
            {
                var place = Matrix3x2.CreateScale(Zoom) *
                    Matrix3x2.CreateTranslation(box.X + x * Zoom, box.Y + (LandHeight - Sunk) * Zoom) * Node.World;
                brush.Draw(DrawKind.Sprite, place, layer.Box, Color * Tint).Sprite = layer;
            }
        }

        brush.List.Add(DrawKind.EndClip, default, default, Color.White);
    }
}

/// <summary>An animated monster that faces left. Its look is the name of its picture in "UI_Boss", such as "golem_boss_1".</summary>
public sealed class MonsterView : Component
{
    RigView? figure;

    public string Look
    {
        get;
        set
        {
            if (field == value)
                return;

            field = value;
            Show();
        }
    } = "";

    public string Clip
    {
        get;
        set
        {
            field = value;
            Show();
        }
    } = "Idle";

    public static string LookOf(int creature) => LandView.LastWord(DataGame.Instance.CommonData.GetCreature(creature).Prefab);

    protected override void Created()
    {
        figure = Get<RigView>()!;
        Show();
    }

    void Show()
    {
        if (figure == null || Look == "")
            return;

        (figure.File, figure.Atlas) = (Look[..Look.IndexOf('_')], "Monster");
        figure.Wear(Look);
        figure.Play(Clip, loop: true);
    }
}
