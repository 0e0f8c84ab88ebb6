/*
 * Holds a chart's lane start and a set of look values, each paired with a flag that says whether
 * it replaces the live's setting. NoteScale resolves such a pair into the value to use. The start
 * is kept relative to ChartSpace.Origin and converted whenever it is read or set, while Store
 * handles the raw relative value.
 */
using System.Numerics;
using Vay.Ingame;

namespace Vay;

/// <summary>Where a chart's lane starts, and how its look differs from the live's settings.</summary>
[Serializable]
public class LaneSetting : IStoredRecord
{
    /// <summary>
    /// Each flag governs the value declared after it. Both are stored, so a number survives while
    /// its flag is off.
    /// </summary>
    public bool overwritesNoteMarkerScale;
    public float noteMarkerScale = 1;
    public bool overwritesSpawnMarkerScale;
    public float spawnMarkerScale = 1;
    public bool overwritesLaneDotScale;
    public float laneDotScale = 1;
    public bool overwritesLaneRingScale;
    public float laneRingScale = 1;
    public bool overwritesLaneRingInvisibleRange;
    public float laneRingInvisibleRange;
    public bool overwritesHoldLineWidth;
    public float holdLineWidth = 0.05f;
    public bool overwritesHoldLineInvisibleRange;
    public float holdLineInvisibleRange;
    public bool overwritesLaneSquareScale;
    public float laneSquareScale = 1;
    public bool overwritesLaneSquareInvisibleRange;
    public float laneSquareInvisibleRange;
    public bool overwritesLaneSquareInterval;
    public float laneSquareInterval;

    private Vector3 startPosition;

    /// <summary>
    /// With the origin at (0, 1, 0), a stored (0, 0, 5) reads as (0, 1, 5). The origin is looked up
    /// on each access, so the result moves when the settings asset in use changes.
    /// </summary>
    public Vector3 StartPosition
    {
        get => startPosition + ChartSpace.Origin;
        set => startPosition = value - ChartSpace.Origin;
    }

    /// <summary>
    /// The chart's value comes first, then the live's default, and 1 when no settings asset is in
    /// use.
    /// </summary>
    public float NoteScale =>
        overwritesNoteMarkerScale ? noteMarkerScale : IngameSettingsAsset.UseAsset?.DefaultNoteMarkerScale ?? 1;

    /// <summary>
    /// The same calls serve reading and writing, so a field added or moved here changes the layout
    /// for both, while files already written keep the earlier one.
    /// </summary>
    public void Store(RecordStream stream)
    {
        stream.Field(ref startPosition);
        stream.Field(ref overwritesNoteMarkerScale);
        stream.Field(ref noteMarkerScale);
        stream.Field(ref overwritesSpawnMarkerScale);
        stream.Field(ref spawnMarkerScale);
        stream.Field(ref overwritesLaneDotScale);
        stream.Field(ref laneDotScale);
        stream.Field(ref overwritesLaneRingScale);
        stream.Field(ref laneRingScale);
        stream.Field(ref overwritesLaneRingInvisibleRange);
        stream.Field(ref laneRingInvisibleRange);
        stream.Field(ref overwritesHoldLineWidth);
        stream.Field(ref holdLineWidth);
        stream.Field(ref overwritesHoldLineInvisibleRange);
        stream.Field(ref holdLineInvisibleRange);
        stream.Field(ref overwritesLaneSquareScale);
        stream.Field(ref laneSquareScale);
        stream.Field(ref overwritesLaneSquareInvisibleRange);
        stream.Field(ref laneSquareInvisibleRange);
        stream.Field(ref overwritesLaneSquareInterval);
        stream.Field(ref laneSquareInterval);
    }
}
