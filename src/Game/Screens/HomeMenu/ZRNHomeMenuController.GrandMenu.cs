using PBCommonTeam;
using R3;
using Tempolane.Engine;
using RebuildKind = Vay.HomeMenu.EntryParam.RebuildScene;
using ViewMode = Vay.ZRNSongSelectSceneController.ViewMode;

namespace Vay;

// The five screens that are loaded once beside the home and then only opened and closed.
public sealed partial class ZRNHomeMenuController
{
    /// <summary>Indexed by <see cref="ZRNGrandMenuEnum"/>.</summary>
    private static readonly string[] MenuSceneKeys =
        [SceneKeyDef.HomeMenu, SceneKeyDef.HeroList, SceneKeyDef.CardList, SceneKeyDef.Gacha, SceneKeyDef.SongSelect, SceneKeyDef.StoryList];

    private readonly List<Scene> _partedScenes = [];
    private ZRNHeroListSceneController? _heroListScene;
    private ZRNCardListSceneController? _cardListScene;
    private ZRNGachaSceneController? _gachaScene;
    private ZRNSongSelectSceneController? _songSelectScene;
    private ZRNStoryListSceneController? _storyListScene;
    private bool _isGachaPerformancing;

    public ZRNGrandMenuEnum MenuState { get; set; }

    /// <summary>Set by the global menu while it switches screens, so that unloading a scene does not count as a return.</summary>
    public bool SceneBackEventIgnored { get; set; }

    public bool HeroListSceneLoaded => _heroListScene.IsAlive();

    public bool StoryListSceneLoaded => _storyListScene.IsAlive();

    /// <summary>The screen from which a story was started, when the home is entered from that story.</summary>
    public RebuildKind RebuildScene => (EntryParam as HomeMenu.EntryParam)?.FromScene ?? RebuildKind.Invalid;

    public void OpenHeroList() => TryEnter(ZRNGrandMenuEnum.HeroList, _heroListScene)?.Open(immediate: false);

    public void OpenCardList() => TryEnter(ZRNGrandMenuEnum.CardList, _cardListScene)?.Open(immediate: false);

    public void OpenGacha(int gachaId) => TryEnter(ZRNGrandMenuEnum.Gacha, _gachaScene)?.Open(gachaId);

    public void OpenStory() => TryEnter(ZRNGrandMenuEnum.StoryList, _storyListScene)?.Open(immediate: false);

    public Task OpenSongSelectAsync(ViewMode viewMode, ZRNSongSelectSceneController.OpenParam? openParam, PBCommonSong.SongConfigInfo? songConfigInfo)
    {
        if (viewMode == ViewMode.Normal && CurrentTeamType == TeamType.Teamno)
        {
            if (!HasSelectedRoomSong)
            {
                IDRoomSongSelectManager.I.HsSongSelecting();
            }

            viewMode = ViewMode.IDRoomPrepare;
        }

        TryEnter(ZRNGrandMenuEnum.SongSelect, _songSelectScene)?.OpenAsync(viewMode, openParam, songConfigInfo).Forget("Opening the song select");
        return Task.CompletedTask;
    }

