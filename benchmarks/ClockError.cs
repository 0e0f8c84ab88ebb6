using Tempolane.Engine;
using Vay.BeatSync;

namespace Tempolane.Benchmarks;

/// <summary>
/// How far the music clock strays from the sample that is heard, in the worst of all frames of three minutes at 30, 60 and
/// 240 frames a second. The sound card is a model, as its true position can be known of a model only: a little off its rate,
/// with a thread that is often late, under frames that stutter.
/// </summary>
internal sealed class ClockError : IFigure
{
    private const int Rate = 48000;
    private const int Block = 512;
    private const double Seconds = 180;

    // The clock settles in the second before a song begins.
    private const double Settled = 1;

    public IEnumerable<(string Name, double Value)> Measure()
    {
        var worst = 0.0;
        var backwards = 0;
        foreach (var framesPerSecond in (int[])[30, 60, 240])
        {
            foreach (var millionthsOff in (int[])[-150, 0, 150])
            {
                var (error, steps) = Play(framesPerSecond, 1 + (millionthsOff / 1e6));
                worst = Math.Max(worst, error);
                backwards += steps;
            }
        }

        yield return ("clock_error_ms", worst * 1000);
        yield return ("clock_steps_back", backwards);
    }

    private static (double Worst, int StepsBack) Play(int framesPerSecond, double drift)
    {
        var random = new Random(framesPerSecond);
        var card = new DeviceClock(Rate, Block);
        var song = new MusicTimeInfo();
        song.Initialize(0, 120, 4, 4);
        var (worst, stepsBack, last) = (0.0, 0, float.NegativeInfinity);
        for (var time = 0.0; time < Seconds; time += FrameLength())
        {
            var late = random.Next(20) == 0 ? random.NextDouble() * 0.004 : random.NextDouble() * 0.0003;
            var blocks = (long)(Math.Max(0, time - late) * Rate * drift / Block) + 1;
            card.Observe(time, blocks * Block);
            song.UpdateMusicTimeInfo((float)(card.Heard / Rate), ended: false, latency: 0);
            if (time > Settled)
            {
                var heard = (time * drift) - ((double)Block / Rate);
                worst = Math.Max(worst, Math.Abs(song.SecondRaw - heard));
                stepsBack += song.SecondRaw < last ? 1 : 0;
            }
            last = song.SecondRaw;
        }
        return (worst, stepsBack);

        double FrameLength()
        {
            var stutter = random.Next(500) == 0 ? 0.3 : 0;
            return (1.0 / framesPerSecond) + (random.NextDouble() * 0.0005) + stutter;
        }
    }
}
