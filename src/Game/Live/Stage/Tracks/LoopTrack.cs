using Tempolane.Engine;
using Vay.Ingame;

namespace Vay.Timeline;

/// <summary>A track of stretches that repeat.</summary>
[SceneData]
public sealed class LoopTrack : TimelineTrack;

/// <summary>Repeats until the count-down controller on the same object lets it go.</summary>
[SceneData]
public sealed class LoopClip : TimelineClip
{
    public override TimelineBehaviour CreateBehaviour(TimelinePlayer player) => new LoopPlayableBehaviour(player);

    private sealed class LoopPlayableBehaviour(TimelinePlayer director) : TimelineBehaviour
    {
        private readonly IngameCountDownController? _controller = director.Get<IngameCountDownController>();

        protected override void OnLeave(TimelineNode node)
        {
            if (_controller is { Trigger: true })
            {
                _controller.Trigger = false;
                return;
            }

            director.Time = Math.Max(0, director.Time - node.Duration);
        }
    }
}
