/*
 * Turns the grade a note reports into everything that follows from it. The handlers share one
 * course: skills may change the grade, a record that is played may replace it, the combo counts
 * it, and only then is it scored and announced through Judged, while sounds and effects use the
 * settled grade. The Settle methods do the first half and Score the second; their order matters,
 * because Score reads the combo that settling has just updated. A skill that saves the combo
 * leaves _IsUseNoBreakCombo set until the handler under way clears it.
 */
using System.Numerics;
using PBCommon;
using Grade = Vay.Ingame.NoteControllerBase.Grade;
using NoteCategory = Vay.Ingame.IngameScoreManager.NoteCategory;

namespace Vay.Ingame;

/// <summary>What a grade sets off: skills, record, combo, score, sounds and effects.</summary>
public sealed partial class ChartPlayer
{
    /// <summary>A skill kept the combo at the judgement that is under way.</summary>
    private bool _IsUseNoBreakCombo;

    /// <summary>Hears every judgement, with combo and score as they stand after it.</summary>
    public event Action<Judgement>? Judged;

    /// <summary>
    /// Also true with the auto button off if PlayModeInUserAutoButtonOff is itself Auto. APAuto is
    /// a mode of its own and does not count here.
    /// </summary>
    private bool IsUserAuto => CurrentPlayMode == PlayMode.Auto;

    /// <summary>
    /// A tap whose InputType is Both gives Same instead of Tap. Only types not named in the upper
    /// arms reach the last two: Scratch, or a note whose Played is Mark, gives Invalid, and the
    /// rest throw, so a new note type needs its arm here before it can be judged.
    /// </summary>
    public static NoteBonusType GetBonusType(NoteData noteData) => noteData.type switch
    {
        NoteData.Type.Tap => noteData.InputType == InputType.Both ? NoteBonusType.Same : NoteBonusType.Tap,
        NoteData.Type.Hold or NoteData.Type.HoldFlick => NoteBonusType.Long,
        NoteData.Type.Flick => NoteBonusType.Flick,
        NoteData.Type.Repeatedly => NoteBonusType.Mash,
        _ when noteData.type == NoteData.Type.Scratch || noteData.Played == NoteData.Play.Mark => NoteBonusType.Invalid,
        _ => throw NoteData.Unknown(noteData.type),
    };

    /// <summary>A note was judged; of a long one its head.</summary>
    public void OnJudgemented(Grade grade, NoteSEType noteSEType, Vector3 position, float scale, NoteData noteData)
    {
        var bonus = GetBonusType(noteData);
        // Settle counts the combo before it returns, so Score below must come after it.
        grade = noteData.isAd_lib ? SettleAdLib(grade, noteData) : Settle(grade, noteData, bonus, isStart: true);
        Score(grade, noteData, NoteCategory.Normal, bonus, noteData.isAd_lib, noteData.isSkillJudgement);
        // Holds that end with a flick are left out here just as they are at their end, where their
        // bonus is Flick and not Long.
        if (bonus == NoteBonusType.Long && !noteData.EndsWithFlick && grade >= Grade.Good && !Terms.IsReplay)
        {
            ScoreManager.SuccessHoldNoteTop(noteData.id);
        }

        // TakeAhead stands first, so it is called even with AutoJust. The head sounds from here
        // only if it returns false and the method is not AutoJust.
        if (!NoteSEController.TakeAhead(noteData, NotePart.Head) && NoteSEPlayMethod != NoteSEPlayMethod.AutoJust)
        {
            NoteSEController.PlayNoteAndJudgementByPitchSE(noteSEType, noteData.InputType, grade, noteData.pitch);
        }

        _autoVolume.OnJudged(grade);
        PlayHitEffects(grade, position, scale, noteData, noteData.isAd_lib, isEndPoint: false, noteData.second);
        // Left set, the flag would make the next judgement look as if a skill had saved it.
        _IsUseNoBreakCombo = false;
        Vibrate(grade, isMiddle: false);
    }

