/*
 * Runs the profile card from opening to closing and wires its controls. Init must come before
 * Open, since it binds the buttons and puts the card into its hidden, empty state. Open shows the
 * card, waits for its layout and may show the tutorial, while Close hides it and reports through
 * OnClosed. Clicks mostly switch panels on and off, and those active states in turn decide what
 * the back key clicks and whether a report can be sent.
 */
using Tempolane.Engine;

namespace Vay;

/// <summary>The profile card: its controls, opening and closing.</summary>
public sealed partial class ZRNProfileRootView : Component
{
    [FromScene] private SceneObject _selfButtonRoot;
    [FromScene] private SceneObject _otherButtonRoot;
    [FromScene] private SceneObject _optionView;
    [FromScene] private SceneObject _reportDialog;
    [FromScene] private SceneObject _viewProfile;
    [FromScene] private SceneObject _noLabels;
    [FromScene] private SceneObject _viewRanking;
    [FromScene] private UIButton _closeButton;
    [FromScene] private UIButton _editButton;
    [FromScene] private UIButton _avatarEditButton;
    [FromScene] private UIButton _birthdayEditButton;
    [FromScene] private UIButton _cancelButton;
    [FromScene] private UIButton _followButton;
    [FromScene] private UIButton _unfollowButton;
    [FromScene] private UIButton _favoriteButton;
    [FromScene] private UIButton _optionButton;
    [FromScene] private UIButton _optionCloseButton;
    [FromScene] private UIButton _reportOpenButton;
    [FromScene] private UIButton _reportExecuteButton;
    [FromScene] private UIButton _reportCancelButton;
    [FromScene] private UIButton _twitterLinkButton;
    [FromScene] private UIButton _howToButton;
    [FromScene] private UIButton _rankingButton;
    [FromScene] private Toggle _blockPlayerToggle;
    [FromScene] private Toggle _mutePlayerToggle;
    [FromScene] private List<Toggle> _reason;
    [FromScene] private AlphaGroup _canvasGroup;
    [FromScene] private LayoutGroupRefresher _layoutGroupRefresher;

    private InputGuard _inputGuard = null!;
    /// <summary>
    /// Kept by Close so that OnCloseAnimationEnd, which takes no argument, can pass it to OnClosed.
    /// </summary>
    private bool _isExit;
    /// <summary>
    /// Remembers DisableFeatureButtons for SwitchView, which would otherwise enable the edit button
    /// again on the way back from the ranking.
    /// </summary>
    private bool _isViewOnly;
    /// <summary>
    /// True while the ranking stands in for the profile. The panel states set in Init match the
    /// initial false.
    /// </summary>
    private bool _viewFlg_R;

    public Action? OnEditViewCalled { get; set; }

    /// <summary>The argument is true to leave the screen, false when the edit panel opens.</summary>
    public Action<bool>? OnClosed { get; set; }

    /// <summary>
    /// Run this once per view, because BindButtons adds its toggle handlers with each call.
    /// </summary>
    public void Init(InputGuard networkInputGuard)
    {
        Object.SetActive(false);
        _viewProfile.SetActive(true);
        _viewRanking.SetActive(false);
        _inputGuard = networkInputGuard;
        BindButtons();
        _avatar.Init(0);
        SetEmpty();
        InitRankingHistory();
    }

    public void Open() => OpenAsync().Forget("Opening the profile card");

    public void Close(bool exit)
    {
        _isExit = exit;
        Object.SetActive(false);
        OnCloseAnimationEnd();
    }

    public void OnCloseAnimationEnd()
    {
        // The guard goes down before the listener runs, so a guard raised by the listener stays
        // up.
        GlobalCanvasManager.Instance.Alive()?.InputGuard.Deactivate();
        OnClosed?.Invoke(_isExit);
    }

    public void DisableFeatureButtons()
    {
        _isViewOnly = true;
        UIButton[] buttons = [_editButton, _avatarEditButton, _birthdayEditButton, _followButton, _unfollowButton, _favoriteButton, _optionButton, _twitterLinkButton];
        foreach (var button in buttons)
        {
            button.Interactable = false;
        }
    }

    public void OpenOptionView() => _optionView.SetActive(true);

    /// <summary>
    /// Looks at the report dialog first, then the options, then the card itself. With the options
    /// open on a card that shows _selfButtonRoot, the first press clicks _optionCloseButton and
    /// only the next one reaches _closeButton.
    /// </summary>
    public void OnPressBackKeyMethod() => EventSystemUtility.ClickIfUsable(
        _reportDialog.ActiveSelf ? _reportCancelButton : _optionView.ActiveSelf ? _optionCloseButton : _selfButtonRoot.ActiveSelf ? _closeButton : _cancelButton);

