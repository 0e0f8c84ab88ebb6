/*
 * Scales its object each frame by the music bus's loudness, smoothed over time.
 */
using System.Numerics;
using Tempolane.Engine;

namespace Vay;

/// <summary>Lets its object swell with the loudness of the music.</summary>
public sealed partial class MusicPulse : Component
{
    private const float QuietDecibels = -30;
    private const float DecibelRange = 24;
    private const float FollowRate = 14;

    [FromScene] private float _swell = 0.03f;

    private float _level;

    protected override void OnUpdate()
    {
        // Maps -30 dB to 0, -18 to 0.5 and -6 to 1.
        var loudness = Math.Clamp((AudioSystem.Current.Bus("MusicMixer").Loudness - QuietDecibels) / DecibelRange, 0, 1);
        // Min stops a frame longer than 1/14 second from overshooting the target.
        _level += (loudness - _level) * Math.Min(1, GameTime.Delta * FollowRate);
        Transform.LocalScale = new Vector3(1 + _swell * _level, 1 + _swell * _level, 1);
    }
}
