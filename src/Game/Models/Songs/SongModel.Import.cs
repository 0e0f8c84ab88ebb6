/*
 * Brings ownership, play counts, favourites and high scores into the cached song and vocal models.
 * `TranslateFromServerData` first gives the player every free vocal, then reads either the local
 * JSON documents or the server messages, never both. Both readers share `SetVocal` and
 * `SetFavorite`, and each turns its records into `SongPlayData` with its own `ReadRecord`.
 */
using System.Text.Json;
using PBCommon;
using PBCommonHighScore;
using PBCommonSong;
using Vay.Ingame;

namespace Vay;

/// <summary>Takes over what the player has done with the songs.</summary>
public sealed partial class SongModel
{
    /// <summary>Offline everything comes from the local store, whatever the messages say. What is not mentioned stays as it is.</summary>
    public static void TranslateFromServerData(PlayerSongInfo? songInfo, PlayerSongHighScoreInfo? highScoreInfo)
    {
        // Walks all known vocals, not just those in the data, because a free one may be mentioned
        // nowhere. Later steps only add ownership, so what is given here stays.
        foreach (var vocal in SongVocalModel.GetAll().Values.Where(vocal => !vocal.IsEmpty && IsFree(vocal)))
        {
            vocal.Inventory.Own();
        }

        if (DebugSettingsAsset.IsOffline)
        {
            ReadStore();
        }
        else
        {
            ReadMessages(songInfo, highScoreInfo);
        }
    }

    /// <summary>Offline nothing can be bought, so every song can at least be played as it was written, also in a copy of a server's data.</summary>
    private static bool IsFree(SongVocalModel vocal) => vocal.OpenItemInfoId == 0 || (DebugSettingsAsset.IsOffline && vocal.VocalIndex == SongSoundMaster.DefaultVocalIndex);

    private static void ReadStore()
    {
        foreach (var vocal in ServerDataSave.GetDocument("PlayerAsset").Items("playerSongInfo.songVocalInfoList"))
        {
            SetVocal(vocal.Int("songInfoId"), vocal.Int("vocalIndex"), vocal.Bool("isOpen"), vocal.Long("playFinishCount"));
        }

        foreach (var song in ServerDataSave.GetDocument("PlayerAssetScore").Items("playerSongHighScoreInfo.songHighScoreInfoList"))
        {
            // A song without this list keeps its `PlayData`, while one with an empty list gets an
            // empty `PlayData`, without the blank records that the getter would make.
            if (song.Has("highScoreInfoList"))
            {
                Get(song.Int("songInfoId")).PlayData = song.Items("highScoreInfoList").Select(ReadRecord).ToList();
            }
        }

        // Only switches favourites on. A song missing from the list keeps the flag it had.
        foreach (var songInfoId in ServerDataSave.GetDocument("SongFavo").Ints("favoriteSongInfoIdList"))
        {
            SetFavorite(songInfoId, true);
        }
    }

    private static void ReadMessages(PlayerSongInfo? songInfo, PlayerSongHighScoreInfo? highScoreInfo)
    {
        foreach (var vocal in songInfo?.SongVocalInfoList ?? [])
        {
            SetVocal(vocal.SongInfoId, vocal.VocalIndex, vocal.IsOpen, vocal.PlayFinishCount);
        }

        foreach (var songInfoId in songInfo?.FavoriteSongInfoIdList ?? [])
        {
            SetFavorite(songInfoId, true);
        }

        foreach (var song in highScoreInfo?.SongHighScoreInfoList ?? [])
        {
            // Replaces all records of the song at once, so difficulties that the message omits
            // lose theirs. `ToList` is needed because `SetPlayData` later removes from and adds to
            // this list.
            Get(song.SongInfoId).PlayData = song.HighScoreInfoList.Select(ReadRecord).ToList();
        }
    }

    private static void SetVocal(int songInfoId, int vocalIndex, bool isOpen, long playFinishCount)
    {
        var vocal = SongVocalModel.Get(songInfoId, vocalIndex);
        // A closed vocal is not taken away, which keeps the free ones owned. The play count below
        // is overwritten in either case, even by a lower number.
        if (isOpen)
        {
            vocal.Inventory.Own();
        }

        vocal.PlayFinishCount = playFinishCount;
    }

    /// <summary>
    /// Missing text counts as "NONE", and only then does the play count decide: "NONE" with 3 plays
    /// gives `Played`, with 0 plays `None`. An unknown text gives `None` however often the song was
    /// played.
    /// </summary>
    private static SongPlayData ReadRecord(JsonElement record) => new()
    {
        Difficulty = (ChartPlayer.Difficulty)record.Int("difficulty"),
        HighScore = record.Long("score"),
        BestRank = record.Int("scoreRankId"),
        PlayCount = record.Int("playFinishCount"),
        ClearState = record.Text("fullComboState", "NONE") switch
        {
            "ALL_PERFECT" => ClearState.AllPerfect,
            "FULL_COMBO" => ClearState.FullCombo,
            "NONE" when record.Int("playFinishCount") >= 1 => ClearState.Played,
            _ => ClearState.None,
        },
    };

    /// <summary>
    /// Here any state other than the two best falls back on the play count, so an unknown state
    /// with 3 plays gives `Played`, unlike in the JSON version.
    /// </summary>
    private static SongPlayData ReadRecord(HighScoreInfo record) => new()
    {
        Difficulty = (ChartPlayer.Difficulty)record.Difficulty,
        HighScore = record.Score,
        BestRank = record.ScoreRankId,
        PlayCount = (int)record.PlayFinishCount,
        ClearState = record.FullComboState switch
        {
            FullComboState.AllPerfect => ClearState.AllPerfect,
            FullComboState.FullCombo => ClearState.FullCombo,
            _ => record.PlayFinishCount >= 1 ? ClearState.Played : ClearState.None,
        },
    };
}
