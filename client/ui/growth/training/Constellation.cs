namespace Kestrune;

/// <summary>Draws a constellation with the stars won so far. It glows when all of them are golden.</summary>
public sealed class Constellation : Component
{
    static readonly (Color Colour, float Line, float Star) Plain = (Color.Parse("#c8c4f070"), 5, 46), Golden = (Color.Parse("#ffe27a"), 8, 54);

    Vector2[] places = [];

    /// <summary>The numbers of the two stars that each line joins, from 1.</summary>
    (int From, int To)[] lines = [];
    Node glow = null!;
    Node line = null!;
    Node star = null!;
    Image[] joins = [];
    Image[] stars = [];

    /// <param name="classes">The class of each star; null if it has not been won yet.</param>
    public void Show(ItemClass?[] classes)
    {
        EnsureBuilt();
        var isWhole = Array.TrueForAll(classes, static itemClass => itemClass == ItemClass.CLASS_6);
        var look = isWhole ? Golden : Plain;
        glow.ActiveSelf = isWhole;
        foreach (var join in joins)
            (join.Color, join.Rect.Height) = (look.Colour, look.Line);
        for (var i = 0; i < stars.Length; i++)
        {
            (stars[i].Node.ActiveSelf, stars[i].Rect.Size) = (classes[i] != null, new(look.Star));
            stars[i].Sprite = UIGrowthBagua.Star(classes[i] ?? ItemClass.CLASS_1);
        }
    }

    protected override void Built()
    {
        joins = [.. lines.Select(ends => Join(places[ends.From - 1], places[ends.To - 1]))];
        stars = [.. places.Select(place => Copy(star, place))];
    }

    Image Join(Vector2 from, Vector2 to)
    {
        var join = Copy(line, (from + to) / 2);
        join.Rect.Width = Vector2.Distance(from, to);
        join.Node.LocalAngles = new(0, 0, float.RadiansToDegrees(MathF.Atan2(to.Y - from.Y, to.X - from.X)));
        return join;
    }

    static Image Copy(Node original, Vector2 place)
    {
        var copy = Game.Layouts.Copy(original);
        (copy.ActiveSelf, copy.LocalPosition) = (true, new(place, 0));
        return copy.Get<Image>()!;
    }
}
