using System.Security.Cryptography;
using System.Text;
using PBApiAccessPoint;
using PBApiLogin;
using PBCommon;
using Tempolane.Engine;
using Vay.Net;
using Vay.Network;

namespace Vay.Initialize;

// The first two steps of the start: where pages and content come from, and who plays.
public sealed partial class ZRNInitializeSceneController
{
    private const string LoginPath = "/pbapi/login";
    private const int LoginApiNumber = 102;
    private const double LongestWaitForTime = 1;

    private static readonly int[] HandledLoginResults =
    [
        (int)LoginResult.ErrDeviceOld, (int)LoginResult.ErrDevice, (int)LoginResult.ErrAppverup, (int)LoginResult.ErrMaintenance,
        (int)LoginResult.ErrMaintenanceEmergency, (int)LoginResult.ErrStoretype, (int)LoginResult.ErrStoretypeDiff, (int)LoginResult.ErrBan,
        (int)LoginResult.ErrDeleted,
    ];

    /// <summary>The access point has sent this start to a review server, where a second start has taken over.</summary>
    private bool _isRedirected;

    private async Task<bool> SendAPI_AccessPointAsync()
    {
        var network = ZrnNetworkManager.Instance;
        if (DebugSettingsAsset.IsOffline)
        {
            // The game ships with its pages and content, so no host is named.
            network.WebViewURL = network.AssetBundleURL = "";
            return true;
        }

        GameHttp.I.AReqHeader.AppVer = VayServerManager.AppVer;
        GameHttp.I.AReqHeader.StoreType = CommonStoreType.GooglePlay;
        var result = await GameHttp.I.Send(new PBApiAccessPointReq(), [(int)AccessPointResult.ErrReview], LeaveToken);
        if (!result.Succeeded)
        {
            return false;
        }

        var answer = result.Resp;
        if (answer.ApResult == AccessPointResult.ErrReview)
        {
            RedirectToReviewServer(answer.ReviwServerUrl);
            return false;
        }

        network.IsNetwork = true;
        network.WebViewURL = answer.WebViewUrl;
        network.AssetBundleURL = $"{answer.AssetBundleUrl}{GlobalDefine.AssetBundleVersion}/";
        return true;
    }

    /// <summary>A server that names itself would be asked for ever; that counts as a failed step.</summary>
    private void RedirectToReviewServer(string address)
    {
        var setting = GameHttp.I.GetSetting();
        if (ServerAddress.Http(address) == new Uri(setting.Uri))
        {
            return;
        }

        setting.Uri = address;
        GameHttp.I.Setup(setting);
        _isRedirected = true;
        Go(async () =>
        {
            // The first start ends before the second one begins.
            await Wait.Frame(LeaveToken);
            _isRedirected = false;
            await StartInitializeAsync();
        }).Forget("Starting at the review server");
    }

    private async Task<bool> SendAPI_LoginAsync()
    {
        if (DebugSettingsAsset.IsOffline)
        {
            LogInFromStore();
            return true;
        }

        // A new player begins only when the server knows nobody who ever played here.
        var own = new JsonAccountKey { playerId = PlayerController.PlayerId, deviceId = PlayerController.DeviceId };
        var former = FormerAccounts.All.Where(account => account != own);
        foreach (var account in own.playerId == 0 ? former.Append(own) : former.Prepend(own))
        {
            var request = new PBApiLoginReq
            {
                PlayerId = account.playerId,
                DeviceId = account.deviceId,
                DeviceName = VayServerManager.DeviceName,
                OsVersion = VayServerManager.OsVersion,
                LangType = VayServerManager.LangType,
            };
            var result = await GameHttp.I.Send(request, HandledLoginResults, LeaveToken);
            if (!result.Succeeded)
            {
                return false;
            }

            switch (result.Resp.LoginResult)
            {
                case LoginResult.Success:
                    await AcceptLoginAsync(result.Resp);
                    if (account != own)
                    {
                        await ReturnToFormerAccountAsync(own);
                    }

                    return !LeaveToken.IsCancellationRequested;
                case LoginResult.ErrDeviceOld:
                case LoginResult.ErrDevice or LoginResult.ErrStoretype or LoginResult.ErrStoretypeDiff or LoginResult.ErrBan or LoginResult.ErrDeleted when account != own:
                    continue;
                default:
                    return await ExplainRefusalAsync(result.Resp) && await SendAPI_LoginAsync();
            }
        }

        // Whoever reads this may still start the server anew, with its players.
        await TellOfOtherPlayerAsync("TXT_SYS@T05-Default", MasterManager.GetText("TXT_SYS@Login_ErrDeviceOld"), "TXT_ERR@Button_Title");
        FormerAccounts.Add(own);
        SavedAccountInfoModel.DeleteAccountInfo();
        GameInstance.GotoInitializeScene(isCacheClear: false);
        return false;
    }

