namespace Tempolane.Engine;

/// <summary>
/// Applies a profile to everything that a camera's target holds once the camera has drawn, also what earlier cameras drew there.
/// The volumes of one camera are blended in the order of their priority.
/// </summary>
public sealed class PostVolume : Component
{
    private PostProfile? _ownProfile;
    private Camera? _joined;

    /// <summary>The camera on the same object when not set.</summary>
    [FromScene(Optional = true)] public Camera? Camera { get; set; }

    /// <summary>The asset: a change shows wherever it is used.</summary>
    [FromScene(Optional = true)] public PostProfile? SharedProfile { get; set; }

    [FromScene(Optional = true)] public float Weight { get; set; } = 1;

    /// <summary>Higher ones have the last word. Read when the volume is switched on.</summary>
    [FromScene(Optional = true)] public float Priority { get; set; }

    /// <summary>This volume's own profile; the first read copies the shared one.</summary>
    public PostProfile Profile => _ownProfile ??= SharedProfile?.Copy() ?? new PostProfile();

    public PostProfile? UsedProfile => _ownProfile ?? SharedProfile;

    protected override void OnEnable()
    {
        _joined = Camera ?? Get<Camera>();
        _joined?.AddVolume(this);
    }

    protected override void OnDisable() => _joined?.RemoveVolume(this);
}
