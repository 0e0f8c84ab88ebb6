using Tempolane.Engine;

namespace Vay;

/// <summary>The home screen, where every road starts and ends: the player's songs, and the way onto the stage.</summary>
public sealed partial class ZRNHomeMenuController : UIMenuControllerBase
{
    private const int FrameRate = 60;

    [FromScene] private RichText _playerName;
    [FromScene] private RichText _playerLevel;

    public void SetAvatarRenderingEnable(bool isEnabled) { }

    /// <summary>Shows anew how far the player has come in the event.</summary>
    public void EventBannerRefresh() { }

    /// <summary>There is nothing behind the home: the back key asks whether to leave the game.</summary>
    public override void OnPressBackKey() => AskToQuitAsync().Forget("The way out of the game");

    protected override void StartMe()
    {
        ClearHistory();
        base.StartMe();
        AppConfig.ApplyTargetFrameRate(FrameRate);
        var context = VolatileContext.Instance;
        context.IsInGame = context.IsFirstDRD = context.IsFirstRMK = context.IsIngameTutorial = false;
        RecordDownloadCheck();
        StartMusic();
        _playerName.Text = RichText.Literal(PlayerController.PlayerName);
        _playerLevel.Text = $"Lv {PlayerInfoModel.Get().Level}";
        ShowSongs();
        Uncover();
    }

    /// <summary>Whoever has been here has everything that this version needs.</summary>
    private static void RecordDownloadCheck()
    {
        var check = ServerDataSave.Read<JsonDLCheck>("FirstDLCheck");
        check.isDLCheck = false;
        check.version = GlobalDefine.AssetBundleVersion;
        check.buildNumber = GlobalDefine.BuildNumber;
        ServerDataSave.UpdateJson(check, "FirstDLCheck");
    }

    private async Task AskToQuitAsync()
    {
        if (IsLeaving || !NewDialogManager.Exists || NewDialogManager.I!.AnyShowingDialog)
        {
            return;
        }

        UIButton.PlaySE(SystemSe.Open);
        if (await this.ConfirmAsync(AppConst.Text.TitleConfirm, "TXT_UI@Home_QuitApplication"))
        {
            Program.Quit();
        }
    }
}
