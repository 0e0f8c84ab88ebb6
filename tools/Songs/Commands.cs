/*
 * Picks a command by the first word and hands it the rest; the number returned is 1 for unknown
 * words or a chart run that reports failure, and 0 otherwise, while exceptions pass to the caller.
 * Render does its work here: for each score it reads, mixes and writes the song, then prints what
 * the balance says about lines that cover or rub each other. MeasureFile goes the other way, from
 * a finished Ogg file back to its score.
 */
using System.Diagnostics;
using Tempolane.Songs.Mix;
using Tempolane.Songs.Output;
using Tempolane.Songs.Score;
using Tempolane.Songs.Synth;

namespace Tempolane.Songs;

/// <summary>What the tool can be asked to do.</summary>
public static class Commands
{
    private const string Help = """
        songs render [NAME...]            play scores from assets/songs into Ogg files beside them
        songs sounds                      make the short sounds of assets/sounds/sounds.txt
        songs draft NAME                  write a first chart from the accents of a score, to be worked on by hand
        songs score [NAME...]             hold melody, key and mix against what pop songs do
        songs charts [--tables] [NAME...] check the charts in assets/charts and compile them for the live; with --tables,
                                          write their levels and the scores for ranks into the game's tables
        songs monitors                    compile what the stage's monitors show, from assets/monitors
        songs shows [NAME...]             compile the shows in assets/shows for the 3D live
        songs measure FILE.ogg [PICTURE]  print loudness, peaks and silence, and draw the sound
        """;

    public static int Run(string[] words)
    {
        switch (words)
        {
            case ["render", ..]:
                Render(words[1..]);
                return 0;
            case ["sounds"]:
                SoundCommands.Make();
                return 0;
            case ["draft", var name]:
                ChartCommands.Draft(name);
                return 0;
            case ["score", ..]:
                ScoreAims.Print(words[1..]);
                return 0;
            // Has to stand before the plain charts pattern, which matches these words too. The
            // flag counts only right after charts; further on it is passed along as a name.
            case ["charts", "--tables", ..]:
                return ChartCommands.Compile(words[2..], writesTables: true) ? 0 : 1;
            case ["charts", ..]:
                return ChartCommands.Compile(words[1..], writesTables: false) ? 0 : 1;
            case ["monitors"]:
                MonitorCommands.Compile();
                return 0;
            case ["shows", ..]:
                Shows.ShowCommands.Compile(words[1..]);
                return 0;
            case ["measure", var file, ..]:
                // Without a third word this is null and no picture is drawn; words after it are
                // ignored.
                MeasureFile(file, words.ElementAtOrDefault(2));
                return 0;
            default:
                Console.Error.WriteLine(Help);
                return 1;
        }
    }

    private static void MeasureFile(string file, string? picture)
    {
        var sound = OggFile.Read(file);
        Measure.Print(sound, Console.Out);
        // Song_Dawn.ogg leads to Dawn.song in the songs folder. A file without such a score is
        // still measured, only the grid is left out.
        var score = Path.Combine(Folders.Songs, Path.GetFileNameWithoutExtension(file).Replace("Song_", "", StringComparison.Ordinal) + ".song");
        if (File.Exists(score))
        {
            Grid.Print(sound, ScoreReader.Read(score), Console.Out);
        }

        if (picture != null)
        {
            Picture.Draw(sound, picture);
        }
    }

    private static void Render(string[] names)
    {
        var folder = Folders.Songs;
        var patches = PatchReader.Read(Path.Combine(folder, "patches.txt"));
        // Names come without folder or ending. With none given, the scores of the folder are
        // played in ordinal order, which does not depend on the machine's language.
        var scores = names.Length > 0
            ? names.Select(name => Path.Combine(folder, name + ".song"))
            : Directory.GetFiles(folder, "*.song").Order(StringComparer.Ordinal);
        foreach (var path in scores)
        {
            var watch = Stopwatch.StartNew();
            var score = ScoreReader.Read(path);
            var mixer = new Mixer(score, patches);
            try
            {
                // Balance is filled by Mixer.Play, so the prints below count on the mixer having
                // been played by the time Write returns; MaxBy would throw on an empty balance.
                new SongFiles(score, folder).Write(mixer);
            }
            catch (FormatException fault) when (!fault.Message.StartsWith(score.Name, StringComparison.Ordinal))
            {
                // Puts the song's name before a message that lacks it, so that a run over many
                // songs tells which one failed. A message that already starts with the name passes
                // the filter untouched. Either way the exception ends the run, and later songs are
                // not rendered.
                throw new FormatException($"{score.Name}: {fault.Message}", fault);
            }

            Console.WriteLine($"{score.Name} {score.Title}: {mixer.Seconds:0.0} s long, {watch.Elapsed.TotalSeconds:0.0} s of work");
            BankFiles.WriteSong(score, folder);
            BankFiles.WritePreviews(folder);

            Console.WriteLine("  " + string.Join("  ", mixer.Balance.Select(line => $"{line.Line} {line.Lufs:0.0}")));
            // Asked only of songs with a singer. The pattern names the loudest line and at the
            // same time demands that it is not the singer; the drums are in the balance as well
            // and can be the answer.
            if (score.Lines.ContainsKey(Mixer.Singer) && mixer.Balance.MaxBy(line => line.Lufs).Line is var loudest and not Mixer.Singer)
            {
                Console.WriteLine($"  louder than the singer: {loudest}");
            }

            foreach (var pair in Crowding.Of(score, mixer.Balance))
            {
                Console.WriteLine($"  hide each other: {pair}");
            }

            foreach (var clash in Clashes.Of(score))
            {
                Console.WriteLine($"  rubs: {clash}");
            }
        }
    }
}
