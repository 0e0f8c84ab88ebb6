using Tempolane.Engine;

namespace Vay;

/// <summary>One place on the screen where a card slides in.</summary>
public sealed class SkillCutInDataSet : Component
{
    [FromScene] public Animator cutinAnimation;

    /// <summary>In, loop and out.</summary>
    [FromScene] public AnimationClip[] clips = [];

    /// <summary>Posed by the authoring preview.</summary>
    [FromScene] public Animator animator;
    [FromScene] public Image cutInImage;
    [FromScene] public UIText skillText;

    public float InLength => clips[(int)SkillCutInWidget.AnimationState.In].Duration;

    public float OutLength => clips[(int)SkillCutInWidget.AnimationState.Out].Duration;

    public void Play(SkillCutInWidget.AnimationState state) => cutinAnimation.Play(clips[(int)state].Name);
}
