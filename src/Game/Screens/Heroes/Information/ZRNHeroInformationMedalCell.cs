/*
 * Draws one step of a hero's medals as acquired, next or locked, with its reward icon and its
 * count. Setup ties the cell to a record whenever a page is dealt, and UpdateView redraws the
 * state alone, which lets a running count-up call it on every tick. Taps and long presses leave
 * through OnHoldReward with the record held at that moment. The last acquired state is kept
 * between calls, so that reaching a step can be told from merely showing it.
 */
using System.Globalization;
using PBCommonObject;
using R3;
using Tempolane.Engine;

namespace Vay;

/// <summary>One medal step: what it gives, and how far it is filled.</summary>
public sealed class ZRNHeroInformationMedalCell : Component
{
    public static readonly Color MedalIconColorProgress = new(1, 1, 1, 200 / 255f);
    public static readonly Color MedalIconColoraGet = Color.White;

    private readonly Subject<HeroMedalStepMasterRecord> _onHoldReward = new();

    [FromScene] private UIImage _rewardIconImage;
    [FromScene] private UIImage _medalIconImage;
    [FromScene] private RichText _medalStepText;
    [FromScene] private SceneObject _medalValue;
    [FromScene] private RichText _medalValueText;
    [FromScene] private SceneObject _getObject;
    [FromScene] private SceneObject _lockObject;
    [FromScene] private SceneObject _frameProgressObject;
    [FromScene] private ParticleSystem _medalUpEffect;
    [FromScene] private UIButton _tapButton;
    [FromScene(Optional = true)] private float _longPressSec = 0.5f;

    /// <summary>
    /// The tap handler reads this field when the tap comes, so a cell reused for another page
    /// reports its present step.
    /// </summary>
    private HeroMedalStepMasterRecord _record = HeroMedalStepMasterRecord.Empty;
    private bool _initialized;
    private bool _prevAcquired;
    private string _rewardIcon = "";
    private string _medalIcon = "";

    public bool IsPlayingEffect => _medalUpEffect.IsPlaying;

    public Observable<HeroMedalStepMasterRecord> OnHoldReward => _onHoldReward;

    public void Setup(HeroModel model, HeroMedalStepMasterRecord record, int currentStep, int surplus, bool playEffect)
    {
        _record = record;
        // Cells are reused from page to page and set up again. Without this check, handlers would
        // pile up and one tap would be reported several times. The handler ignores steps with
        // neither reward nor note bonus, and taps while a dialog is showing.
        if (!_initialized)
        {
            _initialized = true;

            // A click has no other use here, so it explains the step too.
            _tapButton.OnAcceptedLongPressAsObservable(intervalSecond: _longPressSec).Merge(_tapButton.OnAcceptedClickAsObservable())
                .Where(_ => (_record.RewardComIdType != 0 || _record.NoteBonusInfoId != 0) && !NewDialogManager.I.AnyShowingDialog)
                .Subscribe(_ => _onHoldReward.OnNext(_record)).AddTo(this);
        }

        _medalStepText.SetText(record.HeroMedalStep);
        _rewardIconImage.LoadIfChanged(ref _rewardIcon, IconOf(record));
        // Relies on LoadIfChanged having put the new name into the field. IconOf gives an empty
        // name for a reward type it doesn't list, and the image is then hidden.
        _rewardIconImage.Object.SetActive(_rewardIcon.Length > 0);
        _medalIconImage.LoadIfChanged(ref _medalIcon, model.MedalItemModel.ImageAsset);
        _medalUpEffect.Object.SetActive(false);
        // Set before UpdateView, which then sees no change, so turning to a page of acquired steps
        // stays silent.
        _prevAcquired = currentStep >= record.HeroMedalStep;
        UpdateView(currentStep, surplus, playEffect);
    }

    public void UpdateView(int currentStep, int surplus, bool playEffect)
    {
        // With a current step of 4, steps up to 4 are acquired, 5 is next, and 6 onwards is
        // locked.
        var (isAcquired, isNext) = (_record.HeroMedalStep <= currentStep, _record.HeroMedalStep == currentStep + 1);
        _medalIconImage.Object.SetActive(isAcquired);
        _medalIconImage.Color = isAcquired ? MedalIconColoraGet : MedalIconColorProgress;
        _getObject.SetActive(isAcquired);
        _medalValue.SetActive(!isAcquired);
        _lockObject.SetActive(!isAcquired);
        _frameProgressObject.SetActive(isNext);
        // The surplus belongs to the next step alone: with 12 medals over and 30 needed, that cell
        // shows 12 above 30, while the cells after it show 0 above their own need.
        _medalValueText.Text = string.Create(CultureInfo.InvariantCulture, $"{(isNext ? surplus : 0)}\n{_record.NeedItemCount}");
        if (isNext && playEffect)
        {
            // Setup switched the effect's object off, so it has to be active again before Play.
            _medalUpEffect.Object.SetActive(true);
            _medalUpEffect.Play();
        }

        // Comparing with the former state plays the sound once, on the tick that reaches the step,
        // although UpdateView runs again on later ticks.
        if (_record.NoteBonusInfoId != 0 && _prevAcquired != isAcquired)
        {
            SoundManager.Instance.Alive()?.PlayByCueId("SE_System_HeroEnpower");
        }

        _prevAcquired = isAcquired;
    }

    /// <summary>A note bonus wins over a reward.</summary>
    private static string IconOf(HeroMedalStepMasterRecord step) => NoteGetListController.Describe(step.NoteBonusInfoId)?.Icon
        ?? (step.RewardComIdType is ComIdType.Item or ComIdType.AvatarParts or ComIdType.MoneyFree or ComIdType.HeroCostume or ComIdType.Story or ComIdType.Note
            ? RewardModel.Create(step.RewardComIdType, step.RewardComId, step.RewardComCount).IconImageAsset
            : "");
}
