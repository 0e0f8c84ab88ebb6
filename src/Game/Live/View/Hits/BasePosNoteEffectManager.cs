/*
 * Each time the object is enabled, a routine shows one of three effect sets for 0.4 seconds and
 * then the centre mark in its place.
 */
using System.Collections;
using Tempolane.Engine;

namespace Vay;

/// <summary>Shows the effect of a kind of note for a moment, then the mark in its centre.</summary>
public sealed class BasePosNoteEffectManager : Component
{
    private const float Seconds = 0.4f;

    [FromScene(Optional = true)] public noteTypeForBase noteTypeForBaseMark;
    [FromScene] public SceneObject HitEffectSet;
    [FromScene] public SceneObject RendaEffectSet;
    [FromScene] public SceneObject HoldEffectSet;
    [FromScene] public SceneObject CenterPosMark;

    public enum noteTypeForBase { hit, renda, hold }

    /// <summary>
    /// Chosen anew at each use, so the kind must not change while the effect shows, or a different
    /// set would be hidden than was shown.
    /// </summary>
    private SceneObject EffectSet => noteTypeForBaseMark switch
    {
        noteTypeForBase.hold => HoldEffectSet,
        noteTypeForBase.renda => RendaEffectSet,
        _ => HitEffectSet,
    };

    protected override void OnEnable() => StartRoutine(Show());

    private IEnumerator Show()
    {
        CenterPosMark.SetActive(false);
        EffectSet.SetActive(true);
        yield return Seconds;
        EffectSet.SetActive(false);
        CenterPosMark.SetActive(true);
    }
}