    public void OpenNetworkResultErrorDialog(string messageId) => SocialApi.ShowNotice(messageId, SocialApi.InformationTitle);

    protected override void OnUpdate()
    {
        if (_reportDialog.ActiveSelf)
        {
            // Checked on every update while the dialog is open, so switching off the last chosen
            // reason disables the button again.
            _reportExecuteButton.Interactable = _reason.Exists(static toggle => toggle.IsOn);
        }
    }

    private void BindButtons()
    {
        // The screen name is read at the click, not while binding, so it is the one of the profile
        // shown by then. Escaping keeps it a single path segment: "a/b" becomes "a%2Fb".
        _twitterLinkButton.WhenClicked(() => WebLinks.Open($"{MasterManager.GetUrl("TWITTER_URL")}/{Uri.EscapeDataString(_twitterScreenName)}"));
        _howToButton.SetActive(!DebugSettingsAsset.IsOffline);
        _howToButton.WhenClicked(() => TutorialHelper.ShowHowToDialog(Object, (int)TutorialID.ProfileCard, canCloseReachedLastPage: false));
        _closeButton.WhenClicked(() => Close(exit: true), autoGuard: true);
        _cancelButton.WhenClicked(() => Close(exit: true), autoGuard: true);
        _editButton.WhenClicked(CloseForEditing, autoGuard: true);
        _avatarEditButton.WhenClicked(EditAvatarAsync);
        _birthdayEditButton.WhenClicked(EditBirthdayAsync);
        _followButton.WhenClicked(FollowAsync);
        _unfollowButton.WhenClicked(UnfollowAsync);
        _favoriteButton.WhenClicked(OnToggleFavoriteAsync);
        _reportExecuteButton.WhenClicked(OnReportPlayerExecuteAsync);
        _blockPlayerToggle.Changed.Add(OnToggleBlockPlayer);
        _mutePlayerToggle.Changed.Add(OnToggleMutePlayer);
        _optionButton.WhenClicked(() => _optionView.SetActive(!_optionView.ActiveSelf));
        _optionCloseButton.WhenClicked(() => _optionView.SetActive(false));
        _reportOpenButton.WhenClicked(OpenReportDialog);
        _reportCancelButton.WhenClicked(() => _reportDialog.SetActive(false));
        _rankingButton.WhenClicked(SwitchView);
    }

    private void CloseForEditing()
    {
        // OnClosed hears false before OnEditViewCalled runs, so its listener can tell editing from
        // leaving.
        Close(exit: false);
        OnEditViewCalled?.Invoke();
    }

    private void OpenReportDialog()
    {
        _optionView.SetActive(false);
        // Reasons left from an earlier report would make the report button usable at once.
        _reason.ForEach(toggle => toggle.IsOn = false);
        _reportDialog.SetActive(true);
    }

    private void SwitchView()
    {
        _viewFlg_R = !_viewFlg_R;
        _viewProfile.SetActive(!_viewFlg_R);
        _viewRanking.SetActive(_viewFlg_R);
        // The caption names the view the next click leads to, so it is the opposite of the one now
        // shown.
        _rankingButton.SetButtonText(MasterManager.GetFixedText(_viewFlg_R ? "プロフィールを見る" : "ランキング履歴を見る"));
        // Editing needs both the profile side and a card that is not view-only.
        _editButton.Interactable = !_viewFlg_R && !_isViewOnly;
        if (_viewFlg_R)
        {
            EventUpdate().Forget("Loading the ranking history");
        }
    }

    private async Task OpenAsync()
    {
        Object.SetActive(true);
        // A blocked player is shown as muted too, even without an entry in MutedIds. The silent
        // set keeps this display step from acting like a click on the toggle.
        _mutePlayerToggle.SetSilently(MutedIds.Contains(_playerId) || PlayerInfo.IsBlock(_playerId));
        // The card becomes opaque only once the layout has settled, so its parts are not seen
        // moving into place.
        await Wait.Until(() => _layoutGroupRefresher.IsDone, DestroyToken);
        _canvasGroup.Alpha = 1;
        // The pattern also fails on null, so a missing tutorial entry is skipped just like a
        // passed one.
        if (!DebugSettingsAsset.IsOffline && TutorialModel.Get(TutorialID.ProfileCard) is { Passed: false } tutorial)
        {
            await TutorialHelper.ShowHowToDialog(Object, tutorial, canCloseReachedLastPage: true).AwaitClosedAsync(DestroyToken);
            // If the card was destroyed while the dialog was open, the method ends here and the
            // tutorial is not marked as passed.
            DestroyToken.ThrowIfCancellationRequested();
            tutorial.Pass().Forget("Passing the profile tutorial");
        }
    }
}
