/*
 * Maps a judged note to its effect through one switch, whose arms are tried from top to bottom.
 */
using EffectType = Vay.Ingame.NoteTypeEffectsPooler.EffectType;
using Grade = Vay.Ingame.NoteControllerBase.Grade;

namespace Vay.Ingame;

/// <summary>Which effect a hit has, by the kind of its note.</summary>
internal static class HitKind
{
    /// <summary>
    /// The order matters: a missed ad-lib note gives Miss because the grade is tested first, and
    /// ad-lib and skill notes are caught before their type counts. A HoldFlick gives HoldStartEnd
    /// at its start and Flick at its end. A type that no arm knows throws.
    /// </summary>
    public static EffectType EffectOf(Grade grade, NoteData noteData, bool isEndPoint) => noteData.type switch
    {
        _ when grade == Grade.Miss => EffectType.Miss,
        _ when noteData.isAd_lib => noteData.InputType == InputType.Both ? EffectType.TapBoth : EffectType.Tap,
        _ when noteData.isSkillJudgement => EffectType.Skill,
        NoteData.Type.Tap => noteData.InputType switch
        {
            InputType.Left => EffectType.TapUp,
            InputType.Right => EffectType.TapDown,
            InputType.Both => EffectType.TapBoth,
            _ => EffectType.Tap,
        },
        NoteData.Type.Hold => EffectType.HoldStartEnd,
        NoteData.Type.Flick => EffectType.Flick,
        NoteData.Type.Repeatedly => EffectType.RepeatedlyEnd,
        NoteData.Type.HoldFlick => isEndPoint ? EffectType.Flick : EffectType.HoldStartEnd,
        _ when noteData.type == NoteData.Type.Scratch || noteData.Played == NoteData.Play.Mark => EffectType.Miss,
        _ => throw NoteData.Unknown(noteData.type),
    };
}
