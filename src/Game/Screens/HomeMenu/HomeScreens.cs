using R3;
using Tempolane.Engine;

namespace Vay;

/// <summary>The five screens that are loaded once beside the home and then only opened and closed.</summary>
/// <param name="home">They end with it.</param>
/// <param name="onClosed">Runs after the open one has closed.</param>
internal sealed class HomeScreens(Component home, Action onClosed)
{
    /// <summary>Indexed by <see cref="ZRNGrandMenuEnum"/>.</summary>
    public static readonly string[] MenuSceneKeys =
        [SceneKeyDef.HomeMenu, SceneKeyDef.HeroList, SceneKeyDef.CardList, SceneKeyDef.Gacha, SceneKeyDef.SongSelect, SceneKeyDef.StoryList];

    /// <summary>The open one, or the home itself.</summary>
    public ZRNGrandMenuEnum Current { get; set; }

    public ZRNHeroListSceneController? HeroList { get; private set; }

    public ZRNCardListSceneController? CardList { get; private set; }

    public ZRNGachaSceneController? Gacha { get; private set; }

    public ZRNSongSelectSceneController? SongSelect { get; private set; }

    public ZRNStoryListSceneController? StoryList { get; private set; }

    public void LoadGrandMenuScenes(List<Task> tasks)
    {
        tasks.Add(LoadPartedScene<ZRNHeroListSceneController>(SceneKeyDef.HeroList, screen => HeroList = screen));
        tasks.Add(LoadPartedScene<ZRNCardListSceneController>(SceneKeyDef.CardList, screen => CardList = screen));
        tasks.Add(LoadPartedScene<ZRNGachaSceneController>(SceneKeyDef.Gacha, screen => Gacha = screen));
        tasks.Add(LoadPartedScene<ZRNSongSelectSceneController>(SceneKeyDef.SongSelect, screen => SongSelect = screen));
        tasks.Add(LoadPartedScene<ZRNStoryListSceneController>(SceneKeyDef.StoryList, screen => StoryList = screen));
    }

    /// <summary>Closes the open screen; yields at once when none is open.</summary>
    public Observable<Unit> ClosePartedSceneAsObservable()
    {
        ZRNHomePartedSceneBase? screen = Current switch
        {
            ZRNGrandMenuEnum.HeroList => HeroList,
            ZRNGrandMenuEnum.CardList => CardList,
            ZRNGrandMenuEnum.Gacha => Gacha,
            ZRNGrandMenuEnum.SongSelect => SongSelect,
            ZRNGrandMenuEnum.StoryList => StoryList,
            _ => null,
        };
        return screen?.CloseAsObservable() ?? Observable.ReturnUnit();
    }

    /// <summary>A screen whose file has a fault, which the log has named by then, is missing; the home and the others go on.</summary>
    private async Task LoadPartedScene<T>(string sceneKey, Action<T> onLoaded) where T : ZRNHomePartedSceneBase
    {
        if (await SceneLoader.LoadAsync(sceneKey) is not { } scene)
        {
            return;
        }

        if (!home.IsAlive())
        {
            scene.Unload();
            return;
        }

        scene.Start();
        if (Gpf.SceneQueries.GetRootComponents<T>(scene).Find(candidate => candidate.SceneKey == sceneKey) is not { } screen)
        {
            Log.Error($"The scene \"{sceneKey}\" has no {typeof(T).Name} on a root object");
            scene.Unload();
            return;
        }

        screen.OnClosedAsObservable().Subscribe(_ =>
        {
            Current = ZRNGrandMenuEnum.Home;
            onClosed();
        }).AddTo(home);
        onLoaded(screen);
    }
}
