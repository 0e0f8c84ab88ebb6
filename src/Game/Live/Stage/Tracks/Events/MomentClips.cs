using Tempolane.Engine;

namespace Vay.Timeline;

/// <summary>Plays a cue when it is entered; the sound outlasts the clip.</summary>
public sealed class PlaySound : TimelineClip
{
    public string m_CueId = "";

    public override TimelineBehaviour CreateBehaviour(TimelinePlayer player) => new PlaySoundPlayableBehaviour(m_CueId);
}

public sealed class PlaySoundPlayableBehaviour(string cueId) : TimelineBehaviour
{
    protected override void OnEnter(TimelineNode node) => SoundManager.Instance.Alive()?.PlayByCueId(cueId);
}

/// <summary>Pauses its timeline the first time it is entered.</summary>
public sealed class PauseTimeline : TimelineClip
{
    public override TimelineBehaviour CreateBehaviour(TimelinePlayer player) => new PauseTimelineBehaviour();
}

public sealed class PauseTimelineBehaviour : TimelineBehaviour
{
    private bool _paused;

    protected override void OnEnter(TimelineNode node)
    {
        if (!_paused)
        {
            _paused = true;
            node.Player.Pause();
        }
    }
}
