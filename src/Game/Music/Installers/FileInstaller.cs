namespace Vay;

/// <summary>Copies files from a folder of the device.</summary>
public sealed class FileInstaller : FileInstallerBase
{
    protected override async Task CopyAsync(string url, Stream destination, Action<float> progress, CancellationToken cancel)
    {
        await using var file = File.OpenRead(url);
        await file.CopyToAsync(destination, cancel);
        progress(1);
    }
}
