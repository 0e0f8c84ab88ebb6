/*
 * Watches DataFolder on every update and turns its state into a banner, repeated save attempts, a
 * toast and a damage dialog. The banner's own active state is the memory of what is shown, so
 * ShowBanner runs just on a change. Retries share the banner's condition and run one at a time
 * through _retry, while _wasUnsaved carries the last state over to notice a recovery. Damaged
 * paths wait in DataFolder until CanShowDialog allows ShowDamage, which groups them by KindOf.
 */
using Tempolane.Engine;
using Vay.Ingame;

namespace Vay;

/// <summary>
/// Retries failed saves and keeps the player informed: a banner for as long as something is unsaved, and one dialog
/// for the files that were found damaged. Neither interrupts a song.
/// </summary>
public sealed partial class SaveNotice : Component
{
    private const double RetrySeconds = 5;
    private const double FadeSeconds = 0.2;

    [FromScene] private AlphaGroup _banner;
    [FromScene] private RichText _message;

    private bool _wasUnsaved;
    private double _nextRetry;
    private Task _retry = Task.CompletedTask;

    /// <summary>The home or a result is on screen, uncovered, and asks nothing else.</summary>
    private static bool CanShowDialog =>
        SceneSystem.Instance.Alive() is { } scenes
        && (scenes.CurrentMainScene is ZRNHomeMenuController || scenes.GetExistingScene(SceneKeyDef.Result) != null)
        && TransitionManager.LastTransition == null
        && GlobalCanvasManager.Instance is { InputGuard.IsActive: false }
        && NewDialogManager.I is { AnyShowingDialog: false };

    /// <summary>
    /// Another state of the song scene, or no scene system, counts as no song, so the banner and
    /// the retries are allowed then.
    /// </summary>
    private static bool IsSongPlaying =>
        SceneSystem.Instance.Alive()?.CurrentMainScene is IngameControllerBase { State: IngameControllerBase.PlayState.CountDown or IngameControllerBase.PlayState.Playing };

    protected override void OnUpdate()
    {
        var isUnsaved = DataFolder.HasUnsaved;
        var isShown = isUnsaved && GameInstance.IsInitialized && !IsSongPlaying;
        if (isShown != _banner.Object.IsActive)
        {
            ShowBanner(isShown);
        }

        // The last retry must have ended and the wait since its start be over: begun at 100, one
        // that ends at 103 is followed at 105, one that ends at 108 on the next update. A failed
        // task counts as completed too, so it does not stop the retries.
        if (isShown && _retry.IsCompleted && GameTime.RealNow >= _nextRetry)
        {
            _nextRetry = GameTime.RealNow + RetrySeconds;
            _retry = DataFolder.RetryUnsaved();
        }

        // Compares the unsaved state and not the banner's, so hiding the banner for a song is no
        // recovery.
        if (_wasUnsaved && !isUnsaved && !DataFolder.HasDroppedUnsaved)
        {
            Toast.Show(MasterManager.GetText("TXT_SYS@Save_Recovered"));
        }

        _wasUnsaved = isUnsaved;
        if (DataFolder.HasDamaged && CanShowDialog)
        {
            ShowDamage(DataFolder.TakeDamaged());
        }
    }

    private static void ShowDamage(List<string> paths)
    {
        // Distinct works on the text ids: damage to PlayLog and ScoreRanking names the records
        // once.
        var kinds = string.Join(", ", paths.Select(KindOf).Distinct().Select(id => MasterManager.GetText(id)));
        NewDialogManager.I!.OpenEmergencyDialog().SetButton1(
            MasterManager.GetText("TXT_SYS@Save_DamagedTitle"),
            MasterManager.GetText("TXT_SYS@Save_Damaged").Replace("{0}", kinds),
            MasterManager.GetText("TXT_SYS@Save_DamagedButton"));
    }

    private static string KindOf(string path) => Path.GetFileNameWithoutExtension(path) switch
    {
        "PlayerAssetScore" or "PlayLog" or "PlayLogSong" or "ScoreRanking" or "EventPast" => "TXT_SYS@Save_KindRecords",
        "PlayerLogin" or "SavedAccountInfo" or "UserProfile" or "PlayerAssetAvatar" or "PlayerInfo" => "TXT_SYS@Save_KindProfile",
        "PlayerParam" or "ExpUpdate" or "Story" or "PlayerAssetTutorial" => "TXT_SYS@Save_KindProgress",
        "Card" or "DeckData" or "SongConfig" => "TXT_SYS@Save_KindCards",
        "PlayerAsset" or "HeroCostumeData" or "PendingProcessPurchaseIdList" => "TXT_SYS@Save_KindItems",
        "FollowList" or "FollowProfileList" or "FollowFavo" => "TXT_SYS@Save_KindFriends",
        _ => "TXT_SYS@Save_KindSettings",
    };

    private void ShowBanner(bool isShown)
    {
        _banner.Object.SetActive(isShown);
        if (isShown)
        {
            _message.Text = MasterManager.GetText("TXT_SYS@Save_Failed");
            _banner.Alpha = 0;
            Tween.Alpha(_banner, 1, FadeSeconds);
        }
    }
}
