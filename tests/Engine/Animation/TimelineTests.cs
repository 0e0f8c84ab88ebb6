/*
 * Plays timelines frame by frame and compares a log of what their tracks and clips were told. Many
 * tests call Use to give the player a ValueTrack, whose mixer writes "start", "end" and the active
 * clips with their weights in brackets, while a ValueClip writes "+" or "-" with its name on
 * entering and leaving. Clips made by Clip share the list _heard with that mixer and the player's
 * "stopped", so the order of entries is the order of calls. Heard returns the log as one line and
 * empties it, and Frame moves the shared loop on.
 */
using System.Globalization;
using System.Xml.Linq;
using Tempolane.Engine;
using Xunit;

namespace Tempolane.Tests.Engine.Animation;

public class TimelineTests
{
    private readonly List<string> _heard = [];
    private readonly TimelinePlayer _player;

    public TimelineTests()
    {
        Loop.Reset();
        _player = new SceneObject("Stage").Add<TimelinePlayer>();
        _player.Stopped += _ => _heard.Add("stopped");
    }

    private static void Frame(double seconds = 0.5) => Loop.Current.RunFrame(seconds);

    private ValueClip Clip(string name, double start, double duration, Extrapolation after = Extrapolation.None, Action<TimelineNode, string>? acts = null) =>
        new() { DisplayName = name, Start = start, Duration = duration, After = after, Heard = _heard, Acts = acts };

    private ValueTrack Use(double length, params TimelineClip[] clips)
    {
        var track = new ValueTrack { Name = "Values", Clips = [.. clips], Heard = _heard };
        _player.Asset = new TimelineAsset { Length = length, Tracks = [track] };
        return track;
    }

    private string Heard()
    {
        var heard = string.Join(' ', _heard);
        _heard.Clear();
        return heard;
    }

    [Fact]
    public void A_stopped_timeline_plays_again_from_where_it_begins()
    {
        Use(9, Clip("a", 0, 1), Clip("b", 1, 1));
        _player.InitialTime = 1;
        _player.Play();
        Frame(3);
        _player.Stop();
        Heard();
        _player.Play();
        // A frame of no length shows the place where playing begins. At 1 that is b, as a has just
        // ended.
        Frame(0);
        Assert.StartsWith("start +b", Heard(), StringComparison.Ordinal);
    }

    [Fact]
    public void A_new_timeline_ends_what_played_before()
    {
        Use(9, Clip("a", 0, 1));
        _player.Play();
        Frame();
        Heard();
        // Assigning the asset while a is open has to leave the clip, stop the player and set its
        // time to 0.
        Use(9, Clip("b", 0, 1));
        Assert.Equal((false, 0), (_player.IsPlaying, _player.Time));
        Assert.Contains("-a", Heard(), StringComparison.Ordinal);
        _player.Play();
        Frame();
        Assert.StartsWith("start +b", Heard(), StringComparison.Ordinal);
    }

    /// <summary>"+0.5" plays on by that time, "=2" sets the time and draws a frame of half a second.</summary>
    [Theory]
    [InlineData("+0", "start +a [a1]")]
    [InlineData("+0 +0.5 +0.5", "start +a [a1]|[a1]|-a +b [b1]")]
    [InlineData("=1.2 +0.1", "start +b [b1]|[b1]")]
    [InlineData("=-3 =-1 =0", "start []|[]|+a [a1]")]
    [InlineData("=2.5 =0.2", "start []|+a [a1]")]
    [InlineData("=0.5 =2.5", "start +a [a1]|-a []")]
    [InlineData("=0.5 +2", "start +a [a1]|-a +b -b []")]
    [InlineData("=1.5 =1.6 =1.4", "start +b [b1]|[b1]|[b1]")]
    public void Clips_are_entered_and_left_once_and_a_jump_skips_what_lies_between(string steps, string expected)
    {
        // At 1 the first clip is left and the second entered. Playing on from 0.5 by 2 seconds
        // enters and leaves b without drawing it, while a jump from 0.5 to 2.5 leaves b unheard.
        Use(9, Clip("a", 0, 1), Clip("b", 1, 1));
        _player.Play();
        var log = new List<string>();
        foreach (var step in steps.Split(' '))
        {
            var value = double.Parse(step[1..], CultureInfo.InvariantCulture);
            if (step[0] == '=')
            {
                _player.Time = value;
                Frame();
                // The frame after a jump shows the time that was set, although it lasted half a
                // second.
                Assert.Equal(value, _player.Time);
            }
            else
            {
                Frame(value);
            }

            log.Add(Heard());
        }

        Assert.Equal(expected, string.Join('|', log));
    }

