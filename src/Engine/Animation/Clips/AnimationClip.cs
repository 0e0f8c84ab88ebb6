namespace Tempolane.Engine;

/// <summary>
/// A short movement as data: curves on the objects below the one that plays it, and calls at moments of it.
/// It knows no object, so one clip serves every dialog that opens the same way.
/// </summary>
[SceneData]
public sealed class AnimationClip : INamedData, ISharedData
{
    private float _measured = -1;

    public string Name { get; set; } = "";

    /// <summary>Seconds; 0 for the time of the last point or event.</summary>
    public float Length { get; set; }

    public bool Loop { get; set; }

    public List<ClipTrack> Tracks { get; set; } = [];

    public List<ClipEvent> Events { get; set; } = [];

    /// <summary>Seconds that one run takes.</summary>
    public float Duration
    {
        get
        {
            if (Length > 0)
            {
                return Length;
            }

            if (_measured < 0)
            {
                _measured = Math.Max(
                    Tracks.Count == 0 ? 0 : Tracks.Max(track => track.End),
                    Events.Count == 0 ? 0 : Events.Max(call => call.Time));
            }

            return _measured;
        }
    }

    public override string ToString() => $"clip {Name}";
}

/// <summary>Calls a method by name on the components of the object that plays the clip, or of the nearest one above that has it.</summary>
[SceneData]
public sealed class ClipEvent
{
    public float Time { get; set; }

    public string Method { get; set; } = "";

    /// <summary>What the method gets, when it takes something.</summary>
    public string? Argument { get; set; }
}
