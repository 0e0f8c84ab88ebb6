using System.Text;
using Tempolane.Engine;

namespace Gpf.FileAccess;

public class SaveRequest : FileAccessRequestBase<SaveRequest.Param, SaveRequest.Response>
{
    public enum ResponseState { None, Succeeded, Failed }

    protected override async Task<Response?> AccessFile(string filePath, CancellationToken token)
    {
        if (token.IsCancellationRequested)
        {
            return null;
        }

        var text = Parameters.DataString;
        if (string.IsNullOrEmpty(Parameters.CompressFilePath))
        {
            await DataFolder.Write(filePath, () => Encoding.UTF8.GetBytes(text));
        }
        else
        {
            // The compressed file is the only copy. Both are asked for at once, so that the end of the program finds them waiting.
            await Task.WhenAll(DataFolder.Write(Parameters.CompressFilePath, () => Gzip.Pack(Encoding.UTF8.GetBytes(text))), DataFolder.Delete(filePath));
        }

        return token.IsCancellationRequested ? null : new Response { State = ResponseState.Succeeded };
    }

    public class Param : FileAccessParamBase
    {
        /// <summary>The whole content.</summary>
        public string DataString { get; set; } = "";

        /// <summary>The compressed file that takes the data instead; empty for none.</summary>
        public string CompressFilePath { get; set; } = "";
    }

    public class Response : FileAccessResponseBase
    {
        public ResponseState State { get; set; }

        internal override void Fail() => State = ResponseState.Failed;
    }
}
