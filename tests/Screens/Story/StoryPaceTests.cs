/*
 * Checks when StoryPace lets an episode go on, by a timer, by a tap or by automatic play, without
 * any scene. The test drives the loop itself in fixed steps and feeds in events at given seconds
 * through Happen. The pace asks _isPaused through a callback and reports each change of the pause
 * to _pauses.
 */
using System.Globalization;
using Tempolane.Engine;
using Vay;
using Xunit;

namespace Tempolane.Tests.Screens;

public sealed class StoryPaceTests
{
    /// <summary>
    /// An eighth of a second is exact in binary, so the sum meets 1, 3 or 5 precisely and finds its
    /// events in the lookup.
    /// </summary>
    private const double FrameSeconds = 0.125;
    /// <summary>
    /// Stands for a wait that doesn't end: the loop gives up at this second, and the check expects
    /// just that value.
    /// </summary>
    private const double Forever = 20;

    private readonly StoryPace _pace;
    private readonly List<bool> _pauses = [];
    private bool _isPaused;

    public StoryPaceTests()
    {
        Loop.Reset();
        _pace = new StoryPace(() => _isPaused, _pauses.Add, CancellationToken.None);
    }

    /// <param name="events">What happens after how many seconds.</param>
    /// <param name="end">The second at which the episode goes on, give or take the frames that notice it.</param>
    [Theory]
    [InlineData("time", 1500, "", 1.5)]
    [InlineData("time", 1500, "1:tap", 1)]
    [InlineData("time", 1500, "0:tap", 0)]
    [InlineData("time", 1500, "0:tapsOff 1:tap", 1.5)]
    [InlineData("time", 1500, "1:pause 5:resume", 5.5)]
    [InlineData("time", 1500, "0:auto", 1.5)]
    [InlineData("tap", 1500, "0:tap", Forever)]
    [InlineData("tap", 1500, "3:tap", 3)]
    [InlineData("tap", 1500, "0:tapsOff 3:tap", Forever)]
    [InlineData("tap", 2900, "0:auto", 2)]
    [InlineData("tap", 900, "0:auto", 0)]
    [InlineData("tap", 2900, "1:auto", 3)]
    [InlineData("tap", 2900, "0:auto 1:byHand", Forever)]
    [InlineData("tap", 2900, "0:auto 1:pause 5:resume", 6)]
    [InlineData("tap", 2900, "0:auto 0:tapsOff", Forever)]
    public void An_episode_goes_on(string what, int milliseconds, string events, double end)
    {
        using var taps = _pace.Begin();
        // A lookup allows several events at one second and gives an empty sequence for seconds
        // without any.
        var schedule = events.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(static entry => entry.Split(':')).ToLookup(static entry => double.Parse(entry[0], CultureInfo.InvariantCulture), static entry => entry[1]);
        // Events at 0 come before the wait begins. A tap left over like this ends a timed wait at
        // once but not a wait for a tap.
        Happen(schedule[0]);
        var wait = what == "time" ? _pace.WaitForTimeAsync(milliseconds, CancellationToken.None) : _pace.WaitForTapAsync(milliseconds, CancellationToken.None);
        var seconds = 0.0;
        while (!wait.IsCompleted && seconds < Forever)
        {
            Loop.Current.RunFrame(FrameSeconds);
            seconds += FrameSeconds;
            Happen(schedule[seconds]);
        }

        // Paused time doesn't count: 1500 ms with a pause from 1 to 5 ends at 5 + 0.5 = 5.5.
        // Automatic play counts whole seconds from when it is switched on: 2900 ms switched on at
        // 1 ends at 1 + 2 = 3, and 900 ms ends at once. Up to three frames, 0.375 seconds, may
        // pass before the end is noticed.
        Assert.InRange(seconds, end, end + 3 * FrameSeconds);
    }

    [Fact]
    public void Sounds_and_effects_pause_with_a_timed_wait_and_never_stay_paused()
    {
        using var taps = _pace.Begin();
        var wait = _pace.WaitForTimeAsync(60_000, CancellationToken.None);
        _isPaused = true;
        Loop.Current.RunFrame(FrameSeconds);
        Loop.Current.RunFrame(FrameSeconds);
        Assert.True(_pauses[^1]);
        // The tap ends the wait while the pause is still on, and sounds and effects have to be
        // released all the same.
        ZRNStoryMessageBroker.Tap();
        Loop.Current.RunFrame(FrameSeconds);
        Assert.Equal((true, false), (wait.IsCompleted, _pauses[^1]));
    }

    private void Happen(IEnumerable<string> events)
    {
        foreach (var what in events)
        {
            switch (what)
            {
                case "tap": ZRNStoryMessageBroker.Tap(); break;
                case "tapsOff": _pace._tapDisabled = true; break;
                case "auto": _pace.SetAutoPlay(true); break;
                case "byHand": _pace.SetAutoPlay(false); break;
                case "pause": _isPaused = true; break;
                case "resume": _isPaused = false; break;
            }
        }
    }
}
