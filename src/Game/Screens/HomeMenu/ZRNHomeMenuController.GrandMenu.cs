using PBCommonTeam;
using R3;
using Tempolane.Engine;
using RebuildKind = Vay.HomeMenu.EntryParam.RebuildScene;
using ViewMode = Vay.ZRNSongSelectSceneController.ViewMode;

namespace Vay;

// The five screens that are loaded once beside the home and then only opened and closed.
public sealed partial class ZRNHomeMenuController
{
    private bool _isGachaPerformancing;

    public ZRNGrandMenuEnum MenuState { get => Screens.Current; set => Screens.Current = value; }

    internal HomeScreens Screens => field ??= new HomeScreens(this, OnScreenClosed);

    private ZRNHeroListSceneController? _heroListScene => Screens.HeroList;
    private ZRNCardListSceneController? _cardListScene => Screens.CardList;
    private ZRNGachaSceneController? _gachaScene => Screens.Gacha;
    private ZRNSongSelectSceneController? _songSelectScene => Screens.SongSelect;
    private ZRNStoryListSceneController? _storyListScene => Screens.StoryList;

    /// <summary>Set by the global menu while it switches screens, so that unloading a scene does not count as a return.</summary>
    public bool SceneBackEventIgnored { get; set; }

    /// <summary>The screen from which a story was started, when the home is entered from that story. An event may have ended meanwhile.</summary>
    public RebuildKind RebuildScene => EntryParam is HomeMenu.EntryParam entry
        && (entry.FromScene != RebuildKind.FromEvent || EventModel.GetCurrent().Stories.Exists(story => story.Id == entry.Param.GetValueOrDefault("StoryInfoId")))
        ? entry.FromScene : RebuildKind.Invalid;

    public void OpenHeroList() => TryEnter(ZRNGrandMenuEnum.HeroList, _heroListScene)?.Open(immediate: false);

    public void OpenCardList() => TryEnter(ZRNGrandMenuEnum.CardList, _cardListScene)?.Open(immediate: false);

    public void OpenGacha(int gachaId) => TryEnter(ZRNGrandMenuEnum.Gacha, _gachaScene)?.Open(gachaId);

    public void OpenStory() => TryEnter(ZRNGrandMenuEnum.StoryList, _storyListScene)?.Open(immediate: false);

    public Task OpenSongSelectAsync(ViewMode viewMode, ZRNSongSelectSceneController.OpenParam? openParam, PBCommonSong.SongConfigInfo? songConfigInfo)
    {
        if (viewMode == ViewMode.Normal && HomeRoom.CurrentTeamType == TeamType.Teamno)
        {
            if (!HomeRoom.HasSelectedRoomSong)
            {
                IDRoomSongSelectManager.I.HsSongSelecting();
            }

            viewMode = ViewMode.IDRoomPrepare;
        }

        TryEnter(ZRNGrandMenuEnum.SongSelect, _songSelectScene)?.OpenAsync(viewMode, openParam, songConfigInfo).Forget("Opening the song select");
        return Task.CompletedTask;
    }

    private static Task OnPreGoToStorySceneAsync() => Task.CompletedTask;

    /// <summary>Makes a screen the current one and returns it; null when it is missing or open already.</summary>
    private T? TryEnter<T>(ZRNGrandMenuEnum state, T? screen) where T : ZRNHomePartedSceneBase
    {
        if (MenuState == state || !screen.IsAlive())
        {
            // The menu has covered the screen for an opening that now does not come.
            Uncover();
            return null;
        }

        SetAvatarRenderingEnable(false);
        MenuState = state;
        return screen;
    }

    private void SetupGrandMenuScenes()
    {
        _heroListScene?.OnPreGoToStorySceneAsync = OnPreGoToStorySceneAsync;
        _cardListScene?.Init();
        _gachaScene?.OnStartPerformance = OnStartGachaPerformance;
        _gachaScene?.OnEndedPerformance = OnEndedGachaPerformance;
        if (_songSelectScene != null)
        {
            ConnectRoomHandlers(_songSelectScene);
            _songSelectScene.OnPreToInGame = OnPreToInGame;
        }

        _storyListScene?.onPreGoToStorySceneAsync = OnPreGoToStorySceneAsync;
        _storyListScene?.Init();
    }

