using System.Diagnostics;
using System.Numerics;
using Tempolane.Engine;
using Tempolane.Tests.Models;
using Vay;
using Vay.Network;

namespace Tempolane.Tests;

/// <summary>
/// The started game with a new player, without splash or window. A test opens one screen and uses it as a player would.
/// It fails on a logged error, an unknown text id and text that overflows its box. See docs/screens.md.
/// As the script of a <see cref="GameProcess"/> it starts nothing, and plays the program that runs around it.
/// </summary>
public abstract partial class ScreenFixture : IDisposable
{
    /// <summary>The game's time in offline tests.</summary>
    protected internal static readonly DateTimeOffset Noon = new(2026, 6, 1, 12, 0, 0, TimeSpan.FromHours(9));

    private const double FrameSeconds = 1.0 / 60;

    /// <summary>Long enough for the kit's motions to end, and for the next tap to be no second half of a double click.</summary>
    private const int QuietFrames = 25;
    private const int MostFramesToSettle = 600;
    private const int FramesOfASong = 12_000;
    private static readonly TimeSpan Patience = TimeSpan.FromSeconds(30);

    private bool _hasDrawn;

    protected ScreenFixture()
    {
        if (!ProgramScript.IsAttached)
        {
            BackgroundWork.Begin();
            Start(isFirst: true);
        }
    }

    protected static Gpf.SceneBase? MainScene => SceneSystem.Instance.Alive()?.CurrentMainScene;

    /// <summary>The key of the newest sub-scene, or of the main scene.</summary>
    protected static string TopScene => SceneSystem.Instance!.GetLatestSceneKey();

    protected static BaseDialog? TopDialog => NewDialogManager.I?.CurrentShowingDialog;

    protected static string PictureFolder => Path.Combine(Directory.GetParent(AssetFolder.Find())!.FullName, "TestResults", "screens");

    /// <summary>The player's data folder, which is removed after the test.</summary>
    protected string Folder { get; } = Directory.CreateTempSubdirectory("tempolane-").FullName;

    /// <summary>Raw input, which waits for nothing: for presses in the middle of a transition.</summary>
    protected ScriptedDriver Player { get; } = new() { RunFrame = RunFrame };

    /// <summary>False runs a player's own start, which leads a newcomer to the terms.</summary>
    protected virtual bool SkipsRegistration => true;

    /// <summary>Runs before each frame that a script waits for: a player who reacts to what comes up, whatever the script is doing.</summary>
    protected static Action? Reflex { get; set; }

    private static bool AwaitsServer => GameHttp.Exists && !GameHttp.I.IsEmpty && !NewDialogManager.I.AnyShowingEmergencyDialog;

    private static bool IsBlocked => GlobalCanvasManager.Instance is { } canvases
        && (canvases.OverallGuard.IsGuarding || TransitionManager.LastTransition is { IsDoing: true }
            || (TopDialog == null && (canvases.InputGuard.IsActive || TransitionManager.LastTransition != null)));

    public virtual void Dispose()
    {
        if (_hasDrawn)
        {
            Offscreen.Borrow((_, _) => FreshGame.Start());
        }

        FreshGame.Start();
        DataFolder.Flush();
        Directory.Delete(Folder, recursive: true);
        GC.SuppressFinalize(this);
    }

    /// <summary>Runs frames until the condition holds.</summary>
    protected static void Until(Func<bool> condition, string what)
    {
        var watch = Stopwatch.StartNew();
        for (var frame = 0; !condition(); frame++)
        {
            // On a busy machine the frames of a whole song take longer than the patience.
            if (watch.Elapsed > Patience * (frame < FramesOfASong ? 8 : 1))
            {
                Assert.Fail($"Waited in vain for {what}. {Describe()}");
            }

            Step();
            Thread.Sleep(frame < MostFramesToSettle || BeatSyncManager.Instance is { IsStatusPlaying: true } && DebugSettingsAsset.IsOffline ? 0 : 1);
        }
    }

    /// <summary>Lets game time pass.</summary>
    protected static void Seconds(double seconds)
    {
        for (var end = GameTime.RealNow + seconds; GameTime.RealNow < end;)
        {
            Step();
        }

        CheckTexts();
    }

    /// <summary>Runs frames until loads, requests and transitions have ended, for at most ten seconds of game time. Every action does this.</summary>
    protected static void Settle()
    {
        var watch = Stopwatch.StartNew();
        for (int frame = 0, quiet = 0; quiet < QuietFrames && frame < MostFramesToSettle; frame++)
        {
            do
            {
                Step();
            }
            while (AwaitsServer && watch.Elapsed < Patience);

            quiet = IsBlocked ? 0 : quiet + 1;
        }

        CheckTexts();
    }

