using SkiaSharp;

namespace Art.Ink;

/// <summary>
/// A picture as a list of shaded shapes, drawn back to front. Painting it draws one thick ink outline round the whole silhouette,
/// then every shape with its own thin line, dropping a soft contact shadow on the shapes behind it.
/// </summary>
public sealed class Sketch
{
    public static readonly Hue Ink = "#2a1a38";

    /// <summary>Where the light comes from; the length is 1.</summary>
    public SKPoint Light { get; init; } = new(-.5f, -.866f);
    /// <summary>Ink outside the silhouette, in units.</summary>
    public float Outline { get; init; } = 2.7f;
    /// <summary>Ink between the shapes, as a share of <see cref="Outline"/>.</summary>
    public float Inner { get; init; } = .62f;

    /// <summary>One step of the picture. <paramref name="Reach"/> is how far its paint goes beyond its shape.</summary>
    readonly record struct Layer(SKPath Shape, float Reach, bool Inked, Action<SKCanvas> Paint);

    readonly List<Layer> layers = [];
    SKPath last = new();
    Hue lastHue = Ink;

    /// <summary>A solid shape of the material <paramref name="finish"/>.</summary>
    public Sketch Fill(SKPath shape, Finish finish, bool contact = true)
    {
        last = shape;
        lastHue = finish.Hue;
        return Add(shape, Outline, true, canvas =>
        {
            if (contact)
                Contact(canvas, shape);
            Shade(canvas, shape, finish);
            if (Outline * Inner == 0)
                return;
            using var line = Pen(finish.Hue.Line, Outline * Inner);
            canvas.DrawPath(shape, line);
        });
    }

    /// <summary>A flat patch of colour lying on the last solid piece and cut off at its edge.</summary>
    public Sketch Mark(SKPath shape, Hue hue, float blur = 0, SKBlendMode mode = SKBlendMode.SrcOver)
    {
        var on = last;
        return Add(on, 0, false, canvas =>
        {
            canvas.Save();
            canvas.ClipPath(on, antialias: true);
            Flat(canvas, shape, hue, blur, mode);
            canvas.Restore();
        });
    }

    /// <summary>An inked line on the last solid piece: a fold, a seam, a crack.</summary>
    public Sketch Line(SKPath line, float width = 0, Hue? hue = null)
    {
        var ink = hue ?? lastHue.Line;
        width = width > 0 ? width : Outline * Inner;
        return Add(line, width / 2, false, canvas =>
        {
            using var pen = Pen(ink, width);
            canvas.DrawPath(line, pen);
        });
    }

    /// <summary>Plain colour without an outline, not clipped to other shapes: eyes, sparks, light.</summary>
    public Sketch Flat(SKPath shape, Hue hue, float blur = 0, SKBlendMode mode = SKBlendMode.SrcOver) =>
        Add(shape, blur * 3, false, canvas => Flat(canvas, shape, hue, blur, mode));

    /// <summary>Another sketch as part of this one, so that one outline goes round both.</summary>
    public Sketch Put(Sketch part, SKMatrix at)
    {
        foreach (var step in part.layers)
            Add(step.Shape.By(at), step.Reach, step.Inked, canvas =>
            {
                canvas.Save();
                canvas.Concat(in at);
                step.Paint(canvas);
                canvas.Restore();
            });
        return this;
    }

    public Sketch Put(Sketch part, float x = 0, float y = 0, float size = 1) =>
        Put(part, SKMatrix.CreateScale(size, size).PostConcat(SKMatrix.CreateTranslation(x, y)));

    /// <summary>Another sketch lying on this one, with an outline of its own.</summary>
    public Sketch Lay(Sketch part, float x = 0, float y = 0, float size = 1, float turn = 0)
    {
        var at = SKMatrix.CreateScale(size, size).PostConcat(SKMatrix.CreateRotationDegrees(turn))
            .PostConcat(SKMatrix.CreateTranslation(x, y));
        var box = part.Bounds;
        return Add(Form.Box(box.Left, box.Top, box.Width, box.Height).By(at), 0, false, canvas =>
        {
            canvas.Save();
            canvas.Concat(in at);
            part.Paint(canvas);
            canvas.Restore();
        });
    }

    public SKRect Bounds => layers.Aggregate(SKRect.Empty, (all, step) =>
    {
        var box = step.Shape.TightBounds;
        box.Inflate(step.Reach, step.Reach);
        return all.IsEmpty ? box : SKRect.Union(all, box);
    });

    public void Paint(SKCanvas canvas)
    {
        if (Outline > 0)
        {
            using var ink = Pen(Ink, Outline * 2);
            foreach (var step in layers)
                if (step.Inked)
                    canvas.DrawPath(step.Shape, ink);
        }
        canvas.SaveLayer();
        foreach (var step in layers)
            step.Paint(canvas);
        canvas.Restore();
    }

