/*
 * Plays a simulated sound card against DeviceClock, which estimates the frame being heard. In each
 * drawn frame a test calls Observe with the time and the count of frames taken, in some tests also
 * Hear with a server's answer, and then reads Heard. Taken computes the count of an ideal card,
 * which rises in whole blocks and is already one block at time 0. Heard is in frames, so the
 * assertions divide by Rate.
 */
using Tempolane.Engine;

namespace Tempolane.Tests.Audio;

public class DeviceClockTests
{
    private const int Rate = 48000;
    /// <summary>
    /// 512 frames last about 10.7 ms at this rate.
    /// </summary>
    private const int Block = 512;

    /// <summary>Wireless headphones connect and leave again, and no note may jump on its way. The server's answers are a little off, and one is wrong.</summary>
    [Fact]
    public void The_clock_follows_what_a_sound_server_holds_back()
    {
        var random = new Random(1);
        var clock = new DeviceClock(Rate, Block);
        var last = double.NegativeInfinity;
        var next = 0.1;
        for (var time = 0.0; time < 25; time += 1 / 60.0)
        {
            // The output holds back 30 ms, but 200 ms from second 8 to 16.
            var heldBack = time is < 8 or > 16 ? 0.03 : 0.2;
            clock.Observe(time, Taken(time));
            if (time > next)
            {
                next += 0.2;
                // The answer describes a moment 4 ms before the frame that passes it on.
                var (asked, taken) = (time - 0.004, Taken(time - 0.004));
                // The third value is how many frames are taken but not yet heard. Asked at 1 s
                // with 30 ms held back, that is 48128 - 46560 = 1568. Each answer is up to 1 ms
                // off, and about one in twelve is wrong by another 100 ms.
                clock.Hear(asked, taken, taken - ((asked - heldBack + ((random.NextDouble() - 0.5) * 0.002) + (random.Next(12) == 0 ? 0.1 : 0)) * Rate));
            }

            if (time > 1)
            {
                // The step since the last frame, as a share of a sixtieth of a second. It may
                // stretch or shrink while the clock adapts, but not jump.
                Assert.InRange((clock.Heard - last) / Rate * 60, 0.6, 1.4);
            }

            last = clock.Heard;
            // After each change of delay the clock has five seconds to glide to the new place
            // before its position is checked.
            if (time is (> 2 and < 8) or (> 13 and < 16) or > 21)
            {
                Assert.Equal(time - heldBack, clock.Heard / Rate, 0.002);
            }
        }
    }

    /// <summary>The song begins when its first sound is heard, and neither stands nor hurries from then on.</summary>
    [Theory]
    [InlineData(10, Block)]
    [InlineData(60, Block)]
    [InlineData(144, 4 * Block)]
    public void The_clock_waits_for_an_output_that_plays_its_own_silence_first(double framesPerSecond, int block)
    {
        const double Silence = 1.8;
        var clock = new DeviceClock(Rate, block);
        var last = 0.0;
        var asked = 0.1;
        for (var time = 0.0; time < 6; time += 1 / framesPerSecond)
        {
            // Taken treats negative times as 0, so the count stays at one block until the silence
            // is over.
            clock.Observe(time, Taken(time - Silence, block));
            if (time > asked)
            {
                // During the silence more is waiting than was taken: at 0.1 s it is 512 + 1.7 ×
                // 48000 = 82112 frames.
                clock.Hear(asked, Taken(asked - Silence, block), Taken(asked - Silence, block) - ((asked - Silence) * Rate));
                asked += 0.2;
            }

            // The clock has to stay near 0 until the first sound is heard.
            Assert.Equal(Math.Max(0, time - Silence), clock.Heard / Rate, 0.06);
            if (time > Silence + 0.3)
            {
                Assert.InRange((clock.Heard - last) / Rate * framesPerSecond, 0.9, 1.1);
            }

            last = clock.Heard;
        }
    }

    /// <summary>A card that is a little off its rate, whose thread sometimes comes late, under frames that stutter.</summary>
    [Theory]
    [InlineData(30, -150)]
    [InlineData(60, 0)]
    [InlineData(60, 150)]
    [InlineData(93.75, 150)]
    [InlineData(240, -150)]
    public void The_clock_stays_with_the_card_and_never_goes_back(double framesPerSecond, double millionthsOff)
    {
        var random = new Random(1);
        var clock = new DeviceClock(Rate, Block);
        // At -150 the card plays 47992.8 frames a second.
        var rate = Rate * (1 + (millionthsOff / 1e6));
        var last = double.NegativeInfinity;
        var worst = 0.0;
        for (var time = 0.0; time < 20; time += NextFrame())
        {
            // In about one frame of fifty the count is 3 ms old.
            var late = random.Next(50) == 0 ? 0.003 : 0;
            clock.Observe(time, ((long)(Math.Max(0, time - late) * rate / Block) + 1) * Block);
            // Strictly greater: standing still for one frame is a failure too.
            Assert.True(clock.Heard > last, $"stood still at {time}");
            last = clock.Heard;
            if (time > 1)
            {
                // Hear is not called in this test, so the place expected is what the card has
                // played less one block.
                worst = Math.Max(worst, Math.Abs(clock.Heard - ((time * rate) - Block)) / Rate);
            }
        }
        Assert.InRange(worst, 0, 0.002);

        // Draws from the same random numbers as the loop. Up to 0.5 ms is added to each frame, and
        // 0.3 s to about one in 200.
        double NextFrame() => (1 / framesPerSecond) + (random.NextDouble() * 0.0005) + (random.Next(200) == 0 ? 0.3 : 0);
    }

    [Fact]
    public void The_clock_runs_on_while_a_card_takes_many_blocks_at_once()
    {
        var clock = new DeviceClock(Rate, Block);
        var last = 0.0;
        for (var time = 0.0; time < 10; time += 1 / 60.0)
        {
            // The clock was told blocks of 512, but the count rises by 4096 at a time and so
            // stands still for about five frames.
            clock.Observe(time, Taken(time, 8 * Block));
            if (time > 1)
            {
                Assert.InRange((clock.Heard - last) / Rate * 60, 0.5, 1.8);
            }

            last = clock.Heard;
        }
    }

    /// <summary>What a card has taken that plays since 0: the block that sounds, and all before it.</summary>
    private static long Taken(double time, int block = Block) => ((long)(Math.Max(0, time) * Rate / block) + 1) * block;
}
