using Tempolane.Engine;

namespace Tempolane.Tests;

public static class FreshGame
{
    /// <summary>The data folder of tests that don't care what is saved.</summary>
    public static string Folder { get; } = Path.Combine(AppContext.BaseDirectory, "data");

    /// <summary>Resets everything in memory, like a restart of the program. Pending saves are written first.</summary>
    public static void Start()
    {
        Loop.Reset();
        Statics.Reset();
        DataFolder.Path = Folder;
    }
}
