/*
 * Checks the extensions that await animator states, bind objects and clips to timelines by name,
 * compare rectangles and tie a tween to a scope. Each test builds its scene objects in code and,
 * where time matters, moves the loop by hand. The loop is shared static state, so the constructor
 * resets it before each case.
 */
using System.Numerics;
using Tempolane.Engine;
using Vay;
using Xunit;

namespace Tempolane.Tests.Core;

public class EngineExtensionTests
{
    public EngineExtensionTests() => Loop.Reset();

    /// <summary>
    /// Gives an animator that starts in Idle, with an Open clip of 0.5 seconds that loops on
    /// demand.
    /// </summary>
    private static Animator Animator(bool loops)
    {
        var animator = new SceneObject("Panel").Add<Animator>();
        animator.Controller = AnimatorController.Of([new AnimationClip { Name = "Idle" }, new AnimationClip { Name = "Open", Length = 0.5f, Loop = loops }]);
        return animator;
    }

    [Theory]
    [InlineData(false, "", 7)]
    [InlineData(true, "", 7)]
    [InlineData(false, "other state", 3)]
    [InlineData(false, "off", 3)]
    [InlineData(false, "cancel", 3)]
    public void A_state_is_awaited_until_it_ran_once_or_something_came_between(bool loops, string between, int frames)
    {
        var animator = Animator(loops);
        using var cancel = new CancellationTokenSource();
        // The full name is needed because the helper method above hides the type Animator in this
        // class.
        var play = animator.PlayAsync(Tempolane.Engine.Animator.Hash("Open"), breakToken: cancel.Token);
        var count = 0;
        // Frames last 0.1 seconds, so the clip fills five of them and the task is done after
        // seven, looping or not. The limit of 20 turns a task that hangs into a wrong count
        // instead of an endless loop.
        for (; !play.IsCompleted && count < 20; count++)
        {
            if (count == 2)
            {
                switch (between)
                {
                    case "other state": animator.Play("Idle"); break;
                    case "off": animator.Object.SetActive(false); break;
                    // This skips the frame but still counts, so the expected 3 means that the task
                    // ended at the cancellation itself, without another frame. The other two
                    // interruptions need the third frame to be noticed.
                    case "cancel": cancel.Cancel(); continue;
                }
            }

            Loop.Current.RunFrame(0.1);
        }

        Assert.Equal((frames, between == "cancel"), (count, play.IsCanceled));
    }

    [Fact]
    public void Objects_and_clips_are_bound_by_names()
    {
        AnimationTrackClip Clip(string name) => new() { DisplayName = name, Duration = 1 };
        var first = new AnimationTrack { Name = "Card", Clips = [Clip("In"), Clip("Out")] };
        // Shares its name with the first track, so that a binding by name has two matches.
        var second = new AnimationTrack { Name = "Card", Clips = [Clip("In")], Overrides = [new AnimationTrack { Name = "Arm", Clips = [Clip("In")] }] };
        var control = new ControlTrack { Name = "Light", Clips = [new ControlClip { DisplayName = "On", Source = "Lamp", Duration = 1 }] };
        var player = new SceneObject("Director").Add<TimelinePlayer>();
        Assert.Null(player.BindingObject("Card", null));
        player.Asset = new TimelineAsset { Tracks = [first, second, control] };
        var target = new SceneObject("Target");
        // Both tracks of that name are bound, and the last one is returned. The name has to match
        // in case as well.
        Assert.Same(second, player.BindingObject("Card", target));
        Assert.Same(target, player.Bound(first));
        Assert.Null(player.BindingObject("card", target));
        var clip = new AnimationClip { Tracks = [new CurveTrack { Value = "Position", Keys = "0:1,2,3" }] };
        Assert.True(player.BindingAnimationTrackSource("Card", "In", clip));
        // The clip goes into each "In" of both tracks, and "Out" stays without one.
        Assert.Equal((clip, clip, null), (((AnimationTrackClip)first.Clips[0]).Animation, ((AnimationTrackClip)second.Clips[0]).Animation, ((AnimationTrackClip)first.Clips[1]).Animation));
        Assert.True(player.BindingAnimationOverrideTrackSource("Card", "Arm", "In", clip));
        Assert.False(player.BindingAnimationOverrideTrackSource("Card", "Leg", "In", clip));
        // The control clip names its source "Lamp", but the object handed over is used whatever
        // its own name is.
        var lamp = new SceneObject("AnyLamp");
        lamp.SetActive(false);
        Assert.True(player.BindingControlTrackSource("Light", "On", lamp));
        // Evaluating at the start applies the key at time 0 and switches the lamp on, since its
        // clip covers that moment.
        player.Evaluate();
        Assert.Equal((new Vector3(1, 2, 3), true), (target.Transform.LocalPosition, lamp.IsActive));
        player.Stop();
        Assert.False(lamp.IsActive);
    }

    [Fact]
    public void Rectangles_are_seen_inside_others()
    {
        var area = new SceneObject("Area", rect: true).Rect;
        area.SizeDelta = new Vector2(100, 100);
        var item = new SceneObject("Item", area, rect: true).Rect;
        item.SizeDelta = new Vector2(20, 20);
        // The area reaches 50 from its centre and the item 10 from its own, so they touch up to a
        // distance of 60: 59 is still seen, 61 is not.
        foreach (var (x, isSeen) in new[] { (0f, true), (59, true), (61, false), (-61, false) })
        {
            item.AnchoredPosition = new Vector2(x, 0);
            Assert.Equal(isSeen, item.IsVisibleInsideRect(area));
        }

        // Scale counts in the world rectangle: 20 times 2 gives 40.
        item.LocalScale = new Vector3(2);
        Assert.Equal(new Vector2(40, 40), item.GetWorldRect().Size);
    }

    [Fact]
    public void A_tween_ends_with_the_scope_that_waits_for_it()
    {
        var value = 0f;
        var tween = Tween.Float(0, 1, 1, to => value = to);
        // No frame runs here, so only the end of the scope can bring the value to 1. A scope
        // around no tween is allowed and does nothing.
        using (new TweenKiller(tween, complete: true))
        {
        }

        Assert.Equal((1, false), (value, tween.IsAlive));
        using (new TweenKiller(null))
        {
        }
    }
}
