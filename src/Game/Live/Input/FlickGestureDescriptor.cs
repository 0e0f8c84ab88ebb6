namespace Vay.Ingame;

public sealed partial class IngameInputManager
{
    /// <summary>How fast and how far a finger must move for a flick.</summary>
    public sealed class FlickGestureDescriptor(float flickTime, float minimumDistance)
    {
        /// <summary>Seconds at most.</summary>
        public float FlickTime { get; } = flickTime;

        /// <summary>Centimetres at least.</summary>
        public float MinimumDistance { get; } = minimumDistance;
    }
}
