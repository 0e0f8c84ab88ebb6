/*
 * Takes the grade, position, scale and combo of a hit as arguments; both methods have empty
 * bodies, so a call returns at once and shows nothing.
 */
using System.Numerics;
using Tempolane.Engine;
using Vay.Timeline;

namespace Vay.Ingame;

/// <summary>Shows at a note how well it was hit.</summary>
public sealed partial class NotesEffectPooler : Component
{
    public void Initialize(Transform? container)
    {
    }

    public void PlayHitEffect(
        NoteControllerBase.Grade judge, bool isSecret, int comboEffectLevel, Vector3 position, float scale, Camera? mainCamera,
        FieldOfViewController? fieldOfViewController, int combo, float persWeakness, bool isUISecret, bool isDepthEnable, bool isUseNoBreakCombo)
    {
    }
}
