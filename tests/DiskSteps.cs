using Tempolane.Engine;

namespace Tempolane.Tests;

/// <summary>Keeps what the disk would hold if the game were killed after each step of its writing, from now until the check.</summary>
internal sealed class DiskSteps : IDisposable
{
    private readonly Action<string> _settle = DataFolder.Settle;
    private readonly List<Dictionary<string, byte[]>> _steps = [];

    public DiskSteps()
    {
        DataFolder.Flush();
        Keep();
        DataFolder.Settle = _ => Keep();
    }

    public void Dispose() => DataFolder.Settle = _settle;

    /// <summary>Begins the next start from each step. It must find all files as they were before the first, or all as they are after the last.</summary>
    /// <param name="files">How many have changed meanwhile.</param>
    public void AssertWhole(int files)
    {
        Assert.True(DataFolder.Flush());
        Dispose();
        var (before, after) = (_steps[0], ReadAll());
        var changes = after.Keys.Union(before.Keys).Where(name => !IsSame(before, after, name)).ToList();
        Assert.Equal(files, changes.Count);
        var isNew = _steps.ConvertAll(step =>
        {
            Restore(step);
            DataFolder.FinishSaves();
            var found = ReadAll();
            var changed = changes.ToLookup(name => IsSame(found, after, name));
            Assert.True(!changed[true].Any() || !changed[false].Any(), $"New: {string.Join(' ', changed[true])}. Old: {string.Join(' ', changed[false])}");
            return changed[true].Any();
        });

        // The first file was replaced, and the next ones were still to come.
        Assert.True(isNew.Count(static step => step) > changes.Count(after.ContainsKey));
        Assert.Equal(isNew.Order(), isNew);
    }

    /// <summary>The player's files, with whatever the writing leaves beside them. Backups are no part of an act.</summary>
    private static Dictionary<string, byte[]> ReadAll() => Directory.GetFiles(DataFolder.Path, "*", SearchOption.AllDirectories)
        .Where(static path => path.Contains("journal", StringComparison.Ordinal) || Path.GetFileName(Path.GetDirectoryName(path)) == "SavedServerData" || path.Contains("LocalPlayerData", StringComparison.Ordinal))
        .ToDictionary(static path => path, File.ReadAllBytes);

    private static void Restore(Dictionary<string, byte[]> step)
    {
        Array.ForEach([.. ReadAll().Keys], File.Delete);
        foreach (var (path, content) in step)
        {
            File.WriteAllBytes(path, content);
        }
    }

    private static bool IsSame(Dictionary<string, byte[]> one, Dictionary<string, byte[]> other, string name) =>
        one.GetValueOrDefault(name, []).SequenceEqual(other.GetValueOrDefault(name, []));

    private void Keep()
    {
        lock (_steps)
        {
            while (true)
            {
                try
                {
                    _steps.Add(ReadAll());
                    return;
                }
                catch (FileNotFoundException)
                {
                    // Another file got its name meanwhile.
                }
            }
        }
    }
}
