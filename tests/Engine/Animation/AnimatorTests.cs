/*
 * Drives an Animator frame by frame and checks the poses, events and state changes it produces.
 * The constructor resets the shared loop and builds a Panel that carries the Animator and a
 * Listener, with an Icon below it for the clips to move. Typically a test hands its states to Use,
 * calls Play or sets parameters, runs Frame, and reads from X where the Icon stands. The Listener
 * takes what clips send, as method calls or as values for its private fields, and its Late hook
 * lets a test act after the animation step of the same frame.
 */
using System.Globalization;
using System.Numerics;
using Tempolane.Engine;
using Xunit;

namespace Tempolane.Tests.Engine.Animation;

public class AnimatorTests
{
    private readonly SceneObject _object;
    private readonly SceneObject _part;
    private readonly Listener _listener;
    private readonly Animator _animator;

    public AnimatorTests()
    {
        Loop.Reset();
        _object = SceneObject.Create("Panel", rect: true);
        _part = SceneObject.Create("Icon", rect: true);
        _part.Transform.SetParent(_object.Transform, keepWorldPlace: false);
        _listener = _object.Add<Listener>();
        _animator = _object.Add<Animator>();
    }

    /// <summary>
    /// Keys are "time:value" pairs parted by spaces, with an optional easing as a third piece, as
    /// in "0.5:10:OutBack".
    /// </summary>
    private static CurveTrack Track(string target, string value, string keys) => new() { Target = target, Value = value, Keys = keys };

    private static ClipEvent Call(float time, string argument) => new() { Time = time, Method = nameof(Listener.Hear), Argument = argument };

    /// <summary>
    /// Unless moves names another value, the track runs the Icon's X from 0 to 10 over the clip's
    /// length, so X is ten times the normalized time: 0.2 seconds into a clip of 0.5 it is 4. The
    /// invariant culture keeps a decimal comma out of the keys.
    /// </summary>
    private static AnimatorState State(string name, float length, bool loop = false, string? moves = null, string end = "", params AnimatorTransition[] ways) => new()
    {
        Name = name,
        EndMethod = end,
        Transitions = [.. ways],
        Clip = new AnimationClip
        {
            Name = name + "Clip",
            Length = length,
            Loop = loop,
            Tracks = [Track("Icon", moves ?? "Position.X", $"0:0 {length.ToString(CultureInfo.InvariantCulture)}:10")],
        },
    };

    private void Use(params AnimatorState[] states)
    {
        _animator.Controller = new AnimatorController { States = [.. states] };
        _object.Awaken();
    }

    private static void Frame(double seconds = 0.1) => Loop.Current.RunFrame(seconds);

    private float X => _part.Transform.LocalPosition.X;

    [Fact]
    public void A_state_is_drawn_as_set_and_then_moves_on_until_its_end_where_it_stays()
    {
        Use(State("Idle", 0), State("Open", 0.5f));
        Frame();
        // The first frame after Play draws the pose as set, 4, without moving it on. The next adds
        // 0.1 of 0.5 seconds, a fifth of the clip, and gives 6.
        _animator.Play("Open", normalizedTime: 0.4f);
        Frame();
        Assert.Equal(4, X, 3);
        Frame();
        Assert.Equal(6, X, 3);
        Assert.Equal(0.6f, _animator.State().NormalizedTime, 3);
        Frame(1);
        Frame();
        Assert.Equal(10, X);
        Assert.Equal(1, _animator.State().NormalizedTime);
        Assert.True(_animator.State().Is("Open") && _animator.State().Is("Base Layer.Open"));
    }

    [Fact]
    public void An_evaluated_pose_is_there_at_once_and_drawn_as_it_is()
    {
        Use(State("Idle", 0), State("Open", 1));
        _animator.Play("Open", normalizedTime: 0.2f);
        _animator.Evaluate();
        Assert.Equal(2, X, 3);
        _animator.Evaluate(0.3);
        Assert.Equal(5, X, 3);
        // The frame itself moves X from 5 to 6 and this late call adds another 0.1 seconds, which
        // makes 7; the following frame goes on from there to 8.
        _listener.Late = () => _animator.Evaluate(0.1);
        Frame();
        _listener.Late = null;
        Assert.Equal(7, X, 3);
        Frame();
        Assert.Equal(8, X, 3);
    }

