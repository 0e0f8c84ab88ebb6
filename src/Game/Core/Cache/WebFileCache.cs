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

    private static readonly Dictionary<string, Task<bool>> _savingFiles = [];

    static WebFileCache() => Statics.OnReset(_savingFiles.Clear);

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
            using var request = new HttpRequestMessage(HttpMethod.Head, WebUrlHelper.ToWebAddress(url));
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
        while (!File.Exists(path))
        {
            if (!_savingFiles.TryGetValue(path, out var running))
            {
                return (await Save(url, path, cancellationToken), path);
            }

            if (await WaitFor(running, cancellationToken) is { } outcome)
            {
                return (outcome, path);
            }
        }

        return (true, path);
    }

    /// <summary>The whole picture, or none when the file is missing or holds no picture. It belongs to the caller.</summary>
    public static async Task<Sprite?> LoadCachedSpriteAsync(string localPath, CancellationToken cancellationToken = default)
    {
        if (_savingFiles.TryGetValue(localPath, out var running))
        {
            await WaitFor(running, cancellationToken);
        }

        try
        {
            var bytes = await File.ReadAllBytesAsync(localPath, cancellationToken);
            return await Task.Run(() => Sprite.Decode(Path.GetFileNameWithoutExtension(localPath), bytes), cancellationToken);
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
            await Transfer(url, content, cancellationToken);
            var bytes = content.ToArray();
            return await Task.Run(() => Sprite.Decode(GetFileNameWithoutExtensionFromUrl(url), bytes), cancellationToken);
        }
        catch (Exception failure) when (failure is HttpRequestException or IOException or FormatException or OperationCanceledException)
        {
            return null;
        }
    }

    private static async Task<bool> Save(string url, string path, CancellationToken cancellationToken)
    {
        var download = Download(url, path, cancellationToken);
        _savingFiles[path] = download;
        try
        {
            return await download;
        }
        catch (OperationCanceledException)
        {
            return false;
        }
        finally
        {
            _savingFiles.Remove(path);
        }
    }

    // None when the one who began the download gave it up: somebody else may begin again.
    private static async Task<bool?> WaitFor(Task<bool> running, CancellationToken cancellationToken)
    {
        await Wait.Until(() => running.IsCompleted, cancellationToken);
        return running.IsCompletedSuccessfully ? running.Result : null;
    }

    private static async Task<bool> Download(string url, string path, CancellationToken cancellationToken)
    {
        var part = path + ".part";
        try
        {
            Directory.CreateDirectory(Path.GetDirectoryName(path)!);
            await using (var file = File.Create(part))
            {
                await Transfer(url, file, cancellationToken);
            }

            File.Move(part, path, overwrite: true);
            return true;
        }
        catch (Exception failure) when (failure is HttpRequestException or IOException or UnauthorizedAccessException or FormatException)
        {
            Log.Warning($"A file from the web did not come: {failure.Message}");
            return false;
        }
        finally
        {
            if (File.Exists(part))
            {
                File.Delete(part);
            }
        }
    }
}
