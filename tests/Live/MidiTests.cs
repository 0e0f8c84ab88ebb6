/*
 * Tests the way from MIDI bytes to a moving object. Bytes wraps a track in a file header, Read
 * parses it and turns its events into blocks with times in milliseconds, and the last test hands
 * such tracks to a MidiPlayer whose notes drive an object's scale. Damaged input is expected to
 * end in a named error.
 */
using Midi;
using Midi.Interpolators;
using Tempolane.Engine;
using Tempolane.Tests.Engine;

namespace Tempolane.Tests.Live;

/// <summary>MIDI files are written here as hexadecimal tracks, at 480 ticks a quarter note.</summary>
public sealed class MidiTests
{
    /// <summary>
    /// Lengths are in ticks: 8740 is 7 * 128 + 64 = 960, two quarter notes, or 1000 ms at 120 beats
    /// a minute. The second row ends its note by a note-on of velocity 0. In the third a note
    /// struck again at 500 ms cuts the first block there.
    /// </summary>
    [Theory]
    [InlineData("00 903C64 8740 803C00", 120, "60:0-1000")]
    [InlineData("00 903C64 8360 3C00", 120, "60:0-500")]
    [InlineData("00 903C64 8360 3C64 8360 803C00 8360 3C00", 120, "60:0-500 60:500-1500")]
    [InlineData("00 FF5103 0F4240 00 C005 00 F00201F7 00 FF03026869 00 904064 8360 804000 00 FF2F00", 60, "64:0-1000")]
    [InlineData("00 FF5103 030D40 00 FF5804 04021808 00 FF5902 0000", 44, "")]
    public void Events_become_blocks(string track, int bpm, string blocks)
    {
        var read = Read(Bytes(track));
        Assert.Equal((bpm, blocks), (read.Bpm, string.Join(' ', read.allBlocks.Select(block => $"{block.Note}:{(int)MathF.Round(block.StartTimeMs)}-{(int)MathF.Round(block.EndTimeMs)}"))));
        Assert.True(read.tracks[0].MinNote <= read.tracks[0].MaxNote);
    }

    /// <summary>
    /// The file asks for 60 beats a minute, which would give 1000 ms. At the set 100 a quarter note
    /// lasts 60000 / 100 = 600 ms.
    /// </summary>
    [Fact]
    public void A_set_tempo_overrides_the_files() =>
        Assert.Equal(600, Read(Bytes("00 FF5103 0F4240 00 904064 8360 804000"), new(OverrideBpm: true, Bpm: 100)).allBlocks[0].EndTimeMs, 0.01f);

    /// <summary>
    /// Places count from the file's start: the header takes 0 to 13, the track's name and length 14
    /// to 21, the events begin at 22. Place 23 is the note-on's status byte, and 0x80 makes it an
    /// off without an on.
    /// </summary>
    [Theory]
    [InlineData(0, 0x58, "expected MThd")]
    [InlineData(7, 7, "expected 6")]
    [InlineData(12, 0xE7, "SMPTE")]
    [InlineData(14, 0x58, "expected MTrk")]
    [InlineData(18, 0xFF, "ends inside a chunk")]
    [InlineData(23, 0x80, "could not find matching on event")]
    public void A_wrong_byte_is_named(int place, byte value, string fault)
    {
        var bytes = Bytes("00 903C64 8740 803C00");
        bytes[place] = value;
        Assert.Contains(fault, Assert.Throws<InvalidDataException>(() => Read(bytes)).Message, StringComparison.Ordinal);
    }

    [Fact]
    public void Cut_or_random_bytes_are_refused_with_a_clear_error()
    {
        var whole = Bytes("00 FF5103 0F4240 00 903C64 8740 803C00");
        for (var length = 0; length < whole.Length; length++)
        {
            Assert.Throws<InvalidDataException>(() => Read(whole[..length]));
        }

        // The fixed seed gives the same noise on each run, so a failure can be repeated. The noise
        // goes behind a valid header and thus reaches the event parser.
        var (random, noise) = (new Random(1), new byte[40]);
        for (var i = 0; i < 1000; i++)
        {
            random.NextBytes(noise);
            var failure = Record.Exception(() => Read(Bytes(Convert.ToHexString(noise))));
            Assert.True(failure is null or InvalidDataException or ArgumentOutOfRangeException { ParamName: "midiEvent" }, failure?.ToString());
        }
    }

    [Fact]
    public void An_object_swells_with_the_highest_sounding_note()
    {
        FreshGame.Start();
        GameFiles.Add();
        var shown = SceneText.Template("""
            <Shown><MidiPlayer DisplayDebugUi="true"/><MidiTrackValueInterpolator IncreasingValueInterpolationSpeed="100" DecreasingValueInterpolationSpeed="100"/><ScaleVisualiser ScaleRange="1 3"/></Shown>
            """).Instantiate();
        var player = shown.Get<MidiPlayer>()!;
        Assert.Throws<InvalidOperationException>(player.Play);
        player.MidiAsset = new MidiFile { Name = "Tune", Data = new MidiData { Tracks = Read(Bytes("00 903C64 8360 3C00 00 4664 8360 4600 8360 4164 8360 4100")).tracks } };
        player.Play();

        // The notes are 60 until 0.5 s, 70 until 1 s, silence until 1.5 s, then 65. Samples fall
        // at 0.23, 0.46, 0.69, 0.92 and 1.15 s; the lowest note and silence give scale 1, the
        // highest 3.
        Assert.Equal([1, 1, 3, 3, 1], Enumerable.Range(0, 5).Select(_ => ScaleAfter(0.23)));
        Assert.Contains("current block: 1 (0 active blocks)", shown.GetInChildren<RichText>()!.Text, StringComparison.Ordinal);
        // At 1.65 s note 65 lies halfway between 60 and 70, so the value is 0.5 and the scale 1 +
        // 0.5 * 2 = 2. The tuple runs the frames before it reads IsPlaying.
        Assert.Equal((2, false), (ScaleAfter(0.5), player.IsPlaying));
        Assert.Equal(0.5f, shown.Get<MidiTrackValueInterpolator>()!.Value);

        float ScaleAfter(double seconds)
        {
            for (var i = 0; i < 10; i++)
            {
                Loop.Current.RunFrame(seconds / 10);
            }

            return shown.Transform.LocalScale.X;
        }
    }

    private static MidiRawDataProcessor Read(byte[] bytes, MidiImportSettings? settings = null) => new(new ParsedMidiFile(new MemoryStream(bytes)), settings ?? new());

    private static byte[] Bytes(string track)
    {
        var events = Convert.FromHexString(track.Replace(" ", "", StringComparison.Ordinal));
        // The bytes 1 and 0xE0 make 256 + 224 = 480 ticks. Just the lowest byte of the track's
        // length is filled in, so a track may hold at most 255 bytes.
        return [.. "MThd"u8, 0, 0, 0, 6, 0, 0, 0, 1, 1, 0xE0, .. "MTrk"u8, 0, 0, 0, (byte)events.Length, .. events];
    }
}
