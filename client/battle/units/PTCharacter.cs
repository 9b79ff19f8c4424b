using Engine.Tweens;

namespace Kestrune;

/// <summary>The clips of a hero's rig.</summary>
public enum PlayerAnimations
{
    Attack_DualHand1, Attack_DualHand2, Attack_OneHand1, Attack_OneHand2, Attack_TwoHand1, Attack_TwoHand2, Cast1, Cast2, Damage1,
    Damage2, Die, Guard1, Guard2, Run1, Run2, Run3, Run4, Spell1, Spell2, Wait1, Wait2, Wait3, Wait4, Walk1, Walk2, Walk3, Walk4,
}

/// <summary>The figure of a hero on the battlefield. It wears what its owner wears.</summary>
public sealed partial class PTCharacter : Component
{
    RigView characterAnimator = null!;
    Character? character;
    Sequence? fade;

    /// <summary>The clip that was started last.</summary>
    public PlayerAnimations AnimationToPlay { get; private set; } = PlayerAnimations.Wait1;

    public void SetCharacter(Character character) => this.character = character;

    public void ChangeSkin()
    {
        if (character?.Storage is { } storage)
            Wardrobe.Dress(characterAnimator, storage);
    }

    public void ChangeAnimation(PlayerAnimations anim, float timeScale, bool isLoop)
    {
        AnimationToPlay = anim;
        characterAnimator.Play(anim.ToString(), isLoop, timeScale);
    }

    /// <param name="fadeOutTime">The seconds from fully visible to hidden; 0 stands for 1.</param>
    public void FadeOut(float fadeOutTime, Action? nextEvent)
    {
        var seconds = characterAnimator.Alpha * (fadeOutTime == 0 ? 1 : fadeOutTime);
        fade = new Sequence().Append(characterAnimator.FadeTo(0, seconds).With(Ease.Linear)).Call(() => nextEvent?.Invoke()).Play();
    }

    /// <summary>Shows the figure at once, also while it fades out.</summary>
    public void FadeIn()
    {
        fade?.Kill();
        characterAnimator.Alpha = 1;
    }

    public void Hide() => characterAnimator.Alpha = 0;
    public void DeathEffect() => character?.DeathEffect();

    /// <summary>Called at the end of each clip: an attack ends with its own.</summary>
    public void FinishAnimation(string clip) => character?.SetAttackBlock();

    protected override void Created()
    {
        characterAnimator = Get<RigView>()!;
        characterAnimator.Completed += FinishAnimation;
    }
}
