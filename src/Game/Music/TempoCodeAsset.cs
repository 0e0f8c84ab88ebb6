using Vay.BeatSync;

namespace Vay;

/// <summary>The tempo map of a song and the places where its sections begin.</summary>
public partial class TempoCodeAsset : IStoredRecord
{
    public const int OctaveMax = 6;
    public const int OctaveMin = 1;

    public List<TempoCode> tempoCodeList = [];
    public PartData[] _partSettingData = [];

    public enum Part
    {
        Melody = 0,
        Vocal = 1,
    }

    /// <summary>Fills the beats and measures of the codes from their seconds. The first code keeps its own.</summary>
    public void CalculateTempoMapBeatMeasure()
    {
        var beat = 0f;
        for (var i = 1; i < tempoCodeList.Count; i++)
        {
            var before = tempoCodeList[i - 1];
            var code = tempoCodeList[i];
            beat += (code.second - before.second) * before.tempo / TempoCode.SecondsPerMinute;
            code.calculatedBeat = beat;
            code.calculatedMeasure = before.calculatedMeasure + (beat - before.calculatedBeat) / before.numerator;
        }
    }

    public void Store(RecordStream stream)
    {
        stream.List(tempoCodeList);
        stream.Array(ref _partSettingData);
    }

    /// <summary>From <see cref="second"/> on the song is in this part.</summary>
    [Serializable]
    public class PartData : IStoredRecord
    {
        public Part part;
        public float second;

        public void Store(RecordStream stream)
        {
            stream.Choice(ref part);
            stream.Field(ref second);
        }
    }
}
