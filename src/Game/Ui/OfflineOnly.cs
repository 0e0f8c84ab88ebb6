using Tempolane.Engine;

namespace Vay;

/// <summary>On an object that explains the offline game; online it is never seen.</summary>
public sealed class OfflineOnly : Component
{
    protected override void OnEnable() => Object.SetActive(DebugSettingsAsset.IsOffline);
}
