using Tempolane.Engine;

namespace Vay;

/// <summary>The roulette's timing. Times are seconds, speeds are places a second.</summary>
[SceneData]
public sealed class ZRNIDRoomSongLotSettings
{
    public float LottingFastAnimTime { get; set; } = 2;

    public float LottingFastSpeed { get; set; } = 8;

    public float LottingSlowAnimTime { get; set; } = 2;

    public float LottingSlowMinSpeed { get; set; } = 1;

    public float LottingFixSongShowTime { get; set; } = 0.5f;

    public float LottingDecidedSongShowTime { get; set; } = 2;

    /// <summary>How many places the highlight has passed: at full speed, slowing evenly, then at the lowest speed.</summary>
    public float DistanceAt(float time)
    {
        var fast = Math.Min(time, LottingFastAnimTime);
        var slow = Math.Min(time - fast, LottingSlowAnimTime);
        var slowing = slow > 0 ? slow * slow * (LottingSlowMinSpeed - LottingFastSpeed) / LottingSlowAnimTime / 2 : 0;
        return (fast + slow) * LottingFastSpeed + slowing + (time - fast - slow) * LottingSlowMinSpeed;
    }
}
