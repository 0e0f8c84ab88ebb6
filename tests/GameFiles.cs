using System.Runtime.CompilerServices;
using Tempolane.Engine;
using Vay;

namespace Tempolane.Tests;

public static class GameFiles
{
    private const string OneOfThem = "DataKeys.json";

    /// <summary>Before any test, because some index the assets by themselves.</summary>
    [ModuleInitializer]
    internal static void RegisterReaders()
    {
        ChartFiles.Register();
        StoryFiles.Register();
    }

    /// <summary>Indexes all shipped assets. The index outlives a test, so this is usually free.</summary>
    public static void Add()
    {
        if (Assets.FindFile(OneOfThem) is null)
        {
            Assets.AddFolder(AssetFolder.Find());
        }
    }
}
