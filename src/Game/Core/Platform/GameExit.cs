using Tempolane.Engine;

namespace Vay;

/// <summary>How a screen closes the game: as a player would, by its window.</summary>
internal static class GameExit
{
    private static TaskCompletionSource _begin = new();

    static GameExit() => Statics.OnReset(() => _begin = new());

    /// <summary>The window is closing, so nobody can be asked anything any more.</summary>
    public static bool IsQuitting => _begin.Task.IsCompleted;

    /// <summary>Ends when the window begins to close. What awaits it goes on at once, and can still hold up the end.</summary>
    internal static Task Beginning => _begin.Task;

    /// <summary>Closes the window of this run.</summary>
    internal static Action? CloseWindow { get; set; }

    public static void Quit()
    {
        Begin();
        CloseWindow?.Invoke();
    }

    internal static void Begin() => _begin.TrySetResult();
}
