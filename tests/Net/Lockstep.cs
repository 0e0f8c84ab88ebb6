using System.Diagnostics;
using System.IO.MemoryMappedFiles;
using System.Runtime.CompilerServices;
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

    private static readonly int SideSize = Unsafe.SizeOf<Side>();

    private readonly MemoryMappedFile _file;
    private readonly MemoryMappedViewAccessor _sides;
    private readonly int _own;
    private bool _hasGivenUp;

    /// <param name="side">0 in one process, 1 in the other.</param>
    /// <param name="startTime">The Unix time at which both games' clocks start.</param>
    /// <param name="pacing">In the server's process: waits for the other game's messages too.</param>
    public Lockstep(string path, int side, long startTime, Func<bool> hasOtherEnded, SocketPacing? pacing = null)
    {
        var stream = new FileStream(path, FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.ReadWrite);
        _file = MemoryMappedFile.CreateFromFile(stream, null, 2 * SideSize, MemoryMappedFileAccess.ReadWrite, HandleInheritability.None, leaveOpen: false);
        _sides = _file.CreateViewAccessor();
        _own = side * SideSize;
        GameHttp.I.UpdateServerTime(startTime);
        var start = GameTime.RealNow;
        Frames = Loop.Current.On(FrameStep.EndOfFrame, () =>
        {
            var now = GameTime.RealNow - start;
            Publish(new(now, SocketTraffic.OfThisGame));
            var began = Stopwatch.GetTimestamp();
            while (!_hasGivenUp && now > ReadOther().Time + LongestLead && !hasOtherEnded())
            {
                // Once only: waiting this long in every frame would keep the test from ever failing.
                _hasGivenUp = Stopwatch.GetElapsedTime(began) > Patience;
                Thread.Sleep(1);
            }

            pacing?.Pause(hasOtherEnded() ? default : ReadOther().Traffic);
        });
    }

    private IDisposable Frames { get; }

    public void Dispose()
    {
        Frames.Dispose();
        Publish(new(double.PositiveInfinity, Traffic: default));
        _sides.Dispose();
        _file.Dispose();
    }

    private void Publish(Side own) => _sides.Write(_own, ref own);

    private Side ReadOther()
    {
        _sides.Read(SideSize - _own, out Side other);
        return other;
    }

    private readonly record struct Side(double Time, SocketTraffic Traffic);
}