    [Fact]
    public void Weights_rise_fall_and_cross_over_to_1()
    {
        // The clips overlap from 1 to 2. The default curve is smooth: a quarter into the overlap b
        // has 3 * 0.25² - 2 * 0.25³ = 0.156 and a the remaining 0.844. MixOut gives b a straight
        // way down instead, so 2.75 yields 0.25. The clips get lists of their own, which keeps
        // their entries out of the log.
        Use(9, new ValueClip { DisplayName = "a", Start = 0, Duration = 2, EaseIn = 1, CanBlend = true, Heard = [] }, new ValueClip { DisplayName = "b", Start = 1, Duration = 2, EaseOut = 1, MixOut = new Curve(new CurveKey(0, 1), new CurveKey(1, 0)), CanBlend = true, Heard = [] });
        foreach (var (time, weights) in new[] { (0.0, "[a0]"), (0.5, "[a0.5]"), (1.25, "[a0.844 b0.156]"), (1.5, "[a0.5 b0.5]"), (2.0, "[b1]"), (2.75, "[b0.25]"), (3.0, "[]") })
        {
            _heard.Clear();
            _player.Time = time;
            _player.Evaluate();
            // The bracket is the last entry; the first round also logs "start" before it.
            Assert.Equal(weights, _heard[^1]);
        }
    }

    [Fact]
    public void Pause_leaves_the_clips_and_stop_ends_the_graph()
    {
        Use(9, Clip("a", 0, 4));
        _player.Play();
        Frame();
        Frame();
        _player.Pause();
        Frame();
        Assert.Equal(0.5, _player.Time);
        _player.Play();
        Frame();
        // A pause leaves the clips but keeps the graph, so "start" comes once, and the frame
        // during the pause draws nothing.
        Assert.Equal("start +a [a1] [a1] -a +a [a1]", Heard());
        _player.Object.SetActive(false);
        Assert.Equal("-a end stopped", Heard());
        Assert.Equal((0, TimelineState.Stopped), (_player.Time, _player.State));
    }

    [Theory]
    [InlineData(TimelineWrap.Stop, 0, TimelineState.Stopped, "start +a [a1] [a1] [a1] -a end stopped")]
    [InlineData(TimelineWrap.Hold, 1, TimelineState.Playing, "start +a [a1] [a1] [a1]")]
    [InlineData(TimelineWrap.Loop, 0.5, TimelineState.Playing, "start +a [a1] [a1] [a1] -a +a [a1] [a1]")]
    public void At_the_end_it_stops_holds_or_begins_again(TimelineWrap wrap, double time, TimelineState state, string expected)
    {
        Use(1, Clip("a", 0, 1));
        _player.Wrap = wrap;
        _player.Play();
        // The frames reach 0, 0.5 and 1, and the third draws the end. In a loop that same frame
        // then begins again and draws 0, which makes five brackets in four frames and leaves the
        // time at 0.5. When holding, the fourth frame logs nothing.
        for (var i = 0; i < 4; i++)
        {
            Frame();
        }

        Assert.Equal(expected, Heard());
        Assert.Equal((time, state), (_player.Time, _player.State));
    }

    [Fact]
    public void A_loop_counts_on_what_a_frame_reached_beyond_its_end()
    {
        Use(1, Clip("a", 0, 1));
        _player.Wrap = TimelineWrap.Loop;
        _player.Play();
        Frame();
        for (var i = 0; i < 9; i++)
        {
            Frame(0.3);
        }

        // Nine frames of 0.3 are 2.7, so two rounds are done and 0.7 is left. Starting over at
        // exactly 0 would lose the rest.
        Assert.Equal(0.7, _player.Time, 3);
    }

