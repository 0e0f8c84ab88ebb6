using Tempolane.Engine;
using Vay;
using Vay.Ingame;

namespace Tempolane.Tests.Net;

/// <summary>What a player does on the way from the home through a live with others. Limits count game time, so a slow machine changes nothing.</summary>
public abstract class RoomFixture : ScreenFixture
{
    protected static TeamManager Team => TeamManager.I;

    protected static ZRNHomeMenuController Home => (ZRNHomeMenuController)MainScene!;

    protected static VolatileContext.Context Context => VolatileContext.Instance;

    protected static bool IsPlaying => MainScene is IngameControllerBase { State: IngameControllerBase.PlayState.Playing };

    protected static bool IsHomeIdle => MainScene is ZRNHomeMenuController { HomeSequence: ZRNHomeMenuController.HomeSeq.Idle };

    protected static void WaitFor(Func<bool> condition, string what, double seconds = 90)
    {
        for (var end = GameTime.RealNow + seconds; !condition(); Seconds(0.1))
        {
            if (GameTime.RealNow > end)
            {
                Assert.Fail($"Waited in vain for {what}. On screen: {string.Join(" | ", Texts())}");
            }

            // Pushes arrive in real time.
            Thread.Sleep(IsPlaying ? 0 : 1);
        }
    }

    protected static void WaitForText(string textOrId, double seconds = 90) =>
        WaitFor(() => Texts().Exists(text => text.Contains(MasterManager.GetText(textOrId), StringComparison.Ordinal)), textOrId, seconds);

    /// <summary>A toast keeps its text when it has faded, so its opacity counts too.</summary>
    protected static void WaitForToast(string text) =>
        WaitFor(() => GlobalCanvasManager.Instance!.Object.GetInChildren<Toast>()! is var toast && toast.Get<AlphaGroup>()!.Alpha == 1 && Texts(toast.Object).Contains(text), text);

    protected static void OpenHome()
    {
        PlayerController.Player.DebugGameConfigUseCase.Model!.IngamePlayMode = ChartPlayer.PlayMode.APAuto;
        Open<ZRNHomeMenuController>("ZRNHomeMenu");
    }

    protected void TapWhenReady(string path)
    {
        WaitFor(() => CanTap(path), path);
        Tap(path);
    }

    protected void OpenRoomScreen()
    {
        Open<ZRNFriendSceneController>(SceneKeyDef.FriendMenu);
        TapWhenReady("ToIDRoomCreate");
    }

    protected void CreateRoom()
    {
        OpenRoomScreen();
        Tap("CreateButton");
        WaitFor(() => CanTap("TornValeInviteButton"), "the room's number");
    }

    /// <param name="steps">How far down the wheel the song lies; 0 is the random entry.</param>
    protected void ChooseSong(int steps = 1)
    {
        TapWhenReady("ToSongSelect");
        WaitFor(() => CanTap("SelectButton"), "the songs");
        Press([.. Enumerable.Repeat(Key.Down, steps)]);
        Tap("SelectButton");
    }

    protected void StartSong()
    {
        TapWhenReady("Decide");
        WaitFor(() => IsPlaying, "the song");
    }

    protected static void WaitForRewards() => WaitFor(() => IsShown("Rewards") && CanTap("Next"), "the rewards", seconds: 300);

    /// <summary>Presses Next until the last view of the result has closed.</summary>
    protected void LeaveResult()
    {
        WaitFor(() =>
        {
            if (CanTap("Buttons/Next"))
            {
                Tap("Buttons/Next");
            }
            else if (TopDialog != null || (MainScene is ZRNHomeMenuController && TopScene != SceneKeyDef.HomeMenu))
            {
                Back();
            }

            return IsHomeIdle;
        }, "the home");
    }
}
