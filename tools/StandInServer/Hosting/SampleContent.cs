using System.IO.Compression;
using System.Security.Cryptography;
using System.Text.Json;
using Tempolane.Engine;

namespace Tempolane.StandIn;

/// <summary>Two packages of filler for the content host, so that a newcomer's download can be seen and tested. The game uses nothing in them.</summary>
public static class SampleContent
{
    private const int Megabyte = 1 << 20;

    public static void PublishSampleContent(this StandInServer server)
    {
        var catalog = JsonSerializer.SerializeToUtf8Bytes(new { packages = new[] { Add(server, "Tutorial", 2 * Megabyte), Add(server, "boot", 3 * Megabyte) } });
        server.ContentFiles["catalog_boot.json.gz"] = Gzip.Pack(catalog);
        server.ContentFiles["catalog_boot.hash.gz"] = Gzip.Pack(System.Text.Encoding.ASCII.GetBytes(Convert.ToHexStringLower(SHA256.HashData(catalog))));
    }

    private static object Add(StandInServer server, string label, int size)
    {
        var filler = new byte[size];
        new Random(size).NextBytes(filler);
        using var archive = new MemoryStream();
        using (var zip = new ZipArchive(archive, ZipArchiveMode.Create, leaveOpen: true))
        {
            var entry = zip.CreateEntry($"filler/{label}Filler.bin", CompressionLevel.NoCompression);

            // The same bytes at every start, so that a restarted server asks for no new download.
            entry.LastWriteTime = new DateTimeOffset(2026, 1, 1, 0, 0, 0, TimeSpan.Zero);
            using var stream = entry.Open();
            stream.Write(filler);
        }

        var file = server.ContentFiles[label + ".zip"] = archive.ToArray();
        return new { key = label, labels = new[] { label }, address = $"@RuntimePropertyAssetBundleURL@/{label}.zip", size = file.Length, hash = Convert.ToHexStringLower(SHA256.HashData(file)) };
    }
}
