/*
 * Blends the positions of overlapping clips into one weighted sum and gives it to a hero as the
 * source of its light or rim. The track passes its Type to the mixer, whose CalcClip adds up the
 * clips and whose Reflect sends the sum through Write. The mixer keeps the last written position
 * and lends it to Write by reference, so an unchanged sum costs no call on the hero.
 */
using System.Numerics;
using Tempolane.Engine;

namespace Vay.Timeline;

/// <summary>Moves the source of one hero's light or rim.</summary>
public sealed class CharaLightPositionTrack : TimelineTrack
{
    public int CharacterIndex = -1;
    public TrackType Type;

    public enum TrackType { DSource, RimSource }

    public override Type Binds => typeof(CharacterControllerBase);

    public override TimelineBehaviour CreateMixer(TimelinePlayer player) => new CharaLightPositionMixerBehaviour(Type);

    /// <summary>Writes a position unless it is the previous one.</summary>
    internal static void Write(CharacterControllerBase hero, TrackType type, Vector3 position, ref Vector3 prevPosition)
    {
        // The squared distance may be up to 1e-10, about 0.00001 units, so rounding noise is not
        // written.
        if (Mixing.IsSame(position, prevPosition))
        {
            return;
        }

        prevPosition = position;
        if (type == TrackType.DSource)
        {
            hero.SetDLightSource(position);
        }
        else
        {
            hero.SetRimSource(position);
        }
    }
}

public sealed class CharaLightPositionClip : BlendingClip
{
    public Vector3 position;
}

public sealed class VectorSum : Variable
{
    public Vector4 Value { get; set; }

    public override void Init() => Value = default;
}

public sealed class CharaLightPositionMixerBehaviour(CharaLightPositionTrack.TrackType type)
    : BaseMixerBehaviour<CharacterControllerBase, VectorSum, CharaLightPositionClip>(WeightTest.NotZero)
{
    private Vector3 prevPosition = Mixing.Nowhere;

    protected override void CacheClear() => prevPosition = Mixing.Nowhere;

    /// <summary>
    /// Clips at x = 4 and x = 8 with weights 0.25 and 0.75 give 1 + 6 = 7.
    /// </summary>
    protected override void CalcClip(CharaLightPositionClip clip, int inputIndex, float weight) => Sum.Value += new Vector4(clip.position * weight, 0);

    protected override void Reflect() => CharaLightPositionTrack.Write(Bind, type, Sum.Value.AsVector3(), ref prevPosition);
}
