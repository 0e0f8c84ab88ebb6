using Tempolane.Engine;
using static Vay.SongSelect.Utils;

namespace Vay;

// The ways into a live.
public sealed partial class ZRNSongSelectSceneController
{
    [FromScene] private SceneObject _liveFrontGuard;
    [FromScene] private SceneObject _loading;
    [FromScene] private UITextPro _loadingText;

    private bool _isLocked;

    /// <summary>Set by the home, which prepares to be left.</summary>
    public Action? OnPreToInGame { get; set; }

    public bool IsActiveLiveFrontGuard => _liveFrontGuard.ActiveSelf;

    public void LoadingSetActive(bool isActive) => _loading.SetActive(isActive);

    private static void SaveModelDataMulti(int consumeBoost)
    {
        PlayerInfoModel.Get().PrevConsumedBoostPointForLive = consumeBoost;
        PlayerInfoModel.SaveLocalData();
    }

    private static void SaveModelDataShare() => DeckDataModel.SaveLocalData();

    private static void SetHeaderInteractable(bool isInteractable)
    {
        OutgameHeader?.SetBackButtonInteractable(isInteractable);
        OutgameHeader?.SetButtonsInteractable(isInteractable, isInteractable, isInteractable, isInteractable);
        CommonUIManager.Instance.Alive()?.RoomInviteNotice.Alive()?.SetButtonsInteractable(isInteractable);
    }

    private static Task<int> SelectRandomSongForSolo() => SongRequests.DrawSongAsync(Context.Is2DMode);

    /// <summary>Music that still has to be downloaded is trusted; the loading screen fetches it.</summary>
    private async Task<bool> HasMusicAsync(int songId, int vocalIndex)
    {
        var sound = MasterManager.SongSoundMaster.GetRecord(songId, vocalIndex)!;
        var hasMusic = AudioFileInstaller.Instance.Alive()?.GetAllDownloadList().Contains(sound.CueSheet) == true
            || await SoundManager.Instance!.CanPlayAsync(sound.MusicCueId, sound.CueSheet, isStreamingType: true);
        DestroyToken.ThrowIfCancellationRequested();
        return hasMusic;
    }

    private void LockScreen(bool isLocked)
    {
        _isLocked = isLocked;
        _liveFrontGuard.SetActive(isLocked);
        SetHeaderInteractable(!isLocked);
        _loadingText.TextId = "TXT_UI@General_Waiting";
        LoadingSetActive(isLocked);
        if (isLocked)
        {
            // Its place is taken.
            _idRoomWaitRoot.SetActive(false);
        }
    }

    private void OnNormalReadyToGoLive(int consumeBoost, bool isBuyBoost)
    {
        if (!_isLocked)
        {
            GoLiveAsync(consumeBoost, isBuyBoost).Forget("Starting the live");
        }
    }

    private async Task GoLiveAsync(int consumeBoost, bool isBuyBoost)
    {
        LockScreen(true);
        var (isSolo, isScoreRanking) = (_practiceToggle.IsOn, _isScoreRankingSelect);
        if (!await PrepareGoLiveValues(consumeBoost, isSolo, isScoreRanking))
        {
            return;
        }

        if (DebugSettingsAsset.IsOffline)
        {
            ServerDataSave.UpdateDeck(Context.SelectedSongInfoId);
        }
        else if (!isSolo && !isScoreRanking)
        {
            if (!Context.IsFirstRMK)
            {
                // The server may wait for others who are about to choose.
                _loadingText.TextId = "TXT_UI@Matching_MatchingNow";
                Context.LiveGroupId = 0;
                await StartLiveMatchingAsync(consumeBoost, isBuyBoost);
                return;
            }

            _tutorialController.FinishTutorial();
        }

        ToGame();
    }

    /// <summary>Writes what the live needs. Without a playable song it tells the player, unlocks the screen and answers false.</summary>
    private async Task<bool> PrepareGoLiveValues(int consumeBoost, bool isSolo, bool isScoreRankingMode)
    {
        var isMulti = !isSolo && !isScoreRankingMode;
        var (songId, vocalIndex) = isMulti && _viewMode == ViewMode.IDRoomFinal && _openParam is { } room ? (room.SongInfoId, room.VocalIndex) : (_songId, _header.VocalIndex);
        var isDrawnByMatching = IsOmakase(songId) && isMulti && !DebugSettingsAsset.IsOffline;
        if (IsOmakase(songId) && !isDrawnByMatching)
        {
            songId = DebugSettingsAsset.IsOffline ? SongAvailability.DrawOwnedSong(Context.Is2DMode) : await SelectRandomSongForSolo();
            DestroyToken.ThrowIfCancellationRequested();
        }

        if (!isDrawnByMatching && !(SongAvailability.CanStart(songId, vocalIndex, Context.Is2DMode) && await HasMusicAsync(songId, vocalIndex)))
        {
            LockScreen(false);
            await this.NotifyAsync("TXT_UI@General_Title_Information", IsOmakase(songId) ? "TXT_UI@SongSelect_NoRandomSong" : "TXT_UI@SongSelect_CannotStart");
            return false;
        }

        Context.ConsumeBoostNum = consumeBoost;
        Context.isSoloMode = isSolo;
        Context.IsScoreRankingMode = isScoreRankingMode;
        Context.IsAutoSelectSong = IsOmakaseSelected;
        Context.IsRetry = Context.IsReplayMode = false;
        (Context.SelectedSongInfoId, Context.SelectedVocalIndex) = (songId, vocalIndex);
        if (isMulti)
        {
            SaveModelDataMulti(consumeBoost);
        }

        SaveModelDataShare();
        return true;
    }

    /// <summary>A failed matching shows its own error and restarts the game, so the screen stays locked.</summary>
    private async Task StartLiveMatchingAsync(int consumeBoost, bool isBuyBoost)
    {
        using (_inputGuard.Auto())
        {
            if (!await GameInstance.Instance!.StartLiveMatchingAsync(consumeBoost, isBuyBoost, isAutoLive: false, DestroyToken))
            {
                return;
            }
        }

        if (IsOmakaseSelected)
        {
            var songId = Context.SelectedSongInfoId;
            Context.Is2DMode = SongAvailability.Is2DFor(songId, Context.Is2DMode);

            // The others are waiting: without the saved costumes the live starts in the default ones.
            if (await GetSongConfigAsync(songId, _inputGuard, DestroyToken) is { } config)
            {
                SongRequests.ApplyCostumes(config);
            }
        }

        DestroyToken.ThrowIfCancellationRequested();
        ToGame();
    }

    private void ToGame()
    {
        OnPreToInGame?.Invoke();
        LoadingSetActive(false);
        ReleaseSounds();
        GameInstance.Instance!.GotoLiveSceneAsync(_inputGuard, DestroyToken, () => BgmManager.Instance.Alive()?.StopMusicPreview());
    }
}
