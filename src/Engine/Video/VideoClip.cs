using System.Globalization;
using System.IO.Compression;
using SkiaSharp;

namespace Tempolane.Engine;

/// <summary>
/// A video: a zip archive NAME.video with one JPEG a frame, in the order of their names, and "rate.txt" with the frames a second.
/// Every frame stands alone, so any moment can be shown at once. Videos have no sound.
/// </summary>
public sealed class VideoClip : IDisposable
{
    public const string Ending = ".video";
    private const string RateEntry = "rate.txt";
    private const int LargestSide = 4096;

    private readonly Lock _gate = new();
    private SKData[] _frames;

    private VideoClip(SKData[] frames, double frameRate, int width, int height) =>
        (_frames, FrameCount, FrameRate, Width, Height) = (frames, frames.Length, frameRate, width, height);

    public int FrameCount { get; }

    public double FrameRate { get; }

    public int Width { get; }

    public int Height { get; }

    public double Length => FrameCount / FrameRate;

    /// <summary>Writes an archive. The same frames always give the same bytes.</summary>
    public static void Write(string path, double frameRate, IEnumerable<byte[]> jpegFrames)
    {
        using var archive = new ZipArchive(File.Create(path), ZipArchiveMode.Create);
        Add(RateEntry, System.Text.Encoding.ASCII.GetBytes(frameRate.ToString("R", CultureInfo.InvariantCulture)));
        foreach (var (index, frame) in jpegFrames.Index())
        {
            Add(string.Create(CultureInfo.InvariantCulture, $"{index:D6}.jpg"), frame);
        }

        void Add(string name, byte[] bytes)
        {
            var entry = archive.CreateEntry(name, CompressionLevel.NoCompression);
            entry.LastWriteTime = new DateTimeOffset(2000, 1, 1, 0, 0, 0, TimeSpan.Zero);
            using var stream = entry.Open();
            stream.Write(bytes);
        }
    }

    /// <summary>Reads a video from outside the assets, such as a download. The caller disposes of it.</summary>
    public static VideoClip Read(string path) => (VideoClip)new Reader().Read(path);

    public void Dispose()
    {
        lock (_gate)
        {
            Array.ForEach(_frames, static frame => frame.Dispose());
            _frames = [];
        }
    }

    /// <summary>Writes a frame as RGBA, bottom row first. False when it is damaged. May be called from any thread.</summary>
    internal bool Decode(int frame, Span<byte> pixels)
    {
        lock (_gate)
        {
            if (frame >= _frames.Length || !NativeCodec.Decode(_frames[frame], Width, Height, pixels))
            {
                return false;
            }
        }

        PixelRows.Flip(pixels, Width * 4);
        return true;
    }

    internal sealed class Reader : IAssetReader
    {
        public Type Kind => typeof(VideoClip);

        public IReadOnlyList<string> Endings { get; } = [Ending];

        public object Read(string path)
        {
            using var archive = ZipFile.OpenRead(path);
            using var rateText = new StreamReader((archive.GetEntry(RateEntry) ?? throw new InvalidDataException($"{RateEntry} is missing")).Open());
            var rate = double.Parse(rateText.ReadToEnd(), CultureInfo.InvariantCulture);
            var entries = archive.Entries.Where(entry => entry.Name.EndsWith(".jpg", StringComparison.Ordinal)).OrderBy(entry => entry.Name, StringComparer.Ordinal).ToList();
            if (rate is not (> 0 and <= 240) || entries.Count == 0)
            {
                throw new InvalidDataException("its frame rate is out of range, or it has no frames");
            }

            if (entries.Sum(entry => entry.Length) > WebLimits.LargestFilm && !AssetFolder.Holds(path))
            {
                throw new InvalidDataException($"its frames take more than {WebLimits.LargestFilm >> 20} MB, which a download may not");
            }

            var frames = entries.Select(entry =>
            {
                using var stream = entry.Open();
                return SKData.Create(stream, entry.Length) ?? throw new InvalidDataException($"{entry.Name} is cut short");
            }).ToArray();
            using var first = SKCodec.Create(frames[0]);
            return first?.Info is { Width: <= LargestSide, Height: <= LargestSide } info
                ? new VideoClip(frames, rate, info.Width, info.Height)
                : throw new InvalidDataException("its first frame is no picture, or too large");
        }
    }
}
