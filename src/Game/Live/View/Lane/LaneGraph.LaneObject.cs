using System.Numerics;
using Tempolane.Engine;

namespace Vay.Ingame;

public partial class LaneGraph
{
    /// <summary>Builds the part of the path that a record describes. It starts at a place in its parent's space.</summary>
    public static LaneObject CreateLaneObject(LaneData laneData, Vector3 startPosition, float duration, LaneObject parent, float? second) =>
        laneData.type != LaneData.Type.Primitive ? new LanePresetObject(laneData, startPosition, second, duration, parent)
        : laneData.primitiveType switch
        {
            LaneData.PrimitiveType.Straight => new LaneStraightObject(laneData, startPosition, second, duration, parent),
            LaneData.PrimitiveType.Circle => new LaneCircleObject(laneData, startPosition, second, duration, parent),
            _ => new LaneBezierCurveObject(laneData, startPosition, second, duration, parent),
        };

    /// <summary>A part of the path.</summary>
    public abstract class LaneObject
    {
        private readonly float? _second;

        protected LaneObject(LaneData? laneData, Vector3 startPosition, float? second, float duration, LaneObject? parent)
        {
            (_second, LaneData, Duration, Parent) = (second, laneData!, duration, parent);
            LocalTransform = laneData == null ? Matrix4x4.Identity : Place(laneData, startPosition);
            WorldTransform = parent == null ? LocalTransform : LocalTransform * parent.WorldTransform;
        }

        public LaneData LaneData { get; }
        public float Duration { get; }
        public LaneObject? Parent { get; }

        /// <summary>From the own space to the parent's.</summary>
        public Matrix4x4 LocalTransform { get; }
        public Matrix4x4 WorldTransform { get; }
        public Vector3 LocalEndPosition { get; protected init; }

        /// <summary>Where the next part starts, in the parent's space.</summary>
        public virtual Vector3 EndPosition => Vector3.Transform(LocalEndPosition, LocalTransform);

        /// <summary>Music second at the start: its own, or that of its record.</summary>
        public float Second => _second ?? LaneData.second;

        /// <summary>Appends the line from the start up to but not including the end.</summary>
        public abstract void AddLineVertexes(List<LineVertex> lineVertexes);

        /// <param name="t">How far along the part, from 0 to 1.</param>
        public abstract Vector3 GetWorldPosition(float t);

        private static Matrix4x4 Place(LaneData lane, Vector3 start)
        {
            var scale = lane.type != LaneData.Type.Primitive ? lane.PresetParams_Scale
                : lane.primitiveType is LaneData.PrimitiveType.Straight or LaneData.PrimitiveType.Circle ? 1
                : lane.BezierCurveParams_Scale;
            var place = Matrix4x4.CreateScale(scale) * Matrix4x4.CreateFromQuaternion(Angles.ToRotation(lane.rotation));
            place.Translation = start;
            return place;
        }
    }

    public sealed class LaneStraightObject : LaneObject
    {
        public LaneStraightObject(LaneData laneData, Vector3 startPosition, float? second, float duration, LaneObject parent)
            : base(laneData, startPosition, second, duration, parent) => LocalEndPosition = new Vector3(0, 0, laneData.Length);

        public override void AddLineVertexes(List<LineVertex> lineVertexes) => lineVertexes.Add(new LineVertex(WorldTransform.Translation, Second));

        public override Vector3 GetWorldPosition(float t) => Vector3.Transform(Math.Clamp(t, 0, 1) * LocalEndPosition, WorldTransform);
    }
}
