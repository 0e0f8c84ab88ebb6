/*
 * Places a grid line on the timeline by converting its beat to seconds. Setup supplies the clock;
 * until then, setting Beat only stores the number. The empty subclasses let the kinds of line be
 * told apart by type.
 */
using System.Globalization;
using Tempolane.Engine;
using Vay.BeatSync;

namespace Vay.ChartBuilder;

/// <summary>A line of the beat grid.</summary>
public class BeatMarker : TimelineMarker
{
    private float _beat;
    private MusicTimeInfo? _musicTimeInfo;

    /// <summary>A marker that has a clock moves when this changes.</summary>
    public float Beat
    {
        get => _beat;
        set
        {
            _beat = value;
            if (_musicTimeInfo != null)
            {
                Setup(_musicTimeInfo, value);
            }
        }
    }

    public void Setup(MusicTimeInfo musicTimeInfo, float beat)
    {
        (_musicTimeInfo, _beat) = (musicTimeInfo, beat);
        // Beat 1.25 is named BeatMarker_1.25 even where the system writes a decimal comma.
        Name = "BeatMarker_" + beat.ToString(CultureInfo.InvariantCulture);
        Time = musicTimeInfo.BeatToSec(beat);
    }
}

public sealed class HalfBeatMarker : BeatMarker;

public sealed class QuarterBeatMarker : BeatMarker;

public sealed class MeasureMarker : BeatMarker;
