using System.Numerics;
using Tempolane.Engine;

namespace Vay.Ingame;

/// <summary>Shows at a hit what kind of note it was.</summary>
public sealed partial class NoteTypeEffectsPooler : Component
{
    public enum EffectType
    {
        Miss,
        Tap,
        TapUp,
        TapDown,
        Flick,
        Skill,
        HoldStartEnd,
        RepeatedlyEnd,
        TapBoth,
    }

    public void Init()
    {
    }

    public void PlayEffect(EffectType effectType, Vector3 position, float scale, bool isDepthEnable)
    {
    }
}
