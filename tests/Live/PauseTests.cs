/*
 * Plays a song unbroken, plays it again with pauses, and demands the same score, best combo and
 * grades from both. PlayWithPauses runs the song up to a frame, adds the input that stops it, and
 * has Do let go of what was held and press it again while IsPlayingState is off. Smaller tests
 * change what is held during one pause and read the grades. The constructor puts _slept behind the
 * static SleepClock.Seconds, and Dispose has to put the old clock back for the tests that follow.
 */
using System.Numerics;
using Tempolane.Engine;
using Vay;
using Vay.Ingame;
using static Tempolane.Tests.Live.PerfectHands;
using Difficulty = Vay.Ingame.ChartPlayer.Difficulty;

namespace Tempolane.Tests.Live;

/// <summary>
/// Songs that stop again and again in the midst of their notes. The player lets go of everything, answers the dialog, holds again
/// in the count-down what they held, and earns what they would have earned without.
/// </summary>
public sealed class PauseTests : LiveFixture
{
    /// <summary>
    /// One 64th is exact in binary, so a frame number times Frame gives its second without a
    /// rounding error.
    /// </summary>
    private const int FramesPerSecond = 64;
    private const double Frame = 1.0 / FramesPerSecond;
    /// <summary>
    /// The last tap comes 0.03 s after the hold that ends at 9.9, about two frames, so a pause can
    /// fall right between two notes.
    /// </summary>
    private const string EveryKind = "Tap 2, Hold 3 1.3, Flick 5, HoldFlick 6 1.2, Repeatedly 8 1, Hold 9.5 0.4, Tap 9.93";
    private static readonly Vector2 Left = new(300, 900);
    private static readonly Vector2 Right = new(1500, 200);

    /// <summary>
    /// Field initialisers run before the body of the constructor, so this keeps the clock as it was
    /// before it is replaced.
    /// </summary>
    private readonly Func<double> _clock = SleepClock.Seconds;
    /// <summary>
    /// Seconds on the replaced clock. It stands still except when a pause by sleep moves it on.
    /// </summary>
    private double _slept;

    public PauseTests() => SleepClock.Seconds = () => _slept;

    /// <summary>
    /// The whole-song test picks these by number with i % 4, so a fifth member would need a change
    /// there.
    /// </summary>
    public enum Stop
    {
        Escape,
        OtherWindow,
        Sleep,
        Silence,
    }

    public static TheoryData<Stop, string> Rows => new(
        from stop in Enum.GetValues<Stop>()
        from device in (string[])["keys", "mouse", "touch"]
        select (stop, device));

    public override void Dispose()
    {
        SleepClock.Seconds = _clock;
        base.Dispose();
    }

    [Theory]
    [MemberData(nameof(Rows))]
    public void A_pause_in_the_midst_of_any_note_costs_nothing(Stop stop, string device)
    {
        // The notes for both hands need two pointers at once, so the mouse plays without them.
        var chart = Chart(device == "mouse" ? EveryKind : EveryKind + ", Tap 11 both, Hold 12 1 both");
        var hands = device switch
        {
            "keys" => OnKeys(chart.tracks),
            "mouse" => OnMouse(chart.tracks, Right),
            _ => OnTwoFingers(chart.tracks),
        };
        var unbroken = Live(chart);
        Play(unbroken, FramesPerSecond, hands);
        // If the unbroken song already missed something, an equal result would not show that a
        // pause costs nothing.
        Assert.DoesNotContain('-', Grades(unbroken));

        // A step that is no multiple of the notes' own finds another moment of each.
        foreach (var step in (int[])[5, 7])
        {
            var live = Live(chart);
            // Pauses begin at frame 10 * step and go on past the last note, which ends at 13 s:
            // steps of 5 reach frame 945, or 14.8 s, and steps of 7 reach frame 959, or 15 s.
            PlayWithPauses(live, hands, Enumerable.Range(10, 900 / step).Select(pause => (pause * step, stop)));
            Assert.Equal(Result(unbroken), Result(live));
        }
    }

