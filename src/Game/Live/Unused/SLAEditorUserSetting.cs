/*
 * Finds stored window entries by name, and keeps the tool's folders and option lists beside them.
 * Lookups take the first match and fall back to a default, so an unknown name is not an error.
 */
using Tempolane.Engine;

namespace Vay.SLAEditor;

/// <summary>One author's layout of the stage-light tool's timeline windows.</summary>
[SceneData]
public sealed class SLAEditorUserSetting
{
    public List<TimelineWindowData> timelineDatas = [];

    /// <summary>
    /// An unknown name counts as one view, but a stored 0 is returned as it is.
    /// </summary>
    public int GetData(string name) => timelineDatas.Find(data => data.name == name)?.viewCnt ?? 1;

    public string[] ToPopupTexts(string myName, out int selectedIndex)
    {
        // A missing name gives -1, which is raised to 0 and so selects the first entry.
        selectedIndex = Math.Max(0, timelineDatas.FindIndex(data => data.name == myName));
        return [.. timelineDatas.Select(data => data.name)];
    }

    [SceneData]
    public sealed class TimelineWindowData
    {
        public string name = "";
        public int viewCnt;
    }
}

/// <summary>Folders of the stage-light tool, relative to the project.</summary>
public static class Constant
{
    public const string SLASaveDataAssetPath = "assets/stages/saves";
    public const string SLAProdStagePath = "assets/scenes";
    public const string SLAStageDirectorDataAssetPath = "assets/stages";
    public const string EditDataAssetPath = "assets/stages/editing";
    public const string EditDataTimelinePath = "assets/stages/editing/timelines";
}

/// <summary>
/// Starting at -1 lets the real modes count from 0, up to ArtSpot at 9; inserting one shifts those
/// after it.
/// </summary>
public enum EditMode { None = -1, StageLight, CharaColor, PenLight, Gimmick, Fog, Overlay, Activation, Monitor, MusicItem, ArtSpot }

public enum BeatMarkerAlignmentType { None, EveryBeat, EveryHalfBeat, EveryQuarterBeat }
