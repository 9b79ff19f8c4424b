using Engine.Assets;
using Engine.Tweens;
using static Kestrune.BattleContentsType;

namespace Kestrune;

/// <summary>Lets the hero say a line when a hunt begins. The next line is kept in the settings, so that all take turns.</summary>
public sealed class SpeechBubbleManager : Component
{
    const float Breath = 0.7f;
    const int Lines = 11;

    BattleContentsType contentsType;
    float waitingTime;

    /// <summary>Shows the next line after a short delay.</summary>
    public void checkHeroSpeech(bool stageStart) => waitingTime = Breath;

    public void showBubble(string speechText)
    {
        var bubble = ResourceManager.Instance.GetResource<Template>("SpeechBubble")!.Make(Node);
        bubble.Get<SpeechBubble>()!.SetData(contentsType, speechText);
    }

    protected override void Created() => Battle.BattleChangedEvent += battleChanged;

    protected override void Destroyed() => Battle.BattleChangedEvent -= battleChanged;

    protected override void Frame()
    {
        if (waitingTime <= 0)
            return;

        waitingTime -= Game.Time.Delta;
        if (waitingTime > 0 || contentsType != HUNTING_NORMAL)
            return;

        var settings = DataGame.Instance.ClientStoredData;
        var line = settings.HeroSpeechIndex is >= 0 and < Lines and var next ? next : 0;
        settings.HeroSpeechIndex = line + 1;
        DataGame.Instance.SaveClientStoredData();
        showBubble(DataText.Instance.GetText($"TEXT_HERO_TALK_{line}"));
    }

    void battleChanged(BattleContentsType type)
    {
        contentsType = type;
        if (type == HUNTING_NORMAL)
            checkHeroSpeech(stageStart: true);
    }
}

/// <summary>A speech bubble that follows its speaker and disappears by itself.</summary>
public sealed class SpeechBubble : Component
{
    const float FollowSeconds = 1;
    const float FadeSeconds = 0.5f;
    const float Lifetime = FollowSeconds + 0.8f;

    Text speechText = null!;
    BattleUnit? target;
    Vector2 scale;
    float duration;

    public void SetData(BattleContentsType type, string text)
    {
        speechText.Value = text;
        (var targetTag, scale) = type switch
        {
            HUNTING_NORMAL => (BattleUnit.HeroSide, new(-0.3f, 3)),
            HUNTING_BOSS => (BattleUnit.EnemySide, new(-0.05f, 0.6f)),
            PROMOTION => (BattleUnit.EnemySide, new(-0.04f, 0.3f)),
            _ => (BattleUnit.EnemySide, Vector2.One),
        };
        target = Battle.Instance.GetBattleUnit(targetTag, 0);
        if (target == null)
        {
            Node.Destroy();
            return;
        }

        duration = FollowSeconds;
        var group = Get<Group>()!;
        group.Alpha = 0;
        new Sequence().Append(group.FadeTo(1, FadeSeconds)).Insert(FollowSeconds, group.FadeTo(0, FadeSeconds)).Play();
        Node.Destroy(Lifetime);
    }

    protected override void Created()
    {
        Battle.BattleChangedEvent += battleChanged;
        Battle.BattleVictoryEvent += battleWin;
    }

    protected override void Destroyed()
    {
        Battle.BattleChangedEvent -= battleChanged;
        Battle.BattleVictoryEvent -= battleWin;
    }

    protected override void Frame()
    {
        if (duration <= 0 || target is not { Exists: true })
            return;

        duration -= Game.Time.Delta;
        var place = target.Node.WorldPosition + new Vector3(target.Box2DSize * scale, 0);
        Node.LocalPosition = new(DataGame.WorldToUI(Game.Drawing.FieldCamera, Node.Parent!.Get<Rect>()!, place), 0);
    }

    // The bubble stops following its speaker.
    void battleChanged(BattleContentsType type) => duration = 0;

    void battleWin(BattleContentsType type, bool bossClear)
    {
        if (type == HUNTING_BOSS && bossClear)
            duration = 0;
    }
}
