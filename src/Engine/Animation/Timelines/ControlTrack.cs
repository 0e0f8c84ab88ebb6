namespace Tempolane.Engine;

/// <summary>Hands other objects over to the timeline for a while: they are switched on, and their own timelines follow.</summary>
[SceneData]
public sealed class ControlTrack : TimelineTrack;

[SceneData]
public sealed class ControlClip : TimelineClip
{
    /// <summary>Name under which the player finds the object.</summary>
    public string Source { get; set; } = "";

    /// <summary>Copied below the source while the clip plays.</summary>
    public SceneObject? Template { get; set; }

    public override TimelineBehaviour CreateBehaviour(TimelinePlayer player) => new Behaviour(this);

    private sealed class Behaviour(ControlClip clip) : TimelineBehaviour
    {
        private SceneObject? _object;
        private TimelinePlayer? _inner;

        protected internal override void OnEnter(TimelineNode node)
        {
            var source = node.Player.Find<SceneObject>(clip.Source);
            _object = clip.Template?.Copy((source ?? node.Player.Object).Transform) ?? source;
            _object?.SetActive(true);
            _inner = _object?.Get<TimelinePlayer>();
            if (_inner != null && _inner != node.Player)
            {
                _inner.Clock = TimelineClock.Manual;
                _inner.Play();
            }
        }

        protected internal override void OnProcess(TimelineNode node, object? bound)
        {
            if (_inner.IsAlive() && _inner != node.Player)
            {
                _inner.Time = node.Time;
            }
        }

        protected internal override void OnLeave(TimelineNode node)
        {
            if (_object.IsAlive())
            {
                _object.SetActive(false);
                if (clip.Template != null)
                {
                    _object.Destroy();
                }
            }

            _object = null;
            _inner = null;
        }
    }
}
