/*
 * Opens, refreshes and closes the live preparation, and holds the state that the group and start
 * logic work on. Init wires the callbacks once; each Open then resets the phase, fills the views
 * for a song and begins two spans, one for the opening and a shorter one for the time in which
 * choices can change. Scene unload messages refresh what a closed sub scene may have changed.
 * Closing runs in steps: Close plays the clip, the clip calls OnClosed, and switching the object
 * off reaches OnDisable, which resets the state.
 */
using R3;
using Tempolane.Engine;
using static Vay.SongSelect.Utils;
using ViewMode = Vay.ZRNSongSelectSceneController.ViewMode;
using CantEditCard = Vay.ZRNCardDetailSceneController.CantEditCard;

namespace Vay;

/// <summary>The preparation of a live: the song, the deck, the costumes and the buttons that start it. It reports its decisions to the song select.</summary>
public sealed partial class ZRNSongSelectSongDetail : Component, PlatformEvent.IBackKeyHandler
{
    private const string _titleTextId = "TXT_UI@LivePrepare_Title";

    [FromScene] private InputGuard _inputGuard;
    [FromScene] private Animator _animator;
    [FromScene] private ZRNSongSelectSongDetailSongInfo _info;
    [FromScene] private SongStageSwitch _stageSwitch;
    [FromScene] private ZRNSongSelectSongDetailCostume _costumeView;
    [FromScene] private ZRNSongSelectSongDetailDeck _deckView;
    [FromScene] private ZRNSongSelectDetailScoreRanking _scoreRankingView;
    [FromScene] private ZRNSongSelectSongDetailTab _CostumeTab;
    [FromScene] private ZRNSongSelectSongDetailTab _DeckTab;
    [FromScene] private SceneObject _eventBounusIcon;
    [FromScene] private SceneObject _defaultButtonObject;
    [FromScene] private SceneObject _scoreRankingButton;
    [FromScene] private ZRNTutorialSongSelectController _liveTutorialController;

    /// <summary>
    /// Filled by LoadVoices on each opening and released when the player goes back or the object is
    /// destroyed.
    /// </summary>
    private readonly HeldBanks _voices = new();

    private bool _isScoreRanking;
    private bool _isTutorial;
    private ViewMode _viewMode;
    private ZRNSongSelectSceneController.OpenParam? _openParam;
    private ScreenPhase _screenPhase;
    private CloseMode _closeMode;
    private int _songIdForBack;
    /// <summary>
    /// Null for the random song, and for an id without a master record. The views and the stage
    /// choice treat both alike.
    /// </summary>
    private SongInfoMasterRecord? _songInfo;

    /// <summary>
    /// Decides what input still counts. Idle allows changes and the back key, LetsPlayOfferEnd
    /// drops the back key, IDRoomLetsPlayFinish means locked, and Closing tells OnDisable that the
    /// input guard is still held.
    /// </summary>
    public enum ScreenPhase { NotOpen, Idle, LetsPlayOfferEnd, IDRoomLetsPlayFinish, Closing }

    /// <summary>
    /// Read by OnClosed: None and Back are reported to the owner, the two group modes are not.
    /// </summary>
    public enum CloseMode { None, Back, LetsPlayCancel, LetsPlayOk }

    public Action? OnSongDetailClosed { get; set; }

    /// <summary>The player prefers the other stage now, which the list behind shows too.</summary>
    public Action? OnStageSwitched { get; set; }

    /// <summary>What the live button promises, whatever becomes of the toggle behind this view.</summary>
    public bool IsSoloMode { get; private set; }

    /// <summary>
    /// Begun at the end of Open and ended by Close or OnDisable. Subscriptions and dialog waits use
    /// its token, so they do not outlive the opening.
    /// </summary>
    private Lifespan Opening => field ??= new(this);

    /// <summary>Ends when nothing can be changed any more; an answer would come too late.</summary>
    private Lifespan Preparation => field ??= new(this);

    private static ZRNOutgameHeaderController? Header => CommonUIManager.Instance.Alive()?.OutgameHeader.Alive();

    private static VolatileContext.Context Context => VolatileContext.Instance;

    public void Init()
    {
        // Subscriptions made here last as long as the component, so a second Init would make each
        // press count twice.
        BindLiveButtons();
        InitBoostSlider();
        _scoreRankingView.SetUpButton();
        _scoreRankingView.OnBack = OnClickBackButton;
        _stageSwitch.OnSwitched = () =>
        {
            // The open tab is kept, since the player switched the stage from within it.
            UpdateViews(backConfigScene: true);
            OnStageSwitched?.Invoke();
        };
    }

