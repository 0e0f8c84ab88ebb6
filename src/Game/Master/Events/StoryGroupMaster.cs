/*
 * Keeps the stories by their id, which the episodes in StoryInfoMasterRecord carry to name the
 * story they belong to.
 */
using ExcelAsset;

namespace Vay;

/// <summary>The stories.</summary>
[Table("StoryGroupTable")]
public sealed partial class StoryGroupMaster : Master_Dic<StoryGroupMasterRecord, StoryGroupTableEA, StoryGroupTableRecord, int>
{
    /// <summary>
    /// Gives null for an id without a row, so the caller has to check.
    /// </summary>
    public StoryGroupMasterRecord? GetRecord(int storyGroupId) => Records.GetValueOrDefault(storyGroupId);
}

/// <summary>A story of several episodes.</summary>
[TableRecord]
public sealed partial class StoryGroupMasterRecord
{
    [Key] public int StoryGroupId { get; private set; }
    public string StoryGroupNameTextId { get; private set; } = "";
    public int ViewOrder { get; private set; }
    public string StoryGroupAsset { get; private set; } = "";
}
