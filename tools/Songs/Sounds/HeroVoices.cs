using System.Globalization;
using Tempolane.Songs.Mix;
using Tempolane.Songs.Synth;
using static Tempolane.Songs.Score.TextBlocks;

namespace Tempolane.Songs.Sounds;

/// <summary>What the heroes say, from voices.txt: the same lines from ten throats.</summary>
public sealed class HeroVoices(Dictionary<string, Patch> patches)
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
        var voices = new HeroVoices(patches);
        foreach (var text in File.ReadLines(path))
        {
            var words = text.Split(' ', StringSplitOptions.RemoveEmptyEntries);
            if (words is ["hero", var id, var patch, var pitch, var head, var pace, .. var cues])
            {
                voices._heroes.Add(new Hero(int.Parse(id, CultureInfo.InvariantCulture), patch, SoundMaker.Pitch(pitch), Number(head), Number(pace), cues));
            }
            else if (words is ["line", var cue, ..])
            {
                var hasScene = char.IsUpper(words[2][0]);
                var readings = string.Join(' ', words[(hasScene ? 3 : 2)..]).Split('|', StringSplitOptions.TrimEntries);
                var scene = hasScene ? words[2] : null;

                // A player sees many results, so there a hero knows all readings: "Clear", "Clear2", ...
                var turns = scene?.StartsWith("Result", StringComparison.Ordinal) == true ? readings.Length : 1;
                voices._lines.AddRange(Enumerable.Range(0, turns).Select(turn => new Line(turn == 0 ? cue : $"{cue}{turn + 1}", scene, [.. readings[turn..], .. readings[..turn]])));
            }
        }

        return voices;
    }

    public Sound Speak(Hero hero, Line line)
    {
        var patch = patches[hero.Patch].WithHead(hero.Head);
        var sound = new Sound(Sound.Samples(3));
        var at = 0.0;
        var before = hero.Pitch + 1;
        var seed = Dice.Seed(line.Cue + hero.Id);
        foreach (var word in line.Readings[hero.Id % line.Readings.Length].Split(' '))
        {
            var held = word.EndsWith('-');
            var parts = word.TrimEnd('-').Split('+');
            var pitch = hero.Pitch + Number(parts[1]);
            var length = (held ? HeldSeconds : SyllableSeconds) / hero.Pace;
            Player.Play(patch, new Note(at, length * 0.95, pitch, 0.9f) { From = before, Syllable = parts[0] }, seed++, sound);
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

    /// <summary>A hero's voice.</summary>
    /// <param name="Cues">The only lines that it speaks; none for all.</param>
    public sealed record Hero(int Id, string Patch, double Pitch, double Head, double Pace, string[] Cues)
    {
        public string Bank => $"V_Hero_{Id:00}";
    }

    /// <summary>A line with its readings, and the scene that it answers, if any.</summary>
    public sealed record Line(string Cue, string? Scene, string[] Readings)
    {
        /// <summary>Answers to scenes are called after their hero; the others have the same name in every bank.</summary>
        public string CueOf(Hero hero) => Scene == null ? Cue : $"{hero.Bank}_{Cue}";
    }
}
