using System.Numerics;
using Tempolane.Engine;

namespace Vay.Ingame;

/// <summary>
/// Travels beside a lane that leads along +Z, so that it crosses the picture from left to right below the heroes. It never
/// turns: the marker keeps its place whatever the stage's camera does.
/// </summary>
public sealed class LaneSideView : Component
{
    private const int Samples = 9;

    /// <summary>Width by height of the narrowest picture in which the marker has its room. A narrower window sees the lane from further away.</summary>
    private const float LeastAspect = 4f / 3;
    private static readonly int Dim = ShaderProperty.Id("_Dim");

    /// <summary>Materials that fade with the distance. From the side all notes are equally far away, so they must not.</summary>
    [FromScene(Optional = true)] private List<Material> _undimmed = [];
    private List<float> _dimming = [];
    private List<(Camera Camera, Vector3 Place)> _cameras = [];

    /// <summary>Seconds of lane ahead of the marker whose middle is kept at one height of the picture.</summary>
    [FromScene(Optional = true)] private float _ahead = 1.2f;

    static LaneSideView() => Statics.OnReset(() => IsInUse = false);

    /// <summary>Left and right on the screen mean earlier and later now.</summary>
    public static bool IsInUse { get; private set; }

    /// <summary>Goes where it stands at a music second.</summary>
    public void Place(LaneGraph lane, float second)
    {
        var (start, end) = lane.Span;
        var middle = Vector3.Zero;
        for (var i = 0; i < Samples; i++)
        {
            middle += lane.GetWorldPosition(Math.Clamp(second + _ahead * (1.5f * i / (Samples - 1) - 0.5f), start, end)) / Samples;
        }

        Transform.Position = middle with { Z = lane.GetWorldPosition(Math.Clamp(second, start, end)).Z };
        foreach (var (camera, place) in _cameras)
        {
            // Raised with the distance, the lane stays at its height of the picture.
            var distance = Math.Max(1, LeastAspect / camera.Aspect);
            camera.Transform.LocalPosition = place * new Vector3(1, distance, distance);
        }
    }

    protected override void OnWake() => _cameras = Object.GetAllInChildren<Camera>(includeInactive: true).Select(camera => (camera, camera.Transform.LocalPosition)).ToList();

    protected override void OnEnable()
    {
        IsInUse = true;
        _dimming = _undimmed.ConvertAll(material => material.GetFloat(Dim));
        _undimmed.ForEach(material => material.SetFloat(Dim, 0));
    }

    protected override void OnDisable()
    {
        IsInUse = false;
        foreach (var (material, dimming) in _undimmed.Zip(_dimming))
        {
            material.SetFloat(Dim, dimming);
        }
    }

    protected override void OnLateUpdate()
    {
        if (NoteMarker.Current.Alive() is { Lane: { } lane } marker)
        {
            Place(lane, marker.Second);
        }
    }
}
