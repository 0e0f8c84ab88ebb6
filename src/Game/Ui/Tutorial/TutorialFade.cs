using Tempolane.Engine;

namespace Vay;

internal static class TutorialFade
{
    /// <summary>Waits for a fade; false when somebody stopped it. A cancellation stops it where it stands.</summary>
    public static async Task<bool> PlayAsync(Tween fade, CancellationToken cancellationToken)
    {
        try
        {
            await Wait.While(() => fade.IsPlaying, cancellationToken);
            return fade.IsAlive;
        }
        finally
        {
            fade.Stop();
        }
    }
}
