using System.Numerics;
using System.Xml.Linq;
using static Tempolane.Songs.Shows.ShowXml;

namespace Tempolane.Songs.Shows;

/// <summary>Writes the motion timeline: each hero's moves, place, face and mouth.</summary>
internal sealed class DanceWriter(ShowText show)
{
    /// <summary>Every move's length divides this many beats, so a clip can begin this far in and still reach its first pose on the beat.</summary>
    private const double CycleBeats = 48;
    private const double MoveFade = 0.17;
    private const double TravelBeats = 2;
    private const double FaceFade = 0.08;
    private const double MouthFade = 0.045;

    /// <summary>From left to right, the heroes stand 4 2 1 3 5.</summary>
    private static readonly int[] Columns = [2, 1, 3, 0, 4];

    /// <summary>Where a hero stands in a formation: to the audience's right, and away from it.</summary>
    public static Vector2 PlaceOf(ShowText show, string formation, int hero) => new(show.Stage("formations").Numbers(formation).AsSpan(hero * 2));

    /// <summary>Where a hero is at a second of the song, on the way from one formation to the next.</summary>
    public static Vector2 PlaceAt(ShowText show, double second, int hero)
    {
        var cues = show.Cues("formation");
        var at = Math.Max(cues.FindLastIndex(cue => cue.Start <= second + 1e-6), 0);
        var here = PlaceOf(show, cues[at].Word, hero);
        if (at == cues.Count - 1)
        {
            return here;
        }

        var next = cues[at + 1];
        var share = (float)Math.Clamp(1 - (next.Start - second) * next.Section.BeatsPerSecond / TravelBeats, 0, 1);
        return Vector2.Lerp(here, PlaceOf(show, next.Word, hero), share * share * (3 - 2 * share));
    }

    public XElement Write() => Timeline(show.Length, Enumerable.Range(0, ShowText.Heroes).SelectMany(hero => new[]
    {
        Track("AnimationTrack", Moves(show, hero).Select(cue => Move(cue, hero)), Set("name", $"Chara{NumberOf(hero)}")),
        CurvesTrack($"Chara{NumberOf(hero)} Place", Curve("", "Position", Places(hero))),
        CurvesTrack($"Chara{NumberOf(hero)} Face", Expressions(hero), Vowels(hero)),
        Track("RandomBlinkSettingsTrack", Blinks(hero), Set("name", $"CharaRandomBlink{NumberOf(hero)}")),
    }));

    /// <summary>A move that is written twice in a row goes on, so that one of two bars can end.</summary>
    public static List<Cue> Moves(ShowText show, int hero)
    {
        var moves = new List<Cue>();
        foreach (var cue in show.Cues(section => hero == 0 && show.HasSinger && section.Lines.ContainsKey("lead") ? "lead" : "dance"))
        {
            if (moves is [.., var last] && last.Word == cue.Word && last.Section == cue.Section)
            {
                moves[^1] = last with { End = cue.End };
            }
            else
            {
                moves.Add(cue);
            }
        }

        return moves;
    }

    public static string ClipOf(string move) => move.TrimEnd('~', '/');

    /// <summary>
    /// How far into its clip a hero is at a second of the song. "Move~" ripples from left to right by half beats; in "Move/" the right side is ahead by half the move and so mirrors the left.
    /// </summary>
    public static double BeatAt(ShowText show, Cue move, int hero, double second) => (second - move.Start) * move.Section.BeatsPerSecond + CycleBeats
        + move.Word[^1] switch { '~' => -0.5 * Columns[hero], '/' when Columns[hero] > 2 => show.Score.BeatsPerBar == 3 ? 3 : 2, _ => 0 };

    private int NumberOf(int part) => 1 + show.HeroOf(part);

    private XElement Move(Cue cue, int hero)
    {
        var start = Math.Max(0, cue.Start - MoveFade);
        return Clip("AnimationTrackClip", start, cue.End, Set("animation", "Dances/" + ClipOf(cue.Word)), Set("speed", cue.Section.BeatsPerSecond), Set("clipIn", BeatAt(show, cue, hero, start)));
    }

