/*
 * Reads a whole file as UTF-8 text, from the compressed file if a path for one is given and from
 * the plain file otherwise. The base class runs AccessFile, publishes its response and turns
 * exceptions into Failed. A null result means cancelled, not missing.
 */
using System.Text;
using Tempolane.Engine;

namespace Gpf.FileAccess;

public class LoadRequest : FileAccessRequestBase<LoadRequest.Param, LoadRequest.Response>
{
    public enum ResponseState { None, Succeeded, FileNotFound, Failed }

    protected override async Task<Response?> AccessFile(string filePath, CancellationToken token)
    {
        if (token.IsCancellationRequested)
        {
            return null;
        }

        var response = new Response();
        var isCompressed = !string.IsNullOrEmpty(Parameters.CompressFilePath);
        // Null from the data folder means no file; an empty file gives empty content and goes on.
        if (await DataFolder.Read(isCompressed ? Parameters.CompressFilePath : filePath) is not { } content)
        {
            response.State = ResponseState.FileNotFound;
            return response;
        }

        // Reached only after the compressed file was read, so a missing one leaves the plain file
        // in place.
        if (isCompressed)
        {
            // The compressed file is the only copy.
            await DataFolder.Delete(filePath);
            // Unpacks on a worker thread and without the token: a cancellation lets it finish and
            // is noticed at the return.
            content = await Task.Run(() => Gzip.Unpack(content), CancellationToken.None);
        }

        response.DataString = Encoding.UTF8.GetString(content);
        response.State = ResponseState.Succeeded;
        return token.IsCancellationRequested ? null : response;
    }

    public class Param : FileAccessParamBase
    {
        /// <summary>The compressed file in which the data lives instead; empty for none.</summary>
        public string CompressFilePath { get; set; } = "";
    }

    public class Response : FileAccessResponseBase
    {
        public string DataString { get; set; } = "";

        public ResponseState State { get; set; }

        internal override void Fail() => State = ResponseState.Failed;
    }
}
