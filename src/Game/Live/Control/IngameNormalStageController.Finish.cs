/*
 * Brings a live from its last note to its result. UpdateOnFinish closes the state and runs Finish,
 * which judges the combo, saves experience and score where this device keeps them, reports the
 * numbers, and opens the result or the replay dialog. Steps wrapped in Attempt may fail without
 * stopping the rest; a failure elsewhere in Finish leaves the live without a result. OpenResult
 * waits a limited time for the files, and SettleAsync drives the same path early when the game is
 * being closed.
 */
using PBCommon;
using R3;
using Tempolane.Engine;

namespace Vay.Ingame;

// What a finished live has brought: counted, saved and shown.
public sealed partial class IngameNormalStageController
{
    /// <summary>
    /// The key of the record whose threshold ReportFinish compares with the success rate.
    /// </summary>
    private const int FeverConditionOfFinish = 5;
    /// <summary>
    /// The longest that the result waits for the files before it opens anyway.
    /// </summary>
    private const double SaveWaitSeconds = 10;

    /// <summary>
    /// Starts as completed, so awaiting it is harmless when no result was opened, as after a
    /// replay.
    /// </summary>
    private Task _opensResult = Task.CompletedTask;

    /// <summary>The result could not be recorded, not even in memory.</summary>
    internal bool IsResultLost { get; private set; }

    /// <summary>After the last note the live counts, also for who closes the game before its music has ended.</summary>
    public override async Task SettleAsync()
    {
        // Leaves at once if the chart is missing or unfinished, and for solo, replayed and watched
        // lives.
        if (_chartPlayer is not { IsChartEnded: true } || Terms.IsSolo || Terms.IsReplay || Terms.IsWatched)
        {
            return;
        }

        EndAtOnce();
        // UpdateOnFinish sets Close and goes straight on to Finish, which stores the task awaited
        // below. Awaiting that task any earlier would find only the completed one from the start.
        await Wait.Unless(() => _currentState == PlayState.Close, DestroyToken);
        if (!DebugSettingsAsset.IsOffline)
        {
            await EndWithoutOthersAsync();
            await _opensResult;
        }
    }

    /// <summary>Runs once, whatever throws in it: the state is left first.</summary>
    protected override void UpdateOnFinish()
    {
        SetState(PlayState.Close);
        // A watched live counts, saves and reports nothing; it only goes home.
        if (Terms.IsWatched)
        {
            StopSounds();
            Clock.Stop();
            Cover(QuickFade, Color.Black, () => GameInstance.Instance?.GotoHomeMenuScene(NeedCheckDownload: false, isTutorialEnd: true));
        }
        else if (!Attempt("Finishing the live", Finish))
        {
            ReportLostResult();
            LeaveWithoutResult();
        }
    }

    private void Finish()
    {
        var context = VolatileContext.Instance;
        // A song not yet in the table starts from 0, so its first finished live gives 1.
        context.IngamePlayCounts[Terms.SongId] = context.IngamePlayCounts.GetValueOrDefault(Terms.SongId) + 1;
        Room.StopListening();
        Attempt("Closing the HUD", _uiController.EndLive);
        // Also writes HasComboCanceled into the score manager, so it stands before everything that
        // reads the score.
        var clearState = JudgeCombo();
        // Once true, the flag stays true through later lives that share this context.
        context.IsFullCombo |= clearState == FullComboState.FullCombo;
        // Scores are written here only offline, and not for a solo live or a forced rank.
        var isSaved = DebugSettingsAsset.IsOffline && !Terms.IsSolo && !IngameDebugManager.IsRankForced;
        // The first live and the first chosen one bring no experience, though their score is still
        // saved.
        if (isSaved && Terms is { IsFirstLive: false, IsFirstChosenLive: false } && !Attempt("Saving the experience", SaveExp))
        {
            ReportLostResult();
        }

        ReportFinish(clearState);
        context.ResultScore = _chartPlayer!.ScoreManager.Score;
        var result = CollectResult(clearState);
        // Read before SaveHighScore, so that it is the best from before this live.
        context.OldHighScore = SongModel.Get(Terms.SongId).GetPlayData(Terms.Difficulty).HighScore;
        if (isSaved && !Attempt("Saving the score", () => SaveHighScore(result, clearState)))
        {
            ReportLostResult();
        }

        Attempt("Keeping the replay", base.UpdateOnFinish);
        if (Terms.IsReplay)
        {
            OpenReplayDialog();
        }
        else
        {
            // Kept for SettleAsync to await, while Finish itself goes on without waiting.
            _opensResult = OpenResult(result);
            _opensResult.Forget("The result");
        }
    }

    private static bool Attempt(string what, Action step)
    {
        try
        {
            // Only what the step throws before it returns is caught. The failure is logged and
            // becomes false, so the caller decides whether the player hears of it.
            step();
            return true;
        }
        catch (Exception failure)
        {
            Log.Error($"{what} failed", failure);
            return false;
        }
    }

