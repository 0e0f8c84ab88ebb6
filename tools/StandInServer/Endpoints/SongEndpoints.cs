/*
 * Handles favourites, unlocking a song's vocals, drawing a random song and recommending a deck.
 * The first two change the player's sets, and their results tell whether anything changed; the
 * other two only read. Recommend ranks the player's cards by luck or by PowerOf, which estimates a
 * card's power in a given song from the tables.
 */
using PBAApiDeckRecommend;
using PBAApiSongAutoSelect;
using PBAApiSongFavorite;
using PBAApiSongOpen;
using PBCommonCard;
using PBCommonDeck;
using Vay;

namespace Tempolane.StandIn;

/// <summary>What the song select asks: favourites, unlocking, a random song and a recommended deck.</summary>
public sealed class SongEndpoints : EndpointGroup
{
    private const int LiveModeOf2D = 1;

    public PBAApiSongFavoriteResp Favorite(ServerPlayer player, PBAApiSongFavoriteReq request)
    {
        // Add and Remove return false when the song already was in the wished state, so both a
        // second like and a needless removal give ErrFavorited.
        var hasChanged = request.IsFavorite ? player.FavoriteSongs.Add(request.SongInfoId) : player.FavoriteSongs.Remove(request.SongInfoId);
        return new() { SongFavoriteResult = hasChanged ? SongFavoriteResult.Success : SongFavoriteResult.ErrFavorited };
    }

    public PBAApiSongOpenResp Open(ServerPlayer player, PBAApiSongOpenReq request)
    {
        if (Tables.Get<SongSoundMaster>().GetRecord(request.SongInfoId, request.VocalIndex) is not { } vocal)
        {
            return new() { SongOpenResult = SongOpenResult.ErrInvalid };
        }

        // Spending comes last because TrySpendItem takes the items when it succeeds: a vocal that
        // is closed or already owned must cost nothing.
        var result = !Tables.IsOpen(vocal.ValidDatetimeInfoId, Now) ? SongOpenResult.ErrDtSpan
            : player.Vocals.Contains((request.SongInfoId, request.VocalIndex)) ? SongOpenResult.ErrOpened
            : !player.TrySpendItem(vocal.OpenItemInfoId, vocal.OpenItemCount) ? SongOpenResult.ErrItemNotHave : SongOpenResult.Success;
        if (result == SongOpenResult.Success)
        {
            player.Vocals.Add((request.SongInfoId, request.VocalIndex));
        }

        return new() { SongOpenResult = result, ItemInfo = player.Item(vocal.OpenItemInfoId) };
    }

    public PBAApiSongAutoSelectResp AutoSelect(ServerPlayer player, PBAApiSongAutoSelectReq request)
    {
        // Excluding the opposite mode, instead of asking for the wanted one, keeps the songs that
        // suit both.
        var unsuited = request.LiveMode == LiveModeOf2D ? MVModes.THREE : MVModes.TWO;
        // Sorting makes the draw depend only on what the player owns and on the random number, not
        // on the set's internal order.
        var vocals = player.Vocals.Where(vocal => Tables.Get<SongInfoMaster>().Records[vocal.SongId].isTwoDimensionsMode != unsuited).Order().ToList();
        // An empty list has no valid index, so the draw below would throw.
        if (vocals.Count == 0)
        {
            return new() { SongAutoSelectResult = SongAutoSelectResult.ErrAutoSongZero };
        }

        var (songId, vocalIndex) = vocals[Server.Random.Next(vocals.Count)];
        return new() { SongAutoSelectResult = SongAutoSelectResult.Success, SongInfoId = songId, VocalIndex = vocalIndex };
    }

    /// <summary>The luckiest cards when luck is asked for, else those with the most power in the song.</summary>
    public PBAApiDeckRecommendResp Recommend(ServerPlayer player, PBAApiDeckRecommendReq request) => new()
    {
        DeckRecommendResult = DeckRecommendResult.Success,
        DeckPositionInfoList =
        {
            player.Cards.Values.OrderByDescending(card => request.DeckRecommendType == DeckRecommendType.Luck ? card.CardLuck : PowerOf(card, request.SongInfoId)).ThenBy(card => card.CardInfoId)
                .Take(DeckDataEntity.DeckSize).Select((card, i) => new DeckPositionInfo { DeckPosition = i + 1, CardInfoId = card.CardInfoId }),
        },
    };

    /// <summary>
    /// Takes the base power times the rate for the card's level times the bonus. An unknown song
    /// just gives no bonus, but a card without its table rows throws.
    /// </summary>
    private float PowerOf(CardInfo card, int songId)
    {
        var info = Tables.Get<CardInfoMaster>().Records[card.CardInfoId];
        var power = Tables.Get<CardParameterSetMaster>().Records[info.CardParameterSetId];
        var bonus = 1f;
        // The bonuses are added, not multiplied: rates of 0.1 and 0.2 would make 1.3, not 1.32. A
        // song of EveryColor suits cards of any attribute.
        if (Tables.Get<SongInfoMaster>().Records.TryGetValue(songId, out var song) && (song.AttributeColorId == AttributeColorMaster.EveryColor || song.AttributeColorId == info.AttributeColorId))
        {
            bonus += TableRate.Of(Tables.Int("CARD_POWER_ATTRIBUTE_BONUS_RATE"));
        }

        // Places with hero 0 are skipped, so that a motif whose first hero is 0 does not match
        // them. One matching place is enough, and further ones add nothing.
        if (Tables.Get<SongStageMaster>().Records.TryGetValue(songId, out var stage) && Tables.Get<CardMotifMaster>().Records.TryGetValue(info.CardMotifId, out var motif)
            && stage.Places.Any(place => place.HeroInfoId != 0 && place.HeroInfoId == motif.HeroInfoId1))
        {
            bonus += TableRate.Of(Tables.Int("CARD_POWER_MOTIF_BONUS_RATE"));
        }

        return power.BaseCardPower * Tables.Get<CardParameterRateMaster>().Records[power.CardPowerRateId][card.CardLevel].Value * bonus;
    }
}
