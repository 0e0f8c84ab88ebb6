using System.Numerics;

namespace Vay.Ingame;

public partial class LaneGraph
{
    /// <summary>The whole path. Unlike its parts it is asked by music second.</summary>
    public sealed class LaneRootObject : LaneObject
    {
        private readonly List<LaneObject> _laneObjects = [];
        private int _last;

        public LaneRootObject(IReadOnlyList<LaneData> lanes, Vector3 startPosition) : base(null, default, null, 0, null)
        {
            for (var i = 0; i < lanes.Count; i++)
            {
                var start = i == 0 ? startPosition : _laneObjects[i - 1].EndPosition;
                var duration = i + 1 < lanes.Count ? lanes[i + 1].second - lanes[i].second : 0;
                _laneObjects.Add(CreateLaneObject(lanes[i], start, duration, this, null));
            }
        }

        public override void AddLineVertexes(List<LineVertex> lineVertexes)
        {
            for (var i = 0; i < _laneObjects.Count - 1; i++)
            {
                _laneObjects[i].AddLineVertexes(lineVertexes);
            }

            if (_laneObjects.Count > 1)
            {
                lineVertexes.Add(new LineVertex(_laneObjects[^2].EndPosition, _laneObjects[^1].Second));
            }
        }

        /// <summary>A second on a border belongs to the earlier part. Outside of the lanes the answer is the origin.</summary>
        public override Vector3 GetWorldPosition(float second)
        {
            // Nearly always the second lies on the part that was asked for last.
            if (_last + 1 < _laneObjects.Count && _laneObjects[_last].Second < second && second <= _laneObjects[_last + 1].Second)
            {
                return On(_last, second);
            }

            for (var i = 0; i + 1 < _laneObjects.Count; i++)
            {
                if (_laneObjects[i].Second <= second && second <= _laneObjects[i + 1].Second)
                {
                    _last = i;
                    return On(i, second);
                }
            }

            return default;
        }

        private Vector3 On(int index, float second)
        {
            var (start, end) = (_laneObjects[index].Second, _laneObjects[index + 1].Second);
            return _laneObjects[index].GetWorldPosition(Share(second, start, end));
        }
    }

    /// <summary>Where a value lies between two others, from 0 to 1; 0 when they are the same.</summary>
    private static float Share(float value, float from, float to) => from == to ? 0 : Math.Clamp((value - from) / (to - from), 0, 1);
}
