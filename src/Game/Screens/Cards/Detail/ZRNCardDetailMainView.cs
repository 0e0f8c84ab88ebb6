/*
 * Shows one card and keeps its widgets in step with the model. Setup stores the model, hands it to
 * the animation and the voices, and calls UpdateViewState, which writes the values out again.
 * Later changes, such as another picture or a gained level, alter the model first and then call
 * UpdateViewState. Buttons are bound in OnFirstFrame, apart from Setup, which can run many times.
 * The zoomed pictures form a small cycle of their own, kept in _cardZoomMode.
 */
using R3;
using Tempolane.Engine;
using CantEditCard = Vay.ZRNCardDetailSceneController.CantEditCard;

namespace Vay;

/// <summary>The card detail's picture and values.</summary>
public sealed partial class ZRNCardDetailMainView : CardSheetView
{
    /// <summary>
    /// Owned by this view and disposed with it. The voice methods below pass their calls on to it.
    /// </summary>
    private readonly CardMemberVoice _voice = new();

    [FromScene] private RichText _cardLevel;
    [FromScene] private RichText _cardLevelMax;
    [FromScene] private RichText _limitBreakLevelCurrent;
    [FromScene] private RichText _limitBreakLevelMax;
    [FromScene] private SceneObject _limitBreakEffect;
    [FromScene] private SceneObject _levelUpEffect;
    [FromScene] private SceneObject _growLuckEffect;
    [FromScene] private SceneObject _new;
    [FromScene] private SceneObject _noExtras;
    [FromScene] private ZRNCardDetailCardNum _cardNum;
    [FromScene] private ZRNCardDetailImageGauge _cardLuckGauge;
    [FromScene] private UIButton _costumePreviewButton;
    [FromScene] private UIButton _imageChangeButton;
    [FromScene] private UIButton _zoomButton;
    [FromScene] private ZRNCardDetailCardImageView _zoomCardImageView;
    [FromScene] private ZRNCardDetailCardImageView _zoomCardImageView01;
    /// <summary>
    /// The present zoom step, where None means that no zoomed picture is open. ShowCardImageView
    /// and HideCardImageView keep it in line with the two zoom views.
    /// </summary>
    [FromScene(Optional = true)] private ImageZoomMode _cardZoomMode;
    [FromScene] private ZRNCardDetailAnimation _animation;
    [FromScene] private ZRNTutorialCardDetailController _tutorialController;

    public CantEditCard IsCardEditNg { get; private set; }

    public void Setup(int cardId, CantEditCard isCardEditNg) => Setup(CardModel.Get(cardId), isCardEditNg);

    /// <summary>
    /// The model is stored first, because both loading the voices and drawing read it from the
    /// field. A second call moves the view to another card or refreshes the same one.
    /// </summary>
    public void Setup(CardModel cardModel, CantEditCard isCardEditNg)
    {
        (_cardModel, IsCardEditNg) = (cardModel, isCardEditNg);
        _animation.SetUp(cardModel);
        LoadCardMemberVoiceBank();
        UpdateViewState();
    }

    public void UpdateViewState()
    {
        var card = _cardModel;
        // The picture on show counts as well, so one owned picture leaves nothing to change to,
        // and the button needs at least two.
        var (hasCostumes, hasSecondPicture) = (card.AllCostumes.Count > 0, card.GetOwnedCardImageVoicesCount() > 1);
        _costumePreviewButton.SetActive(hasCostumes);
        // The button is visible as soon as the card has costumes, but can be pressed only when one
        // of them is owned.
        _costumePreviewButton.Interactable = card.GetFirstCostumes(needOwned: true) != null;
        _imageChangeButton.SetActive(hasSecondPicture);

        ShowCard();
        _cardLevel.SetText(card.cardLevel);
        _cardLevelMax.SetText(card.CardLevelMax);
        _limitBreakLevelCurrent.SetText(card.limitBreakLevel);
        _limitBreakLevelMax.SetText(card.LimitBreakLevelMax);
        _new.SetActive(card.IsMarkedNew);

        _costumeIcon.Object.SetActive(hasCostumes);
        // Coloured as enabled only when no costume is closed any more: with three costumes and one
        // still closed, the icon keeps the disabled colour.
        _costumeIcon.Color = card.GetClosedCostumesCount() == 0 ? EnabledIconColor : DisableldIconColor;
        _cardImageIcon.Object.SetActive(card.GetAllOpenableCardImageVoicesCount() > 0);
        _cardImageIcon.Color = hasSecondPicture ? EnabledIconColor : DisableldIconColor;
        // Reads the picture icon's state back, so it has to come after the icon has been switched
        // above.
        _noExtras.SetActive(!hasCostumes && !_cardImageIcon.Object.ActiveSelf);
        CardGrowthMarks.Show(card, _limitBreakEffect, _growLuckEffect, _levelUpEffect);

        _cardNum.UpdateViewState(card);
        _cardPowerGauge.SetGaugeValue(card.CardPower);

        // The value comes first, so that the first fill plays no effects.
        _cardLuckGauge.Value.Value = card.luck;
        // Stays on from here, so a redraw after luck has grown can play the effects.
        _cardLuckGauge.EffectEnabled.Value = true;
        UpdateGrowthButtons();
    }