    [Theory]
    [InlineData(100100, Difficulty.Normal)]
    [InlineData(100500, Difficulty.VeryHard)]
    [InlineData(100900, Difficulty.Extra)]
    public void A_whole_song_with_a_pause_in_each_note_earns_its_full_score_also_from_the_record(int song, Difficulty difficulty)
    {
        var (chart, lanes) = Load(song, difficulty);
        var hands = OnKeys(chart.tracks);
        var unbroken = Live(chart, lanes);
        Play(unbroken, FramesPerSecond, hands);

        var live = Live(chart, lanes);
        // The id spreads the pauses over the head, the middle and the end of notes. For notes from
        // 4 to 6, id 3 gives 4, id 1 gives 5 and id 2 gives 6; a note without length gives its own
        // second each time.
        var seconds = chart.tracks.SelectMany(track => track.notes).Select(note => note.second + (note.id % 3 * (note.EndSecond - note.second) / 2));
        // Seconds are cut down to whole frames, as 5.1 * 64 = 326.4 becomes 326. Notes that fall
        // into the same frame then share one pause.
        PlayWithPauses(live, hands, seconds.Order().Select((second, i) => ((int)(second * FramesPerSecond), (Stop)(i % 4))).DistinctBy(pause => pause.Item1));
        Assert.Equal(Result(unbroken), Result(live));

        // Replay mode is on only while the record is taken up. The song itself is made with it off
        // and gets its input through PlayWith, hence the empty list of hands.
        Context.IsReplayMode = true;
        ReplayDataManager.Instance!.SetReplayData(live.ReplayManager!.Record.Copy());
        var record = new SceneObject("Record").Add<IngameReplayManager>();
        record.Begin(Context.Terms, Context.Room);
        Context.IsReplayMode = false;
        var again = Live(chart, lanes);
        again.PlayWith(record);
        Play(again, FramesPerSecond, []);
        Assert.Equal(Result(unbroken), Result(again));
    }

    /// <summary>What was not held before the pause and is held after it comes down as the song goes on, and the other way round.</summary>
    [Theory]
    [InlineData("Hold 2 2", "2 F+", "", "PPPPPPPPP")]
    [InlineData("Hold 2 2", "2 F+, 3.5 F-", "F-", "PPPP-----")]
    [InlineData("Hold 2 2", "2 F+, 3.5 F-", "F-, 0 J+", "PPPPPPPPP")]
    [InlineData("Hold 2 2", "2 F+, 2.3 F-", "F+", "PP--PPPPP")]
    [InlineData("Hold 2 2", "", "F+", "----PPPPP")]
    [InlineData("Flick 2.76", "", "E+", "P")]
    public void Only_the_difference_that_a_pause_has_made_is_heard(string notes, string before, string inPause, string grades)
    {
        var live = Live(Chart(notes));
        var hands = Hands(before);
        Play(live, FramesPerSecond, hands, until: 2.75);
        // The leading 0 is there because the notation wants a second first; only the inputs are
        // used, so the time has no effect. An empty text gives no input.
        Do(live, [.. Hands("0 " + inPause).Select(hand => hand.Input)]);
        Play(live, FramesPerSecond, [], from: 2.75);
        // A hold of 2 s has nine grades, one each quarter of a second, and four of them are due by
        // the pause at 2.75. Letting go in the pause therefore gives PPPP-----, and first pressing
        // in it gives ----PPPPP. A release written for 3.5 is never played, because the song goes
        // on without hands.
        Assert.Equal(grades, Grades(live));
    }

    /// <summary>Nobody need press anew what they have not let go of.</summary>
    [Fact]
    public void A_mouse_that_is_held_through_another_window_holds_its_note()
    {
        var live = Live(Chart("Hold 2 2"));
        var mouse = new InputEvent(InputKind.PointerDown, 0) { Position = Right };
        Play(live, FramesPerSecond, [(2, mouse), (2.75, new InputEvent(InputKind.FocusLost, 0))], until: 2.75);
        // PointerHeld reports a button that is still down, which is neither a new press nor a
        // release, and the hold must go on from it.
        Do(live, [mouse with { Kind = InputKind.PointerHeld }]);
        Play(live, FramesPerSecond, [(4, mouse with { Kind = InputKind.PointerUp })], from: 2.75);
        Assert.Equal("PPPPPPPPP", Grades(live));
    }

    /// <summary>On very hard charts a press after a second's rest reaches further, and a pause is none of its seconds.</summary>
    [Theory]
    [InlineData("")]
    [InlineData("0 J")]
    public void Tapping_along_in_a_pause_changes_no_grade(string inPause)
    {
        Context.SelectedDifficulty = Difficulty.VeryHard;
        var live = Live(Chart("Tap 2, Tap 4, Tap 4.05"));
        Play(live, FramesPerSecond, Hands("2 F"), until: 3.5);
        Do(live, [.. Hands(inPause).Select(hand => hand.Input)]);
        Play(live, FramesPerSecond, Hands("4 F"), from: 3.5);
        // The press at 4 comes 2 s after the last tap and so also reaches the note of 4.05, which
        // earns the G. If the J in the pause at 3.5 counted as a tap, the rest would be only half
        // a second and that note would be out of reach.
        Assert.Equal("P, P, G", Grades(live));
    }

