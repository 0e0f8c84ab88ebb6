using System.Globalization;
using PBCommon;
using R3;
using Tempolane.Engine;
using Vay.Network;

namespace Vay;

/// <summary>Chooses what a failed request of the game API means for the player, asks them, and does what they answer.</summary>
internal static class NetworkErrors
{
    internal const int Category = 5;
    private const int CodeSuccess = 1;
    private const int CodeMaintenance = 3;
    private const int CodeMaintenanceWithoutEnd = 4;
    private const int CodeMasterData = 5;

    /// <summary>The game API's failure hook: shows the dialog and answers whether to send again.</summary>
    public static async Task<bool> HandleAsync(ResultCode code, ServerType srvType, string apiPath, int apiPathNo, int commErrCode, int errCode, ErrorOption errorOption)
    {
        if (commErrCode == CodeMaintenance && errorOption.MaintenanceEndDt == 0)
        {
            commErrCode = CodeMaintenanceWithoutEnd;
        }

        object?[] messageParams =
        [
            string.Create(CultureInfo.InvariantCulture, $"{(int)srvType}-{apiPathNo}-{commErrCode}-{errCode}"),
            code.ToString(),
            commErrCode == CodeMaintenance ? ServerDateTime.ToLocalDateTime(errorOption.MaintenanceEndDt) : null,
        ];
        var record = Find(apiPathNo, commErrCode, errCode);
        if (record == null)
        {
            return true;
        }

        if (!record.IsUseDialog || (commErrCode == CodeMasterData && GameInstance.Instance is { ErrorRelogin: true }))
        {
            return false;
        }

        // Whoever asked goes on after the chosen action: when the game starts anew, they find out before they open anything.
        var answer = new TaskCompletionSource<bool>(TaskCreationOptions.RunContinuationsAsynchronously);
        Loop.Current.Post(Ask);
        return await answer.Task;

        void Ask()
        {
            try
            {
                var dialog = ErrorDialogs.Open(
                    GameInstance.Instance?.Object, Category, record.Major, record.Minor, messageParams,
                    () => Act(answer, record.ActionTypeOk), () => Act(answer, record.ActionTypeCancel),
                    okCloseDialog: record.ActionTypeOk != NetworkErrorActionType.AppVerup, isDestructive: record.ActionTypeOk == NetworkErrorActionType.DeleteAccount);

                // A dialog that goes without an answer, as with a change of the screen, must not keep all later requests waiting.
                dialog.Own(Disposable.Create(() => answer.TrySetResult(false)));
                dialog.EndWith(errorOption.Waiter);
            }
            catch (Exception failure)
            {
                answer.TrySetException(failure);
            }
        }
    }

    public static ErrorCodeNetworkMasterRecord? Find(int reqNo, int commErrCode, int errCode)
    {
        return (commErrCode != CodeSuccess ? FindRow(999, commErrCode) : null)
            ?? FindRow(reqNo, errCode)
            ?? FindRow(reqNo, 999)
            ?? MasterManager.FindDefaultErrorCodeRecord(Category) as ErrorCodeNetworkMasterRecord;

        static ErrorCodeNetworkMasterRecord? FindRow(int major, long minor) => MasterManager.FindErrorCodeRecord(Category, major, minor) as ErrorCodeNetworkMasterRecord;
    }

    /// <summary>Carries out what a button of a network error dialog stands for and answers the waiting request.</summary>
    public static void Act(TaskCompletionSource<bool> answer, NetworkErrorActionType errorActionType)
    {
        switch (errorActionType)
        {
            case NetworkErrorActionType.None:
                answer.TrySetResult(false);
                break;
            case NetworkErrorActionType.Retry:
                answer.TrySetResult(true);
                break;
            case NetworkErrorActionType.ReLogin:
                if (GameInstance.Instance is { } game)
                {
                    game.ErrorRelogin = true;
                }

                answer.TrySetResult(false);
                GameInstance.GotoInitializeScene(isCacheClear: false);
                break;
            case NetworkErrorActionType.DeleteAccount:
                ZRNAvatarManager.Instance.DestoryAvatar();
                PlayerController.Player.PlayerDataAccessorUseCase.DeletePlayerData().Subscribe();
                PlayerController.Player.LabelInfo = null;
                PlayerController.Player.ConfigDataUseCase.Model!.InfoSettingNameLabel = true;
                answer.TrySetResult(false);
                GameInstance.GotoInitializeScene(isCacheClear: false);
                break;
            case NetworkErrorActionType.AppVerup:
                // The request stays open and so does the dialog: every press opens the page again.
                GameInstance.OpenStorePage();
                break;
        }
    }
}
