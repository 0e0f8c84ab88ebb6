using System.Diagnostics.CodeAnalysis;
using System.Globalization;

namespace Tempolane.Engine;

/// <summary>
/// How many frames the sound card takes at a time. Small blocks answer a press sooner, but not every system serves them without
/// gaps. What was found out is remembered for the next start.
/// </summary>
internal sealed class BlockSize
{
    /// <summary>What every system begins with. A sound server between us and the card serves nothing smaller.</summary>
    public const int Usual = 512;
    private const int Smallest = 256;
    private const int Largest = 4096;

    /// <summary>One hiccup may come from anything, however many gaps it has. So many in so short a time come from the block.</summary>
    private const int HiccupsTooMany = 3;
    private const double HiccupSeconds = 2;
    private const double CountedSeconds = 60;

    /// <summary>The machine may only have been busy, so after some such times without a gap the next start tries a smaller block.</summary>
    private const double CleanSeconds = 300;
    private const int CleanTimes = 3;

    /// <summary>Who hears again and again that small blocks fail waits four times as long for the next try.</summary>
    private const int Patience = 4;
    private const int MostFailures = 6;

    private readonly int _least;
    private double _countedSince = double.NegativeInfinity;
    private double? _cleanSince;
    private int _seen;
    private int _hiccups;
    private double _lastHiccup = double.NegativeInfinity;
    private int _next;
    private int _failures;
    private int _clean;
    private bool _hasFailed;

    private BlockSize(int least, int frames, int failures, int clean)
    {
        (_least, _failures, _clean) = (least, failures, clean);
        Frames = _next = Math.Max(least, frames);
        Remember();
    }

    /// <summary>What to open the card with.</summary>
    public int Frames { get; private set; }

    /// <summary>What the next start shall know.</summary>
    public string Memory { get; private set; }

    /// <summary>Reads what an earlier run has left; anything else counts as nothing.</summary>
    /// <param name="isDrawnByCores">There is no graphics card: drawing fills all cores, and the sound's threads have to wait for one.</param>
    public static BlockSize Parse(string? memory, bool isDrawnByCores = false)
    {
        var least = isDrawnByCores ? 2 * Usual : Smallest;
        return memory?.Split(' ') is [var first, var second, .. var rest]
            && int.TryParse(first, CultureInfo.InvariantCulture, out var frames) && frames is >= Smallest and <= Largest && int.IsPow2(frames)
            && int.TryParse(second, CultureInfo.InvariantCulture, out var failures) && failures >= 0
                ? new(least, frames, failures, rest is [var third] && int.TryParse(third, CultureInfo.InvariantCulture, out var clean) ? clean : 0)
                : new(least, Usual, failures: 0, clean: 0);
    }

    /// <summary>A card was opened, whose gaps are counted from 0.</summary>
    public void Begin() => (_seen, _hiccups, _cleanSince, _countedSince) = (0, 0, null, double.NegativeInfinity);

    /// <param name="now">Seconds of a steady timer.</param>
    /// <param name="gaps">How often the card has run dry since it was opened.</param>
    /// <param name="isStarting">The game loads and keeps the whole machine busy, so the next start believes in one step only.</param>
    /// <returns>Whether the card should be opened anew, with a larger block.</returns>
    public bool Observe(double now, int gaps, bool isServer, bool isStarting = false)
    {
        _cleanSince ??= now;
        if (gaps > _seen)
        {
            if (now - _countedSince > CountedSeconds)
            {
                (_hiccups, _countedSince) = (0, now);
            }

            // At the start there is little time until the first song.
            if (isStarting || now - _lastHiccup >= HiccupSeconds)
            {
                _hiccups++;
                _lastHiccup = now;
            }

            (_seen, _cleanSince) = (gaps, now);
            if (_hiccups >= HiccupsTooMany && Frames < Largest)
            {
                Frames *= 2;
                if (!isStarting || Frames <= 2 * Usual)
                {
                    // One bad evening is one failure, however far the blocks grow.
                    _failures += _hasFailed ? 0 : 1;
                    (_hasFailed, _next, _clean) = (true, Frames, 0);
                    Remember();
                }

                return true;
            }
        }
        else if (now - _cleanSince > CleanSeconds)
        {
            _cleanSince = now;
            CountClean(Math.Max(_least, isServer ? Usual : Smallest));
        }

        return false;
    }

    private void CountClean(int smallest)
    {
        if (_next != Frames || (Frames <= smallest && _failures == 0))
        {
            return;
        }

        _clean++;
        if (_clean >= CleanTimes * Math.Pow(Patience, Math.Clamp(_failures - 1, 0, MostFailures)))
        {
            _clean = 0;
            if (Frames > smallest)
            {
                _next /= 2;
            }
            else
            {
                _failures = 0;
            }
        }

        Remember();
    }

    [MemberNotNull(nameof(Memory))]
    private void Remember() => Memory = string.Create(CultureInfo.InvariantCulture, $"{_next} {_failures} {_clean}");
}
