using System.Collections.Concurrent;

namespace Tempolane.Engine;

/// <summary>
/// The one folder a user's data lies in. Files are written beside the old one and moved into place,
/// one write per path at a time, in the order in which they were asked for.
/// </summary>
public static class DataFolder
{
    private static readonly ConcurrentDictionary<string, Task> Writes = new();
    private static string? _path;

    /// <summary>The folder; settable before the first use, by "--data" or a test.</summary>
    public static string Path
    {
        get
        {
            _path ??= System.IO.Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.Create), "Tempolane");
            Directory.CreateDirectory(_path);
            return _path;
        }
        set => _path = System.IO.Path.GetFullPath(value);
    }

    /// <summary>Replaces the file at a full path as a whole: after a crash the old or the new one is there, never half of one.</summary>
    public static Task Write(string path, byte[] content)
    {
        path = System.IO.Path.GetFullPath(path);
        lock (Writes)
        {
            var before = Writes.GetValueOrDefault(path, Task.CompletedTask);
            var write = Task.Run(async () =>
            {
                await before.ContinueWith(static _ => { }, TaskScheduler.Default);
                Replace(path, content);
            });
            Writes[path] = write;
            write.ContinueWith(done => Writes.TryRemove(new KeyValuePair<string, Task>(path, write)), TaskScheduler.Default);
            return write;
        }
    }

    public static Task Write(string path, string text) => Write(path, System.Text.Encoding.UTF8.GetBytes(text));

    /// <summary>Waits until every write that was asked for has ended; called before the window closes.</summary>
    public static void Flush()
    {
        try
        {
            Task.WaitAll([.. Writes.Values]);
        }
        catch (AggregateException failure)
        {
            Log.Error("Data could not be written", failure);
        }
    }

    /// <summary>Sets a damaged file aside under another name, so that its kind can start from defaults and nothing is lost.</summary>
    public static void SetAside(string path)
    {
        if (File.Exists(path))
        {
            var aside = $"{path}.damaged-{DateTime.Now:yyyyMMdd-HHmmss}";
            File.Move(path, aside, overwrite: true);
            Log.Error($"{path} is damaged and was kept as {aside}");
        }
    }

    private static void Replace(string path, byte[] content)
    {
        Directory.CreateDirectory(System.IO.Path.GetDirectoryName(path)!);
        var beside = path + ".new";
        using (var file = new FileStream(beside, FileMode.Create, FileAccess.Write, FileShare.None))
        {
            file.Write(content);
            file.Flush(flushToDisk: true);
        }

        File.Move(beside, path, overwrite: true);
    }
}
