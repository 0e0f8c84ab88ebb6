/*
 * Acts on scene objects at certain moments of a clip's playing. BGEvent holds only names and
 * choices; its behaviour looks the names up in the player when it is constructed. Each hook then
 * serves particular event types: graph start and stop switch emission, entering spawns a copy or
 * changes the particles' state, and preparing starts the next timeline, which graph stop halts
 * again. A name that finds no object makes its step do nothing.
 */
using Tempolane.Engine;

namespace Vay.Timeline;

/// <summary>A track for clips that act by themselves: background events, sounds, pauses.</summary>
public sealed class StageEventTrack : TimelineTrack;

/// <summary>Starts, stops or spawns particles of the stage, or hands over to another timeline. Objects are named as the player finds them.</summary>
public sealed class BGEvent : TimelineClip
{
    public string m_SourceObject = "";
    public string m_ParentObject = "";
    public string m_NextTimeline = "";
    /// <summary>
    /// Left unset, this is EmissionActivation, the enum's zero value.
    /// </summary>
    public Type m_EventType;
    public ParticleState m_ParticleStartState = ParticleState.Stop;

    public enum Type { EmissionActivation, ParticleStateChange, PlayEffect, HoldTimelineEnd }

    public enum ParticleState { Play, Stop }

    public Type eventType => m_EventType;

    public ParticleState ParticleStartState => m_ParticleStartState;

    public override TimelineBehaviour CreateBehaviour(TimelinePlayer player) => new BGEventPlayableBehaviour(this, player);
}

/// <summary>The resolved objects stand here and not in the clip, which all players of a timeline share.</summary>
public sealed class BGEventPlayableBehaviour(BGEvent eventData, TimelinePlayer thisTimeline) : TimelineBehaviour
{
    private readonly SceneObject? SourceObject = thisTimeline.Find<SceneObject>(eventData.m_SourceObject);
    private readonly SceneObject? ParentObject = thisTimeline.Find<SceneObject>(eventData.m_ParentObject);
    private readonly TimelinePlayer? NextTimeline = thisTimeline.Find<TimelinePlayer>(eventData.m_NextTimeline);

    /// <summary>
    /// Emission starts with the whole graph, so the clip's own start time has no bearing on it.
    /// </summary>
    protected override void OnGraphStart(TimelineNode node)
    {
        if (eventData.eventType == BGEvent.Type.EmissionActivation)
        {
            SourceObject?.SetActive(true);
            foreach (var system in ParticlesOf(SourceObject))
            {
                system.Emission = true;
                // Stopping with clear before playing makes the system begin anew rather than carry
                // on from an earlier run.
                system.Stop(clear: true);
                system.Play();
            }
        }
    }

    protected override void OnGraphStop(TimelineNode node)
    {
        if (eventData.eventType == BGEvent.Type.HoldTimelineEnd && NextTimeline.Alive() is { IsPlaying: true } next)
        {
            next.Stop();
            // Rewound so that the next Play begins at the start instead of where it was stopped.
            next.Time = 0;
        }
        else if (eventData.eventType == BGEvent.Type.EmissionActivation)
        {
            // Only emission is switched off; the systems are not stopped or cleared here.
            ParticlesOf(SourceObject).ForEach(system => system.Emission = false);
        }
    }

    protected override void OnEnter(TimelineNode node)
    {
        if (eventData.eventType == BGEvent.Type.PlayEffect && SourceObject.IsAlive() && ParentObject.IsAlive())
        {
            Spawn(SourceObject.Copy(ParentObject.Transform));
        }
        else if (eventData.eventType == BGEvent.Type.ParticleStateChange)
        {
            // The object is switched on for Stop as well as for Play.
            SourceObject?.SetActive(true);
            ParticlesOf(SourceObject).ForEach(eventData.ParticleStartState == BGEvent.ParticleState.Play ? system => system.Play() : system => system.Stop());
        }
    }

    protected override void OnPrepare(TimelineNode node)
    {
        // Both times are cast to float so that a time just short of the end still counts:
        // 9.9999999999 of 10 becomes 10 / 10 = 1. Asking for a timeline that is not playing keeps
        // Play from being called again each frame.
        if (eventData.eventType == BGEvent.Type.HoldTimelineEnd && NextTimeline.Alive() is { IsPlaying: false } next && (float)node.Time / (float)node.Duration >= 1)
        {
            next.Play();
        }
    }

    private static List<ParticleSystem> ParticlesOf(SceneObject? source) => source.IsAlive() ? source.GetAllInChildren<ParticleSystem>() : [];

    /// <summary>The copy removes itself after its particles, or a looping timeline would pile copies up.</summary>
    private static void Spawn(SceneObject copy)
    {
        copy.SetActive(true);
        var systems = ParticlesOf(copy);
        // Set to the full count before any system plays, so one that ends early cannot destroy the
        // copy while others have yet to start. With three systems, the third Finished brings it to
        // 0.
        var running = systems.Count;
        foreach (var system in systems)
        {
            system.Finished += () =>
            {
                if (--running == 0)
                {
                    copy.Destroy();
                }
            };
            // Played only after the handler is attached, so even an immediate finish is counted.
            system.Play();
        }
    }
}
