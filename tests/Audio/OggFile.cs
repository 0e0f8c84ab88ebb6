using OggVorbisEncoder;

namespace Tempolane.Tests.Audio;

/// <summary>Writes small sound files for tests.</summary>
internal static class OggFile
{
    public const int SampleRate = 44100;
    private const int FramesAtOnce = 1024;

    /// <summary>The coder swallows half a block at the start.</summary>
    private const int Swallowed = 1024;

    public static void WriteTones(string path, double seconds, float volume, params float[] frequencies)
    {
        var samples = new float[(int)(seconds * SampleRate)];
        for (var i = 0; i < samples.Length; i++)
        {
            samples[i] = volume * frequencies.Sum(frequency => (float)Math.Sin(2 * Math.PI * frequency * i / SampleRate));
        }
        Write(path, samples);
    }

    private static void Write(string path, float[] samples)
    {
        using var file = File.Create(path);
        var info = VorbisInfo.InitVariableBitRate(1, SampleRate, 0.5f);
        var stream = new OggStream(1);
        stream.PacketIn(HeaderPacketBuilder.BuildInfoPacket(info));
        stream.PacketIn(HeaderPacketBuilder.BuildCommentsPacket(new Comments()));
        stream.PacketIn(HeaderPacketBuilder.BuildBooksPacket(info));
        WritePages(force: true);
        var state = ProcessingState.Create(info);
        state.WriteData([new float[Swallowed]], Swallowed);
        for (var i = 0; i < samples.Length; i += FramesAtOnce)
        {
            state.WriteData([samples], Math.Min(FramesAtOnce, samples.Length - i), i);
            WritePackets();
        }
        state.WriteEndOfStream();
        WritePackets();
        WritePages(force: true);

        void WritePackets()
        {
            while (!stream.Finished && state.PacketOut(out var packet))
            {
                stream.PacketIn(packet);
                WritePages(force: false);
            }
        }

        void WritePages(bool force)
        {
            while (stream.PageOut(out var page, force))
            {
                file.Write(page.Header);
                file.Write(page.Body);
            }
        }
    }
}
