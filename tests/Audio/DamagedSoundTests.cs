/*
 * Feeds the sound decoder and the bank loader with files that are broken or far larger inside than
 * outside. One test damages a real file in many seeded ways and bounds time and memory; the others
 * build an endless silence and a packed sound of huge size, and expect these to be left out while
 * their neighbour in the bank still loads. Silence and Damage make the files, and HasSound decodes
 * and measures.
 */
using System.Buffers.Binary;
using System.IO.Compression;
using Tempolane.Engine;

namespace Tempolane.Tests.Audio;

public sealed class DamagedSoundTests
{
    /// <summary>
    /// Each copy uses its number as the seed, so a failure can be repeated.
    /// </summary>
    private const int Copies = 400;
    private const int Headers = 4500;
    /// <summary>
    /// 64 MiB for each copy, counting all that is allocated on the way and not only what is held at
    /// once.
    /// </summary>
    private const long MostBytes = 64 << 20;

    /// <summary>Sounds can come from downloads, so the decoder trusts nothing in a file.</summary>
    [Fact]
    public async Task A_damaged_file_gives_some_sound_or_is_refused_in_bounded_time_and_memory()
    {
        GameFiles.Add();
        var whole = File.ReadAllBytes(Assets.FindFile("V_Hero_08_Login.ogg")!);
        // Decoding runs on a task so that the test can give up waiting if a copy sends the decoder
        // into an endless loop.
        var decoding = Task.Run(() => Enumerable.Range(0, Copies).Count(seed => HasSound(Damage(whole, new Random(seed)))), TestContext.Current.CancellationToken);
        // Between 40 and 360 of the 400 copies must give sound. If nearly all passed or nearly all
        // failed, the damage would exercise only one of the two outcomes.
        Assert.InRange(await decoding.WaitAsync(TimeSpan.FromMinutes(2), TestContext.Current.CancellationToken), Copies / 10, Copies * 9 / 10);
    }

    /// <summary>A packet of one byte is half a block of silence, so 80 KB hold a quarter of an hour.</summary>
    [Theory]
    [InlineData(150, true, true)]
    [InlineData(150, false, false)]
    [InlineData(480, true, false)]
    public void A_small_file_that_holds_too_much_silence_is_left_out(int pages, bool streamed, bool isThere)
    {
        using var sounds = new SoundFolder();
        sounds.Sine("short.ogg", 0.5).Bank("effects", "<Cue name=\"short\" file=\"short.ogg\"/><Cue name=\"endless\" file=\"endless.ogg\"/>");
        File.WriteAllBytes(Path.Combine(Path.GetDirectoryName(sounds.Find("short.ogg"))!, "endless.ogg"), Silence(File.ReadAllBytes(sounds.Find("short.ogg")!), pages));
        var bank = sounds.Load("effects", streamed);
        // The short cue must be there in each case: one refused file must not take the rest of the
        // bank with it.
        Assert.Equal((true, isThere), (bank.Find("short") != null, bank.Find("endless") != null));
    }

    /// <summary>The rest of the file is as good as nothing to an archive, but not to the memory.</summary>
    [Fact]
    public void A_packed_sound_that_unpacks_to_far_too_much_is_left_out()
    {
        using var sounds = new SoundFolder();
        // The package begins as an empty file, which the update mode of ZipFile accepts as an
        // archive without entries.
        sounds.Sine("short.ogg", 0.5).Bank("voices", "<Cue name=\"short\" file=\"short.ogg\"/><Cue name=\"large\" file=\"large.ogg\"/>", "stream=\"true\"").File("voices.acb", "");
        var package = sounds.Find("voices.acb")!;
        using (var archive = ZipFile.Open(package, ZipArchiveMode.Update))
        {
            archive.CreateEntryFromFile(sounds.Find("voices.bank.xml")!, "voices.bank.xml");
            archive.CreateEntryFromFile(sounds.Find("short.ogg")!, "short.ogg");
            using var large = archive.CreateEntry("large.ogg", CompressionLevel.Fastest).Open();
            // The entry begins with a whole, valid sound, so its start gives no reason to refuse
            // it.
            large.Write(File.ReadAllBytes(sounds.Find("short.ogg")!));
            // Zeros pack to very little, so the archive stays small while the entry unpacks to
            // more than LargestBank.
            large.Write(new byte[WebLimits.LargestBank]);
        }

        var bank = sounds.Audio.LoadPackage("voices", [package]);
        sounds.WaitUntil(() => bank.Status != BankStatus.Loading);
        Assert.Equal((true, false), (bank.Find("short") != null, bank.Find("large") != null));
    }

