using PBCommonSong;
using R3;
using Tempolane.Engine;
using static Vay.SongSelect.Utils;

namespace Vay;

/// <summary>
/// The screen on which the song of the next live is chosen. It lives as long as the home and is opened and closed many times.
/// This file holds that life cycle; the other parts hold the list, the choice, unlocking and the ways into a live.
/// </summary>
public sealed partial class ZRNSongSelectSceneController : ZRNHomePartedSceneBase, PlatformEvent.IBackKeyHandler
{
    public const int NormalSongTicketItemId = SongTickets.NormalSongTicketItemId;
    private const int NoSongChosen = 1;
    private const int TutorialSongId = 100900;

    [FromScene] private InputGuard _inputGuard;
    [FromScene] private ZRNSongSelectScrollView _scroller;
    [FromScene] private ZRNSongSelectHeader _header;
    [FromScene] private SongStage _songStage;
    [FromScene] private ZRNSongSelectSelectedSongCell _selectedSong;
    [FromScene] private ZRNSongSelectSongDetail _songDetail;
    [FromScene] private ZRNTutorialSongSelectController _tutorialController;

    private readonly SongSelectSounds _sounds = new();
    private bool _isInitialize;
    private bool isTutorial;
    private bool _isListOutdated;
    private ViewMode _viewMode;
    private OpenParam? _openParam;
    private int _songId;

    public enum ViewMode { Normal, IDRoomPrepare, IDRoomFinal, LetsPlayMember }

    public bool IsOmakaseSelected => IsOmakase(_songId);

    /// <summary>The event whose screen led here, 0 for none. While it runs, the way back leads there, also after songs.</summary>
    public int EventId { get; set; }

    public ZRNTutorialSongSelectController TutorialController => _tutorialController;

    protected override Func<Task>? Origin => EventId != 0 && EventModel.GetCurrent() is var current && current.Id == EventId && SceneUtils.TryGetHomeMenuScene(out var home)
        ? () => home.OpenEventAsync(current, rebuild: false) : null;

    private static VolatileContext.Context Context => VolatileContext.Instance;

    private static ZRNOutgameHeaderController? OutgameHeader => CommonUIManager.Instance.Alive()?.OutgameHeader.Alive();

    private static bool IsInIDRoom => TeamManager.Exists && TeamManager.I.TeamType == TeamType.Teamno;

    /// <summary>The player picks the song; in the other modes the group has picked it.</summary>
    private bool IsChoosing => _viewMode is ViewMode.Normal or ViewMode.IDRoomPrepare;

    /// <summary>Whether this is the entry whose song is drawn when the live starts.</summary>
    public static bool IsOmakase(int songId) => songId == RandomSongId;

    /// <summary>Does nothing: this screen needs the arguments of <see cref="OpenAsync"/>.</summary>
    public override void Open(bool immediate) { }

    /// <param name="songConfigInfo">Deck and costumes of a group's song, whose preparation opens at once.</param>
    public async Task OpenAsync(ViewMode viewMode, OpenParam? param, SongConfigInfo? songConfigInfo)
    {
        if (!TryBegin(canGoBack: viewMode is ViewMode.Normal or ViewMode.IDRoomPrepare))
        {
            return;
        }

        (_viewMode, _openParam) = (viewMode, param);
        _liveStartCover.Hide();
        _selectedSong.IsIdRoom = viewMode is ViewMode.IDRoomPrepare or ViewMode.IDRoomFinal;
        Initialize();
        PlatformEvent.PushBackKeyHandler(this);
        _sounds.Load();
        Messages.Receive<Gpf.SceneUnloadedMessage>().Subscribe(message => OnSubSceneUnloaded(message.UnloadedSceneKey)).AddTo(LeaveToken);
        _songId = !IsChoosing ? param?.SongInfoId ?? RandomSongId
            : Context.SelectedSongInfoId == NoSongChosen ? SongDataModel.Get().LastPlaySongId : Context.SelectedSongInfoId;

        // Set before the list is built, so that toggle and list agree from the first frame.
        if (viewMode == ViewMode.Normal && param != null)
        {
            _scoreRankingToggle.SetSilently(param.IsScoreRanking);
        }

        SetupOnOpen();
        if (!IsChoosing)
        {
            OpenSongDetail(_songId, songConfigInfo);
        }
        else if (viewMode == ViewMode.Normal && _tutorialController.CheckTutorial())
        {
            await StartTutorialAsync();
        }
    }

