using System.Net;

namespace Vay;

/// <summary>Downloads files and refuses those whose checksum is another one than the catalogue's.</summary>
public sealed class FileInstallerWithHttps : FileInstallerBase
{
    private static readonly HttpClient Client = new() { Timeout = InstallFolder.LongestSilence };

    protected override async Task<(Stream Content, long Size)> OpenAsync(string url, CancellationToken cancel)
    {
        if (!Uri.TryCreate(url, UriKind.Absolute, out var address) || (address.Scheme != Uri.UriSchemeHttps && address.Scheme != Uri.UriSchemeHttp))
        {
            throw new FileInstallException($"\"{url}\" is no web address", null);
        }
        try
        {
            var response = await Client.GetAsync(address, HttpCompletionOption.ResponseHeadersRead, cancel);
            if (!response.IsSuccessStatusCode)
            {
                response.Dispose();
                throw new FileInstallException($"The server answered {(int)response.StatusCode}", response.StatusCode);
            }
            return (await response.Content.ReadAsStreamAsync(cancel), response.Content.Headers.ContentLength ?? 0);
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
