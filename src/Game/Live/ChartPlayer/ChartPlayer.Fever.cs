using Tempolane.Engine;

namespace Vay.Ingame;

/// <summary>The windows in force, and the fever.</summary>
public sealed partial class ChartPlayer
{
    /// <summary>The tables know rules for up to this many players.</summary>
    private const int MostPlayers = 5;

    private int _defaultNoteBorderId;
    private (int Id, Difficulty Difficulty, bool Is2D) _borderKey;

    /// <summary>The judgement windows in force.</summary>
    public NoteBorderMasterRecord CurrentNoteBorder { get; private set; } = NoteBorderMasterRecord.Empty;

    public FeverTiming FeverTiming { get; private set; }

    /// <summary>The player did well enough, and the fever began.</summary>
    public bool FiredFever { get; private set; }

    /// <summary>The player has done well enough for the fever; that lasts.</summary>
    public bool ClearsFeverCondition { get; private set; }

    public bool EnableDebugFever { get; set; }
    public bool IsFeverModeNow => FiredFever && FeverTiming == FeverTiming.Running;
    public bool IsBeforeFeverTiming => FeverTiming == FeverTiming.Before;

    private void UpdateNoteBorder(float second)
    {
        SkillManager.UpdateOnTick(second);
        var replaced = SkillManager.SkillAbilityEffects.ReplaceBorderId;
        SelectNoteBorder(replaced == 0 ? _defaultNoteBorderId : replaced);
    }

    private void SelectNoteBorder(int id)
    {
        var context = VolatileContext.Instance;
        var key = (id, context.SelectedDifficulty, context.Is2DMode);
        if (key == _borderKey)
        {
            return;
        }

        _borderKey = key;
        if (MasterManager.NoteBorderMaster.Records.GetValueOrDefault(id)?.GetValueOrDefault((ExcelAsset.Difficulty)(context.SelectedDifficulty + 1))
            ?.GetValueOrDefault(context.Is2DMode) is { } border)
        {
            CurrentNoteBorder = border;
        }
    }

    /// <summary>One change at a time: a song that jumps past the whole fever has it begin and end all the same.</summary>
    private void UpdateFeverState(float second)
    {
        UpdateClearsFeverCondition();
        if (FeverStartTime <= 0)
        {
            return;
        }

        if (FeverTiming == FeverTiming.Running && second >= FeverEndTime)
        {
            FeverTiming = FeverTiming.After;
            if (FiredFever)
            {
                OnFeverEnded();
            }
            else
            {
                OnNonFeverEnded();
            }
        }
        else if (FeverTiming == FeverTiming.Before && second >= FeverStartTime)
        {
            FeverTiming = FeverTiming.Running;
            if (ClearsFeverCondition)
            {
                OnFeverStarted(second);
            }
            else
            {
                OnNonFeverStarted(second);
            }
        }
    }

    private void UpdateClearsFeverCondition()
    {
        var context = VolatileContext.Instance;
        if (ClearsFeverCondition || context.IsIngameTutorial || context.IsIngameTutorialRetry || context.isSoloMode || context.IsScoreRankingMode)
        {
            return;
        }

        ClearsFeverCondition = context.IsReplayMode ? _replayManager?.GetShowMVP() ?? false : AreEnoughPlayersGood(context);
    }

    private bool AreEnoughPlayersGood(VolatileContext.Context context)
    {
        var isOffline = DebugSettingsAsset.IsOffline;
        var players = Math.Min(isOffline || EnableDebugFever ? 1 : context.LivePlayers.Count, MostPlayers);
        if (!MasterManager.FeverConditionMaster.Records.TryGetValue(players, out var condition))
        {
            return false;
        }

        var ownRate = ScoreManager.CurrentTotalJudgeSuccessRateUptoFever;
        if (isOffline)
        {
            return condition.Threshold <= ownRate;
        }

        var good = 0;
        for (var i = 0; i < Math.Min(players, context.PlayerIds.Length); i++)
        {
            if (context.LivePlayers.TryGetValue(context.PlayerIds[i], out var player)
                && condition.Threshold <= (EnableDebugFever ? ownRate : player.noteSuccessRate))
            {
                good++;
            }
        }

        return good >= condition.RequiredNum;
    }

    private void OnFeverStarted(float second)
    {
        FiredFever = true;
        BgPlayer.Alive()?.OnFeverStarted();
        SkillManager.ActivateFeverSkills(second);
        var context = VolatileContext.Instance;
        if (!context.IsReplayMode && !DebugSettingsAsset.IsOffline)
        {
            context.CostumeChangePlayerIndex = _uiController?.GetTargetPlayerAvatarIndex(context.CostumeChangePlayerId) ?? 0;
            _replayManager?.RecordCostumeChangePlayer(context.CostumeChangePlayerIndex);
        }
    }

    private void OnNonFeverStarted(float second) => SkillManager.ActivateMyLeaderSkill(second);

    private void OnNonFeverEnded() => SkillManager.FinishMyLeaderSkill();

    private void OnFeverEnded()
    {
        BgPlayer.Alive()?.OnFeverEnded();
        SkillManager.FinishFeverSkills();
        _uiController?.SetAvatarFeverState(VolatileContext.Instance.CostumeChangePlayerIndex, false);
    }
}
