/*
 * Keeps the number of boost points the next live will consume and shows what it means for the
 * player. InitBoostSlider sets the limits and handlers, and SetBoostPoint then loads the previous
 * choice. ShowConsumption keeps the stored number, slider and label equal, and
 * SetBoostPointAndLiveButtonDisplay works out the shortage, the Prime balloon and the buttons from
 * it. Pressing the slider opens a dialog that follows the value until release or the timer closes
 * it.
 */
using R3;
using Tempolane.Engine;
using ViewMode = Vay.ZRNSongSelectSceneController.ViewMode;

namespace Vay;

// The boost slider and what it does to the live button.
public sealed partial class ZRNSongSelectSongDetail
{
    private const string SliderSECueId = "SE_System_SlideBar";
    private const double _boostSettingAutoCloseTime = 1;

    [FromScene] private ZRNSongSelectBoostSetting _boostSettingTemplate;
    [FromScene] private SceneObject _boostSliderObj;
    [FromScene] private Slider _boostSlider;
    [FromScene] private RichText _boostConsumptionNumText;
    [FromScene] private SceneObject _boostPrimeBalloon;
    [FromScene] private RichText _boostPrimeText;
    [FromScene] private SceneObject _boostShortage;
    [FromScene] private RichText _boostShortageNumText;

    private int _consumeToBoost;
    /// <summary>
    /// The most points a player without Prime may spend; the slider itself reaches up to the Prime
    /// limit.
    /// </summary>
    private int _useBoostMaxNotPrime;
    private ZRNSongSelectBoostSetting? _boostSettingDialog;
    private IDisposable? _boostSettingAutoCloseTimer;

    /// <summary>The player is left with fewer points than chosen. Next time the choice counts again.</summary>
    public bool IsBoostCut { get; private set; }

    private static bool IsPrime => PlayerController.Player.PlayerInfoUseCase.IsPrime;

    private bool IsUserSetBpCanPlay => _consumeToBoost <= _useBoostMaxNotPrime || IsPrime;

    /// <summary>In a group's preparation there is no time for the store.</summary>
    private bool CanBuyPoints => _viewMode is ViewMode.Normal or ViewMode.IDRoomPrepare;

    /// <summary>
    /// The first match wins, so a choice that needs Prime replaces the text of whichever mode is
    /// on.
    /// </summary>
    private string LiveButtonTextId =>
        !IsUserSetBpCanPlay ? "TXT_UI@PrimeAppeal_Button01"
        : IsSoloMode ? "TXT_UI@LivePrepare_SoloMode"
        : _viewMode == ViewMode.LetsPlayMember ? "TXT_UI@LivePrepare_LetsPlay_MemberConfirmButton" : "TXT_UI@LivePrepare_MultiMode";

    /// <param name="isAlone">Practice and ranking lives have no slider.</param>
    public void SetBoostPoint(bool isAlone)
    {
        _boostSliderObj.SetActive(!isAlone && !DebugSettingsAsset.IsOffline);
        if (!DebugSettingsAsset.IsOffline)
        {
            IsBoostCut = false;
            ShowConsumption(isAlone ? 0 : PlayerInfoModel.Get().PrevConsumedBoostPointForLive);
            // Where points cannot be bought, a choice out of reach would block the live, so it is
            // lowered before the buttons are updated.
            if (!CanBuyPoints)
            {
                CutConsumption();
            }

            SetBoostPointAndLiveButtonDisplay();
        }
    }

    private void InitBoostSlider()
    {
        _boostSlider.Max = CommonInfoModel.GetInt("USE_BOOST_POINT_PRIME_MAX");
        _useBoostMaxNotPrime = CommonInfoModel.GetInt("USE_BOOST_POINT_MAX");
        // Names the first amount that needs Prime: with a limit of 3 it shows 4.
        _boostPrimeText.Text = TextFormat.Of("TXT_UI@LivePrepare_BPChange_PrimeOnlyFormat", _useBoostMaxNotPrime + 1);
        _boostSlider.Pressed.Add(OpenBoostSetting);
        _boostSlider.Released.Add(_ => CloseBoostSetting());
        _boostSlider.Changed.Add(OnSliderChanged);

        // Points come back, or are bought, while the player looks at the song.
        Follow(static () => (BoostCover.HeldPoints, IsPrime), _ => SetBoostPointAndLiveButtonDisplay());
    }