    /// <summary>Closes the open screen; yields at once when none is open.</summary>
    public Observable<Unit> ClosePartedSceneAsObservable()
    {
        ZRNHomePartedSceneBase? screen = MenuState switch
        {
            ZRNGrandMenuEnum.HeroList => _heroListScene,
            ZRNGrandMenuEnum.CardList => _cardListScene,
            ZRNGrandMenuEnum.Gacha => _gachaScene,
            ZRNGrandMenuEnum.SongSelect => _songSelectScene,
            ZRNGrandMenuEnum.StoryList => _storyListScene,
            _ => null,
        };
        return screen?.CloseAsObservable() ?? Observable.ReturnUnit();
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

    private void LoadGrandMenuScenes(List<Task> tasks)
    {
        tasks.Add(LoadPartedScene<ZRNHeroListSceneController>(SceneKeyDef.HeroList, screen => _heroListScene = screen));
        tasks.Add(LoadPartedScene<ZRNCardListSceneController>(SceneKeyDef.CardList, screen => _cardListScene = screen));
        tasks.Add(LoadPartedScene<ZRNGachaSceneController>(SceneKeyDef.Gacha, screen => _gachaScene = screen));
        tasks.Add(LoadPartedScene<ZRNSongSelectSceneController>(SceneKeyDef.SongSelect, screen => _songSelectScene = screen));
        tasks.Add(LoadPartedScene<ZRNStoryListSceneController>(SceneKeyDef.StoryList, screen => _storyListScene = screen));
    }

    private async Task LoadPartedScene<T>(string sceneKey, Action<T> onLoaded) where T : ZRNHomePartedSceneBase
    {
        var scene = await SceneLoader.LoadAsync(sceneKey) ?? throw new InvalidOperationException($"The scene \"{sceneKey}\" did not load");
        if (!this.IsAlive())
        {
            scene.Unload();
            return;
        }

        _partedScenes.Add(scene);
        scene.Start();
        var screen = Gpf.SceneQueries.GetRootComponents<T>(scene).Find(candidate => candidate.SceneKey == sceneKey)
            ?? throw new InvalidOperationException($"The scene \"{sceneKey}\" has no {typeof(T).Name} on a root object");
        screen.OnClosedAsObservable().Subscribe(_ =>
        {
            MenuState = ZRNGrandMenuEnum.Home;
            OnBackFromSubscene();
        }).AddTo(this);
        onLoaded(screen);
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

    /// <summary>Gives the home back to the player after a screen over it has closed.</summary>
    private void OnBackFromSubscene()
    {
        if (MenuState == ZRNGrandMenuEnum.Home)
        {
            CommonUI.OutgameHeader?.UpdateViewSetting(SceneKeyDef.HomeMenu);
            CommonUI.Communicate?.SetVisible(true);
            _mainMenu.Open();
            SetAvatarRenderingEnable(true);
            RefreshMenuButtonsInteractable();
        }

        ZRNAvatarManager.Instance.SetAvatarNum(_avatars.Count, AvatarTextureSize);
        TransitionManager.InAsync()!.Subscribe(_ => GlobalGuard.Deactivate()).AddTo(this);
        if (_isTutorial == 0)
        {
            UpdateNoticeMark();
            OpenSubScenesAsync().Forget("The home's pop-ups");
        }

        CheckStoreReviewManager();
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
        if (EntryParam is not HomeMenu.EntryParam { FromScene: not RebuildKind.Invalid } entry)
        {
            return;
        }

        CommonUI.Communicate?.SetVisible(false);
        switch (entry.FromScene)
        {
            case RebuildKind.FromHeroInformationStoryList:
                TryEnter(ZRNGrandMenuEnum.HeroList, _heroListScene)?.Open(immediate: true);
                if (await LoadOverHomeAsync<ZRNHeroInformationSceneController>(SceneKeyDef.HeroInformation) is { } information)
                {
                    _heroListScene?.Rebuild(entry, information);
                }

                _mainMenu.Close();
                break;
            case RebuildKind.FromEvent:
                await OpenEventAsync(EventModel.GetCurrent(), rebuild: true);
                break;
            case RebuildKind.FromStoryList:
                TryEnter(ZRNGrandMenuEnum.StoryList, _storyListScene)?.Open(immediate: true);
                GlobalGuard.Activate();
                _storyListScene?.Rebuild(entry);
                _mainMenu.Close();
                break;
        }
    }

    private async Task OpenHomeAsync()
    {
        _homeRoot.SetActive(true);
        GlobalGuard.Activate();
        await SetupEventBanner(returnFromEventScene: false);
        if (_cancellationToken.IsCancellationRequested || RebuildScene != RebuildKind.Invalid)
        {
            return;
        }

        if (VolatileContext.Instance.IsReplayMode)
        {
            LoadOverHomeAsync<Gpf.SceneBase>(SceneKeyDef.FriendMenu, new VaySceneEntryParamBase()).Forget("Returning to the replays");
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
        _bunnerChangeRoutine?.Stop();
        if (CurrentTeamType == TeamType.Teamno)
        {
            TeamManager.I.SetAllTeamPlayersStatus(TeamPlayerStatus.Live);
        }
    }

    private void OnStartGachaPerformance() => _isGachaPerformancing = true;

    private void OnEndedGachaPerformance()
    {
        _isGachaPerformancing = false;
        if (IsShowInviteNoticeOk)
        {
            CheckAndOpenAnyInvites();
        }
    }
}
