/*
 * Turns plain numbers and names into the XElement trees of timelines and stage data. A timeline
 * holds tracks, a track holds clips or curves, and callers pass the finished inner elements to the
 * outer ones. Numbers reach the XML through Text, so they share one precision and one
 * culture-independent format. The class keeps no state.
 */
using System.Globalization;
using System.Xml.Linq;

namespace Tempolane.Songs.Shows;

/// <summary>Builds the elements of timelines and stage data.</summary>
internal static class ShowXml
{
    /// <summary>Seconds over which lights change, ending on the beat of the change.</summary>
    public const double Fade = 0.2;

    /// <summary>
    /// Adding 0.0 turns a negative zero into a plain one: -0.00001 rounds to -0, which would
    /// otherwise be written as "-0".
    /// </summary>
    public static string Text(double number) => (Math.Round(number, 4) + 0.0).ToString(CultureInfo.InvariantCulture);

    public static XAttribute Set(string name, params double[] numbers) => new(name, string.Join(' ', numbers.Select(Text)));

    public static XAttribute Set(string name, string text) => new(name, text);

    public static XElement Timeline(double length, IEnumerable<XElement> tracks) => new("TimelineAsset", Set("length", length), new XElement("Tracks", tracks));

    public static XElement Track(string kind, IEnumerable<XElement> clips, params object[] settings) => new(kind, settings, new XElement("Clips", clips));

    /// <summary>
    /// Both ends are rounded before the subtraction, so that start plus duration meets the rounded
    /// start of the next clip. From 1.00004 to 2.00006 the duration is 2.0001 - 1 = 1.0001;
    /// rounding the bare difference would give 1 and leave a gap.
    /// </summary>
    public static XElement Clip(string kind, double start, double end, params object?[] content) =>
        new(kind, Set("start", start), Set("duration", Math.Round(end, 4) - Math.Round(start, 4)), content);

    /// <summary>A clip that overlaps the one before it, so that they crossfade.</summary>
    public static XElement FadingClip(string kind, Cue cue, params object?[] content) => Clip(kind, FadeStart(cue), cue.End, content);

    public static XElement Entry(string kind, double start, double end, params object?[] content) => new(kind, Set("second", start), Set("duration", end - start), content);

    /// <summary>
    /// A cue at 10 starts to fade at 9.8, while the cue before it lasts until 10. The limit of 0
    /// keeps a cue at the very start from beginning before the timeline does.
    /// </summary>
    public static double FadeStart(Cue cue) => Math.Max(0, cue.Start - Fade);

    /// <summary>An animation track with one clip for the whole timeline.</summary>
    public static XElement CurvesTrack(string name, params object[] curves) => new("AnimationTrack", Set("name", name), new XElement("Whole", new XElement("Tracks", curves)));

    /// <summary>
    /// XElement skips null content, so an empty target leaves the attribute out altogether.
    /// </summary>
    public static XElement Curve(string target, string value, IEnumerable<string> keys) =>
        new("CurveTrack", target.Length > 0 ? Set("target", target) : null, Set("value", value), Set("keys", string.Join(' ', keys)));

    public static string Key(double second, params double[] values) => $"{Text(second)}:{string.Join(',', values.Select(Text))}";

    public static string SmoothKey(double second, params double[] values) => Key(second, values) + ":Smooth";
}
