using Tempolane.Engine;

namespace Vay;

/// <summary>An asset kept as a text of records. The tool in tools/Songs writes them from a chart's text.</summary>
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
