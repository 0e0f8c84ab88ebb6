using R3;
using Tempolane.Engine;

namespace Vay;

/// <summary>Pages of pictures, turned by arrows or swipes. Its close button can wait for the last page.</summary>
public sealed class IntroductionDialog : BaseDialog
{
    [FromScene] private UIButton _arrowButtonL;
    [FromScene] private UIButton _arrowButtonR;

    /// <summary>Stands in the place of the close button while that is held back.</summary>
    [FromScene] private UIButton _nextButton;
    [FromScene] private UITextPro _pageText;
    [FromScene] private UIImage _content;
    [FromScene] private ImageAspectRatioFitter _contentAspectRatioFitter;
    [FromScene] private ZRNHeroInformationMedalViewSwipeChecker _swipeChecker;
    [FromScene] private UIButton _joinButton;
    [FromScene] private UITextPro _joinButtonText;
    [FromScene] private UITextPro _captionText;
    private IReadOnlyList<string> _imageAssets = [];
    private int _currentPage;
    private bool _canCloseReachedLastPage;
    private bool _reachedLastPage;

    private bool IsFirstPage => _currentPage == 0;

    private bool IsLastPage => _currentPage >= _imageAssets.Count - 1;

    public void Setup(string title, string imageAsset, Action? buttonAction = null, string? buttonTextId = null) =>
        Setup(title, [imageAsset], canCloseReachedLastPage: true, buttonAction, buttonTextId);

    /// <summary>The action button is shown when both its action and its text are given.</summary>
    public void Setup(string title, IReadOnlyList<string> imageAssets, bool canCloseReachedLastPage, Action? buttonAction = null, string? buttonTextId = null)
    {
        SetTitleText(title);
        _imageAssets = imageAssets;
        _canCloseReachedLastPage = canCloseReachedLastPage;
        if (buttonAction != null && !string.IsNullOrEmpty(buttonTextId))
        {
            _joinButton.SetActive(true);
            _joinButtonText.TextId = buttonTextId;
            _joinButton.OnAcceptedClickAsObservable().Subscribe(_ =>
            {
                buttonAction();
                Close();
            }).AddTo(this);
        }

        UpdateView();
    }

    public void SetupForTutorial(IReadOnlyList<string> imageAssets, bool canCloseReachedLastPage) =>
        Setup(MasterManager.GetText("TXT_UI@OutgameTutorial_Title01"), imageAssets, canCloseReachedLastPage);

    /// <summary>Leaves by the button in the middle, which turns the pages until the last one was seen.</summary>
    public override void OnPressBackKey()
    {
        if (IsButtonClickableState() && !EventSystemUtility.ClickIfUsable(_closeButton))
        {
            EventSystemUtility.ClickIfUsable(_nextButton);
        }
    }

    protected override void InitButtons()
    {
        InitCloseAndBgButton();
        _arrowButtonL.OnAcceptedClickAsObservable().Subscribe(_ => Turn(isBack: true)).AddTo(this);
        _arrowButtonR.OnAcceptedClickAsObservable().Merge(_nextButton.OnAcceptedClickAsObservable()).Subscribe(_ => Turn(isBack: false)).AddTo(this);
        _swipeChecker.OnDragged = Turn;
    }

    private void Turn(bool isBack)
    {
        if (!(isBack ? IsFirstPage : IsLastPage))
        {
            _currentPage += isBack ? -1 : 1;
            UpdateView();
        }
    }

    private void UpdateView()
    {
        _arrowButtonL.SetActive(!IsFirstPage);
        _arrowButtonR.SetActive(!IsLastPage);
        _reachedLastPage |= IsLastPage;

        // Enter reads on until all pages were seen, and then closes.
        _arrowButtonR.Get<DefaultFocus>()!.Enabled = !_reachedLastPage;
        _closeButton!.SetActive(_reachedLastPage || !_canCloseReachedLastPage);
        _nextButton.SetActive(!_closeButton.Object.ActiveSelf);
        _pageText.Object.SetActive(_imageAssets.Count > 1);
        _pageText.Text = TextFormat.Of("TXT_UI@IntroductionDialog_PageFormat", _currentPage + 1, _imageAssets.Count);
        if (_currentPage < _imageAssets.Count)
        {
            var picture = _imageAssets[_currentPage];
            _content.LoadHidden(picture, _contentAspectRatioFitter.UpdateRatio);

            // Words stand in the text tables rather than in the pictures.
            var captionId = $"TXT_UI@{picture}_Caption";
            _captionText.TextId = MasterManager.HasText(captionId) ? captionId : "";
        }
    }
}
