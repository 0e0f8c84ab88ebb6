using R3;
using Tempolane.Engine;

namespace Vay;

/// <summary>Downloads of content by labels.</summary>
public sealed partial class ResourceManager
{
    // What is not yet finished must not read as finished.
    private const float NearlyDone = 0.999f;

    /// <summary>With so many transfers in a row that broke off, the line is gone.</summary>
    private const int MostBreaks = 3;

    /// <summary>One value: the bytes that the labels still have to download.</summary>
    public static Observable<long> RequestGetDownloadSize(IReadOnlyList<string>? labels) => labels == null ? Observable.Empty<long>() : Observable.FromAsync(async token =>
    {
        await Wait.Frame(token);
        return Content.SizeToDownload(labels);
    });

    public static Observable<long> RequestGetDownloadSize(string label) => RequestGetDownloadSize([label]);

    public static Observable<long> RequestTestAllDownloadSize(IReadOnlyList<string>? labels) => RequestGetDownloadSize(labels);

    /// <summary>The size of all content; nothing is asked for while the game is offline.</summary>
    public static Observable<long> RequestGetDownloadSizeAll() =>
        DebugSettingsAsset.UseAsset.Offline ? Observable.Return(0L) : RequestGetDownloadSize([.. Content.Keys]);

    public static Observable<long> RequestTestGetDownloadSizeAll() => RequestGetDownloadSizeAll();

    /// <summary>
    /// Starts to download and gives how far it has come, below 1, at every interval. The stream completes when all is there
    /// and fails when something could not be had, after all the others have come: a later call goes on where this one stopped.
    /// </summary>
    public static Observable<float> RequestDownloadAssetsStart(IReadOnlyList<string>? labels, TimeSpan progressInterval)
    {
        if (labels == null)
        {
            return Observable.Empty<float>();
        }

        var fraction = 0f;
        var download = RequestDownloadAssets(labels, done => fraction = Math.Max(fraction, done));
        download.Forget("Downloading content");
        return Observable.Create<float>(async (observer, token) =>
        {
            while (true)
            {
                await Wait.Seconds(progressInterval.TotalSeconds, token);
                if (download.IsCompleted)
                {
                    break;
                }

                observer.OnNext(fraction);
            }

            observer.OnCompleted(download.IsCompletedSuccessfully ? Result.Success : Result.Failure(download.Exception?.InnerException ?? new IOException("The download was cancelled")));
        });
    }

    public static Observable<float> RequestDownloadAssetsStart(string label, TimeSpan progressInterval) => RequestDownloadAssetsStart([label], progressInterval);

    public static Observable<float> RequestDownloadAllAssetsStart(TimeSpan progressInterval) => RequestDownloadAssetsStart([.. Content.Keys], progressInterval);

    /// <summary>Forgets what has come so far of packages that are not complete, so that they are fetched from their start.</summary>
    public static Task StandbyDownloadAssets(IReadOnlyList<string> labels)
    {
        Content.ClearUnfinished(labels);
        return Task.CompletedTask;
    }

    public static void ClearDownloadCache()
    {
        Content.Clear(Instance.Alive()?._cacheClearTargets ?? []);
        Content.ClearAll();
    }

    /// <summary>Downloads in silence what will soon be needed. Whoever needs it then waits for the rest, or tries again.</summary>
    public static async Task FetchAheadAsync(IReadOnlyList<string> labels)
    {
        try
        {
            await RequestDownloadAssets(labels, static _ => { });
        }
        catch (Exception failure) when (failure is IOException or InvalidDataException or HttpRequestException)
        {
            Log.Warning($"Content could not be fetched ahead: {failure.Message}");
        }
    }

    /// <summary>No package holds up the others: a transfer that broke off goes on after them, and one that the host refuses or sends damaged fails at the end.</summary>
    private static async Task RequestDownloadAssets(IReadOnlyList<string> labels, Action<float> progress)
    {
        await Wait.Frame();
        var missing = new Queue<ContentPackage>(Content.Find(labels).Where(package => !Content.IsHere(package)));
        var total = missing.Sum(package => package.Size);
        var (done, breaks, refusal) = (0d, 0, (Exception?)null);
        while (missing.TryDequeue(out var package))
        {
            try
            {
                await Content.Download(package, share => progress(Math.Min((float)((done + share * package.Size) / total), NearlyDone)));
                done += package.Size;
                breaks = 0;
            }
            catch (Exception failure) when (failure is InvalidDataException or HttpRequestException { StatusCode: not null })
            {
                Log.Warning($"{package.Key} cannot be had: {failure.Message}");
                refusal = failure;
            }
            catch (Exception failure) when (failure is IOException or HttpRequestException)
            {
                if (++breaks == MostBreaks)
                {
                    throw;
                }

                Log.Info($"{package.Key}: the transfer broke off and goes on later: {failure.Message}");
                missing.Enqueue(package);
            }
        }

        if (refusal != null)
        {
            throw refusal;
        }
    }
}
