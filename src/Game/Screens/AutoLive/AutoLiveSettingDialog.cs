/*
 * Lets the player set up a run of automatic lives and hands the choice to AutoLiveManager.
 * InitButtons fills the controls, either from the manager when the player returns to this dialog
 * or from the saved details, and Refresh recomputes the boost point figures after each slider
 * step. Confirm stores the choice in the manager and then goes on to the shortage dialog or to the
 * confirmation.
 */
using R3;
using Tempolane.Engine;

namespace Vay;

/// <summary>How many lives play themselves, for how many boost points, with which songs and deck.</summary>
public sealed class AutoLiveSettingDialog : BaseDialog
{
    [FromScene] private Toggle _isFavoriteOnly;
    [FromScene] private Slider _playSongSlider;
    [FromScene] private RichText _playSongCount;
    [FromScene] private UIButton _playSongCountUp;
    [FromScene] private UIButton _playSongCountDown;
    [FromScene] private Slider _useBPOnceSlider;
    [FromScene] private RichText _useBPOnceCount;
    [FromScene] private UIButton _useBPOnceCountUp;
    [FromScene] private UIButton _useBPOnceCountDown;
    [FromScene] private RichText _needBP;
    [FromScene] private RichText _beforeBP;
    [FromScene] private RichText _afterBP;
    [FromScene] private Color _enoughTextColor;
    [FromScene] private Color _shortageTextColor;
    [FromScene] private Toggle _deckTypePower;
    [FromScene] private Toggle _deckTypeLuck;
    [FromScene] private Toggle _deckTypePrev;
    [FromScene] private Toggle _deckTypeEventPt;
    [FromScene] private UIButton _okButton;
    [FromScene] private UIButton _detailButton;
    [FromScene] private UIButton _howToButton;
    [FromScene] private int _playSongMaxCount = 30;

    /// <summary>
    /// Held points plus what the recovery items would give: 3 points and 2 items worth 10 each make
    /// 23. InitButtons sets it, and Refresh only reads it.
    /// </summary>
    private int currentBP;

    public bool IsFavoriteOnly => _isFavoriteOnly.IsOn;

    public int PlaySongCount => (int)_playSongSlider.Value;

    public int UseBPOnce => (int)_useBPOnceSlider.Value;

    private static AutoLiveManager Manager => AutoLiveManager.Instance!;

    /// <summary>In the order of the deck types.</summary>
    private Toggle[] DeckToggles => [_deckTypePower, _deckTypeLuck, _deckTypePrev, _deckTypeEventPt];

    public override void Refresh()
    {
        // Five lives at 3 points each need 15, so 23 leave 8. Below zero only the colour changes
        // here; whether the run can start is decided in Confirm.
        var left = currentBP - PlaySongCount * UseBPOnce;
        _playSongCount.Text = TextFormat.Of("TXT_UI@AutoLiveConfig_SongUnit", PlaySongCount);
        _useBPOnceCount.SetCount(UseBPOnce);
        _needBP.SetCount(PlaySongCount * UseBPOnce);
        _beforeBP.Text = CountText.OfBoost(currentBP);
        _afterBP.Text = CountText.OfBoost(left);
        _afterBP.Color = left < 0 ? _shortageTextColor : _enoughTextColor;
    }

