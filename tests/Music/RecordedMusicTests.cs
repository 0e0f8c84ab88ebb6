/*
 * Reads the shipped sound files themselves and measures them, without the game's sound services.
 * Songs, their previews and the heroes' lines are compared in loudness among themselves, and loops
 * are checked for a smooth jump. Files are found by name pattern and loops through the bank
 * descriptions, so new files are covered without a change here.
 */
using System.Xml.Linq;
using Tempolane.Engine;
using Tempolane.Songs.Mix;
using Tempolane.Songs.Output;
using Tempolane.Songs.Synth;

namespace Tempolane.Tests.Music;

/// <summary>The music as it is shipped, from its first sample to its last.</summary>
public sealed class RecordedMusicTests
{
    private static readonly string Folder = Path.Combine(AssetFolder.Find(), "songs");
    private static readonly string Sounds = Path.Combine(AssetFolder.Find(), "sounds");

    [Fact]
    public void Songs_begin_from_silence_and_are_equally_loud()
    {
        // One of each vocal; the voices alone lie beside them.
        var songs = Read(Directory.GetFiles(Folder, "Song_*.ogg").Where(path => char.IsAsciiDigit(Path.GetFileNameWithoutExtension(path)[^1])));
        // A first sample far from zero would be heard as a click.
        Assert.All(songs, song => Assert.InRange(Math.Abs(song.Sound.Left[0]), 0, 0.02));
        Assert.All(songs, song => Assert.InRange(Peak(song.Sound), 0.7, 0.97));
        // Compares the loudest song with the quietest, so one song that stands out fails the test
        // for all.
        var loudness = songs.Select(song => Loudness.Of(song.Sound)).ToList();
        Assert.InRange(loudness.Max() - loudness.Min(), 0, 1);

        // Previews end in a letter, so the check for a last digit has kept them out of the songs
        // above. Their number has to match, one for each song.
        var previews = Read(Directory.GetFiles(Folder, "Song_*_Preview.ogg")).Select(preview => Loudness.Of(preview.Sound)).ToList();
        Assert.Equal(songs.Count, previews.Count);
        Assert.InRange(previews.Max() - previews.Min(), 0, 1);
    }

    [Fact]
    public void Loops_go_on_where_they_jump()
    {
        string[] folders = [Folder, Sounds];
        // The file name alone is the key, so the same name twice in these folders makes
        // ToDictionary throw.
        var paths = folders.SelectMany(folder => Directory.GetFiles(folder, "*.ogg", SearchOption.AllDirectories)).ToDictionary(path => Path.GetFileName(path)!);
        var banks = folders.SelectMany(folder => Directory.GetFiles(folder, "*.bank.xml"));
        var loops = banks.SelectMany(path => XElement.Load(path).Elements("Cue")).Where(cue => (bool?)cue.Attribute("loop") == true).ToList();
        // Several cues may share a file, which is then read once.
        var files = Read(loops.Select(cue => paths[(string)cue.Attribute("file")!]).Distinct()).ToDictionary(file => Path.GetFileName(file.Path), file => file.Sound);
        // Assert.All passes on an empty list, so this makes sure that loops were found.
        Assert.NotEmpty(loops);
        Assert.All(loops, cue =>
        {
            var sound = files[(string)cue.Attribute("file")!];
            // Without loopEnd the jump is at the end of the sound, and without loopStart it leads
            // to the beginning.
            var (from, to) = (Sound.Samples((double?)cue.Attribute("loopEnd") ?? sound.Seconds), Sound.Samples((double?)cue.Attribute("loopStart") ?? 0));
            // The 20 samples after the end of the loop must match those after its start. The
            // difference is scaled by the cue's volume: at 0.5 the samples may differ by 0.06.
            Assert.InRange(Enumerable.Range(0, 20).Max(i => Math.Abs(sound.Left[from + i] - sound.Left[to + i])) * ((double?)cue.Attribute("volume") ?? 1), 0, 0.03);
        });
    }

    [Fact]
    public void No_hero_shouts_and_none_mumbles()
    {
        var lines = Read(Directory.GetFiles(Sounds, "V_Hero_*.ogg", SearchOption.AllDirectories));
        var loudness = lines.Select(line => Loudness.Of(line.Sound)).ToList();
        Assert.NotEmpty(loudness);
        Assert.InRange(loudness.Max() - loudness.Min(), 0, 5);
    }

    /// <summary>
    /// Decodes in parallel, which may change the order, so each sound is returned with its path.
    /// </summary>
    private static List<(string Path, Sound Sound)> Read(IEnumerable<string> paths) => [.. paths.AsParallel().Select(path => (path, OggFile.Read(path)))];

    /// <summary>
    /// Takes the largest distance from zero in both channels, so -0.9 counts as 0.9.
    /// </summary>
    private static float Peak(Sound sound) => Math.Max(sound.Left.Max(Math.Abs), sound.Right.Max(Math.Abs));
}
