using R3;
using Tempolane.Engine;

namespace Vay;

/// <summary>Reaction motions and the breathing on top of them.</summary>
public partial class CharacterControllerBase
{
    private const string ToIdle = "ToIdle";
    private const string InstaReaction = "InstaReaction";
    private const string ReactionNumber = "ReactionNumber";

    private static readonly int IdleHash = Animator.Hash("Idle");

    private IDisposable? _disposableMotionWeight;
    private int _additiveLayerIndex = -1;

    /// <summary>Also true for a hero whose motions could not be loaded, so that nobody waits for it.</summary>
    public bool IsIdle => Animator.State() is var state && (state.Name == null || state.Hash == IdleHash);

    /// <summary>Starts a reaction motion; 0 returns to idle.</summary>
    /// <param name="reactionNo">The motion, from 1.</param>
    /// <param name="idleWeightDuration">Seconds over which the breathing comes back afterwards.</param>
    /// <param name="instant">Without a fade.</param>
    public void ChangeReaction(int reactionNo, float idleWeightDuration, bool instant)
    {
        var previous = GetReactionNumber();
        if (instant)
        {
            Animator.SetTrigger(InstaReaction);
        }
        else
        {
            Animator.ResetTrigger(InstaReaction);
        }

        Animator.ResetTrigger(ToIdle);
        if (!IsIdle)
        {
            Animator.SetTrigger(ToIdle);
        }

        if (reactionNo != 0)
        {
            Animator.SetTrigger("ReactionTrigger");
        }

        Animator.SetInt(ReactionNumber, reactionNo);
        if (reactionNo == previous)
        {
            return;
        }

        if (reactionNo != 0)
        {
            Animator.ResetTrigger(ToIdle);
        }

        StartLerpAnimationWeight(idleWeightDuration);
    }

    public int GetReactionNumber() => Animator.GetInt(ReactionNumber);

    public int GetNumReactions() => Animator.GetInt("NumReactions");

    public bool IsPlayingReaction() => GetReactionNumber() != 0 && !IsIdle && Animator.State().NormalizedTime < 1;

    /// <summary>Called by the animator at the end of a reaction. Without it a cancelled chain would leave the hero busy for good.</summary>
    public void AnimEvent_ReactionEnded() => Animator.SetInt(ReactionNumber, 0);

    private void SetupBreathing()
    {
        _additiveLayerIndex = Animator.LayerIndex("AdditiveIdle");
        if (!_breathFlag)
        {
            Animator.SetFloat("BreathSpeed", 0);
        }
    }

    private void StartLerpAnimationWeight(float duration)
    {
        if (_additiveLayerIndex < 0 || !_breathFlag)
        {
            return;
        }

        _disposableMotionWeight?.Dispose();
        Animator.SetLayerWeight(_additiveLayerIndex, duration == 0 ? 1 : 0);
        if (duration == 0)
        {
            return;
        }

        var (elapsed, hasBegun) = (0f, false);
        _disposableMotionWeight = Observable.EveryUpdate(DestroyToken).Subscribe(_ =>
        {
            // Reactions return to idle by themselves, so idle holds the fade back only until the reaction has begun.
            hasBegun |= !IsIdle || GetReactionNumber() == 0;
            if (IsPlayingReaction() || !hasBegun)
            {
                return;
            }

            elapsed += GameTime.Delta;
            Animator.SetLayerWeight(_additiveLayerIndex, Math.Clamp(elapsed / duration, 0, 1));
            if (elapsed >= duration)
            {
                _disposableMotionWeight?.Dispose();
            }
        });
    }
}
