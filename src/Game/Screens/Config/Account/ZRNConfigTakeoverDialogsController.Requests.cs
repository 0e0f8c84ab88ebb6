/*
 * Sends the two requests of a takeover: one device asks for a code, and the other trades that code
 * and the player's name for the account's ids. Both return a response only when its result is
 * Success, so callers need just a null test. DeviceChangeAsync opens a dialog for a refusal, while
 * DeviceChangeCodeIssueAsync leaves it to its caller.
 */
using PBAApiDeviceChangeCodeIssuance;
using PBApiDeviceChange;
using Vay.Network;

namespace Vay;

/// <summary>The two requests of a takeover. Each gives its response, or null when it failed.</summary>
public sealed partial class ZRNConfigTakeoverDialogsController
{
    public static async Task<PBAApiDeviceChangeCodeIssuanceResp?> DeviceChangeCodeIssueAsync(double latitude, double longitude, bool isDisableLocationCheck, CancellationToken token)
    {
        var result = await GameHttp.I.Send(new PBAApiDeviceChangeCodeIssuanceReq { Latitude = latitude, Longitude = longitude, IsDisableLocationCheck = isDisableLocationCheck }, cancellationToken: token);
        return result.Succeeded && result.Resp!.DcCodeIssuanceResult == DCCodeIssuanceResult.Success ? result.Resp : null;
    }

    public static async Task<PBApiDeviceChangeResp?> DeviceChangeAsync(
        double latitude, double longitude, bool isDisableLocationCheck, string deviceChangeCode, string playerName, string deviceName, string osVersion, long myPlayerId, string deviceId)
    {
        var request = new PBApiDeviceChangeReq
        {
            Latitude = latitude,
            Longitude = longitude,
            IsDisableLocationCheck = isDisableLocationCheck,
            DeviceChangeCode = deviceChangeCode,
            PlayerName = playerName,
            DeviceName = deviceName,
            OsVersion = osVersion,
            MyPlayerId = myPlayerId,
            DeviceId = deviceId,
        };
        // No cancellation token is passed, unlike for the code request. The server may already
        // have moved the account, and the response carries the only ids for it, so closing the
        // dialog must not drop it.
        var result = await GameHttp.I.Send(request, [2, 3, 4, 5, 6, 7, 0]);
        if (!result.Succeeded)
        {
            return null;
        }

        if (result.Resp!.DeviceChangeResult == DeviceChangeResult.Success)
        {
            return result.Resp;
        }

        // A wrong code and a wrong name share one text, which does not say which of them was
        // wrong. The dialog is not awaited, so null is returned while it is still open.
        OpenErrorDialog(result.Resp.DeviceChangeResult switch
        {
            DeviceChangeResult.ErrLocation or DeviceChangeResult.ErrDistance => "TXT_UI@Setting_Other_Takeover_Ng_Message04",
            DeviceChangeResult.ErrCode or DeviceChangeResult.ErrCodeInvalid or DeviceChangeResult.ErrName => "TXT_UI@Setting_Other_Takeover_Ng_Message03",
            DeviceChangeResult.ErrSamePlayer => "TXT_UI@Setting_Other_Takeover_Ng_Message05",
            _ => "TXT_UI@Setting_Other_Takeover_Ng_Message02",
        });
        return null;
    }
}
