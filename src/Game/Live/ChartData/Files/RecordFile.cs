using Tempolane.Engine;

namespace Vay;

/// <summary>The compiled files of a chart: .notes, .lanes and .tempo. The tool in tools/Songs writes them from the chart's text.</summary>
public sealed class RecordFile<T>(string ending) : IAssetReader where T : class, IStoredRecord, new()
{
    public Type Kind => typeof(T);

    public IReadOnlyList<string> Endings { get; } = [ending];

    public object Read(string path)
    {
        var asset = new T();
        asset.Store(new RecordReader(File.ReadAllText(path)));
        return asset;
    }

    public void Write(string path, T asset)
    {
        var writer = new RecordWriter();
        asset.Store(writer);
        File.WriteAllText(path, writer + "\n");
    }
}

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
