/*
 * Feeds made-up events to Input and checks which keys, touches and events each frame shows. Send
 * only queues a pointer event; Frame runs the loop once and returns the touches as pairs of finger
 * and phase, so everything sent between two calls belongs to one frame. Input and the loop are
 * static, and the constructor resets both before each test.
 */
using System.Numerics;
using Tempolane.Engine;
using Xunit;

namespace Tempolane.Tests.Platform;

public class InputTests
{
    public InputTests()
    {
        Loop.Reset();
        Input.Reset();
    }

    [Fact]
    public void A_key_pressed_and_released_within_a_frame_is_seen_once()
    {
        Input.Add(new InputEvent(InputKind.KeyDown, 0.001) { Key = Key.F });
        Input.Add(new InputEvent(InputKind.KeyUp, 0.004) { Key = Key.F });
        Loop.Current.RunFrame();
        // Both edges show in the same frame although the key is already up again, so a short tap
        // is not lost.
        Assert.True(Input.WentDown(Key.F) && Input.WentUp(Key.F) && !Input.IsDown(Key.F));
        Assert.Equal([0.001, 0.004], Input.Events.Select(input => input.Time));

        Loop.Current.RunFrame();
        Assert.False(Input.WentDown(Key.F) || Input.WentUp(Key.F));

        // A repeat is no new press, even when no first press came before it.
        Input.Add(new InputEvent(InputKind.KeyDown, 0.5) { Key = Key.F, IsRepeat = true });
        Loop.Current.RunFrame();
        Assert.False(Input.WentDown(Key.F));
    }

    [Fact]
    public void Fingers_keep_their_phases_frame_by_frame()
    {
        Send(InputKind.PointerDown, 1, 10);
        Send(InputKind.PointerDown, 2, 20);
        // Finger 2 comes and goes within the frame and gets two entries, so neither phase hides
        // the other.
        Send(InputKind.PointerUp, 2, 20);
        Assert.Equal([(1, TouchPhase.Began), (2, TouchPhase.Began), (2, TouchPhase.Ended)], Frame());
        Assert.Equal([(1, TouchPhase.Stationary)], Frame());
        Send(InputKind.PointerMove, 1, 11);
        // Two moves in one frame make one touch at the latest position, 15.
        Send(InputKind.PointerMove, 1, 15);
        Assert.Equal([(1, TouchPhase.Moved)], Frame());
        Assert.Equal(15, Input.Touches[0].Position.X);
        Send(InputKind.PointerDown, 2, 20);
        // Fingers with an event come ahead of those that only rest.
        Assert.Equal([(2, TouchPhase.Began), (1, TouchPhase.Stationary)], Frame());
        Send(InputKind.PointerMove, 1, 16);
        Send(InputKind.PointerMove, 2, 21);
        Assert.Equal([(1, TouchPhase.Moved), (2, TouchPhase.Moved)], Frame());
        Send(InputKind.PointerUp, 2, 21);
        Frame();
        Send(InputKind.PointerCancel, 1, 15);
        Assert.Equal([(1, TouchPhase.Cancelled)], Frame());
        Assert.Empty(Frame());
    }

    [Fact]
    public void Without_multi_touch_only_the_first_finger_counts()
    {
        Input.MultiTouch = false;
        Send(InputKind.PointerDown, 1, 10);
        Send(InputKind.PointerDown, 2, 20);
        Assert.Equal([(1, TouchPhase.Began)], Frame());
        Send(InputKind.PointerUp, 1, 10);
        // Finger 2 went down while finger 1 was held, so it stays ignored even after finger 1 has
        // left. It counts only once it is released and pressed again.
        Send(InputKind.PointerMove, 2, 21);
        Assert.Equal([(1, TouchPhase.Ended)], Frame());
        Send(InputKind.PointerUp, 2, 21);
        Send(InputKind.PointerDown, 2, 22);
        Assert.Equal([(2, TouchPhase.Began)], Frame());
        Send(InputKind.PointerMove, 2, 23);
        Assert.Equal([(2, TouchPhase.Moved)], Frame());
    }

    /// <summary>The window disappears while something is held, and the release goes to another one.</summary>
    [Fact]
    public void Lost_focus_ends_what_is_held()
    {
        Input.MultiTouch = false;
        Send(InputKind.PointerDown, 0, 10);
        Input.Add(new InputEvent(InputKind.KeyDown, 0) { Key = Key.F });
        Input.Add(new InputEvent(InputKind.SecondaryDown, 0));
        Frame();
        // A second finger in the very frame that loses the focus: it is ignored as before, so only
        // finger 0 is cancelled.
        Send(InputKind.PointerDown, 1, 20);
        Input.Add(new InputEvent(InputKind.FocusLost, GameTime.RealNow));
        Assert.Equal([(0, TouchPhase.Cancelled)], Frame());
        // The losses appear as ordinary events, so code that follows single events also sees each
        // release.
        Assert.Equal([InputKind.PointerCancel, InputKind.SecondaryUp, InputKind.KeyUp], Input.Events.Select(input => input.Kind));
        Assert.False(Input.IsDown(Key.F));
        Assert.Empty(Frame());

        // The finger was still down all along, so it is taken up again as resting, without a
        // second Began.
        Send(InputKind.PointerHeld, 0, 21);
        Assert.Equal([(0, TouchPhase.Stationary)], Frame());
        Send(InputKind.PointerUp, 0, 21);
        Assert.Equal([(0, TouchPhase.Ended)], Frame());

        Send(InputKind.PointerDown, 1, 22);
        Assert.Equal([(1, TouchPhase.Began)], Frame());
    }

    /// <summary>Its release may get lost in other ways too.</summary>
    [Fact]
    public void A_finger_that_presses_again_is_no_second_one()
    {
        Input.MultiTouch = false;
        Send(InputKind.PointerDown, 0, 10);
        Frame();
        // No release came in between. The finger must not be blocked by its own earlier press.
        Send(InputKind.PointerDown, 0, 20);
        Assert.Equal([(0, TouchPhase.Began)], Frame());
    }

    [Fact]
    public void Keys_are_held_by_their_place()
    {
        // The layout calls this key U but it sits where F is, and only the place counts for all
        // three questions.
        Input.Add(new InputEvent(InputKind.KeyDown, 0) { Key = Key.U, Place = Key.F });
        Frame();
        Assert.True(Input.IsDown(Key.F) && Input.WentDown(Key.F) && !Input.IsDown(Key.U));
        Input.Add(new InputEvent(InputKind.KeyUp, 0) { Key = Key.U, Place = Key.F });
        Frame();
        Assert.True(Input.WentUp(Key.F) && !Input.IsDown(Key.F));
    }

    private static void Send(InputKind kind, int finger, float x) =>
        Input.Add(new InputEvent(kind, GameTime.RealNow) { Finger = finger, Position = new Vector2(x, 0) });

    private static List<(int, TouchPhase)> Frame()
    {
        Loop.Current.RunFrame();
        return [.. Input.Touches.Select(touch => (touch.Finger, touch.Phase))];
    }
}
