using Tempolane.Engine;

namespace Vay.Ingame;

/// <summary>The title card on the way into a live.</summary>
public sealed partial class SongOpeningController : Component
{
    public Task DoOpeningAsync(FadeTransition outTransition, CancellationToken cancellationToken) => Task.CompletedTask;
}