    /// <summary>The caller switches the object on first.</summary>
    public void Open(int songId, bool isSolo, ViewMode viewMode, ZRNSongSelectSceneController.OpenParam? openParam, bool isScoreRanking, bool isTutorial)
    {
        (_closeMode, _screenPhase) = (CloseMode.None, ScreenPhase.Idle);
        // Begun before the deck view receives the span in Setup.
        Preparation.Begin();
        (_viewMode, _openParam, IsSoloMode, _isScoreRanking, _isTutorial) = (viewMode, openParam, isSolo, isScoreRanking, isTutorial);
        _boostSlider.Interactable = _toLiveOrPrimeButton.Interactable = true;
        // Needs the mode fields set above, because refreshing the views reads the tutorial and
        // ranking flags. It also fills _songInfo, which SetupGroupViews checks later.
        SetSongId(songId);
        _toLiveOrPrimeButton.SetButtonTextById(LiveButtonTextId);
        SetBoostPoint(isSolo || isScoreRanking);
        _deckView.Setup(viewMode, openParam?.IsCardEditNg ?? CantEditCard.NONE, _inputGuard, Preparation);
        ShowDeckOrRanking();
        _animator.Play("Open_L_SongDetail");
        Header?.SetTitle(_titleTextId);
        _eventBounusIcon.SetActive(EventModel.InEvent && EventBounusSong(EventModel.GetCurrent(), songId, alltime: false));
        if (isTutorial)
        {
            SetTutorialBoost();
        }

        // Comes after the phase was set to Idle, since a member's countdown moves it on to
        // LetsPlayOfferEnd.
        SetupGroupViews();
        LoadVoices();
        Opening.Begin();
        Messages.Receive<Gpf.SceneUnloadedMessage>().Subscribe(message => OnSubSceneUnloaded(message.UnloadedSceneKey)).AddTo(Opening.Token);
        Header?.PushOnBackButtonClickedAsObservable().Subscribe(_ => OnClickBackButton()).AddTo(Opening.Token);
    }

    public void SetSongId(int songId)
    {
        // Stored before UpdateViews, which looks the song up by this id. The refresh also brings
        // the deck tab to the front.
        _songIdForBack = songId;
        _deckView.SetSongId(songId);
        _costumeView.SetSongId(songId);
        UpdateViews(backConfigScene: false);
    }

    public void Close()
    {
        // Blocks input while the closing clip plays. OnDisable lifts the block, but only when it
        // finds the Closing phase set below.
        GlobalCanvasManager.Instance!.InputGuard.Activate();
        _screenPhase = ScreenPhase.Closing;
        Opening.End();
        Header?.SetTitle("TXT_UI@SongSelect_Title");
        Context.IsEnableStreamerModeOn = true;
        _animator.Play("Close_L_SongDetail");
    }

    /// <summary>Called by the opening clip.</summary>
    public void OnOpened() => ContinueTutorialAt(LiveTutorialProgress.LivePrepareFirstHalf);

    /// <summary>Called by the closing clip.</summary>
    public void OnClosed()
    {
        // After leaving or joining a group the owner is not told, so the song select does not act
        // as if the player had simply gone back.
        if (_closeMode is CloseMode.None or CloseMode.Back)
        {
            OnSongDetailClosed?.Invoke();
        }

        _scoreRankingView.SetScoreEventIconActive(false);
        // Switching off leads to OnDisable, which releases the input guard and ends both spans.
        Object.SetActive(false);
    }

    public void OnPressBackKey()
    {
        // A room final, a running group countdown, a locked or closing preparation and the
        // tutorial all swallow the key. Otherwise it goes to the header, whose back event leads to
        // OnClickBackButton.
        if (_viewMode != ViewMode.IDRoomFinal && _screenPhase is ScreenPhase.NotOpen or ScreenPhase.Idle && !IsInLiveTutorial())
        {
            Header?.OnPressBackKeyMethod();
        }
    }

    protected override void OnEnable() => PlatformEvent.PushBackKeyHandler(this);

    protected override void OnDisable()
    {
        PlatformEvent.RemoveBackKeyHandler(this);
        // An object switched off without Close never took the guard, so it must not release it
        // either.
        if (_screenPhase == ScreenPhase.Closing)
        {
            GlobalCanvasManager.Instance.Alive()?.InputGuard.Deactivate();
        }

        (_screenPhase, _isCountingDown) = (ScreenPhase.NotOpen, false);
        Preparation.End();
        Opening.End();
    }

    protected override void OnDestroy()
    {
        _voices.Release();
        Context.IsEnableStreamerModeOn = true;
    }