    /// <summary>The result failed before it reached a file, so that there is nothing to retry.</summary>
    private void ReportLostResult()
    {
        IsResultLost = true;
        Toast.Show(MasterManager.GetText("TXT_SYS@Save_ResultLost"));
    }

    /// <summary>The level that so much experience reaches from here, and how many levels that is.</summary>
    internal static int CountLevelUps(int level, long exp)
    {
        var levels = MasterManager.PlayerExpMaster.Records;
        var gain = 0;
        // Experience is a running total and is not used up by a level. At level 3 with 500, and
        // totals of 300, 450 and 700 for levels 4, 5 and 6, the gain is 2. The loop ends at the
        // last record or at a gap in the levels.
        while (level + gain < levels.Count && levels.TryGetValue(level + gain + 1, out var next) && exp >= next.PlayerExp)
        {
            gain++;
        }

        return gain;
    }

    private FullComboState JudgeCombo()
    {
        var score = _chartPlayer!.ScoreManager;
        var combo = _chartPlayer.ComboManager!;
        score.HasComboCanceled = combo.HasCanceledCombo;
        var isFullCombo = score.IsFullCombo(combo.BestComboCount, _chartPlayer.SpecifiedNoteCombos);
        // All perfect is asked first because it outranks a full combo; the other order would hide
        // it.
        return score.IsAllPerfect(isFullCombo) ? FullComboState.AllPerfect : isFullCombo ? FullComboState.FullCombo : FullComboState.None;
    }

    private void SaveExp()
    {
        var (gained, levels, exp, level) = CalculateExp();
        ServerDataSave.UpdateExp(gained, levels, exp, level);
    }

    /// <summary>The player's model is refreshed only on the way home, so lives in a row start from the stored values.</summary>
    private (int Gained, int LevelsGained, long Exp, int Level) CalculateExp()
    {
        var stored = ServerDataSave.Read<JsonExpUpdate>("ExpUpdate");
        var player = PlayerInfoModel.Get();
        // A stored level of 0 means that nothing has been stored yet, and only then does the
        // player's model count.
        var (level, exp) = stored.PlayerLevel > 0 ? (stored.PlayerLevel, stored.PlayerExp) : (player.Level, player.Exp);
        // Rounded down to whole points: a rate of 1.257 gives 125.
        var gained = (int)MathF.Floor(_songChartMaster!.PlayerExpRate * 100);
        var levels = CountLevelUps(level, exp + gained);
        return (gained, levels, exp + gained, level + levels);
    }

    private void ReportFinish(FullComboState clearState)
    {
        // A solo live played to its end is not reported; one ended through isGameRetired is.
        if (Terms.IsSolo && !isGameRetired)
        {
            return;
        }

        var score = _chartPlayer!.ScoreManager;
        var combo = _chartPlayer.ComboManager!;
        // Without the record the threshold is 1.
        var threshold = MasterManager.FeverConditionMaster.Records.GetValueOrDefault(FeverConditionOfFinish)?.Threshold ?? 1;
        SendFinishLive(
            score.Score, combo.BestComboCount, score.Count_Perfect, score.Count_Great, score.Count_Good, score.Count_Miss, clearState,
            score.Count_SecretNoteSuccess, score.SkillNoteSuccessCount, combo.TotalComboSuccessCount,
            score.CurrentTotalJudgeSuccessRateUptoFever >= threshold, _chartPlayer.ClearsFeverCondition);
    }

    private ResultScoreData CollectResult(FullComboState clearState)
    {
        var result = CollectScore(clearState);
        if (Terms is { IsRanking: true, Difficulty: ChartPlayer.Difficulty.VeryHardPlus })
        {
            // The bonus enters the shown result and the saved high score. ReportFinish has already
            // sent the score without it.
            result.Score += ScoreRankingEventModel.GetCurrent().VeryHardPlusPoint;
        }

        return result;
    }

    private void SaveHighScore(ResultScoreData result, FullComboState clearState)
    {
        // Difficulty and clear state are stored as numbers, so renumbering either enum would
        // change the meaning of records already written.
        var record = new JsonSongDifficultyPlayLogList
        {
            difficulty = (int)Terms.Difficulty,
            highScore = result.Score,
            highScoreRankId = VolatileContext.Instance.CalcScoreRankId(),
            maxPerfectCount = result.PerfectCount,
        };
        ServerDataSave.UpdateHighScore(Terms.SongId, record, (int)clearState, _chartPlayer!.SpecifiedNoteCombos);
    }

    private async Task OpenResult(ResultScoreData result)
    {
        // The result must know whether it was saved before it celebrates a record.
        var writes = DataFolder.WhenIdle();
        var giveUp = GameTime.RealNow + SaveWaitSeconds;
        // Whichever comes first: the writes end, or the time runs out. Started at 100 seconds, it
        // goes on soon after 110 at the latest.
        await WaitUntil(() => writes.IsCompleted || GameTime.RealNow > giveUp);
        // Asked only after the wait, so writes still pending or failed by then mark the result as
        // unsaved.
        result.IsUnsaved = IsResultLost || DataFolder.HasUnsaved;
        await ShowResult(result);
    }
}
