/*
 * Keeps the judgement windows and the course of the fever in step with the music. For a judged
 * second, Judge calls UpdateNoteBorder, then UpdateFeverState, and then judges the notes with
 * CurrentNoteBorder. The steps that FeverCourse reports start and finish skills and change the
 * stage. A skill started by such a step can alter the windows only from the next judged second on,
 * because they are selected first.
 */
using Tempolane.Engine;

namespace Vay.Ingame;

/// <summary>The windows in force, and the fever.</summary>
public sealed partial class ChartPlayer
{
    private readonly FeverCourse _fever = new();
    private readonly JudgementWindows _windows = new();

    /// <summary>The judgement windows in force.</summary>
    public NoteBorderMasterRecord CurrentNoteBorder => _windows.Current;

    public FeverTiming FeverTiming => _fever.Timing;

    /// <summary>The player did well enough, and the fever began.</summary>
    public bool FiredFever => _fever.HasFired;

    /// <summary>The player has done well enough for the fever; that lasts.</summary>
    public bool ClearsFeverCondition => _fever.IsEarned;

    public bool EnableDebugFever { get => _fever.IsForcedByDebug; set => _fever.IsForcedByDebug = value; }
    public bool IsFeverModeNow => _fever.IsOn;
    public bool IsBeforeFeverTiming => FeverTiming == FeverTiming.Before;

    private void UpdateNoteBorder(float second)
    {
        // Skills advance first, so that ReplaceBorderId belongs to this second when the windows
        // are selected.
        SkillManager.UpdateOnTick(second);
        _windows.Select(SkillManager.SkillAbilityEffects.ReplaceBorderId);
    }

    private void UpdateFeverState(float second)
    {
        // Comes before Advance, so that the course moves on with the success rate reached by now.
        _fever.UpdateClearsFeverCondition(Terms, Room, _replayManager, ScoreManager.CurrentTotalJudgeSuccessRateUptoFever);
        switch (_fever.Advance(second))
        {
            case FeverCourse.Step.Started:
                OnFeverStarted(second);
                break;
            case FeverCourse.Step.StartedWithout:
                OnNonFeverStarted(second);
                break;
            case FeverCourse.Step.Ended:
                OnFeverEnded();
                break;
            case FeverCourse.Step.EndedWithout:
                OnNonFeverEnded();
                break;
        }
    }

    private void OnFeverStarted(float second)
    {
        BgPlayer.Alive()?.OnFeverStarted();
        SkillManager.ActivateFeverSkills(second);
        // Only a live played now looks the index up and records it; a replay leaves the room's
        // index alone. Without a UI controller it becomes 0.
        if (!Terms.IsReplay && !DebugSettingsAsset.IsOffline)
        {
            Room.CostumePlayerIndex = _uiController?.GetTargetPlayerAvatarIndex(Room.CostumePlayerId) ?? 0;
            _replayManager?.RecordCostumeChangePlayer(Room.CostumePlayerIndex);
        }
    }

    private void OnNonFeverStarted(float second) => SkillManager.ActivateMyLeaderSkill(second);

    private void OnNonFeverEnded() => SkillManager.FinishMyLeaderSkill();

    private void OnFeverEnded()
    {
        BgPlayer.Alive()?.OnFeverEnded();
        SkillManager.FinishFeverSkills();
        // Relies on the index that the room held at the fever's start, so it must not change in
        // between.
        _uiController?.SetAvatarFeverState(Room.CostumePlayerIndex, false);
    }
}
