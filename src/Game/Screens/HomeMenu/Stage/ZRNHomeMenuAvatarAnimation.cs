/*
 * Moves an avatar along its path and keeps the body's own animation in step with it. The owner
 * calls UpdateAnimation on each update, which chooses between walking, standing and leaving an
 * action such as a greeting alone. A finished clip leads to SetWaitingTime, whose timer calls
 * PlayWalkAnimation for the next clip. While the avatar stands, Stand takes the body from idling
 * through a posture to a frozen picture with blinks. PlayOnBody must be used to start body
 * animations, because it also ends that resting state.
 */
using System.Numerics;
using Tempolane.Engine;
using Vay.ZRNAvatar;

namespace Vay;

/// <summary>Walks an avatar along one of four clips, with a random pause after each.</summary>
public sealed partial class ZRNHomeMenuAvatarAnimation : Component
{
    private const float SecondsUntilRest = 0.3f;
    private const float SecondsToSettle = 0.3f;
    private const float BlinkSeconds = 0.12f;
    private const float ShortestBlinkGap = 2;
    private const float LongestBlinkGap = 6;
    private static readonly string[] AnimStateName = ["ANM_AvatarPosAnim01", "ANM_AvatarPosAnim02", "ANM_AvatarPosAnim03", "ANM_AvatarPosAnim04"];

    [FromScene] private Animator _animator;
    [FromScene] private RectTransform _walkRootTransform;
    [FromScene] private WalkAnimType _walkAnimType = WalkAnimType.Random;
    [FromScene] private Direction _avatarDirection = Direction.Left;
    [FromScene] private float _animationWaitTimeMin = 5;
    [FromScene] private float _animationWaitTimeMax = 20;

    /// <summary>Set by the walk clips while the avatar is moving.</summary>
    [FromScene(Optional = true)] private bool _isWalkingAnimation;

    /// <summary>
    /// Above 0 while a pause runs. It is not counted down; the timer's call to PlayWalkAnimation
    /// sets it to 0.
    /// </summary>
    private float _waitingTime;
    private IDisposable? _nextWalk;
    private float _standingSeconds;
    private bool _isResting;
    /// <summary>
    /// False only after Rest, and makes the next Stand choose a posture at once and without a
    /// blend.
    /// </summary>
    private bool _hasPosture;
    private float _settlingSeconds;
    /// <summary>
    /// Seconds until the next blink; runs on below 0 while the blink is shown.
    /// </summary>
    private float _untilBlink;

    public enum WalkAnimType { None = -2, Random = -1, Anim1, Anim2, Anim3, Anim4 }

    /// <summary>
    /// Hides the base property so that component and animator are switched together; it reads true
    /// only if both are on.
    /// </summary>
    public new bool Enabled
    {
        get => base.Enabled && _animator.Enabled;
        set => base.Enabled = _animator.Enabled = value;
    }

    public float Speed { get => _animator.Speed; set => _animator.Speed = value; }

    public void UpdateAnimation(ZRNAvatarController body)
    {
        body.SetDirection(_avatarDirection);
        if (_walkAnimType == WalkAnimType.None)
        {
            return;
        }

        // A clip that has ended always leads to a pause, also when its event was not delivered.
        if (_animator.State().NormalizedTime >= 1)
        {
            SetWaitingTime();
        }

        var isPausing = _waitingTime > 0;
        var isWalking = body.IsAnimationPlaying(AnimationType.Walking);
        // A resting body is never taken as acting, whatever clip it reports. Otherwise the return
        // below would keep Stand from being reached, and the blinks would stop.
        var isActing = !isWalking && !_isResting && !body.IsAnimationPlaying(AnimationType.Normal);
        // Undoes the speed 0 left by an action or by OnAvatarDisabled; without it the path clip
        // would stay frozen.
        if ((isPausing || !isActing) && Speed != 1)
        {
            Speed = 1;
        }

        if (isActing)
        {
            return;
        }

        // The clip's flag alone is not enough, as it may still be set when the pause begins.
        var shouldWalk = _isWalkingAnimation && !isPausing;
        if (shouldWalk != isWalking)
        {
            PlayOnBody(body, shouldWalk ? AnimationType.Walking : AnimationType.Normal);
        }
        else if (!isWalking)
        {
            Stand(body);
        }
    }

