using Tempolane.Engine;

namespace Vay;

// Stub: only the members that the hero list uses.
/// <summary>The hero list's step of the tutorial.</summary>
public sealed class ZRNTutorialHeroListController : Component
{
    public ZRNHeroListSceneController? Controller { get; set; }

    public bool onTapped { get; set; }

    public Task SetupAsync() => Task.CompletedTask;
}