    /// <summary>A point inside a long note, which only sounds, or its end.</summary>
    public void OnAdditionalJudgemented(
        Grade grade, NoteSEType noteSEType, Vector3 position, float scale, NoteData noteData, TempoCodeAsset.Pitch pitch, bool isMiddle)
    {
        // Points inside never pass through Settle, so the Good that auto play gives has to be set
        // here for them.
        grade = IsUserAuto ? Grade.Good : grade;
        if (!isMiddle)
        {
            // The end of a hold with a flick is treated as a flick: Flick bonus, Normal category,
            // and no SuccessHoldNoteEnd.
            var bonus = noteData.EndsWithFlick ? NoteBonusType.Flick : GetBonusType(noteData);
            grade = Settle(grade, noteData, bonus, isStart: false);
            Score(grade, noteData, noteData.EndsWithFlick ? NoteCategory.Normal : NoteCategory.LongNoteAdditional, bonus);
            if (bonus == NoteBonusType.Long && grade >= Grade.Good && !Terms.IsReplay)
            {
                ScoreManager.SuccessHoldNoteEnd(noteData.id);
            }

            PlayHitEffects(grade, position, scale, noteData, noteData.isAd_lib, isEndPoint: true, noteData.second);
        }

        // Points inside sound from here even with AutoJust; only the end is silenced by it.
        if (!NoteSEController.TakeAhead(noteData, isMiddle ? NotePart.Inside : NotePart.End) && (isMiddle || NoteSEPlayMethod != NoteSEPlayMethod.AutoJust))
        {
            NoteSEController.PlayLongNoteAdditionalJudgementedSE(noteSEType, noteData.InputType, grade, pitch);
        }

        _autoVolume.OnJudged(grade);
        // The flag can only be set here by the end of a note, since a point inside asks no skill.
        if (_IsUseNoBreakCombo)
        {
            holdKeepSEController.StopAllKeepSE();
        }
        else if (!isMiddle)
        {
            // A skill may have started the loop at an earlier quarter beat.
            holdKeepSEController.StopKeepSE(noteData.InputType);
        }

        _IsUseNoBreakCombo = false;
        Vibrate(grade, isMiddle);
    }

    /// <summary>A quarter beat inside a long note.</summary>
    public void OnQuadrupleBeatJudgemented(Grade grade, NoteData noteData, NoteAssetBase? assetBase)
    {
        var bonus = GetBonusType(noteData);
        grade = SettleInside(grade, noteData, bonus, isPerfectInPerfectAuto: true);
        Score(grade, noteData, NoteCategory.LongNoteQuadrupleBeat, bonus);
        // SettleInside has just set or left the flag: the loop runs from a beat that a skill saved
        // until a beat that needed no skill, or the end.
        if (_IsUseNoBreakCombo)
        {
            // The skill holds the note in the player's place, and that can be heard.
            holdKeepSEController.NoteSEType = noteData.EndsWithFlick ? NoteSEType.HoldFlickKeep : NoteSEType.HoldKeep;
            holdKeepSEController.PlayKeepSE(noteData.InputType, NoteSEController);
        }
        else
        {
            holdKeepSEController.StopKeepSE(noteData.InputType);
        }

        _IsUseNoBreakCombo = false;
    }

    /// <summary>A tap on a note that wants many.</summary>
    public void OnRepeatedlyNoteByTap(int currentTapCount, int maxTapCount, NoteData noteData)
    {
        // A tap has no grade of its own and starts as Perfect; auto play turns it into Good, and a
        // record may replace it.
        var grade = SettleInside(Grade.Perfect, noteData, NoteBonusType.Mash, isPerfectInPerfectAuto: false);
        Score(grade, noteData, NoteCategory.RepeatedlyNoteByTap, NoteBonusType.Mash);
        // Three taps of twelve give 0.25 and fifteen of twelve give 1. A note that wants no taps
        // counts as full, which also avoids dividing by zero.
        var share = maxTapCount > 0 ? Math.Clamp((float)currentTapCount / maxTapCount, 0, 1) : 1;
        if (!NoteSEController.TakeAhead(noteData, NotePart.Inside))
        {
            NoteSEController.PlayRepeatedlyNoteByTapSE(noteData.InputType, grade, share);
        }

        Vibrate(grade, isMiddle: true);
        NoteMarker?.PlayRepeatedlyTapEffect(currentTapCount, maxTapCount);
        _lane.ShowTaps(share, noteData);
        _IsUseNoBreakCombo = false;
    }

    /// <summary>The end of a note that wants many taps.</summary>
    public void OnRepeatedlyNoteJudged(Grade grade, Vector3 position, float scale, NoteData noteData)
    {
        grade = Settle(grade, noteData, NoteBonusType.Mash, isStart: false);
        Score(grade, noteData, NoteCategory.RepeatedlyNoteJudgement, NoteBonusType.Mash);
        PlayHitEffects(grade, position, scale, noteData, isAd_lib: false, isEndPoint: true, noteData.EndSecond);
        _IsUseNoBreakCombo = false;
        // Unlike the head and end of a hold, this sound does not depend on NoteSEPlayMethod.
        if (!NoteSEController.TakeAhead(noteData, NotePart.End))
        {
            NoteSEController.PlayRepeatedlyNoteJudgedSE(noteData.InputType, grade);
        }

        // Takes the share of taps back to 0, after the last tap had left it at its own value.
        _lane.ShowTaps(0, noteData);
    }

