using System.Numerics;
using Engine;
using Engine.Drawing;
using Engine.Objects;
using Engine.Tweens;
using Engine.Ui;

namespace Tests.Engine;

public sealed class GarbageTests : GameTest
{
    sealed class Walker : Component
    {
        protected override void FirstFrame() => StartRoutine(Walk());

        IEnumerator<Wait> Walk()
        {
            while (true)
            {
                Node.LocalPosition += Vector3.UnitX;
                yield return Wait.Frame;
            }
        }
    }

    [Fact]
    public void Later_frames_allocate_no_memory()
    {
        var canvas = Start().AddNode("Canvas");
        canvas.Add<Layer>();
        canvas.Add<Walker>();
        var list = canvas.AddChild("List");
        list.Add<Rect>();
        list.Add(new Column { Fit = true });
        var rows = new Text[4];
        for (var i = 0; i < rows.Length; i++)
        {
            rows[i] = list.AddChild("Row").Add<Text>();
            rows[i].Rect.Size = new(400, 50);
            rows[i].Node.Add<Button>();
        }

        new Sequence().Append(list.ScaleTo(1.2f, 0.1f)).Append(list.ScaleTo(1, 0.1f)).Loop().Play();
        string[] texts = ["one", "two"];
        var frame = 0;
        void Frame()
        {
            frame++;
            rows[0].Value = texts[frame % 2];
            rows[1].Node.ActiveSelf = frame % 2 == 0;
            var at = new Vector2(540, 900 + frame % 100);
            if (frame % 10 == 0)
                Game.Input.Press(at);
            Game.Input.Move(at);
            if (frame % 10 == 5)
                Game.Input.Release(at);
            Game.Step();
            Game.Paint();
        }

        for (var i = 0; i < 200; i++)
            Frame();
        var before = GC.GetAllocatedBytesForCurrentThread();
        for (var i = 0; i < 100; i++)
            Frame();
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);
    }
}
