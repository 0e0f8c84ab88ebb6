namespace Vay;

/// <summary>The one-button message with which the rooms report a refusal or a loss.</summary>
internal static class RoomDialogs
{
    public static ResizableCommonDialog Open(string body, string buttonTextId = "TXT_UI@General_CloseButton") =>
        NewDialogManager.I.OpenEmergencyDialog().SetButton1("", body, MasterManager.GetText(buttonTextId));

    public static ResizableCommonDialog OpenById(string messageTextId) => Open(MasterManager.GetText(messageTextId));
}
