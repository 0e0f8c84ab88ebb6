/*
 * Opens the login bonus screen over the home for a preview, with a kind and a day to choose. It
 * makes up server data for that kind, turns it into a model through the usual translation, and
 * hands it to Setup, which picks the view.
 */
using PBCommonLogbo;
using PBCommonObject;
using PBCommonSupport;

namespace Vay;

public sealed partial class ZRNLoginBonusSceneController
{
    /// <summary>
    /// Used as LogboSerialInfoId to get the comeback variant of a period bonus; the plain period
    /// sample uses 1.
    /// </summary>
    private const int SampleComebackId = 2;
    private const int RegularBonusId = 2;

    private enum SampleKind { Normal, Period, Comeback, Single, Prime, Support }

    [Sample("ZRNLoginBonus")]
    private static async Task Sample(Preview preview)
    {
        var (kind, day) = (preview.Choice("kind", SampleKind.Normal), preview.Get("day", 3));
        if (DebugSettingsAsset.IsOffline)
        {
            // Set before the screen opens, because the normal view reads the counts when it is set
            // up.
            PlayerController.Player.PlayerInfoUseCase.LoginInfo = new() { TotalLoginCount = 24, SerialLoginCount = 5 };
        }

        var screen = await preview.OverHomeAsync<ZRNLoginBonusSceneController>();
        var reward = new CommonObject { ComIdType = ComIdType.MoneyFree, ComCount = 100 };
        var now = ServerDateTime.UtcNowSeconds;
        var support = new FriendSupportBonusModel();
        // The support period covers the last seven days, 604,800 seconds up to now, so the message
        // has two different dates to fill in.
        support.Init(new SupportRewardInfo { RewardCO = reward, SupporterCount = 4, RewardStartDt = now - TimeSpan.SecondsPerDay * 7, RewardEndDt = now });
        screen.Setup(kind switch
        {
            SampleKind.Normal => NormalLoginBonusModel.TranslateFromServerData(new LogboReserveReward { LogboReserveInfoId = 1, RewardCO = reward, ReserveDay = day, ReserveRewardNo = 1 }),
            SampleKind.Single => SingleLoginBonusModel.TranslateFromServerData(new LogboReward { LogboInfoId = RegularBonusId, RewardCO = reward }),
            SampleKind.Prime => PrimeLoginBonusModel.TranslateFromServerData(new PrimeLogboRewardInfo { PrimeLogboReward = new() { RewardCO = reward } })!,
            SampleKind.Support => support,
            _ => PeriodLoginBonusModel.TranslateFromServerData(
                new LogboSerialReward { LogboSerialInfoId = kind == SampleKind.Comeback ? SampleComebackId : 1, RewardCO = reward, SerialDay = day, FirstReceiptDt = now }),
        });
    }
}
