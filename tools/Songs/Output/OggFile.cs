/*
 * Encodes a sound to Ogg Vorbis block by block and decodes such files back into a sound. In
 * writing, samples go to the coder, its packets go into the Ogg stream, and finished pages go to
 * the file; Drain and Flush move them along these last two steps. The public Write also opens the
 * finished file again, so an unreadable result throws at once.
 */
using NVorbis;
using OggVorbisEncoder;
using Tempolane.Songs.Synth;

namespace Tempolane.Songs.Output;

/// <summary>Writes and reads Ogg Vorbis files. Nothing in them depends on the day, so the same sound gives the same file.</summary>
public static class OggFile
{
    private const int BlockSamples = 4096;

    /// <summary>The coder swallows half a block at the start; as much silence before the sound keeps it in time.</summary>
    private const int Swallowed = 1024;

    public static void Write(string path, Sound sound, string title, float quality = 0.5f, bool mono = false)
    {
        var info = VorbisInfo.InitVariableBitRate(mono ? 1 : 2, Sound.Rate, quality);
        // The fixed stream number helps to keep the output the same from run to run.
        var ogg = new OggStream(1);
        var comments = new Comments();
        comments.AddTag("TITLE", title);
        // The full path is taken first so that a bare file name also has a folder.
        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(path))!);
        // The block closes the file before the check below opens it again.
        using (var file = File.Create(path))
        {
            Write(file, sound, info, ogg, comments, mono);
        }

        // The coder's tables do not fit every quality; a file that the game cannot read must not be left unnoticed.
        using var check = new VorbisReader(path);
    }

    private static void Write(Stream file, Sound sound, VorbisInfo info, OggStream ogg, Comments comments, bool mono)
    {

        // Vorbis demands these three headers in this order. The forced flush after them ends their
        // page, so that the audio begins on a fresh one.
        ogg.PacketIn(HeaderPacketBuilder.BuildInfoPacket(info));
        ogg.PacketIn(HeaderPacketBuilder.BuildCommentsPacket(comments));
        ogg.PacketIn(HeaderPacketBuilder.BuildBooksPacket(info));
        Flush(ogg, file, force: true);

        var coder = ProcessingState.Create(info);
        coder.WriteData(mono ? [new float[Swallowed]] : [new float[Swallowed], new float[Swallowed]], Swallowed);
        for (var from = 0; from < sound.Length; from += BlockSamples)
        {
            // The last block is shorter: 10000 samples go in as 4096, 4096 and 1808.
            var length = Math.Min(BlockSamples, sound.Length - from);
            coder.WriteData(mono ? [Middle(sound, from, length)] : [sound.Left[from..(from + length)], sound.Right[from..(from + length)]], length);
            Drain(coder, ogg, file);
        }

        // Without the end mark the coder would keep its last samples, and without the forced flush
        // a page that is not full would never reach the file.
        coder.WriteEndOfStream();
        Drain(coder, ogg, file);
        Flush(ogg, file, force: true);
    }

    public static Sound Read(string path)
    {
        using var reader = new VorbisReader(path);
        var sound = new Sound((int)reader.TotalSamples);
        // The reader delivers the channels interleaved, so the block holds 4096 samples for each
        // of them, and the count it returns is divided by the channels.
        var block = new float[BlockSamples * reader.Channels];
        var at = 0;
        for (int read; (read = reader.ReadSamples(block, 0, block.Length)) > 0;)
        {
            for (var i = 0; i < read / reader.Channels && at < sound.Length; i++, at++)
            {
                sound.Left[at] = block[i * reader.Channels];
                // Takes the last channel: in stereo that is the right one, in mono the same sample
                // as on the left, so both sides are filled.
                sound.Right[at] = block[i * reader.Channels + reader.Channels - 1];
            }
        }

        return sound;
    }

    private static float[] Middle(Sound sound, int from, int length)
    {
        var middle = new float[length];
        for (var i = 0; i < length; i++)
        {
            middle[i] = (sound.Left[from + i] + sound.Right[from + i]) * 0.5f;
        }

        return middle;
    }

    private static void Drain(ProcessingState coder, OggStream ogg, Stream file)
    {
        // Packets are fetched until the coder has no more ready; it may hand out none after a
        // block, or several.
        while (!ogg.Finished && coder.PacketOut(out var packet))
        {
            ogg.PacketIn(packet);
            Flush(ogg, file, force: false);
        }
    }

    /// <summary>
    /// Unforced, only pages that are full enough come out; forced, whatever is waiting does.
    /// </summary>
    private static void Flush(OggStream ogg, Stream file, bool force)
    {
        while (ogg.PageOut(out var page, force))
        {
            file.Write(page.Header, 0, page.Header.Length);
            file.Write(page.Body, 0, page.Body.Length);
        }
    }
}
