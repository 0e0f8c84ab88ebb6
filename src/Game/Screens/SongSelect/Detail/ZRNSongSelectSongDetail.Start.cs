/*
 * Turns a press on one of four live buttons into a start request. BindLiveButtons sends clicks and
 * long presses to ConfirmLiveMode, which settles 2D or 3D and then picks the route: a group
 * request, a room or member confirmation, or the boost check in CheckAndProcessToLive. That check
 * ends in OnReadyToGoLive, directly or after the shortage dialog. The choices are handed on
 * through the shared Context, and _isConfirming keeps a second press out while one is being
 * handled.
 */
using R3;
using Tempolane.Engine;
using Difficulty = Vay.Ingame.ChartPlayer.Difficulty;
using ViewMode = Vay.ZRNSongSelectSceneController.ViewMode;

namespace Vay;

// From a press on a live button to the start: 2D or 3D, then the boost points.
public sealed partial class ZRNSongSelectSongDetail
{
    private const string Button3DTextId = "TXT_UI@SongSelect_mode_Button01";
    private const string Button2DTextId = "TXT_UI@SongSelect_mode_Button02";

    [FromScene] private UIButton _toLetsPlayButton;
    [FromScene] private UIButton _toLiveOrPrimeButton;
    [FromScene] private UIButton _toScoreRankingButton;
    [FromScene] private UIButton _toWatchModeButton;

    [FromScene] private List<HoldFill> _holdFills;

    /// <summary>
    /// Shared by the four buttons, so a press on one also blocks the others until its whole route,
    /// dialogs included, has ended.
    /// </summary>
    private bool _isConfirming;

    public enum PlayMode { LetsPlay, NormalLive, ScoreRanking, WatchMode }

    /// <summary>Gets the boost points to spend, and whether some of them are bought.</summary>
    public Action<int, bool>? OnReadyToGoLive { get; set; }

    /// <summary>A long press on a live button asks for the stage.</summary>
    private bool CanChooseStage => !_isTutorial && _songInfo is null or { isTwoDimensionsMode: MVModes.THREEORTWO };

    private void BindLiveButtons()
    {
        // Each button differs only in its play mode; a click arrives as false and a long press as
        // true, merged into one stream so that one filter covers both.
        Bind(_toLetsPlayButton, PlayMode.LetsPlay);
        Bind(_toWatchModeButton, PlayMode.WatchMode);
        Bind(_toLiveOrPrimeButton, PlayMode.NormalLive);
        Bind(_toScoreRankingButton, PlayMode.ScoreRanking);

        // The release after a long press is a click too; it is dropped while the question is open.
        void Bind(UIButton button, PlayMode mode) =>
            Observable.Merge(button.OnAcceptedClickAsObservable().Select(_ => false), button.OnAcceptedLongPressAsObservable().Select(_ => true))
                .Where(_ => !_isConfirming).Subscribe(isLongPress => ConfirmLiveMode(isLongPress, mode).Forget("Starting the live")).AddTo(this);
    }

    private async Task ConfirmLiveMode(bool isLongPress, PlayMode playMode)
    {
        // Written on each press, so a normal start after a watch mode press clears the flag again.
        // Watch mode also replaces the selected difficulty with Normal.
        Context.IsWatchMode = playMode == PlayMode.WatchMode;
        if (Context.IsWatchMode)
        {
            Context.SelectedDifficulty = Difficulty.Normal;
        }

        // Raised before the first await; otherwise the click that follows a long press would pass
        // the filter and open a second question.
        _isConfirming = true;
        try
        {
            // The answer has three values: true for 2D, false for 3D and null for cancelled, which
            // ends the start here. The tutorial skips the question and takes 3D. Otherwise
            // LiveModeChoice decides from the song, the saved setting and the kind of press
            // whether to ask at all. A song with only one stage gets a confirmation, whose refusal
            // is also null.
            if ((_isTutorial ? false : await AskIs2DAsync(isLongPress)) is not { } is2DMode)
            {
                return;
            }

            Context.Is2DMode = is2DMode;
            // In the tutorial the group and ranking buttons take the ordinary live route.
            await (playMode == PlayMode.LetsPlay && !_isTutorial ? OnClickLetsPlayButtonAsync() : OnClickToLiveOrPrimeButton(playMode == PlayMode.ScoreRanking && !_isTutorial));
        }
        finally
        {
            // Runs after a cancel or an exception too; without it the buttons would stay dead.
            _isConfirming = false;
        }
    }