    public void OnPressBackKey()
    {
        if (IsChoosing && !IsInLiveTutorial())
        {
            OutgameHeader?.OnPressBackKeyMethod();
        }
    }

    /// <summary>Starts over on the random entry.</summary>
    public void UpdateMinimum()
    {
        _songId = RandomSongId;
        StopMusicCheckPreview();
        SetupOnOpen();
    }

    public void OnTutorialStart()
    {
        _scroller.JumpTo(_songs.IndexOf(TutorialSongId));
        OnScrollStop();
        _scroller.SetScrollEnable(false);
    }

    protected override void OnDestroy()
    {
        PlatformEvent.RemoveBackKeyHandler(this);
        _sounds.Release();
        base.OnDestroy();
    }

    private void Initialize()
    {
        if (_isInitialize)
        {
            return;
        }

        _isInitialize = true;
        _header.OnFavoriteStatusChanged = (songId, isFavorite) => SetFavoriteAsync(songId, isFavorite).Forget("Marking a favourite song");
        BindToolbar();
        _songDetail.Init();
        _songDetail.OnSongDetailClosed = OnBackFromSongDetail;
        _songDetail.OnStageSwitched = () => _isListOutdated = true;
        _songDetail.OnIDRoomFinalCheckConfirmed = OnIDRoomFinalCheckConfirmedAsync;
        _songDetail.OnIDRoomCountdownTimeOver = OnIDRoomCountdownTimeOverInternal;
        _songDetail.OnLetsPlayHostCreateGroup = OnLetsPlayHostCreateGroupAsync;
        _songDetail.OnLetsPlayMemberCheckConfirmed = OnLetsPlayMemberCheckConfirmedAsync;
    }

    private async Task StartTutorialAsync()
    {
        isTutorial = true;
        PlayerController.Player.LiveTutorialProgress = LiveTutorialProgress.SongSellect;
        await _tutorialController.SetupAsync();
        _tutorialController.OnTutorialStart = OnTutorialStart;
        _tutorialController.OnTutorialCompletedAsObservable().Subscribe(_ => _scroller.SetScrollEnable(true)).AddTo(LeaveToken);
        _tutorialController.UpdateAsync().Forget("The song select tutorial");
    }

    private void OnSubSceneUnloaded(string sceneKey)
    {
        var isPreparing = _songDetail.Object.ActiveSelf;
        if (sceneKey == SceneKeyDef.Store)
        {
            _tickets.UpdateTicketNum();
            if (!isPreparing)
            {
                OutgameHeader?.UpdateViewSetting(SceneKeyDef.SongSelect);
            }
        }
        else if (sceneKey == SceneKeyDef.Config)
        {
            // The song that is being prepared keeps its vocal, so the list follows when the player is back.
            _isListOutdated = isPreparing;
            if (!isPreparing)
            {
                FollowSettings();
            }
        }
    }

    /// <summary>Streamer mode decides which vocals are offered, the live mode which levels are shown.</summary>
    private void FollowSettings()
    {
        _isListOutdated = false;
        UpdateSongListStatus();
        UpdateView();
    }

    protected override void OnClosed()
    {
        (_isInit, _isListOutdated, _openParam, EventId) = (false, false, null, 0);
        _songs.Clear();
        BindWheel(isBound: false);
        PlatformEvent.RemoveBackKeyHandler(this);
        _sounds.Release();
        BgmManager.Instance.Alive()?.SetVolume(1);
        if (IsInIDRoom && !IDRoomSongSelectManager.I.IsSongSelected(PlayerController.PlayerId))
        {
            IDRoomSongSelectManager.I.HsSongSelectCancel();
        }
    }

    private T OpenDialog<T>(T template) where T : BaseDialog => NewDialogManager.I.OpenDialogOverlay(template).EndWith(LeaveToken);

    public sealed class OpenParam
    {
        /// <summary>The group's song is drawn at random.</summary>
        public bool IsOmakase;
        public int SongInfoId;
        public int VocalIndex;

        /// <summary>When the group's preparation ends, in Unix seconds; 0 for never.</summary>
        public long TimeLimitDt;
        public bool IsScoreRanking;
        public ZRNCardDetailSceneController.CantEditCard IsCardEditNg;
    }
}
