using Tempolane.Engine;
using Vay;

namespace Tempolane.Tests;

public static class GameFiles
{
    private const string OneOfThem = "DataKeys.json";

    static GameFiles() => ChartFiles.Register();

    /// <summary>Everything that the game ships with. The index outlives a test, so most find it made.</summary>
    public static void Add()
    {
        if (Assets.FindFile(OneOfThem) is null)
        {
            Assets.AddFolder(AssetFolder.Find());
        }
    }
}
