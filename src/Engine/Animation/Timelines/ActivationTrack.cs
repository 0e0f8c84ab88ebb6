/*
 * Each evaluation sets the bound object active exactly when a clip of the track is active,
 * whatever that clip's weight. The mixer notes the object's own state before it first switches it
 * and goes back to it at the graph's stop if After is Restore. A bound component stands for the
 * object it sits on.
 */
namespace Tempolane.Engine;

/// <summary>What becomes of an activated object when the timeline ends.</summary>
public enum AfterActivation { Leave, Active, Inactive, Restore }

/// <summary>Switches an object on during the clips and off between them.</summary>
[SceneData]
public sealed class ActivationTrack : TimelineTrack
{
    public AfterActivation After { get; set; }

    public override TimelineBehaviour CreateMixer(TimelinePlayer player) => new Mixer(After);

    private sealed class Mixer(AfterActivation after) : TimelineBehaviour
    {
        private SceneObject? _object;
        private bool _was;

        protected internal override void OnProcess(TimelineNode node, object? bound)
        {
            var found = bound as SceneObject ?? (bound as Component)?.Object;
            if (found == null)
            {
                return;
            }

            if (_object != found)
            {
                _object = found;
                // Has to be read before SetActive below, or Restore would bring back what the
                // track itself had set.
                _was = found.ActiveSelf;
            }

            found.SetActive(node.ActiveInputs.Length > 0);
        }

        protected internal override void OnGraphStop(TimelineNode node)
        {
            if (_object.IsAlive() && after != AfterActivation.Leave)
            {
                // Active gives true, Inactive false and Restore the noted state; with Leave, the
                // last evaluation's state stays.
                _object.SetActive(after == AfterActivation.Active || (after == AfterActivation.Restore && _was));
            }
        }
    }
}

[SceneData]
public sealed class ActivationClip : TimelineClip;
