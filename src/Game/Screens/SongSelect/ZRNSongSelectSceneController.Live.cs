using Tempolane.Engine;
using static Vay.SongSelect.Utils;

namespace Vay;

// The ways into a live.
public sealed partial class ZRNSongSelectSceneController
{
    [FromScene] private LiveStartCover _liveStartCover;

    /// <summary>Set by the home, which prepares to be left.</summary>
    public Action? OnPreToInGame { get; set; }

    public bool IsActiveLiveFrontGuard => _liveStartCover.IsActiveLiveFrontGuard;

    public void LoadingSetActive(bool isActive) => _liveStartCover.LoadingSetActive(isActive);

    private static void SaveModelDataShare() => DeckDataModel.SaveLocalData();

    private static Task<int> SelectRandomSongForSolo() => SongRequests.DrawSongAsync(Context.Is2DMode);

    private void SaveModelDataMulti(int consumeBoost)
    {
        if (!_songDetail.IsBoostCut)
        {
            PlayerInfoModel.Get().PrevConsumedBoostPointForLive = consumeBoost;
            PlayerInfoModel.SaveLocalData();
        }
    }

    private void OnNormalReadyToGoLive(int consumeBoost, bool isBuyBoost)
    {
        if (!_liveStartCover.IsLocked)
        {
            GoLiveAsync(consumeBoost, isBuyBoost).Forget("Starting the live");
        }
    }

    private async Task GoLiveAsync(int consumeBoost, bool isBuyBoost)
    {
        _liveStartCover.LockScreen(true);
        var (isSolo, isScoreRanking) = (_songDetail.IsSoloMode, _isScoreRankingSelect);
        if (!await PrepareGoLiveValues(consumeBoost, isSolo, isScoreRanking))
        {
            return;
        }

        if (DebugSettingsAsset.IsOffline)
        {
            // "Surprise Me" has a deck of its own: the drawn song keeps the one that was made for it.
            ServerDataSave.UpdateDeck(_songId);
        }
        else if (!isSolo && !isScoreRanking)
        {
            if (!Context.IsFirstRMK)
            {
                _liveStartCover.TellMatching();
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
            HomeToken.ThrowIfCancellationRequested();
            await DressDrawnSongAsync(songId);
        }

        var canStart = isDrawnByMatching || await SongAvailability.CanStartWithMusicAsync(songId, vocalIndex, Context.Is2DMode);
        HomeToken.ThrowIfCancellationRequested();
        if (!canStart)
        {
            _liveStartCover.LockScreen(false);
            await this.NotifyAsync("TXT_UI@General_Title_Information", IsOmakase(songId) ? "TXT_UI@SongSelect_NoRandomSong" : "TXT_UI@SongSelect_CannotStart");
            return false;
        }

        Context.Terms = Context.Terms.Anew() with
        {
            SongId = songId,
            VocalIndex = vocalIndex,
            Boost = consumeBoost,
            IsSolo = isSolo,
            IsRanking = isScoreRankingMode,
            IsRandomSong = IsOmakaseSelected,
            EventId = EventId,

            // Chosen on the way here, by the song's detail and by the tutorial.
            IsWatched = Context.IsWatchMode,
            IsTutorial = Context.IsIngameTutorial,
            IsFirstChosenLive = Context.IsFirstRMK,
        };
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
            if (!await GameInstance.Instance!.StartLiveMatchingAsync(consumeBoost, isBuyBoost, isAutoLive: false, HomeToken))
            {
                return;
            }
        }

        if (IsOmakaseSelected)
        {
            var songId = Context.SelectedSongInfoId;
            Context.Is2DMode = SongAvailability.Is2DFor(songId, Context.Is2DMode);
            await DressDrawnSongAsync(songId);
        }

        HomeToken.ThrowIfCancellationRequested();
        ToGame();
    }

    /// <summary>A drawn song has passed no preparation. When its saved costumes cannot be had, it starts in the default ones.</summary>
    private async Task DressDrawnSongAsync(int songId)
    {
        if (!IsOmakase(songId) && await GetSongConfigAsync(songId, _inputGuard, HomeToken) is { } config)
        {
            SongRequests.ApplyCostumes(config);
        }
    }

    private void ToGame()
    {
        OnPreToInGame?.Invoke();
        LoadingSetActive(false);
        _sounds.Release();
        GameInstance.Instance!.GotoLiveSceneAsync(_inputGuard, () => BgmManager.Instance.Alive()?.StopMusicPreview());
    }
}
