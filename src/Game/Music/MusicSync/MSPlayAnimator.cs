/*
 * Plays animator states in time with the song. On the first frame each entry gathers its
 * animators; from then on a due beat or measure hands its number to the entries of its own list,
 * and the number picks the state. Animators that appear below the object afterwards are not found.
 */
using Tempolane.Engine;

namespace Vay.MusicSync;

/// <summary>Plays a state of some animators on a beat or measure, one state after the other.</summary>
public sealed class MSPlayAnimator : MusicSyncModifierBase
{
    [FromScene(Optional = true)] private List<Animatortarget> beatTargetAnimationController = [];
    [FromScene(Optional = true)] private List<Animatortarget> measureTargetAnimationController = [];

    protected override void OnFirstFrame()
    {
        base.OnFirstFrame();
        foreach (var target in beatTargetAnimationController.Concat(measureTargetAnimationController))
        {
            target.Collect(Object);
        }
    }

    protected override void OnBeatImpl(int num) => Play(beatTargetAnimationController, num);

    protected override void OnMeasureImpl(int num) => Play(measureTargetAnimationController, num);

    private static void Play(List<Animatortarget> targets, int num)
    {
        foreach (var target in targets)
        {
            target.Play(num);
        }
    }
}

/// <summary>Animators that play the same states together.</summary>
[SceneData]
public sealed class Animatortarget
{
    /// <summary>Every animator below the object that runs this controller takes part.</summary>
    public AnimatorController? animationController;

    public string[] animationName = [];
    public List<Animator> targetAnimators = [];
    /// <summary>
    /// The animators that really play: those listed in the scene plus those found by their
    /// controller.
    /// </summary>
    private readonly List<Animator> cachedTargets = [];

    internal void Collect(SceneObject below)
    {
        cachedTargets.Clear();
        cachedTargets.AddRange(targetAnimators);
        if (animationController != null)
        {
            cachedTargets.AddRange(below.GetAllInChildren<Animator>().Where(animator => animator.Controller == animationController));
        }
    }

    internal void Play(int num)
    {
        // The song's number chooses, not a count of reactions: with two names, beats 1, 3 and 5
        // all pick the second. An empty name is a rest, in which the animators stay as they are.
        // The number must not be negative, as its remainder would be no index.
        if (animationName.Length == 0 || animationName[num % animationName.Length] is not { Length: > 0 } state)
        {
            return;
        }
        foreach (var animator in cachedTargets)
        {
            if (animator.IsAlive())
            {
                animator.Play(state);
            }
        }
    }
}
