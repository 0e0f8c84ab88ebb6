/*
 * Turns the show's colour cues into three separate XML trees: a timeline of light tracks, the
 * entries of the light rig and the values of the stage's materials. Nearly all of them walk the
 * same list of colour cues, taken once at construction. For each cue, LevelOf reads a strength
 * from the lights that hold at its start, while Index, Tinted and Dimmed resolve one of its two
 * colour names through Palette. Rim positions, wall patterns and beam swings follow cues of their
 * own instead.
 */
using System.Xml.Linq;
using Tempolane.Engine;
using static Tempolane.Songs.Shows.ShowXml;

namespace Tempolane.Songs.Shows;

/// <summary>Writes the lighting timeline, the entries of the light rig and the values of the stage's materials.</summary>
internal sealed class LightWriter(ShowText show)
{
    // The material sets and light types of the template LiveShowStage.
    private const int WashSet = 1, RimSet = 2;
    private const int TopBeams = 1, FloorBeams = 2, Arches = 3, WallBack = 4, WallFront = 5, Lanterns = 6;
    /// <summary>
    /// These go into colorIndex directly, beside indices that Palette looks up by name, so they
    /// must stay in step with its numbering by hand.
    /// </summary>
    private const int NightIndex = 12, GoldIndex = 4, DefaultIndex = 30;

    private readonly List<Cue> _colors = show.Cues("colors");

    /// <summary>
    /// The order is data: LevelOf uses a member's position as the index into the numbers of a
    /// lights preset. LeadSpot reads the fourth number and Lanterns the eighth, so moving a member
    /// silently shifts the meaning of every preset.
    /// </summary>
    private enum Level { Wall, TopBeams, FloorBeams, LeadSpot, OtherSpots, Floor, OthersLit, Lanterns }

    /// <summary>
    /// Only the flare's first point follows the wall: at a wall level of 0.5 its alpha is 0.175,
    /// while the other two stay at 0.15 and 0.
    /// </summary>
    public XElement Lighting() => Timeline(show.Length,
    [
        IndexTrack(WashSet, -1, cue => Index(cue, 0)),
        .. Enumerable.Range(0, ShowText.Heroes).SelectMany(HeroTracks),
        .. ArtSpot(),
        Track("StageFogControlTrack", _colors.Select(cue => FadingClip("StageFogControl", cue, new XElement("Data",
            Set("fogColorStart", Dimmed(cue, 0, 0.2f)), Set("fogColorEnd", Dimmed(cue, 0, 0.7f)), Set("fogIntensity", 0.8),
            Set("fogDistanceStart", 12), Set("fogDistanceEnd", 32), Set("fogHeightStart", -2), Set("fogHeightEnd", 9))))),
        Track("SharedPostProcessingAnimationTrack", _colors.Select(cue => FadingClip("SharedPostProcessingAnimation", cue, new XElement("flare", new XElement("colorPoints",
            Point(Tinted(cue, 1, 0.35f * LevelOf(cue, Level.Wall)), 0), Point(Tinted(cue, 0, 0.15f), 0.45), Point(Tinted(cue, 0, 0), 1))))), Set("type", "Flare")),
    ]);

    /// <summary>
    /// Beams at level 0 get colour index 0 instead of their palette colour. Lanterns stay gold;
    /// their level serves as the animation state, and their speed is the section's beats per
    /// second.
    /// </summary>
    public XElement Rig() => new("StageDirectorDataAsset", new XElement("lightingDataList", _colors.SelectMany(cue => new[]
    {
        Light(cue, TopBeams, LevelOf(cue, Level.TopBeams) > 0 ? Index(cue, 1) : 0),
        Light(cue, FloorBeams, LevelOf(cue, Level.FloorBeams) > 0 ? Index(cue, 0) : 0),
        Light(cue, Arches, Index(cue, 1)),
        Light(cue, WallBack, Index(cue, 0)),
        Light(cue, WallFront, Index(cue, 1)),
        Light(cue, Lanterns, GoldIndex),
        ShowXml.Entry("StageLightingData", FadeStart(cue), cue.End, Set("trackType", "Animation"), Set("lightType", Lanterns), Set("animStateIndex", LevelOf(cue, Level.Lanterns))),
        ShowXml.Entry("StageLightingData", FadeStart(cue), cue.End, Set("trackType", "AnimSpeed"), Set("lightType", Lanterns), Set("animSpeed", cue.Section.BeatsPerSecond)),
    })));

