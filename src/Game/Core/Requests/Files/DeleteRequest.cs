/*
 * Deletes one file through DataFolder and turns its yes or no into Succeeded or FileNotFound;
 * Failed comes from the base class when the work throws.
 */
using Tempolane.Engine;

namespace Gpf.FileAccess;

/// <summary>Deletes the plain file; a compressed one beside it stays.</summary>
public class DeleteRequest : FileAccessRequestBase<DeleteRequest.Param, DeleteRequest.Response>
{
    public enum ResponseState { None, Succeeded, FileNotFound, Failed }

    protected override async Task<Response?> AccessFile(string filePath, CancellationToken token)
    {
        if (token.IsCancellationRequested)
        {
            return null;
        }

        // The deletion does not get the token, so a cancellation during it discards the response
        // but does not bring the file back.
        var isDeleted = await DataFolder.Delete(filePath);
        return token.IsCancellationRequested ? null : new Response { State = isDeleted ? ResponseState.Succeeded : ResponseState.FileNotFound };
    }

    public class Param : FileAccessParamBase;

    public class Response : FileAccessResponseBase
    {
        public ResponseState State { get; set; }

        internal override void Fail() => State = ResponseState.Failed;
    }
}
