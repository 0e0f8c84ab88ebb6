using System.Buffers;
using System.Text.Json;

namespace Tempolane.Engine;

/// <summary>Assets that are downloaded together: an archive at an address, with its size and hash, so that it can be trusted.</summary>
public sealed record ContentPackage
{
    private const string AllowedMarks = "_-.";
    private const int HashLength = 12;
    private const int LongestExcerpt = 200;

    /// <summary>File systems take names of 255 bytes.</summary>
    private const int LongestKey = 200;
    private static readonly JsonSerializerOptions Format = new(JsonSerializerOptions.Web) { RespectNullableAnnotations = true };
    private static readonly SearchValues<char> HexDigits = SearchValues.Create("0123456789abcdefABCDEF");

    /// <summary>Its name, which is also the name of its folder.</summary>
    public required string Key { get; init; }

    /// <summary>Groups that it belongs to.</summary>
    public IReadOnlyList<string> Labels { get; init; } = [];

    /// <summary>Keys of the packages that it depends on.</summary>
    public IReadOnlyList<string> Needs { get; init; } = [];

    public required string Address { get; init; }

    /// <summary>Bytes of the archive.</summary>
    public required long Size { get; init; }

    /// <summary>SHA-256 of the archive in hexadecimal digits.</summary>
    public required string Hash { get; init; }

    /// <summary>Another content makes another folder, so that a new version never mixes with an old one.</summary>
    internal string FolderName => $"{Key}.{Hash[..HashLength]}";

    /// <summary>Whether a file or folder holds this package in any version, whole or on its way.</summary>
    internal bool IsAt(string place)
    {
        var name = Path.GetFileName(place);
        return name.StartsWith(Key + ".", StringComparison.Ordinal) && name.Length >= FolderName.Length
            && name.AsSpan(Key.Length + 1, HashLength).IndexOfAnyExcept(HexDigits) < 0 && (name.Length == FolderName.Length || ContentDownload.IsUnfinished(name));
    }

    /// <summary>
    /// Reads a catalog: <c>{ "packages": [ { "key", "labels", "needs", "address", "size", "hash" } ] }</c>. An entry that cannot be
    /// used is named in the log and left out: it spoils no other one. What is no catalog at all is an <see cref="InvalidDataException"/>.
    /// </summary>
    public static IReadOnlyList<ContentPackage> ReadCatalog(byte[] json)
    {
        var entries = EntriesOf(json) ?? throw new InvalidDataException("This is no catalog");
        var packages = entries.ConvertAll(Read);
        if (packages.IndexOf(null) is >= 0 and var first)
        {
            var text = entries[first].GetRawText();
            Log.Warning($"{packages.Count(static package => package == null)} of the catalog's {packages.Count} packages cannot be used, first {text[..Math.Min(text.Length, LongestExcerpt)]}");
        }

        return [.. packages.OfType<ContentPackage>()];
    }

    private static List<JsonElement>? EntriesOf(byte[] json)
    {
        try
        {
            return JsonSerializer.Deserialize<Catalog>(json, Format)?.Packages;
        }
        catch (JsonException)
        {
            return null;
        }
    }

    private static ContentPackage? Read(JsonElement entry)
    {
        try
        {
            return entry.Deserialize<ContentPackage>(Format) is { IsSound: true } package ? package : null;
        }
        catch (JsonException)
        {
            return null;
        }
    }

    // The names become folders, so nothing in them may lead elsewhere.
    private bool IsSound => Key.Length is > 0 and <= LongestKey && !Key.StartsWith('.') && Key.All(letter => char.IsAsciiLetterOrDigit(letter) || AllowedMarks.Contains(letter))
        && !Needs.Contains(null!) && Size is > 0 and <= WebLimits.LargestPackage && Hash.Length == 64 && Hash.All(char.IsAsciiHexDigit);

    private sealed record Catalog(List<JsonElement> Packages);
}
