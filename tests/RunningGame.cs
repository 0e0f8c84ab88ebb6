using System.Numerics;
using Tempolane.Engine;
using Vay;

namespace Tempolane.Tests;

/// <summary>The whole game with a player of its own, undrawn and in silence. Pictures of its screens lie in TestResults/game.</summary>
public abstract class RunningGame : IDisposable
{
    protected RunningGame() => BackgroundWork.Begin();

    protected string Folder { get; } = Directory.CreateTempSubdirectory("tempolane-").FullName;

    protected ScriptedDriver Player { get; } = new() { RunFrame = BackgroundWork.RunFrame };

    protected static Gpf.SceneBase? MainScene => SceneSystem.Instance.Alive()?.CurrentMainScene;

    /// <summary>Nothing covers the screen or holds back touches.</summary>
    protected static bool IsFree => GlobalCanvasManager.Instance is { InputGuard.IsActive: false, OverallGuard.IsGuarding: false } && TransitionManager.LastTransition == null;

    public virtual void Dispose()
    {
        DataFolder.Flush();
        Directory.Delete(Folder, recursive: true);
        GC.SuppressFinalize(this);
    }

    protected void Run(Action start, Action<GraphicsDevice> story) => Offscreen.Run((window, device) =>
    {
        window.SetSize(Offscreen.LargestWidth, Offscreen.LargestHeight);
        Canvas.ScreenSize = new Vector2(window.Width, window.Height);
        DataFolder.Path = Folder;
        FrameDrawing.IsSuspended = true;
        try
        {
            Vay.Program.Prepare(window);
            NewPlayer.IsAutomatic = true;
            start();
            story(device);
        }
        finally
        {
            FrameDrawing.IsSuspended = false;
            Vay.Program.LeaveAsync();
        }
    });

    protected void Until(Func<bool> condition, string what) => RunFrames.Until(Player, condition, what);

    protected void WaitForHome() => Until(() => MainScene is ZRNHomeMenuController && IsFree, "the home");

    /// <summary>Closes the screen that greets a player who comes home with a new level.</summary>
    protected void CloseLevelUp()
    {
        Until(() => IsLevelUpOpen() && IsFree, "the level-up");
        Until(() =>
        {
            Player.Seconds(1);
            if (IsLevelUpOpen())
            {
                Player.Back();
            }

            return !IsLevelUpOpen();
        }, "the level-up to close");

        static bool IsLevelUpOpen() => SceneSystem.Instance!.IsSubSceneExist("ZRNPlayerLevelUp");
    }

    /// <summary>Tabs to the control of this name and presses Enter, without waiting for a running song to settle.</summary>
    protected void PressByKeys(string name)
    {
        TabKey.MoveTo(name, () => Player.Key(Key.Tab));
        Player.Key(Key.Return);
    }

    /// <summary>Avatars take turns to be drawn, one per frame.</summary>
    protected void Show(GraphicsDevice device, string name)
    {
        FrameDrawing.IsSuspended = false;
        Player.Frames(12);
        device.Capture(Path.Combine(Directory.GetParent(AssetFolder.Find())!.FullName, "TestResults", "game", name + ".png"));
        FrameDrawing.IsSuspended = true;
    }
}
