using Tempolane.Engine;
using Vay;
using Vay.Ingame;

namespace Tempolane.Tests;

/// <summary>What a player does on the way from the home through a live and back. Limits count game time, so a slow machine changes nothing.</summary>
public abstract class PlayingFixture : ScreenFixture
{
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

            // Sockets connect in real time.
            Thread.Sleep(IsPlaying ? 0 : 1);
        }
    }

    protected static void WaitForText(string textOrId, double seconds = 90) =>
        WaitFor(() => Texts().Exists(text => text.Contains(MasterManager.GetText(textOrId), StringComparison.Ordinal)), textOrId, seconds);

    protected void TapWhenReady(string path)
    {
        WaitFor(() => CanTap(path), path);
        Tap(path);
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

    /// <summary>Lets the song run, without the pauses that waiting for a server takes, until it ends or is held.</summary>
    protected static void PlayOn() => WaitFor(() => !IsPlaying, "the song to stop", seconds: 300);

    protected static void WaitForRewards() => WaitFor(() => IsShown("Rewards") && CanTap("Next"), "the rewards", seconds: 300);

    /// <summary>Presses Escape until nothing covers the home.</summary>
    protected void ReturnHome() => WaitFor(() =>
    {
        Seconds(0.5);
        var isBack = IsHomeIdle && TopDialog == null && TopScene == SceneKeyDef.HomeMenu && CanTap("ToSongSelect") && CanTap("Missions");
        if (!isBack)
        {
            Back();
        }

        return isBack;
    }, "the way back to the home");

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
