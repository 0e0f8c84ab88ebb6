using System.IO.Compression;

namespace Tempolane.Engine;

/// <summary>Where a bank finds its files: by their bare names, as names come from data and are never joined into a path.</summary>
internal sealed class SoundFiles(Func<string, Func<Stream>?> find)
{
    /// <summary>Opens a file of this name; null when there is none.</summary>
    public Func<Stream>? Find(string name) => find(name[(name.LastIndexOfAny(['/', '\\']) + 1)..]);

    public static SoundFiles On(Func<string, string?> findPath) =>
        new(name => findPath(name) is { } path ? () => File.OpenRead(path) : null);

    /// <summary>A bank that was packed into zip files: the first holds its cues, any of them the sounds.</summary>
    public static SoundFiles In(IReadOnlyList<string> packages) => new(name =>
    {
        foreach (var package in packages.Where(File.Exists))
        {
            using var archive = ZipFile.OpenRead(package);
            if (archive.GetEntry(name) != null)
            {
                return () => Unpack(package, name);
            }
        }
        return null;
    });

    private static MemoryStream Unpack(string package, string name)
    {
        using var archive = ZipFile.OpenRead(package);
        var entry = archive.GetEntry(name)!;
        if (entry.Length > WebLimits.LargestBank)
        {
            throw new InvalidDataException("it unpacks to far more than a sound has");
        }

        using var packed = entry.Open();
        var content = new MemoryStream((int)entry.Length);
        packed.CopyTo(content);
        content.Position = 0;
        return content;
    }
}
