using System.Numerics;
using Engine.Drawing;
using Engine.Objects;

namespace Engine.Rigs;

/// <summary>A figure made of sprites on the bones of a rig. Skins choose the sprites, clips move the bones.</summary>
public sealed class RigView : Component, IDrawn
{
    static readonly Color FarSide = new(0.8f, 0.74f, 0.86f);

    Rig? rig;
    Sprite?[] worn = [];
    Matrix3x2[] places = [];
    Clip? clip;
    float time;
    int happened;
    float held;

    /// <summary>Raised with the name of an event in the clip, such as a hit or a step.</summary>
    public event Action<string>? Happened;

    /// <summary>Raised with the clip's name when it reaches its end, in a loop every time.</summary>
    public event Action<string>? Completed;

    /// <summary>The name of the rig's file, without its extension.</summary>
    public string File
    {
        get;
        set
        {
            if (field != value)
                (field, rig, clip) = (value, null, null);
        }
    } = "";

    /// <summary>The atlas that contains its sprites.</summary>
    public string Atlas { get; set; } = "Hero";
    public Color Color { get; set; } = Color.White;

    /// <summary>The opacity of the whole figure.</summary>
    public float Alpha
    {
        get => Color.A;
        set => Color = Color with { A = value };
    }

    /// <summary>The strength of a white glow over the figure, 0 to 1.</summary>
    public float Flash { get; set; }

    /// <summary>The size of one design pixel in the node's units.</summary>
    public float Unit { get; set; } = 1 / Page.FieldPixels;
    public float TimeScale { get; set; } = 1;
    public string Playing { get; private set; } = "";
    public bool Loops { get; private set; }

    /// <summary>The length of the clip at a time scale of 1.</summary>
    public float Seconds => clip?.Seconds ?? 0;

    /// <summary>The walking speed that suits the clip at a time scale of 1, in the node's units a second; 0 if it has no steps.</summary>
    public float Stride => (clip?.Stride ?? 0) * Unit;

    /// <summary>The skins at the beginning, separated by spaces.</summary>
    public string Skins { get; set; } = "";

    /// <summary>The clip at the beginning.</summary>
    public string Start { get; set; } = "";

    Rig Bones
    {
        get
        {
            if (rig != null)
                return rig;

            rig = Game.Rigs.Get(File);
            worn = new Sprite?[rig.Slots.Count];
            places = new Matrix3x2[rig.Bones.Count];
            return rig;
        }
    }

    /// <summary>Removes the sprites of all slots.</summary>
    public void Undress()
    {
        _ = Bones;
        Array.Clear(worn);
    }

    /// <summary>
    /// Puts on a skin: "BODY/plate" sets the slots of the folder BODY, "slime_1"
    /// those without a folder. Slots for which the skin has no sprite become empty.
    /// </summary>
    public void Wear(string skin)
    {
        var folder = skin[..Math.Max(0, skin.IndexOf('/'))];
        for (var i = 0; i < Bones.Slots.Count; i++)
        {
            var slot = Bones.Slots[i];
            if (slot.Folder == folder)
                worn[i] = Game.Pictures.Find(Atlas, slot.SpriteOf(skin));
        }
    }

    /// <summary>Sets the sprite of one slot; null removes it.</summary>
    public void Hang(string slot, Sprite? sprite)
    {
        for (var i = 0; i < Bones.Slots.Count; i++)
        {
            if (Bones.Slots[i].Name == slot)
                worn[i] = sprite;
        }
    }

    /// <summary>Plays a clip from its beginning. Does nothing if the figure has no clip of that name.</summary>
    public void Play(string name, bool? loop = null, float timeScale = 1)
    {
        if (!Bones.Clips.TryGetValue(name, out var found))
            return;

        (clip, Playing, Loops, TimeScale, time, happened) = (found, name, loop ?? found.Loops, timeScale, 0, 0);
    }

    /// <summary>Stops the animation for some seconds, as at the moment of a hit.</summary>
    public void Hold(float seconds) => held = MathF.Max(held, seconds);

    protected override void Built()
    {
        foreach (var skin in Skins.Split(' ', StringSplitOptions.RemoveEmptyEntries))
            Wear(skin);
        if (Start != "" && Playing == "")
            Play(Start);
    }

    protected internal override void Frame()
    {
        held -= Game.Time.Delta;
        if (held > 0 || clip == null || (!Loops && time >= clip.Seconds))
            return;

        time += Game.Time.Delta * TimeScale;
        var playing = clip;
        while (clip == playing && happened < clip.Events.Count && clip.Events[happened].Time <= time)
        {
            // Not inside the call below: without a handler ?. would skip the increment.
            var name = clip.Events[happened++].Name;
            Happened?.Invoke(name);
        }

        if (clip != playing || time < clip.Seconds)
            return;

        if (Loops)
            (time, happened) = (time % clip.Seconds, 0);
        Completed?.Invoke(Playing);
    }

    public void Draw(in Brush brush)
    {
        if (clip == null || Color.A <= 0)
            return;

        Bones.Pose(clip, time, places);
        // Bones and pictures are y down, nodes y up.
        var up = Matrix3x2.CreateScale(Unit, -Unit) * Node.World;
        // The figure is faded as one picture: parts that were faded one by one would show what they cover.
        var alpha = Color.A * brush.Alpha;
        var solid = brush.Fade(1 / brush.Alpha);
        if (alpha < 1)
            brush.List.Add(DrawKind.Fade, Matrix3x2.Identity, default, Color.White.Fade(alpha));
        DrawParts(solid, up, Color with { A = 1 }, glows: false);
        if (Flash > 0)
            DrawParts(solid, up, Color.White.Fade(Flash), glows: true);
        if (alpha < 1)
            brush.List.Add(DrawKind.EndFade, Matrix3x2.Identity, default, Color.White);
    }

    void DrawParts(in Brush brush, in Matrix3x2 up, Color color, bool glows)
    {
        var slots = Bones.Slots;
        for (var i = 0; i < worn.Length; i++)
        {
            if (worn[i] is not { } sprite)
                continue;

            var place = Matrix3x2.CreateScale(1, -1) * places[slots[i].Bone] * up;
            ref var item = ref brush.Draw(DrawKind.Sprite, place, sprite.Box, slots[i].IsFar ? color * FarSide : color);
            (item.Sprite, item.Glows) = (sprite, glows);
        }
    }
}
