namespace Tempolane.Engine;

/// <summary>Turns a whole Ogg Vorbis file into samples. Never called on the main thread.</summary>
internal static class SoundDecoder
{
    private const int FramesAtOnce = 4096;

    /// <summary>Returns how many frames came out of the file.</summary>
    /// <param name="mostBytes">What the samples may take in memory.</param>
    public static long Decode(Stream file, SoundData data, long mostBytes = WebLimits.LargestBank, CancellationToken cancelled = default)
    {
        var reader = new VorbisReader(file);
        if (reader.Frames * reader.Channels * sizeof(short) > mostBytes)
        {
            throw new InvalidDataException("it is too long to be decoded as a whole");
        }

        data.Allocate(reader.Frames, reader.Channels, reader.SampleRate, checked((int)Math.Max(1, reader.Frames)));
        if (reader.Frames == 0)
        {
            return 0;
        }

        data.Open(0, spare: -1);
        var buffer = new float[FramesAtOnce * reader.Channels];
        var decoded = 0L;
        while (!cancelled.IsCancellationRequested && reader.Read(buffer) is > 0 and var count)
        {
            data.Append(0, buffer.AsSpan(0, count * reader.Channels));
            decoded += count;
        }

        return decoded;
    }
}