    protected override void InitButtons()
    {
        base.InitButtons();
        // Clears the manager's flag when no favourite has been played, so it has to run before the
        // flag is read below.
        Manager.ValidatePlayFavoriteOnlyFlag();
        var (isReturning, saved) = (Manager.ReturnSettingDialog, AutoLiveDetailModel.Get());
        // The flag counts for one opening only; the next one starts from the saved details again.
        Manager.ReturnSettingDialog = false;
        _isFavoriteOnly.SetSilently(isReturning ? Manager.PlayFavoriteOnly : saved.IsFavoriteOnly);
        _isFavoriteOnly.Changed.Add(CheckFavorites);
        _deckTypeEventPt.Object.SetActive(EventModel.GetCurrent() is { IsEmpty: false, Period: EventModel.PeriodType.Open });
        // The event toggle must be shown or hidden before this, since a hidden toggle cannot be
        // chosen. A saved type 3 without an open event falls back to power, as does a number
        // outside the array.
        var chosen = DeckToggles.ElementAtOrDefault((int)(isReturning ? Manager.DeckType : saved.AutoLiveDeckType));
        (chosen is { Object.ActiveSelf: true } ? chosen : _deckTypePower).SetSilently(true);
        _playSongSlider.Max = _playSongMaxCount;
        _useBPOnceSlider.Max = CommonInfoModel.GetInt(PlayerController.Player.PlayerInfoUseCase.IsPrime ? "USE_BOOST_POINT_PRIME_MAX" : "USE_BOOST_POINT_MAX");
        // Both maximums are set before the values. A fresh opening starts at one live and one
        // point.
        Bind(_playSongSlider, _playSongCountDown, _playSongCountUp, isReturning ? Manager.RequirePlayCount : 1);
        Bind(_useBPOnceSlider, _useBPOnceCountDown, _useBPOnceCountUp, isReturning ? Manager.UseBPOnce : 1);
        _okButton.OnAcceptedClickAsObservable().Where(_ => IsButtonClickableState()).Subscribe(_ => Confirm()).AddTo(this);
        _detailButton.OnAcceptedClickAsObservable().Subscribe(_ => Manager.OpenAutoLiveDetailConfig()).AddTo(this);
        _howToButton.OnAcceptedClickAsObservable().Subscribe(_ => TutorialHelper.ShowHowToDialog(Object, (int)TutorialID.AutoLive, canCloseReachedLastPage: false)).AddTo(this);
        var item = ItemModel.Get(AutoLiveManager.Item_Stamina);
        currentBP = BoostCover.HeldPoints + item.count * item.Value1;
    }

    /// <summary>The step buttons move the slider silently, since they have a sound of their own.</summary>
    private void Bind(Slider slider, UIButton down, UIButton up, int value)
    {
        // Set silently, so that opening the dialog plays no slider sound.
        slider.SetSilently(value);
        slider.Changed.Add(_ =>
        {
            SoundManager.Instance.Alive()?.PlayByCueId("SE_System_SlideBar");
            Refresh();
        });
        // Both buttons feed one stream, as -1 or +1. The silent change does not run the handler
        // above, so Refresh is called by hand.
        Observable.Merge(down.OnAcceptedClickAsObservable().Select(_ => -1), up.OnAcceptedClickAsObservable().Select(_ => 1)).Subscribe(step =>
        {
            slider.SetSilently(slider.Value + step);
            Refresh();
        }).AddTo(this);
    }

    private void CheckFavorites(bool isOn)
    {
        // Only switching on is checked. The silent reset keeps this handler from running again.
        if (isOn && AutoLiveManager.FavoriteProblem() is { } problem)
        {
            _isFavoriteOnly.SetSilently(false);
            this.NotifyAsync("TXT_UI@General_Title_Confirm", problem, "TXT_UI@General_CloseButton").Forget("Refusing favourites only");
        }
    }

    private void Confirm()
    {
        // The position of the toggle is cast to the deck type, so DeckToggles must keep the order
        // of that enum: the third toggle gives type 2. The choice is stored before the check,
        // because the manager works out the cost from its own counts.
        Manager.SetAutoLiveConfig(IsFavoriteOnly, (AutoLiveDetailEntity.AutoLiveDeckType)Array.FindIndex(DeckToggles, toggle => toggle.IsOn), PlaySongCount, UseBPOnce);
        if (!Manager.IsPlayableByCurrentResource())
        {
            Manager.OpenBMShortageDialog().Forget("Offering boost points");
            return;
        }

        // The subscription has to stand before the click is reported, or the Ok that opens the
        // confirmation would be missed.
        OnSelected.Where(kind => kind == ButtonKind.Ok).Subscribe(_ => Manager.OpenConsumeConfirmDialog().Forget("Confirming the automatic lives"));
        OnButtonClicked(ButtonKind.Ok);
    }
}