    /// <summary>The headers of a sound, and then pages of the shortest packets.</summary>
    private static byte[] Silence(byte[] sound, int pages)
    {
        var packets = new OggPackets(new MemoryStream(sound));
        // Reading the setup takes the header packets, so NextPage may only be asked after this.
        var setup = new VorbisSetup(packets);
        // An Ogg page has its stream's serial number at byte 14. The added pages need the same one
        // to belong to the stream.
        var serial = sound.AsSpan(14, 4);
        var file = new MemoryStream();
        file.Write(sound.AsSpan(0, (int)packets.NextPage));
        for (var page = 1; page <= pages; page++)
        {
            // The 27 bytes of a page header: position, page number and checksum start as zeros,
            // and the last byte announces 255 segments.
            Span<byte> header = [.. "OggS"u8, 0, 0, .. new byte[8], .. serial, .. new byte[8], 255];
            // The position counts samples up to the end of the page, at half a long block for each
            // of the 255 packets. The cast keeps the product from overflowing an int.
            BinaryPrimitives.WriteInt64LittleEndian(header[6..], (long)page * 255 * setup.LongBlock / 2);
            // 255 lengths of one, then the 255 packets themselves. A lowest bit of zero marks an
            // audio packet.
            file.Write([.. header, .. Enumerable.Repeat((byte)1, 255), .. Enumerable.Repeat((byte)0b1110, 255)]);
        }

        return file.ToArray();
    }

    /// <summary>A few wrong bytes, in the first page, in all headers or anywhere; some copies are cut as well.</summary>
    private static byte[] Damage(byte[] whole, Random random)
    {
        // All seeds share the same source array, so each works on a copy.
        var bytes = whole.ToArray();
        var area = random.GetItems([100, Headers, bytes.Length], 1)[0];
        // One to five bytes are overwritten; a byte may happen to get its old value.
        for (var wrong = random.Next(1, 6); wrong > 0; wrong--)
        {
            bytes[random.Next(area)] = (byte)random.Next(256);
        }

        // One copy in eight is cut, possibly down to nothing.
        return random.Next(8) == 0 ? bytes[..random.Next(bytes.Length)] : bytes;
    }

    /// <summary>
    /// Only InvalidDataException counts as a refusal. Any other exception passes through and fails
    /// the test.
    /// </summary>
    private static bool HasSound(byte[] file)
    {
        // This counter is kept per thread and never falls when memory is collected, so the
        // decoder's work on this thread is measured in full.
        var before = GC.GetAllocatedBytesForCurrentThread();
        var data = new SoundData();
        try
        {
            var decoded = SoundDecoder.Decode(new MemoryStream(file), data);
            var reader = new VorbisReader(new MemoryStream(file));
            var samples = new float[1024 * reader.Channels];
            // The middle first, then back, then forward, so that jumps in both directions meet the
            // damage.
            foreach (var place in new[] { 0.5, 0.1, 0.9 })
            {
                reader.GoTo((long)(reader.Frames * place));
                reader.Read(samples);
            }

            return decoded > 0;
        }
        catch (InvalidDataException)
        {
            return false;
        }
        finally
        {
            // Checked for refused files too, and before Release, while KeptBytes still tells what
            // was held.
            Assert.InRange(data.KeptBytes + GC.GetAllocatedBytesForCurrentThread() - before, 0, MostBytes);
            data.Release();
        }
    }
}
