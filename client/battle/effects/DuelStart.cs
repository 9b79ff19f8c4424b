using Engine.Tweens;

namespace Kestrune;

/// <summary>Two plates with the names of both opponents. They stay above the fight until <see cref="Hide"/> is called.</summary>
public sealed class DuelStart : Component
{
    const float Way = 800, FurtherWay = 95, Rise = 127;

    /// <summary>When the fight begins and the plates make room for it.</summary>
    const float ReadySeconds = 1.8f;

    Text readyText = null!;
    Node readyBg = null!;
    Node heroPartyFrame = null!;
    Node enemyPartyFrame = null!;
    Text heroPartyName = null!;
    Text enemyPartyName = null!;
    Text heroPartyScore = null!;
    Text enemyPartyScore = null!;
    Image heroPartyNationFlag = null!;
    Image enemyPartyNationFlag = null!;
    Sequence? _seq;

    public void Hide()
    {
        _seq?.Kill();
        Node.Destroy();
    }

    protected override void Built()
    {
        readyText.Value = DataText.Instance.GetText("TEXT_DUEL_READY");
        // At first the plates are in front of the panel below the field. After ReadySeconds the result of the fight can cover them.
        _seq = new Sequence().Insert(ReadySeconds, readyBg.Get<Group>()!.FadeTo(0, 0.5f)).CallAt(ReadySeconds, () => Get<Layer>()!.Enabled = false);
        Slide(heroPartyFrame, 1);
        Slide(enemyPartyFrame, -1);
        _seq.Play();

        Introduce(Player.Instance.UserProperty, heroPartyName, heroPartyScore, heroPartyNationFlag);
        Introduce(Battle.Instance.OpponentStorage.UserProp, enemyPartyName, enemyPartyScore, enemyPartyNationFlag);
        StartRoutine(Announce());
    }

    void Slide(Node plate, int side)
    {
        var start = plate.LocalPosition;
        _seq!.Insert(0, plate.MoveBy(new(side * Way, 0, 0), 0.45f))
            .Insert(ReadySeconds, plate.MoveTo(start + new Vector3(side * (Way + FurtherWay), Rise, 0), 0.35f));
    }

    static void Introduce(UserProperty user, Text name, Text score, Image flag)
    {
        (name.Value, score.Value) = (user.UserName, DataGame.Instance.GetStageName(user.MaxStageNo));
        flag.Sprite = ResourceManager.Instance.GetSpriteFromAtlas("UI_NationFlag", DataGame.Instance.GetNationFlagIconName(user.CountryCode));
    }

    static IEnumerator<Wait> Announce()
    {
        yield return Wait.Seconds(1);
        SoundManager.Instance.PlaySFX("SOUND_SFX_BATTLE_START");
    }
}
