using System.Net;
using Tempolane.Engine;

namespace Vay;

/// <summary>Downloads files and refuses those whose checksum is another one than the catalogue's.</summary>
public sealed class FileInstallerWithHttps : FileInstallerBase
{
    protected override async Task CopyAsync(string url, Stream destination, Action<float> progress, CancellationToken cancel)
    {
        try
        {
            await WebFile.Copy(url, destination, WebLimits.LargestSound, progress, cancel);
        }
        catch (HttpRequestException failure)
        {
            throw new FileInstallException($"{failure.HttpRequestError}: {failure.Message}", failure.StatusCode);
        }
    }

    protected override void Verify(string path, uint expectedCrc)
    {
        var crc = Crc32.Of(path);
        if (crc != expectedCrc)
        {
            throw new FileInstallException($"The file's CRC is {crc:x8}, recorded is {expectedCrc:x8}", null);
        }
    }
}

/// <summary>A file that could not be installed, with the server's answer when there was one.</summary>
public sealed class FileInstallException(string message, HttpStatusCode? status) : Exception(message)
{
    public HttpStatusCode? Status { get; } = status;
}
