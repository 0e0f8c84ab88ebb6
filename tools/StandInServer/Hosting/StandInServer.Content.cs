using System.IO.Compression;
using System.Security.Cryptography;
using System.Text;
using System.Text.Json;
using Tempolane.Engine;

namespace Tempolane.StandIn;

// The packages of the content host. The game ships with its content, so there are none unless somebody publishes them.
public sealed partial class StandInServer
{
    /// <summary>The same bytes at every start, so that a restarted server asks for no new download.</summary>
    private static readonly DateTimeOffset FileTime = new(2026, 1, 1, 0, 0, 0, TimeSpan.Zero);

    private readonly Dictionary<string, object> _packages = [];

    /// <summary>Offers a package, in place of the one that had this key before.</summary>
    public void PublishPackage(string key, string label, IEnumerable<(string Name, byte[] Bytes)> files)
    {
        using var archive = new MemoryStream();
        using (var zip = new ZipArchive(archive, ZipArchiveMode.Create, leaveOpen: true))
        {
            foreach (var (name, bytes) in files)
            {
                var entry = zip.CreateEntry(name, CompressionLevel.NoCompression);
                entry.LastWriteTime = FileTime;
                using var stream = entry.Open();
                stream.Write(bytes);
            }
        }

        var file = ContentFiles[key + ".zip"] = archive.ToArray();
        _packages[key] = new { key, labels = new[] { label }, address = $"@RuntimePropertyAssetBundleURL@/{key}.zip", size = file.Length, hash = HashOf(file) };
        WriteCatalog();
    }

    public void WithdrawPackage(string key)
    {
        _packages.Remove(key);
        ContentFiles.TryRemove(key + ".zip", out _);
        WriteCatalog();
    }

    private static string HashOf(byte[] file) => Convert.ToHexStringLower(SHA256.HashData(file));

    private void WriteCatalog()
    {
        var catalog = JsonSerializer.SerializeToUtf8Bytes(new { packages = _packages.Values });
        ContentFiles["catalog_boot.json.gz"] = Gzip.Pack(catalog);
        ContentFiles["catalog_boot.hash.gz"] = Gzip.Pack(Encoding.ASCII.GetBytes(HashOf(catalog)));
    }
}