    [Fact]
    public void What_is_set_after_the_animation_step_is_still_drawn_in_this_frame()
    {
        Use(State("Idle", 0), State("Open", 1));
        var drawn = new List<float>();
        Loop.Current.On(FrameStep.Drawing, () => drawn.Add(X));
        Frame();
        // Runs after this frame's animation step, so the new pose has to be applied once more
        // before drawing: the frame shows 5 and not the old 0.
        _listener.Late = () => _animator.Play("Open", normalizedTime: 0.5f);
        Frame();
        _listener.Late = null;
        Frame();
        Assert.Equal([0, 5, 6], drawn.Select(x => MathF.Round(x, 3)));
    }

    /// <summary>Frame lengths, and after which calls of which events they lead to. "!" restarts the state from its event.</summary>
    [Theory]
    [InlineData("0:a 0.3:b 1:c", false, "0 0.1 0.1", "a|")]
    [InlineData("0:a 0.3:b 1:c", false, "0 0.3 0.7 0.5", "a|b|c|")]
    [InlineData("0:a 0.3:b 1:c", false, "0 5", "a|b c|")]
    [InlineData("0.2:a 0.8:b", true, "0 0.5 0.5 0.5", "|a|b|a|")]
    [InlineData("0.2:a 0.8:b", true, "0 2.5", "|a b a b a|")]
    [InlineData("0:a 0.3:! 0.4:b", false, "0 0.5 0.1", "a|!|a|")]
    public void Events_are_called_once_a_run_and_not_for_an_interrupted_one(string events, bool loop, string frames, string expected)
    {
        // An event exactly at the time a frame reaches belongs to that frame: in this clip of one
        // second, a frame of 0.3 after one of 0 calls b at once.
        var state = State("Run", 1, loop);
        state.Clip!.Events = [.. events.Split(' ').Select(one => one.Split(':')).Select(one => Call(float.Parse(one[0], CultureInfo.InvariantCulture), one[1]))];
        var heard = new List<string>();
        // Lets "!" restart the state a single time. In the last case the frame of 0.5 would also
        // reach b at 0.4, but the restart at 0.3 drops it, and the next frame calls a anew.
        var restarted = false;
        _listener.Heard = text =>
        {
            heard.Add(text);
            if (text == "!" && !restarted)
            {
                restarted = true;
                _animator.Play("Run");
            }
        };
        Use(state);
        var log = "";
        foreach (var frame in frames.Split(' '))
        {
            Frame(double.Parse(frame, CultureInfo.InvariantCulture));
            // The calls of one frame are joined and closed with a bar. A silent frame leaves no
            // mark unless nothing has been logged yet, so "0 0.1 0.1" ends as "a|", while a loop
            // that begins silently starts with "|".
            log += heard.Count == 0 ? "" : string.Join(' ', heard) + "|";
            log += heard.Count == 0 && log.Length == 0 ? "|" : "";
            heard.Clear();
        }

        Assert.Equal(expected, log);
    }

    [Theory]
    [InlineData(false, false)]
    [InlineData(true, false)]
    [InlineData(false, true)]
    public void The_end_is_reported_once_with_or_without_an_event(bool hasEvent, bool jumps)
    {
        // The end method and the event call the same method here, so a clip that has reported its
        // closing by event must not report it again at the end.
        var state = State("Close", 0.5f, end: nameof(Listener.Closed));
        if (hasEvent)
        {
            state.Clip!.Events = [new ClipEvent { Time = 0.4f, Method = nameof(Listener.Closed) }];
        }

        Use(State("Idle", 0), state);
        // Started at 1, the state has no way left to run, yet its end still has to be reported.
        _animator.Play("Close", normalizedTime: jumps ? 1 : 0);
        for (var i = 0; i < 10; i++)
        {
            Frame();
        }

        Assert.Equal(1, _listener.Closings);
    }

    [Fact]
    public void Speed_0_holds_a_pose_and_calls_nothing_until_it_runs()
    {
        var state = State("Open", 1, end: nameof(Listener.Closed));
        Use(state);
        _animator.Speed = 0;
        _animator.Play("Open", normalizedTime: 0.7f);
        Frame();
        Frame();
        Assert.Equal(7, X, 3);
        // The pose at the end is drawn, X being 10, but the end is not reported while the speed is
        // 0; the first frame at speed 1 makes up for it.
        _animator.Play("Open", normalizedTime: 1);
        Frame();
        Assert.Equal((10, 0), (X, _listener.Closings));
        _animator.Speed = 1;
        Frame();
        Assert.Equal(1, _listener.Closings);
    }

