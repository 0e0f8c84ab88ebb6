namespace Vay.BeatSync;

/// <summary>Converts between seconds, beats and measures of a song whose tempo may change.</summary>
public class TempoMap
{
    public List<TempoCode> tempoCodeList = [];

    public int Count => tempoCodeList.Count;

    /// <summary>Takes the list by reference: a map built from a song's asset shares the asset's codes.</summary>
    public void Initialize(List<TempoCode> tempoCodeList) => this.tempoCodeList = tempoCodeList;

    public void AddTempoCode(TempoCode tempoCode)
    {
        tempoCodeList.Add(tempoCode);
        tempoCodeList.Sort((a, b) => a.second.CompareTo(b.second));
    }

    public float GetCurrentTempoBySecond(float sec) => Count == 0 ? 0 : CodeAtSecond(sec).tempo;

    /// <summary>The last code that starts at the beat or before it; the first code for beats before the song.</summary>
    public TempoCode GetCurrentTempoCodeByBeat(float beat)
    {
        var current = tempoCodeList[0];
        for (var i = 1; i < tempoCodeList.Count && tempoCodeList[i].calculatedBeat <= beat; i++)
        {
            current = tempoCodeList[i];
        }

        return current;
    }

    public float GetBeatBySecond(float sec)
    {
        var code = CodeAtSecond(sec);
        return code.calculatedBeat + (sec - code.second) * code.tempo / TempoCode.SecondsPerMinute;
    }

    public float GetSecondByBeat(float beat)
    {
        var code = GetCurrentTempoCodeByBeat(beat);
        return code.second + (beat - code.calculatedBeat) / code.BeatsPerSecond;
    }

    /// <summary>How long <paramref name="beat"/> beats last at the tempo in force at the position <paramref name="durationBeat"/>.</summary>
    public float GetSecondByBeat(float durationBeat, float beat) =>
        beat / GetCurrentTempoCodeByBeat(durationBeat).BeatsPerSecond;

    public float BeatToMeasure(float beat)
    {
        var code = GetCurrentTempoCodeByBeat(beat);
        return code.calculatedMeasure + (beat - code.calculatedBeat) / code.numerator;
    }

    public float BeatToMeasureBeat(float beat)
    {
        var code = GetCurrentTempoCodeByBeat(beat);
        return (beat - code.calculatedBeat) % code.numerator;
    }

    public float BeatToCurrentNumerator(float beat) => GetCurrentTempoCodeByBeat(beat).numerator;

    public float BeatToCurrentDenominator(float beat) => GetCurrentTempoCodeByBeat(beat).denominator;

    private TempoCode CodeAtSecond(float sec)
    {
        var current = tempoCodeList[0];
        for (var i = 1; i < tempoCodeList.Count && tempoCodeList[i].second <= sec; i++)
        {
            current = tempoCodeList[i];
        }

        return current;
    }
}
