/*
 * Carries out a run of automatic lives, one cycle for each live. StartAutoLive resets the run,
 * saves its choices and begins the first cycle in RequestAndStartAutoLive. That finds a song with
 * a usable replay, fetches its configuration and a deck, checks the server's count, hands replay
 * and terms over and enters the live after matching. A step that fails ends the run through Stop,
 * after a message where the player has not been told yet. Songs rejected in one cycle stay in
 * _ngSongInfoIds for the later ones.
 */
using PBAApiDeckRecommend;
using PBAApiLiveAutoCountGet;
using PBAApiLiveAutoCountSet;
using PBAApiReplaySongDataGet;
using PBCommonDeck;
using Tempolane.Engine;
using Vay.Network;
using Difficulty = Vay.Ingame.ChartPlayer.Difficulty;

namespace Vay;

// One cycle of a run: a song with a replay, a deck, the server's count, the matching.
public sealed partial class AutoLiveManager
{
    private const string NoValidDataTextId = "TXT_UI@AutoLive_GetPlayableSongError_NoValidData";

    /// <summary>
    /// Filled by TryGetReplayData and emptied only when a new run starts.
    /// </summary>
    private readonly HashSet<int> _ngSongInfoIds = [];

    private static GlobalCanvasManager Canvases => GlobalCanvasManager.Instance!;

    public void StartAutoLive()
    {
        (IsAutoLiveCancel, IsAutoLiveUIVisible, PlayCount, AtStart) = (false, true, 0, BoostCover.Held);
        _ngSongInfoIds.Clear();
        // GetDeck reads the deck type from this model, not from DeckType, so the choices must be
        // written before the first cycle.
        var saved = AutoLiveDetailModel.Get();
        (saved.IsFavoriteOnly, saved.AutoLiveDeckType) = (PlayFavoriteOnly, DeckType);
        AutoLiveDetailModel.SaveLocalData();
        VolatileContext.Instance.LiveGroupId = 0;
        RequestAndStartAutoLive().Forget("The first automatic live");
    }

    /// <summary>Enters the next live. When neither answer is true, a dialog or a scene change already owns the screen.</summary>
    public async Task<(bool IsStarted, bool IsGoHome)> RequestAndStartAutoLive()
    {
        if (PlayFavoriteOnly && FavoriteProblem() is { } problem)
        {
            return await FailAsync(problem);
        }

        // Both guards last until the method returns, so they cover all the requests below. The
        // second exists only when the cycle starts from the home screen.
        using var guard = Canvases.InputGuardBehindDialog.Auto();
        using var homeGuard = SceneUtils.TryGetHomeMenuScene(out var home) ? home.SubInputGuard.Auto() : null;
        if (await TryGetReplayData(GetAutoPlayableSongIdList()) is not { } replay)
        {
            return await FailWithoutDataAsync();
        }

        var config = await SongRequests.GetSongConfigAsync(replay.songInfoId, Canvases.InputGuard, DestroyToken);
        if (config == null || await GetDeck(config) is not { } deck)
        {
            return await FailWithoutDataAsync();
        }

        // An empty deck is no failure: the deck set at present stays in use.
        if (deck.Count > 0)
        {
            DeckDataModel.Get().SetDeck(deck);
        }

        // False means either a failed request or a finished run that is already on its way home,
        // so the caller must not go home again.
        if (!await LiveAutoCountGetRequestAsync())
        {
            return Stop();
        }

        ReplayDataManager.Instance!.SetReplayData(replay);
        SongRequests.ApplyCostumes(config);
        // Replaces the terms as a whole, so nothing of the previous live, such as a retry or a
        // tutorial, carries over. They must stand before the live scene is entered.
        VolatileContext.Instance.Terms = new Ingame.LiveTerms
        {
            SongId = replay.songInfoId,
            VocalIndex = replay.vocalIndex,
            Difficulty = (Difficulty)replay.difficulty,
            Is2D = replay.is2DMode,
            Boost = UseBPOnce,
            IsAutomatic = true,
        };
        // The second argument tells whether one live costs more than the points held: with a cost
        // of 3 and 2 points held it is true.
        if (!await GameInstance.Instance!.StartLiveMatchingAsync(UseBPOnce, UseBPOnce > BoostCover.HeldPoints, isAutoLive: true, DestroyToken))
        {
            return Stop();
        }

        _isPlaying = true;
        GameInstance.Instance.GotoLiveSceneAsync(Canvases.InputGuard);
        return (true, false);
    }

    /// <summary>None for a record that cannot be read.</summary>
    private static ReplayDataManager.ReplayData? Read(Google.Protobuf.ByteString bytes)
    {
        // The null returned here makes TryGetReplayData reject this one song instead of ending the
        // run.
        try
        {
            return ReplayDataManager.ConvertByteStringToReplayData(bytes);
        }
        catch (Exception failure) when (failure is InvalidDataException or IOException)
        {
            Log.Warning($"A stored replay cannot be read: {failure.Message}");
            return null;
        }
    }

