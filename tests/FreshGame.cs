using Tempolane.Engine;

namespace Tempolane.Tests;

public static class FreshGame
{
    /// <summary>The data folder of tests that don't care what is saved; each process has its own.</summary>
    public static string Folder { get; } = Path.Combine(Path.GetTempPath(), $"tempolane-{Guid.NewGuid():N}");

    /// <summary>Resets everything in memory, like a restart of the program. Pending saves are written first.</summary>
    public static void Start()
    {
        Loop.Reset();
        Statics.Reset();
        DataFolder.Flush();
        Chance.Seed(TestOrder.Seed);
        DataFolder.Path = Folder;
    }

    internal static void DeleteFolder()
    {
        DataFolder.Flush();
        if (Directory.Exists(Folder))
        {
            Directory.Delete(Folder, recursive: true);
        }
    }
}