    /// <summary>True when the back key closed a zoomed picture.</summary>
    public bool OnPressBackKeyMethod()
    {
        // False hands the key back to the scene controller, which then treats it as a press of the
        // header's back button.
        if (!Object.IsActive || _cardZoomMode == ImageZoomMode.None)
        {
            return false;
        }

        UIButton.PlaySE(SystemSe.Close);
        HideCardImageView();
        return true;
    }

    /// <summary>Goes on to the next zoom step, and from the last one back to the screen.</summary>
    public void ShowCardImageView()
    {
        UIButton.PlaySE(SystemSe.Tap);
        // The remainder brings the last step round to the first value: if MAX were 3, the steps
        // would run 0, 1, 2, 0.
        var mode = (ImageZoomMode)(((int)_cardZoomMode + 1) % (int)ImageZoomMode.MAX);
        // Hiding resets _cardZoomMode to None. The next step is therefore worked out before this
        // call and stored after it; in another order the cycle would not get past its first step.
        HideCardImageView();
        _cardZoomMode = mode;
        if (mode != ImageZoomMode.None)
        {
            // Rotate has a view of its own, and the other steps share the second one.
            var view = mode == ImageZoomMode.Rotate ? _zoomCardImageView : _zoomCardImageView01;
            view.Object.SetActive(true);
            view.Setup(_cardModel);
        }
    }

    public void HideCardImageView()
    {
        _cardZoomMode = ImageZoomMode.None;
        _zoomCardImageView.Object.SetActive(false);
        _zoomCardImageView01.Object.SetActive(false);
    }

    /// <summary>
    /// Input is blocked while the request runs, and the using blocks release it even if the request
    /// throws. The token is linked to the view's, so destroying the view cancels the request.
    /// </summary>
    public async Task NextCardImageVoice()
    {
        using (var cancel = CancellationTokenSource.CreateLinkedTokenSource(DestroyToken))
        using (GlobalCanvasManager.Instance!.InputGuard.Auto())
        {
            await _cardModel.NextCardImageVoice(cancel);
        }

        RedrawIfAlive();
    }

    /// <summary>
    /// Does the same without a server. Nothing is awaited, so the view cannot vanish in between and
    /// is redrawn without a check.
    /// </summary>
    public void OffLineNextCardImageVoice()
    {
        using (GlobalCanvasManager.Instance!.InputGuard.Auto())
        {
            _cardModel.OffLineNextCardImageVoice();
        }

        UpdateViewState();
    }

    public void LoadCardMemberVoiceBank() => _voice.Load(_cardModel);

    public void UnloadCardMemberVoiceBank() => _voice.Unload();

    public void PlayCardMemberVoice(string cueId) => _voice.Play(cueId);

    public void CancelCardMemberVoiceToken() => _voice.Cancel();

    /// <summary>
    /// Binds here and not in Setup, since binding at each refresh would make one press act several
    /// times.
    /// </summary>
    protected override void OnFirstFrame()
    {
        BindGrowthButtons();
        // The button's own sound is off because ShowCardImageView plays the tap sound itself.
        _zoomButton.OnAcceptedClickAsObservable(playSE: false).Subscribe(_ => ShowCardImageView()).AddTo(this);
        // Both zoomed views get the zoom button's action, so a press on the picture moves on to
        // the next step.
        _zoomCardImageView.PressActionFilter = _zoomCardImageView01.PressActionFilter = ShowCardImageView;
        _costumePreviewButton.OnAcceptedClickAsObservable().Subscribe(_ => PreviewCostumeAsync().Forget("Previewing a costume")).AddTo(this);
        _imageChangeButton.OnAcceptedClickAsObservable().Subscribe(_ => ChangePicture()).AddTo(this);
    }

    protected override void OnDestroy() => _voice.Dispose();

    private void ChangePicture()
    {
        if (DebugSettingsAsset.IsOffline)
        {
            OffLineNextCardImageVoice();
        }
        else
        {
            NextCardImageVoice().Forget("Changing a card's picture");
        }
    }

    /// <summary>
    /// For use after an await, when the view may have been destroyed in the meantime.
    /// </summary>
    private void RedrawIfAlive()
    {
        if (this.IsAlive())
        {
            UpdateViewState();
        }
    }

    /// <summary>
    /// Needs an owned costume and a preview scene that really opened; if either is missing, it ends
    /// without doing anything more.
    /// </summary>
    private async Task PreviewCostumeAsync()
    {
        if (_cardModel.GetFirstCostumes(needOwned: true) is { } costume
            && await GuardedScenes.OpenAsync<ZRNHeroCostumeSceneController>(SceneKeyDef.HeroCostume) is { } preview)
        {
            // The guard is lowered twice: here, when the preview has opened, and again when it has
            // closed. The second subscription ends with the preview, not with this view.
            GuardedScenes.LowerGuard();
            preview.Setup(costume.HeroInfoId, costume.CostumeInfoId, _cardModel.id);
            preview.OnClosedAsObservable().Subscribe(_ => GuardedScenes.LowerGuard()).AddTo(preview);
        }
    }
}
