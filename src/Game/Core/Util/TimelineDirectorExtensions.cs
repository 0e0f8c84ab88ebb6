using Tempolane.Engine;

namespace Vay;

/// <summary>Binds objects and clips to the tracks of a timeline by their names.</summary>
public static class TimelineDirectorExtensions
{
    /// <summary>Binds an object to all tracks of a name; the answer is the last of them.</summary>
    public static TimelineTrack? BindingObject(this TimelinePlayer director, string trackName, object? target) =>
        director.Asset == null ? null : director.BindingObject(director.Asset, trackName, target);

    public static TimelineTrack? BindingObject(this TimelinePlayer director, TimelineAsset asset, string trackName, object? target)
    {
        TimelineTrack? last = null;
        foreach (var track in Named(asset, trackName))
        {
            director.Bind(track, target);
            last = track;
        }

        return last;
    }

    /// <summary>Puts another animation into the clips that show a name.</summary>
    public static bool BindingAnimationTrackSource(this TimelinePlayer director, string trackName, string clipName, AnimationClip? clip) =>
        Replace(Named(director.Asset, trackName).OfType<AnimationTrack>(), clipName, clip);

    public static bool BindingAnimationOverrideTrackSource(this TimelinePlayer director, string baseTrackName, string overrideTrackName, string clipName, AnimationClip clip) =>
        Replace(Named(director.Asset, baseTrackName).OfType<AnimationTrack>().SelectMany(track => track.Overrides).OfType<AnimationTrack>().Where(track => track.Name == overrideTrackName), clipName, clip);

    /// <summary>Lets the control clips that show a name act on an object.</summary>
    public static bool BindingControlTrackSource(this TimelinePlayer director, string trackName, string clipName, SceneObject source) =>
        Change<ControlClip>(Named(director.Asset, trackName).OfType<ControlTrack>(), clipName, clip => director.SetReference(clip.Source, source));

    /// <summary>Lets the control clips that show a name copy an object while they play.</summary>
    public static bool BindingControlTrackTemplate(this TimelinePlayer director, string trackName, string clipName, SceneObject template) =>
        Change<ControlClip>(Named(director.Asset, trackName).OfType<ControlTrack>(), clipName, clip => clip.Template = template);

    private static IEnumerable<TimelineTrack> Named(TimelineAsset? asset, string name) =>
        asset?.Outputs.Where(output => output.StreamName == name).Select(output => output.Source) ?? [];

    private static bool Replace(IEnumerable<AnimationTrack> tracks, string clipName, AnimationClip? animation) =>
        Change<AnimationTrackClip>(tracks, clipName, clip => clip.Animation = animation);

    private static bool Change<T>(IEnumerable<TimelineTrack> tracks, string clipName, Action<T> change) where T : TimelineClip
    {
        var found = false;
        foreach (var clip in tracks.SelectMany(track => track.Clips).OfType<T>().Where(clip => clip.DisplayName == clipName))
        {
            change(clip);
            found = true;
        }

        return found;
    }
}
