using Tempolane.Engine;

namespace Vay;

internal static class StoryFade
{
    /// <summary>Waits for a fade and stops it however the wait ends. False when someone else stopped it before its end.</summary>
    public static async Task<bool> RunAsync(Tween fade, CancellationToken token)
    {
        using var killer = new TweenKiller(fade);
        await Wait.While(() => fade.IsPlaying, token);
        return fade.IsAlive;
    }
}
