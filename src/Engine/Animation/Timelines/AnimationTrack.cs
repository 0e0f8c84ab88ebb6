using System.Diagnostics.CodeAnalysis;

namespace Tempolane.Engine;

/// <summary>Plays animation clips on an object and those below it, cross-fading where they overlap. It overrides the object's animator.</summary>
[SceneData]
public sealed class AnimationTrack : TimelineTrack
{
    /// <summary>A clip as long as the timeline, in place of single ones.</summary>
    public AnimationClip? Whole { get; set; }

    public override TimelineBehaviour CreateMixer(TimelinePlayer player) => new Mixer(this);

    /// <summary>Lets all clips find their targets below an object.</summary>
    internal Pose PoseOn(SceneObject root)
    {
        var pose = new Pose(root);
        foreach (var clip in Clips.OfType<AnimationTrackClip>().Select(clip => clip.Animation).Append(Whole).OfType<AnimationClip>())
        {
            pose.Bind(clip);
        }

        return pose;
    }

    private sealed class Mixer(AnimationTrack track) : TimelineBehaviour
    {
        private Pose? _pose;

        protected internal override void OnGraphStart(TimelineNode node) => Bind(node.Player, node.Player.Bound(track));

        protected internal override void OnProcess(TimelineNode node, object? bound)
        {
            if (!Bind(node.Player, bound))
            {
                return;
            }

            if (track.Whole != null)
            {
                _pose.Mix(_pose.Bind(track.Whole), node.Time);
            }

            var total = 0f;
            foreach (var input in node.ActiveInputs)
            {
                if (input is { Weight: > 0, Clip: AnimationTrackClip { Animation: { } clip } })
                {
                    // Each clip gets its share of what was mixed so far, so that the order does not matter.
                    total += input.Weight;
                    _pose.Mix(_pose.Bind(clip), Math.Max(0, input.Time), input.Weight / total);
                }
            }

            if (total > 0 && track.Whole == null)
            {
                _pose.Fade(total);
            }

            _pose.Write();
        }

        // All clips find their targets as soon as the object is known, not in the middle of a song.
        [MemberNotNullWhen(true, nameof(_pose))]
        private bool Bind(TimelinePlayer player, object? bound)
        {
            if ((bound as SceneObject ?? (bound as Component)?.Object) is not { } root)
            {
                return false;
            }

            if (_pose == null || _pose.Root != root)
            {
                _pose = player.PreparedPose(track, root) ?? track.PoseOn(root);
            }

            return true;
        }
    }
}

[SceneData]
public sealed class AnimationTrackClip : TimelineClip
{
    public AnimationTrackClip() => After = Extrapolation.Hold;

    public AnimationClip? Animation { get; set; }

    public override bool Blends => true;
}