    public void PlayOnBody(ZRNAvatarController? body, AnimationType type)
    {
        (_isResting, _settlingSeconds, _standingSeconds) = (false, 0, 0);
        body.Alive()?.StartAnim(type, isKeep: false);
    }

    /// <summary>Freezes the body in the pose that every avatar begins with.</summary>
    public void Rest(ZRNAvatarController? body)
    {
        BeginRest();
        // Must follow BeginRest, which sets this to true.
        _hasPosture = false;
        body.Alive()?.StopAnimationAtInitialState();
    }

    /// <summary>Called by the clips at their end.</summary>
    public void SetWaitingTime()
    {
        // Both the clip's event and UpdateAnimation call this for the same ending. The guard lets
        // only the first start a timer, or several walks would be queued.
        if (_waitingTime <= 0)
        {
            _waitingTime = RandomBetween(_animationWaitTimeMin, _animationWaitTimeMax);
            _nextWalk = After(_waitingTime, PlayWalkAnimation);
        }
    }

    public void PlayWalkAnimation()
    {
        _waitingTime = 0;
        if (_walkAnimType == WalkAnimType.None)
        {
            Speed = 0;
            return;
        }

        // Anim1 to Anim4 have the values 0 to 3 and so index the names directly; Random is -1 and
        // is replaced by a drawn index.
        _animator.Play(AnimStateName[_walkAnimType == WalkAnimType.Random ? Chance.Shared.Next(AnimStateName.Length) : (int)_walkAnimType]);
    }

    public void ResetPosition() => _walkRootTransform.AnchoredPosition = Vector2.Zero;

    public void OnAvatarDisabled()
    {
        _nextWalk?.Dispose();
        // Must be reset along with the timer. A value left above 0 would make SetWaitingTime
        // refuse each new pause, and no further walk would start.
        _waitingTime = 0;
        _isWalkingAnimation = false;
        Speed = 0;
    }

    protected override void OnFirstFrame()
    {
        if (_avatarDirection == Direction.Right)
        {
            _animator.Play("ANM_AvatarPos_StayR");
        }
    }

    private static float RandomBetween(float min, float max) => float.Lerp(min, max, Chance.Shared.NextSingle());

    private void BeginRest()
    {
        _isResting = true;
        _hasPosture = true;
        _settlingSeconds = 0;
        _untilBlink = RandomBetween(ShortestBlinkGap, LongestBlinkGap);
    }

    /// <summary>After a moment the body takes one of several postures and freezes, so that its picture is drawn again only for a blink.</summary>
    private void Stand(ZRNAvatarController body)
    {
        if (!_isResting)
        {
            _standingSeconds += GameTime.Delta;
            // The short delay keeps a brief stop from changing the posture.
            if (_standingSeconds >= SecondsUntilRest)
            {
                BeginRest();
                _settlingSeconds = SecondsToSettle;
                body.TakePosture(Chance.Shared.Next(ZRNAvatarController.Postures), isSoft: true);
            }

            return;
        }

        if (!_hasPosture)
        {
            body.TakePosture(Chance.Shared.Next(ZRNAvatarController.Postures), isSoft: false);
            body.HoldStill();
            _hasPosture = true;
        }

        // The soft change of posture needs 0.3 seconds of movement before the body is frozen, and
        // blinks wait until then.
        if (_settlingSeconds > 0)
        {
            _settlingSeconds -= GameTime.Delta;
            if (_settlingSeconds <= 0)
            {
                body.HoldStill();
            }

            return;
        }

        var before = _untilBlink;
        _untilBlink -= GameTime.Delta;
        // Going from 0.01 to -0.006 closes the eyes once, as later frames start at or below 0. At
        // -0.12 the normal face returns and a new gap of 2 to 6 seconds is drawn. One long frame
        // from 0.05 to -0.15 skips the blink.
        if (_untilBlink <= -BlinkSeconds)
        {
            body.SetFaceType(FaceType.N);
            _untilBlink = RandomBetween(ShortestBlinkGap, LongestBlinkGap);
        }
        else if (before > 0 && _untilBlink <= 0)
        {
            body.SetFaceType(FaceType.D);
        }
    }
}
