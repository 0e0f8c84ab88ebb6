using NVorbis;

namespace Tempolane.Engine;

/// <summary>Turns an Ogg Vorbis file into samples. Never called on the main thread.</summary>
internal static class SoundDecoder
{
    private const int FramesAtOnce = 4096;

    public static void Decode(Stream file, SoundData data, CancellationToken cancelled = default)
    {
        using var reader = new VorbisReader(file, closeOnDispose: false);
        data.Allocate(reader.TotalSamples, reader.Channels, reader.SampleRate);
        var buffer = new float[FramesAtOnce * reader.Channels];
        for (int count; !cancelled.IsCancellationRequested && (count = reader.ReadSamples(buffer, 0, buffer.Length)) > 0;)
        {
            data.Append(buffer.AsSpan(0, count));
        }
    }
}
