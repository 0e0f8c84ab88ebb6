using Tempolane.Engine;
using Vay;
using Vay.Ingame;

namespace Tempolane.Tests.Evenings;

/// <summary>
/// Presses whatever is within reach, often without waiting. Nothing may log an error or leave the screen blocked,
/// and Escape must lead home in the end. TEST_SEED chooses another player.
/// </summary>
public sealed class RandomPlayer : ScreenFixture
{
    private const int Presses = 1500;
    private const int LongestAutoLiveSeconds = 600;

    private static bool IsGuarded => GlobalCanvasManager.Instance is not { } canvases || canvases.OverallGuard.IsGuarding || (canvases.InputGuard.IsActive && TopDialog == null);

    private static bool IsPlaying => MainScene is IngameControllerBase { State: IngameControllerBase.PlayState.Playing } && TopDialog == null;

    /// <summary>Also with greetings over it.</summary>
    private static bool IsAtHome => MainScene is ZRNHomeMenuController && !IsGuarded;

    private static bool IsHome => MainScene is ZRNHomeMenuController && TopDialog == null && CanTap("ToSongSelect");

    public void Play()
    {
        NewPlayer.IsAutomatic = true;
        Until(() => IsAtHome || CanTap("Download"), "the home or the question about the download");
        if (!IsAtHome)
        {
            Tap("Download");
            Until(() => IsAtHome, "the home");
        }

        for (var press = 1; press <= Presses; press++)
        {
            PressAnything();
            if (Random.Next(4) > 0)
            {
                Settle();
                Until(() => !IsGuarded, "the guards to come down");
            }

            if (IsPlaying && Random.Next(12) == 0)
            {
                Until(() => !IsPlaying, "the end of the song");
            }

            if (press % 100 == 0)
            {
                GoHome();
            }
        }
    }

    /// <summary>Escape alone, except where the game asks a question: a song is left by its end, a question by any answer.</summary>
    private void GoHome()
    {
        for (var step = 0; step < 120 && !IsHome; step++)
        {
            for (var second = 0; AutoLiveManager.IsAutoLivePlaying; second++)
            {
                Assert.True(second < LongestAutoLiveSeconds, "The auto live does not stop");
                AskAutoLiveToStop();
            }

            Until(() => !IsGuarded && !IsPlaying, "the screen to be free");
            if (step % 4 == 3 || (TopDialog is not (null or IngameTutorialDialog) && Random.Next(2) == 0))
            {
                // Escape alone would ask the same question and take it back for ever.
                PressAnything();
            }
            else if (TopDialog is IngameTutorialDialog lesson && CanTap("NextButton", lesson.Object))
            {
                // Lessons are read to their end: Escape only turns a page back.
                Tap("NextButton", lesson.Object);
            }
            else if (!IsHome)
            {
                Log.Info("Key Escape");
                Player.Key(Key.Escape);
            }

            Settle();
        }

        Until(() => IsHome, "the home");
    }

    /// <summary>A run of automatic lives has a button of its own, and Escape answers its question with "go on".</summary>
    private void AskAutoLiveToStop()
    {
        if (TopDialog is AutoLivePauseDialog dialog && CanTap("OkButton", dialog.Object))
        {
            Tap("OkButton", dialog.Object);
        }
        else if (TopDialog is not (null or AutoLivePauseDialog))
        {
            Player.Key(Key.Escape);
        }
        else if (AutoLiveManager.Instance!.IsAutoLiveCancel)
        {
            Until(() => !IsPlaying, "the end of the song");
        }
        else if (CanTap("AutoCancel"))
        {
            TapInHaste("AutoCancel");
        }

        Seconds(1);
    }
}
