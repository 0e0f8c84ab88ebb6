/*
 * Keeps the song's position in several units that always belong to the same moment. Initialize,
 * AddSecond and ResetTime all end in ApplySecond, which derives tempo, beat, measure and signature
 * from one second and the tempo map. The conversion methods only ask the map and leave the
 * position alone; they give 0 until a map is there.
 */
namespace Vay.BeatSync;

/// <summary>A clock that knows the second, beat and measure of the song.</summary>
public partial class MusicTimeInfo
{
    public const float DefaultBpm = 60f;
    public const float DefaultNumerator = 4f;
    public const float DefaultDenominator = 4f;

    /// <summary>
    /// Lies before any playing time, so the first one reported after a reset counts as progress and
    /// is taken over.
    /// </summary>
    private const float LongBeforeTheSong = -10000f;

    private TempoMap? _tempoMap;
    private bool _initialized;

    public bool IsInitialized => _initialized && _tempoMap is { Count: > 0 };

    /// <summary>
    /// Negative before the song begins, while Second and ExactSecond stay at 0.
    /// </summary>
    public float SecondRaw { get; private set; } = LongBeforeTheSong;
    public float Second { get; private set; }

    /// <summary>The same without the rounding, which late in a song is some millionths of a second.</summary>
    public double ExactSecond { get; private set; }
    public float Tempo { get; private set; }
    public float Beat { get; private set; } = LongBeforeTheSong;
    public float Measure { get; private set; }
    public float Numerator { get; private set; } = DefaultNumerator;
    public float Denominator { get; private set; } = DefaultDenominator;

    public float BeatPerSec => Tempo / TempoCode.SecondsPerMinute;
    public float DoubleBeat => Beat * 2;
    public float QuadrupleBeat => Beat * 4;

    /// <summary>Takes a map with at least one code; any other leaves the clock as it was.</summary>
    public void Initialize(TempoMap? tempoMap)
    {
        if (tempoMap is not { Count: > 0 })
        {
            return;
        }

        _tempoMap = tempoMap;
        _initialized = true;
        // Comes after the map and the flag are set, as SecToBeat would otherwise give beat 0
        // instead of one found by the new map.
        ResetTime();
    }

    public void Initialize(float startTime, float tempo, int numerator, int denominator)
    {
        var map = new TempoMap();
        // A single code makes tempo and signature the same for the whole song.
        map.AddTempoCode(new TempoCode(tempo, startTime, 0, numerator, denominator, 0));
        Initialize(map);
    }

    /// <summary>
    /// Adds to the raw second, so time before the song counts up too: 1 added to -3 gives -2, and
    /// Second is still 0.
    /// </summary>
    public void AddSecond(float second) => ApplySecond(SecondRaw + second);

    public void ResetTime() => ApplySecond(LongBeforeTheSong);

    public void ApplySecond(double exactSecond)
    {
        ExactSecond = Math.Max(exactSecond, 0);
        var second = SecondRaw = (float)exactSecond;
        Second = Math.Max(second, 0);
        Tempo = _tempoMap?.GetCurrentTempoBySecond(second) ?? DefaultBpm;
        // Must precede the lookups below, which find measure and signature by this beat.
        Beat = SecToBeat(second);
        if (_tempoMap is { Count: > 0 })
        {
            Measure = _tempoMap.BeatToMeasure(Beat);
            Numerator = _tempoMap.BeatToCurrentNumerator(Beat);
            Denominator = _tempoMap.BeatToCurrentDenominator(Beat);
        }
        else
        {
            Measure = 0;
            Numerator = DefaultNumerator;
            Denominator = DefaultDenominator;
        }
    }

    public float SecToBeat(float sec) => IsInitialized ? _tempoMap!.GetBeatBySecond(sec) : 0;

    public float BeatToSec(float beat) => IsInitialized ? _tempoMap!.GetSecondByBeat(beat) : 0;

    /// <summary>How long <paramref name="beat"/> beats last at the tempo of the position <paramref name="durationBeat"/>.</summary>
    public float BeatToSec(float durationBeat, float beat) =>
        IsInitialized ? _tempoMap!.GetSecondByBeat(durationBeat, beat) : 0;

    public float BeatToMeasure(float beat) => IsInitialized ? _tempoMap!.BeatToMeasure(beat) : 0;

    public float BeatToMeasureBeat(float beat) => IsInitialized ? _tempoMap!.BeatToMeasureBeat(beat) : 0;
}