    [Fact]
    public void A_clip_may_set_its_players_time_and_this_frame_shows_it()
    {
        var rounds = 0;
        var drawn = new List<double>();
        Loop.Current.On(FrameStep.Drawing, () => drawn.Add(_player.Time));
        Use(9, Clip("loop", 1, 2, acts: (node, what) =>
        {
            // The counter tells how often the clip was left: the first two times jump back by 2
            // seconds, the third lets the timeline go on.
            if (what == "-" && ++rounds < 3)
            {
                node.Player.Time = Math.Max(0, node.Player.Time - 2);
            }
        }), Clip("after", 3, 1));
        _player.Time = 2;
        _player.Play();
        for (var i = 0; i < 11; i++)
        {
            Frame();
        }

        // The frame that reaches 3 leaves the clip, which sets the time to 1, so 1 is drawn and 3
        // does not appear until the last round. The time set before Play is kept as the start.
        Assert.Equal([2, 2.5, 1, 1.5, 2, 2.5, 1, 1.5, 2, 2.5, 3], drawn);
        Assert.Equal("-loop +after [after1]", string.Join(' ', _heard[^3..]));
    }

    [Fact]
    public void A_clip_may_pause_its_player()
    {
        Use(9, Clip("a", 1, 1, acts: (node, what) =>
        {
            if (what == "+")
            {
                node.Player.Pause();
            }
        }));
        _player.Play();
        for (var i = 0; i < 6; i++)
        {
            Frame();
        }

        Assert.Equal((1, TimelineState.Paused), (_player.Time, _player.State));
    }

    [Fact]
    public void Markers_are_heard_when_played_over_and_not_when_jumped_over()
    {
        var receiver = _player.Object.Add<Receiver>();
        _player.Asset = new TimelineAsset
        {
            Length = 4,
            Tracks = [new MarkerTrack { Markers = [new TimelineMarker { Name = "late", Time = 4 }, new TimelineMarker { Name = "once", Time = 1, Once = true }, new SignalMarker { Time = 1, Method = nameof(Receiver.Signal), Argument = "5" }] }],
        };
        _player.Play();
        Frame();
        Frame(1);
        // A marker at the very time a frame reaches waits for the next frame, which plays on from
        // there.
        Assert.Empty(receiver.Heard);
        Frame(1);
        _player.Time = 0;
        Frame();
        // From 0.9 the second frame plays over 1 again. The marker with Once stays silent, and the
        // signal is heard anew.
        _player.Time = 0.9;
        Frame();
        Frame();
        // From here the last frame runs past the end at 4 and still calls the marker that lies on
        // it.
        _player.Time = 3;
        Frame();
        Frame(2);
        Assert.Equal(["once", "signal 5", "signal 5", "late"], receiver.Heard);
    }

    [Fact]
    public void Animation_tracks_mix_clips_on_the_bound_object_and_activation_tracks_switch_it()
    {
        static AnimationClip Move(string name, string keys) => new() { Name = name, Length = 2, Tracks = [new CurveTrack { Value = "Position.X", Keys = keys }] };

        var moved = new SceneObject("Moved", _player.Transform);
        var track = new AnimationTrack
        {
            Name = "Mover",
            Clips = [new AnimationTrackClip { Start = 0, Duration = 2, Animation = Move("a", "0:0 2:8") }, new AnimationTrackClip { Start = 1, Duration = 2, Animation = Move("b", "0:100") }],
        };
        _player.Asset = new TimelineAsset { Length = 9, Tracks = [track, new ActivationTrack { Target = "Moved", Clips = [new ActivationClip { Start = 0, Duration = 4 }] }] };
        _player.Bind(track, moved);
        // At 1.5 the clip a stands at 6 and b at 100, with half the weight each: 53. At 5 no clip
        // drives the object, so X keeps its last 100, and the activation, over at 4, has switched
        // it off. The last row goes back in time to show that both recover.
        foreach (var (time, x, active) in new[] { (0.5, 2f, true), (1.5, 53, true), (2.5, 100, true), (5, 100, false), (0.5, 2, true) })
        {
            _player.Time = time;
            _player.Evaluate();
            Assert.Equal((x, active), (MathF.Round(moved.Transform.LocalPosition.X, 3), moved.IsActive));
        }
    }

    /// <summary>The tutorial goes on by the real time while the game stands still.</summary>
    [Theory]
    [InlineData(TimelineClock.Game, 0)]
    [InlineData(TimelineClock.Real, 0.5)]
    public void A_timeline_follows_its_clock(TimelineClock clock, double time)
    {
        Use(9, Clip("A", 0, 9));
        _player.Clock = clock;
        _player.Play();
        Frame();
        Loop.Current.RunFrame(0, 0.5);
        Assert.Equal(time, _player.Time, 6);
    }

