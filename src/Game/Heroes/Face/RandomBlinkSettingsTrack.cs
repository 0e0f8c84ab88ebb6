using System.Numerics;
using Tempolane.Engine;

namespace Vay;

/// <summary>The stretches of a motion timeline in which a hero may blink.</summary>
[SceneData]
public sealed class RandomBlinkSettingsTrack : TimelineTrack;

/// <summary>How often and how fast a hero blinks during this clip.</summary>
[SceneData]
public sealed class RandomBlinkSettingPlayableAsset : TimelineClip
{
    /// <summary>The shortest and the longest wait between two blinks.</summary>
    public Vector2 IntervalSec = new(1, 3);

    /// <summary>Closing and opening together.</summary>
    public float OneTimeLengthSec = 0.2f;

    public override TimelineBehaviour CreateBehaviour(TimelinePlayer player) => new RandomBlinkSettingPlayableBehaviour();
}

/// <summary>Does nothing: <see cref="RandomBlinkController"/> reads the clips as data.</summary>
public sealed class RandomBlinkSettingPlayableBehaviour : TimelineBehaviour;