    private static async Task<IReadOnlyList<DeckPositionInfo>?> GetDeck(PBCommonSong.SongConfigInfo config)
    {
        DeckRecommendType? type = AutoLiveDetailModel.Get().AutoLiveDeckType switch
        {
            AutoLiveDetailEntity.AutoLiveDeckType.Power => DeckRecommendType.Score,
            AutoLiveDetailEntity.AutoLiveDeckType.Luck => DeckRecommendType.Luck,
            AutoLiveDetailEntity.AutoLiveDeckType.EventPt => DeckRecommendType.Event,
            _ => null,
        };
        // Any other deck type uses the deck that came with the song's configuration and needs no
        // request.
        if (type == null)
        {
            return config.DeckPositionInfoList;
        }

        var result = await GameHttp.I.Send(new PBAApiDeckRecommendReq { SongInfoId = config.SongInfoId, DeckRecommendType = type.Value });
        // Null stands for a failed request and ends the run, unlike an empty list.
        return result.Succeeded ? result.Resp.DeckPositionInfoList : null;
    }

    /// <summary>
    /// With songs 1, 2 and 3 played, 2 and 3 favourites and 3 rejected earlier, this gives 2 for
    /// favourites only, otherwise 1 and 2.
    /// </summary>
    private List<int> GetAutoPlayableSongIdList() =>
        [.. SongModel.GetAll().Values.Where(song => song.IsAnyDifficultyPlayed() && (song.Favorite || !PlayFavoriteOnly)).Select(song => song.Id).Except(_ngSongInfoIds)];

    /// <summary>Tries the songs in random order. One without a usable replay is skipped for the rest of the run.</summary>
    private async Task<ReplayDataManager.ReplayData?> TryGetReplayData(List<int> availableIds)
    {
        foreach (var songId in availableIds.Shuffled())
        {
            var request = new PBAApiReplaySongDataGetReq { ReplayDataVer = ReplayDataManager.ReplayDataVersion, SongInfoId = songId };
            // ErrNotFound is named as an expected answer, so a song without a replay is merely
            // skipped below. Any other failure ends the whole search.
            var result = await GameHttp.I.Send(request, [(int)ReplaySongDataGetResult.ErrNotFound], DestroyToken);
            if (!result.Succeeded)
            {
                return null;
            }

            // The checks run from left to right and stop at the first that fails: the replay must
            // be readable, belong to the song asked for and use a vocal the player owns, before
            // the song's availability is awaited.
            if (result.Resp.ReplaySongDataGetResult == ReplaySongDataGetResult.Success && Read(result.Resp.ReplayData) is { } replay
                && replay.songInfoId == songId && SongVocalModel.GetAll(songId).GetValueOrDefault(replay.vocalIndex) is { Inventory.Owned: true }
                && await SongAvailability.CanStartWithMusicAsync(songId, replay.vocalIndex, replay.is2DMode))
            {
                return replay;
            }

            _ngSongInfoIds.Add(songId);
        }

        return null;
    }

    private async Task<bool> LiveAutoCountSetRequestAsync() => (await GameHttp.I.Send(new PBAApiLiveAutoCountSetReq { AutoLiveCount = RequirePlayCount })).Succeeded;

    /// <summary>The server counts the run's lives. When all are played, the way leads home.</summary>
    private async Task<bool> LiveAutoCountGetRequestAsync()
    {
        var result = await GameHttp.I.Send(new PBAApiLiveAutoCountGetReq(), cancellationToken: DestroyToken);
        if (!result.Succeeded)
        {
            return false;
        }

        // With a count of 10, 3 lives done make the next one number 4; at 10 done the run is over.
        if (result.Resp.AutoLiveExeCount >= result.Resp.AutoLiveCount)
        {
            GameInstance.Instance!.GotoHomeMenuScene(NeedCheckDownload: false, isTutorialEnd: false);
            return false;
        }

        PlayCount = result.Resp.AutoLiveExeCount + 1;
        return true;
    }

    /// <summary>
    /// The flag only tells the caller whether to go home; nothing here changes the scene.
    /// </summary>
    private (bool IsStarted, bool IsGoHome) Stop(bool isGoHome = false)
    {
        FinishAutoLive();
        return (false, isGoHome);
    }

    /// <summary>A failed request has told the player already, and may have sent them to the start.</summary>
    private async Task<(bool IsStarted, bool IsGoHome)> FailWithoutDataAsync() =>
        NewDialogManager.I.AnyShowingEmergencyDialog || GameInstance.Instance!.ErrorRelogin ? Stop() : await FailAsync(NoValidDataTextId);

    private async Task<(bool IsStarted, bool IsGoHome)> FailAsync(string messageId)
    {
        // A lost live has raised the guard, under which the keys do not reach the message.
        Canvases.InputGuard.Deactivate();
        // The run stops only after the player has closed the message.
        await NewDialogManager.I.OpenEmergencyDialog().SetButton1("", MasterManager.GetText(messageId), MasterManager.GetText("TXT_UI@General_CloseButton")).AwaitClosedAsync(DestroyToken);
        return Stop(isGoHome: true);
    }
}
