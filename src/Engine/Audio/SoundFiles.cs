namespace Tempolane.Engine;

/// <summary>Index of the sound files in a few folders. Names come from data, so they are looked up, never joined into a path.</summary>
public sealed class SoundFiles
{
    private const string BankEnding = ".bank.xml";
    private readonly Dictionary<string, List<string>> _paths = new(StringComparer.OrdinalIgnoreCase);

    public SoundFiles(params IEnumerable<string> folders)
    {
        foreach (var folder in folders)
        {
            AddFolder(folder);
        }
    }

    public void AddFolder(string folder)
    {
        if (!Directory.Exists(folder))
        {
            return;
        }
        foreach (var path in Directory.EnumerateFiles(folder, "*", SearchOption.AllDirectories).Order(StringComparer.Ordinal))
        {
            var name = Path.GetFileName(path);
            if (!_paths.TryGetValue(name, out var paths))
            {
                _paths.Add(name, paths = []);
            }
            if (!paths.Contains(path))
            {
                paths.Add(path);
            }
        }
    }

    public string? FindBank(string bank) => Find(bank + BankEnding);

    /// <summary>The path of a file by its name alone; one in the given folder goes before others of that name.</summary>
    public string? Find(string file, string? folder = null)
    {
        var name = file[(file.LastIndexOfAny(['/', '\\']) + 1)..];
        if (!_paths.TryGetValue(name, out var paths))
        {
            return null;
        }
        return paths.Find(path => Path.GetDirectoryName(path) == folder) ?? paths[0];
    }
}
