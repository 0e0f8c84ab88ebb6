/*
 * Rewrites a two-line label, at most about once a second of real time, from the working set of the
 * process and the size of the managed heap.
 */
using System.Globalization;
using System.Text;
using Tempolane.Engine;

namespace Vay;

/// <summary>Shows the memory of the process and of the managed heap. Asking the system is slow, so it refreshes once a second.</summary>
public sealed class IngameMemoryProfiler : Component
{
    [FromScene] private RichText _text;
    private readonly StringBuilder _stringBuilder = new();
    private double _nextRefresh;

    /// <summary>
    /// Cuts to whole kibibytes first, then divides: 1,572,864 bytes give 1536 and so 1.5, while
    /// anything from 0 to 1023 bytes gives 0.
    /// </summary>
    public static float Megabytes(long bytes) => (bytes >> 10) / 1024f;

    protected override void OnUpdate()
    {
        if (GameTime.RealNow < _nextRefresh)
        {
            return;
        }

        _nextRefresh = GameTime.RealNow + 1;
        using var process = System.Diagnostics.Process.GetCurrentProcess();
        var heap = GC.GetTotalMemory(forceFullCollection: false);
        _stringBuilder.Clear();
        Append("Process: ", process.WorkingSet64, process.PeakWorkingSet64);
        // The committed size dates from the last collection and can lag behind the heap, so taking
        // the larger keeps the second number from falling below the first.
        Append("Heap: ", heap, Math.Max(heap, GC.GetGCMemoryInfo().TotalCommittedBytes));
        _text.Text = _stringBuilder.ToString();
    }

    private void Append(string label, long used, long reserved) =>
        _stringBuilder.Append(CultureInfo.InvariantCulture, $"{label}{Megabytes(used):0.0} / {Megabytes(reserved):0.0} MB\n");
}
