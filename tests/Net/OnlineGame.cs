using System.Numerics;
using Tempolane.Engine;
using Tempolane.StandIn;
using Vay;

namespace Tempolane.Tests.Net;

/// <summary>The whole game against a stand-in server, from its real start on.</summary>
public abstract class OnlineGame : RunningGame
{
    protected OnlineSession Online { get; } = new();

    protected StandInServer Server => Online.Server;

    public override void Dispose()
    {
        FreshGame.Start();
        base.Dispose();
        GC.SuppressFinalize(this);
        Online.Dispose();
    }

    protected void Play(Action<GraphicsDevice> story) => Run(Start, story);

    /// <summary>Ends the program and starts it again with the same data folder.</summary>
    protected void StartAgain(Action? between = null)
    {
        Vay.Program.LeaveAsync();
        Player.Frames(2);
        DataFolder.Flush();
        FreshGame.Start();
        between?.Invoke();
        DataFolder.Path = Folder;
        Loop.Current.On(FrameStep.Drawing, FrameDrawing.Draw, order: 1000);
        Canvas.ScreenSize = new Vector2(Offscreen.LargestWidth, Offscreen.LargestHeight);
        Start();
    }

    /// <summary>Waits for an error dialog and returns its message.</summary>
    protected string WaitForError()
    {
        Until(() => NewDialogManager.I is { AnyShowingEmergencyDialog: true }, "an error dialog");
        Player.Seconds(0.6);
        return NewDialogManager.I.CurrentShowingDialog!.Object.Transform.FindBelow("Body")!.Object.Get<RichText>()!.Text;
    }

    protected T Await<T>(Task<T> task)
    {
        Until(() => task.IsCompleted, "the end of a task");
        return task.GetAwaiter().GetResult();
    }

    private void Start()
    {
        Online.Connect();
        SceneLoader.Load(SceneKeyDef._StartupScene)!.Start();
    }
}
