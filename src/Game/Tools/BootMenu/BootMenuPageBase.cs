using R3;
using Tempolane.Engine;

namespace Vay;

/// <summary>A page of the developer's menu, with the pages that it leads to.</summary>
public abstract class BootMenuPageBase : Component
{
    [FromScene] private BootMenuController _controller = null!;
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
    protected void StartWithOpening(string ingameSceneKey, DemoSong? song = null, GlobalData.gameType? type = null) => FadeToWhite(() =>
    {
        var context = VolatileContext.Instance;
        GlobalData.Instance.GameType = type ?? GlobalData.Instance.GameType;
        if (song != null)
        {
            (context.SongTitle, context.SongComposer, context.SongDescription) = (song.Title, song.Composer, song.Description);
        }

        context.IngameSceneKey = ingameSceneKey;
        _controller.SceneTransition(SceneKeyDef.SongOpening);
    });

    /// <summary>What the title card tells where no song was chosen.</summary>
    protected sealed record DemoSong(string Title, string Composer, string Description)
    {
        public static DemoSong First { get; } = new("Lamp Test", "The Night Shift", "Somebody has to try the lanterns before the guests come.");
        public static DemoSong Second { get; } = new("Second Rehearsal", "The Night Shift", "The same again, and this time with feeling.");
    }
}
