/*
 * Stores which files belong to which content group, which label a group gets and which labels a
 * build includes. Private fields hold the values and get-only properties hand them out. Plain
 * strings link the steps: a path entry names a group, a label entry gives that group a label, and
 * a build entry lists labels. Nothing here checks that these names agree, so a renamed group or
 * label must be changed wherever it occurs.
 */
using Tempolane.Engine;

namespace Vay;

/// <summary>How content is put into groups and labelled when packages are built. The running game never reads it.</summary>
[SceneData]
public class ZRNAssetBuildSettings
{
    [FromScene(Optional = true)] private List<EntryPath> _entryFilePath = [];
    [FromScene(Optional = true)] private List<LabelByGroup> _gropLabelMap = [];
    [FromScene(Optional = true)] private List<BuildLabel> _buildLabelMap = [];
    /// <summary>
    /// Hero models, story icons and dance timelines name the same group, so a label given to
    /// "HeroAssets" concerns all three.
    /// </summary>
    [FromScene(Optional = true)] private EntryPath _heroEntryPath = new() { Path = "models/heroes", Patterns = ["*_Base-mesh.xml", "Hero*.template.xml"], Group = "HeroAssets" };
    [FromScene(Optional = true)] private EntryPath _heroStoryIconEntryPath = new() { Path = "images/storyicons", Patterns = ["*.png"], Group = "HeroAssets" };
    [FromScene(Optional = true)] private EntryPath _danceMotionEntryPath = new() { Path = "timelines", Patterns = ["TL_Motion_*.xml"], Group = "HeroAssets" };
    [FromScene(Optional = true)] private EntryPath _stageEntryPath = new() { Path = "stages", Patterns = ["*"], Group = "SongAssets" };
    [FromScene(Optional = true)] private EntryPath _profileLableEntryPath = new() { Path = "images/profilelabels", Patterns = ["*.png"], Group = "UIPartsAssets" };
    [FromScene(Optional = true)] private EntryPath _avatarEntryPath = new() { Path = "models/avatars", Patterns = ["Avatar*.template.xml"], Group = "AvatarAssets" };

    /// <summary>
    /// Hands out the list itself as a read-only view, not a copy, and its entries can still be
    /// changed through their public fields.
    /// </summary>
    public IReadOnlyList<EntryPath> EntryFilePath => _entryFilePath;

    public IReadOnlyList<LabelByGroup> GropLabelMap => _gropLabelMap;

    public IReadOnlyList<BuildLabel> BuildLabelMap => _buildLabelMap;

    /// <summary>
    /// The caller gets the stored object: writing to its fields changes these settings.
    /// </summary>
    public EntryPath HeroEntryPath => _heroEntryPath;

    public EntryPath HeroStoryIconEntryPath => _heroStoryIconEntryPath;

    public EntryPath DanceMotionEntryPath => _danceMotionEntryPath;

    public EntryPath StageEntryPath => _stageEntryPath;

    public EntryPath ProfileLabelEntryPath => _profileLableEntryPath;

    public EntryPath AvatarEntryPath => _avatarEntryPath;

    /// <summary>Files of a folder that go into one group.</summary>
    [SceneData]
    public class EntryPath
    {
        /// <summary>
        /// In the entries above this is a folder with forward slashes and none at its end, while
        /// the patterns hold bare file names.
        /// </summary>
        public string Path = "";
        public List<string> Patterns = [];
        public string Group = "";
    }

    /// <summary>A label that everything in a group gets.</summary>
    [SceneData]
    public class LabelByGroup
    {
        public string Group = "";
        public string Label = "";
    }

    /// <summary>The labels that a variant of the build includes.</summary>
    [SceneData]
    public class BuildLabel
    {
        public string BuildName = "";
        /// <summary>
        /// Holds values of LabelByGroup.Label, not group names.
        /// </summary>
        public List<string> IncludeLabels = [];
    }
}
