using Tempolane.Engine;

namespace Vay;

/// <summary>Reports the planes of the simulated room, one a frame, while the session runs.</summary>
public sealed class ARPlaneManager : Component
{
    private readonly List<ARPlane> _tracked = [];

    [FromScene] private ARSession _session;
    [FromScene] private List<ARPlane> _planes = [];

    /// <summary>Carries the planes that were added.</summary>
    public event Action<IReadOnlyList<ARPlane>>? PlanesChanged;

    public IReadOnlyList<ARPlane> Trackables => _tracked;

    public ARPlane? GetPlane(int id) => _tracked.Find(plane => plane.Id == id).Alive();

    protected override void OnUpdate()
    {
        // Waits for a listener, who would otherwise miss the room's only floor.
        if (_session.Enabled && PlanesChanged != null && _tracked.Count < _planes.Count)
        {
            var plane = _planes[_tracked.Count];
            _tracked.Add(plane);
            plane.Id = _tracked.Count;
            plane.Object.SetActive(true);
            PlanesChanged([plane]);
        }
    }
}
