using System.Numerics;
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
    private static readonly Key[] Keys = [Key.Left, Key.Right, Key.Up, Key.Down, Key.Tab, Key.Return, Key.Escape, Key.Escape];
    private readonly Random _random = new(TestOrder.Seed);
    private readonly Dictionary<string, int> _pressed = [];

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
            Act();
            if (_random.Next(4) > 0)
            {
                Settle();
                Until(() => !IsGuarded, "the guards to come down");
            }

            if (IsPlaying && _random.Next(12) == 0)
            {
                Until(() => !IsPlaying, "the end of the song");
            }

            if (press % 100 == 0)
            {
                GoHome();
            }
        }
    }

    private void Act()
    {
        if (TopDialog != null && Texts().Contains(MasterManager.GetText("TXT_UI@Home_QuitApplication")))
        {
            Press(Key.Escape);
            return;
        }

        if (CanTap("AppCloseWindow/Stay"))
        {
            Tap("AppCloseWindow/Stay");
            return;
        }

        var targets = FocusTargets.All().Where(target => FocusTargets.TouchPoint(target) != null).ToList();
        if (targets.Count == 0 || _random.Next(6) == 0)
        {
            var key = Keys[_random.Next(Keys.Length)];
            Log.Info($"Key {key}");
            Player.Key(key);
            return;
        }

        // What was pressed least comes first, so that the player gets far.
        var chosen = targets.MinBy(target => _pressed.GetValueOrDefault(target.Path) + _random.NextDouble() * 3)!;
        _pressed[chosen.Path] = _pressed.GetValueOrDefault(chosen.Path) + 1;
        Log.Info($"Tap {chosen.Path}");
        Player.Tap(FocusTargets.TouchPoint(chosen) ?? Vector2.Zero);
        if (EventSystem.Keyboard != null)
        {
            Player.Type(((string[])["Wren", "<b>{0}</b>", " ", "12345", string.Concat(Enumerable.Repeat("é😀", 90))])[_random.Next(5)]).Key(Key.Return);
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
            if (step % 4 == 3)
            {
                Act();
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
            Player.Tap("AutoCancel");
        }

        Seconds(1);
    }
}
