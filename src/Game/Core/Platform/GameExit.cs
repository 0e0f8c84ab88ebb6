using Tempolane.Engine;

namespace Vay;

/// <summary>How a screen closes the game: as a player would, by its window.</summary>
internal static class GameExit
{
    static GameExit() => Statics.OnReset(() => IsQuitting = false);

    /// <summary>The window is closing, so nobody can be asked anything any more.</summary>
    public static bool IsQuitting { get; internal set; }

    /// <summary>Closes the window of this run.</summary>
    internal static Action? CloseWindow { get; set; }

    public static void Quit()
    {
        IsQuitting = true;
        CloseWindow?.Invoke();
    }
}
