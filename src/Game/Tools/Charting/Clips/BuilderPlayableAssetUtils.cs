using Tempolane.Engine;

namespace Vay.ChartBuilder;

/// <summary>
/// Keeps a clip and its element in step. What the author changed last is found by the caches:
/// a changed second wins over a changed beat, and either wins over a clip that was moved.
/// </summary>
public static class BuilderPlayableAssetUtils
{
    private const float BeatsPerInterval = 4;

    /// <summary>An element with one moment.</summary>
    public static void UpdateClipParams(
        TimelineClip clip, ref double cachedSecond, ref double cachedBeat, ref float dataSecond, ref float dataBeat) =>
        Follow(clip.Start, start => clip.Start = start, ref cachedSecond, ref cachedBeat, ref dataSecond, ref dataBeat);

    /// <summary>An element with a start and an end.</summary>
    public static void UpdateClipParams(
        TimelineClip clip,
        ref double cachedStartSecond, ref double cachedStartBeat, ref double cachedEndSecond, ref double cachedEndBeat,
        ref float dataStartSecond, ref float dataStartBeat, ref float dataEndSecond, ref float dataEndBeat,
        float minLengthBeat)
    {
        UpdateClipParams(clip, ref cachedStartSecond, ref cachedStartBeat, ref dataStartSecond, ref dataStartBeat);
        var start = dataStartSecond;
        Follow(clip.End, end => clip.Duration = end - start, ref cachedEndSecond, ref cachedEndBeat, ref dataEndSecond, ref dataEndBeat);
        if (dataEndBeat - dataStartBeat < minLengthBeat)
        {
            dataEndBeat = dataStartBeat + minLengthBeat;
            Follow(clip.End, end => clip.Duration = end - start, ref cachedEndSecond, ref cachedEndBeat, ref dataEndSecond, ref dataEndBeat);
        }
    }

    /// <summary>An element with a start and a length. The length follows the tempo map from the start.</summary>
    public static void UpdateClipParamsWithLength(
        TimelineClip clip,
        ref double cachedStartSecond, ref double cachedStartBeat, ref double cachedLengthSecond, ref double cachedLengthBeat,
        ref float dataStartSecond, ref float dataStartBeat, ref float dataLengthSecond, ref float dataLengthBeat,
        float minLengthBeat)
    {
        UpdateClipParams(clip, ref cachedStartSecond, ref cachedStartBeat, ref dataStartSecond, ref dataStartBeat);
        Follow(clip.Duration, length => clip.Duration = length, ref cachedLengthSecond, ref cachedLengthBeat, ref dataLengthSecond, ref dataLengthBeat, dataStartBeat);
        if (dataLengthBeat < minLengthBeat)
        {
            dataLengthBeat = minLengthBeat;
            Follow(clip.Duration, length => clip.Duration = length, ref cachedLengthSecond, ref cachedLengthBeat, ref dataLengthSecond, ref dataLengthBeat, dataStartBeat);
        }
    }

    /// <summary>
    /// The nearest grid line, when it lies within the tolerance; else the beat as it is.
    /// Both arguments count lines in four beats: 16 makes steps of a quarter beat.
    /// </summary>
    public static float CalcSnapBeat(float beat, int snapBeatInterval, int allowableBeat)
    {
        var step = BeatsPerInterval / snapBeatInterval;
        var rest = beat % step;
        if (rest >= step * 0.5f)
        {
            rest -= step;
        }

        if (MathF.Abs(rest) > BeatsPerInterval / allowableBeat)
        {
            return beat;
        }

        // Dividing the beat itself could name the next line already: on a grid of thirds, step and beat are both rounded.
        return step * MathF.Round((beat - rest) / step);
    }

    public static void SnapBeat(ref float beat, int snapBeatInterval, int allowableBeat) =>
        beat = CalcSnapBeat(beat, snapBeatInterval, allowableBeat);

    public static void SnapBeat(ref float startBeat, ref float endBeat, int snapBeatInterval, int allowableBeat)
    {
        SnapBeat(ref startBeat, snapBeatInterval, allowableBeat);
        SnapBeat(ref endBeat, snapBeatInterval, allowableBeat);
    }

    /// <summary>Snaps both ends; the length follows.</summary>
    public static void SnapBeatWithLength(ref float startBeat, ref float lengthBeat, int snapBeatInterval, int allowableBeat)
    {
        var endBeat = startBeat + lengthBeat;
        SnapBeat(ref startBeat, ref endBeat, snapBeatInterval, allowableBeat);
        lengthBeat = endBeat - startBeat;
    }

    /// <param name="fromBeat">Where a length starts; none for a position.</param>
    private static void Follow(
        double onClip, Action<double> moveClip,
        ref double cachedSecond, ref double cachedBeat, ref float dataSecond, ref float dataBeat, float? fromBeat = null)
    {
        if (cachedSecond != dataSecond)
        {
            // A beat that names this second already is kept, so that opening a chart does not add rounding errors to it.
            var beat = ToBeat(dataSecond);
            dataBeat = MathfUtils.Equal(beat, dataBeat) ? dataBeat : beat;
            moveClip(dataSecond);
        }
        else if (cachedBeat != dataBeat)
        {
            dataSecond = fromBeat is { } from ? BuilderClock.LengthToSec(from, dataBeat) : BuilderClock.BeatToSec(dataBeat);
            moveClip(dataSecond);
        }
        else if (!MathfUtils.Equal((float)cachedSecond, (float)onClip))
        {
            dataSecond = (float)onClip;
            dataBeat = ToBeat(dataSecond);
        }

        (cachedSecond, cachedBeat) = (dataSecond, dataBeat);

        float ToBeat(float second) => fromBeat is { } from ? BuilderClock.LengthToBeat(BuilderClock.BeatToSec(from), second) : BuilderClock.SecToBeat(second);
    }
}
