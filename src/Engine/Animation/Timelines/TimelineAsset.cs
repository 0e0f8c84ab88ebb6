namespace Tempolane.Engine;

/// <summary>A timeline as data: tracks of clips and markers. It refers to no object; each player binds its own.</summary>
[SceneData]
public sealed class TimelineAsset : INamedData, ISharedData
{
    public string Name { get; set; } = "";

    /// <summary>Seconds; 0 for the end of the last clip or marker.</summary>
    public double Length { get; set; }

    public List<TimelineTrack> Tracks { get; set; } = [];

    public double Duration => Length > 0 ? Length : Tracks.Count == 0 ? 0 : Tracks.Max(track => track.End);

    /// <summary>What the timeline drives: each track under its name.</summary>
    public IEnumerable<TimelineOutput> Outputs => Tracks.Select(track => new TimelineOutput(track.Name, track));

    public override string ToString() => $"timeline {Name}";
}

/// <summary>One thing that a timeline drives.</summary>
/// <param name="StreamName">The track's name.</param>
/// <param name="Source">The track.</param>
public readonly record struct TimelineOutput(string StreamName, TimelineTrack Source);

/// <summary>Clips of one family that drive one object. Derive from it for a kind of its own, with settings as fields.</summary>
[SceneData]
public abstract class TimelineTrack
{
    public string Name { get; set; } = "";

    /// <summary>Path of the object that it drives, below the player's, when the player binds none.</summary>
    public string Target { get; set; } = "";

    public bool Muted { get; set; }

    public List<TimelineClip> Clips { get; set; } = [];

    public List<TimelineMarker> Markers { get; set; } = [];

    /// <summary>Tracks that drive the same object and override this one.</summary>
    public List<TimelineTrack> Overrides { get; set; } = [];

    public double End => Math.Max(
        Clips.Count == 0 ? 0 : Clips.Max(clip => clip.End),
        Math.Max(Markers.Count == 0 ? 0 : Markers.Max(marker => marker.Time), Overrides.Count == 0 ? 0 : Overrides.Max(track => track.End)));

    /// <summary>The kind of component that it drives: looked for when an object is bound.</summary>
    public virtual Type? Binds => null;

    /// <summary>Creates the mixer that combines the clips, one per graph.</summary>
    public virtual TimelineBehaviour? CreateMixer(TimelinePlayer player) => null;
}

/// <summary>What happens before or after a clip, where the track has no other.</summary>
public enum Extrapolation { None, Hold, Loop }

/// <summary>A stretch of time on a track. Derive from it for a kind of its own, with its values as fields.</summary>
[SceneData]
public abstract class TimelineClip
{
    public double Start { get; set; }

    public double Duration { get; set; }

    public string DisplayName { get; set; } = "";

    /// <summary>Seconds over which its weight rises, where it does not cross another clip.</summary>
    public double EaseIn { get; set; }

    public double EaseOut { get; set; }

    /// <summary>Shape of the rise, over 0 to 1.</summary>
    public Curve? MixIn { get; set; }

    /// <summary>Shape of the fall, over 0 to 1, from 1 down to 0.</summary>
    public Curve? MixOut { get; set; }

    public Extrapolation Before { get; set; }

    public Extrapolation After { get; set; }

    /// <summary>Where in its own time it begins.</summary>
    public double ClipIn { get; set; }

    public double Speed { get; set; } = 1;

    public double End => Start + Duration;

    /// <summary>Overlapping clips cross-fade.</summary>
    public virtual bool Blends => false;

    /// <summary>Creates the clip's behaviour, one per graph.</summary>
    public virtual TimelineBehaviour? CreateBehaviour(TimelinePlayer player) => null;
}
