using R3;
using Tempolane.Engine;

namespace Vay;

/// <summary>Brings files from an address into a folder, one at a time.</summary>
public abstract class FileInstallerBase : IDisposable
{
    private const int BlockBytes = 1 << 16;

    /// <summary>Where the files come from.</summary>
    public string SourceUrl { get; set; } = "";

    public string DirectoryPath { get; set; } = "";

    /// <summary>The CRC-32 that the next file must have.</summary>
    public uint VerifiedCrcValue { get; set; }

    public string GetURL(string fileName)
    {
        if (SourceUrl.Length == 0)
        {
            throw new InvalidOperationException("Source URL is not exist");
        }
        return SourceUrl.EndsWith('/') ? SourceUrl + fileName : SourceUrl + "/" + fileName;
    }

    /// <summary>Names come from a downloaded list: only one that stays inside the folder has a path.</summary>
    public string GetFilePath(string fileName)
    {
        if (DirectoryPath.Length == 0)
        {
            throw new InvalidOperationException("Directory Path is not exist");
        }
        return InstallFolder.TryGetPath(DirectoryPath, fileName) ?? throw new InvalidOperationException($"\"{fileName}\" is no file of the install folder");
    }

    /// <summary>Tells the progress from 0 to 1 once a frame. Completes when the file is in place, or fails. Installers that fetch the same file share one transfer.</summary>
    public virtual Observable<float> Install(string fileName) => Observable.Create<float>(async (observer, cancel) =>
    {
        try
        {
            var (url, crc, share) = (GetURL(fileName), VerifiedCrcValue, 0f);
            var running = FileTransfers.Fetch(GetFilePath(fileName), $"{url} {crc:x8}", (path, report, token) => TransferAsync(url, path, crc, report, token), done => share = done, cancel);
            while (!running.IsCompleted)
            {
                observer.OnNext(share);
                await Wait.Frame(cancel);
            }
            await running;
            observer.OnNext(1);
            observer.OnCompleted();
        }
        catch (Exception failure)
        {
            observer.OnCompleted(Result.Failure(failure));
        }
    });

    public virtual void Dispose() => GC.SuppressFinalize(this);

    /// <summary>Opens the source and tells its size, 0 when unknown.</summary>
    protected abstract Task<(Stream Content, long Size)> OpenAsync(string url, CancellationToken cancel);

    /// <summary>Looks at the received file; an exception refuses it.</summary>
    protected virtual void Verify(string path, uint expectedCrc)
    {
    }

    private async Task TransferAsync(string url, string path, uint crc, Action<float> report, CancellationToken cancel)
    {
        var (content, size) = await OpenAsync(url, cancel);
        await using (content)
        await using (var file = File.Create(path))
        {
            await CopyAsync(content, file, received => report(size == 0 ? 0 : (float)((double)received / size)), cancel);
        }
        Verify(path, crc);
    }

    private static async Task CopyAsync(Stream from, Stream to, Action<long> report, CancellationToken cancel)
    {
        var block = new byte[BlockBytes];
        while (true)
        {
            using var silence = CancellationTokenSource.CreateLinkedTokenSource(cancel);
            silence.CancelAfter(InstallFolder.LongestSilence);
            int count;
            try
            {
                count = await from.ReadAsync(block, silence.Token);
            }
            catch (OperationCanceledException) when (!cancel.IsCancellationRequested)
            {
                throw new TimeoutException("The transfer has come to a stop");
            }
            if (count == 0)
            {
                return;
            }
            await to.WriteAsync(block.AsMemory(0, count), cancel);
            report(to.Length);
        }
    }
}
