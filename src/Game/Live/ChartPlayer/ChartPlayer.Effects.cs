/*
 * Turns a judgement into effects on the screen and a vibration of the device. PlayHitEffects looks
 * up once whether the second lies in a depth range, and uses the answer both for the grade's
 * effect and for that of the note type. Vibrate stands apart from them and needs no position.
 */
using System.Numerics;
using Tempolane.Engine;
using Grade = Vay.Ingame.NoteControllerBase.Grade;

namespace Vay.Ingame;

/// <summary>What a judgement lets the player see and feel.</summary>
public sealed partial class ChartPlayer
{
    private void PlayHitEffects(Grade grade, Vector3 position, float scale, NoteData noteData, bool isAd_lib, bool isEndPoint, float second)
    {
        var isDepthEnable = IsInDepthEnableRange(second);
        NotesEffectPooler?.PlayHitEffect(
            grade, isAd_lib, ComboManager.CurrentEffectLevel, position, LaneSetting?.NoteScale ?? 1, BgPlayer.Alive()?.MainCamera,
            BgPlayer.Alive()?.FieldOfViewController, ComboManager.CurrentComboCount, 0, noteData.isHitFB_UI, isDepthEnable, _IsUseNoBreakCombo);
        PlayEffectNoteTypeEffect(grade, position, scale, noteData, isEndPoint, isDepthEnable);
    }

    private void PlayEffectNoteTypeEffect(Grade grade, Vector3 position, float scale, NoteData noteData, bool isEndPoint, bool isDepthEnable)
    {
        // Ordinary notes pass with any grade, a miss included; an ad-lib passes only when it was
        // hit and isHitFB_UI is false.
        if (!noteData.isAd_lib || (grade != Grade.Miss && !noteData.isHitFB_UI))
        {
            _noteTypeEffectsPooler?.PlayEffect(HitKind.EffectOf(grade, noteData, isEndPoint), position, scale, isDepthEnable);
        }
    }

    private void Vibrate(Grade grade, bool isMiddle)
    {
        // Only a hit by the player's own hands is felt; without a config the device stays still.
        if (grade != Grade.Miss && PlayerConfig is { Vibration: true } && !IsUserAuto && Terms is { IsAutomatic: false, IsWatched: false })
        {
            VibrationsUtils.Haptic(isMiddle);
        }
    }
}
