using Vay;

namespace Tempolane.Tests;

/// <summary>Outside services that all succeed.</summary>
public sealed class FakeServices : IOutsideServices
{
    public bool HasLocation => false;

    public int ReviewRequests { get; private set; }

    public bool HasPermission(PermissionUtils.PermissionType type) => true;

    public void Vibrate(VibrationsUtils.HapticType type) { }

    public Task<string?> SignInAsync(CancellationToken token) => Task.FromResult<string?>("me");

    public void SignInToSocialNetwork(Action<SocialSignIn> onSuccess, Action<SocialSignInError> onFailure) => onSuccess(new("token", "secret"));

    public Task<bool> ReportProgressAsync(string achievementId, float progress, CancellationToken token) => Task.FromResult(true);

    public Task RequestReviewAsync(CancellationToken token)
    {
        ReviewRequests++;
        return Task.CompletedTask;
    }
}
