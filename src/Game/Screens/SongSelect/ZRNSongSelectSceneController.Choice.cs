using PBAApiSongConfigGet;
using PBAApiSongFavorite;
using PBCommonDeck;
using PBCommonHero;
using PBCommonSong;
using Tempolane.Engine;
using Vay.Network;
using static Vay.SongSelect.Utils;

namespace Vay;

// Favourites, and the way from a decided song to its preparation.
public sealed partial class ZRNSongSelectSceneController
{
    private const int DefualtCostumeId = 1;

    private bool _isScoreRankingSelect;

    /// <summary>The deck and costumes last used for a song; none when the server did not answer.</summary>
    public static async Task<SongConfigInfo?> GetSongConfigAsync(int songId, InputGuard? inputGuard, CancellationToken cancellationToken)
    {
        if (DebugSettingsAsset.IsOffline)
        {
            var saved = ServerDataSave.Read<JsonSongConfig>("SongConfig").songConfigInfoList.Find(entry => entry.songInfoId == songId) ?? new();
            return new SongConfigInfo
            {
                SongInfoId = songId,
                DeckPositionInfoList = { saved.deckPositionInfoList.Select(card => new DeckPositionInfo { DeckPosition = card.deckPosition, CardInfoId = card.cardInfoId }) },
                LiveCostumeInfoList = { saved.liveCostumeInfoList.Select(costume => new LiveCostumeInfo { HeroInfoId = costume.heroInfoId, CostumeInfoId = costume.costumeInfoId }) },
            };
        }

        using var guard = inputGuard.Alive()?.Auto();
        var result = await GameHttp.I.Send(new PBAApiSongConfigGetReq { SongInfoId = songId });
        return result.Succeeded && !cancellationToken.IsCancellationRequested ? result.Resp.SongConfigInfo : null;
    }

    /// <summary>Dresses the song's heroes as saved. The default costume never replaces the stage's own choice.</summary>
    public static void ApplyCostumes(SongConfigInfo config)
    {
        foreach (var costume in config.LiveCostumeInfoList.Where(costume => costume.CostumeInfoId != DefualtCostumeId))
        {
            SongModel.Get(config.SongInfoId).CostumeInfoIds[costume.HeroInfoId] = costume.CostumeInfoId;
        }
    }

    private async Task SetFavoriteAsync(int songId, bool isFavorite)
    {
        if (DebugSettingsAsset.IsOffline)
        {
            var ids = ServerDataSave.Read<JsonSongFavo>("SongFavo").favoriteSongInfoIdList;
            ids.Remove(songId);
            if (isFavorite)
            {
                ids.Add(songId);
            }

            ServerDataSave.UpdateSongFavo(ids);
            SongModel.SetFavorite(songId, isFavorite);
            return;
        }

        var result = await GameHttp.I.Send(new PBAApiSongFavoriteReq { SongInfoId = songId, IsFavorite = isFavorite }, [(int)SongFavoriteResult.ErrFavorited]);
        if (result is { Succeeded: true, Resp.SongFavoriteResult: SongFavoriteResult.Success })
        {
            SongModel.SetFavorite(songId, isFavorite);
        }

        if (this.IsAlive())
        {
            _header.UpdateView();
        }
    }

    private void OnNormalSongDecided(int songId) => OnSongDecided(songId, isScoreRanking: false);

    private void OnScoreRankingSongDecided(int songId) => OnSongDecided(songId, isScoreRanking: true);

    private void OnSongDecided(int songId, bool isScoreRanking)
    {
        _isScoreRankingSelect = isScoreRanking;
        if (_scroller.IsScrolling)
        {
            _scroller.JumpTo(_songListDatas.IndexOf(songId));
        }

        OnSongDecidedAsync(songId).Forget("Choosing a song");
    }

    private async Task OnSongDecidedAsync(int songId)
    {
        if (isTutorial && !IsInIDRoom)
        {
            CommonUIManager.Instance!.SetInteractableOutgameHeader(active: false, BackActive: true);
        }

        if (!IsOmakase(songId) && CheckIsLocked(songId, _header.VocalIndex))
        {
            await OpenSongLockOpenDialog(songId);
        }
        else if (!IsInIDRoom)
        {
            OpenSongDetail(await GetSongConfigAsync(songId, _inputGuard, DestroyToken));
        }
        else
        {
            await CloseOnSuccessAsync(IDRoomSongSelectManager.I.HsSongSelectedAsync(IsOmakase(songId), songId, _header.VocalIndex, DestroyToken));
        }
    }

    private void OpenSongDetail(SongConfigInfo? config)
    {
        if (config == null || !_isOpened)
        {
            return;
        }

        Context.PrevDeckCardIds = [.. config.DeckPositionInfoList];
        ApplyCostumes(config);
        if (!IsOmakase(config.SongInfoId))
        {
            Context.IsEnableStreamerModeOn = SongVocalModel.Get(config.SongInfoId, _header.VocalIndex).IsDistributor;
        }

        _songDetail.Object.SetActive(true);
        _songDetail.Open(config.SongInfoId, _practiceToggle.IsOn, _viewMode, _openParam, _isScoreRankingSelect, isTutorial);
    }

    private void OnBackFromSongDetail()
    {
        if (isTutorial)
        {
            CommonUIManager.Instance!.SetInteractableOutgameHeader(active: false, BackActive: false);
        }

        if (_isListOutdated)
        {
            FollowSettings();
        }
    }
}
