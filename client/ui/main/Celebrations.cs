using Engine.Tweens;

namespace Kestrune;

/// <summary>A banner that waits, pops, stays for a while and fades.</summary>
public abstract class Celebration : Component
{
    Sequence? sequence;

    protected void Play()
    {
        sequence?.Kill();
        var group = Get<Group>()!;
        (group.Alpha, Node.LocalScale, Node.ActiveSelf) = (1, Vector3.One, true);
        sequence = new Sequence().Wait(1)
            .Append(Node.ScaleTo(1.3f, 0.12f).With(Ease.Linear)).Call(Popped)
            .Append(Node.ScaleTo(1, 0.12f).With(Ease.Linear)).Call(Landed)
            .Wait(2.5f)
            .Append(group.FadeTo(0, 0.3f).With(Ease.Linear)).Call(() => Node.ActiveSelf = false)
            .Play();
    }

    protected virtual void Popped() { }
    protected virtual void Landed() { }
}

public sealed class FirstPlaceRewardPopup : Celebration
{
    Text title = null!;
    Text rank = null!;
    Text reward = null!;

    public void SetData()
    {
        Play();
        if (DataGame.Instance.CommonData.GetLeagueByDataId(Player.Instance.GetCurrentLeagueId()) is not { } league)
            return;

        var name = DataText.Instance.GetText(league.NameAlias);
        title.Value = DataText.Instance.GetTextValue("TEXT_FIRST_PLACE_TITLE", name);
        rank.Value = DataText.Instance.GetTextValue("TEXT_FIRST_PLACE_ACHIEVED", name);
        reward.Value = "x" + ((int)DataGame.Instance.CommonData.GetRuleServer($"FIRST_PLACE_REWARD_{league.DataId}")).ToMoneyString();
    }

    protected override void Popped() => SoundManager.Instance.PlaySFX("SOUND_SFX_FANFARE");
    protected override void Landed() => DataGame.CreateEffectFromObjectPool(title.Node, "UIEffect/MagicCircleBlastYellow", 2.1f, default);
}
