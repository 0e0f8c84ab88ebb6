using System.Collections;
using Tempolane.Engine;

namespace Vay;

/// <summary>
/// The first picture: it fades in from white and stays for two seconds, or until any press. The game starts behind it:
/// once the picture is fully there, the boot screen, which looks the same, takes its place. Whoever takes that one away
/// waits for <see cref="Stood"/> first.
/// </summary>
public sealed partial class SplashScreenController : Component
{
    private const float ShownSeconds = 2;
    private static SplashScreenController? _standing;

    [FromScene(Optional = true)] private float _fadeLengthSec = 1;
    [FromScene] private FadeTransition transition;

    /// <summary>The picture's template. It is read while the window shows the cover already.</summary>
    [FromScene] private string _picture = "";
    [FromScene] private Transform _place;
    private readonly TaskCompletionSource _stood = new();
    private bool _isSkipped;

    static SplashScreenController() => Statics.OnReset(() => _standing = null);

    /// <summary>Ends when the picture has been there for its time, or the player has pressed it away.</summary>
    public static Task Stood => _standing.Alive()?._stood.Task ?? Task.CompletedTask;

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
        var next = SceneSystem.Exists ? null : SceneLoader.LoadAsync(SceneKeyDef._StartupScene);
        yield return picture.Task;
        picture.Result?.Instantiate(_place);
        HomePreload.BeginScreens();
        MasterManager.PrepareTables();
        transition.Duration = _fadeLengthSec;
        StartRoutine(transition.In());
        for (var shown = 0f; shown <= ShownSeconds && !_isSkipped; shown += GameTime.Delta)
        {
            if (_standing != this && !transition.IsActive && next is { IsCompleted: true })
            {
                StartGame(next.Result);
            }

            yield return null;
        }

        if (next == null)
        {
            yield return transition.Out();
            GameInstance.GotoInitializeScene(isCacheClear: false);
            yield break;
        }

        if (_standing != this)
        {
            yield return next;
            StartGame(next.Result);
        }

        _stood.SetResult();
        Object.Destroy();
    }

    /// <summary>Leaves the screen to the start-up scene, and stays on as the watch over its boot screen.</summary>
    private void StartGame(Scene? game)
    {
        _standing = this;
        var own = Object.Scene;
        Object.Keep();
        own?.Unload();
        game?.Start();
        _place.Object.Destroy();
        transition.Object.Destroy();
    }
}