    [Fact]
    public void A_file_directs_the_objects_below_the_player()
    {
        const string file = """
            <TimelineAsset length="2">
              <Tracks>
                <AnimationTrack target="Ball">
                  <Clips><AnimationTrackClip duration="1"><Animation><Tracks><CurveTrack value="Position.Y" keys="0:0 1:5"/></Tracks></Animation></AnimationTrackClip></Clips>
                </AnimationTrack>
                <ActivationTrack target="Ball"><Clips><ActivationClip start="0" duration="1.5"/></Clips></ActivationTrack>
                <MarkerTrack><Markers><SignalMarker time="0.5" method="Signal" argument="7"/></Markers></MarkerTrack>
              </Tracks>
            </TimelineAsset>
            """;
        var ball = new SceneObject("Ball", _player.Transform);
        var receiver = _player.Object.Add<Receiver>();
        _player.Asset = (TimelineAsset)DataFile.Make(SceneText.Parse(file, "Ball"));
        _player.Play();
        Frame();
        Frame(0.75);
        Assert.Equal((3.75f, true), (ball.Transform.LocalPosition.Y, ball.IsActive));
        Frame(0.75);
        // The clip ended at 1, between two frames, and no frame fell on that time; the ball must
        // still get the end value 5 and not stay at 3.75.
        Assert.Equal((5, false), (ball.Transform.LocalPosition.Y, ball.IsActive));
        Assert.Equal(["signal 7"], receiver.Heard);
    }

    [Fact]
    public void A_driven_timeline_allocates_nothing()
    {
        // With no list the ?. skips building the strings, which would otherwise count as garbage
        // of the timeline.
        Use(99, [.. Enumerable.Range(0, 99).Select(i => new ValueClip { Start = i, Duration = 1, Heard = null })]).Heard = null;
        _player.Play();
        Frame();
        Frame();
        Garbage.AssertNone(() =>
        {
            for (var i = 0; i < 200; i++)
            {
                // Goes from 0 to 19.9, so entering and leaving clips is measured too.
                _player.Time = i * 0.1;
                Frame();
            }
        });
    }

    public sealed class Receiver : Component, ITimelineReceiver
    {
        public List<string> Heard { get; } = [];

        public void OnNotify(TimelinePlayer player, TimelineMarker marker) => Heard.Add(marker.Name);

        /// <summary>
        /// Called by the name in a SignalMarker; the marker's text "5" arrives as a number.
        /// </summary>
        public void Signal(int number) => Heard.Add($"signal {number}");
    }

    private sealed class ValueTrack : TimelineTrack
    {
        public List<string>? Heard;

        public override TimelineBehaviour CreateMixer(TimelinePlayer player) => new Mixer { Heard = Heard };

        private sealed class Mixer : TimelineBehaviour
        {
            public List<string>? Heard;

            protected internal override void OnGraphStart(TimelineNode node) => Heard?.Add("start");

            protected internal override void OnGraphStop(TimelineNode node) => Heard?.Add("end");

            /// <summary>
            /// Lists the inputs that are active, also those of weight 0, rounded to three places in
            /// the invariant culture. With none active it writes "[]".
            /// </summary>
            protected internal override void OnProcess(TimelineNode node, object? bound) =>
                Heard?.Add("[" + string.Join(' ', Enumerable.Range(0, node.InputCount).Select(node.Input).Where(input => input.IsActive)
                    .Select(input => string.Create(CultureInfo.InvariantCulture, $"{input.Clip!.DisplayName}{input.Weight:0.###}"))) + "]");
        }
    }

    private sealed class ValueClip : TimelineClip
    {
        public List<string>? Heard;
        public Action<TimelineNode, string>? Acts;
        public bool CanBlend;

        public override bool Blends => CanBlend;

        public override TimelineBehaviour CreateBehaviour(TimelinePlayer player) => new Behaviour(this);

        private sealed class Behaviour(ValueClip clip) : TimelineBehaviour
        {
            protected internal override void OnEnter(TimelineNode node) => Say(node, "+");

            protected internal override void OnLeave(TimelineNode node) => Say(node, "-");

            /// <summary>
            /// The entry is written before Acts runs, so whatever the act causes comes later in the
            /// log.
            /// </summary>
            private void Say(TimelineNode node, string what)
            {
                clip.Heard?.Add(what + clip.DisplayName);
                clip.Acts?.Invoke(node, what);
            }
        }
    }
}