    /// <summary>
    /// A walls or beams preset packs two vectors: numbers one to four feed the first property, five
    /// to eight the second. Walls switch exactly on their cue, while beam swings begin earlier by
    /// the fade.
    /// </summary>
    public XElement Materials() => new("StageThroughColorDataAsset", new XElement("data",
        Levels("ShowWall", Level.Wall), Levels("ShowArch", Level.Wall), Levels("ShowDeck", Level.Wall), Levels("ShowPiece", Level.Wall), Levels("ShowGlow", Level.Wall), Levels("ShowSpeaker", Level.Wall),
        Levels("ShowTopBeam", Level.TopBeams), Levels("ShowFloorBeam", Level.FloorBeams),
        Vectors("ShowWall", "_Waves", "wall", "walls", 0, fade: 0), Vectors("ShowWall", "_Style", "wall", "walls", 4, fade: 0),
        Vectors("ShowTopBeam", "_Swing", "beams", "beams", 0, Fade), Vectors("ShowFloorBeam", "_Swing", "beams", "beams", 4, Fade)));

    /// <summary>One of the two names of a word such as "violet+gold".</summary>
    private static string NameOf(Cue cue, int which) => cue.Word.Split('+')[which];

    private static XElement Point(string color, double t) => new("Point", Set("color", color), Set("t", t));

    private static XElement Light(Cue cue, int type, int colorIndex) => ShowXml.Entry("StageLightingData", FadeStart(cue), cue.End, Set("lightType", type), Set("colorIndex", colorIndex));

    private static XElement Property(string material, string name, string list, IEnumerable<XElement> entries) =>
        new("NewThroughList", Set("materialName", material), Set("paramName", name), new XElement(list, entries));

    /// <summary>
    /// Asking for name 1 of a word without a '+' fails with an index out of range, so each colour
    /// cue needs two names.
    /// </summary>
    private static int Index(Cue cue, int which) => Palette.IndexOf(NameOf(cue, which));

    /// <summary>Lights change together with the colours: each pair takes the level that holds where it begins.</summary>
    private float LevelOf(Cue cue, Level level) =>
        show.Stage("lights").Numbers(cue.Section.Cues("lights").Last(lights => lights.Start < cue.Start + 1e-6).Word)[(int)level];

    /// <summary>
    /// Strength goes into the alpha and leaves the hue alone, whereas Dimmed mixes it into the
    /// colour itself, from black at 0 to the full colour at 1.
    /// </summary>
    private static string Tinted(Cue cue, int which, float alpha) => Color.Parse(Palette.ColorOf(NameOf(cue, which))).WithAlpha(alpha).ToHex();

    private static string Dimmed(Cue cue, int which, float share) => Color.Lerp(Color.Black, Color.Parse(Palette.ColorOf(NameOf(cue, which))), share).ToHex();

    private XElement IndexTrack(int set, int hero, Func<Cue, int> index) => Track("ColorIndexControlTrack",
        _colors.Select(cue => FadingClip("ColorIndexControlClip", cue, Set("colorIndex", index(cue)))), Set("materialSetIndex", set), Set("characterIndex", hero));

