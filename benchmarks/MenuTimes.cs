/*
 * Sends a scripted player from the home through a fixed list of buttons and back. Measure hooks
 * two callbacks into the frame loop: one restarts a stopwatch at the input step, the other, Pace,
 * reads it at the end of the frame and keeps two maxima in fields. For each button the loop taps,
 * waits, rests and calls GoBack, so the maxima cover both directions and are complete only after
 * the last return.
 */
using System.Diagnostics;
using Tempolane.Engine;
using Vay;

namespace Tempolane.Benchmarks;

/// <summary>
/// A player's first visit to each screen of the home's menus and back, at 60 frames a second: the time from the press until
/// the song select takes input, and the slowest frame on all these ways, without drawing and with it.
/// </summary>
internal sealed class MenuTimes : IFigure
{
    private const string SongSelect = "ToSongSelect";
    private const double RestSeconds = 0.7;
    private const int MostPresses = 8;
    private static readonly string[] Buttons =
    [
        SongSelect, "ToHeroList", "ToMemberList", "ToGacha", "ToStory", "ToShop", "SubMenu/Missions", "SubMenu/Presents",
        "SubMenu/Timeline", "SubMenu/PlayLog", "EventBannerButton", "Touch",
    ];

    private readonly Stopwatch _frame = new();
    private long _lastFrame;
    private double _slowestCode;
    private double _slowestDrawn;

    private static bool IsAtHome => GameSession.TakesInput && HomeAtRest.Home is { IsCovered: false };

    public IEnumerable<(string Name, double Value)> Measure()
    {
        using var game = new GameSession();
        game.Open(SceneKeyDef.HomeMenu);
        var home = (ZRNHomeMenuController)SceneSystem.Instance!.CurrentMainScene!;
        var player = new ScriptedDriver { Settle = 1 };
        using var start = Loop.Current.On(FrameStep.Input, _frame.Restart, order: -2000);
        using var pacing = Loop.Current.On(FrameStep.EndOfFrame, () => Pace(game), order: 2000);
        // Pace already counts these frames, so the maxima are cleared after them and opening the
        // home stays out.
        player.Seconds(2);
        (_slowestCode, _slowestDrawn) = (0, 0);
        foreach (var button in Buttons)
        {
            player.Until(() => ScriptedDriver.Locate!(button) != null, button);
            var watch = Stopwatch.StartNew();
            // A null home ends this wait too, so it covers a screen laid over the home as well as
            // a scene that replaces it.
            player.Tap(button).Until(() => HomeAtRest.Home is not { IsCovered: false }, $"what {button} opens");
            if (button == SongSelect)
            {
                player.Until(() => home.MenuState == ZRNGrandMenuEnum.SongSelect && GameSession.TakesInput, "the song select");
                yield return ("song_select_ms", watch.Elapsed.TotalMilliseconds);
            }

            Rest(player);
            GoBack(player, button);
        }

        yield return ("menu_frame_code_max_ms", _slowestCode);
        yield return ("menu_frame_drawn_max_ms", _slowestDrawn);
    }

    private static void Rest(ScriptedDriver player) => player.Until(() => !GlobalCanvasManager.Instance!.OverallGuard.IsGuarding, "the end of loading").Seconds(RestSeconds);

    private static void GoBack(ScriptedDriver player, string from)
    {
        for (var presses = 0; !IsAtHome; presses++)
        {
            // Eight presses are made at most; if the player is still not at home after them, the
            // run ends.
            if (presses == MostPresses)
            {
                throw new InvalidOperationException($"There is no way back from {from}");
            }

            // How-to pages must be read to the end.
            var pageButton = ScriptedDriver.Locate!("IntroductionDialog") == null ? null : ScriptedDriver.Locate("NextButton") ?? ScriptedDriver.Locate("CloseButton");
            Rest(pageButton is { } at ? player.Tap(at) : player.Back());
        }
    }

    private void Pace(GameSession game)
    {
        // Drawing is taken out and added back below: a frame of 10 ms with 4 ms of drawing counts
        // as 6 and as 10.
        var code = _frame.Elapsed.TotalMilliseconds - Loop.Current.Spent(FrameStep.Drawing);
        _slowestCode = Math.Max(_slowestCode, code);
        _slowestDrawn = Math.Max(_slowestDrawn, code + Loop.Current.Spent(FrameStep.Drawing));
        // Finish blocks until the GPU is done. It and the wait come after the reading, so neither
        // enters this frame's maxima.
        game.Host.Device.Gl.Finish();
        Measuring.AwaitNextFrame(_lastFrame);
        _lastFrame = Stopwatch.GetTimestamp();
    }
}
