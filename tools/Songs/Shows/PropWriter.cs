using System.Xml.Linq;
using Tempolane.Songs.Score;
using static Tempolane.Songs.Shows.ShowXml;

namespace Tempolane.Songs.Shows;

/// <summary>Writes the schedules of the crowd, the particle effects, the switched objects and the microphones.</summary>
internal sealed class PropWriter(ShowText show)
{
    private const int PenSlots = 8;

    public XElement PenLights()
    {
        var colors = show.Cues("colors");
        var slots = colors.SelectMany(cue => cue.Word.Split('+')).Distinct().Take(PenSlots - 1).ToList();

        // An entry clears its slot when it ends, so it must end before the next one begins.
        var shares = colors.SelectMany(cue => cue.Word.Split('+').Distinct().Where(slots.Contains).Select(name => Entry("PenLightAnimationData", cue.Start, cue.End - 0.001,
            Set("paramType", "ColorPercentage"), new XElement("colorPercent", Set("index", slots.IndexOf(name) + 1), Set("percent", 0.46)))));

        // At a fast tempo arms move on every second beat.
        var moves = show.Cues("crowd").SelectMany(cue => new[]
        {
            Entry("PenLightAnimationData", cue.Start, cue.End, Set("presetName", "Mob_" + cue.Word)),
            Entry("PenLightAnimationData", cue.Start, cue.End, Set("paramType", "BPMValue"), Set("bpmValue", cue.Section.BeatsPerSecond > 2.5 && cue.Word == "Sway" ? 0.5 : 1)),
        });
        return new("PenLightAnimationDataAsset",
            new XElement("penLightColorDataList", slots.Select((name, i) => new XElement("PenLightColorData", Set("index", i + 1), Set("colorIndex", Palette.IndexOf(name))))),
            new XElement("penLightDataList", BySecond(shares.Concat(moves))));
    }

    public XElement Gimmicks()
    {
        var effects = Effects().Where(cue => !show.Stage("objects").ContainsKey(cue.Word)).ToList();
        var names = effects.Select(cue => cue.Word).Distinct().ToList();
        return new("StageGimmickDataAsset",
            new XElement("gimmickPositionDataList", names.Select((name, i) => new XElement("GimmickPositionData", Set("objectIndex", i), Set("particleObject", show.Stage("effects").Words(name)[0])))),
            new XElement("gimmickActiveDataList", BySecond(effects.SelectMany(cue => Firings(cue, names.IndexOf(cue.Word))))));
    }

    public XElement Activations()
    {
        var objects = show.Stage("objects");

        // An object that a song never names gets an empty entry at the end, which keeps it off.
        return new("StageActiveObjectDataAsset", new XElement("activeDataList", BySecond(objects.Keys.SelectMany(name =>
            Effects().Where(cue => cue.Word == name).Select(cue => (cue.Start, End: cue.End - 0.001)).DefaultIfEmpty((Start: show.Length, End: show.Length))
                .Select(time => Entry("ActivationData", time.Start, time.End, Set("objectIndex", objects.Numbers(name)[0])))))));
    }

    /// <summary>Who leads a song that is sung holds a microphone throughout.</summary>
    public XElement Items() => new("StageItemDataAsset",
        new XElement("positionDataList", new XElement("MusicItemPositionData", show.Lead > 0 ? Set("characterIndex", show.Lead) : null, Set("attachIndex", 0), Set("attachName", "Item_R"))),
        new XElement("activeDataList", show.HasSinger ? Entry("MusicItemActiveData", 0, show.Length) : null));

    private static IEnumerable<XElement> BySecond(IEnumerable<XElement> entries) => entries.OrderBy(entry => (double)entry.Attribute("second")!);

    private IEnumerable<Cue> Effects() =>
        show.Sections.SelectMany(section => section.Lines.GetValueOrDefault("effects", []).Select(name => new Cue(section, name, section.Start, section.End)));

    /// <summary>An effect runs through its section, or fires for one beat in every so many.</summary>
    private IEnumerable<XElement> Firings(Cue cue, int index)
    {
        var beat = 1 / cue.Section.BeatsPerSecond;
        var every = show.Stage("effects").Words(cue.Word) is [_, "every", var beats] ? TextBlocks.Number(beats) * beat : 0;
        for (var start = cue.Start; start < cue.End - beat / 2; start += every > 0 ? every : cue.Duration)
        {
            yield return Entry("GimmickActiveData", start, every > 0 ? start + beat : cue.End - 0.001, Set("objectIndex", index), Set("isStopEffect", "true"));
        }
    }
}
