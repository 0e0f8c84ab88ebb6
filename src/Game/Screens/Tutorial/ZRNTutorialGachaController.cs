using Tempolane.Engine;

namespace Vay;

// Stub: only the members that the gacha screen uses.
public sealed partial class ZRNTutorialGachaController : Component
{
    public ZRNGachaSceneController? SceneController { get; set; }

    public UIButton? PurchaseButton { get; set; }

    public bool isEndGacha { get; set; }

    public bool GachaStart { get; set; }

    public bool ReturnedHome { get; set; }

    public Task SetupAsync() => Task.CompletedTask;

    public Task UpdateAsync() => Task.CompletedTask;
}
