using Tempolane.Engine;

namespace Vay;

/// <summary>Texts and animation states that every screen shares.</summary>
public static class AppConst
{
    /// <summary>Looked up at every reading, so that they follow the loaded texts.</summary>
    public static class Text
    {
        public static string ButtonCancel => MasterManager.GetText("TXT_UI@General_CancelButton");

        public static string ButtonClose => MasterManager.GetText("TXT_UI@General_CloseButton");

        public static string ButtonDecision => MasterManager.GetText("TXT_UI@General_DecisionButton");

        public static string ButtonNo => MasterManager.GetText("TXT_UI@General_NoButton");

        public static string ButtonOk => MasterManager.GetText("TXT_UI@General_OkButton");

        public static string ButtonYes => MasterManager.GetText("TXT_UI@General_YesButton");

        public static string TitleConfirm => MasterManager.GetText("TXT_UI@General_Title_Confirm");

        public static string TitleInformation => MasterManager.GetText("TXT_UI@General_Title_Information");

        public static string LabelError => MasterManager.GetText("TXT_UI@General_Error");

        public static string LabelNew => MasterManager.GetText("TXT_UI@General_NEW");

        public static string LabelRetry => MasterManager.GetText("TXT_UI@General_Retry");
    }

    /// <summary>The clips whose lengths tell how long a dialog opens and closes.</summary>
    public static class AnimClipName
    {
        public const string CommonDialogOpen = "CommonDialogAnimationOpen";
        public const string CommonDialogClose = "CommonDialogAnimationClose";
    }

    /// <summary>The states that every dialog plays when it opens and closes.</summary>
    public static class AnimHash
    {
        public static readonly int Close = Animator.Hash("Close");
        public static readonly int Open = Animator.Hash("Open");
    }
}
