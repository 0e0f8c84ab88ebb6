using Tempolane.Engine;

namespace Vay;

/// <summary>Asks for a review of the game, after a good moment and not too often.</summary>
internal static class ReviewRequest
{
    private const int ReviewGapDays = 7;

    internal static void CheckStoreReviewManager() => RequestReviewAsync().Forget("Asking for a review");

    /// <summary>After a good moment, at most once a run and once in seven game days.</summary>
    private static async Task RequestReviewAsync()
    {
        var context = VolatileContext.Instance;
        if (DebugSettingsAsset.IsOffline)
        {
            context.IsStoreReviewManagerSended = true;
        }

        if (context.IsStoreReviewManagerSended || !(context.IsGetMaxRareFromGacha || context.IsGetSRank || context.IsFullCombo))
        {
            return;
        }

        var (player, now) = (PlayerController.Player.PlayerInfoUseCase, TimeUtils.GetCurrentAppDto());
        if (player.CheckStoreReviewDt < now.AddDays(-ReviewGapDays))
        {
            player.CheckStoreReviewDt = now.AddDays(-ReviewGapDays);
        }

        if (TimeUtils.GetAcrossDaysCountNotMidnight(player.CheckStoreReviewDt, now, HomeReminders.MostCountedDays) >= ReviewGapDays)
        {
            player.CheckStoreReviewDt = now;
            PlayerInfoModel.SaveLocalData();
            context.IsGetMaxRareFromGacha = context.IsGetSRank = context.IsFullCombo = false;
            await StoreReviewManager.RequestAsync();
            context.IsStoreReviewManagerSended = true;
        }
    }
}
