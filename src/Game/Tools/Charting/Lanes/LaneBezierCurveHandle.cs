/*
 * Keeps one handle of a curve point and its length and rotation in the record in step, in both
 * directions. Cached values from the last update show which side has changed: a record that
 * differs from them moves the transform, and a transform that differs from them is a drag and is
 * written to the record. Setup must run before UpdateAsset, which the owning point calls with the
 * other handle's position. The flag passed by reference carries the news of a change from one
 * handle to the other.
 */
using System.Numerics;
using Tempolane.Engine;

namespace Vay.ChartBuilder;

/// <summary>The in or out handle of a curve point.</summary>
public sealed class LaneBezierCurveHandle : Component, IHavingInEditMode
{
    [FromScene(Optional = true)] private SceneTemplate? _lineRendererPrefab;

    private LaneData.BezierCurvePointData _pointData = null!;
    private bool _isInOrOut = true;
    private LineRenderer? _lineRenderer;
    private Transform? _ownerPointTransform;
    private int _prePointIndex = -1;
    private Func<bool>? _getInEditModeFunc;
    private Vector3 _cachedCurrentPosition;
    private float _cachedCurrentHandleLength;
    private Vector3 _cachedCurrentHandleRotation;

    public bool InEditMode => _getInEditModeFunc?.Invoke() ?? true;
    public bool FixesParams { get; private set; }
    /// <summary>
    /// A reference into the record, so an assignment to it changes the stored in or out value
    /// directly.
    /// </summary>
    public ref float PointDataHandleLength => ref _isInOrOut ? ref _pointData.inHandleLength : ref _pointData.outHandleLength;
    public ref Vector3 PointDataHandleRotation => ref _isInOrOut ? ref _pointData.inHandleRotation : ref _pointData.outHandleRotation;

    private Vector3 StoredVector => _isInOrOut ? _pointData.InHandle : _pointData.OutHandle;

    /// <summary>
    /// The length is cached one too low, so a stored 2 is cached as 1. The first editable update
    /// that does not follow the other handle therefore sees a changed record and places the
    /// transform from it, not from the prefab.
    /// </summary>
    public void Setup(LaneData.BezierCurvePointData pointData, bool isInOrOut, bool fixesParams, Func<bool>? getInEditModeFunc)
    {
        (_pointData, _isInOrOut, FixesParams, _getInEditModeFunc, _ownerPointTransform) = (pointData, isInOrOut, fixesParams, getInEditModeFunc, Transform.Parent);
        (_cachedCurrentHandleLength, _cachedCurrentHandleRotation) = (PointDataHandleLength - 1, PointDataHandleRotation);
        UpdateLineRenderer();
    }

    /// <param name="isAnotherDirty">In: the other handle has moved. Out: this one has.</param>
    public void UpdateAsset(int pointIndex, Vector3 anotherPosition, ref bool isAnotherDirty)
    {
        UpdateTransform(anotherPosition, ref isAnotherDirty);
        UpdateLineRenderer();
        if (pointIndex != _prePointIndex)
        {
            _prePointIndex = pointIndex;
            Object.Name = $"{pointIndex}_{(_isInOrOut ? "In" : "Out")}_Handle";
            _lineRenderer?.Object.Name = Object.Name + "Line";
        }
    }

    public void UpdateLineRenderer()
    {
        _lineRenderer = LaneSpace.KeepLine(_lineRenderer, _lineRendererPrefab, Transform);
        // The line is a child of the handle, so zero is the handle itself and the negated local
        // position is the curve point: a handle at (1, 0, 0) draws to (-1, 0, 0).
        _lineRenderer?.SetPoints([Vector3.Zero, -Transform.LocalPosition]);
    }

    private void UpdateTransform(Vector3 anotherPosition, ref bool isAnotherDirty)
    {
        // Must be read before the next line, which reuses the flag for the outgoing answer.
        var followsAnother = isAnotherDirty && _pointData.handleType != LaneData.BezierCurveHandleType.Free;
        isAnotherDirty = Transform.KeepUnder(_ownerPointTransform);
        if (!InEditMode || FixesParams)
        {
            Transform.LocalPosition = StoredVector;
            return;
        }

        // Clamped before the comparison with the cache, so a negative length counts as 0 from here
        // on.
        PointDataHandleLength = Math.Max(PointDataHandleLength, 0);
        if (followsAnother)
        {
            if (_pointData.handleType == LaneData.BezierCurveHandleType.FixAll)
            {
                Transform.LocalPosition = -anotherPosition;
            }
            else if (!LaneSpace.Same(anotherPosition, default))
            {
                // Only the direction is mirrored and the handle keeps its own length: with the
                // other at (0, 0, 2) and a length of 1 here, this goes to (0, 0, -1). Another
                // handle at zero has no direction, so this one then stays put.
                Transform.LocalPosition = -LaneSpace.Direction(anotherPosition) * PointDataHandleLength;
            }

            // Also refreshes the caches, so the move made here is not taken for a drag in the next
            // update and sent back.
            StorePosition();
        }
        else if (PointDataHandleLength != _cachedCurrentHandleLength || !LaneSpace.Same(PointDataHandleRotation, _cachedCurrentHandleRotation))
        {
            // The record is checked before the transform, so it wins when both have changed.
            Transform.LocalPosition = StoredVector;
            RefreshCaches();
            isAnotherDirty = true;
        }
        else if (!LaneSpace.Same(Transform.LocalPosition, _cachedCurrentPosition))
        {
            StorePosition();
            isAnotherDirty = true;
        }
    }

    private void StorePosition()
    {
        var (length, rotation) = LaneData.VecToLengthAndRotation(Transform.LocalPosition);
        (PointDataHandleLength, PointDataHandleRotation) = (length, Angles.FromRotation(rotation));
        RefreshCaches();
    }

    private void RefreshCaches() =>
        (_cachedCurrentPosition, _cachedCurrentHandleLength, _cachedCurrentHandleRotation) = (Transform.LocalPosition, PointDataHandleLength, PointDataHandleRotation);
}