    [Fact]
    public void Switched_on_again_it_starts_over_in_its_first_state_at_its_speed()
    {
        Use(State("Idle", 1), State("Open", 1));
        _animator.Speed = 2;
        _animator.Play("Open");
        Frame();
        Frame();
        // Switching the component off and on keeps the state. Switching the object off and on goes
        // back to Idle but keeps the speed: the first frame draws 0, the second adds 0.1 seconds
        // at double speed and gives 2.
        _animator.Enabled = false;
        _animator.Enabled = true;
        Assert.Equal("Open", _animator.State().Name);
        _object.SetActive(false);
        _object.SetActive(true);
        Frame();
        Frame();
        Assert.Equal(("Idle", 2), (_animator.State().Name, _animator.Speed));
        Assert.Equal(2, X, 3);
    }

    [Theory]
    [InlineData("t", "Up")]
    [InlineData("b", "Down")]
    [InlineData("n", "Far")]
    [InlineData("", "After")]
    public void Parameters_lead_from_state_to_state(string set, string expected)
    {
        // The way with an empty condition opens when Idle has run its 0.3 seconds; the others win
        // over it when they hold. Blocked is never set and counts as false.
        Use(State("Idle", 0.3f, ways:
            [
                new AnimatorTransition { To = "Up", When = "Go" },
                new AnimatorTransition { To = "Down", When = "IsDown & !Blocked" },
                new AnimatorTransition { To = "Far", When = "Count>=3" },
                new AnimatorTransition { To = "After", When = "" },
            ]),
            State("Up", 9, ways: new AnimatorTransition { To = "Down", When = "Go" }), State("Down", 9), State("Far", 9), State("After", 9));
        Frame();
        _animator.SetInt("Count", 2);
        Frame();
        Assert.Equal("Idle", _animator.State().Name);
        switch (set)
        {
            case "t": _animator.SetTrigger("Go"); break;
            case "b": _animator.SetBool("IsDown", true); break;
            case "n": _animator.SetInt("Count", 3); break;
        }

        // Five frames are enough for Idle to end. With the trigger they would also lead from Up on
        // to Down if Go were still set.
        for (var i = 0; i < 5; i++)
        {
            Frame();
        }

        // The trigger opened one way and was spent.
        Assert.Equal(expected, _animator.State().Name);
    }

    [Fact]
    public void Layers_lie_over_each_other_by_their_weight_and_a_soft_change_starts_where_things_are()
    {
        var up = new AnimatorLayer { Name = "Upper", Weight = 0.5f, States = [new AnimatorState { Name = "Pull", Clip = new AnimationClip { Tracks = [Track("Icon", "Position.X", "0:20")] } }] };
        // An additive layer gives the difference to its first key, here 53 - 50 = 3. The base has
        // 4 and the upper layer pulls halfway to 20, which is 12, so X ends at 15. Y keeps its 1
        // because these two layers move X alone.
        var add = new AnimatorLayer { Name = "Add", Additive = true, States = [new AnimatorState { Name = "Sway", Clip = new AnimationClip { Length = 1, Tracks = [Track("Icon", "Position.X", "0:50 0.001:53 1:53")] } }] };
        _animator.Controller = new AnimatorController
        {
            States = [new AnimatorState { Name = "Stand", Clip = new AnimationClip { Tracks = [Track("Icon", "Position", "0:4,1,0")] } }, State("Run", 1)],
            Layers = [up, add],
        };
        _object.Awaken();
        Frame();
        Frame();
        Assert.Equal(new Vector3(15, 1, 0), _part.Transform.LocalPosition);
        // Layer numbers count the base as 0, so 1 is Upper and 2 is Add.
        _animator.SetLayerWeight(1, 0);
        _animator.SetLayerWeight(2, 0);
        Frame();
        Assert.Equal(4, X);
        _animator.Play("Run", normalizedTime: 1, fade: 0.4f);
        // This frame starts the fade and does not count into it. After 0.2 of 0.4 seconds X is
        // halfway from 4 to 10, which is 7.
        Frame();
        Frame(0.2);
        Assert.Equal(7, X, 3);
        Frame(0.2);
        Assert.Equal(10, X, 3);
    }