    private void OnScreenClosed()
    {
        OnBackFromSubscene();
        if (_isTutorial != 0)
        {
            // Whatever became of the lesson on that screen.
            ContinueTutorial();
        }
    }

    /// <summary>Gives the home back to the player after a screen over it has closed.</summary>
    private void OnBackFromSubscene()
    {
        if (MenuState == ZRNGrandMenuEnum.Home)
        {
            CommonUI.OutgameHeader?.UpdateViewSetting(SceneKeyDef.HomeMenu);
            _mainMenu.Open();
            SetAvatarRenderingEnable(true);
        }

        ZRNAvatarManager.Instance.SetAvatarNum(_avatars.Count, AvatarTextureSize);
        TransitionManager.InAsync()!.Subscribe(_ => GlobalGuard.Deactivate()).AddTo(this);
        if (_isTutorial == 0)
        {
            UpdateNoticeMark();
            PopUps.OpenSubScenesAsync().Forget("The home's pop-ups");
        }

        ReviewRequest.CheckStoreReviewManager();
        ReleaseUnusedAssetsAsync().Forget("Releasing the closed screen's assets");
    }

    /// <summary>The rows of a closed screen are destroyed at the end of the frame and hold their pictures until then.</summary>
    private async Task ReleaseUnusedAssetsAsync()
    {
        await Wait.EndOfFrame(DestroyToken);
        Assets.ReleaseUnused();
    }

    /// <summary>Reopens the screen from which a story was started.</summary>
    private async Task RebuildPrevSceneAsync()
    {
        if (RebuildScene == RebuildKind.Invalid || EntryParam is not HomeMenu.EntryParam entry)
        {
            return;
        }

        switch (entry.FromScene)
        {
            case RebuildKind.FromHeroInformationStoryList:
                _mainMenu.FocusWayTo(ZRNGrandMenuEnum.HeroList);
                TryEnter(ZRNGrandMenuEnum.HeroList, _heroListScene)?.Open(immediate: true);
                if (await this.LoadOverAsync<ZRNHeroInformationSceneController>(SceneKeyDef.HeroInformation) is { } information)
                {
                    _heroListScene?.Rebuild(entry, information);
                }

                _mainMenu.Close();
                break;
            case RebuildKind.FromEvent:
                await OpenEventAsync(EventModel.GetCurrent(), rebuild: true);
                break;
            case RebuildKind.FromStoryList:
                _mainMenu.FocusWayTo(ZRNGrandMenuEnum.StoryList);
                TryEnter(ZRNGrandMenuEnum.StoryList, _storyListScene)?.Open(immediate: true);
                GlobalGuard.Activate();
                _storyListScene?.Rebuild(entry);
                _mainMenu.Close();
                break;
        }

        // Before it is uncovered the screen has its rows, which ask for their pictures, and then all of these.
        await Wait.Frames(2, DestroyToken);
        await Wait.Unless(() => !ResourceManager.IsLoading, DestroyToken);
    }

    private async Task OpenHomeAsync()
    {
        _homeRoot.SetActive(true);
        GlobalGuard.Activate();
        await EventBanner.SetupEventBanner(returnFromEventScene: false);
        if (DestroyToken.IsCancellationRequested || RebuildScene != RebuildKind.Invalid)
        {
            return;
        }

        if (VolatileContext.Instance.IsReplayMode)
        {
            this.LoadOverAsync<Gpf.SceneBase>(SceneKeyDef.FriendMenu, new VaySceneEntryParamBase()).Forget("Returning to the replays");
        }

        if (_isTutorial != 0)
        {
            await SetupTutorialAsync();
        }
        else
        {
            UpdateNoticeMark();
        }
    }

    private void OnPreToInGame()
    {
        _homeSequence = HomeSeq.ToInGame;
        _idRoomSongSequence = IDRoomSongSeq.ToInGame;
        _letsPlaySongSequence = LetsPlaySongSeq.ToInGame;
        ReleaseGuestVoice();
        _eventBannerView.StopWatching();
        if (HomeRoom.CurrentTeamType == TeamType.Teamno)
        {
            TeamManager.I.SetAllTeamPlayersStatus(TeamPlayerStatus.Live);
            IDRoomSongSelectManager.I.ResetInfos();
        }
    }

    private void OnStartGachaPerformance() => _isGachaPerformancing = true;

    private void OnEndedGachaPerformance() => _isGachaPerformancing = false;
}