    /// <summary>None when the player cancelled.</summary>
    private async Task<bool?> AskIs2DAsync(bool isLongPress) => LiveModeChoice.Decide(_songInfo?.isTwoDimensionsMode, ConfigDataModel.Get().LiveMode, isLongPress) switch
    {
        LiveModeChoice.Step.Play2D => true,
        LiveModeChoice.Step.Play3D => false,
        LiveModeChoice.Step.AskForRandomSong => await AskEitherAsync(Button2DTextId, Button3DTextId),
        LiveModeChoice.Step.AskEither => await AskEitherAsync("TXT_UI@SongSelect_mode02", "TXT_UI@SongSelect_mode01"),
        LiveModeChoice.Step.ConfirmOnly3D => await this.ConfirmAsync("TXT_UI@SongSelect_mode_Title02", "TXT_UI@SongSelect_mode_Desc02", Button3DTextId, subject: Preparation.Token) ? false : null,
        LiveModeChoice.Step.ConfirmOnly2D => await this.ConfirmAsync("TXT_UI@SongSelect_mode_Title03", "TXT_UI@SongSelect_mode_Desc03", Button2DTextId, subject: Preparation.Token) ? true : null,
        _ => null,
    };

    [Sample("LiveModeSelectDialog")]
    private static async Task Sample(Preview preview) => AskEither(await preview.DialogAsync<ResizableCommonDialog>(), "TXT_UI@SongSelect_mode02", "TXT_UI@SongSelect_mode01");

    /// <summary>
    /// Shared by the real question and its preview, so both show the same texts and button order:
    /// cancel, 2D, 3D.
    /// </summary>
    private static void AskEither(ResizableCommonDialog dialog, string text2DId, string text3DId) =>
        dialog.SetSize(CommonDialogSize.Normal).SetTitleTextById("TXT_UI@SongSelect_mode_Title01").SetBodyTextById("TXT_UI@SongSelect_mode_Desc01")
            .SetButton3(MasterManager.GetText("TXT_UI@General_CancelButton"), MasterManager.GetText(text2DId), MasterManager.GetText(text3DId));

    private async Task<bool?> AskEitherAsync(string text2DId, string text3DId)
    {
        // Tied to the preparation, so a countdown that runs out takes the question away. If no
        // dialog could be opened, the result is the same as a cancel.
        if (NewDialogManager.I.OpenLiveModeSelectDialog()?.EndWith(Preparation.Token) is not { } dialog)
        {
            return null;
        }

        AskEither(dialog, text2DId, text3DId);
        // Ok stands for 2D and Alt for 3D; any other answer is a cancel. The order must match the
        // texts given in AskEither.
        return await dialog.AwaitSelectedAsync(Opening.Token) switch
        {
            ButtonKind.Ok => true,
            ButtonKind.Alt => false,
            _ => null,
        };
    }

    /// <summary>
    /// Room finals and group members only confirm to the others here. In the other view modes the
    /// player starts alone, or is sent to the boost page of the store when the set points do not
    /// allow playing.
    /// </summary>
    private Task OnClickToLiveOrPrimeButton(bool isRankingChallenge) => _viewMode switch
    {
        ViewMode.IDRoomFinal => OnIDRoomFinalCheckConfirmedAsync(),
        ViewMode.LetsPlayMember => OnLetsPlayMemberFinalCheckConfirmedAsync(),
        _ => IsUserSetBpCanPlay ? CheckAndProcessToLive(isRankingChallenge) : StoreOpener.OpenAsync(StoreOpener.BoostPage),
    };

    private async Task CheckAndProcessToLive(bool isRankingChallenge)
    {
        if (isRankingChallenge)
        {
            // When the ranking takes no more tries, the player is told and led back instead of
            // starting.
            if (!ScoreRankingEventModel.TakesTries(_songIdForBack))
            {
                await Ingame.RankingEnd.TellAsync(Opening.Token);
                OnClickBackButton();
                return;
            }

            // A ranking try has a fixed cost from the event, which replaces whatever the slider
            // had chosen.
            _consumeToBoost = ScoreRankingEventModel.GetCurrent().UseBB;
        }

        // Offline there are no boost points to hold or to buy.
        if (DebugSettingsAsset.IsOffline || BoostCover.HeldPoints >= _consumeToBoost)
        {
            // Enough points are held, so nothing is bought: holding 3 with 3 to spend starts at
            // once, while holding 2 opens the shortage dialog.
            OnReadyToGoLive?.Invoke(_consumeToBoost, false);
        }
        else
        {
            await OpenShortageDialog(_consumeToBoost, BoostCover.HeldPoints);
        }
    }

    private async Task OpenShortageDialog(int consume, int possession)
    {
        if (NewDialogManager.I.OpenSongSelectBoostShortageDialog()?.SetDisableLifetimeParent(Object) is not { } dialog)
        {
            return;
        }

        // A ranking try cannot be played with fewer points, so the choice without buying is hidden
        // there.
        dialog.Setup(consume, possession, notBuyVisible: !_isScoreRanking);
        // Deciding on 0 points is a valid start; only a negative value or another button leaves
        // the preparation as it is.
        if (await dialog.AwaitSelectedAsync(Opening.Token) == ButtonKind.Ok && dialog.DecideBP >= 0)
        {
            // The held points are read again after the dialog. With 2 held, deciding on 5 reports
            // a purchase and deciding on 2 does not.
            OnReadyToGoLive?.Invoke(dialog.DecideBP, BoostCover.HeldPoints < dialog.DecideBP);
        }
    }
}
