/*
 * Checks when waits, routines and streams go on, by running the loop one frame at a time. Nothing
 * moves until Frame is called, so a test starts its work, runs a known number of frames of known
 * length and compares _heard with what should have happened by then. Routines and streams are tied
 * to an Owner component, whose object a test switches off or destroys to end them. The constructor
 * resets the loop, so no wait from another test is left in it.
 */
using System.Collections;
using R3;
using Tempolane.Engine;
using Xunit;

namespace Tempolane.Tests.Engine;

public class WaitTests
{
    private readonly List<string> _heard = [];

    public WaitTests() => Loop.Reset();

    private void Frame(double seconds = 1.0 / 60) => Loop.Current.RunFrame(seconds);

    [Fact]
    public void Waits_last_at_least_a_frame_and_resume_in_the_order_in_which_they_began()
    {
        async Task Go(string name, Task wait)
        {
            await wait;
            _heard.Add(name);
        }

        // The condition already holds and still the wait takes a frame. Unless is the exception:
        // with a true condition it does not wait, so "at once" is heard inside the call, ahead of
        // those that began earlier.
        Go("a", Wait.Until(() => true)).Forget();
        Go("b", Wait.Frame()).Forget();
        Go("c", Wait.Seconds(0)).Forget();
        Go("at once", Wait.Unless(() => true)).Forget();
        Assert.Equal(["at once"], _heard);
        Frame();
        Assert.Equal(["at once", "a", "b", "c"], _heard);
    }

    [Theory]
    [InlineData(FrameStep.Input)]
    [InlineData(FrameStep.Animation)]
    public void A_wait_that_begins_inside_a_frame_ends_in_the_next_one(FrameStep step)
    {
        Task? wait = null;
        // The hook runs in both frames, and ??= keeps it from beginning a second wait. Whatever
        // the step, the frame in which the wait began must not end it.
        using var hook = Loop.Current.On(step, () => wait ??= Wait.Frame());
        Frame();
        Assert.False(wait!.IsCompleted);
        Frame();
        Assert.True(wait.IsCompleted);
    }

    [Fact]
    public void The_caller_of_a_task_goes_on_within_the_same_step()
    {
        async Task Inner() => await Wait.Frame();

        async Task Outer()
        {
            // A single frame has to carry the end of Inner on to Outer. If each level of awaiting
            // cost a frame, callers would fall behind with every method in between.
            await Inner();
            await Task.CompletedTask;
            _heard.Add("outer");
        }

        Outer().Forget();
        Frame();
        Assert.Equal(["outer"], _heard);
    }

    [Fact]
    public void Scaled_time_stops_with_the_scale_and_real_time_goes_on()
    {
        GameTime.Scale = 0;
        var scaled = Wait.Seconds(0.1);
        var real = Wait.RealSeconds(0.1);
        // Seven frames of 1/60 are about 0.117 seconds, just past the 0.1 that both wait for.
        for (var i = 0; i < 7; i++)
        {
            Frame();
        }

        Assert.True(real.IsCompleted);
        Assert.False(scaled.IsCompleted);
    }

    [Fact]
    public void Destruction_ends_waits_at_once_and_quietly()
    {
        var owner = new SceneObject("Owner").Add<Owner>();
        async Task Go()
        {
            try
            {
                // The condition never holds, so only the token can end this wait.
                await Wait.Until(() => false, owner.DestroyToken);
            }
            finally
            {
                _heard.Add("unwound");
            }
        }

        Go().Forget();
        owner.Object.Destroy();
        // Destroy does not run the finally block itself. That happens in the next frame, and the
        // cancellation does not come out of Frame as an error.
        Assert.Empty(_heard);
        Frame();
        Assert.Equal(["unwound"], _heard);
    }

    [Fact]
    public void Routines_begin_inside_the_call_and_end_when_the_object_is_switched_off()
    {
        var owner = new SceneObject("Owner").Add<Owner>();
        IEnumerator Steps()
        {
            _heard.Add("begin");
            yield return null;
            _heard.Add("frame");
            yield return 0.1;
            _heard.Add("time");
            while (true)
            {
                yield return null;
                _heard.Add("more");
            }
        }

        // StartRoutine runs the routine up to its first yield, so "begin" is there before any
        // frame.
        var routine = owner.StartRoutine(Steps());
        Assert.Equal(["begin"], _heard);
        Frame();
        // A number is a wait in seconds: 0.05 is too little for 0.1, and 0.06 more makes 0.11.
        Frame(0.05);
        Assert.Equal(["begin", "frame"], _heard);
        Frame(0.06);
        Frame();
        // The routine has no end of its own. Switching the object off ends it, so the last frame
        // adds no second "more".
        owner.Object.SetActive(false);
        Frame();
        Assert.True(routine.IsDone);
        Assert.Equal(["begin", "frame", "time", "more"], _heard);
    }

    [Fact]
    public void A_routine_whose_condition_fails_ends_and_the_other_waits_go_on()
    {
        var owner = new SceneObject("Owner").Add<Owner>();
        IEnumerator Steps()
        {
            // The loop asks the condition, so the exception arises inside Frame. It may end this
            // routine only: Frame returns and the other wait is completed.
            yield return (Func<bool>)(() => throw new InvalidOperationException("on purpose"));
        }

        var routine = owner.StartRoutine(Steps());
        var other = Wait.Frame();
        Frame();
        Assert.True(routine.IsDone && other.IsCompletedSuccessfully);
    }

    [Fact]
    public void Streams_run_on_the_loops_frames_and_time()
    {
        var owner = new SceneObject("Owner").Add<Owner>();
        Observable.EveryUpdate().Subscribe(_ => _heard.Add("frame")).AddTo(owner);
        Observable.Interval(TimeSpan.FromSeconds(0.5)).Subscribe(_ => _heard.Add("tick")).AddTo(owner);
        Frame(0.3);
        // Now 0.6 seconds have passed, so the stream of 0.5 ticks once, after this frame's
        // "frame".
        Frame(0.3);
        owner.Object.Destroy();
        Frame(0.3);
        Frame(0.3);
        Assert.Equal(["frame", "frame", "tick"], _heard.Take(3));
        // Leaves room for one entry after the destruction. Streams that ran on would bring it to
        // six: two more frames and a tick at 1.0.
        Assert.InRange(_heard.Count, 3, 4);
    }

    [Fact]
    public void Work_from_other_threads_comes_back_to_the_loop()
    {
        var here = Environment.CurrentManagedThreadId;
        async Task Go()
        {
            // The empty work runs on a thread of the pool. What follows the await has to be back
            // on the thread that runs the loop.
            await Task.Run(() => { });
            _heard.Add(Environment.CurrentManagedThreadId == here ? "here" : "elsewhere");
        }

        RunFrames.UntilEnded(Go());
        Assert.Equal(["here"], _heard);
    }

    private sealed class Owner : Component;
}