    /// <summary>True if the login is to be sent again.</summary>
    private async Task<bool> ExplainRefusalAsync(PBApiLoginResp answer)
    {
        var textId = answer.LoginResult switch
        {
            LoginResult.ErrStoretype or LoginResult.ErrStoretypeDiff => "TXT_SYS@Login_ErrStoretype",
            LoginResult.ErrBan => "TXT_SYS@Login_ErrBan",
            LoginResult.ErrDeleted => "TXT_SYS@Login_ErrDeleted",
            _ => null,
        };
        if (textId == null)
        {
            return await DoLoginNetworkErrorCommonAsync(answer.LoginResult, answer.MaintenanceEndDt);
        }

        await DoLoginNetworkErrorSelfAsync(textId);
        GameInstance.GotoInitializeScene(isCacheClear: false);
        return false;
    }

    /// <summary>The server knows a player again who had to begin anew here.</summary>
    /// <param name="last">Who has played since then, if anybody has.</param>
    private async Task ReturnToFormerAccountAsync(JsonAccountKey last)
    {
        SavedAccountInfoModel.Get().acceptFlag = true;
        SavedAccountInfoModel.SaveLocalData();
        if (last.playerId != 0)
        {
            FormerAccounts.Add(last);

            // Whoever left before they had a name is no old player to find, but begins anew.
            var news = PlayerController.PlayerName == ""
                ? MasterManager.GetText("TXT_SYS@Login_ErrDeviceOld")
                : TextFormat.Of("TXT_SYS@Login_KnownAgain", RichText.Literal(PlayerController.PlayerName));
            await TellOfOtherPlayerAsync("TXT_UI@General_Title_Information", news, "TXT_ERR@Button_Ok");
        }
    }

    private static void LogInFromStore()
    {
        // The clock runs on the device's time at once; a time server may correct it later.
        GameHttp.I.TimeGet().Forget("Asking for the time");
        var login = ServerDataSave.GetDocument("PlayerLogin");
        SetIdentity(new PBApiLoginResp
        {
            PlayerId = login.Long("playerId"),
            DeviceId = login.Text("deviceId"),
            Token = login.Text("token"),
            InquireId = login.Text("inquireId"),
            FriendCode = login.Text("friendCode"),
            PlayerName = ServerDataSave.GetDocument("UserProfile").Text("profileInfo.playerName"),
        });
    }

    private async Task AcceptLoginAsync(PBApiLoginResp answer)
    {
        // The copy is for the data download, which makes it the offline login. That needs no secret, only what tells accounts apart.
        var stored = answer.Clone();
        (stored.Token, stored.DeviceId) = ("", Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(answer.DeviceId))));
        ServerDataSave.WriteJson(stored, "PlayerLogin_temp");
        await Task.WhenAny(GameHttp.I.TimeGet(), Wait.RealSeconds(LongestWaitForTime, LeaveToken));
        SetIdentity(answer);
    }

    private static void SetIdentity(PBApiLoginResp login)
    {
        var header = GameHttp.I.AReqHeader;
        header.MyPlayerId = PlayerController.PlayerId = login.PlayerId;
        header.DeviceId = PlayerController.DeviceId = login.DeviceId;
        header.Token = VayServerManager.Instance!.Token = login.Token;
        PlayerController.InquireId = login.InquireId;
        PlayerController.PlayerName = login.PlayerName;
        PlayerInfoModel.Get().FriendCode = login.FriendCode;
    }

    /// <summary>Shows the shared network error dialog for a refused login. True if the login is to be sent again.</summary>
    private static Task<bool> DoLoginNetworkErrorCommonAsync(LoginResult loginResult, long maintenanceEndDt)
    {
        var code = loginResult switch
        {
            LoginResult.ErrDevice => CommonResponseCode.ErrDeviceChange,
            LoginResult.ErrAppverup => CommonResponseCode.ErrAppverup,
            LoginResult.ErrMaintenance => CommonResponseCode.ErrMaintenance,
            LoginResult.ErrMaintenanceEmergency => CommonResponseCode.ErrMaintenanceEmergency,
            _ => CommonResponseCode.Success,
        };
        var option = new ErrorOption { MaintenanceEndDt = loginResult == LoginResult.ErrMaintenance ? maintenanceEndDt : 0 };
        return GameInstance.NetworkErrorHandling(ResultCode.UnknownError, ServerType.Gs, LoginPath, LoginApiNumber, (int)code, 0, option);
    }

    private Task DoLoginNetworkErrorSelfAsync(string msgId) => TellAsync("TXT_SYS@T05-Default", MasterManager.GetText(msgId), "TXT_SYS@Button_ToHome");

    private Task TellOfOtherPlayerAsync(string titleId, string message, string buttonId) => NewPlayer.SkipsRegistration ? Task.CompletedTask : TellAsync(titleId, message, buttonId);

    private async Task TellAsync(string titleId, string message, string buttonId)
    {
        var guard = GlobalCanvasManager.Instance.Alive()?.InputGuard;
        guard?.Deactivate();
        await NewDialogManager.I.OpenEmergencyDialog()
            .SetButton1(MasterManager.GetText(titleId), message, MasterManager.GetText(buttonId))
            .AwaitClosedAsync(LeaveToken);
        guard?.Activate();
    }
}
