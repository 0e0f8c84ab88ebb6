using Tempolane.Engine;

namespace Vay;

// Stub: only the members that the card detail uses.
/// <summary>The card detail's step of the tutorial.</summary>
public sealed class ZRNTutorialCardDetailController : Component
{
    public bool TutorialActive { get; set; }

    public ZRNTutorialNavigator? Navigator { get; set; }

    public ZRNCardDetailSceneController? SceneController { get; set; }

    public Graphic? BackButtonImage { get; set; }

    public Task UpdateAsync() => Task.CompletedTask;

    public void OnLevelupStarted() { }

    public void OnLevelupEnded(bool isLevelGained) { }
}
