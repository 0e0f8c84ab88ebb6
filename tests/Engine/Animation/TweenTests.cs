/*
 * Drives tweens and sequences by hand through the shared loop, so the time that passes in each
 * test is exact and nothing waits for a clock. A test builds a tween, lets time pass with Frame,
 * and compares values, states and the words gathered in _heard. The first frame after a tween is
 * made only shows its start; time counts from the second one on, which is why the tests run a
 * plain Frame before they measure. Idle and Move build tweens directly from the constructor, with
 * linear progress that makes the expected numbers easy to work out.
 */
using System.Numerics;
using Tempolane.Engine;
using Xunit;

namespace Tempolane.Tests.Engine.Animation;

public class TweenTests
{
    /// <summary>
    /// xUnit makes a new instance of the class for each test case, so this begins empty even
    /// between the rows of a theory.
    /// </summary>
    private readonly List<string> _heard = [];

    /// <summary>
    /// The loop is static and outlives a test, so what one test leaves running must not go on in
    /// the next.
    /// </summary>
    public TweenTests() => Loop.Reset();

    private static void Frame(double seconds = 0.1) => Loop.Current.RunFrame(seconds);

    [Fact]
    public void A_tween_begins_at_its_start_ends_exactly_at_its_end_and_stays_there_to_be_asked()
    {
        var values = new List<int>();
        var tween = Tween.Int(0, 10, 0.3, values.Add).OnEnd(() => _heard.Add("end"));
        for (var i = 0; i < 6; i++)
        {
            Frame();
        }

        // A third of the way gives 3.33 and two thirds 6.67, so whole numbers are cut off, not
        // rounded. The two frames after the end add no further value.
        Assert.Equal([0, 3, 6, 10], values);
        Assert.Equal(["end"], _heard);
        Assert.Equal((TweenState.Finished, true, false), (tween.State, tween.IsAlive, tween.IsPlaying));
        tween.Stop();
        Assert.False(tween.IsAlive);
    }

    [Fact]
    public void Whoever_waits_for_a_tween_that_fails_goes_on()
    {
        var atEnd = Idle(0.1).OnEnd(() => throw new InvalidOperationException("on purpose")).Task;
        // The setter throws on the first frame, long before the nine seconds are over, and the
        // task must complete then.
        var onTheWay = Tween.Float(0, 1, 9, _ => throw new InvalidOperationException("on purpose")).Task;
        for (var i = 0; i < 3; i++)
        {
            Frame();
        }

        Assert.True(atEnd.IsCompletedSuccessfully && onTheWay.IsCompletedSuccessfully);
    }

    [Theory]
    [InlineData("complete", 10, "end", TweenState.Finished)]
    [InlineData("stop", 5, "", TweenState.Stopped)]
    [InlineData("stop complete", 10, "end", TweenState.Stopped)]
    [InlineData("destroy", 5, "", TweenState.Stopped)]
    public void It_can_be_ended_early(string how, float value, string heard, TweenState state)
    {
        var target = new SceneObject("Target");
        var tween = Move(target.Transform, new Vector3(10, 0, 0), 1).OnEnd(() => _heard.Add("end"));
        Frame();
        Frame(0.5);
        switch (how)
        {
            case "complete": tween.Complete(); break;
            case "stop": tween.Stop(); break;
            case "stop complete": Tween.StopAll(target.Transform, complete: true); break;
            case "destroy": target.Destroy(); break;
        }

        // A tween that still ran would move on from 5 to 7 in these two frames.
        Frame();
        Frame();
        Assert.Equal((value, heard, state), (target.Transform.LocalPosition.X, string.Join(' ', _heard), tween.State));
    }

    [Fact]
    public void Awaiting_goes_on_at_the_end_and_is_cancelled_with_the_object()
    {
        var owner = new SceneObject("Owner");
        async Task Go(Tween tween, string name)
        {
            try
            {
                await tween;
                _heard.Add(name);
            }
            catch (OperationCanceledException)
            {
                _heard.Add(name + " cancelled");
            }
        }

        Go(Idle(0.1), "short").Forget();
        // Idle has no target, so BoundTo is what ties this tween to the owner and cancels the wait
        // when it is destroyed.
        Go(Idle(9).BoundTo(owner.Transform), "long").Forget();
        Frame();
        Frame();
        Assert.Equal(["short"], _heard);
        owner.Destroy();
        Frame();
        Assert.Equal(["short", "long cancelled"], _heard);
    }

