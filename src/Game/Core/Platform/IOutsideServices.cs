using Tempolane.Engine;

namespace Vay;

/// <summary>
/// What a phone and its store offer and a desktop does not. Everything answers like a service that is not available:
/// nothing, false, done; never an error.
/// </summary>
public interface IOutsideServices
{
    bool HasPermission(PermissionUtils.PermissionType type);

    bool HasLocation { get; }

    void Vibrate(VibrationsUtils.HapticType type);

    /// <summary>There is a platform account to sign in to.</summary>
    bool HasSignIn { get; }

    /// <summary>The code by which the game's server knows the platform account; none without one.</summary>
    Task<string?> SignInAsync(CancellationToken token);

    /// <summary>Calls exactly one of the handlers. Without a social network's client, the sign-in fails.</summary>
    void SignInToSocialNetwork(Action<SocialSignIn> onSuccess, Action<SocialSignInError> onFailure) => onFailure(new(0, "Not available"));

    Task<bool> ReportProgressAsync(string achievementId, float progress, CancellationToken token);

    Task RequestReviewAsync(CancellationToken token);
}

public static class OutsideServices
{
    /// <summary>The services of the device that the game runs on.</summary>
    public static IOutsideServices Current { get; set; } = new DesktopServices();

    static OutsideServices() => Statics.OnReset(() => Current = new DesktopServices());

    private sealed class DesktopServices : IOutsideServices
    {
        public bool HasLocation => false;

        // A desktop asks for no permissions.
        public bool HasPermission(PermissionUtils.PermissionType type) => true;

        public void Vibrate(VibrationsUtils.HapticType type) { }

        public bool HasSignIn => false;

        public Task<string?> SignInAsync(CancellationToken token) => Task.FromResult<string?>(null);

        public Task<bool> ReportProgressAsync(string achievementId, float progress, CancellationToken token) => Task.FromResult(false);

        public Task RequestReviewAsync(CancellationToken token) => Task.CompletedTask;
    }
}
