using System.Numerics;
using Tempolane.Songs.Score;
using Vay;
using Vay.ChartBuilder;

namespace Tempolane.Songs.Charts;

/// <summary>Lays the moves of a chart end to end; each begins in the direction in which the one before it ended.</summary>
public static class LaneBuilder
{
    /// <summary>A marker that turns faster than this cannot be followed with the eyes.</summary>
    private const double SharpestDegreesPerSecond = 75;

    public static List<BuilderLaneData> Build(ChartText text, SongScore score)
    {
        var lanes = new List<BuilderLaneData>();
        var heading = 0.0;
        foreach (var section in score.Sections)
        {
            var moves = text.Lanes.Find(lane => lane.Section == section.Name).Moves ?? [new LaneMove(0, 0)];
            for (var i = 0; i < moves.Length; i++)
            {
                var beat = section.StartBeat + section.Beats * i / moves.Length;
                var seconds = score.Tempo.Seconds(section.StartBeat + section.Beats * (i + 1) / moves.Length) - score.Tempo.Seconds(beat);
                if (Math.Abs(moves[i].Turn) / seconds > SharpestDegreesPerSecond)
                {
                    throw new FormatException($"the lane of section {section.Name} turns {Math.Abs(moves[i].Turn)} degrees in {seconds:0.0} s");
                }

                lanes.Add(Lane(moves[i], heading, seconds * text.LaneSpeed));
                lanes[^1].beat = (float)beat;
                lanes[^1].second = (float)score.Tempo.Seconds(beat);
                heading += moves[i].Turn;
            }
        }

        // The marker runs on while the last chord fades.
        const double tailSeconds = 6;
        var end = score.Tempo.Seconds(score.Beats);
        lanes.Add(Lane(new LaneMove(0, 0), heading, tailSeconds * text.LaneSpeed));
        (lanes[^1].beat, lanes[^1].second) = ((float)score.Beats, (float)end);
        lanes.Add(new BuilderLaneData { second = (float)(end + tailSeconds), beat = (float)(score.Beats + tailSeconds * score.Tempo.At(score.Beats) / 60) });
        return lanes;
    }

    private static BuilderLaneData Lane(LaneMove move, double heading, double length)
    {
        if (move.Turn == 0)
        {
            var pitch = Math.Asin(Math.Clamp(move.Rise / length, -1, 1)) * 180 / Math.PI;
            return new BuilderLaneData { Length = (float)length, rotation = new Vector3((float)-pitch, (float)heading, 0) };
        }

        // An arc leaves along its own X axis and turns to the left; turned over, it goes to the right.
        var right = move.Turn > 0;
        return new BuilderLaneData
        {
            primitiveType = LaneData.PrimitiveType.Circle,
            Length = (float)length,
            CircleParams_FixesAngle = true,
            CircleParams_RadiusOrAngle = (float)Math.Abs(move.Turn),
            CircleParams_HeightPerLap = (float)(move.Rise * 360 / Math.Abs(move.Turn) * (right ? -1 : 1)),
            rotation = new Vector3(right ? 180 : 0, (float)(heading - 90), 0),
        };
    }
}
