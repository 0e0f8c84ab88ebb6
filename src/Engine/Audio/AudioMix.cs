/*
 * Sets up an AudioSystem from its mix file while it is being constructed: Load finds the file and
 * turns a failed read into a warning, and Read applies the elements in turn, relying on Text to
 * throw where an attribute is missing.
 */
using System.Globalization;
using System.Xml.Linq;

namespace Tempolane.Engine;

/// <summary>Reads the routing of categories to buses, and the ducking rules.</summary>
internal static class AudioMix
{
    private const string FileName = "mix.xml";

    public static void Load(AudioSystem audio, Func<string, string?> findFile)
    {
        if (findFile(FileName) is not { } path)
        {
            return;
        }
        try
        {
            Read(audio, XElement.Load(path));
        }
        catch (Exception e)
        {
            // What Read had applied before the error stays in force.
            Log.Once(LogLevel.Warning, $"The sound mix {path} cannot be read: {e.Message}");
        }
    }

    private static void Read(AudioSystem audio, XElement mix)
    {
        audio.MasterVolume = (float?)mix.Attribute("volume") ?? 1;
        foreach (var bus in mix.Elements("Bus"))
        {
            foreach (var category in Text(bus, "categories").Split(' ', StringSplitOptions.RemoveEmptyEntries))
            {
                // Both are created on first mention, so several elements with one bus name add up.
                audio.Bus(Text(bus, "name")).Listen(audio.Category(category));
            }
        }
        foreach (var duck in mix.Elements("Duck"))
        {
            var category = audio.Category(Text(duck, "category"));
            category.DuckedBy = audio.Category(Text(duck, "by"));
            category.DuckedVolume = float.Parse(Text(duck, "volume"), CultureInfo.InvariantCulture);
            // Seconds for a full swing from 1 to 0: with volume 0.25 and seconds 0.5, the dip
            // takes 0.375.
            category.DuckSeconds = float.Parse(Text(duck, "seconds"), CultureInfo.InvariantCulture);
        }
    }

    private static string Text(XElement element, string name) =>
        (string?)element.Attribute(name) ?? throw new FormatException($"{element} has no {name}");
}
