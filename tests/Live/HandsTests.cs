using System.Numerics;
using Tempolane.Engine;
using Vay;
using Vay.Ingame;
using static Tempolane.Tests.Live.PerfectHands;
using GesturePhase = Vay.Ingame.FlickGesture.GesturePhase;

namespace Tempolane.Tests.Live;

/// <summary>Fingers, mouse and keys as the notes hear them.</summary>
public sealed class HandsTests : LiveFixture
{
    private const int Mouse = 0;
    private static readonly Vector2 Top = new(900, 1000);
    private static readonly Vector2 Below = new(900, 50);

    /// <summary>One hand at the mouse plays every kind of note that does not ask for two.</summary>
    [Fact]
    public void The_mouse_plays_with_one_hand()
    {
        var live = Live(Chart("Tap 2, Hold 3 1, Flick 5, HoldFlick 6 1, Repeatedly 8 0.2"));
        Play(live, 60,
        [
            .. Touch(Mouse, 2, 2.05, Below), .. Touch(Mouse, 3, 4.01, Top), .. Touch(Mouse, 5, 5.1, Below, flicksAt: 5.01),
            .. Touch(Mouse, 6, 7.1, Below, flicksAt: 6.99), .. Touch(Mouse, 8.01, 8.05, Below), .. Touch(Mouse, 8.1, 8.15, Below),
        ]);
        Assert.Equal("P, PPPPP, P, PPPPP, PPP", Grades(live));
    }

    /// <summary>Touchpads and scripts press and release within the same millisecond.</summary>
    [Fact]
    public void A_click_without_length_hits_one_note()
    {
        var live = Live(Chart("Tap 2, Tap 2.1, Tap 3"));
        Play(live, 60, [.. Touch(Mouse, 2, 2, Below), .. Touch(Mouse, 3, 3, Below)]);
        Assert.Equal("P, -, P", Grades(live));
    }

    /// <summary>Two fingers at once: the upper one is the left hand, and each may lift without the other.</summary>
    [Fact]
    public void Fingers_play_sides_of_their_own()
    {
        Context.SelectedDifficulty = ChartPlayer.Difficulty.VeryHardPlus;
        var live = Live(Chart("Tap 2 left, Tap 3 right, Tap 4 both, Tap 5 left, Hold 6 1"));
        var (left, right) = (new Vector2(100, 1000), new Vector2(1800, 50));
        Play(live, 60,
        [
            .. Touch(1, 2, 2.1, new(900, 560)), .. Touch(2, 3, 3.1, new(900, 520)), .. Touch(1, 4, 4.1, left), .. Touch(2, 4.01, 4.1, right),
            .. Touch(1, 5, 5.1, Below), .. Touch(1, 6, 6.6, Top), .. Touch(2, 6.4, 7.1, Below),
        ]);
        Assert.Equal("P, P, P, -, PPPPP", Grades(live));
    }

    /// <summary>A held note takes what both hands do, but on very hard charts a press after a second's rest reaches further.</summary>
    [Theory]
    [InlineData(ChartPlayer.Difficulty.VeryHard, "P")]
    [InlineData(ChartPlayer.Difficulty.Extra, "-")]
    public void Only_very_hard_charts_ask_a_hand_to_tap_while_the_other_one_holds(ChartPlayer.Difficulty difficulty, string tap)
    {
        Context.SelectedDifficulty = difficulty;
        var live = Live(Chart("Hold 2 2.5, Tap 3.2"));
        Play(live, 60, Hands("2 F+, 3.2 J, 4.5 F-"));
        Assert.Equal("PPPPPPPPPPP, " + tap, Grades(live));
    }

    /// <summary>Steps of 0.3 cm against a threshold of 0.2 cm in 0.1 s.</summary>
    [Theory]
    [InlineData(0.02, 0.3, 0, 1, true)]
    [InlineData(0.02, 0.15, 0, 2, false)]
    [InlineData(0.004, 0.1, 0, 4, true)]
    [InlineData(0.02, 0, 0.3, 1, true)]
    public void A_flick_is_a_long_step_in_a_sixtieth_of_a_second(double seconds, double right, double up, int steps, bool flicks)
    {
        var threshold = new IngameInputManager.FlickGestureDescriptor(0.1f, 0.2f);
        var finger = new FlickGesture(threshold, threshold);
        var step = new Vector2((float)right, (float)up) / 2.54f * Input.DotsPerInch;
        finger.AddTouchData(new TouchData(Top, 10), GesturePhase.Start);
        var flicked = false;
        for (var i = 1; i <= steps; i++)
        {
            finger.AddTouchData(new TouchData(Top + (step * i), 10 + (seconds * i)), GesturePhase.Touching);
            flicked |= finger.OnFlicked_Began;
            Assert.Equal(finger.OnFlicked_Began ? up > 0 ? 90 : 0 : 0, finger.Angle, 0.01f);
        }

        Assert.Equal(flicks, flicked);
    }
}