    /// <summary>
    /// Pass true to stay on the current tab after a change of settings or stage, false to return to
    /// the deck tab for a new song. Context.Is2DMode is also worked out again: when the setting is
    /// to ask every time, its last value serves as the preference, otherwise the saved preference
    /// does.
    /// </summary>
    private void UpdateViews(bool backConfigScene)
    {
        if (!backConfigScene)
        {
            _DeckTab.TrunOn();
        }

        _songInfo = MasterManager.SongInfoMaster.Records.GetValueOrDefault(_songIdForBack);
        // The pattern fails for null as well, so the costume tab is hidden for the random song and
        // for songs that are only 2D.
        _CostumeTab.Object.SetActive(_songInfo is { isTwoDimensionsMode: not MVModes.TWO });
        _stageSwitch.Show(_songInfo, canSwitch: !_isTutorial, _isScoreRanking);
        _holdFills.ForEach(fill => fill.Object.SetActive(CanChooseStage));

        // Counts for a member of a group whose time runs out before they start anything.
        Context.Is2DMode = SongAvailability.Is2DFor(_songIdForBack, ConfigDataModel.Get().LiveMode == SongAvailability.AskEveryTime ? Context.Is2DMode : SongAvailability.Prefers2D);
        _info.UpdateView(ZRNSongSelectSongDetailSongInfo.ViewModel.Of(_songInfo));
    }

    private void ShowDeckOrRanking()
    {
        // The first tab serves two purposes: a ranking opening puts the ranking view in the place
        // of the deck. This runs on each opening, so it also undoes the previous one.
        _DeckTab.SetViewObject(_isScoreRanking ? _scoreRankingView.Object : _deckView.Object);
        _DeckTab.SetText(_isScoreRanking ? "TXT_UI@General_EventRanking" : "TXT_UI@LivePrepare_Tab01");
        _scoreRankingView.SetScoreEventIconActive(false);
        if (_isScoreRanking)
        {
            _scoreRankingView.Init(_songIdForBack);
        }

        _scoreRankingButton.SetActive(_isScoreRanking);
        _defaultButtonObject.SetActive(!_isScoreRanking);
    }

    private void LoadVoices()
    {
        // An id of 0 is an empty place and has no hero to load.
        foreach (var hero in SongAvailability.HeroesOf(_songIdForBack).Where(id => id != 0))
        {
            _voices.Load(HeroModel.Get(hero).VoiceBank);
        }
    }

    private void ContinueTutorialAt(LiveTutorialProgress step)
    {
        // Runs only in the normal view mode and at exactly the given step, so the opening clip and
        // a return from the deck each continue their own half.
        if (_viewMode == ViewMode.Normal && _liveTutorialController.CheckTutorial() && PlayerController.Player.LiveTutorialProgress == step)
        {
            _liveTutorialController.UpdateAsync().Forget("The live preparation tutorial");
        }
    }

    private void OnSubSceneUnloaded(string sceneKey)
    {
        if (sceneKey == SceneKeyDef.DeckEdit || sceneKey == SceneKeyDef.CardDetail)
        {
            // Card details can be opened from the deck editor. If the editor is still there, its
            // header is restored; otherwise this preparation is in front again and takes the title
            // back.
            if (SceneSystem.Instance!.IsSubSceneExist(SceneKeyDef.DeckEdit))
            {
                Header?.RestoreViewSetting();
            }
            else
            {
                Header?.SetTitle(_titleTextId);
            }

            GlobalCanvasManager.Instance!.InputGuard.Deactivate();
            _deckView.UpdateViews();
            ContinueTutorialAt(LiveTutorialProgress.LivePrepareSecondHalf);
        }
        else if (sceneKey == SceneKeyDef.Config)
        {
            // The settings may have changed the preferred stage, so the stage views are worked out
            // again.
            UpdateViews(backConfigScene: true);
        }
        else if (sceneKey == SceneKeyDef.Store)
        {
            Header?.UpdateViewSetting(SceneKeyDef.SongSelect);
            Header?.SetTitle(_titleTextId);
            // A visit to the store can change the held points, which the boost display and live
            // button depend on.
            SetBoostPointAndLiveButtonDisplay();
        }
    }

    private void OnClickBackButton() => OnClickBackButtonInternalAsync().Forget("Leaving the live preparation");

    private async Task OnClickBackButtonInternalAsync()
    {
        var isMember = _viewMode == ViewMode.LetsPlayMember;
        // Only a group member is asked. Anything but a yes ends here, before the deck is reset or
        // the voices are released.
        if (isMember && !await AskToLeaveGroupAsync())
        {
            return;
        }

        // In a ranking opening the deck view is not shown, so it has nothing to reset.
        if (!_isScoreRanking)
        {
            _deckView.ResetDeck();
        }

        _voices.Release();
        if (isMember)
        {
            // Set before the wait, so that a close while the group is being left is already marked
            // as a cancel. This path does not call Close itself.
            _closeMode = CloseMode.LetsPlayCancel;
            await TeamManager.I.HsLetsPlayGroupLeaveAsync(TeamManager.I.LetsPlayGroupIndex);
        }
        else
        {
            _closeMode = CloseMode.Back;
            Close();
        }
    }
}
