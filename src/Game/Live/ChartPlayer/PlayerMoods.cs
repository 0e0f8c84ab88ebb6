/*
 * Sets the avatars' tension from one of three sources: the recording in a replay, the own rate
 * when the player is alone or offline, and otherwise the success rates of the players in the room.
 * Without a UI or in a tutorial it does nothing.
 */
using Tempolane.Engine;

namespace Vay.Ingame;

/// <summary>Shows at the players' avatars how well each of them does.</summary>
internal static class PlayerMoods
{
    public static void UpdateTension(float second, LiveTerms terms, LiveRoom room, IngameUIControllerBase? ui, IngameReplayManager? record, float ownRate)
    {
        if (ui == null || terms.IsTutorial)
        {
            return;
        }

        if (terms.IsReplay)
        {
            for (var i = 0; i < ui.AvatarCount; i++)
            {
                ui.SetAvatarTension(i, record?.GetTensionNearSecond(second, i) ?? 0);
            }
        }
        else if (terms.IsForOne || DebugSettingsAsset.IsOffline)
        {
            ui.SetAvatarTension(0, ownRate);
            for (var other = 1; other < LiveRoom.MostPlayers && !terms.IsForOne; other++)
            {
                // Offline, the others get a random share of the own rate: 0.8 and a draw of 50
                // give 0.4.
                ui.SetAvatarTension(other, ownRate * Chance.Shared.Next(100) / 100);
            }
        }
        else
        {
            foreach (var playerId in room.Places)
            {
                if (room.Players.TryGetValue(playerId, out var player))
                {
                    ui.SetAvatarTension(ui.GetTargetPlayerAvatarIndex(playerId), player.noteSuccessRate);
                }
            }

            // Reached only in a live with others, so a solo one records no tension here.
            record?.RecordTension(second);
        }
    }
}
