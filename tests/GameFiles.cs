using Tempolane.Engine;

namespace Tempolane.Tests;

public static class GameFiles
{
    private const string OneOfThem = "DataKeys.json";

    /// <summary>Indexes all shipped assets. The index outlives a test, so this is usually free.</summary>
    public static void Add()
    {
        if (Assets.FindFile(OneOfThem) is null)
        {
            Assets.AddFolder(AssetFolder.Find());
        }
    }
}
