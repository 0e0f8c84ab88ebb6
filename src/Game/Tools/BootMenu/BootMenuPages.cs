/*
 * Holds the concrete pages of the boot menu, each of which turns a button or a list row into a
 * scene change through the Controller. Starts of a live first put song, game type or difficulty
 * into the shared GlobalData and VolatileContext, then change the scene. Some go by way of the
 * song opening, with the live's key waiting in the context; others go straight to the live. List
 * pages build their rows on waking by copying a template.
 */
using Tempolane.Engine;

namespace Vay;

/// <summary>The first page: starts that need no choice.</summary>
public sealed class BootMenuPage_Top : BootMenuPageBase
{
    /// <summary>
    /// Counts from 0, like the level - 1 that the prototype pages store: 4 is what level 5 gives
    /// there.
    /// </summary>
    private const int HardestChart = 4;

    [FromScene] private RichText _directTransitionTitle;
    private string? _shownTarget;

    public void OnStartMatchingLoop() => FadeToWhite(() => Controller.SceneTransition(SceneKeyDef.ZRNSplashScreen));

    public void OnStartOutgame() => FadeToWhite(() => Controller.SceneTransition(Controller.DirectOutGameTarget));

    public void OnStartIngame() => FadeToWhite(() =>
    {
        // Runs once the screen is white and must come before the transition, as it names the song
        // and terms of the live.
        ChooseLive(Controller.DirectInGameTarget, (int)DemoSong.First);
        Controller.SceneTransition(Controller.DirectInGameTarget);
    });

    public void OnStartIngame_Prototype_2_Fumen4()
    {
        GlobalData.Instance.difficultData = HardestChart;
        StartWithOpening(Controller.DirectInGameTarget_Prototype_2, DemoSong.First, GlobalData.gameType.prototype_2);
    }

    public void OnStartIngame_Prototype_3()
    {
        GlobalData.Instance.difficultData = HardestChart;
        StartWithOpening(Controller.DirectInGameTarget_Prototype_3, DemoSong.Second, GlobalData.gameType.prototype_3);
    }

    /// <summary>
    /// No game type is passed, so StartWithOpening keeps the one that GlobalData already holds.
    /// </summary>
    public void OnStartIngame_Sample() => StartWithOpening(Controller.DirectInGameTarget_IngameSample);

    public void OnStartDirectTransition() => Controller.SceneTransition(Controller.DirectTrantionTarget);

    protected override void OnUpdate()
    {
        // The title is fetched and formatted only when the target differs from the one shown, not
        // on each update.
        if (_shownTarget != Controller.DirectTrantionTarget)
        {
            _shownTarget = Controller.DirectTrantionTarget;
            _directTransitionTitle.Text = MasterManager.GetFixedText("{0} を起動", _shownTarget);
        }
    }
}

/// <summary>Every scene that the menu's list names, a row each.</summary>
public sealed class BootMenuPage_SceneList : BootMenuPageBase
{
    [FromScene] private BootMenuListItem _itemTemplate;
    [FromScene] private Transform _listRoot;
    [FromScene] private BootSceneList _sceneList;

    protected override void OnWake()
    {
        foreach (var key in _sceneList.SceneKeys)
        {
            // A listed key without a scene does no harm to the row: SceneTransition answers it
            // with a toast and the menu stays.
            _itemTemplate.Copy(_listRoot).Init(key, key, Controller.SceneTransition);
        }
    }
}

/// <summary>Every song, a row each.</summary>
public sealed class BootMenuPage_SongList : BootMenuPageBase
{
    [FromScene] private BootMenuListIndexItem _itemTemplate;
    [FromScene] private Transform _listRoot;

    protected override void OnWake()
    {
        foreach (var (index, song) in MasterManager.SongInfoMaster.Records.Values.Index())
        {
            // The index is the song's position in the table, not its id. ChooseLive finds the song
            // again by ElementAt over the same records, so both must run through them in the same
            // order.
            _itemTemplate.Copy(_listRoot).Init(index, MasterManager.GetText(song.TitleTextId), chosen => FadeToWhite(() => GoToIngame(chosen)));
        }
    }

    private void GoToIngame(int index)
    {
        ChooseLive(Controller.DirectInGameTarget_IngameSample, index);
        Controller.SceneTransition(SceneKeyDef.SongOpening);
    }
}

/// <summary>Holds the place of a list that has nothing to show.</summary>
public sealed class BootMenuPage_MusicList : BootMenuPageBase
{
    protected override void OnWake()
    {
    }
}

/// <summary>The sample live; levels count from 1.</summary>
public sealed class BootMenuPage_SelectInameSample : BootMenuPageBase
{
    public void OnStartIngame_Sample(int level)
    {
        // The chart index counts from 0, so level 1 stores 0. It is written before the fade
        // starts.
        VolatileContext.Instance.SelectChartIndexForB = level - 1;
        StartWithOpening(Controller.DirectInGameTarget_IngameSample, DemoSong.First);
    }
}

/// <summary>
/// Goes to the live without the song opening, so it sets the game type and chooses the song itself
/// instead of leaving both to StartWithOpening.
/// </summary>
public sealed class BootMenuPage_SelectPrototypeLevel : BootMenuPageBase
{
    public void OnStartIngame_Prototype(int level)
    {
        // Level 1 becomes 0 and level 5 becomes 4; the value is not checked against a range.
        GlobalData.Instance.difficultData = level - 1;
        FadeToWhite(() =>
        {
            GlobalData.Instance.GameType = GlobalData.gameType.prototype;
            ChooseLive(Controller.DirectInGameTarget_Prototype, (int)DemoSong.First);
            Controller.SceneTransition(Controller.DirectInGameTarget_Prototype);
        });
    }
}

public sealed class BootMenuPage_SelectPrototypeLevel_2 : BootMenuPageBase
{
    public void OnStartIngame_Prototype_2(int level)
    {
        GlobalData.Instance.difficultData = level - 1;
        StartWithOpening(Controller.DirectInGameTarget_Prototype_2, DemoSong.First, GlobalData.gameType.prototype_2);
    }
}

/// <summary>
/// Plays the second demo song, where the other prototype pages play the first.
/// </summary>
public sealed class BootMenuPage_SelectPrototypeLevel_3 : BootMenuPageBase
{
    public void OnStartIngame_Prototype_3(int level)
    {
        GlobalData.Instance.difficultData = level - 1;
        StartWithOpening(Controller.DirectInGameTarget_Prototype_3, DemoSong.Second, GlobalData.gameType.prototype_3);
    }
}
