/*
 * Keeps a curve point and its record in step and runs the point's two handles. Setup binds the
 * record and spawns the handles; after that UpdateAsset is to be called repeatedly with the
 * point's index. It first settles the point's own position, then lets the handles pass changes to
 * each other, and last names and sorts the objects. The handles share the point's record, its edit
 * mode callback and its FixesParams setting.
 */
using System.Numerics;
using Tempolane.Engine;

namespace Vay.ChartBuilder;

/// <summary>An object that the author can drag while its curve is in edit mode.</summary>
public interface IHavingInEditMode
{
    bool InEditMode { get; }

    bool FixesParams { get; }
}

/// <summary>A point of a curve with its two handles. It follows its record, and writes it when it is dragged.</summary>
public sealed class LaneBezierCurvePoint : Component, IHavingInEditMode
{
    /// <summary>
    /// Index 0 is the in handle and index 1 the out handle.
    /// </summary>
    private readonly LaneBezierCurveHandle[] _handles = new LaneBezierCurveHandle[2];

    [FromScene] private SceneTemplate _handlePrefab;

    private LaneData.BezierCurvePointData _pointData = null!;
    private Func<bool>? _getInEditModeFunc;
    private Transform? _parentTransform;
    private int _prePointIndex = -1;
    private Vector3 _cachedCurrentPosition;
    private LaneData.BezierCurveHandleType _cachedBezierHandleType;

    public bool InEditMode => _getInEditModeFunc?.Invoke() ?? true;
    public bool FixesParams { get; private set; }
    public LaneData.BezierCurvePointData PointData => _pointData;
    public LaneBezierCurveHandle InHandle => _handles[0];
    public LaneBezierCurveHandle OutHandle => _handles[1];

    /// <summary>
    /// The position is cached one unit off in x, so the first update sees a changed record and
    /// moves the transform to it, instead of storing the prefab's position as if it were a drag.
    /// </summary>
    public void Setup(LaneData.BezierCurvePointData pointData, bool fixesParams, Func<bool>? getInEditModeFunc)
    {
        (_pointData, FixesParams, _getInEditModeFunc, _parentTransform) = (pointData, fixesParams, getInEditModeFunc, Transform.Parent);
        (_cachedCurrentPosition, _cachedBezierHandleType) = (pointData.point - Vector3.UnitX, pointData.handleType);
        // Comes after the assignments above, because new handles are set up from those fields.
        SpawnHandles();
    }

    public void UpdateAsset(int pointIndex)
    {
        Object.SetActive(InEditMode);
        UpdateTransform(pointIndex);
        UpdateHandles(pointIndex);
        if (pointIndex != _prePointIndex)
        {
            (Object.Name, _prePointIndex) = ($"{pointIndex:D2}_Point", pointIndex);
        }

        SortHandleObjects();
    }

    /// <summary>
    /// The names hold the same index, so ordinal order puts "3_In_Handle" before "3_Out_Handle".
    /// </summary>
    private void SortHandleObjects() => Transform.SortChildrenByName();

    private void UpdateTransform(int pointIndex)
    {
        Transform.KeepUnder(_parentTransform);
        var isEditable = InEditMode && !FixesParams;
        if (pointIndex == 0)
        {
            // The first point is pinned to the segment's origin, so a drag of it is undone. The
            // record is reset to zero as well, but only when it may be edited.
            Transform.LocalPosition = default;
            _pointData.point = isEditable ? default : _pointData.point;
            return;
        }

        if (!isEditable || !LaneSpace.Same(_pointData.point, _cachedCurrentPosition))
        {
            // The record wins over a drag made since the last update. When the point is not
            // editable it is put back each time.
            _cachedCurrentPosition = Transform.LocalPosition = _pointData.point;
        }
        else if (!LaneSpace.Same(Transform.LocalPosition, _cachedCurrentPosition))
        {
            _cachedCurrentPosition = _pointData.point = Transform.LocalPosition;
        }
    }

    /// <summary>In, out and in again: a drag of either handle reaches the other within one update.</summary>
    private void UpdateHandles(int pointIndex)
    {
        SpawnHandles();
        var isDirty = false;
        InHandle.UpdateAsset(pointIndex, OutHandle.Transform.LocalPosition, ref isDirty);
        // A new handle type counts as a change of the in handle, so the out handle lines up with
        // it at once.
        isDirty |= _pointData.handleType != _cachedBezierHandleType;
        OutHandle.UpdateAsset(pointIndex, InHandle.Transform.LocalPosition, ref isDirty);
        // If the out handle was dragged, the flag is now set and the in handle follows. If the in
        // handle was dragged, the out handle has already followed and this pass finds nothing new.
        InHandle.UpdateAsset(pointIndex, OutHandle.Transform.LocalPosition, ref isDirty);
        _cachedBezierHandleType = _pointData.handleType;
    }

    private void SpawnHandles()
    {
        // A handle that was destroyed in the scene is made again here, since UpdateHandles calls
        // this each time.
        _handles[0] = _handles[0].Alive() ?? CreateHandle(isInOrOut: true);
        _handles[1] = _handles[1].Alive() ?? CreateHandle(isInOrOut: false);
    }

    private LaneBezierCurveHandle CreateHandle(bool isInOrOut)
    {
        var handle = _handlePrefab.Instantiate<LaneBezierCurveHandle>(Transform);
        handle.Setup(_pointData, isInOrOut, FixesParams, _getInEditModeFunc);
        return handle;
    }
}
