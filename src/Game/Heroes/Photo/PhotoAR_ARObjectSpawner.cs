/*
 * Places the room on a tracked plane in one of two ways. With automatic spawning, the first
 * reported plane receives it at its centre. Otherwise OnUpdate casts a ray from the camera each
 * frame and moves a marker to the nearest hit, and the spawn button calls Spawn, which anchors the
 * room there, hands it to the object and menu managers and hides the planes. The _spawned flag
 * ends aiming and prevents a second placement by the button.
 */
using System.Numerics;
using R3;
using Tempolane.Engine;

namespace Vay;

/// <summary>Aims a marker at the tracked planes and places the room there on the player's command.</summary>
public sealed class PhotoAR_ARObjectSpawner : Component
{
    /// <summary>
    /// Refilled by OnUpdate and read by Spawn, so a click uses the latest aim. A missed ray leaves
    /// it empty.
    /// </summary>
    private readonly List<ARRaycastHit> _raycastHits = [];

    [FromScene] private ARPlaneManager _arPlaneManager;
    [FromScene] private ARAnchorManager _arAnchorManager;
    [FromScene] private ARRaycastManager _arRaycastManager;
    [FromScene] private Camera _camera;
    [FromScene(Optional = true)] private SceneTemplate? _prefab;
    [FromScene] private SceneTemplate _markerPrefab;
    [FromScene] private RichText _text;
    [FromScene] private Button _spawnButton;
    [FromScene] private UIButton _lifeSizeButton;
    [FromScene] private UIButton _miniatureButton;
    [FromScene] private bool _autoSpawn = true;

    private bool _spawned;
    private SceneObject? _markerObject;
    /// <summary>
    /// Set by Spawn alone, so ScaleRoot and MoveRootY do nothing before that or after automatic
    /// placement.
    /// </summary>
    private SceneObject? _root;

    /// <summary>Places the room on the first plane, without a marker. Set it before the spawner is enabled.</summary>
    public bool AutoSpawn { get => _autoSpawn; set => _autoSpawn = value; }

    public void ScaleRoot(float scale) => _root?.Transform.LocalScale = new Vector3(scale);

    public void MoveRootY(float dy)
    {
        if (_root != null)
        {
            _root.Transform.LocalPosition += Vector3.UnitY * dy;
            _text.Text = "Y : " + _root.Transform.LocalPosition.Y;
        }
    }

    protected override void OnWake()
    {
        _lifeSizeButton.SetActive(false);
        _miniatureButton.SetActive(false);
        _spawnButton.Interactable = false;
    }

    protected override void OnFirstFrame()
    {
        _lifeSizeButton.OnAcceptedClickAsObservable().Subscribe(_ => ScaleRoot(1)).AddTo(this);
        _miniatureButton.OnAcceptedClickAsObservable().Subscribe(_ => ScaleRoot(0.1f)).AddTo(this);
        _lifeSizeButton.Interactable = _miniatureButton.Interactable = false;
        // Without a room to place, the spawner switches itself off before it listens for planes.
        if (_prefab == null)
        {
            Enabled = false;
            return;
        }

        _text.Text = "TryAR_ARObjectSpawner: Tracking";
        // ARPlaneManager holds its planes back until it has a listener, so this subscription also
        // starts their reporting.
        _arPlaneManager.PlanesChanged += OnPlanesChanged;
        if (!_autoSpawn)
        {
            InitControledSpawn();
        }
    }

    protected override void OnUpdate()
    {
        // The marker exists only in the mode with the button, so its absence also keeps automatic
        // placement out of the aiming code.
        if (_spawned || _markerObject == null || _arPlaneManager.Trackables.Count == 0)
        {
            return;
        }

        var isAimed = _arRaycastManager.Raycast(_camera.Transform.Position, _camera.Transform.Forward, _raycastHits);
        _markerObject.SetActive(isAimed);
        _spawnButton.Interactable = isAimed;
        if (isAimed)
        {
            (_markerObject.Transform.Position, _markerObject.Transform.Rotation) = (_raycastHits[0].Position, _raycastHits[0].Rotation);
        }
    }

    protected override void OnDestroy()
    {
        _arPlaneManager.PlanesChanged -= OnPlanesChanged;
        // The marker was instantiated without a parent, so it is destroyed here by its own
        // reference.
        _markerObject.Alive()?.Destroy();
    }

    private void InitControledSpawn()
    {
        _markerObject = _markerPrefab.Instantiate();
        _markerObject.SetActive(false);
        _spawnButton.Clicked.AsObservable().Subscribe(_ => Spawn()).AddTo(this);
    }

    private void Spawn()
    {
        // The plane is looked up again by the id stored in the hit, since it may be gone by the
        // time of the click; then nothing is placed.
        if (_spawned || _raycastHits is not [var hit, ..] || _arPlaneManager.GetPlane(hit.PlaneId) is not { } plane)
        {
            return;
        }

        _root = Place(plane, hit.Position, hit.Rotation);
        SetupRoom(_root);
        _markerObject?.SetActive(false);
        // Hides the planes found so far. It must follow Place, which sets _spawned; before that
        // the loop would run over an empty list. The event stays subscribed, so planes found later
        // are hidden as well.
        OnPlanesChanged_ControledSpawn(_arPlaneManager.Trackables);
        _spawnButton.Object.SetActive(false);
    }

    private SceneObject Place(ARPlane plane, Vector3 position, Quaternion rotation)
    {
        (_text.Text, _spawned) = ("TryAR_ARObjectSpawner: Spawned.", true);
        // The room becomes a child of the anchor, so later scaling and vertical moves are relative
        // to the anchored spot.
        return _prefab!.Instantiate(_arAnchorManager.AttachAnchor(plane, position, rotation));
    }

    private void SetupRoom(SceneObject room)
    {
        Get<PhotoARObjectManager>()!.SetRoot(room.Get<PhotoARRootObject>()!);
        Get<PhotoARMenuManager>()!.SetAfterSpawn();
    }

    private void OnPlanesChanged(IReadOnlyList<ARPlane> added)
    {
        if (_autoSpawn)
        {
            OnPlanesChanged_AutoSpawn(added);
        }
        else
        {
            OnPlanesChanged_ControledSpawn(added);
        }
    }

    private void OnPlanesChanged_ControledSpawn(IReadOnlyList<ARPlane> added)
    {
        foreach (var plane in _spawned ? added : [])
        {
            plane.Object.SetActive(false);
        }
    }

    /// <summary>A room that is placed this way is not handed on, so it cannot be edited.</summary>
    private void OnPlanesChanged_AutoSpawn(IReadOnlyList<ARPlane> added)
    {
        if (added is [var plane, ..])
        {
            plane.Object.SetActive(false);
            Place(plane, plane.Center, Quaternion.Identity);
            // One plane is enough here. Unsubscribing and disabling the manager stops further
            // planes from placing another room.
            _arPlaneManager.PlanesChanged -= OnPlanesChanged;
            _arPlaneManager.Enabled = false;
        }
    }
}