    Sketch Add(SKPath shape, float reach, bool inked, Action<SKCanvas> paint)
    {
        layers.Add(new(shape, reach, inked, paint));
        return this;
    }

    void Contact(SKCanvas canvas, SKPath shape)
    {
        var drop = Math.Max(Outline, 2);
        Flat(canvas, shape.Move(-Light.X * drop, -Light.Y * drop), Ink.Fade(.4f), drop * .7f, SKBlendMode.SrcATop);
    }

    void Shade(SKCanvas canvas, SKPath shape, Finish f)
    {
        var box = shape.TightBounds;
        var size = Math.Min(Math.Min(box.Width, box.Height), 64);
        Hue hue = f.Hue, dark = hue.Shade, light = hue.Light;

        using (var body = new SKPaint { IsAntialias = true, Shader = f.Mirror ? Mirror(box, hue) : Body(box, hue, f) })
            canvas.DrawPath(shape, body);
        if (f.Shadow + f.Rim + f.Bounce == 0)
            return;

        canvas.Save();
        canvas.ClipPath(shape, antialias: true);
        if (f.Shadow > 0)
            Edge(f.Shadow * size, f.Inner > 0 ? dark.Fade(.55f) : dark.Fade(f.Mirror ? .5f : .9f), f.Soft * size);
        if (f.Inner > 0)
            Flat(canvas, Form.Oval(box.MidX - Light.X * size * .12f, box.MidY - Light.Y * size * .3f, box.Width * .34f, box.Height * .26f),
                light.Fade(f.Inner), size * .1f, SKBlendMode.SrcOver);
        if (f.Bounce > 0)
            Edge(Math.Max(1.1f, size * .035f), hue.Mix(light, .4f).Fade(f.Bounce), size * .008f);
        if (f.Rim > 0)
            Edge(-Math.Max(1.3f, size * .045f), light.Mix(hue.Glint, .4f).Fade(f.Rim), size * .008f);
        if (f.Gloss > 0)
            Shine();
        canvas.Restore();

        // Everything inside the shape but outside its copy moved by `width` towards the light: a crescent on the far side, or on the near one
        // if `width` is negative.
        void Edge(float width, Hue tone, float blur)
        {
            var moved = shape.Move(Light.X * width, Light.Y * width);
            moved.FillType = SKPathFillType.InverseWinding;
            Flat(canvas, moved, tone, blur, SKBlendMode.SrcOver);
        }

        void Shine()
        {
            var inset = shape.By(SKMatrix.CreateScale(.76f, .76f, box.MidX, box.MidY));
            canvas.ClipPath(inset, antialias: true);
            var moved = inset.Move(-Light.X * size * .07f, -Light.Y * size * .07f);
            moved.FillType = SKPathFillType.InverseWinding;
            Flat(canvas, moved, hue.Glint.Fade(f.Gloss), size * .006f, SKBlendMode.SrcOver);
        }
    }

    SKShader Body(SKRect box, Hue hue, Finish f) => Along(box,
        [hue.Mix(hue.Light, .45f), hue, f.Inner > 0 ? hue.Mix(hue.Light, .5f) : hue.Mix(hue.Shade, .45f)],
        [0, .45f, 1]);

    SKShader Mirror(SKRect box, Hue hue) => Along(box,
        [hue.Light, hue.Glint, hue.Light, hue, hue.Mix(hue.Shade, .8f), hue.Mix(hue.Shade, .6f), hue, hue.Light],
        [0, .14f, .3f, .44f, .52f, .66f, .84f, 1]);

    SKShader Along(SKRect box, SKColor[] tones, float[] stops)
    {
        var reach = MathF.Abs(Light.X) * box.Width / 2 + MathF.Abs(Light.Y) * box.Height / 2;
        var mid = new SKPoint(box.MidX, box.MidY);
        var way = new SKPoint(Light.X * reach, Light.Y * reach);
        return SKShader.CreateLinearGradient(mid + way, mid - way, tones, stops, SKShaderTileMode.Clamp);
    }

    static void Flat(SKCanvas canvas, SKPath shape, Hue hue, float blur, SKBlendMode mode)
    {
        using var filter = blur > 0 ? SKMaskFilter.CreateBlur(SKBlurStyle.Normal, blur) : null;
        using var paint = new SKPaint { IsAntialias = true, Color = hue, MaskFilter = filter, BlendMode = mode };
        canvas.DrawPath(shape, paint);
    }

    static SKPaint Pen(Hue hue, float width) => new()
    {
        IsAntialias = true,
        Color = hue,
        Style = SKPaintStyle.Stroke,
        StrokeWidth = width,
        StrokeCap = SKStrokeCap.Round,
        StrokeJoin = SKStrokeJoin.Round,
    };
}
