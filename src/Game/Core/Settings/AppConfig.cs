using Tempolane.Engine;

namespace Vay;

/// <summary>The frame rate of the app.</summary>
public sealed partial class AppConfig : Component
{
    /// <summary>The player's frame-rate setting is an index into this list.</summary>
    public static readonly IReadOnlyList<int> _frameRateList = [30, 60];

    [FromScene(Optional = true)] private int _targetFrameRate = 60;

    public static void ApplyTargetFrameRate(int framesPerSecond) => GameTime.TargetFrameRate = framesPerSecond;

    protected override void OnWake() => ApplyTargetFrameRate(_targetFrameRate);
}
