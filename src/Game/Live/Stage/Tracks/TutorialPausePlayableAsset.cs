using Tempolane.Engine;
using Vay.Ingame;

namespace Vay.Timeline;

/// <summary>A track of stretches during which the tutorial's live is paused.</summary>
[SceneData]
public sealed class TutorialPauseTrack : TimelineTrack;

/// <summary>Pauses the live for as long as the clip lasts.</summary>
[SceneData]
public sealed class TutorialPausePlayableAsset : TimelineClip
{
    /// <summary>The name by which the timeline's player finds the live.</summary>
    [FromScene] private string _controller = "";

    public TutorialPausePlayableBehaviour CreatePlayable(TimelinePlayer player) => new() { Controller = player.Find<IngameControllerBase>(_controller) };

    public override TimelineBehaviour CreateBehaviour(TimelinePlayer player) => CreatePlayable(player);
}

public sealed class TutorialPausePlayableBehaviour : TimelineBehaviour
{
    public IngameControllerBase? Controller { get; init; }

    protected override void OnEnter(TimelineNode node) => Controller.Alive()?.OnPauseButtonClicked(true);

    protected override void OnLeave(TimelineNode node) => Controller.Alive()?.OnPauseButtonClicked(false);
}
