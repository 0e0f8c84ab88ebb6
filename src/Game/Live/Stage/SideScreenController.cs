using Tempolane.Engine;

namespace Vay.Ingame;

/// <summary>Fills the screens beside the stage by the music.</summary>
public sealed partial class SideScreenController : Component
{
    public void UpdateByBeatSync(float musicSecond) { }

    public void SetupDefaultSideMonitor() { }
}
