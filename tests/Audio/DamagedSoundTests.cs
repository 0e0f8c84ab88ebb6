using Tempolane.Engine;

namespace Tempolane.Tests.Audio;

public sealed class DamagedSoundTests
{
    private const int Copies = 400;
    private const int Headers = 4500;
    private const long MostBytes = 64 << 20;

    /// <summary>Sounds can come from downloads, so the decoder trusts nothing in a file.</summary>
    [Fact]
    public async Task A_damaged_file_gives_some_sound_or_is_refused_in_bounded_time_and_memory()
    {
        GameFiles.Add();
        var whole = File.ReadAllBytes(Assets.FindFile("V_Hero_08_Login.ogg")!);
        var decoding = Task.Run(() => Enumerable.Range(0, Copies).Count(seed => HasSound(Damage(whole, new Random(seed)))), TestContext.Current.CancellationToken);
        Assert.InRange(await decoding.WaitAsync(TimeSpan.FromMinutes(2), TestContext.Current.CancellationToken), Copies / 10, Copies * 9 / 10);
    }

    /// <summary>A few wrong bytes, in the first page, in all headers or anywhere; some copies are cut as well.</summary>
    private static byte[] Damage(byte[] whole, Random random)
    {
        var bytes = whole.ToArray();
        var area = random.GetItems([100, Headers, bytes.Length], 1)[0];
        for (var wrong = random.Next(1, 6); wrong > 0; wrong--)
        {
            bytes[random.Next(area)] = (byte)random.Next(256);
        }

        return random.Next(8) == 0 ? bytes[..random.Next(bytes.Length)] : bytes;
    }

    private static bool HasSound(byte[] file)
    {
        var before = GC.GetAllocatedBytesForCurrentThread();
        var data = new SoundData();
        try
        {
            var decoded = SoundDecoder.Decode(new MemoryStream(file), data);
            var reader = new VorbisReader(new MemoryStream(file));
            var samples = new float[1024 * reader.Channels];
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
            Assert.InRange(data.KeptBytes + GC.GetAllocatedBytesForCurrentThread() - before, 0, MostBytes);
            data.Release();
        }
    }
}
