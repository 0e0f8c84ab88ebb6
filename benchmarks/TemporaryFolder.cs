/*
 * Makes a fresh temporary folder and deletes it, contents included, on Dispose.
 */
namespace Tempolane.Benchmarks;

internal sealed class TemporaryFolder : IDisposable
{
    public string Path { get; } = Directory.CreateTempSubdirectory("tempolane-").FullName;

    public void Dispose() => Directory.Delete(Path, recursive: true);
}
