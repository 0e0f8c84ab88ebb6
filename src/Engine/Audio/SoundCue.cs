using System.Globalization;
using System.Xml.Linq;

namespace Tempolane.Engine;

/// <summary>A sound as it is asked for: a file with the way it is played.</summary>
public sealed class SoundCue
{
    internal SoundCue(SoundBank bank, XElement element, SoundSource source)
    {
        Bank = bank;
        Source = source;
        Name = Required(element, "name");
        Id = (string?)element.Attribute("id") ?? Name;
        Category = (string?)element.Attribute("category") ?? "";
        Volume = (float)Number(element, "volume", 1);
        Loop = (bool?)element.Attribute("loop") ?? false;
        LoopStart = Number(element, "loopStart", 0);
        LoopEnd = Number(element, "loopEnd", double.PositiveInfinity);
        Release = Number(element, "release", 0);
        Selector = (string?)element.Attribute("selector") ?? "";
        Control = (string?)element.Attribute("control") ?? "";
        ControlSemitones = Number(element, "controlSemitones", 12);
        var pitch = (string?)element.Attribute("pitch");
        Pitch = pitch is null ? null : MusicalPitch.Parse(pitch) ?? throw new FormatException($"The cue {Name} has no such pitch: {pitch}");
    }

    public string Name { get; }
    public string Id { get; }
    public string Category { get; }
    public float Volume { get; }
    public bool Loop { get; }

    /// <summary>Where a loop goes back to and where it does so, in seconds.</summary>
    public double LoopStart { get; }
    public double LoopEnd { get; }

    /// <summary>The time in seconds in which the sound fades when it is stopped.</summary>
    public double Release { get; }

    /// <summary>The selector that chooses the pitch by its label. The sound stays silent without a label that names a pitch.</summary>
    public string Selector { get; }

    /// <summary>The pitch of the recorded sound, in semitones.</summary>
    public int? Pitch { get; }

    /// <summary>The control that raises the pitch, and by how many semitones at its value 1.</summary>
    public string Control { get; }
    public double ControlSemitones { get; }

    /// <summary>Seconds, 0 when unknown.</summary>
    public double Length => Source.Length;
    public long Frames => Source.Frames;
    public int SampleRate => Source.SampleRate;

    public SoundBank Bank { get; }
    internal SoundSource Source { get; }

    private static string Required(XElement element, string name) =>
        (string?)element.Attribute(name) ?? throw new FormatException($"A cue has no {name}: {element}");

    private static double Number(XElement element, string name, double otherwise) =>
        element.Attribute(name) is { } attribute ? double.Parse(attribute.Value, CultureInfo.InvariantCulture) : otherwise;
}
