using Tempolane.Engine;

namespace Vay;

/// <summary>Links the player's account of the platform and unlocks the game's achievements there.</summary>
public static class GooglePlayGamesManager
{
    private const float Complete = 100;

    public enum Achievement { LiveIntermediate, VeryHardLiveAchievement, LiveBeginner, AchievedHardLive, LiveAdvanced }

    /// <summary>The achievements' names at the service: a setting of the build, empty where there is no service.</summary>
    public static IReadOnlyDictionary<Achievement, string> AchievementIds { get; set; } = new Dictionary<Achievement, string>();

    static GooglePlayGamesManager() => Statics.OnReset(() => AchievementIds = new Dictionary<Achievement, string>());

    /// <summary>The code that the game's server needs to verify the account; none when the sign-in failed.</summary>
    public static Task<string?> SignInAsync(CancellationToken token = default) => OutsideServices.Current.SignInAsync(token);

    public static Task<bool> UnlockAchievementAsync(Achievement achievement, CancellationToken token = default) =>
        AchievementIds.TryGetValue(achievement, out var id) ? ReportProgressAsync(id, Complete, token) : Task.FromResult(false);

    public static Task<bool> ReportProgressAsync(string achievementId, float progress, CancellationToken token = default) =>
        OutsideServices.Current.ReportProgressAsync(achievementId, progress, token);
}
