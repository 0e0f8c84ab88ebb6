namespace Vay;

/// <summary>The mode of the app.</summary>
public sealed partial class DebugSettingsAsset
{
    public static DebugSettingsAsset UseAsset { get; } = new();

    /// <summary>The one question that every feature with two ways asks.</summary>
    public static bool IsOffline => UseAsset.Offline;

    /// <summary>The player's data is read and written in the local store, and no server is asked.</summary>
    public bool Offline { get; private set; } = true;

    public void ChangeOffline(bool offline) => Offline = offline;
}