    [Fact]
    public void Clips_move_everything_that_has_a_name()
    {
        _part.Add<Looks>();
        // The name "isOn" finds the field _isOn, the number 2 becomes the enum's third value, a
        // single Scale counts for three axes, and the track for Icon/Nothing, which does not
        // exist, is passed over without an error.
        _animator.States = [new AnimationClip
        {
            Name = "All",
            Tracks =
            [
                Track("Icon", "Place", "0:3,4"), Track("Icon", "Scale", "0:2"), Track("Icon", "Rotation.Z", "0:90"), Track("Icon", "Size", "0:30,40"), Track("Icon", "Alpha", "0:0.25"),
                Track("Icon", "Color", "0:#FF0000 1:#0000FF"), Track("", "Listener._rate", "0:0.5"), Track("", "Listener.isOn", "0:1"), Track("Icon/Nothing", "Scale", "0:2"),
                Track("", "Listener._mood", "0:2"), new SwitchTrack { Value = "Listener._face", Keys = "0:Smile 1:Wink" },
            ],
        }];
        _object.Awaken();
        Frame();
        var looks = _part.Get<Looks>()!;
        Assert.Equal((new Vector2(3, 4), new Vector2(30, 40), new Vector3(2), 90), (_part.Rect.AnchoredPosition, _part.Rect.SizeDelta, _part.Transform.LocalScale, MathF.Round(_part.Transform.LocalAngles.Z, 3)));
        Assert.Equal((0.25f, new Color(1, 0, 0), 0.5f, true), (looks.Alpha, looks.Color, _listener.Rate, _listener.IsOn));
        Assert.Equal((Mood.Proud, "Smile"), (_listener.Mood, _listener.Face));
        Frame(1);
        Assert.Equal("Wink", _listener.Face);
    }

    [Fact]
    public void Files_describe_clips_and_states()
    {
        const string file = """
            <AnimatorController>
              <States>
                <State name="Idle"><Transitions><To to="Open" when="Go"/></Transitions></State>
                <State name="Open" endMethod="Closed">
                  <Clip length="0.5">
                    <Tracks>
                      <CurveTrack target="Icon" value="Position.X" keys="0:0 0.5:10:OutBack"/>
                      <SwitchTrack value="Listener._face" keys="0:Smile"/>
                    </Tracks>
                    <Events><Call time="0.2" method="Hear" argument="half"/></Events>
                  </Clip>
                </State>
              </States>
            </AnimatorController>
            """;
        _animator.Controller = (AnimatorController)DataFile.Make(SceneText.Parse(file, "Panel"));
        var heard = new List<string>();
        _listener.Heard = heard.Add;
        _object.Awaken();
        _animator.SetTrigger("Go");
        for (var i = 0; i < 8; i++)
        {
            Frame();
        }

        Assert.Equal((10, "Smile", 1, "half"), (X, _listener.Face, _listener.Closings, string.Join(' ', heard)));
    }

    [Fact]
    public void An_animator_that_stands_still_costs_nothing_and_a_moving_one_allocates_nothing()
    {
        Use(State("Idle", 0.2f), State("Run", 1, loop: true));
        Frame();
        Frame(1);
        Frame();
        Frame();
        // Idle has passed its 0.2 seconds, so the animator must have left the list of those that
        // still move.
        Assert.Empty(AnimationStep.Current.Moving(AnimationOrder.Animator));
        _animator.Play("Run");
        Frame();
        Frame();
        Garbage.AssertNone(() =>
        {
            // Adds up to one second, so the loop's return to its beginning is measured too. The
            // two frames before it let the state start outside the measurement.
            for (var i = 0; i < 100; i++)
            {
                Loop.Current.RunFrame(0.01);
            }
        });
    }

    public sealed class Listener : Component
    {
        [FromScene(Optional = true)]
        private float _rate = 0;

        [FromScene(Optional = true)]
        private bool _isOn = false;

        [FromScene(Optional = true)]
        private Mood _mood = Mood.Calm;

        [FromScene(Optional = true)]
        private string _face = "";

        public Action<string>? Heard;
        public Action? Late;

        public Mood Mood => _mood;

        public string Face => _face;

        public int Closings { get; private set; }

        public float Rate => _rate;

        public bool IsOn => _isOn;

        public void Hear(string text) => Heard?.Invoke(text);

        public void Closed() => Closings++;

        protected internal override void OnLateUpdate() => Late?.Invoke();
    }

    /// <summary>
    /// The order matters: a clip sets the mood by number, and 2 has to mean Proud.
    /// </summary>
    public enum Mood { Calm, Glad, Proud }

    public sealed class Looks : Component, IFaded, ITinted
    {
        public float Alpha { get; set; } = 1;

        public Color Color { get; set; }
    }
}
