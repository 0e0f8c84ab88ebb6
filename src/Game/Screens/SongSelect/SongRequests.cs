using PBAApiSongAutoSelect;
using PBAApiSongConfigGet;
using PBAApiSongFavorite;
using PBAApiSongOpen;
using PBCommonDeck;
using PBCommonHero;
using PBCommonSong;
using Tempolane.Engine;
using Vay.Network;
using static Vay.SongSelect.Utils;

namespace Vay;

/// <summary>What the server is asked about single songs, and how its answers reach the models. Offline the local store answers.</summary>
public static class SongRequests
{
    private const int LiveModeOf2D = 1;
    private const int LiveModeOf3D = 3;

    /// <summary>The deck and costumes last used for a song; none when the server did not answer.</summary>
    public static async Task<SongConfigInfo?> GetSongConfigAsync(int songId, InputGuard? inputGuard, CancellationToken cancellationToken)
    {
        if (DebugSettingsAsset.IsOffline)
        {
            var saved = ServerDataSave.ReadItem<JsonSongConfigInfoList>("SongConfig", "songConfigInfoList", "songInfoId", songId) ?? new();

            // A deck with a card that the tables have lost counts as none, until they have it again.
            var isWhole = saved.deckPositionInfoList.TrueForAll(static card => card.cardInfoId == DeckDataEntity.InvalidCardId || MasterManager.CardInfoMaster.Records.ContainsKey(card.cardInfoId));
            return new SongConfigInfo
            {
                SongInfoId = songId,
                DeckPositionInfoList = { saved.deckPositionInfoList.Where(_ => isWhole).Select(card => new DeckPositionInfo { DeckPosition = card.deckPosition, CardInfoId = card.cardInfoId }) },
                LiveCostumeInfoList = { saved.liveCostumeInfoList.Select(costume => new LiveCostumeInfo { HeroInfoId = costume.heroInfoId, CostumeInfoId = costume.costumeInfoId }) },
            };
        }

        using var guard = inputGuard.Alive()?.Auto();
        var result = await GameHttp.I.Send(new PBAApiSongConfigGetReq { SongInfoId = songId }, cancellationToken: cancellationToken);
        return result.Succeeded ? result.Resp.SongConfigInfo : null;
    }

    /// <summary>
    /// Asks again for what did not come when a group's song was prepared, because joining the live saves deck and costumes anew.
    /// What the player has chosen meanwhile stays. False when there is no answer this time either.
    /// </summary>
    public static async Task<bool> FetchUnknownDeckAsync(int songId, InputGuard inputGuard, CancellationToken cancellationToken)
    {
        var (context, deck) = (VolatileContext.Instance, DeckDataModel.Get());
        if (context.StandInDeck is not { } standIn)
        {
            return true;
        }

        if (await GetSongConfigAsync(songId, inputGuard, cancellationToken) is not { } saved)
        {
            return false;
        }

        context.StandInDeck = null;
        ApplyCostumes(saved);
        if (deck.GetDeck().SequenceEqual(standIn))
        {
            deck.SetDeck(saved.DeckPositionInfoList);
        }

        return true;
    }

    /// <summary>Dresses the song's heroes as they were saved, unless that was done before: what was chosen since then stays.</summary>
    public static void ApplyCostumes(SongConfigInfo config) => SongModel.Get(config.SongInfoId).TakeSavedCostumes(config.LiveCostumeInfoList);

    /// <summary>The model follows only when the mark was saved.</summary>
    public static async Task SetFavoriteAsync(int songId, bool isFavorite)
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
    }

    /// <summary>Opens a vocal for its tickets. False when it stays locked.</summary>
    public static async Task<bool> OpenVocalAsync(int songId, int vocalIndex, InputGuard inputGuard)
    {
        using var guard = inputGuard.Auto();
        var result = await GameHttp.I.Send(new PBAApiSongOpenReq { SongInfoId = songId, VocalIndex = vocalIndex });
        if (!result.Succeeded || result.Resp.SongOpenResult != SongOpenResult.Success)
        {
            return false;
        }

        SongVocalModel.Get(songId, vocalIndex).Inventory.Own();
        if (result.Resp.ItemInfo is { } item)
        {
            ItemModel.Get(item.ItemInfoId).SetServerData(item, setId: false);
        }

        return true;
    }

    /// <summary>The server's pick for a live alone; the random entry again when it has none.</summary>
    public static async Task<int> DrawSongAsync(bool is2DMode)
    {
        var result = await GameHttp.I.Send(new PBAApiSongAutoSelectReq { LiveMode = is2DMode ? LiveModeOf2D : LiveModeOf3D });
        return result.Succeeded ? result.Resp.SongInfoId : RandomSongId;
    }
}
