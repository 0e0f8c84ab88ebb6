using System.Diagnostics;
using System.IO.MemoryMappedFiles;
using Tempolane.Engine;
using Vay.Network;

namespace Tempolane.Tests.Net;

/// <summary>
/// Keeps the game clocks of two processes together through a shared file. Whoever is ahead waits, so no countdown
/// or time limit of the game depends on how fast the machine runs either of them.
/// </summary>
public sealed class Lockstep : IDisposable
{
    private const double LongestLead = 0.2;
    private static readonly TimeSpan Patience = TimeSpan.FromMinutes(5);

    private readonly MemoryMappedFile _file;
    private readonly MemoryMappedViewAccessor _times;
    private readonly int _own;
    private bool _hasGivenUp;

    /// <param name="side">0 in one process, 1 in the other.</param>
    /// <param name="startTime">The Unix time at which both games' clocks start.</param>
    public Lockstep(string path, int side, long startTime, Func<bool> hasOtherEnded)
    {
        var stream = new FileStream(path, FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.ReadWrite);
        _file = MemoryMappedFile.CreateFromFile(stream, null, 2 * sizeof(double), MemoryMappedFileAccess.ReadWrite, HandleInheritability.None, leaveOpen: false);
        _times = _file.CreateViewAccessor();
        _own = side * sizeof(double);
        GameHttp.I.UpdateServerTime(startTime);
        var start = GameTime.RealNow;
        Frames = Loop.Current.On(FrameStep.EndOfFrame, () =>
        {
            var now = GameTime.RealNow - start;
            _times.Write(_own, now);
            var began = Stopwatch.GetTimestamp();
            while (!_hasGivenUp && now > _times.ReadDouble(sizeof(double) - _own) + LongestLead && !hasOtherEnded())
            {
                // Once only: waiting this long in every frame would keep the test from ever failing.
                _hasGivenUp = Stopwatch.GetElapsedTime(began) > Patience;
                Thread.Sleep(1);
            }
        });
    }

    private IDisposable Frames { get; }

    public void Dispose()
    {
        Frames.Dispose();
        _times.Write(_own, double.PositiveInfinity);
        _times.Dispose();
        _file.Dispose();
    }
}
