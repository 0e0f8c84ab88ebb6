/*
 * Looks up the stage's light colours by name in a settings file that is read on first use and then
 * kept; Has tests a name, while IndexOf and ColorOf throw on an unknown one.
 */
using System.Xml.Linq;

namespace Tempolane.Songs.Shows;

/// <summary>The colours of the stage's lights, by their names.</summary>
internal static class Palette
{
    /// <summary>
    /// Names match in any case, and the first of two equal ones wins; without DistinctBy,
    /// ToDictionary would throw on the second.
    /// </summary>
    private static readonly Lazy<Dictionary<string, XElement>> Colors = new(() => XElement.Load(Path.Combine(Folders.Assets("settings"), "CID_StageLight.xml"))
        .Descendants("Color").Where(static color => color.Attribute("comment") != null).DistinctBy(NameOf, StringComparer.OrdinalIgnoreCase).ToDictionary(NameOf, StringComparer.OrdinalIgnoreCase));

    public static bool Has(string name) => Colors.Value.ContainsKey(name);

    public static int IndexOf(string name) => (int)Colors.Value[name].Attribute("colorIndex")!;

    public static string ColorOf(string name) => (string)Colors.Value[name].Attribute("bgColor")!;

    private static string NameOf(XElement color) => (string)color.Attribute("comment")!;
}
