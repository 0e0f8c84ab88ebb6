namespace Tempolane.Engine;

public enum PlaybackStatus
{
    /// <summary>The samples are still being decoded.</summary>
    Preparing,

    /// <summary>Sounds, is paused, or is ready and waits to be resumed.</summary>
    Playing,

    /// <summary>Has ended or was stopped.</summary>
    Removed,
}
