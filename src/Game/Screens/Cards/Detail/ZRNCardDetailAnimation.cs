/*
 * Drives a card's growth from animation clips. StartAnimation blocks input and plays a state; the
 * clip's events then call the AnimatorEvent methods, which raise the level, break the limit or end
 * the performance. After each level the animation restarts while another level is possible.
 * StopAnimation uses _type to know which guard and effect to end, and then sends the gained levels
 * unless the tutorial is active. SetUp has to come first, since the card is CardModel.Empty until
 * then.
 */
using R3;
using Tempolane.Engine;

namespace Vay;

/// <summary>Plays the level-up and limit-break performances. The events of their clips make the card grow.</summary>
public sealed class ZRNCardDetailAnimation : Component
{
    private const int PopupLayer = 1;

    private readonly Subject<AnimeType> _leveledUp = new();
    private readonly Subject<AnimeType> _limitBreak = new();
    private readonly Subject<Unit> _levelsSent = new();

    [FromScene] private Animator _animator;
    [FromScene] private UITextPro _levelUpPopupPower;
    [FromScene] private ZRNCardDetailParameterGauge _levelUpItemGauge;
    [FromScene] private InputGuard _levelUpInputGuard;
    [FromScene] private ParticleSystem _levelUpEffect;
    [FromScene] private ParticleSystem _limitBreakEffect;
    [FromScene] private ZRNTutorialCardDetailController _tutorialController;

    private AnimeType _type;
    private CardModel _cardModel = CardModel.Empty;
    private SoundManager.PlaybackContext? _levelUpContext;
    private string _stateName = "";

    public enum AnimeType { LevelUp, MaxLevelUp, LimitBreak }

    /// <summary>
    /// Goes by the last name given to PlayState and does not ask the animator.
    /// </summary>
    public bool IsPlaying => _stateName != AnimeState.Empty;

    public Observable<AnimeType> LeveledUp => _leveledUp;

    /// <summary>Fires after each attempt; <see cref="IsLimitBreakAccepted"/> tells how it went.</summary>
    public Observable<AnimeType> LimitBreak => _limitBreak;

    /// <summary>The gained levels were confirmed or taken back.</summary>
    public Observable<Unit> LevelsSent => _levelsSent;

    /// <summary>
    /// Written before LimitBreak fires, so a subscriber reads the outcome of the attempt it is told
    /// about.
    /// </summary>
    public bool IsLimitBreakAccepted { get; private set; }

    /// <summary>The last limit break, which may outlast its performance.</summary>
    public Task<bool> LimitBreakResult { get; private set; } = Task.FromResult(false);

    public void SetUp(CardModel cardModel) => _cardModel = cardModel;

    public void PlayState(string stateName)
    {
        _stateName = stateName;
        _animator.Play(stateName);
    }

    public void StartAnimation(AnimeType type)
    {
        _type = type;
        switch (type)
        {
            case AnimeType.LimitBreak:
                GuardedScenes.RaiseGuard();
                PlayState(AnimeState.LimitBreak);
                _limitBreakEffect.Play();
                SoundManager.Instance.Alive()?.PlayByCueId("SE_System_LimitBreak");
                // Leaves here so that the level-up particles and the looping sound below do not
                // start for a limit break.
                return;
            case AnimeType.MaxLevelUp:
                GuardedScenes.RaiseGuard();
                PlayState(AnimeState.LevelUpFast);
                break;
            case AnimeType.LevelUp:
                _levelUpInputGuard.Activate();
                PlayState(AnimeState.LevelUpSlow);
                break;
            default:
                throw new ArgumentOutOfRangeException(nameof(type));
        }

        _levelUpEffect.Play();
        // Each further level comes through here again. The loop already running is kept, since a
        // second one would sound over it and replace the only handle that can stop it.
        _levelUpContext ??= SoundManager.Instance.Alive()?.PlayByCueId("SE_System_Enpower", loop: true);
    }

