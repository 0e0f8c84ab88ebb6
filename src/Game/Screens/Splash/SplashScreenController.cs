using System.Collections;
using Tempolane.Engine;

namespace Vay;

/// <summary>The first picture, between two white fades. Any press ends it.</summary>
public sealed class SplashScreenController : Component
{
    private const float ShownSeconds = 2;

    [FromScene(Optional = true)] private float _fadeLengthSec = 1;
    [FromScene] private FadeTransition transition = null!;

    /// <summary>The picture's template. It is read while the window shows the cover already.</summary>
    [FromScene] private string _picture = "";
    [FromScene] private Transform _place = null!;
    private bool _isSkipped;

    protected override void OnFirstFrame()
    {
        transition.Color = Color.White;
        transition.Duration = 0;
        StartRoutine(transition.Out());
        StartRoutine(Show());
    }

    protected override void OnUpdate() => _isSkipped |= Input.Events.Any(static input => input.Kind is InputKind.PointerDown or InputKind.KeyDown);

    private IEnumerator Show()
    {
        // The window is to be seen before anything big is read, and the next scene is read while the picture is on show.
        yield return null;
        var picture = Assets.Load<SceneTemplate>(_picture, this);

        // When the boot menu leads here, the services of the start-up scene are running already.
        var next = SceneSystem.Exists ? Task.FromResult<Scene?>(null) : SceneLoader.LoadAsync(SceneKeyDef._StartupScene);
        yield return picture.Task;
        picture.Result?.Instantiate(_place);
        ZRNHomeMenuController.PreloadScreens();
        MasterManager.PrepareTables();
        transition.Duration = _fadeLengthSec;
        StartRoutine(transition.In());
        for (var shown = 0f; shown <= ShownSeconds && !_isSkipped; shown += GameTime.Delta)
        {
            yield return null;
        }

        yield return transition.Out();
        yield return next;
        Leave(next.Result).Forget("Leaving the splash screen");
    }

    private async Task Leave(Scene? next)
    {
        var own = Object.Scene!;
        await Wait.Frame();
        if (SceneSystem.Exists)
        {
            GameInstance.GotoInitializeScene(isCacheClear: false);
            return;
        }

        own.Unload();
        next?.Start();
    }
}
