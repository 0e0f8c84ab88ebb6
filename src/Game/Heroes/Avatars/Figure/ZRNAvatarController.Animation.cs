using Tempolane.Engine;

namespace Vay.ZRNAvatar;

// How the avatar moves.
public sealed partial class ZRNAvatarController
{
    /// <summary>How many ways to stand still the clip holds.</summary>
    internal const int Postures = 8;

    private const float SoftChange = 0.12f;
    private const float Slowest = 0.93f;

    private static readonly string[] _animStateName = ["ANM_Ava_Anim0", "ANM_Ava_Anim1", "ANM_Ava_Anim2", "ANM_Ava_Anim3", "ANM_Ava_Anim4", "ANM_Ava_Anim5_Loop"];
    private static readonly string[] _animKeepFlagName = ["", "IsKeepAnim1", "IsKeepAnim2", "IsKeepAnim3", "IsKeepAnim4", ""];

    /// <summary>Begins to move in this way, for good or once. What it does already goes on; only whether it is kept up changes.</summary>
    public void StartAnim(AnimationType type, bool isKeep)
    {
        _animator.Enabled = true;
        if (_AnimationType != type || !IsAnimationPlaying(type))
        {
            _AnimationType = type;
            _animator.Play(_animStateName[(int)type], fade: SoftChange);
        }

        if (_animKeepFlagName[(int)type] is { Length: > 0 } flag)
        {
            _animator.SetBool(flag, isKeep);
        }
    }

    public bool IsAnimationPlaying(AnimationType type) => _animator.Enabled && _animator.State().Is(_animStateName[(int)type]);

    /// <summary>Stands still in the pose that every avatar begins with.</summary>
    public void StopAnimationAtInitialState()
    {
        _animator.Play(_animStateName[0], 0, 0);
        _animator.Evaluate();
        _animator.Enabled = false;
        MarkChanged();
    }

    /// <summary>Takes one of the ways to stand still, at once or within a moment. <see cref="HoldStill"/> ends the movement.</summary>
    public void TakePosture(int posture, bool isSoft)
    {
        _animator.Enabled = true;
        _animator.Play("ANM_Ava_Rest", normalizedTime: (posture + 0.2f) / Postures, fade: isSoft ? SoftChange : 0);
        if (!isSoft)
        {
            _animator.Evaluate();
        }
    }

    public void HoldStill()
    {
        _animator.Enabled = false;
        MarkChanged();
    }

    /// <summary>A row of avatars must not breathe and sigh in step.</summary>
    private void PlayAtAnyTime()
    {
        _animator.Speed = float.Lerp(Slowest, 2 - Slowest, Chance.Shared.NextSingle());
        if (_animator.Enabled)
        {
            _animator.Play(_animStateName[(int)_AnimationType], 0, Chance.Shared.NextSingle());
        }
    }
}
