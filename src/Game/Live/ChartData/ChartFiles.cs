using Tempolane.Engine;

namespace Vay;

/// <summary>The files that a song's charts are read from.</summary>
public static class ChartFiles
{
    public static readonly RecordFile<ChartDataAsset> Notes = new(".notes");
    public static readonly RecordFile<CameraDataAsset> Lanes = new(".lanes");
    public static readonly RecordFile<TempoCodeAsset> Tempo = new(".tempo");

    /// <summary>To be called before the assets are indexed.</summary>
    public static void Register()
    {
        Assets.Register(Notes);
        Assets.Register(Lanes);
        Assets.Register(Tempo);
        Assets.Register(new Midi.MidiFile.Reader());
    }
}
