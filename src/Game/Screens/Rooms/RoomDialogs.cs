using Vay.Network;

namespace Vay;

/// <summary>The one-button message with which the rooms report a refusal or a loss.</summary>
internal static class RoomDialogs
{
    public static ResizableCommonDialog Open(string body, string buttonTextId = "TXT_UI@General_CloseButton") =>
        NewDialogManager.I.OpenEmergencyDialog().SetButton1("", body, MasterManager.GetText(buttonTextId));

    public static ResizableCommonDialog OpenById(string messageTextId) => Open(MasterManager.GetText(messageTextId));

    /// <summary>Tells the player that nothing came of a press. A lost connection tells of itself.</summary>
    public static void TellFailure(ResultCode code)
    {
        if (code is not (ResultCode.Success or ResultCode.UnknownError))
        {
            Toast.Show(MasterManager.GetText("TXT_GEN@CommonResponseCode_ErrInvalid"));
        }
    }
}
