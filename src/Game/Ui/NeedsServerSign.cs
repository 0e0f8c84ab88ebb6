using Tempolane.Engine;

namespace Vay;

/// <summary>Marks what can only be done online, before it is pressed. The press then calls <see cref="NoServerNotice.Refuses"/>.</summary>
public sealed class NeedsServerSign : Component
{
    protected override void OnEnable() => Object.SetActive(DebugSettingsAsset.IsOffline);
}
