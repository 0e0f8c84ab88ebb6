using Tempolane.Engine;

namespace Vay.Ingame;

/// <summary>Shows at the players' avatars how well each of them does.</summary>
internal static class PlayerMoods
{
    public static void UpdateTension(float second, IngameUIControllerBase? ui, IngameReplayManager? record, float ownRate)
    {
        var context = VolatileContext.Instance;
        if (ui == null || context.IsIngameTutorial)
        {
            return;
        }

        if (context.IsReplayMode)
        {
            for (var i = 0; i < ui.AvatarCount; i++)
            {
                ui.SetAvatarTension(i, record?.GetTensionNearSecond(second, i) ?? 0);
            }
        }
        else if (context.isSoloMode || context.IsScoreRankingMode || DebugSettingsAsset.IsOffline)
        {
            ui.SetAvatarTension(0, ownRate);
            for (var other = 1; other < FeverCourse.MostPlayers && !context.isSoloMode && !context.IsScoreRankingMode; other++)
            {
                ui.SetAvatarTension(other, ownRate * Chance.Shared.Next(100) / 100);
            }
        }
        else
        {
            foreach (var playerId in context.PlayerIds)
            {
                if (context.LivePlayers.TryGetValue(playerId, out var player))
                {
                    ui.SetAvatarTension(ui.GetTargetPlayerAvatarIndex(playerId), player.noteSuccessRate);
                }
            }

            record?.RecordTension(second);
        }
    }
}
