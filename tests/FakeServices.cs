/*
 * Answers every outside request on the spot, without touching the platform: tasks are already
 * completed and callbacks run before the call returns. Tests choose the answers through the
 * init-only properties and read ReviewRequests to see how often a review was asked for.
 */
using Vay;

namespace Tempolane.Tests;

/// <summary>Outside services that all succeed.</summary>
public sealed class FakeServices : IOutsideServices
{
    /// <summary>What the platform's sign-in answers.</summary>
    public const string SignInCode = "code-of-the-platform";

    public bool HasLocation { get; init; }

    /// <summary>The player leaves every sign-in without one.</summary>
    public bool RefusesSignIn { get; init; }

    public bool HasSignIn => true;

    public int ReviewRequests { get; private set; }

    public bool HasPermission(PermissionUtils.PermissionType type) => true;

    public void Vibrate(VibrationsUtils.HapticType type) { }

    /// <summary>
    /// A refused sign-in is a null code, not an exception or a cancelled task.
    /// </summary>
    public Task<string?> SignInAsync(CancellationToken token) => Task.FromResult(RefusesSignIn ? null : SignInCode);

    /// <summary>
    /// Calls exactly one of the two callbacks, and does so before returning.
    /// </summary>
    public void SignInToSocialNetwork(Action<SocialSignIn> onSuccess, Action<SocialSignInError> onFailure)
    {
        if (RefusesSignIn)
        {
            onFailure(new(0, "Refused"));
        }
        else
        {
            onSuccess(new("token", "secret"));
        }
    }

    public Task<bool> ReportProgressAsync(string achievementId, float progress, CancellationToken token) => Task.FromResult(true);

    public Task RequestReviewAsync(CancellationToken token)
    {
        ReviewRequests++;
        return Task.CompletedTask;
    }
}
