using Tempolane.Engine;

namespace Vay.Timeline;

/// <summary>Plays pooled particle effects through the <see cref="PlayEffectController"/> beside the timeline's player.</summary>
public sealed class PlayEffectTrack : TimelineTrack
{
    /// <summary>The stage-light colour that tints the effects; -1 for their own.</summary>
    [FromScene(Optional = true)] private int _colorIndex = -1;

    public int ColorIndex => _colorIndex;

    public override Type Binds => typeof(ColorIndexController);
}

public sealed class PlayEffectClip : TimelineClip
{
    public SceneTemplate? ParticleObject;

    /// <summary>The name under which the player finds the effect's parent.</summary>
    public string ParentObject = "";

    public override TimelineBehaviour CreateBehaviour(TimelinePlayer player) => new PlayEffectPlayableBehaviour(this, player.Get<PlayEffectController>());
}

public sealed class PlayEffectPlayableBehaviour(PlayEffectClip clip, PlayEffectController? controller) : TimelineBehaviour
{
    /// <summary>The effect's id; -1 for a clip that the controller has not prepared.</summary>
    public int Index => controller?.IdOf(clip) ?? -1;

    protected override void OnEnter(TimelineNode node) => controller?.PlayEffect(Index);
}
