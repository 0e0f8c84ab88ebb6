using R3;

namespace Gpf.FileAccess;

/// <summary>Loads, saves and deletes whole text files in the background. Each stream gives one response; nothing happens before it is subscribed.</summary>
public class FileAccessRequestHandler : RequestHandlerBase<FileAccessRequestHandler>
{
    /// <param name="filePath">The plain file.</param>
    /// <param name="compressFilePath">The compressed file in which the data lives instead; empty for none.</param>
    public Observable<LoadRequest.Response> LoadRequest(string filePath, string compressFilePath = "") => Observable.Defer(() =>
        asyncRequestHandler.Enqueue(new LoadRequest { Parameters = { FilePath = filePath, CompressFilePath = compressFilePath } }));

    public Observable<SaveRequest.Response> SaveRequest(string filePath, string dataString, string compressFilePath = "") => Observable.Defer(() =>
        asyncRequestHandler.Enqueue(new SaveRequest { Parameters = { FilePath = filePath, DataString = dataString, CompressFilePath = compressFilePath } }));

    public Observable<DeleteRequest.Response> DeleteRequest(string filePath) => Observable.Defer(() =>
        asyncRequestHandler.Enqueue(new DeleteRequest { Parameters = { FilePath = filePath } }));

    protected override void OnDestroy()
    {
        base.OnDestroy();

        // What still waits to be saved joins the data folder's queue, which is emptied before the program ends.
        asyncRequestHandler.MaxConcurrentRequestsNum = 0;
        asyncRequestHandler.HandleWaitingRequests();
    }
}
