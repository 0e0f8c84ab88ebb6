/*
 * Fetches one package archive into a part file beside the target folder, checks it, and unpacks it
 * into a second sibling that is then put in place. Run keeps that order: Unpack relies on Check
 * having accepted the archive, and Check needs the stream of Fetch closed. Progress survives
 * between runs only as the length of the part file.
 */
using System.IO.Compression;
using System.Security.Cryptography;

namespace Tempolane.Engine;

/// <summary>Downloads, verifies and unpacks one archive. What an interrupted transfer left is where the next one goes on.</summary>
internal sealed class ContentDownload(ContentPackage package, string address, string folder)
{
    /// <summary>
    /// Both endings follow the full folder name, as in "maps.0123456789ab.part";
    /// ContentPackage.IsAt uses them to match leftovers to their package.
    /// </summary>
    private const string PartEnding = ".part";
    private const string UnpackedEnding = ".new";

    private readonly string _part = PartOf(folder);
    private readonly string _unpacked = folder + UnpackedEnding;

    /// <summary>To be run as a transfer.</summary>
    /// <param name="progress">Hears which share of the archive has come.</param>
    public async Task Run(Action<float> progress, CancellationToken token)
    {
        await Fetch(progress, token);
        Check();
        await Unpack(token);
    }

    /// <summary>Whether a transfer or what it unpacks lies at this place.</summary>
    public static bool IsUnfinished(string place) => place.EndsWith(PartEnding, StringComparison.Ordinal) || place.EndsWith(UnpackedEnding, StringComparison.Ordinal);

    /// <summary>Forgets an interrupted transfer.</summary>
    public static void DeletePart(string folder)
    {
        // File.Delete throws when the parent directory is missing, which it can be before the
        // first download.
        if (File.Exists(PartOf(folder)))
        {
            File.Delete(PartOf(folder));
        }
    }

    private static string PartOf(string folder) => folder + PartEnding;

    private async Task Fetch(Action<float> progress, CancellationToken token)
    {
        await using var file = new FileStream(_part, FileMode.OpenOrCreate, FileAccess.Write, FileShare.None);
        // More bytes than the package has cannot be its beginning, so the transfer restarts from
        // zero.
        if (file.Length > package.Size)
        {
            file.SetLength(0);
        }

        file.Seek(0, SeekOrigin.End);
        // With 30 of 120 bytes present this reports 0.25 at once; with all 120 it reports 1 and
        // nothing is requested.
        progress((float)file.Length / package.Size);
        if (file.Length < package.Size)
        {
            await WebFile.Copy(address, file, package.Size, progress, token);
        }
    }

    private void Check()
    {
        bool isRight;
        using (var file = File.OpenRead(_part))
        {
            isRight = file.Length == package.Size && Convert.ToHexString(SHA256.HashData(file)).Equals(package.Hash, StringComparison.OrdinalIgnoreCase);
        }

        if (!isRight)
        {
            // A complete but wrong file would otherwise skip the download and fail here on every
            // later try.
            File.Delete(_part);
            throw new InvalidDataException($"{package.Key} came damaged");
        }
    }

    private async Task Unpack(CancellationToken token)
    {
        DeleteUnpacked();
        try
        {
            RequireFittingContent();
            await ZipFile.ExtractToDirectoryAsync(_part, _unpacked, token);
            DataFolder.PutFolderInPlace(_unpacked, folder);
        }
        catch
        {
            // On a full disk the player's progress needs the room.
            DeleteUnpacked();
            throw;
        }

        // Deleted last: if unpacking fails or is cancelled, the next run finds the full length and
        // only checks and unpacks again.
        File.Delete(_part);
    }

    private void RequireFittingContent()
    {
        using var archive = ZipFile.OpenRead(_part);
        // Adds the unpacked lengths that the archive declares, before anything is written; as
        // doubles, since a sum of longs throws on overflow.
        if (archive.Entries.Sum(static entry => (double)entry.Length) > (double)package.Size * WebLimits.MostExpansion)
        {
            throw new InvalidDataException($"{package.Key} unpacks to far more than its size");
        }
    }

    private void DeleteUnpacked()
    {
        if (Directory.Exists(_unpacked))
        {
            Directory.Delete(_unpacked, recursive: true);
        }
    }
}
