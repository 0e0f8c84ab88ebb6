using Tempolane.Engine;

namespace Vay.BeatSync;

/// <summary>Hears the number of the beat or measure that has begun.</summary>
public delegate void OnOnsetDelegate(int index);

public partial class MusicTimeInfo
{
    // Plain delegates: who listens adds himself to the present one and writes it back.
    public OnOnsetDelegate? Event_OnBeat;
    public OnOnsetDelegate? Event_OnHalfBeat;
    public OnOnsetDelegate? Event_OnQuarterBeat;
    public OnOnsetDelegate? Event_OnMeasure;

    /// <summary>
    /// Follows the playing time, and the frame's time while there is none. Never goes back. A long frame raises each event
    /// once, with the newest number.
    /// </summary>
    public void UpdateMusicTimeInfo(double playTime, bool ended, float latency)
    {
        var (beatBefore, measureBefore) = (Beat, Measure);
        if (playTime < 0 || ended)
        {
            AddSecond(GameTime.Delta);
        }
        else if (SecondRaw < (float)(playTime + latency))
        {
            ApplySecond(playTime + latency);
        }

        var beat = Index(Beat);
        if (beat > Index(beatBefore) && beat >= 0)
        {
            Event_OnBeat?.Invoke(beat);
            if (Index(Measure) > Index(measureBefore))
            {
                Event_OnMeasure?.Invoke(Index(Measure));
            }
        }
        if (Index(Beat * 2) > Index(beatBefore * 2))
        {
            Event_OnHalfBeat?.Invoke(Index(Beat * 2));
        }
        if (Index(Beat * 4) > Index(beatBefore * 4))
        {
            Event_OnQuarterBeat?.Invoke(Index(Beat * 4));
        }
    }

    /// <summary>Forgets the tempo map and everybody who listened.</summary>
    public void Clear()
    {
        ResetTime();
        _tempoMap = null;
        _initialized = false;
        Event_OnBeat = Event_OnHalfBeat = Event_OnQuarterBeat = Event_OnMeasure = null;
    }

    private static int Index(float position) => (int)MathF.Floor(position);
}
