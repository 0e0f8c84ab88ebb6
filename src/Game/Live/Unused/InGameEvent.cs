/*
 * Carries an event type and its parameters on a timeline clip. The behaviour that the clip creates
 * refers back to it and raises a flag when the timeline leaves it, so a reader gets the data and
 * the state from one place.
 */
using Tempolane.Engine;

namespace Vay.Timeline;

/// <summary>Marks a moment of the game on a timeline. It only notes that it was passed.</summary>
public sealed class InGameEvent : TimelineClip
{
    public Type m_EventType;
    public int m_IntParam0;
    public bool m_FlagParam0;
    public bool m_FlagParam1;

    public enum Type { DanceInstruction, PoseIconAnimation, SetCameraTarget, PlayInGameUIAnimation, Tutorial, ShowPosePracticeWindow, TutorialEnd }

    public Type eventType => m_EventType;

    public int intParam0 => m_IntParam0;

    public bool flagParam0 => m_FlagParam0;

    public bool flagParam1 => m_FlagParam1;

    public override TimelineBehaviour CreateBehaviour(TimelinePlayer player) => new InGameEventPlayableBehaviour(this);
}

public sealed class InGameEventPlayableBehaviour(InGameEvent clip) : TimelineBehaviour
{
    public InGameEvent eventData => clip;

    /// <summary>
    /// Not cleared here once set, so a second pass over the same behaviour finds it already true.
    /// </summary>
    public bool m_bAvoided { get; private set; }

    protected override void OnLeave(TimelineNode node) => m_bAvoided = true;
}