    /// <summary>Settles the grade of a head or an end, once skills have had their say, and counts it for the combo.</summary>
    private Grade Settle(Grade grade, NoteData noteData, NoteBonusType bonus, bool isStart)
    {
        // Skills are updated even when a record is played, although the recorded grade then takes
        // precedence over theirs.
        grade = UpdateSkillManagerAndReplaceEvaluation(IsUserAuto, IsUserAuto ? Grade.Good : grade, noteData, bonus);
        if (Terms.PlaysRecord)
        {
            // Without a recorded grade the one just worked out stands.
            grade = _replayManager?.GetNoteGrade(noteData.id, isStart) ?? grade;
        }
        else
        {
            // APAuto overrides what skills made of the grade, and it does so before recording, so
            // the record holds the final grade.
            grade = CurrentPlayMode == PlayMode.APAuto ? Grade.Perfect : grade;
            _replayManager?.RecordNotesGrade(noteData.id, grade, isStart);
        }

        // Counted last, so the combo follows the recorded or raised grade and not the one the note
        // reported.
        CountCombo(grade, noteData);
        return grade;
    }

    /// <summary>The same for what lies inside of a note.</summary>
    private Grade SettleInside(Grade grade, NoteData noteData, NoteBonusType bonus, bool isPerfectInPerfectAuto)
    {
        grade = UpdateSkillManagerAndReplaceEvaluation(IsUserAuto, IsUserAuto ? Grade.Good : grade, noteData, bonus);
        if (Terms.PlaysRecord)
        {
            // Only the note's id is handed over, not which beat or tap inside it is meant; the
            // same goes for recording.
            grade = _replayManager?.GetMiddleGrade(noteData.id) ?? grade;
        }
        else
        {
            grade = isPerfectInPerfectAuto && CurrentPlayMode == PlayMode.APAuto ? Grade.Perfect : grade;
            _replayManager?.RecordMiddleGrade(noteData.id, grade);
        }

        CountCombo(grade, noteData);
        return grade;
    }

    /// <summary>Ad-libs touch neither skills nor combo.</summary>
    private Grade SettleAdLib(Grade grade, NoteData noteData)
    {
        // Combo and skills are left alone, and so is the grade in auto play, which is not set to
        // Good here.
        if (Terms.IsReplay)
        {
            return _replayManager?.GetNoteGrade(noteData.id, isStart: true) ?? grade;
        }

        _replayManager?.RecordNotesGrade(noteData.id, grade, isStart: true);
        return grade;
    }

    /// <param name="grade">As the note reported it; a skill may raise it.</param>
    private Grade UpdateSkillManagerAndReplaceEvaluation(bool isUserAuto, Grade grade, NoteData noteData, NoteBonusType bonusType)
    {
        // Must run before the effects are read below, so that they take this judgement into
        // account. Score and combo are still those from before it. In auto play the skills are
        // told Miss, whatever grade is returned.
        SkillManager.UpdateOnJudged(_steps.Second, isUserAuto ? Grade.Miss : grade, ScoreManager.Score, ComboManager.CurrentComboCount, noteData, bonusType);
        if (isUserAuto)
        {
            return grade;
        }

        var effects = SkillManager.SkillAbilityEffects;
        // Both effects can apply in turn: a grade below Good is first lifted to Good and then
        // compared with ReplaceEvaluation.
        if (grade < Grade.Good && effects.NoBreakCombo)
        {
            _IsUseNoBreakCombo = true;
            grade = Grade.Good;
        }

        // The maximum means that ReplaceEvaluation can raise a grade but never lower it.
        return (Grade)Math.Max((int)grade, effects.ReplaceEvaluation);
    }

    private void CountCombo(Grade grade, NoteData noteData) =>
        ComboManager.OnJudged(IsUserAuto, grade, IsFeverModeNow, SkillManager.SkillAbilityEffects, noteData);

    private void Score(Grade grade, NoteData noteData, NoteCategory category, NoteBonusType bonus, bool isAd_lib = false, bool isSkill = false)
    {
        var (combo, effects) = (ComboManager.CurrentComboCount, SkillManager.SkillAbilityEffects);
        if (Terms.IsReplay)
        {
            // In a replay the score comes from the record, or is 0 without one, and nothing is
            // recorded again.
            ScoreManager.UpdateByRecord(_replayManager?.GetScore() ?? 0, grade, IsFeverModeNow, isAd_lib, category, combo, effects);
            Judged?.Invoke(new Judgement(noteData, category, _steps.Second, grade, combo, ScoreManager.Score));
            return;
        }

        // Score ranking leaves fever, skill effects, combo and bonus out of the sum.
        var added = Terms.IsRanking
            ? ScoreManager.UpdateByScoreRanking(grade, isAd_lib, category)
            : ScoreManager.UpdateByJudgement(grade, IsBeforeFeverTiming, IsFeverModeNow, isAd_lib, isSkill, category, combo, effects, bonus);
        _replayManager?.RecordScore(added);
        // Raised after the score has changed, so listeners read the new total.
        Judged?.Invoke(new Judgement(noteData, category, _steps.Second, grade, combo, ScoreManager.Score));
    }

    /// <summary>What became of a note, of its end, or of a moment inside of it.</summary>
    public readonly record struct Judgement(NoteData Note, NoteCategory Category, float Second, Grade Grade, int Combo, int Score);
}
