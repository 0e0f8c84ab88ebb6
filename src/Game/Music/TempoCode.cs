namespace Vay.BeatSync;

/// <summary>One tempo change of a song.</summary>
[Serializable]
public class TempoCode : IStoredRecord
{
    public const float SecondsPerMinute = 60f;

    /// <summary>Beats per minute from this code on.</summary>
    public float tempo;

    /// <summary>Music second at which the code starts.</summary>
    public float second;

    public float calculatedBeat;

    /// <summary>Beats per measure from this code on.</summary>
    public int numerator;

    public int denominator;

    public float calculatedMeasure;

    public TempoCode() { }

    public TempoCode(float tempo, float time, float calcBeat, int numerator, int denominator, float calcMeasure)
    {
        this.tempo = tempo;
        second = time;
        calculatedBeat = calcBeat;
        this.numerator = numerator;
        this.denominator = denominator;
        calculatedMeasure = calcMeasure;
    }

    public float BeatsPerSecond => tempo / SecondsPerMinute;

    public void Store(RecordStream stream)
    {
        stream.Field(ref tempo);
        stream.Field(ref second);
        stream.Field(ref calculatedBeat);
        stream.Field(ref numerator);
        stream.Field(ref denominator);
        stream.Field(ref calculatedMeasure);
    }
}
