/*
 * Groups animators by section id and enables those of the section that plays. Groups come from the
 * scene or from SetupTimelineAnimators. A section change stops what only the old group has, then
 * starts the new group. The list of playing animators guards both steps, so starting or stopping
 * one twice has no further effect.
 */
using MusicSync.Spectrum;
using Tempolane.Engine;

namespace Vay;

/// <summary>Switches the timeline animators that move to the music on and off by the song's section.</summary>
public sealed class TimelineAnimatorController : Component
{
    [FromScene(Optional = true)] private List<SSTE_TimelineAnimatorData> m_TimelineAnimators = [];

    private readonly List<TimelineAnimator> m_PlayingTimelineAnimators = [];
    /// <summary>
    /// Starts at -1 so that a first change to section 0 is not taken for a repeat.
    /// </summary>
    private int m_CurrentSectionId = -1;

    /// <summary>A section that is registered already gets the animators that it lacks.</summary>
    public void SetupTimelineAnimators(int ssid, List<TimelineAnimator> list)
    {
        if (GetTimelineAnimatorsBySongSectionId(ssid) is { } known)
        {
            // Except runs lazily over the list being extended, so its result is collected first.
            // With A and B known, adding B and C appends only C.
            known.AddRange([.. list.Except(known)]);
        }
        else
        {
            // Stores the caller's own list, so later additions to the section appear in it too.
            m_TimelineAnimators.Add(new SSTE_TimelineAnimatorData { ssid = ssid, list = list });
        }
    }

    public bool ContainsTimelineAnimator(int ssid) => GetTimelineAnimatorsBySongSectionId(ssid) != null;

    public List<TimelineAnimator>? GetTimelineAnimatorsBySongSectionId(int ssid) => m_TimelineAnimators.Find(entry => entry.ssid == ssid)?.list;

    /// <summary>An animator of both sections keeps playing.</summary>
    public void PlayTimelineAnimatorsOnSectionChanged(int newSectionId, int oldSectionId)
    {
        if (newSectionId == m_CurrentSectionId)
        {
            return;
        }

        var next = GetTimelineAnimatorsBySongSectionId(newSectionId) ?? [];
        // Going from A and B to B and C stops only A; B is still listed as playing, so the next
        // call enables just C.
        StopTimeline([.. (GetTimelineAnimatorsBySongSectionId(oldSectionId) ?? []).Except(next)]);
        PlayTimeline(next);
        m_CurrentSectionId = newSectionId;
    }

    public void PlayTimeline(List<TimelineAnimator> animators) => animators.ForEach(PlayTimeline);

    public void StopTimeline(List<TimelineAnimator> animators) => animators.ForEach(StopTimeline);

    public void PlayTimeline(TimelineAnimator animator)
    {
        if (!m_PlayingTimelineAnimators.Contains(animator))
        {
            animator.Enabled = true;
            m_PlayingTimelineAnimators.Add(animator);
        }
    }

    public void StopTimeline(TimelineAnimator animator)
    {
        // An animator that was not started through this controller is left as it is.
        if (m_PlayingTimelineAnimators.Remove(animator))
        {
            animator.Enabled = false;
        }
    }

    [SceneData]
    public sealed class SSTE_TimelineAnimatorData
    {
        public int ssid;
        public List<TimelineAnimator> list = [];
    }
}
