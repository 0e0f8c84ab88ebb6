/*
 * Answers at once and without any outside call, so online screens can be tested alone: permission
 * is granted, sign-in succeeds and progress counts as reported.
 */
using Vay;

namespace Tempolane.Tests.Screens;

/// <summary>A device whose platform account is "me".</summary>
internal sealed class SignedIn : IOutsideServices
{
    /// <summary>
    /// False unless the object initializer sets it.
    /// </summary>
    public bool HasLocation { get; init; }

    public bool HasPermission(PermissionUtils.PermissionType type) => true;

    public void Vibrate(VibrationsUtils.HapticType type) { }

    public Task<string?> SignInAsync(CancellationToken token) => Task.FromResult<string?>("me");

    public Task<bool> ReportProgressAsync(string achievementId, float progress, CancellationToken token) => Task.FromResult(true);

    public Task RequestReviewAsync(CancellationToken token) => Task.CompletedTask;
}
