namespace Vay;

// Stub: only the members that the opening story calls.
/// <summary>Asks a new player for a name and an avatar.</summary>
public sealed partial class ZRNPlayerRegistrationController : UIMenuControllerBase
{
    /// <summary>Called when a name has been registered.</summary>
    public Action? OnPlayerNameDecide { get; set; }

    public void OpenAvatarEdit() { }

    public Task<bool> SavePlatformLoading(long playerId, string deviceId) => AccountSwitch.RunAsync(playerId, deviceId);
}
