/*
 * Adds up the weighted movement types of the active clips and writes the total to the bound
 * material when it has changed.
 */
using System.Globalization;
using Tempolane.Engine;

namespace Vay.Timeline;

/// <summary>Sets the movement type of the audience material.</summary>
public sealed class MobShaderAnimationTrack : TimelineTrack
{
    public override TimelineBehaviour CreateMixer(TimelinePlayer player)
    {
        Clips.ForEach(clip => clip.DisplayName = (clip as MobShaderAnimationClip)?.MoveType.ToString(CultureInfo.InvariantCulture) ?? "MobShader Anim Clip");
        return new MobShaderAnimationPlayableBehaviour();
    }
}

public sealed class MobShaderAnimationClip : TimelineClip
{
    public int MoveType;
}

public sealed class MobShaderAnimationPlayableBehaviour : TimelineBehaviour
{
    private static readonly int MovementType = ShaderProperty.Id("_MovementType");

    private Material? _material;
    /// <summary>
    /// Differs from the 0 that a gap gives, so a first type of 0 is written too.
    /// </summary>
    private int _currentMoveType = -1;

    protected override void OnProcess(TimelineNode node, object? bound)
    {
        var type = 0;
        foreach (var input in node.ActiveInputs)
        {
            // Each share is rounded down before it is added: type 3 gives 3 at full weight but 1
            // at weight 0.5.
            type += (int)MathF.Floor(input.Weight * ((input.Clip as MobShaderAnimationClip)?.MoveType ?? 0));
        }

        if ((_material ??= bound as Material) is { } material && node.InputCount > 0 && type != _currentMoveType)
        {
            material.SetInt(MovementType, _currentMoveType = type);
        }
    }
}
