using Tempolane.Engine;

namespace Gpf.FileAccess;

public class DeleteRequest : FileAccessRequestBase<DeleteRequest.Param, DeleteRequest.Response>
{
    private const string CompressedEnding = ".gz";

    public enum ResponseState { None, Succeeded, FileNotFound, Failed }

    protected override async Task<Response?> AccessFile(string filePath, CancellationToken token)
    {
        if (token.IsCancellationRequested)
        {
            return null;
        }

        // Data that lives in its compressed form has to go as well.
        var deleted = await Task.WhenAll(DataFolder.Delete(filePath), DataFolder.Delete(filePath + CompressedEnding));
        return token.IsCancellationRequested ? null : new Response { State = deleted.Contains(true) ? ResponseState.Succeeded : ResponseState.FileNotFound };
    }

    public class Param : FileAccessParamBase;

    public class Response : FileAccessResponseBase
    {
        public ResponseState State { get; set; }

        internal override void Fail() => State = ResponseState.Failed;
    }
}
