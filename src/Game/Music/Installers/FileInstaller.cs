namespace Vay;

/// <summary>Copies files from a folder of the device.</summary>
public sealed class FileInstaller : FileInstallerBase
{
    protected override Task<(Stream Content, long Size)> OpenAsync(string url, CancellationToken cancel)
    {
        var file = File.OpenRead(url);
        return Task.FromResult(((Stream)file, file.Length));
    }
}
