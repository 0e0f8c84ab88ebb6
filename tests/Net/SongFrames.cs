/*
 * Measures time and allocated bytes between the input and the drawing step of each frame, through
 * two hooks on the game loop that share the start values. Only frames of a playing song are added
 * up. Read the results after some have passed, and dispose the object to remove the hooks.
 */
using System.Diagnostics;
using Tempolane.Engine;
using Vay;
using Vay.Ingame;

namespace Tempolane.Tests.Net;

/// <summary>Measures the game's code, without the drawing, in the frames of a playing song.</summary>
public sealed class SongFrames : IDisposable
{
    private readonly List<double> _milliseconds = [];
    private readonly IDisposable _hooks;
    private long _bytes;
    private double _seconds;

    public SongFrames()
    {
        var (start, allocated) = (0L, 0L);
        _hooks = R3.Disposable.Combine(
            Loop.Current.On(FrameStep.Input, () => (start, allocated) = (Stopwatch.GetTimestamp(), GC.GetAllocatedBytesForCurrentThread()), int.MinValue),
            Loop.Current.On(FrameStep.Drawing, () =>
            {
                // Menus, loading and pauses would distort the figures, so their frames are
                // dropped.
                if (SceneSystem.Instance!.CurrentMainScene is IngameControllerBase { State: IngameControllerBase.PlayState.Playing })
                {
                    _bytes += GC.GetAllocatedBytesForCurrentThread() - allocated;
                    _seconds += GameTime.Delta;
                    _milliseconds.Add(Stopwatch.GetElapsedTime(start).TotalMilliseconds);
                }
            }, int.MinValue));
    }

    public double BytesPerSecond => _bytes / _seconds;

    public override string ToString()
    {
        // Sorting makes the indexes below ranks: of 200 frames, the median is entry 100 and the
        // 99% value entry 198. Without a measured frame, the indexing throws.
        _milliseconds.Sort();
        return FormattableString.Invariant(
            $"median {_milliseconds[_milliseconds.Count / 2]:0.00} ms, 99% {_milliseconds[_milliseconds.Count * 99 / 100]:0.00} ms, longest {_milliseconds[^1]:0.00} ms, {BytesPerSecond:0} bytes a second");
    }

    public void Dispose() => _hooks.Dispose();
}
