using Engine.Tweens;

namespace Kestrune;

/// <summary>Thin lines that move across the screen while the hero runs in the tower.</summary>
public sealed class MovingLineEffect : Component
{
    const float CREATION_TIME = 0.25f;

    readonly List<Node> effectList = [];
    Node? effectParent;
    float creationInterval;
    bool scrolling;

    public bool Scrolling
    {
        set => scrolling = value;
    }

    public void HideEffect()
    {
        scrolling = false;
        StopRoutines();
        foreach (var line in effectList)
        {
            if (!line.Exists)
                continue;

            line.Get<Graphic>()!.Alpha = 0;
            line.Destroy(0.1f);
        }

        effectList.Clear();
    }

    protected override void Built() => effectParent = Game.Scenes.Find("Canvas Nearest");

    protected override void Frame()
    {
        if (!scrolling || (creationInterval -= Game.Time.Delta) > 0)
            return;

        creationInterval += CREATION_TIME;
        effectList.RemoveAll(static line => !line.Exists);
        for (var lines = Game.Random.Next(1, 3); lines > 0; lines--)
            StartRoutine(CreateEffect(Game.Random.Between(0, CREATION_TIME)));
    }

    IEnumerator<Wait> CreateEffect(float delay)
    {
        yield return Wait.Seconds(delay);
        if (ResourceManager.Instance.GetResource<Engine.Assets.Template>("WorldEffect/SpeedLine") is not { } template)
            yield break;

        const float Seconds = 0.45f;
        var line = template.Make(effectParent);
        line.LocalPosition = new(400, Game.Random.Next(150, 550), 0);
        line.Get<Rect>()!.Size = new(Game.Random.Next(400, 600), Game.Random.Next(4, 8));
        line.MoveBy(new(-1200, 0, 0), Seconds).With(Ease.Linear).Play();
        line.Destroy(Seconds);
        effectList.Add(line);
    }
}
