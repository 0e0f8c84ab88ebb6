using Tempolane.Songs.Mix;
using Tempolane.Songs.Score;
using Tempolane.Songs.Synth;
using static Tempolane.Songs.Score.TextBlocks;

namespace Tempolane.Songs.Sounds;

/// <summary>What the heroes say, from voices.txt: the same lines from ten throats.</summary>
public sealed class HeroVoices
{
    private const double SyllableSeconds = 0.15;
    private const double HeldSeconds = 0.34;
    private const double Peak = 0.68;

    private readonly List<Hero> _heroes = [];
    private readonly List<Line> _lines = [];

    public IReadOnlyList<Hero> Heroes => _heroes;
    public IReadOnlyList<Line> Lines => _lines;

    public static HeroVoices Read(string path, Dictionary<string, Patch> patches)
    {
        var voices = new HeroVoices();
        TextBlocks.Read(path, words =>
        {
            switch (words)
            {
                case ["hero", var id, var patch, var pitch, var head, var pace, .. var cues]:
                    voices._heroes.Add(new Hero(WholeNumber(id), patches.Named(patch).WithHead(Number(head)), SoundMaker.Pitch(pitch), Number(pace), cues));
                    break;
                case ["line", var cue, _, ..]:
                    voices.AddLine(cue, words[2..]);
                    break;
                default:
                    throw new FormatException("this is no whole \"hero\" or \"line\"");
            }

            return null;
        });
        return voices;
    }

    public Sound Speak(Hero hero, Line line)
    {
        var sound = new Sound(Sound.Samples(3));
        var at = 0.0;
        var before = hero.Pitch + 1;
        var seed = Dice.Seed(line.Cue + hero.Id);
        foreach (var syllable in line.Readings[hero.Id % line.Readings.Length])
        {
            var pitch = hero.Pitch + syllable.Height;
            var length = (syllable.IsHeld ? HeldSeconds : SyllableSeconds) / hero.Pace;
            Player.Play(hero.Throat, new Note(at, length * 0.95, pitch, 0.9f) { From = before, Syllable = syllable.Text }, seed++, sound);
            (at, before) = (at + length, pitch);
        }

        Leveler.Apply(sound);
        sound.Add(new Reverb(0.6, 0.4).Run(sound), 0, 0.1f);
        sound = sound.Cut(0, Sound.Samples(at + 0.35));
        sound.Fade(0.002, 0.1);
        sound.Scale((float)Peak / Math.Max(sound.Left.Max(Math.Abs), 1e-6f));
        return sound;
    }

    /// <summary>The lines that a hero speaks.</summary>
    public IEnumerable<Line> LinesOf(Hero hero) => _lines.Where(line => hero.Cues.Length == 0 || hero.Cues.Contains(line.Cue));

    private void AddLine(string cue, string[] words)
    {
        var scene = char.IsUpper(words[0][0]) ? words[0] : null;
        var readings = string.Join(' ', scene == null ? words : words[1..]).Split('|').Select(ReadSyllables).ToArray();

        // A player sees many results, so there a hero knows all readings: "Clear", "Clear2", ...
        var turns = scene?.StartsWith("Result", StringComparison.Ordinal) == true ? readings.Length : 1;
        _lines.AddRange(Enumerable.Range(0, turns).Select(turn => new Line(turn == 0 ? cue : $"{cue}{turn + 1}", scene, [.. readings[turn..], .. readings[..turn]])));
    }

    private static Syllable[] ReadSyllables(string reading) =>
    [
        .. reading.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(word => word.TrimEnd('-').Split('+') is [var text, var height]
            ? new Syllable(text, Number(height), word.EndsWith('-'))
            : throw new FormatException($"\"{word}\" is no syllable such as ya+4")),
    ];

    /// <summary>A hero's voice.</summary>
    /// <param name="Cues">The only lines that it speaks; none for all.</param>
    public sealed record Hero(int Id, Patch Throat, double Pitch, double Pace, string[] Cues)
    {
        public string Bank => $"V_Hero_{Id:00}";
    }

    /// <summary>A line with its readings, and the scene that it answers, if any.</summary>
    public sealed record Line(string Cue, string? Scene, Syllable[][] Readings)
    {
        /// <summary>Answers to scenes are called after their hero; the others have the same name in every bank.</summary>
        public string CueOf(Hero hero) => Scene == null ? Cue : $"{hero.Bank}_{Cue}";
    }

    /// <summary>What is sung on one note, so many semitones above the hero's own pitch.</summary>
    public readonly record struct Syllable(string Text, double Height, bool IsHeld);
}
