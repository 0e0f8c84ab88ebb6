using System.IO.Compression;
using System.Net;
using System.Net.Http.Headers;
using System.Security.Cryptography;

namespace Tempolane.Engine;

/// <summary>Downloads, verifies and unpacks one archive. An interrupted transfer is resumed.</summary>
internal sealed class ContentDownload(ContentPackage package, string address, string folder)
{
    private const int Tries = 3;
    private const string PartEnding = ".part";
    private const string UnpackedEnding = ".new";

    private static readonly HttpClient Client = new() { Timeout = Timeout.InfiniteTimeSpan };

    private readonly string _part = PartOf(folder);
    private readonly string _unpacked = folder + UnpackedEnding;

    /// <summary>To be run as a transfer.</summary>
    /// <param name="progress">Hears which share of the archive has come.</param>
    public async Task Run(Action<float> progress, CancellationToken token)
    {
        for (var left = Tries; ; left--)
        {
            try
            {
                await Fetch(progress, token);
                break;
            }
            catch (Exception failure) when (left > 1 && !token.IsCancellationRequested && failure is HttpRequestException or HttpIOException or OperationCanceledException)
            {
                Log.Info($"{package.Key}: the transfer broke off and goes on: {failure.Message}");
            }
            catch (OperationCanceledException silence) when (!token.IsCancellationRequested)
            {
                throw new IOException($"{package.Key}: the host does not answer", silence);
            }
        }

        Check();
        await Unpack(token);
    }

    /// <summary>Whether a transfer or what it unpacks lies at this place.</summary>
    public static bool IsUnfinished(string place) => place.EndsWith(PartEnding, StringComparison.Ordinal) || place.EndsWith(UnpackedEnding, StringComparison.Ordinal);

    /// <summary>Forgets an interrupted transfer.</summary>
    public static void DeletePart(string folder)
    {
        if (File.Exists(PartOf(folder)))
        {
            File.Delete(PartOf(folder));
        }
    }

    private static string PartOf(string folder) => folder + PartEnding;

    private async Task Fetch(Action<float> progress, CancellationToken token)
    {
        await using var file = new FileStream(_part, FileMode.OpenOrCreate, FileAccess.Write, FileShare.None);
        if (file.Length > package.Size)
        {
            file.SetLength(0);
        }

        file.Seek(0, SeekOrigin.End);
        progress((float)file.Length / package.Size);
        if (file.Length == package.Size && package.Size > 0)
        {
            return;
        }

        using var silence = CancellationTokenSource.CreateLinkedTokenSource(token);
        silence.CancelAfter(WebLimits.Silence);
        using var request = new HttpRequestMessage(HttpMethod.Get, WebAddress());
        request.Headers.Range = file.Length > 0 ? new RangeHeaderValue(file.Length, null) : null;
        using var answer = await Client.SendAsync(request, HttpCompletionOption.ResponseHeadersRead, silence.Token);
        answer.EnsureSuccessStatusCode();
        if (answer.StatusCode != HttpStatusCode.PartialContent)
        {
            file.SetLength(0);
        }

        await using var body = await answer.Content.ReadAsStreamAsync(silence.Token);
        var buffer = new byte[1 << 16];
        while (await body.ReadAsync(buffer, silence.Token) is > 0 and var count)
        {
            await file.WriteAsync(buffer.AsMemory(0, count), token);
            if (file.Length > package.Size)
            {
                break;
            }

            progress((float)file.Length / package.Size);
            silence.CancelAfter(WebLimits.Silence);
        }
    }

    private Uri WebAddress() => Uri.TryCreate(address, UriKind.Absolute, out var uri) && (uri.Scheme == Uri.UriSchemeHttps || uri.Scheme == Uri.UriSchemeHttp)
        ? uri
        : throw new InvalidDataException($"{package.Key} has no web address");

    private void Check()
    {
        bool isRight;
        using (var file = File.OpenRead(_part))
        {
            isRight = file.Length == package.Size && Convert.ToHexString(SHA256.HashData(file)).Equals(package.Hash, StringComparison.OrdinalIgnoreCase);
        }

        if (!isRight)
        {
            File.Delete(_part);
            throw new InvalidDataException($"{package.Key} came damaged");
        }
    }

    private async Task Unpack(CancellationToken token)
    {
        DeleteUnpacked();
        try
        {
            await ZipFile.ExtractToDirectoryAsync(_part, _unpacked, token);
            DataFolder.PutFolderInPlace(_unpacked, folder);
        }
        catch
        {
            // On a full disk the player's progress needs the room.
            DeleteUnpacked();
            throw;
        }

        File.Delete(_part);
    }

    private void DeleteUnpacked()
    {
        if (Directory.Exists(_unpacked))
        {
            Directory.Delete(_unpacked, recursive: true);
        }
    }
}
