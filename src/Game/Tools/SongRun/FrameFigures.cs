/*
 * Gathers the time and memory that each frame of a song takes and sums them up at the end. SongRun
 * calls Count once per frame while the song is playing, and Read when it has finished. Count adds
 * one entry to both lists, so either length is the number of frames.
 */
using Tempolane.Engine;

namespace Vay;

/// <summary>What the frames of a song cost.</summary>
internal sealed class FrameFigures
{
    /// <summary>
    /// Everything but drawing counts as code, so a newly added step is included by itself.
    /// </summary>
    private static readonly FrameStep[] CodeSteps = [.. Enum.GetValues<FrameStep>().Where(step => step is not FrameStep.Drawing)];

    // As many as half an hour has at 60 a second, so that counting costs nothing itself.
    private readonly List<float> _code = new(108_000);
    private readonly List<float> _drawing = new(108_000);
    /// <summary>
    /// Negative means that no frame has been counted yet, so there is nothing to compare with.
    /// </summary>
    private long _allocatedBefore = -1;
    private long _allocated;

    /// <summary>Counts the frame that ends now.</summary>
    public void Count()
    {
        var allocated = GC.GetAllocatedBytesForCurrentThread();
        if (_allocatedBefore >= 0)
        {
            _allocated += allocated - _allocatedBefore;
        }

        var code = 0.0;
        foreach (var step in CodeSteps)
        {
            code += Loop.Current.Spent(step);
        }

        _code.Add((float)code);
        _drawing.Add((float)Loop.Current.Spent(FrameStep.Drawing));
        // Read again after the lists were extended, so that what Count itself allocates is not
        // charged to the next frame. Only the current thread is measured.
        _allocatedBefore = GC.GetAllocatedBytesForCurrentThread();
    }

    public IEnumerable<(string Name, double Value)> Read()
    {
        var frames = _code.Count;
        yield return ("frames", frames);
        yield return ("code_p50_ms", At(_code, 0.5));
        yield return ("code_p99_ms", At(_code, 0.99));
        yield return ("draw_p50_ms", At(_drawing, 0.5));
        yield return ("draw_p99_ms", At(_drawing, 0.99));
        // The first frame sets only the starting point, so three frames give two differences to
        // average over.
        yield return ("alloc_bytes", frames > 1 ? Math.Round((double)_allocated / (frames - 1)) : 0);
    }

    private static double At(List<float> times, double share)
    {
        // Sorts the list itself, which loses the order of the frames; the percentiles do not need
        // it.
        times.Sort();
        // The index is rounded down: of 200 times, a share of 0.99 takes 199 * 0.99 = 197.01, thus
        // index 197.
        return times.Count == 0 ? 0 : Math.Round(times[(int)((times.Count - 1) * share)], 3);
    }
}