    /// <summary>The heroes' container is turned to face the audience, so both axes are reversed.</summary>
    private IEnumerable<string> Places(int hero)
    {
        Vector2? before = null;
        foreach (var cue in show.Cues("formation"))
        {
            var place = -PlaceOf(show, cue.Word, hero);
            if (before is { } from && from != place)
            {
                yield return Key(cue.Start - TravelBeats / cue.Section.BeatsPerSecond, from.X, 0, from.Y);
            }

            yield return SmoothKey(cue.Start, place.X, 0, place.Y);
            before = place;
        }
    }

    /// <summary>The faces of a line go round the heroes bar by bar, so that they never all look alike.</summary>
    private List<Cue> Faces(int hero) =>
    [
        .. show.Sections.SelectMany(section => Enumerable.Range(0, (int)section.Music.Beats / show.Score.BeatsPerBar).Select(bar =>
        {
            var (faces, seconds) = (section.Lines.Words("faces"), show.Score.BeatsPerBar / section.BeatsPerSecond);
            return new Cue(section, faces[(bar + hero) % faces.Length], section.Start + bar * seconds, section.Start + (bar + 1) * seconds);
        })),
    ];

    private IEnumerable<XElement> Expressions(int hero)
    {
        // A blink that its clip's end cuts short would leave the eyes half shut.
        yield return Curve("Face", "Shape.blend.fc_blink_Eye", [Key(0, 0)]);
        yield return Curve("Face", "Shape.blend.fc_blink_Eyebrow", [Key(0, 0)]);
        var faces = Faces(hero);
        foreach (var face in faces.Select(cue => cue.Word).Distinct())
        {
            var shape = "Shape.blend.fc_" + show.Stage("faces").Words(face)[0];
            yield return Curve("Face", shape + "_Eye", Switches(faces, cue => cue.Word == face));
            yield return Curve("Face", shape + "_Eyebrow", Switches(faces, cue => cue.Word == face));
        }

        foreach (var mouth in faces.Select(MouthOf).Distinct())
        {
            yield return Curve("Face", $"Shape.blend.fc_{mouth}_Mouth", Switches(faces, cue => MouthOf(cue) == mouth && !Sings(cue.Section, hero)));
        }

        string MouthOf(Cue cue) => show.Stage("faces").Words(cue.Word)[1];
    }

    private static IEnumerable<string> Switches(List<Cue> cues, Func<Cue, bool> isOn)
    {
        yield return Key(0, isOn(cues[0]) ? 100 : 0);
        foreach (var (before, cue) in cues.Zip(cues.Skip(1)).Where(pair => isOn(pair.First) != isOn(pair.Second)))
        {
            yield return Key(cue.Start - FaceFade, isOn(before) ? 100 : 0);
            yield return Key(cue.Start, isOn(cue) ? 100 : 0);
        }
    }

    private IEnumerable<XElement> Blinks(int hero) => Faces(hero).Where(cue => show.Stage("faces").Words(cue.Word).Contains("blinks"))
        .Select(cue => Clip("RandomBlinkSettingPlayableAsset", cue.Start, cue.End - FaceFade, Set("intervalSec", 0.6, 2.6), Set("oneTimeLengthSec", 0.14)));

    private static bool Sings(ShowSection section, int hero) =>
        section.Music.Notes.GetValueOrDefault(Mix.Mixer.Singer) is { Count: > 0 } && (section.Has("sing", "all") || section.Has("sing", Text(hero + 1)));

    /// <summary>The mouth opens to the vowel of each sung note and closes towards its end.</summary>
    private IEnumerable<XElement> Vowels(int hero) => "aiueo".Select(vowel => Curve("Face", "Shape.blend.fc_voice_" + char.ToUpperInvariant(vowel),
        show.Sections.Where(section => Sings(section, hero)).SelectMany(section => section.Music.Notes[Mix.Mixer.Singer]
            .Where(note => note.Syllable.LastOrDefault("aiueo".Contains, 'a') == vowel)
            .SelectMany(note => Mouth(Second(section.Music.StartBeat + note.Beat), Second(section.Music.StartBeat + note.Beat + note.Length)))).Prepend(Key(0, 0))));

    private double Second(double beat) => show.Score.Tempo.Seconds(show.Score.Swung(beat));

    private static string[] Mouth(double start, double end)
    {
        var fade = Math.Min(MouthFade, (end - start) / 4);
        return [Key(start + 0.001, 0), Key(start + fade, 100), Key(end - 1.5 * fade, 80), Key(end, 0)];
    }
}
