/*
 * Provides what the drawing of each kind of segment shares: a line, the placing of the segment's
 * space, and the rules for its length. A derived class is expected to call the base UpdateAsset
 * first, which resets the scale and sets position and rotation, and then to use UpdateLength, Fit
 * and DrawLine. Fit relies on that placement to work out the end position. The nested StartMarker
 * settles whether the record's rotation or the one in the scene applies.
 */
using System.Numerics;
using Tempolane.Engine;

namespace Vay.ChartBuilder;

/// <summary>Draws one kind of segment and writes its derived parameters back into the record.</summary>
public abstract class LaneTypeBaseComp
{
    protected readonly LaneData _laneData;
    protected readonly bool _fixesParams;

    /// <summary>The segment's space.</summary>
    protected readonly Transform _parentTransform;

    private readonly SceneTemplate? _lineRendererPrefab;
    private readonly StartMarker _startMarker = new();
    private LineRenderer? _lineRenderer;
    private int _preNameIndex = -1;

    /// <summary>
    /// Type and PrimitiveType are copied, not read through, so the lane set can tell when the
    /// record has moved on to another kind.
    /// </summary>
    protected LaneTypeBaseComp(LaneData laneData, SceneTemplate? lineRendererPrefab, Transform parentTransform, bool fixesParams)
    {
        (_laneData, _lineRendererPrefab, _parentTransform, _fixesParams) = (laneData, lineRendererPrefab, parentTransform, fixesParams);
        (Type, PrimitiveType) = (laneData.type, laneData.primitiveType);
        _lineRenderer = LaneSpace.KeepLine(null, lineRendererPrefab, parentTransform);
        _startMarker.Setup(laneData, parentTransform, fixesParams);
    }

    public LaneData.Type Type { get; }
    public LaneData.PrimitiveType PrimitiveType { get; }

    /// <summary>In the space of the lane set's parent.</summary>
    public Vector3 MyEndPosition { get; protected set; }

    public float MyLength { get; protected set; }
    public abstract string Description { get; }

    /// <summary>The line has just been made.</summary>
    protected bool IsLineEmpty => _lineRenderer.Alive() is { PointCount: 0 };

    public virtual void UpdateAsset(int nameIndex, Vector3 myStartPosition, float segmentDuration, float referenceSpeed)
    {
        // Undoes the scale that Fit set in the last update, so each update starts from an unscaled
        // space.
        _parentTransform.LocalScale = Vector3.One;
        _startMarker.UpdateAsset(myStartPosition);
        _lineRenderer = LaneSpace.KeepLine(_lineRenderer, _lineRendererPrefab, _parentTransform);
        if (nameIndex != _preNameIndex)
        {
            ChageObjectName(nameIndex);
            _preNameIndex = nameIndex;
        }
    }

    public virtual void ChageObjectName(int nameIndex) => _lineRenderer?.Object.Name = $"{nameIndex}_Line_{Description}";

    /// <summary>
    /// Destroys only the line; the segment's transform belongs to the lane set and outlives this
    /// object.
    /// </summary>
    public virtual void Dispose() => _lineRenderer.Alive()?.Object.DestroyNow();

    /// <summary>
    /// Overwrites the length even when it is manual or the parameters are fixed; UpdateLength is
    /// the variant that respects both. 2 seconds at speed 3 store 6.
    /// </summary>
    public void UpdateLangthByDuration(float segmentDuration, float referenceSpeed) => _laneData.Length = segmentDuration * referenceSpeed;

    protected void UpdateLength(float segmentDuration, float referenceSpeed)
    {
        if (_fixesParams)
        {
            return;
        }

        // A manual length is kept but cannot be negative: -1 becomes 0.
        _laneData.Length = Math.Max(_laneData.Length, 0);
        if (!_laneData.manualLength)
        {
            UpdateLangthByDuration(segmentDuration, referenceSpeed);
        }
    }

    /// <summary>Scales a shape of its own length to the segment's, and returns the scale. A length of 0 leaves it unscaled.</summary>
    protected float Fit(float ownLength, Vector3 ownEnd)
    {
        var scale = _laneData.ScaleFor(ownLength);
        // Must be set before the end is worked out, because ToParent reads this scale. With a
        // scale of 3, an own end at (0, 0, 2) lies 6 units from the start, turned by the segment's
        // rotation.
        _parentTransform.LocalScale = new Vector3(scale);
        (MyEndPosition, MyLength) = (_parentTransform.ToParent(ownEnd), ownLength == 0 ? 0 : _laneData.Length);
        return scale;
    }

    protected void DrawLine(params ReadOnlySpan<Vector3> points) => _lineRenderer.Alive()?.SetPoints(points);

    /// <summary>Places the segment's space, and takes a rotation made in the scene into the record.</summary>
    public sealed class StartMarker
    {
        private Quaternion _cachedCurrentQuaternion = Quaternion.Identity;
        private Vector3 _cachedCurrentRotation;
        private Transform _referenceTransform = null!;
        private LaneData _laneData = null!;
        private bool _fixesParams;

        /// <summary>
        /// The rotation is cached one unit off in x, so the first update takes the record's
        /// rotation and not the one the transform happens to have.
        /// </summary>
        public void Setup(LaneData laneData, Transform referenceTransform, bool fixesParams) =>
            (_laneData, _referenceTransform, _fixesParams, _cachedCurrentRotation) = (laneData, referenceTransform, fixesParams, laneData.rotation - Vector3.UnitX);

        public void UpdateAsset(Vector3 position)
        {
            _referenceTransform.LocalPosition = position;
            if (_fixesParams || !LaneSpace.Same(_laneData.rotation, _cachedCurrentRotation))
            {
                _referenceTransform.LocalAngles = _laneData.rotation;
            }
            else if (Quaternion.Dot(_referenceTransform.LocalRotation, _cachedCurrentQuaternion) <= 0.999999f)
            {
                // Reached only when the record is unchanged and the transform has turned by more
                // than about 0.16 degrees, as the dot product is the cosine of half the angle.
                _laneData.rotation = _referenceTransform.LocalAngles;
            }
            else
            {
                // Leaves the caches alone, so a slow turn made of tiny steps adds up until it
                // passes the threshold.
                return;
            }

            (_cachedCurrentRotation, _cachedCurrentQuaternion) = (_laneData.rotation, _referenceTransform.LocalRotation);
        }
    }
}