    public void StopAnimation(AnimeType type)
    {
        // A request to end one kind of performance leaves another kind running.
        if (_type == type)
        {
            StopAnimation();
        }
    }

    public void StopAnimation()
    {
        // The clip's finish event may follow an explicit stop. Without this check the guard would
        // be lowered and the levels sent a second time.
        if (!IsPlaying)
        {
            return;
        }

        PlayState(AnimeState.Empty);
        if (_type == AnimeType.LevelUp)
        {
            _levelUpInputGuard.Deactivate();
        }
        else
        {
            GuardedScenes.LowerGuard();
        }

        // A limit break started no loop and gained no levels, and BreakLimitAsync makes its own
        // request, so nothing below applies to it.
        if (_type == AnimeType.LimitBreak)
        {
            _limitBreakEffect.Stop();
            return;
        }

        _levelUpEffect.Stop();
        StopSound();

        // The tutorial sends all its levels at its end.
        if (!_tutorialController.TutorialActive)
        {
            SendLevelsAsync().Forget("Sending a level-up");
        }
    }

    public void AnimatorEvent_LevelUpGaugeMin()
    {
        // The price of the next level is the full scale: with 30 items required the gauge runs
        // from 0 to 30 and starts empty.
        _levelUpItemGauge.SetGaugeMaxValue(_cardModel.LevelUpItemRequiredCount);
        _levelUpItemGauge.SetGaugeValue(0);
    }

    public void AnimatorEvent_LevelUpGaugeMax()
    {
        // Read before LevelUp changes the card, because the popup shows the gain: from 1200 to
        // 1235 it shows 35.
        var powerBefore = _cardModel.CardPower;
        // An event that arrives after the stop must not take another level, so IsPlaying is tested
        // before LevelUp is called.
        if (!IsPlaying || !_cardModel.LevelUp())
        {
            return;
        }

        _leveledUp.OnNext(_type);
        _animator.Play(AnimeState.ShowPopup, PopupLayer);
        _levelUpPopupPower.RichText.SetCount(_cardModel.CardPower - powerBefore);
        // IsPlaying is tested again because a LeveledUp subscriber may have stopped the
        // performance just now.
        if (IsPlaying && _cardModel.CanLevelUp())
        {
            StartAnimation(_type);
        }
    }

    public void AnimatorEvent_LimitBreak()
    {
        // The task is kept so that others can await the outcome, while Forget looks after the same
        // task here.
        LimitBreakResult = BreakLimitAsync();
        LimitBreakResult.Forget("Breaking a card's limit");
    }

    public void AnimatorEvent_Finished() => StopAnimation();

    /// <summary>
    /// The loop is played by the SoundManager, so it would go on after this object is gone.
    /// </summary>
    protected override void OnDestroy() => StopSound();

    private void StopSound()
    {
        _levelUpContext?.Stop();
        _levelUpContext = null;
    }

    private async Task SendLevelsAsync()
    {
        await _cardModel.SendServerLevelUp();
        _levelsSent.OnNext(Unit.Default);
    }

    private async Task<bool> BreakLimitAsync()
    {
        using var cancel = CancellationTokenSource.CreateLinkedTokenSource(DestroyToken);
        IsLimitBreakAccepted = await _cardModel.LimitBreak(cancel);
        // A refusal ends the performance early, while an accepted break lets the clip run to its
        // finish event. The object may have been destroyed during the await, hence the check
        // before touching its effects.
        if (!IsLimitBreakAccepted && this.IsAlive())
        {
            _limitBreakEffect.Clear();
            StopAnimation(AnimeType.LimitBreak);
        }

        _limitBreak.OnNext(_type);
        return IsLimitBreakAccepted;
    }

    private static class AnimeState
    {
        public const string Empty = "Empty";
        public const string LevelUpSlow = "LevelUp_Slow";
        public const string LevelUpFast = "LevelUp_Fast";
        public const string ShowPopup = "LevelUp_ShowPopup";
        public const string LimitBreak = "LimitBreak";
    }
}
