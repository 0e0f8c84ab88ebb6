/*
 * Tests the way from a song text to sound: parsing, accompaniment, versions, mixing, loudness and
 * the messages for mistakes. The tests for single rules write a small song through Read and look
 * at the parsed score or at the samples the mixer returns. Others read the shipped songs, charts,
 * sounds and patches and hold them to rules about each other, such as that no two songs sound too
 * much alike. Even the made-up songs are played with the shipped patches, so an edit to those can
 * change results here.
 */
using Tempolane.Songs;
using Tempolane.Songs.Charts;
using Tempolane.Songs.Mix;
using Tempolane.Songs.Output;
using Tempolane.Songs.Score;
using Tempolane.Songs.Sounds;
using Tempolane.Songs.Synth;

namespace Tempolane.Tests.Tools;

public sealed class SongToolTests : IDisposable
{
    /// <summary>
    /// Two bars at tempo 150 make 8 beats of 0.4 s, 3.2 s in all. Section a must stay last, because
    /// tests append indented lines to it, and the tune must keep its ending, which one test
    /// replaces by its exact text.
    /// </summary>
    private const string Song = """
        title Test
        tempo 150
        key C major
        kit festival -3
        voice sing singer-high 0 room 0.2 echo 0.2
        voice bass round-bass -6 duck 0.4
        beat four
          kick x x x x
        figure low 1 1 5 5
        section a
          chords C | F
          drums four
          bass low
          sing 1- 3- 5- 1'- | 6- -- -- ..
          words sing la ti
        """;

    private readonly string _folder = Directory.CreateTempSubdirectory("songs").FullName;

    public void Dispose() => Directory.Delete(_folder, recursive: true);

    /// <summary>Each song has a sound for hits and one for long notes that no other song has.</summary>
    [Fact]
    public void No_two_songs_share_the_sound_of_a_hit()
    {
        // Keeps only the sounds whose names contain "ByPitch_", from all banks of the shipped
        // list.
        var hits = RecipeReader.Read(Path.Combine(Folders.Assets("sounds"), "sounds.txt")).SelectMany(bank => bank.Sounds)
            .Where(sound => sound.Name.Contains("ByPitch_", StringComparison.Ordinal)).ToList();
        // Builds the two names each song needs and takes away those that exist, so what is left is
        // missing.
        Assert.Empty(ChartCommands.Songs.SelectMany(song => new[] { $"SE_Notes_JudgementByPitch_{song}", $"SE_Notes_NodeByPitch_{song}" })
            .Except(hits.Select(sound => sound.Name)).Select(name => $"assets/sounds/sounds.txt has no sound {name}"));
        // Two sounds are alike when all their parts read the same, whatever their names are. The
        // names are joined only for the message of the failure.
        Assert.Empty(hits.GroupBy(sound => string.Join(" | ", sound.Parts.Select(part => string.Join(' ', part))), sound => sound.Name)
            .Where(alike => alike.Count() > 1).Select(alike => $"{string.Join(" and ", alike)} sound alike"));
    }

    [Fact]
    public void The_same_score_gives_the_same_file_and_clips_nowhere()
    {
        var files = new[] { "one.ogg", "two.ogg" }.Select(name => Path.Combine(_folder, name)).ToArray();
        foreach (var file in files)
        {
            // A fresh mixer for each file means that the two runs share no state, so equal bytes
            // show that nothing depends on chance or on an earlier run.
            var (mix, singer) = new Mixer(Read(Song), Patches()).Play();
            Assert.True(singer!.Left.Max(Math.Abs) > 0.01);
            OggFile.Write(file, mix, "Test");
        }

        Assert.Equal(File.ReadAllBytes(files[0]), File.ReadAllBytes(files[1]));
        // Peak and loudness are measured on the decoded file, because lossy coding can push a peak
        // above that of the mix. The loudness may lie between -13.2 and -11.8.
        var heard = OggFile.Read(files[0]);
        Assert.InRange(heard.Left.Max(Math.Abs), 0.3, 0.99);
        Assert.Equal(-12.5, Loudness.Of(heard), 0.7);
    }

    [Fact]
    public void Music_of_the_menus_is_as_long_as_its_bars()
    {
        var (mix, _) = new Mixer(Read("loops\n" + Song), Patches()).Play();
        // 8 beats of 0.4 s are 3.2 s. Any tail after the last bar would leave a gap or a stumble
        // when the music repeats.
        Assert.Equal(8 * 0.4, mix.Seconds, 4);
    }

