/*
 * Holds one shared, changeable set of values for starting a prototype live, such as tempo, scene,
 * data names and switches. Instance creates the object at its first use and nothing here replaces
 * it, so a value set for one live still stands at the next unless it is written again. The
 * properties neither check what they are given nor tell anyone of a change.
 */
using Tempolane.Engine;

namespace Vay;

/// <summary>The set-up of the prototype lives that a developer's menu starts. The game itself reads only its two modes, which stay off.</summary>
public sealed class GlobalData
{
    private static GlobalData? _instance;

    private GlobalData()
    {
    }

    public enum gameType
    {
        /// <summary>
        /// Being the first value, it is what GameType starts with; another order would change that
        /// default.
        /// </summary>
        prototype,
        prototype_2,
        prototype_3,
    }

    public enum TapNoteColorType
    {
        Pink,
        Yellow,
    }

    public static GlobalData Instance => _instance ??= new GlobalData();

    public gameType GameType { get; set; }

    /// <summary>From 0 for the easiest.</summary>
    public int difficultData { get; set; }
    /// <summary>
    /// Null until it is set, unlike queID, which starts empty.
    /// </summary>
    public string? queSheet { get; set; }
    public string queID { get; set; } = "";
    public string DemoPlayQueID { get; set; } = "Song_100100";
    public int tempo { get; set; } = 190;
    public int endBeatCount { get; set; } = 516;
    public int DemoPlayEndBeatCount { get; set; } = -1;
    public string sceneName { get; set; } = "NoteScene_new";
    public bool IsStart { get; set; }
    public bool IsReadData { get; set; }
    public bool IsDemoPlaying { get; set; }
    public bool IsDemoPlayTouchGuard { get; set; }
    /// <summary>
    /// The names end in 1 to 5 while the indexes run from 0 to 4, so index 0 holds FumenData1.
    /// </summary>
    public string[] fumenData { get; set; } = Numbered("FumenData", 5);
    public string[] fumenMotionData { get; set; } = Numbered("FumenMotionData", 5);
    public string[] fumenBeatData { get; set; } = Numbered("FumenBeatData", 5);
    /// <summary>
    /// One name without a number; fumenRhythm adds 1 to 5 to the same stem.
    /// </summary>
    public string fumenRhythmData { get; set; } = "FumenRhythmData";
    public string[] fumenRhythm { get; set; } = Numbered("FumenRhythmData", 5);
    public string[] fumenRhythmNew { get; set; } = Numbered("FumenRhythmDataNew", 5);
    public string[] fumenRhythmCorvane { get; set; } = Numbered("FumenRhythmDataCorvane", 5);
    public string DemoPlayFumenData { get; set; } = "FumenDemoDataTest";
    public string[] instrumentFumenData { get; set; } = Numbered("instrumentFumenData_", 10);
    public bool isStartMode { get; set; }
    public bool isFancyMode { get; set; }
    public bool isFancyAfterMode { get; set; }
    public bool isResultMode { get; set; }
    public int typeInGame { get; set; }
    public bool IsChildAuto { get; set; }
    public bool IsNoteScale { get; set; }
    public bool IsNotePass { get; set; } = true;
    public bool IsNoteBeat { get; set; }
    public bool IsChangePos { get; set; }
    public TapNoteColorType TapNoteColor { get; set; }

    /// <summary>
    /// Numbers are not padded: a count of 10 ends in 1, 2 and so on up to 10.
    /// </summary>
    private static string[] Numbered(string name, int count) => [.. Enumerable.Range(1, count).Select(number => name + number)];
}
