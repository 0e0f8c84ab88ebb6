/*
 * Loads each scene, template and plain data file of the asset folder in a test case of its own and
 * demands that nothing was logged as a warning or worse. The constructor adds the game's files and
 * starts the recorder before the load, and the ending of the file name decides which loader is
 * used.
 */
using Tempolane.Engine;
using Xunit;

namespace Tempolane.Tests.Engine;

/// <summary>Every scene, template and data file of the game must load with all that it names.</summary>
public sealed class AssetFileTests : IDisposable
{
    private readonly LogRecorder _log;

    public AssetFileTests()
    {
        Loop.Reset();
        GameFiles.Add();
        _log = new LogRecorder(LogLevel.Warning);
    }

    // The mix of the sounds has a reader of its own.
    public static TheoryData<string> Files() =>
    [
        .. Directory.EnumerateFiles(AssetFolder.Find(), "*.xml", SearchOption.AllDirectories)
            .Select(path => Path.GetFileName(path)).Where(name => name != "mix.xml").Order(StringComparer.Ordinal),
    ];

    [Theory(SkipTestWithoutData = true)]
    [MemberData(nameof(Files))]
    public void Loads_with_all_that_it_names(string file)
    {
        // "Home.scene.xml" gives the key "Home"; a plain data file is just the key and ".xml".
        var key = file[..file.IndexOf('.')];
        if (file.EndsWith(".scene.xml", StringComparison.Ordinal))
        {
            Assert.True(SceneLoader.Load(key) != null, string.Join("\n", _log.Lines));
        }
        else if (file.EndsWith(".template.xml", StringComparison.Ordinal))
        {
            Assert.True(Assets.Get<SceneTemplate>(key) != null, string.Join("\n", _log.Lines));
        }
        else if (file == key + ".xml")
        {
            Assert.NotNull(DataFile.Make(ParsedFile.Read(Assets.FindFile(file)!)));
        }

        // A load can succeed and still have warned.
        Assert.Empty(_log.Lines);
    }

    public void Dispose() => _log.Dispose();
}
