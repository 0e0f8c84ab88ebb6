/*
 * Fills one column of labels per difficulty, in two stages. SetRecord writes level, plays and
 * score at once from the song's play data and puts 0% as a start value. GetPerfect then reads the
 * play log, from local data when offline or else from the server, and CalcPerfect raises the
 * percentage. The current song id and the best rates are shared between the stages, so both are
 * reset before the log is read.
 */
using PBAApiPlayLogSong;
using Tempolane.Engine;
using Vay.Network;
using Difficulty = Vay.Ingame.ChartPlayer.Difficulty;

namespace Vay;

/// <summary>Level, plays, best score and best share of perfect notes, for each difficulty of a song.</summary>
public sealed partial class ZRNSongPlayRecordView : Component
{
    [FromScene] private List<RichText> _hiScoreText;
    [FromScene] private List<RichText> _playCountText;
    [FromScene] private List<RichText> _perfectText;
    [FromScene] private List<RichText> _diffText;

    /// <summary>
    /// Best percentage so far, keyed by column slot and not by difficulty, since two difficulties
    /// can share a column.
    /// </summary>
    private readonly Dictionary<int, long> _perfectRates = [];
    private int _songId;

    public void SetRecord(int songId)
    {
        _songId = songId;
        _perfectRates.Clear();
        var song = SongModel.Get(songId);
        // The Extra column is passed over for a song without that mode, and its labels are left as
        // they were.
        foreach (var (slot, column) in DifficultyColumn.All.Index().Where(entry => entry.Item.Plain != Difficulty.Extra || song.IsExtraMode))
        {
            var (plain, sided) = (song.GetPlayData(column.Plain), song.GetPlayData(column.Sided));
            var isRanked = plain.BestRank > 0 || sided.BestRank > 0;
            _diffText[slot].SetCount(SongAvailability.LevelOf(songId, column.BestChart(songId)));
            // Where both sides name the same difficulty, its plays are counted once. With 3 plain
            // and 2 sided plays the label shows 5; with one shared chart played 3 times it shows
            // 3.
            _playCountText[slot].SetCount(plain.PlayCount + (column.Plain == column.Sided ? 0 : sided.PlayCount));
            _hiScoreText[slot].SetCount(isRanked ? Math.Max(plain.HighScore, sided.HighScore) : 0);
            _perfectText[slot].Text = "0%";
        }

        GetPerfect(songId).Forget("Reading the song's play log");
    }

    private async Task GetPerfect(int songId)
    {
        if (DebugSettingsAsset.IsOffline)
        {
            // Without a saved entry for the song nothing is written, and the labels stay at 0%.
            ServerDataSave.ReadItem<JsonSongPlayLogInfo>("PlayLogSong", "songPlayLogInfoList", "songInfoId", songId)?.songDifficultyPlayLogList
                .ForEach(log => CalcPerfect(log.difficulty, log.maxPerfectCount, log.maxNoteCount));
            return;
        }

        var result = await GameHttp.I.Send(new PBAApiPlayLogSongReq { PlayerId = PlayerController.PlayerId, SongInfoId = songId }, cancellationToken: DestroyToken);

        // The player may have moved on to another song meanwhile.
        if (result.Succeeded && songId == _songId)
        {
            foreach (var log in result.Resp.SongPlayLogInfo?.SongDifficultyPlayLogList ?? [])
            {
                CalcPerfect(log.Difficulty, log.MaxPerfectCount, log.MaxNoteCount);
            }
        }
    }

    private void CalcPerfect(int difficulty, long perfectCount, long noteCount)
    {
        var slot = DifficultyColumn.IndexOf((Difficulty)difficulty);
        if (noteCount != 0 && slot >= 0)
        {
            // Whole-number division rounds down, so 799 perfects of 800 notes show 99% and only a
            // full count reaches 100%. Max keeps the better of the logs that land in the same
            // column.
            _perfectRates[slot] = Math.Max(_perfectRates.GetValueOrDefault(slot), perfectCount * 100 / noteCount);
            _perfectText[slot].Text = CountText.Of(_perfectRates[slot]) + "%";
        }
    }
}
