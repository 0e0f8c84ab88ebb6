using R3;
using Tempolane.Engine;

namespace Vay;

/// <summary>Brings files from an address into a folder, one at a time.</summary>
public abstract class FileInstallerBase : IDisposable
{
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
            var running = FileTransfers.Fetch(GetFilePath(fileName), $"{url} {crc:x8}", replaces: true, (path, report, token) => TransferAsync(url, path, crc, report, token), done => share = done, cancel);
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

    /// <summary>Copies the whole source and tells which share has come.</summary>
    protected abstract Task CopyAsync(string url, Stream destination, Action<float> progress, CancellationToken cancel);

    /// <summary>Looks at the received file; an exception refuses it.</summary>
    protected virtual void Verify(string path, uint expectedCrc)
    {
    }

    private async Task TransferAsync(string url, string path, uint crc, Action<float> report, CancellationToken cancel)
    {
        await using (var file = File.Create(path))
        {
            await CopyAsync(url, file, report, cancel);
        }
        Verify(path, crc);
    }
}
