using System.IO.Compression;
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

        var content = Encoding.UTF8.GetBytes(Parameters.DataString);
        if (string.IsNullOrEmpty(Parameters.CompressFilePath))
        {
            await Replace(filePath, content);
        }
        else
        {
            await Replace(Parameters.CompressFilePath, Compress(content));

            // The compressed file is the only copy.
            File.Delete(filePath);
        }

        return token.IsCancellationRequested ? null : new Response { State = ResponseState.Succeeded };
    }

    private static Task Replace(string path, byte[] content)
    {
        if (File.Exists(path) && File.GetAttributes(path) is var attributes && attributes.HasFlag(FileAttributes.ReadOnly))
        {
            File.SetAttributes(path, attributes & ~FileAttributes.ReadOnly);
        }

        return DataFolder.Write(path, content);
    }

    private static byte[] Compress(byte[] content)
    {
        using var packed = new MemoryStream();
        using (var packer = new GZipStream(packed, CompressionLevel.Optimal))
        {
            packer.Write(content);
        }

        return packed.ToArray();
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
