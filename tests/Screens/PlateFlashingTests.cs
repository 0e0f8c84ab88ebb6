/*
 * Steps the flashing through just under ten seconds, frame by frame, and gathers consecutive
 * frames without movement into holds, noting for each whether names showed and how many frames it
 * lasted.
 */
using Vay;

namespace Tempolane.Tests.Screens;

public sealed class PlateFlashingTests
{
    private const int FramesPerSecond = 60;

    [Fact]
    public void Labels_and_names_take_turns_and_each_stays_for_a_while()
    {
        var flashing = new PlateFlashing(cycle: 1, wait: 2);
        flashing.Stop();
        var held = new List<(bool IsName, int Frames)>();
        var wasHeld = false;
        for (var frame = 1; frame < 10 * FramesPerSecond; frame++)
        {
            var isHeld = !flashing.FlashingMove(frame / (double)FramesPerSecond, 1f / FramesPerSecond);
            if (isHeld && !wasHeld)
            {
                held.Add((flashing.ShowsNames, 0));
            }

            if (isHeld)
            {
                held[^1] = held[^1] with { Frames = held[^1].Frames + 1 };
                Assert.Equal(1, flashing.Alpha);
            }

            wasHeld = isHeld;
        }

        Assert.Equal([false, true, false], held.Select(peak => peak.IsName));
        // A wait of 2 seconds is 120 frames; 118 still passes, which leaves room for frames lost
        // at the ends.
        Assert.All(held, peak => Assert.InRange(peak.Frames, 2 * FramesPerSecond - 2, 2 * FramesPerSecond));
    }
}
