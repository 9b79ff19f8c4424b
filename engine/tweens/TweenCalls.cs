using System.Numerics;
using Engine.Drawing;
using Engine.Objects;
using Engine.Rigs;
using Engine.Ui;

namespace Engine.Tweens;

/// <summary>Creates the tweens that a <see cref="Sequence"/> plays: <c>node.MoveTo(at, 0.4f).Play()</c>.</summary>
public static class TweenCalls
{
    public static Tween MoveTo(this Node node, Vector3 to, float seconds) =>
        Vector(node, seconds, () => node.LocalPosition, value => node.LocalPosition = value, _ => to);

    public static Tween MoveBy(this Node node, Vector3 way, float seconds) =>
        Vector(node, seconds, () => node.LocalPosition, value => node.LocalPosition = value, at => at + way);

    public static Tween MoveXTo(this Node node, float x, float seconds) => Vector(
        node, seconds, () => node.LocalPosition, value => node.LocalPosition = node.LocalPosition with { X = value.X }, at => at with { X = x });

    public static Tween MoveYTo(this Node node, float y, float seconds) => Vector(
        node, seconds, () => node.LocalPosition, value => node.LocalPosition = node.LocalPosition with { Y = value.Y }, at => at with { Y = y });

    public static Tween ScaleTo(this Node node, float to, float seconds) => node.ScaleTo(new Vector3(to, to, 1), seconds);

    public static Tween ScaleTo(this Node node, Vector3 to, float seconds) =>
        Vector(node, seconds, () => node.LocalScale, value => node.LocalScale = value, _ => to);

    public static Tween TurnTo(this Node node, Vector3 angles, float seconds) =>
        Vector(node, seconds, () => node.LocalAngles, value => node.LocalAngles = value, _ => angles);

    public static Tween JumpTo(this Node node, Vector3 to, float power, int jumps, float seconds) =>
        new JumpTween(node, seconds, to, power, jumps) { Curve = Ease.Linear };

    public static Tween ShakeAngles(this Node node, Vector3 strength, int vibrations, float seconds) =>
        new ShakeTween(node, seconds, strength, vibrations, () => node.LocalAngles, value => node.LocalAngles = value) { Curve = Ease.Linear };

    public static Tween FadeTo(this Group group, float alpha, float seconds) =>
        Number(group.Node, seconds, () => group.Alpha, value => group.Alpha = value, alpha);

    public static Tween FadeTo(this Graphic graphic, float alpha, float seconds) =>
        Number(graphic.Node, seconds, () => graphic.Alpha, value => graphic.Alpha = value, alpha);

    public static Tween FadeTo(this RigView figure, float alpha, float seconds) =>
        Number(figure.Node, seconds, () => figure.Alpha, value => figure.Alpha = value, alpha);

    public static Tween SizeTo(this Ui.Text text, float size, float seconds) =>
        Number(text.Node, seconds, () => text.Size, value => text.Size = value, size);

    public static Tween Number(Node target, float seconds, Func<float> get, Action<float> set, float to) =>
        Vector(target, seconds, () => new(get(), 0, 0), value => set(value.X), _ => new(to, 0, 0));

    /// <summary>Appends two steps: a node grows to a scale and shrinks back to 1, each in the given seconds.</summary>
    public static Sequence Swell(this Sequence sequence, Node node, float size, float seconds) =>
        sequence.Append(node.ScaleTo(size, seconds).With(Ease.InQuad)).Append(node.ScaleTo(1, seconds).With(Ease.OutQuad));

    /// <summary>Plays a single tween.</summary>
    public static Sequence Play(this Tween tween) => new Sequence().Append(tween).Play();

    /// <summary>Stops all sequences that change this node or a component on it; the values stay as they are.</summary>
    public static void KillTweens(this Node node) => Game.Tweens.Kill(node);

    static VectorTween Vector(Node node, float seconds, Func<Vector3> get, Action<Vector3> set, Func<Vector3, Vector3> goal) =>
        new(node, seconds, get, set, goal);
}
