using Tempolane.Engine;

namespace Tempolane.Tests;

public static class FreshGame
{
    /// <summary>For what is saved by a test that does not care about it.</summary>
    public static string Folder { get; } = Path.Combine(AppContext.BaseDirectory, "data");

    /// <summary>Ends everything that is in memory, as the end of the program does. What was saved is on disk then.</summary>
    public static void Start()
    {
        Loop.Reset();
        Statics.Reset();
        DataFolder.Path = Folder;
    }
}
