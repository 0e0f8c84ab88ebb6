namespace Vay;

/// <summary>Whether a live is 2D or 3D, from what the song offers and what the player has set.</summary>
public static class LiveModeChoice
{
    public enum Step { Nothing, Play2D, Play3D, AskForRandomSong, AskEither, ConfirmOnly3D, ConfirmOnly2D }

    /// <param name="modes">None for the random song.</param>
    /// <param name="isLongPress">Asks even where the setting would decide.</param>
    public static Step Decide(MVModes? modes, int liveMode, bool isLongPress) => modes switch
    {
        null or MVModes.THREEORTWO when isLongPress || liveMode == SongAvailability.AskEveryTime => modes == null ? Step.AskForRandomSong : Step.AskEither,
        null or MVModes.THREEORTWO => liveMode < SongAvailability.AskEveryTime ? Step.Play2D : Step.Play3D,
        MVModes.THREE => liveMode < SongAvailability.AskEveryTime ? Step.ConfirmOnly3D : Step.Play3D,
        MVModes.TWO => liveMode > SongAvailability.AskEveryTime ? Step.ConfirmOnly2D : Step.Play2D,
        _ => Step.Nothing,
    };

    /// <summary>The stages that are left once the setting is applied.</summary>
    public static MVModes MarkFor(MVModes modes, int liveMode) =>
        modes != MVModes.THREEORTWO || liveMode == SongAvailability.AskEveryTime ? modes : liveMode < SongAvailability.AskEveryTime ? MVModes.TWO : MVModes.THREE;
}
