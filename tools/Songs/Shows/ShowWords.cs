using System.Globalization;
using System.Xml.Linq;

namespace Tempolane.Songs.Shows;

/// <summary>Which words the lines of a show may have. What has no name in the stage's own vocabulary is looked up where the game finds it.</summary>
internal sealed class ShowWords(IReadOnlyDictionary<string, WordTable> stage)
{
    private static readonly Lazy<HashSet<string>> Crowds = new(() =>
        [.. XElement.Load(Path.Combine(Folders.Assets("settings"), "PenLightPresets.xml")).Descendants("Preset").Select(static preset => ((string)preset.Attribute("key")!)["Mob_".Length..])]);

    /// <summary>Fails for a word that the line cannot have.</summary>
    public void Check(string line, string word)
    {
        if (!Has(line, word))
        {
            throw new FormatException($"\"{word}\" cannot stand behind \"{line}\"");
        }
    }

    private bool Has(string line, string word) => line switch
    {
        "formation" => stage["formations"].ContainsKey(word),
        "dance" or "lead" => DancingHeads.CanDance(DanceWriter.ClipOf(word)),
        "sing" => word is "all" or [>= '1' and <= '5'],
        "shots" => CameraWriter.PartsOf(word) is [var shot, .. var hero] && stage["shots"].ContainsKey(shot) && hero is [] or [[>= '1' and <= '5']],
        "colors" => word.Split('+') is [var ground, var accent] && Palette.Has(ground) && Palette.Has(accent),
        "wall" => stage["walls"].ContainsKey(word),
        "crowd" => Crowds.Value.Contains(word),
        "effects" => stage["effects"].ContainsKey(word) || stage["objects"].ContainsKey(word),
        "screen" => word is "lead" or "-",
        "lane" => float.TryParse(word, NumberStyles.Float, CultureInfo.InvariantCulture, out var _),
        _ => stage[line].ContainsKey(word),
    };
}