    /// <summary>Opens a screen, dialog or template through its sample, as "--scene" does.</summary>
    /// <param name="request">The key, optionally with "?name=value".</param>
    /// <param name="entryParam">In place of the sample's entry parameter.</param>
    protected static T Open<T>(string request, Gpf.SceneEntryParamBase? entryParam = null) where T : class
    {
        Finish(new Preview(request) { EntryParam = entryParam }.OpenAsync());
        return TopDialog as T ?? Scene.All.Reverse().Select(scene => scene.Find<T>()).FirstOrDefault(found => found != null)
            ?? throw Failure($"{request} holds no {typeof(T).Name}");
    }

    /// <summary>Runs frames until a task of the game has ended, then settles.</summary>
    protected static void Finish(Task task)
    {
        Until(() => task.IsCompleted, "the end of a task");
        task.GetAwaiter().GetResult();
        Settle();
    }

    protected static T Finish<T>(Task<T> task)
    {
        Finish((Task)task);
        return task.Result;
    }

    /// <summary>Switches to the online mode, with answers that the test prepares.</summary>
    private protected static FakeGameApi UseFakeServer()
    {
        var api = new FakeGameApi();
        DebugSettingsAsset.AllowsOnline = true;
        DebugSettingsAsset.UseAsset.ChangeOffline(false);
        GameHttp.I.UseServer(api);
        return api;
    }

    /// <summary>Runs before the game starts, and before the constructor of the test class: the place to choose a server.</summary>
    protected virtual void BeforeStart() { }

    /// <summary>Closes the game and starts it again on the same data folder.</summary>
    protected void Restart()
    {
        Finish(Vay.Program.LeaveAsync());
        Start(isFirst: false);
    }

    /// <summary>Draws the screen into TestResults/screens/NAME.png. Slow beside everything else here, so use it sparingly.</summary>
    protected void Picture(string name)
    {
        var path = Path.Combine(PictureFolder, name + ".png");
        if (ProgramScript.IsAttached)
        {
            FrameDrawing.IsSuspended = false;
            DrawInto(path);
            FrameDrawing.IsSuspended = true;
            return;
        }

        Draw(_ => DrawInto(path));
    }

    /// <summary>Draws the frames that the body runs, for tests that compare pictures.</summary>
    protected void Draw(Action<GraphicsDevice> body)
    {
        _hasDrawn = true;
        Offscreen.Borrow((window, device) =>
        {
            window.SetSize(Offscreen.LargestWidth, Offscreen.LargestHeight);
            using var drawing = Loop.Current.On(FrameStep.Drawing, FrameDrawing.Draw, order: 1000);
            body(device);
        });

        // The next frame makes this thread the main thread again.
        SynchronizationContext.SetSynchronizationContext(null);
        Step();
    }

    /// <summary>Waits for files, pictures and the decoding of sounds. In the real program the frames themselves do.</summary>
    protected static void FinishBackgroundWork()
    {
        if (!ProgramScript.IsAttached)
        {
            BackgroundWork.Finish();
        }

        DataFolder.Flush();
    }

    /// <summary>One frame. Background work is waited for and game time nearly stands while a server answers, so a busy machine changes nothing.</summary>
    private static void Step()
    {
        Reflex?.Invoke();
        FinishBackgroundWork();
        var awaitsServer = AwaitsServer;
        Thread.Sleep(awaitsServer ? 1 : 0);
        RunFrame(awaitsServer ? 0.001 : FrameSeconds);
    }

    /// <summary>The real program chooses the length of its frames, and holds them back by itself while a server answers.</summary>
    private static void RunFrame(double seconds)
    {
        if (ProgramScript.IsAttached)
        {
            ProgramScript.RunFrame();
        }
        else
        {
            BackgroundWork.RunFrame(seconds);
        }
    }

    private static void CheckTexts()
    {
        foreach (var fault in ShownUi.TextFaults())
        {
            Log.Once(LogLevel.Error, fault);
        }
    }

    private void DrawInto(string path)
    {
        // A still avatar is drawn only when it changes, and nothing was drawn then. Moving ones take turns.
        foreach (var avatar in ZRNAvatarManager.Existing?.Object.GetAllInChildren<Vay.ZRNAvatar.ZRNAvatarRoot>() ?? [])
        {
            avatar.DrawAnew();
        }

        Player.Frames(7);

        // Inside the frame, because only the thread that draws can read the picture.
        using var capture = Loop.Current.On(FrameStep.EndOfFrame, () => GraphicsDevice.Current!.Capture(path));
        Player.Frames(1);
    }

    private void Start(bool isFirst)
    {
        FreshGame.Start();
        DataFolder.Path = Folder;
        GameFiles.Add();
        Canvas.ScreenSize = new Vector2(Offscreen.LargestWidth, Offscreen.LargestHeight);
        BeforeStart();
        if (!SkipsRegistration)
        {
            NewPlayer.IsAutomatic = false;
            SceneLoader.Load(SceneKeyDef._StartupScene)!.Start();
            Settle();
            return;
        }

        Finish(Preview.StartGameAsync(isSamplePlayer: isFirst));
        if (DebugSettingsAsset.IsOffline)
        {
            GameHttp.I.UpdateServerTime(Noon.ToUnixTimeSeconds());
        }
    }
}
