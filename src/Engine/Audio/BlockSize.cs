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

    /// <summary>After so long without a gap the next start tries a smaller block: the machine may only have been busy.</summary>
    private const double CleanSeconds = 1800;

    /// <summary>A player shall not hear for ever that small blocks fail.</summary>
    private const int MostFailures = 2;

    private double _countedSince = double.NegativeInfinity;
    private double? _cleanSince;
    private int _seen;
    private int _hiccups;
    private double _lastHiccup = double.NegativeInfinity;
    private int _failures;

    /// <summary>What to open the card with.</summary>
    public int Frames { get; private set; } = Usual;

    /// <summary>What the next start shall know.</summary>
    public string Memory { get; private set; } = "";

    /// <summary>Reads what an earlier run has left; anything else counts as nothing.</summary>
    public static BlockSize Parse(string? memory)
    {
        var size = new BlockSize();
        if (memory?.Split(' ') is [var first, var second]
            && int.TryParse(first, CultureInfo.InvariantCulture, out var frames) && frames is >= Smallest and <= Largest && int.IsPow2(frames)
            && int.TryParse(second, CultureInfo.InvariantCulture, out var failures))
        {
            (size.Frames, size._failures) = (frames, failures);
        }

        size.Remember(size.Frames);
        return size;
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
                    _failures++;
                    Remember(Frames);
                }

                return true;
            }
        }
        else if (now - _cleanSince > CleanSeconds && _failures <= MostFailures && Frames > (isServer ? Usual : Smallest))
        {
            // Once: this is asked in every frame.
            _cleanSince = double.PositiveInfinity;
            Remember(Frames / 2);
        }

        return false;
    }

    private void Remember(int frames) => Memory = string.Create(CultureInfo.InvariantCulture, $"{frames} {_failures}");
}