    [Fact]
    public void Music_begins_from_silence_and_repeats_without_a_click()
    {
        var (song, _) = new Mixer(Read(Song), Patches()).Play();
        Assert.InRange(Math.Abs(song.Left[0]), 0, 0.001);

        // Over the seam the sound moves on as it does around it.
        var (loop, _) = new Mixer(Read("loops\n" + Song.Replace("sing 1- 3- 5- 1'- | 6- -- -- ..", "sing 1- 3- 5- 1'- | 6- -- -- --", StringComparison.Ordinal)), Patches()).Play();
        // Takes the largest step between neighbouring samples in the 400 steps after the start and
        // the 400 before the end. The last sample and the first are neighbours when the loop
        // repeats, so their step may not be larger than that. The tune above is held to the end so
        // that the seam lies in sound and not in a rest.
        var around = Enumerable.Range(1, 400).SelectMany(i => new[] { loop.Left[i] - loop.Left[i - 1], loop.Left[^i] - loop.Left[^(i + 1)] }).Max(Math.Abs);
        Assert.InRange(Math.Abs(loop.Left[0] - loop.Left[^1]), 0, around);
    }

    /// <summary>
    /// Only the first row has everything that hides a voice: like octave, like rhythm and like
    /// loudness. The others change one thing each: 4 dB of distance instead of 1, another rhythm,
    /// or an octave higher.
    /// </summary>
    [Theory]
    [InlineData("1- 3- 5- 1'- | 6- -- -- ..", -16, true)]
    [InlineData("1- 3- 5- 1'- | 6- -- -- ..", -19, false)]
    [InlineData("1 3 5 1 | 66 66 66 66", -16, false)]
    [InlineData("1'- 3'- 5'- 1''- | 6'- -- -- ..", -16, false)]
    public void Voices_hide_each_other_in_one_octave_and_rhythm(string notes, double loudness, bool hide)
    {
        // The voice is declared before the song, and its notes are appended to section a, the last
        // one. The loudness of each voice is handed in, so nothing is mixed.
        var score = Read($"voice two singer-low 0\n{Song}\n  two {notes}");
        Assert.Equal(hide ? ["sing and two in a"] : [], Crowding.Of(score, [("drums", -15), ("sing", -15), ("two", loudness)]));
    }

    /// <summary>Chance decided once whether the waves of a note added up or cancelled each other.</summary>
    [Fact]
    public void An_instrument_plays_every_note_equally_loud()
    {
        // Patches with a noise wave are left out. Each of the others plays the same note with
        // twelve seeds, and its loudest and quietest result may lie at most 4 dB apart.
        var uneven = Patches().Values.Where(patch => patch.Waves.All(wave => wave.Kind != WaveKind.Noise)).Select(patch =>
        {
            var levels = Enumerable.Range(0, 12).Select(seed =>
            {
                var sound = new Sound(Sound.Samples(0.3));
                Player.Play(patch, new Note(0, 0.3, 55, 0.8f) { Syllable = "la" }, (uint)seed, sound);
                // Left and right are added before measuring, so waves that cancel each other
                // between the two sides count as quiet.
                return Sound.ToDecibels(Math.Sqrt(sound.Left.Zip(sound.Right, (left, right) => (double)(left + right) * (left + right)).Average()));
            }).ToList();
            return (patch.Name, Spread: levels.Max() - levels.Min());
        }).Where(patch => patch.Spread > 4);
        Assert.Empty(uneven);
    }

    [Fact]
    public void A_phrase_after_a_rest_begins_without_a_shout()
    {
        var sound = new Sound(Sound.Samples(3));
        for (var i = 0; i < sound.Length; i++)
        {
            // A steady sine with silence between samples 44100 and 88200. A leveler that turned
            // itself up during the rest would play the return too loud.
            sound.Left[i] = sound.Right[i] = i is > 44100 and < 88200 ? 0 : 0.3f * MathF.Sin(i * 0.05f);
        }

        Leveler.Apply(sound);
        // Compares the first 3800 samples after the rest with the settled end of the same sine;
        // they may be a fifth louder at most.
        Assert.InRange(sound.Left[88200..92000].Max(), 0, 1.2 * sound.Left[120000..].Max());
    }

