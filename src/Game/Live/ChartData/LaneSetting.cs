using System.Numerics;
using Vay.Ingame;

namespace Vay;

/// <summary>Where a chart's lane starts, and how its look differs from the live's settings.</summary>
[Serializable]
public class LaneSetting
{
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

    public Vector3 StartPosition
    {
        get => startPosition + ChartSpace.Origin;
        set => startPosition = value - ChartSpace.Origin;
    }

    public float NoteScale =>
        overwritesNoteMarkerScale ? noteMarkerScale : IngameSettingsAsset.UseAsset?.DefaultNoteMarkerScale ?? 1;
}
