using System.Runtime.InteropServices;
using SkiaSharp;
using Svg.Skia;

namespace Tempolane.Engine;

/// <summary>
/// SVG files in Skia's own form, which a release carries beside the program: reading SVG itself takes a large library, and time.
/// A drawing is found by its content, so one that was changed since is read as SVG.
/// </summary>
public sealed class CompiledDrawings : IDisposable
{
    public const string FileName = "drawings.pack";
    private static readonly Lazy<CompiledDrawings?> Shipped = new(static () =>
        Path.Combine(AppContext.BaseDirectory, FileName) is var path && File.Exists(path) ? new CompiledDrawings(path) : null);

    private readonly FileStream _file;
    private readonly Dictionary<ulong, (long Start, int Length)> _places;

    public CompiledDrawings(string path)
    {
        _file = File.OpenRead(path);
        using var reader = new BinaryReader(_file, System.Text.Encoding.UTF8, leaveOpen: true);
        var count = reader.ReadInt32();
        _places = new(count);
        for (var i = 0; i < count; i++)
        {
            _places.Add(reader.ReadUInt64(), (reader.ReadInt64(), reader.ReadInt32()));
        }
    }

    /// <summary>Compiles drawings into one file. Equal ones are kept once.</summary>
    public static void Write(string path, IEnumerable<string> drawings)
    {
        var all = drawings.AsParallel().Select(static file =>
        {
            using var svg = new SKSvg();
            using var data = (svg.Load(file) ?? throw new InvalidDataException($"{file} is no drawing")).Serialize();
            return (Mark: Mark(File.ReadAllBytes(file)), Bytes: data.ToArray());
        }).DistinctBy(drawing => drawing.Mark).OrderBy(drawing => drawing.Mark).ToList();

        using var writer = new BinaryWriter(File.Create(path));
        writer.Write(all.Count);
        var start = sizeof(int) + (all.Count * (long)(sizeof(ulong) + sizeof(long) + sizeof(int)));
        foreach (var (mark, bytes) in all)
        {
            writer.Write(mark);
            writer.Write(start);
            writer.Write(bytes.Length);
            start += bytes.Length;
        }

        foreach (var (_, bytes) in all)
        {
            writer.Write(bytes);
        }
    }

    public void Dispose() => _file.Dispose();

    /// <summary>The compiled form of an SVG file, if it came with the game.</summary>
    internal static SKPicture? Find(string path) => Shipped.Value?.Find(File.ReadAllBytes(path));

    /// <summary>The same from this pack, by the file's bytes.</summary>
    internal unsafe SKPicture? Find(ReadOnlySpan<byte> svg)
    {
        if (!_places.TryGetValue(Mark(svg), out var place))
        {
            return null;
        }

        var bytes = NativeMemory.Alloc((nuint)place.Length);
        try
        {
            return RandomAccess.Read(_file.SafeFileHandle, new Span<byte>(bytes, place.Length), place.Start) == place.Length
                ? SKPicture.Deserialize((nint)bytes, place.Length)
                : null;
        }
        finally
        {
            NativeMemory.Free(bytes);
        }
    }

    /// <summary>A 64-bit FNV-1a hash.</summary>
    private static ulong Mark(ReadOnlySpan<byte> bytes)
    {
        var mark = 14695981039346656037UL;
        foreach (var value in bytes)
        {
            mark = (mark ^ value) * 1099511628211UL;
        }

        return mark;
    }
}
