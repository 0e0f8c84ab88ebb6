/*
 * Keeps a lane segment's curve, its point objects and its drawn line in step with the points in
 * the lane data. UpdateAsset first matches the objects to the data, then analyses the curve again
 * if its shape differs from the snapshot in _analyzed, and last fits the result to the segment's
 * length. The analysis is stored in the lane data, where both drawing and fitting read it, so
 * Analyze has to come before them.
 */
using System.Numerics;
using Tempolane.Engine;
using Vay.Ingame;

namespace Vay.ChartBuilder;

/// <summary>A curve through points. In edit mode it has its own size and follows its point objects; otherwise it is scaled to its length.</summary>
public sealed class LaneTypeBezierCurveComp : LaneTypeBaseComp
{
    private readonly SceneTemplate _pointPrefab;
    private readonly List<LaneBezierCurvePoint> _points = [];
    /// <summary>
    /// Values copied at the last analysis. Copies are needed because a point edited in place would
    /// otherwise compare equal to itself.
    /// </summary>
    private readonly List<(Vector3 Point, Vector3 In, Vector3 Out)> _analyzed = [];

    public LaneTypeBezierCurveComp(LaneData laneData, SceneTemplate? lineRendererPrefab, Transform parentTransform, bool fixesParams, SceneTemplate pointPrefab)
        : base(laneData, lineRendererPrefab, parentTransform, fixesParams)
    {
        _pointPrefab = pointPrefab;
        // In edit mode the first UpdateAsset does this instead: _analyzed is still empty then, so
        // any point in the data counts as a change.
        if (!InEditMode)
        {
            Analyze();
        }

        SpawnPoints();
    }

    public override string Description => "BezierCurve";
    public bool InEditMode => _laneData.BezierCurveParams_InEditMode;
    public IReadOnlyList<LaneBezierCurvePoint> Points => _points;

    public override void UpdateAsset(int nameIndex, Vector3 myStartPosition, float segmentDuration, float referenceSpeed)
    {
        base.UpdateAsset(nameIndex, myStartPosition, segmentDuration, referenceSpeed);
        var points = _laneData.BezierCurveParams_Points;
        LaneSpace.Follow(_points, points, point => point.PointData, CreatePoint);
        foreach (var (i, point) in _points.Index())
        {
            point.UpdateAsset(i);
        }

        if (HasChanged())
        {
            Analyze();
        }
        else if (IsLineEmpty)
        {
            // The curve is unchanged but nothing is drawn, so the stored analysis is drawn again
            // without being recalculated.
            UpdateLineRenderer();
        }

        UpdateLength(segmentDuration, referenceSpeed);
        // Edit mode passes 0 in place of the curve's length, as a missing analysis does. With
        // fewer than two points the end is the origin.
        var scale = Fit(InEditMode ? 0 : _laneData.BezierCurveAnalysisDataCache?.CurvesLength ?? 0, points.Count < 2 ? default : points[^1].point);
        if (!_fixesParams)
        {
            _laneData.BezierCurveParams_Scale = scale;
        }

        SortPointObjects();
    }

    public void UpdateLineRenderer()
    {
        if (_laneData.BezierCurveAnalysisDataCache is { } analysis)
        {
            var vertexes = new List<LaneGraph.LineVertex>();
            LaneGraph.LaneBezierCurveObject.AddVertexesOnBezierCurce(vertexes, 0, 0, analysis, Matrix4x4.Identity, containsEndPoint: true);
            DrawLine([.. vertexes.Select(vertex => vertex.position)]);
        }
    }

    public override void Dispose()
    {
        base.Dispose();
        DestroyPoints();
    }

    private static (Vector3 Point, Vector3 In, Vector3 Out) ShapeOf(LaneData.BezierCurvePointData point) => (point.point, point.InHandle, point.OutHandle);

    /// <summary>
    /// The count is compared first, which keeps the index into _analyzed in range: 3 points against
    /// 2 analysed ones is a change before any pair is read.
    /// </summary>
    private bool HasChanged()
    {
        var points = _laneData.BezierCurveParams_Points;
        var hasChanged = points.Count != _analyzed.Count || _laneData.BezierCurveAnalysisDataCache == null;
        for (var i = 0; i < points.Count && !hasChanged; i++)
        {
            hasChanged = ShapeOf(points[i]) != _analyzed[i];
        }

        return hasChanged;
    }

    private void Analyze()
    {
        _analyzed.Clear();
        _analyzed.AddRange(_laneData.BezierCurveParams_Points.Select(ShapeOf));
        _laneData.BezierCurveAnalysisDataCache = LaneData.CreateBezierCurveAnalysisData(_laneData.BezierCurveParams_Points);
        UpdateLineRenderer();
    }

    private void SpawnPoints() => _points.AddRange(_laneData.BezierCurveParams_Points.Select(CreatePoint));

    private LaneBezierCurvePoint CreatePoint(LaneData.BezierCurvePointData pointData)
    {
        var point = _pointPrefab.Instantiate<LaneBezierCurvePoint>(_parentTransform);
        // The mode is passed as a function, so a point sees a later switch of edit mode and not
        // the value at its creation.
        point.Setup(pointData, _fixesParams, () => InEditMode);
        return point;
    }

    private void DestroyPoints() => LaneSpace.DestroyAll(_points);

    private void SortPointObjects() => _parentTransform.SortChildrenByName();
}
