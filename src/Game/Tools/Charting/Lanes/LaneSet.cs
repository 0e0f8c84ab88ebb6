/*
 * Shows one lane record in the scene and hands the drawing to a comp chosen by the record's kind.
 * Setup binds the record and makes the first comp; UpdateAsset then restores the parent, swaps the
 * comp if the kind has changed, and passes on the start position, duration and speed. Timeline
 * segments and the lanes of presets both use it, and differ in whether the record is a
 * BuilderLaneData. The comp works directly on this object's transform and is disposed when it is
 * replaced or the set is destroyed.
 */
using System.Numerics;
using Tempolane.Engine;

namespace Vay.ChartBuilder;

/// <summary>The preview of one lane segment. Its transform is the segment's space.</summary>
public sealed class LaneSet : Component
{
    [FromScene(Optional = true)] private Renderer? _myMeshRenderer;
    [FromScene(Optional = true)] private SceneTemplate? _lineRendererPrefab;
    [FromScene] private SceneTemplate _laneBezierCurvePointPrefab;
    [FromScene(Optional = true)] private SceneObject? _movableAreaObj;

    private SceneTemplate _laneSetPrefab = null!;
    private LaneData? _laneData;
    private BuilderLaneData? _builderLaneData;
    private int _preNameIndex = -1;
    /// <summary>
    /// Remembered at Setup, so the set must already be under its parent then. UpdateAsset puts it
    /// back there.
    /// </summary>
    private Transform? _parentTransform;

    /// <summary>The record is drawn as it is stored and never written.</summary>
    public bool FixesParams { get; private set; }

    public bool IsPresetEditor { get; private set; }
    public Action? FocusClipFunc { get; private set; }
    public LaneTypeBaseComp? LaneTypeComp { get; private set; }

    /// <summary>A segment of the timeline, not a lane of a preset.</summary>
    public bool HasBuilderLaneData => _builderLaneData != null;

    internal LaneData? Lane => _laneData;

    /// <summary>
    /// The type is checked first, because a lane can still hold a preset reference while its type
    /// is something else.
    /// </summary>
    internal LanePresetAsset? Preset => _laneData is { type: LaneData.Type.Preset } ? _laneData.PresetParams_PresetAsset : null;

    public void Setup(LaneData laneData, SceneTemplate laneSetPrefab, bool fixesParams, bool isPresetEditor, Action? focusClipFunc)
    {
        (_laneData, _laneSetPrefab, FixesParams, IsPresetEditor, FocusClipFunc) = (laneData, laneSetPrefab, fixesParams, isPresetEditor, focusClipFunc);
        (_builderLaneData, _parentTransform) = (laneData as BuilderLaneData, Transform.Parent);
        // A repeated Setup must dispose the former comp, or its line would stay in the scene
        // beside the new one.
        LaneTypeComp?.Dispose();
        LaneTypeComp = CreateLaneTypeComp(laneData);
    }

    public void UpdateAsset(int nameIndex, Vector3 myStartPosition, float segmentDuration, float referenceSpeed, bool drawMovableArea)
    {
        Transform.SetParent(_parentTransform);
        // Kept for comparison: a swapped comp can have another description, so the object is
        // renamed even if its index is the same.
        var before = LaneTypeComp;
        UpdateLaneTypeComp(nameIndex, myStartPosition, segmentDuration, referenceSpeed);
        if (nameIndex != _preNameIndex || before != LaneTypeComp)
        {
            // Three digits keep ordinal sorting in numeric order up to 999: "Set_002" comes before
            // "Set_010", while "2" would come after "10".
            Object.Name = $"Set_{nameIndex:D3}_{LaneTypeComp?.Description}";
        }

        _preNameIndex = nameIndex;
        _movableAreaObj?.SetActive(drawMovableArea);
        if (drawMovableArea)
        {
            // Duration times speed is the segment's length and so the farthest its end can be from
            // its start; doubled, it spans both sides. 2 seconds at speed 3 give a scale of 12.
            _movableAreaObj?.Transform.LocalScale = new Vector3(segmentDuration * referenceSpeed * 2);
        }
    }

    public void HideMeshRenderer() => _myMeshRenderer?.Enabled = false;

    /// <summary>The live places notes on the lane; the preview shows none.</summary>
    public void AlignNotesOnLane() { }

    protected override void OnDestroy()
    {
        // Without a record, Lane returns null and UpdateLaneTypeComp makes no new comp.
        _laneData = _builderLaneData = null;
        LaneTypeComp?.Dispose();
    }

    private void UpdateLaneTypeComp(int nameIndex, Vector3 myStartPosition, float segmentDuration, float referenceSpeed)
    {
        // A comp keeps the kind it was made for, so a record whose kind has changed needs a new
        // one. A missing comp also counts as different, so creation is tried again at each update.
        if (_laneData is { } data && (LaneTypeComp?.Type != data.type || LaneTypeComp.PrimitiveType != data.primitiveType))
        {
            LaneTypeComp?.Dispose();
            LaneTypeComp = CreateLaneTypeComp(data);
        }

        LaneTypeComp?.UpdateAsset(nameIndex, myStartPosition, segmentDuration, referenceSpeed);
    }

    /// <summary>
    /// A preset gets no line template and so draws no line of its own; it receives the lane set
    /// template instead. An unknown kind gives null, and nothing is drawn.
    /// </summary>
    private LaneTypeBaseComp? CreateLaneTypeComp(LaneData data) => (data.type, data.primitiveType) switch
    {
        (LaneData.Type.Preset, _) => new LaneTypePresetComp(data, null, Transform, FixesParams, IsPresetEditor, _laneSetPrefab),
        (LaneData.Type.Primitive, LaneData.PrimitiveType.BezierCurve) => new LaneTypeBezierCurveComp(data, _lineRendererPrefab, Transform, FixesParams, _laneBezierCurvePointPrefab),
        (LaneData.Type.Primitive, LaneData.PrimitiveType.Circle) => new LaneTypeCircleComp(data, _lineRendererPrefab, Transform, FixesParams),
        (LaneData.Type.Primitive, LaneData.PrimitiveType.Straight) => new LaneTypeStraightComp(data, _lineRendererPrefab, Transform, FixesParams),
        _ => null,
    };
}
