namespace Gpf.FileAccess;

public class DeleteRequest : FileAccessRequestBase<FileAccessParamBase, DeleteRequest.Response>
{
    private const string CompressedEnding = ".gz";

    public enum ResponseState { None, Succeeded, FileNotFound, Failed }

    protected override Task<Response?> AccessFile(string filePath, CancellationToken token)
    {
        if (token.IsCancellationRequested)
        {
            return Task.FromResult<Response?>(null);
        }

        var response = new Response { State = ResponseState.FileNotFound };

        // Data that lives in its compressed form has to go as well.
        foreach (var path in new[] { filePath, filePath + CompressedEnding })
        {
            if (File.Exists(path))
            {
                File.Delete(path);
                response.State = ResponseState.Succeeded;
            }
        }

        return Task.FromResult(token.IsCancellationRequested ? null : response);
    }

    public class Response : FileAccessResponseBase
    {
        public ResponseState State { get; set; }

        internal override void Fail() => State = ResponseState.Failed;
    }
}