    /// <summary>
    /// Includes each grade beside the totals, so two songs that lose and gain equally in different
    /// notes still differ.
    /// </summary>
    private static string Result(ChartPlayer live) => $"{live.ScoreManager.Score} {live.ComboManager.BestComboCount} {Grades(live)}";

    private static bool IsDown(InputKind kind) => kind is InputKind.KeyDown or InputKind.PointerDown;

    /// <summary>
    /// Finger 1 plays the whole chart on the right, and finger 2 adds only the notes for both hands
    /// on the left. The inputs of the second finger follow all those of the first, so the list as a
    /// whole is not in the order of time.
    /// </summary>
    private static List<(double Second, InputEvent Input)> OnTwoFingers(List<TrackData> tracks) =>
    [
        .. OnMouse(tracks, Right).Select(hand => (hand.Second, hand.Input with { Finger = 1 })),
        .. OnMouse([new TrackData { notes = [.. tracks.SelectMany(track => track.notes).Where(note => note.InputType == InputType.Both)] }], Left)
            .Select(hand => (hand.Second, hand.Input with { Finger = 2 })),
    ];

    /// <summary>Stops the song in these frames.</summary>
    private void PlayWithPauses(ChartPlayer live, List<(double Second, InputEvent Input)> hands, IEnumerable<(int Frame, Stop Stop)> pauses)
    {
        // The second up to which the song has run. Each stretch begins here, so no input is played
        // twice.
        var played = 0.0;
        foreach (var (frame, stop) in pauses)
        {
            // Nobody leaves within the hundredths of a second of a flick, and a machine falls asleep under hands that rest.
            var second = frame * Frame;
            // Leaves out a pause that is not later than the one before, or lies less than two
            // frames, about 0.03 s, from a move of the pointer. For sleep the same distance
            // applies to every input.
            if (second <= played || hands.Exists(hand => (stop == Stop.Sleep || hand.Input.Kind == InputKind.PointerMove) && Math.Abs(hand.Second - second) < 2 * Frame))
            {
                continue;
            }

            // Stops one frame short, so that the frame of the pause can be played by itself with
            // the leaving input added.
            Play(live, FramesPerSecond, hands, until: second - Frame, from: played);
            var leaves = stop switch
            {
                Stop.Escape => new InputEvent(InputKind.KeyDown, 0) { Key = Key.Escape },
                Stop.OtherWindow => new InputEvent(InputKind.FocusLost, 0),
                _ => new InputEvent(InputKind.SecondaryUp, 0),
            };
            if (stop == Stop.Sleep)
            {
                // The clock jumps a minute while the song has moved by a single frame, which is
                // what tells sleep from an ordinary input.
                _slept += 60;
            }

            Play(live, FramesPerSecond, [.. hands, (second, leaves)], until: second, from: second - Frame);
            // The last input of each key and finger decides whether it is held. Moves are left
            // out, since one after a press would hide that press. Grouping by finger also makes
            // the last one right for two fingers, whose inputs do not lie in order of time.
            var held = hands.Where(hand => hand.Second <= second && hand.Input.Kind != InputKind.PointerMove)
                .GroupBy(hand => (hand.Input.Key, hand.Input.Finger)).Select(hand => hand.Last().Input).Where(hand => IsDown(hand.Kind)).ToList();
            // Everything is let go of before anything is pressed again, so at the end the same
            // keys and fingers are down as before the pause.
            Do(live, [.. held.Select(hand => hand with { Kind = hand.Kind == InputKind.KeyDown ? InputKind.KeyUp : InputKind.PointerUp }), .. held]);
            played = second;
        }

        // Plays what is left after the last pause, or the whole song if all pauses were left out.
        Play(live, FramesPerSecond, hands, from: played);
    }

    /// <summary>What the hands do while the song stands still, each in a frame of its own.</summary>
    private static void Do(ChartPlayer live, IEnumerable<InputEvent> inputs)
    {
        live.IsPlayingState = false;
        foreach (var input in inputs)
        {
            // The time is stamped anew for each input just before its frame; the one it carried
            // belongs to the song, which stands still here.
            Input.Add(input with { Time = GameTime.RealNow });
            Loop.Current.RunFrame(0.1);
            live.UpdateChartPlayer();
        }

        live.IsPlayingState = true;
    }
}
