using System.Security.Cryptography;
using System.Text;
using Gpf.Net;
using Tempolane.Engine;

namespace Vay;

/// <summary>
/// Files from the web, downloaded once and then read from the player's own folder. A file appears under its name only when
/// it is complete, and whoever waits for a running download hears how it really ended.
/// </summary>
public static partial class WebFileCache
{
    /// <summary>Age after which a file is fetched anew.</summary>
    public const double LifeSpanHours = 2160;

    public enum FileType { Unspecified, Image, Video }

    public static string GetFileNameWithoutExtensionFromUrl(string url)
    {
        var name = url[(url.LastIndexOf('/') + 1)..];
        var end = name.LastIndexOf('.');
        return end < 0 ? name : name[..end];
    }

    /// <summary>The place of a file in its type's folder. A name is a bare name: whatever could lead elsewhere is left out.</summary>
    public static string GetCacheFilePathFromFileName(string fileName, FileType fileType) =>
        Path.Combine(GetCacheFolder(fileType), string.Concat(fileName.Select(letter => char.IsLetterOrDigit(letter) || letter is '_' or '-' ? letter : '_')) + GetCacheFileExtension(fileType));

    /// <summary>The place of an address. Two addresses that end alike keep files of their own.</summary>
    public static string GetCacheFilePathFromUrl(string url, FileType fileType)
    {
        const int longestName = 60;
        var name = GetFileNameWithoutExtensionFromUrl(url);
        var mark = Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(url)).AsSpan(0, 6));
        return GetCacheFilePathFromFileName($"{name[..Math.Min(name.Length, longestName)]}_{mark}", fileType);
    }

    public static bool IsCacheExists(string url, FileType fileType) => File.Exists(GetCacheFilePathFromUrl(url, fileType));

    /// <summary>Bytes that a download would take; 0 when nobody says.</summary>
    public static async Task<ulong> GetFileSizeAsync(string url, CancellationToken cancellationToken = default)
    {
        try
        {
            using var request = new HttpRequestMessage(HttpMethod.Head, WebFile.ToAddress(url));
            using var silence = CancellationTokenSource.CreateLinkedTokenSource(cancellationToken);
            silence.CancelAfter(WebLimits.Silence);
            using var answer = await WebClient.Shared.SendAsync(request, silence.Token);
            return answer.IsSuccessStatusCode ? (ulong)(answer.Content.Headers.ContentLength ?? 0) : 0;
        }
        catch (Exception)
        {
            return 0;
        }
    }

    /// <summary>Makes sure that a file is there. A download that fails is an answer, not an error.</summary>
    public static async Task<(bool Success, string LocalPath)> CacheFileAsync(string url, FileType fileType, CancellationToken cancellationToken = default)
    {
        var path = GetCacheFilePathFromUrl(url, fileType);
        try
        {
            await FileTransfers.Fetch(path, url, replaces: false, (part, report, end) => Download(url, part, fileType, report, end), static _ => { }, cancellationToken);
            return (true, path);
        }
        catch (Exception failure) when (failure is HttpRequestException or IOException or UnauthorizedAccessException or InvalidDataException or OperationCanceledException)
        {
            if (!cancellationToken.IsCancellationRequested)
            {
                Log.Warning($"A file from the web did not come: {failure.Message}");
            }

            return (false, path);
        }
    }

    /// <summary>The whole picture, or none when the file is missing or holds no picture. It belongs to the caller.</summary>
    public static async Task<Sprite?> LoadCachedSpriteAsync(string localPath, CancellationToken cancellationToken = default)
    {
        try
        {
            var bytes = await File.ReadAllBytesAsync(localPath, cancellationToken);
            var picture = await Task.Run(() => Sprite.Decode(Path.GetFileNameWithoutExtension(localPath), bytes), cancellationToken);
            if (picture == null)
            {
                Log.Warning($"{localPath} holds no whole picture, or too large a one");
                File.Delete(localPath);
            }

            return picture;
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException or OperationCanceledException)
        {
            return null;
        }
    }

    /// <summary>A picture from the web that is not kept; none when it does not come.</summary>
    public static async Task<Sprite?> FetchSpriteAsync(string url, CancellationToken cancellationToken = default)
    {
        try
        {
            using var content = new MemoryStream();
            await Transfers.Run(token => WebFile.Copy(url, content, WebLimits.LargestPicture, static _ => { }, token), cancellationToken);
            var bytes = content.ToArray();
            return await Task.Run(() => Sprite.Decode(GetFileNameWithoutExtensionFromUrl(url), bytes), cancellationToken);
        }
        catch (Exception failure) when (failure is HttpRequestException or IOException or InvalidDataException or OperationCanceledException)
        {
            return null;
        }
    }

    private static async Task Download(string url, string path, FileType fileType, Action<float> progress, CancellationToken cancellationToken)
    {
        await using var file = File.Create(path);
        await WebFile.Copy(url, file, fileType == FileType.Video ? WebLimits.LargestFilm : WebLimits.LargestPicture, progress, cancellationToken);
    }
}
