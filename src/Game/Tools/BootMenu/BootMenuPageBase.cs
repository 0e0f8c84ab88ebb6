using R3;
using Tempolane.Engine;

namespace Vay;

/// <summary>A page of the developer's menu, with the pages that it leads to.</summary>
public abstract class BootMenuPageBase : Component
{
    [FromScene] private BootMenuController _controller;
    [FromScene(Optional = true)] private List<SceneObject> _childPages = [];

    public BootMenuController Controller => _controller;
    public IReadOnlyList<SceneObject> ChildPages => _childPages;

    public void OnOpenChildPage(int index)
    {
        if (index >= 0 && index < _childPages.Count)
        {
            _controller.OpenPage(_childPages[index]);
        }
    }

    protected override void OnWake()
    {
        foreach (var page in _childPages)
        {
            page.SetActive(false);
        }
    }

    /// <summary>Covers the screen with white, then goes on.</summary>
    protected void FadeToWhite(Action next) => TransitionManager.FadeOut(null, Color.White).Subscribe(_ => next()).AddTo(this);

    /// <summary>Behind the white the title card of a song comes first, then the live.</summary>
    protected void StartWithOpening(string ingameSceneKey, DemoSong song = DemoSong.First, GlobalData.gameType? type = null) => FadeToWhite(() =>
    {
        GlobalData.Instance.GameType = type ?? GlobalData.Instance.GameType;
        ChooseLive(ingameSceneKey, (int)song);
        _controller.SceneTransition(SceneKeyDef.SongOpening);
    });

    /// <summary>Every start names its song, so that none shows or plays that of an earlier one.</summary>
    protected static void ChooseLive(string ingameSceneKey, int songIndex)
    {
        var song = MasterManager.SongInfoMaster.Records.Values.ElementAt(songIndex);
        var context = VolatileContext.Instance;
        context.SongTitle = context.SelectedStageTitle = MasterManager.GetText(song.TitleTextId);
        (context.SongComposer, context.SongDescription) = (MasterManager.GetText(song.ArtistTextId), MasterManager.GetText(song.DescriptionTextId));
        context.IngameSceneKey = ingameSceneKey;
        context.Terms = new Ingame.LiveTerms { SongId = song.SongInfoId, Is2D = ingameSceneKey != SceneKeyDef.ShowStage };
    }

    /// <summary>The demo songs are the first two of the song table.</summary>
    protected enum DemoSong { First, Second }
}
