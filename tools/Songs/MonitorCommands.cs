/*
 * Turns each .monitor file into an XML asset beside it, using the song of the same name to turn
 * section names into seconds. The grid line comes first, because its colour goes into the asset
 * and into every jacket entry. Each further line adds a main entry and perhaps a side entry. The
 * emblem and the material sets are derived from those finished lists, so they come last. Mistakes
 * in the text end in a FormatException.
 */
using System.Xml.Linq;
using Tempolane.Engine;
using Tempolane.Songs.Score;
using Vay.BeatSync;

namespace Tempolane.Songs;

/// <summary>Compiles assets/monitors/NAME.monitor, which names the monitors' contents by section, into the data asset that the live loads.</summary>
public static class MonitorCommands
{
    /// <summary>For a song that has no emblem of its own yet.</summary>
    private const string UsualEmblem = "SideLookLantern";

    private static string Folder => Folders.Assets("monitors");

    public static void Compile()
    {
        // The text is complete before its file is touched, so a song with a mistake keeps its
        // earlier output, and the songs after it are not compiled.
        foreach (var path in Directory.GetFiles(Folder, "*.monitor"))
        {
            var (file, text) = Write(Path.GetFileNameWithoutExtension(path));
            File.WriteAllText(Path.Combine(Folder, file), text);
        }
    }

    internal static (string File, string Text) Write(string song)
    {
        var score = ScoreReader.Read(Path.Combine(Folders.Songs, song + ".song"));
        var (main, side) = (new XElement("mainDataList"), new XElement("sideDataList"));
        var asset = new XElement("StageMonitorDataAsset", main, side);
        TextBlocks.Read(Path.Combine(Folder, song + ".monitor"), head =>
        {
            // The head must be exactly two words, "grid" and a readable colour; anything else
            // throws before an entry is made.
            asset.SetAttributeValue("gl_JacketGridColor", head is ["grid", var color] && Color.TryParse(color, out var _) ? color : throw new FormatException("the first line is \"grid #RRGGBB\""));
            return words =>
            {
                // The first word is a moment such as "chorus+16": it becomes a beat, then seconds
                // by the song's tempo, rounded to milliseconds.
                var second = new XAttribute("second", Math.Round(score.Tempo.Seconds(score.BeatOf(words[0])), 3));
                main.Add(MainEntry(second, words[1], color));
                // The third word is optional, and adding null adds nothing. The attribute already
                // belongs to the main entry, so LINQ to XML puts a copy here.
                side.Add(words.Length > 2 ? new XElement("SideMonitorData", second, new XAttribute("graphicData", LookOf("SideLook" + words[2]))) : null);
            };
        });
        if (!main.HasElements)
        {
            throw new FormatException($"{song}.monitor: it shows nothing; write \"grid #RRGGBB\" and below it what each section shows");
        }

        // The last side look that counts as an emblem wins; without one the usual emblem stands
        // in.
        asset.SetAttributeValue("emblem", side.Elements().Attributes("graphicData").Select(look => look.Value).LastOrDefault(IsEmblem) ?? UsualEmblem);
        asset.Add(new XElement("useMaterialNameSets", MaterialSets(main)));
        return ($"Song_{song}_Monitor.xml", $"<!-- Compiled from {song}.monitor. -->\n{asset}\n".ReplaceLineEndings("\n"));
    }

    /// <summary>
    /// A look counts as an emblem by its sprite sheet's name; a missing element or attribute simply
    /// means no. The file must exist, which LookOf has checked for every look in the side list.
    /// </summary>
    private static bool IsEmblem(string look) =>
        XElement.Load(LookFile(look)).Element("stage102")?.Attribute("_SpriteSheet")?.Value.StartsWith("Emblem", StringComparison.Ordinal) == true;

    private static string LookOf(string name) => File.Exists(LookFile(name)) ? name : throw new FormatException($"there is no {name}.xml in assets/monitors/looks");

    private static string LookFile(string look) => Path.Combine(Folder, "looks", look + ".xml");

    /// <summary>
    /// "jacket" and "video:NAME" are special, and any other word names a look: "Stars" needs
    /// looks/LookStars.xml. A bare "video" has no second part and is therefore taken for a look
    /// too.
    /// </summary>
    private static XElement MainEntry(XAttribute second, string content, string gridColor) => new("MainMonitorData", second, content.Split(':') switch
    {
        ["jacket"] => new XObject[] { new XAttribute("category", "Jacket"), new XElement("jacketData", new XAttribute("gridColor", gridColor)) },
        ["video", var name] => [new XAttribute("category", "Video"), new XElement("videoData", new XAttribute("filePath", Folders.Film(name)), new XAttribute("loop", true))],
        _ => [new XAttribute("category", "Graphics"), new XAttribute("graphicData", LookOf("Look" + content))],
    });

    /// <summary>
    /// Fills the engine's own asset type with just the graphics entries and lets it work out the
    /// materials. Jacket and video entries carry no graphicData attribute of their own and so drop
    /// out.
    /// </summary>
    private static IEnumerable<XElement> MaterialSets(XElement main)
    {
        var asset = new StageMonitorDataAsset
        {
            mainDataList =
            [
                .. main.Elements().Attributes("graphicData").Select(look => XElement.Load(LookFile(look.Value))).Select(look => new MainMonitorData
                {
                    category = Vay.Ingame.ScreenContensCategory.Graphics,
                    graphicData = new GraphicData { graphicType = Enum.Parse<GraphicData.GraphicType>((string)look.Attribute("graphicType")!) },
                }),
            ],
        };
        // Must run before the sets are read in the next line.
        asset.SetUseMaterialNames();
        return asset.useMaterialNameSets.Select(set => new XElement("MaterialSet", new XAttribute("type", set.type), new XAttribute("materialName", set.materialName)));
    }
}
