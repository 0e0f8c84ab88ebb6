/*
 * Fills the statistics screen from one play log, which comes from the server or, offline, from the
 * local store. A caller fetches the log with GetPlayLogInfoAsync and hands it to SetupAsync, which
 * waits for StartMe, then fills the hero list, the like totals, the three groups of difficulty
 * counts and the MVP total. The limits and SetTextWithCountStop are shared with the hero cells and
 * the difficulty lists.
 */
using PBAApiPlayLog;
using PBCommonFavo;
using PBCommonPlayLog;
using Tempolane.Engine;

namespace Vay;

/// <summary>The player's statistics.</summary>
public sealed partial class ZRNPlayLogSceneController : SocialChildScene
{
    public const long MaxValue3Digits = 999;
    public const long MaxValue5Digits = 99999;
    public const long MaxValue6Digits = 999999;

    [FromScene] private ZRNPlayLogHeroFavoListController _heroFavoList;
    [FromScene] private RichText _mvpNumText;
    [FromScene] private RichText _heroTotalFavoNumText;
    [FromScene] private RichText _playerTotalFavoNumText;
    [FromScene] private ZRNPlayLogListDifficulty _clearCount;
    [FromScene] private ZRNPlayLogListDifficulty _fullComboCount;
    [FromScene] private ZRNPlayLogListDifficulty _perfectCount;

    private bool _isInited;

    public static Task<PBAApiPlayLogResp?> GetPlayLogInfoAsync(CancellationToken cancellationToken) =>
        SocialApi.SendAsync(new PBAApiPlayLogReq { PlayerId = PlayerController.PlayerId }, cancellationToken);

    /// <summary>Shows a value above the limit as the limit and a plus sign.</summary>
    public static void SetTextWithCountStop(RichText text, long value, long countStop)
    {
        // The limit itself is still shown in full: with a limit of 99999, the value 99999 appears
        // as it is and 100000 as "99999+".
        if (value > countStop)
        {
            text.Text = FormattableString.Invariant($"{countStop}+");
        }
        else
        {
            text.SetText(value);
        }
    }

    /// <param name="response">Not used offline, where the log comes from the local store.</param>
    public async Task SetupAsync(PBAApiPlayLogResp? response)
    {
        // StartMe writes "0" into the difficulty texts, so filling them earlier would let it wipe
        // the real counts. The wait is tied to DestroyToken so that it does not outlive the
        // screen.
        if (!_isInited)
        {
            await Wait.Until(() => _isInited, DestroyToken);
        }

        // Without a response the screen falls back to an empty log, which still lists the heroes,
        // with zero likes.
        var log = DebugSettingsAsset.IsOffline ? ReadStoredLog() : response ?? new();
        var heroTotal = log.HeroFavoList.Sum(hero => hero.FavoPointHero);
        _heroFavoList.Setup(log.HeroFavoList);
        SetTextWithCountStop(_heroTotalFavoNumText, heroTotal, MaxValue5Digits);
        // What is left of the total after the heroes' share is the player's own: 120 in total with
        // 100 for heroes shows 20.
        SetTextWithCountStop(_playerTotalFavoNumText, log.FavoPointTotal - heroTotal, MaxValue6Digits);
        foreach (var counts in log.DifficultyPlayLogList)
        {
            _clearCount.SetData(counts.Difficulty, counts.PlayFinishCount);
            _fullComboCount.SetData(counts.Difficulty, counts.FullComboSongCount);
            _perfectCount.SetData(counts.Difficulty, counts.AllPerfectSongCount);
        }

        // Summed over the whole list, including a difficulty for which SetData has no text.
        SetTextWithCountStop(_mvpNumText, log.DifficultyPlayLogList.Sum(counts => counts.MvpCount), MaxValue5Digits);
        _sceneState = SceneState.Opened;
    }

    protected override void StartMe()
    {
        base.StartMe();
        _clearCount.SetEmpty();
        _fullComboCount.SetEmpty();
        _perfectCount.SetEmpty();
        // Set last, because it releases a waiting SetupAsync, which must find the texts already
        // reset.
        _isInited = true;
    }

    /// <summary>
    /// Rebuilds the stored log as a server response, so that SetupAsync has one shape to handle.
    /// </summary>
    private static PBAApiPlayLogResp ReadStoredLog()
    {
        var stored = ServerDataSave.Read<JsonPlayLog>("PlayLog");
        var log = new PBAApiPlayLogResp { FavoPointTotal = stored.favoPointTotal };
        log.HeroFavoList.AddRange(stored.heroFavoList.Select(hero => new HeroFavo { HeroInfoId = hero.heroInfoId, FavoPointHero = hero.favoPointHero }));
        log.DifficultyPlayLogList.AddRange(stored.difficultyPlayLogList.Select(counts => new DifficultyPlayLogInfo
        {
            Difficulty = counts.difficulty,
            PlayFinishCount = counts.playFinishCount,
            MvpCount = counts.mvpCount,
            FullComboSongCount = counts.fullComboSongCount,
            AllPerfectSongCount = counts.allPerfectSongCount,
        }));

        return log;
    }

    [Sample("ZRNPlayLog")]
    private static async Task Sample(Preview preview)
    {
        var screen = await preview.OverHomeAsync<ZRNPlayLogSceneController>();
        await screen.SetupAsync(DebugSettingsAsset.IsOffline ? null : await GetPlayLogInfoAsync(screen.DestroyToken));
    }
}