    [Fact]
    public void A_sequence_runs_its_parts_in_their_order_round_by_round()
    {
        var target = new SceneObject("Target").Transform;
        // One round lasts 0.5 seconds: 0 for the first part, 0.4 for the scale that outlasts the
        // move beside it, and 0.1 of idling.
        Tween.Sequence()
            .Append(Idle(0).OnEnd(() => _heard.Add("begin")))
            .Append(Move(target, new Vector3(10, 0, 0), 0.2))
            .Join(Tween.Scale(target, new Vector3(3), 0.4))
            .Append(Idle(0.1))
            .Append(Idle(0).OnEnd(() => _heard.Add("end")))
            .Repeat(2);
        Frame();
        Assert.Equal(["begin"], _heard);
        Frame();
        Assert.Equal((5, 1.5f), (target.LocalPosition.X, target.LocalScale.X));
        Frame(0.3);
        Assert.Equal((10, 3), (target.LocalPosition.X, target.LocalScale.X));
        Assert.Equal(["begin"], _heard);
        // 0.6 seconds in all is 0.1 into the second round, so the end of one round and the
        // beginning of the next fall into this single frame.
        Frame(0.2);
        Assert.Equal(["begin", "end", "begin"], _heard);
        Assert.Equal(5, target.LocalPosition.X, 3);
        Frame(1);
        Assert.Equal(["begin", "end", "begin", "end"], _heard);
    }

    [Fact]
    public void Endless_rounds_go_back_and_forth_until_they_are_completed()
    {
        var value = -1f;
        var tween = Tween.Float(0, 1, 1, to => value = to).Repeat(-1, backAndForth: true);
        Frame();
        Frame(0.25);
        Assert.Equal(0.25f, value, 3);
        // 1.25 seconds is a quarter of the way back, which gives 1 - 0.25.
        Frame(1);
        Assert.Equal(0.75f, value, 3);
        Frame(0.5);
        Assert.Equal(0.25f, value, 3);
        // The round under way runs backwards, so completing it leaves the value at 0, not at 1.
        tween.Complete();
        Assert.Equal((TweenState.Finished, 0), (tween.State, value));
    }

    [Fact]
    public void A_joined_part_begins_together_with_the_one_before_it()
    {
        var value = -1f;
        Tween.Sequence().Append(Idle(1)).Append(Idle(1)).Join(Tween.Float(0, 10, 1, to => value = to));
        Frame();
        // The joined part begins at 1 with the second Idle and is half done at 1.5. Had it begun
        // with the sequence, it would already stand at 10.
        Frame(1.5);
        Assert.Equal(5, value, 3);
    }

    [Fact]
    public void A_sequence_goes_back_through_its_parts_in_their_opposite_order()
    {
        var value = -1f;
        Tween.Sequence().Append(Tween.Float(0, 10, 1, to => value = to)).Append(Tween.Float(10, 30, 1, to => value = to)).Repeat(2, backAndForth: true);
        Frame();
        // Two seconds forth and half a second back lead to 1.5 on the way, the middle of the part
        // from 10 to 30.
        Frame(2.5);
        Assert.Equal(20, value, 3);
        Frame(1);
        Assert.Equal(5, value, 3);
    }

    [Fact]
    public void A_shaken_object_ends_where_it_was_and_no_frame_allocates()
    {
        var target = new SceneObject("Target").Transform;
        target.LocalPosition = new Vector3(1, 2, 3);
        Tween.Shake(target, 1, new Vector3(5, 5, 0));
        Frame();
        Frame(0.03);
        var farthest = 0f;
        Garbage.AssertNone(() =>
        {
            for (var i = 0; i < 30; i++)
            {
                Loop.Current.RunFrame(0.01);
                farthest = Math.Max(farthest, Vector3.Distance(target.LocalPosition, new Vector3(1, 2, 3)));
            }
        });
        Loop.Current.RunFrame(0.6);
        // Full strength on both axes at once would reach 7.07, so the upper bound also limits the
        // two together.
        Assert.InRange(farthest, 1, 5.01f);
        Frame();
        Assert.Equal(new Vector3(1, 2, 3), target.LocalPosition);
    }

    private static Tween Idle(double seconds) => new(seconds, null, null);

    /// <summary>
    /// Begins at the origin wherever the target stood, since the position is the goal times the
    /// part done. The last argument is what StopAll finds the tween by, and destroying its object
    /// stops the tween.
    /// </summary>
    private static Tween Move(Transform target, Vector3 to, double seconds) => new(seconds, null, part => target.LocalPosition = to * part, target);
}
