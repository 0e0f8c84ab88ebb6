using Tempolane.Engine;

namespace Vay;

/// <summary>Which heroes blink, and with which faces. A face with closed eyes must not open them for a blink.</summary>
[SceneData]
public sealed class HeroBlinkTable
{
    /// <summary>The entry that says whether a hero blinks at all.</summary>
    public const string BlinkAct = "blinkAct";

    public List<Row> Rows = [];
    private Dictionary<int, Dictionary<string, bool>>? _byHero;

    /// <summary>For each hero: <see cref="BlinkAct"/> and one entry for each face but the default.</summary>
    public Dictionary<int, Dictionary<string, bool>> ByHero => _byHero ??= Build();

    private Dictionary<int, Dictionary<string, bool>> Build()
    {
        var byHero = new Dictionary<int, Dictionary<string, bool>>();
        foreach (var row in Rows)
        {
            var entries = CharaFacialController.FaceNames.Skip(1).ToDictionary(face => face, face => !row.Except.Contains(face));
            entries[BlinkAct] = row.Blinks;
            row.Heroes.ForEach(hero => byHero[hero] = entries);
        }

        return byHero;
    }

    [SceneData]
    public sealed class Row
    {
        public List<int> Heroes = [];
        public bool Blinks = true;

        /// <summary>The faces that do not blink.</summary>
        public List<string> Except = [];
    }
}
