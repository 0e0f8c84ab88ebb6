using Tempolane.Engine;
using Difficulty = Vay.Ingame.ChartPlayer.Difficulty;
using static Vay.SongSelect.Utils;

namespace Vay;

/// <summary>Which songs the player is offered, and which can be started.</summary>
public static class SongAvailability
{
    /// <summary>The live mode setting at which the player is asked; below it lives are 2D, above it 3D.</summary>
    public const int AskEveryTime = 2;

    public static bool Prefers2D => ConfigDataModel.Get().LiveMode < AskEveryTime;

    public static bool IsListable(SongInfoMasterRecord song, bool isInIDRoom)
    {
        var end = Period(song.CanPlayDatetimeInfoId).EndDt;
        if ((end != default && TimeUtils.CheckIsPast(end)) || (isInIDRoom && song.isTwoDimensionsMode != MVModes.THREEORTWO))
        {
            return false;
        }

        if (!CanStart(song.SongInfoId, SongSoundMaster.DefaultVocalIndex, is2DMode: true) && !CanStart(song.SongInfoId, SongSoundMaster.DefaultVocalIndex, is2DMode: false))
        {
            return false;
        }

        if (!CheckIsLocked(song.SongInfoId))
        {
            return true;
        }

        return !DebugSettingsAsset.IsOffline && (IsOpen(song.ValidDatetimeInfoId) || HasLateTicket(song));
    }

    /// <summary>The vocal is inside its period, can be heard and is not hidden by streamer mode.</summary>
    public static bool IsOffered(SongVocalModel vocal) =>
        IsOpen(vocal.ValidDatetimeInfoId) && HasSound(vocal.SongInfoId, vocal.CueSheet) && !vocal.IsHiddenFromStream;

    /// <summary>The versions of the song that are on offer are no longer new.</summary>
    /// <returns>Whether one of them was.</returns>
    public static bool MarkSeen(int songId)
    {
        var seen = SongDataModel.Get().GetSongData(songId).focusedVocalIndexList ??= [];
        var added = SongVocalModel.GetAll(songId).Values.Where(IsOffered).Select(vocal => vocal.VocalIndex).Except(seen).ToList();
        seen.AddRange(added);
        return added.Count > 0;
    }

    /// <summary>The song has a sound and at least one chart.</summary>
    public static bool CanStart(int songId, int vocalIndex, bool is2DMode) =>
        MasterManager.SongSoundMaster.GetRecord(songId, vocalIndex) is { } sound && HasSound(songId, sound.CueSheet)
        && (is2DMode ? MasterManager.SongChart2DMaster.Records : MasterManager.SongChartMaster.Records).TryGetValue(songId, out var charts)
        && charts.Values.Any(chart => !chart.ChartLock && HasNotes(songId, chart.ChartDataAsset));

    /// <summary>Its music is neither missing nor damaged, either. What still has to be downloaded is trusted; the loading screen fetches it.</summary>
    public static async Task<bool> CanStartWithMusicAsync(int songId, int vocalIndex, bool is2DMode)
    {
        await ContentCatalog.TakeAsync();
        if (!CanStart(songId, vocalIndex, is2DMode))
        {
            return false;
        }

        var sound = MasterManager.SongSoundMaster.GetRecord(songId, vocalIndex)!;
        return IsToCome(songId) || AudioFileInstaller.Instance.Alive()?.GetAllDownloadList().Contains(sound.CueSheet) == true
            || await SoundManager.Instance!.CanPlayAsync(sound.MusicCueId, sound.CueSheet, isStreamingType: true);
    }

    /// <summary>The wanted stage, unless the song has only the other one.</summary>
    public static bool Is2DFor(int songId, bool wants2D) => MasterManager.SongInfoMaster.Records.GetValueOrDefault(songId)?.isTwoDimensionsMode switch
    {
        MVModes.THREE => false,
        MVModes.TWO => true,
        _ => wants2D,
    };

    /// <summary>Every owned vocal is one lot. Gives the random entry's id when there is none.</summary>
    public static int DrawOwnedSong(bool is2DMode)
    {
        var lots = SongVocalModel.GetAll().Values
            .Where(vocal => vocal.Inventory.Owned && Is2DFor(vocal.SongInfoId, is2DMode) == is2DMode && CanStart(vocal.SongInfoId, vocal.VocalIndex, is2DMode)).ToList();
        return lots.Count == 0 ? RandomSongId : lots[Chance.Shared.Next(lots.Count)].SongInfoId;
    }

    /// <summary>The chart's level on the stage that the player prefers.</summary>
    public static int LevelOf(int songId, Difficulty difficulty) => MasterManager.SongInfoMaster.GetSongLevel(songId, difficulty, Prefers2D);

    /// <summary>The heroes on the song's stage as their icons stand; 0 for an empty place.</summary>
    public static int[] HeroesOf(int songId) => MasterManager.SongStageMaster.Records.TryGetValue(songId, out var stage) ? GetPrioritySortedSongStageHeroIds(stage) : [];

    public static DatetimeInfoMasterRecord Period(int id) => MasterManager.DatetimeInfoMaster.Records.GetValueOrDefault(id) ?? DatetimeInfoMasterRecord.Empty;

    /// <summary>Brings the files of a song while its players prepare, for either stage: nobody waits long in the matching for who lacks them.</summary>
    public static void FetchAhead(int songId) => ResourceManager.FetchAheadAsync(LabelsOf(songId)).Forget("Fetching a song ahead");

    private static string[] LabelsOf(int songId) => [$"Song{songId}", $"Song{songId}_2D"];

    private static bool HasNotes(int songId, string chart) => chart.Length > 0 && (Assets.Exists<ChartDataAsset>(chart) || IsToCome(songId));

    private static bool HasSound(int songId, string bank) =>
        bank.Length > 0 && (Assets.FindFile(bank + SoundBank.FileEnding) != null || AudioFileInstaller.Instance.Alive()?.IsExistsAudioInfo(bank) == true || IsToCome(songId));

    /// <summary>Files of the song are still on the content host. They come when the live is entered.</summary>
    private static bool IsToCome(int songId) => ResourceManager.Content.SizeToDownload(LabelsOf(songId)) > 0;

    private static bool IsOpen(int periodId) => MasterManager.DatetimeInfoMaster.Records.TryGetValue(periodId, out var period) && TimeUtils.CheckPeriod(period.StartDt, period.EndDt);

    /// <summary>A collaboration song stays on offer after its period for those who still hold its ticket.</summary>
    private static bool HasLateTicket(SongInfoMasterRecord song) =>
        song.IsCollab && TimeUtils.CheckIsPast(Period(song.ValidDatetimeInfoId).StartDt)
        && MasterManager.SongSoundMaster.GetRecord(song.SongInfoId, SongSoundMaster.DefaultVocalIndex) is { } sound
        && ItemModel.Get(sound.OpenItemInfoId).count >= sound.OpenItemCount;
}
