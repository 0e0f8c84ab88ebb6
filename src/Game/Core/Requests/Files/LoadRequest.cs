using System.IO.Compression;
using System.Text;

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
        var source = isCompressed ? Parameters.CompressFilePath : filePath;
        if (!File.Exists(source))
        {
            response.State = ResponseState.FileNotFound;
            return response;
        }

        if (isCompressed)
        {
            await using var file = File.OpenRead(source);
            await using var unpacked = new GZipStream(file, CompressionMode.Decompress);
            using var reader = new StreamReader(unpacked, Encoding.UTF8);
            response.DataString = await reader.ReadToEndAsync(CancellationToken.None);

            // The compressed file is the only copy.
            File.Delete(filePath);
        }
        else
        {
            response.DataString = await File.ReadAllTextAsync(source, Encoding.UTF8, CancellationToken.None);
        }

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