    /// <summary>The tutorial's live spends one point without showing it.</summary>
    private void SetTutorialBoost()
    {
        _toLetsPlayButton.Interactable = false;
        ShowConsumption(0);
        // Has to follow ShowConsumption(0), which would otherwise reset the number to 0.
        _consumeToBoost = 1;
    }

    /// <summary>Leaves as many of the points as the player holds and may spend.</summary>
    private void CutConsumption()
    {
        // Without Prime, with a limit of 3 and 2 points held, a choice of 5 is cut to 2. A choice
        // already within reach is left alone and not marked as cut.
        var reach = Math.Min(IsPrime ? (int)_boostSlider.Max : _useBoostMaxNotPrime, BoostCover.HeldPoints);
        if (_consumeToBoost > reach)
        {
            IsBoostCut = true;
            ShowConsumption(reach);
        }
    }

    private void ShowConsumption(int points)
    {
        _consumeToBoost = points;
        // Set silently, because OnSliderChanged would take this for the player's own choice and
        // clear IsBoostCut.
        _boostSlider.SetSilently(points);
        _boostConsumptionNumText.SetCount(points);
    }

    private void OnSliderChanged(float value)
    {
        // In other phases the stored consumption must not change any more, so the new value is
        // dropped.
        if (_screenPhase is not (ScreenPhase.Idle or ScreenPhase.LetsPlayOfferEnd))
        {
            return;
        }

        IsBoostCut = false;
        ShowConsumption((int)value);
        SoundManager.Instance.Alive()?.PlayByCueId(SliderSECueId);
        _boostSettingDialog.Alive()?.UpdateView(_consumeToBoost);
        SetBoostPointAndLiveButtonDisplay();
    }

    /// <summary>A drag that changes nothing for a second closes the dialog again; a pointer that is held still keeps it.</summary>
    private void OpenBoostSetting(PointerEvent press)
    {
        if (!_boostSettingDialog.IsAlive())
        {
            _boostSettingDialog = NewDialogManager.I.OpenDialogOverlay(_boostSettingTemplate).SetDisableLifetimeParent(Object);
            // Subscribed before the first UpdateView, so that a shortage found there is reported
            // too. A shortage also stops the running timer, which keeps the dialog open.
            _boostSettingDialog.OnPossessionShortageAsObservable().Subscribe(missing =>
            {
                _boostSettingAutoCloseTimer?.Dispose();
                ShowTextBPShortage(missing);
            });
            _boostSettingDialog.UpdateView((int)_boostSlider.Value);
            _boostSettingAutoCloseTimer = After(_boostSettingAutoCloseTime, () =>
            {
                // Read when the delay ends, not when the press begins, so a drag started in
                // between counts.
                if (press.HasDragged)
                {
                    CloseBoostSetting();
                }
            });
        }
    }

    private void CloseBoostSetting()
    {
        // Stopped first, so that an old timer cannot close a dialog opened later.
        _boostSettingAutoCloseTimer?.Dispose();
        _boostSettingDialog.Alive()?.Close();
        _boostSettingDialog = null;
    }

    private void SetBoostPointAndLiveButtonDisplay()
    {
        if (!DebugSettingsAsset.IsOffline)
        {
            // With 5 chosen and 3 held, 2 are missing; a surplus counts as 0 and hides the notice.
            ShowTextBPShortage(Math.Max(0, _consumeToBoost - BoostCover.HeldPoints));
            SwitchPrimeAppealDisp();
        }
    }

    private void ShowTextBPShortage(int missing)
    {
        _boostShortage.SetActive(missing > 0);
        _boostShortageNumText.Text = MasterManager.GetText("TXT_UI@LivePrepare_BPChange_BPLack") + CountText.Of(missing);
    }

    private void SwitchPrimeAppealDisp()
    {
        // In this phase the balloon is hidden and the buttons keep their last text and state.
        var isLocked = _screenPhase == ScreenPhase.IDRoomLetsPlayFinish;
        _boostPrimeBalloon.SetActive(!isLocked && !IsUserSetBpCanPlay);
        if (isLocked)
        {
            return;
        }

        var isReady = IsUserSetBpCanPlay && _consumeToBoost <= BoostCover.HeldPoints;
        _toLiveOrPrimeButton.SetButtonTextById(LiveButtonTextId);
        // Stays usable without enough points or Prime where the player can still buy them. The
        // other button has no such exception and needs a choice that can be played now.
        _toLiveOrPrimeButton.Interactable = isReady || CanBuyPoints;
        _toLetsPlayButton.Interactable = isReady && !_isTutorial;
    }
}