    /// <summary>
    /// The bars hold C and F for two beats each, then G and Em for four. In the bass the F, 41,
    /// replaces the fifth the figure asks for on beat 3 of the first bar. Its "n" notes give 45,
    /// the third of F, then 41, a step above the E, and at last 43, the third of E minor.
    /// </summary>
    [Fact]
    public void Accompaniment_follows_the_chords_and_words_skip_bar_lines()
    {
        var section = Read("""
            tempo 120
            key C major
            voice sing singer-high 0
            voice pad warm-pad 0
            voice bass round-bass 0
            figure hold x - - -
            figure walk 1 . 5 n
            section a
              chords C F | G | Em
              pad hold
              bass walk
              sing 1 2 3 4
              words sing la | ti
            """).Sections[0];

        // The pad strikes again at each change of chord, not only at each bar, and holds until the
        // next one.
        Assert.Equal([0, 2, 4, 8], section.Notes["pad"].Select(note => note.Beat));
        Assert.All(section.Notes["pad"], note => Assert.Equal(Math.Min(4, note.Beat < 4 ? 2 : 4), note.Length));

        // The F comes with its chord. The last note of each bar leads on: a third when the next root is near, else a step beside it.
        Assert.Equal([36, 41, 45, 43, 50, 41, 40, 47, 43], section.Notes["bass"].Select(note => note.Pitches[0]));
        // Two words serve four notes by starting over, and the bar line between them takes no
        // note.
        Assert.Equal(["la", "ti", "la", "ti"], section.Notes["sing"].Select(note => note.Syllable));
    }

    [Theory]
    [InlineData("sing 1 2 3", "3 beats")]
    [InlineData("sing 1 2 9 3", "degrees 1 to 7")]
    [InlineData("horn 1 2 3 4", "no voice \"horn\"")]
    [InlineData("drums none", "no beat \"none\"")]
    [InlineData("wide horn", "no voice \"horn\"")]
    [InlineData("opens 300", "a word or a number is missing")]
    [InlineData("shift up", "\"up\" is no whole number")]
    [InlineData("sing 1 2 3 4\n  words sing la xq", "nobody can sing \"xq\"")]
    public void A_mistake_names_its_line_and_section(string line, string message)
    {
        // The faulty line is appended last, so the number of lines in the text is also the number
        // the message must give.
        var text = Song + "\nsection b\n  chords C\n  " + line;
        AssertNamed($"test.song, line {text.Split('\n').Length}, section b: ", message, () => Read(text));
    }

    [Theory]
    [InlineData("preview b 12", "no section \"b\"")]
    [InlineData("beat two\n  kcik x x x x", "no drum \"kcik\"")]
    [InlineData("voice horn hron 0", "no patch \"hron\"")]
    public void A_mistake_in_what_a_song_plays_names_its_line(string lines, string message)
    {
        var text = Song + "\n" + lines;
        // Reading and playing both happen inside the call, so the mistake may be found in either,
        // but the message must still name the line.
        AssertNamed($"test.song, line {text.Split('\n').Length}: ", message, () => new Mixer(Read(text), Patches()).Play());
    }

    [Theory]
    [InlineData("hero 11 singer-hihg A4 1 1", "no patch \"singer-hihg\"")]
    [InlineData("hero 11 singer-high A4", "no whole \"hero\"")]
    [InlineData("line Tap ya4", "no syllable")]
    public void A_mistake_in_the_heroes_voices_names_its_line(string line, string message)
    {
        var path = Path.Combine(_folder, "voices.txt");
        File.WriteAllText(path, "# Voices\n" + line);
        AssertNamed("voices.txt, line 2: ", message, () => HeroVoices.Read(path, Patches()));
    }

    /// <summary>"songs score" tells in what.</summary>
    [Fact]
    public void Any_two_songs_differ_in_most_of_what_one_hears_first()
    {
        // Skipping i + 1 songs compares each pair once and no song with itself.
        var songs = ChartCommands.Songs.Select(song => (Name: song, Traits: Traits.Of(ScoreReader.Read(Path.Combine(Folders.Songs, song + ".song"))))).ToList();
        Assert.Empty(songs.SelectMany((song, i) => songs.Skip(i + 1).Where(other => song.Traits.DifferencesTo(other.Traits) < Traits.LeastDifferences)
            .Select(other => $"{song.Name} is too much like {other.Name}: {song.Traits} / {other.Traits}")));
        // The shipped songs must use exactly three different meters, so a song in a fourth would
        // fail as well.
        Assert.Equal(3, songs.Select(song => song.Traits.Meter).Distinct().Count());
    }

    /// <summary>
    /// Gives each version its own test case, so a failure names the version.
    /// </summary>
    public static TheoryData<string> Versions() => [.. ChartCommands.Songs.SelectMany(ScoreReader.VersionsOf).Select(version => version.Name)];

