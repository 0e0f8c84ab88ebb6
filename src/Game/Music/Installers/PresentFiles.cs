/*
 * Maps the sound files lying directly in a folder to the lowercase hex MD5 of their content, read
 * anew at each call; a missing folder gives an empty map.
 */
using System.Security.Cryptography;

namespace Vay;

/// <summary>Finds the installed sound files and their digests.</summary>
internal static class PresentFiles
{
    public const string BankEnding = ".acb";
    public const string StreamEnding = ".awb";

    public static Dictionary<string, string> Read(string folder)
    {
        var digests = new Dictionary<string, string>();
        if (!Directory.Exists(folder))
        {
            return digests;
        }
        foreach (var path in Directory.EnumerateFiles(folder))
        {
            var ending = Path.GetExtension(path);
            if (ending is BankEnding or StreamEnding)
            {
                // A bank and its stream may share a name, so the stream's key gets a postfix to
                // keep both digests apart.
                var id = Path.GetFileNameWithoutExtension(path) + (ending == StreamEnding ? AudioCatalogAsset.StreamingPostfix : "");
                using var file = File.OpenRead(path);
                digests[id] = Convert.ToHexStringLower(MD5.HashData(file));
            }
        }
        return digests;
    }
}
