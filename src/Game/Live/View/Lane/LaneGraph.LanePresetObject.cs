/*
 * Strings the lanes of a preset together as child parts, each beginning where the one before ends,
 * in the preset's own space. The constructor fixes the places and times of the children once;
 * afterwards line points and positions are got by asking them in order.
 */
using System.Numerics;

namespace Vay.Ingame;

public partial class LaneGraph
{
    /// <summary>A chain of parts that charts use as one. They share its time by their lengths.</summary>
    public sealed class LanePresetObject : LaneObject
    {
        private readonly List<LaneObject> _children = [];

        public LanePresetObject(LaneData laneData, Vector3 startPosition, float? second, float duration, LaneObject parent)
            : base(laneData, startPosition, second, duration, parent)
        {
            var length = 0f;
            var start = Second;
            foreach (var lane in laneData.PresetParams_PresetAsset?.lanes ?? [])
            {
                length += lane.Length;
                // The end comes from the running length. With a Duration of 2, a Length of 10 and
                // lanes of 4 and 6, the children last 0.8 and 1.2 seconds.
                var end = Length == 0 ? Second : Second + length * Duration / Length;
                _children.Add(CreateLaneObject(lane, _children.Count == 0 ? default : _children[^1].EndPosition, end - start, this, start));
                start = end;
            }

            LocalEndPosition = _children.Count == 0 ? default : _children[^1].EndPosition;
        }

        /// <summary>
        /// Takes the scale out again, so that it can be compared with the sum of the children's
        /// lengths. A scale of 0 gives 0 instead of a division by zero.
        /// </summary>
        private float Length => LaneData.PresetParams_Scale == 0 ? 0 : LaneData.Length / LaneData.PresetParams_Scale;

        public override void AddLineVertexes(List<LineVertex> lineVertexes)
        {
            foreach (var child in _children)
            {
                child.AddLineVertexes(lineVertexes);
            }
        }

        public override Vector3 GetWorldPosition(float t)
        {
            var wanted = Length * t;
            var reached = 0f;
            foreach (var child in _children)
            {
                var next = reached + child.LaneData.Length;
                // With lanes of 4 and 6, t = 0.7 wants 7, which is the second child at (7 - 4) / 6
                // = 0.5. A value on a border goes to the earlier child.
                if (reached <= wanted && wanted <= next)
                {
                    return child.GetWorldPosition(Share(wanted, reached, next));
                }

                reached = next;
            }

            // Rounding can put the very end a hair beyond the last part.
            return Vector3.Transform(LocalEndPosition, WorldTransform);
        }
    }
}