    /// <summary>All versions of a song share its charts, and hits sound the pitches of its first tune.</summary>
    [Theory]
    [MemberData(nameof(Versions))]
    public void The_notes_of_a_song_fit_its_other_versions(string name)
    {
        // A version has no charts of its own; they are read under the name of the song it belongs
        // to, and against that song's score.
        var version = ScoreReader.Read(Path.Combine(Folders.Songs, name + ".song"));
        var score = ScoreReader.Read(Path.Combine(Folders.Songs, version.VersionOf + ".song"));
        var charts = ChartText.Read(Path.Combine(Folders.Assets("charts"), version.VersionOf + ".chart"), score).Charts;
        var (first, other) = (new Accents(score), new Accents(version));
        var (firstTune, otherTune) = (new Tune(score), new Tune(version));
        Assert.All(charts, chart =>
        {
            // Turns each beat into a place on the grid of the first song and keeps the notes that
            // lie on its melody. The same places are then looked up in the version.
            var sung = chart.Notes.Select(note => (int)Math.Round(note.Beat * first.PerBeat)).Where(place => first.Melody[place] != null).ToList();
            // Nine in ten of these notes must be sung in the version too: of 200, at least 180.
            Assert.InRange(sung.Count(place => other.Melody[place] != null), 0.9 * sung.Count, sung.Count);
            // Once the transposition is taken out, a remainder of 1 or 11 is a semitone up or down
            // in any octave, which clashes with the sound of the hit. Adding 120 keeps the number
            // positive, since % keeps the sign in C#: -1 becomes 119, and so 11. At most 6 in 100
            // notes may clash.
            Assert.InRange(chart.Notes.Count(note => ((int)otherTune.At(note.Beat) - (int)firstTune.At(note.Beat) - version.Transposed + 120) % 12 is 1 or 11), 0, 0.06 * chart.Notes.Count);
        });

        // Nobody plays a song again for the same tune.
        Assert.True(score.Sections.Zip(version.Sections).Count(pair => Pitches(score, pair.First, 0).SequenceEqual(Pitches(version, pair.Second, version.Transposed))) <= 2);

        // Compares pitches without their octave and without the transposition. A section with no
        // leader gives an empty list, so two such sections count as the same tune and use up one
        // of the two allowed.
        static IEnumerable<double> Pitches(SongScore score, Section section, int transposed) =>
            score.Leader(section) is { } leader ? section.Notes[leader].Select(note => (note.Pitches[0] - transposed) % 12) : [];
    }

    /// <summary>
    /// The version writes a new tune for section a only, yet b must have it as well, because b is
    /// like a. Degrees 3 and 1 are 64 and 60, three semitones lower 61 and 57. "without bass" also
    /// removes the line that b adds, while the drums stay: 4 kicks in each of 2 bars.
    /// </summary>
    [Fact]
    public void A_version_takes_over_what_it_does_not_write_itself()
    {
        File.WriteAllText(Path.Combine(_folder, "1.song"), Song + "\nsection b like a\n  bass low");
        File.WriteAllText(Path.Combine(_folder, "1_101.song"), """
            of 1
            transpose -3
            without bass
            voice sing singer-low 0
            section a
              sing 3- -- 1- --
            """);
        var version = ScoreReader.Read(Path.Combine(_folder, "1_101.song"));
        Assert.Equal(("1", "singer-low", false), (version.VersionOf, version.Lines["sing"].Patch, version.Lines.ContainsKey("bass")));
        Assert.All(version.Sections, section =>
        {
            Assert.Equal([61, 57], section.Notes["sing"].Select(note => note.Pitches[0]));
            Assert.Equal((8, 8), (section.Drums.Count, section.Beats));
        });
    }

    /// <summary>
    /// Assert.Throws accepts exactly FormatException and no derived type. The place must open the
    /// message, while the reason may stand anywhere in it.
    /// </summary>
    private static void AssertNamed(string place, string message, Action read)
    {
        var failure = Assert.Throws<FormatException>(read);
        Assert.StartsWith(place, failure.Message, StringComparison.Ordinal);
        Assert.Contains(message, failure.Message, StringComparison.Ordinal);
    }

    private static Dictionary<string, Patch> Patches() =>
        PatchReader.Read(Path.Combine(Tempolane.Engine.AssetFolder.Find(), "songs", "patches.txt"));

    /// <summary>
    /// The file name is part of the expected messages, so it cannot change alone. Each call
    /// overwrites the song before it.
    /// </summary>
    private SongScore Read(string text)
    {
        var path = Path.Combine(_folder, "test.song");
        File.WriteAllText(path, text);
        return ScoreReader.Read(path);
    }
}
