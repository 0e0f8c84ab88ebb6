using Tempolane.Engine;
using Vay.Ingame;

namespace Vay.BeatSync;

/// <summary>Counts down to the song on the stage's screen, while the players of the matching leave the picture.</summary>
internal static class StageCountDown
{
    private const float ShortestCountDown = 1;

    /// <summary>A retry counts until the song sounds. The press, the song's start and its first step take frames of their own, some of them long.</summary>
    private const float SecondsAround = 0.15f;
    private const float AvatarsLeave = 1.1f;
    private const float AvatarsLeaveOnVeryHardPlus = 3.1f;

    /// <param name="set">Takes the place of the settings' seconds.</param>
    /// <param name="show">Shows how many seconds are left, the one that has begun included.</param>
    /// <param name="motion">The dances, which wait in their first pose.</param>
    /// <param name="isHeld">The player has paused.</param>
    public static async Task RunAsync(LiveTerms terms, float? set, Action<int>? show, TimelinePlayer? motion, Func<bool> isHeld, CancellationToken cancellationToken)
    {
        var counter = set ?? IngameSettingsAsset.UseAsset?.IngameStartCountDown ?? 0;
        if (terms.RetriedAt is { } pressed)
        {
            // Who plays a song again has waited while it was loaded.
            counter = Math.Max(Math.Min(counter, ShortestCountDown), counter - SecondsAround - (float)(GameTime.RealNow - pressed));
        }

        var matching = LiveMatchingMenu.Find();
        var leaveAt = terms.Difficulty == ChartPlayer.Difficulty.VeryHardPlus ? AvatarsLeaveOnVeryHardPlus : AvatarsLeave;
        motion?.Play();
        while (counter > 0)
        {
            counter -= isHeld() ? 0 : GameTime.Delta;
            show?.Invoke(Math.Max(1, (int)MathF.Floor(counter) + 1));
            if (counter <= leaveAt && terms is { IsSolo: false, IsAutomatic: false } && matching.IsAlive())
            {
                matching.AllMatchingMenuAvatarActive(false);
                matching.MatchingUIAnim.SetTrigger("Out");
            }

            motion.MoveTo(0);
            await Wait.Frame(cancellationToken);
        }

        matching.Alive()?.CloseScene();
        ShowPlayersOfLive(terms);
    }

    private static void ShowPlayersOfLive(LiveTerms terms)
    {
        if (terms is { IsSolo: false, IsReplay: false } && SceneSystem.Instance?.CurrentMainScene is IngameNormalStageController live)
        {
            live.UIController.SetAvatarVisible(PlayerController.Player.DebugGameConfigUseCase.Model!.ShowIngameAvatars);
            live.UIController.HideMatchingUI();
        }
    }
}
