using System.Security.Cryptography;

namespace Tempolane.StandIn;

/// <summary>A played song, to be seen again. It is as large as all else that is kept of a player, so it gets a file of its own, and leaves the memory for it.</summary>
public sealed class Replay
{
    internal const string Ending = ".replay";

    private ByteString? _bytes;
    private string _folder = "";

    public Replay(ByteString bytes) => (_bytes, Name) = (bytes, Convert.ToHexStringLower(SHA256.HashData(bytes.Span)) + Ending);

    private Replay(string name, string folder) => (Name, _folder) = (Path.GetFileName(name), folder);

    /// <summary>Follows from the content: nothing is stored twice, and no file ever changes.</summary>
    public string Name { get; }

    /// <summary>Null for a file that is gone.</summary>
    public ByteString? Read() => _bytes ?? (Path.Combine(_folder, Name) is var path && File.Exists(path) ? ByteString.CopyFrom(File.ReadAllBytes(path)) : null);

    /// <summary>The first format had the bytes themselves in the place of the name.</summary>
    internal static Replay Parse(string text, string folder) => text.EndsWith(Ending, StringComparison.Ordinal) ? new(text, folder) : new(ByteString.FromBase64(text));

    /// <summary>False when that was done before.</summary>
    internal bool Save(string folder, Action<string, ReadOnlySpan<byte>> write)
    {
        if (_bytes == null)
        {
            return false;
        }

        write(Path.Combine(folder, Name), _bytes.Span);
        (_folder, _bytes) = (folder, null);
        return true;
    }
}