    /// <param name="part">The place in the show whose light this is; whoever takes it wears it.</param>
    private IEnumerable<XElement> HeroTracks(int part)
    {
        var spot = part == 0 ? Level.LeadSpot : Level.OtherSpots;
        // This number is only for the characterIndex attribute; levels and formation places go by
        // part, and mixing the two up would light the wrong hero.
        var hero = show.HeroOf(part);
        var who = Set("characterIndex", hero);
        // The order of the tests matters: with OthersLit at 0, the others go to night even under a
        // full wall. Otherwise, at a wall level of 0.6, the lead keeps the default and the others
        // take the cue's first colour.
        yield return IndexTrack(WashSet, hero, cue => part > 0 && LevelOf(cue, Level.OthersLit) == 0 ? NightIndex : LevelOf(cue, Level.Wall) >= 1 || part == 0 ? DefaultIndex : Index(cue, 0));
        yield return IndexTrack(RimSet, hero, cue => Index(cue, 1));
        yield return Track("CharaSpotLightColorTrack", _colors.Select(cue => FadingClip("CharaSpotLightColorClip", cue,
            Set("lightColor", part == 0 ? Color.Parse("#FFF0DC").WithAlpha(LevelOf(cue, spot)).ToHex() : Tinted(cue, 1, LevelOf(cue, spot))))), who, Set("trackType", "Corne"));
        // The base of 0.2 keeps some light at the feet when the spot is at level 0; at level 1 the
        // alpha is 0.6.
        yield return Track("CharaSpotLightColorTrack", _colors.Select(cue => FadingClip("CharaSpotLightColorClip", cue,
            Set("lightColor", Tinted(cue, 1, 0.2f + 0.4f * LevelOf(cue, spot))))), who, Set("trackType", "Foot"));
        // Width and depth grow from 0.9 at level 0 to 1.2 at level 1, while the height stays 1.
        yield return Track("CharaSpotLightScaleTrack", _colors.Select(cue => FadingClip("CharaSpotLightScaleClip", cue,
            new XElement("behaviour", Set("scale", 0.9 + 0.3 * LevelOf(cue, spot), 1, 0.9 + 0.3 * LevelOf(cue, spot))))), who, Set("trackType", "Foot"));

        // The rim comes from the middle of the wall behind the heroes.
        yield return Track("CharaLightPositionTrack", show.Cues("formation").Select(cue => FadingClip("CharaLightPositionClip", cue,
            Set("position", DanceWriter.PlaceOf(show, cue.Word, part).X > 0 ? -5 : 5, 5, 1))), who, Set("type", "RimSource"));
    }

    /// <summary>
    /// Each property needs its own track, because useType names the one value that the track's
    /// clips carry.
    /// </summary>
    private IEnumerable<XElement> ArtSpot() => new (string Type, Func<Cue, XAttribute> Value)[]
    {
        ("Color1", cue => Set("color1", Tinted(cue, 0, 1))),
        ("Color2", cue => Set("color2", Tinted(cue, 1, 1))),
        ("Intensity", cue => Set("intensity", LevelOf(cue, Level.Floor))),
    }.Select(property => Track("ArtSpotControlTrack", _colors.Select(cue => FadingClip("ArtSpotControl", cue, new XElement("Data", property.Value(cue)))), Set("useType", property.Type)));

    private XElement Levels(string material, Level level) =>
        Property(material, "_Level", "floatList", _colors.Select(cue => ShowXml.Entry("NewThroughFloatData", FadeStart(cue), cue.End, Set("param", LevelOf(cue, level)))));

    /// <summary>
    /// A cue at the very start cannot begin its fade before second 0, hence the clamp. Skip and
    /// Take raise no error on a preset that is too short, they just pass on fewer numbers.
    /// </summary>
    private XElement Vectors(string material, string name, string line, string list, int first, double fade) => Property(material, name, "vector4List", show.Cues(line).Select(cue =>
        ShowXml.Entry("NewThroughVector4Data", Math.Max(0, cue.Start - fade), cue.End, Set("param", [.. show.Stage(list).Numbers(cue.Word).Skip(first).Take(4).Select(number => (double)number)]))));
}
