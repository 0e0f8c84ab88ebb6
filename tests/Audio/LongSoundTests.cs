/*
 * Checks sound that is decoded in pieces against references. VorbisReader is compared with NVorbis
 * sample by sample, LongSound with a full decode by SoundDecoder, and two players of one looping
 * cue with the places they should have reached. SoundFolder supplies the files and is disposed
 * after each test. Decoding goes on in the background, so the tests wait for it before they read.
 */
using Tempolane.Engine;

namespace Tempolane.Tests.Audio;

/// <summary>A song is decoded piece by piece while it plays, wherever that begins.</summary>
public sealed class LongSoundTests : IDisposable
{
    private const double Length = 60;
    private readonly SoundFolder _sounds = new();

    public void Dispose() => _sounds.Dispose();

    /// <summary>The sounds of a bank, songs with one and two block sizes, mono and stereo.</summary>
    [Theory]
    [InlineData("Song_100900_Preview.ogg")]
    [InlineData("BGM_Story.ogg")]
    [InlineData("SE_System_Luck.ogg")]
    [InlineData("V_Hero_08_Login.ogg")]
    public void A_file_gives_the_samples_that_another_decoder_gives(string name)
    {
        GameFiles.Add();
        var path = Assets.FindFile(name)!;
        using var file = File.OpenRead(path);
        using var other = new NVorbis.VorbisReader(path);
        var reader = new VorbisReader(file);
        Assert.Equal((other.TotalSamples, other.Channels, other.SampleRate), (reader.Frames, reader.Channels, reader.SampleRate));
        var (ours, theirs) = (new float[4096 * reader.Channels], new float[4096 * reader.Channels]);
        // Counted in single samples, as is at; the channels lie interleaved in both buffers.
        var lastBlock = (reader.Frames * reader.Channels) - VorbisSetup.LongestBlock;
        var at = 0L;
        // Read gives frames, so its result is multiplied by the channels. Zero ends the file.
        for (int read; (read = reader.Read(ours) * reader.Channels) > 0; at += read)
        {
            // The other decoder may return less than asked, so it is called until the buffer is as
            // full as ours or it has no more.
            for (var got = 0; got < read && other.ReadSamples(theirs, got, read - got) is > 0 and var more; got += more)
            {
            }

            // If the other decoder ended early, its buffer still holds old samples here. Only
            // zeros of ours within the last block are accepted against those.
            for (var i = 0; i < read; i++)
            {
                // What a file claims beyond its last block is silent here.
                Assert.True(Math.Abs(ours[i] - theirs[i]) < 1e-5f || (ours[i] == 0 && at + i > lastBlock));
            }
        }
    }

    [Fact]
    public void Every_place_sounds_as_in_the_whole_file_and_only_the_surroundings_stay_in_memory()
    {
        var path = _sounds.Tones("song.ogg", Length, 0.3f, 441, 97.3f, 1013.7f).Find("song.ogg")!;
        var whole = new SoundData();
        using (var file = File.OpenRead(path))
        {
            whole.Complete(SoundDecoder.Decode(file, whole));
        }

        // A loop from second 20 to second 50.
        var loop = new VoiceRange(0, Second(50), Second(20), Loops: true);
        var part = LongSound.Open("song", () => File.OpenRead(path));
        // The places go forward and back, close to the end of the file, and close to both ends of
        // the loop.
        foreach (var (second, range) in new[] { (0, default), (1.7, default), (33.3, default), (12.1, default), (58.5, default), (49.5, loop), (20.1, loop) })
        {
            var from = Second(second);
            // Follow is called again on each round, as the place has to be requested until half a
            // second from there is decoded.
            _sounds.WaitUntil(() =>
            {
                part.Source!.Follow(from, range);
                return part.DecodedFrom(from) > Second(0.5);
            });
            for (var frame = from; frame < from + Second(0.5); frame += 101)
            {
                // Compared without tolerance: starting in the middle must give the very samples of
                // the full decode.
                Assert.Equal(whole.Read(frame)[0], part.Read(frame)[0]);
            }
        }

        // 20.1 s are in the loop's first block, so what follows its end is there as well.
        Assert.InRange(part.KeptBytes, 1, whole.KeptBytes / 3);
        // Released only after KeptBytes has been compared.
        part.Release();
        whole.Release();

        long Second(double second) => (long)(second * OggFile.SampleRate);
    }

    [Fact]
    public void A_looping_song_plays_on_over_its_end_and_two_listeners_have_places_of_their_own()
    {
        var cue = _sounds.Sine("song.ogg", 40).Bank("B", "<Cue name='a' file='song.ogg' loop='true' loopStart='10' />").Load("B", streamed: true).Find("a")!;
        cue.Bank.Prefetch(cue);
        // The two start at 35 s and 5 s, so they need different parts of the same cue decoded at
        // once.
        var first = new AudioPlayer(_sounds.Audio) { StartTime = 35 }.Play(cue);
        var second = new AudioPlayer(_sounds.Audio) { StartTime = 5 }.Play(cue);
        _sounds.WaitUntil(() => first.Status == PlaybackStatus.Playing && second.Status == PlaybackStatus.Playing);
        // 80 steps of 0.1 s are 8 s. The first goes from 35 over the end at 40 back to 10 and on
        // to 13; the second goes from 5 to 13.
        for (var i = 0; i < 80; i++)
        {
            _sounds.Step(0.1);
            // Waiting after each step keeps the simulated time from running ahead of the decoder.
            _sounds.WaitUntil(() => first.IsDecodedToHere && second.IsDecodedToHere);
        }

        Assert.Equal((13, 13), (Math.Round(first.FilePosition, 3), Math.Round(second.FilePosition, 3)));
        Assert.InRange(_sounds.Audio.Heard(0.1).Max(), 0.9f, 1.1f);
    }
}
