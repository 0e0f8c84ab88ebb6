using Tempolane.Engine;

namespace Vay;

/// <summary>An aid for authoring camera work: its object follows the stage's "CameraTarget", and a marker follows the "MainCamera".</summary>
public sealed class CameraPositionUpdater : Component
{
    private const string TargetName = "CameraTarget", CameraName = "MainCamera";

    [FromScene(Optional = true)] private SceneObject? _marker_MainCamera;
    [FromScene(Optional = true)] private SceneObject? _marker_SightLine;

    /// <summary>The author moves the markers, so they do not follow.</summary>
    [FromScene(Optional = true)] private bool _isEditable;
    [FromScene(Optional = true)] private bool _isSightLineVisible;
    [FromScene(Optional = true)] private TimelinePlayer? _director;

    /// <summary>While it is active the stage is still loading, and the search waits.</summary>
    [FromScene(Optional = true)] private SceneObject? _inputGuard;

    private SceneObject? _cameraTarget, _mainCamera;
    private AnimationTrack? _track_CameraTarget, _track_MainCamera;
    private float _updateTime = 1;
    private float _time;

    public void SetUp()
    {
        (_cameraTarget, _mainCamera) = (FindObject(TargetName), FindObject(CameraName));
        _updateTime = 0.1f;
        (_track_CameraTarget, _track_MainCamera) = (FindTrack(TargetName), FindTrack(CameraName));
    }

    /// <summary>Logs what the third clip of the camera's track holds.</summary>
    public void UpdateCameraTarget()
    {
        if (_track_CameraTarget == null || _track_MainCamera?.Clips is not [_, _, AnimationTrackClip clip, ..])
        {
            return;
        }

        var tracks = clip.Animation?.Tracks ?? [];
        var movesRoot = tracks.Exists(track => track.Target.Length == 0);
        Log.Info(FormattableString.Invariant($"{clip.DisplayName} {clip.ClipIn} {clip.Start} {clip.End}"));

        // An animation moves the root like any other object: there is no separate root motion.
        Log.Info($"typeof: {clip.GetType().Name}, empty: {tracks.Count == 0}, events: {clip.Animation?.Events.Count ?? 0}, "
            + $"hasGenericRootTransform: {movesRoot}, hasMotionCurves: False, hasMotionFloatCurves: False, hasRootCurves: {movesRoot}");
    }

    protected override void OnWake() => _marker_SightLine?.SetActive(_isSightLineVisible);

    protected override void OnUpdate()
    {
        if (!_cameraTarget.IsAlive())
        {
            if (_inputGuard is not { IsActive: true })
            {
                SetUp();
            }

            return;
        }

        _time += GameTime.Delta;
        if (_time > _updateTime)
        {
            _time = 0;
            Follow(Object, _cameraTarget);
            Follow(_marker_MainCamera, _mainCamera);
        }
    }

    private static SceneObject? FindObject(string name) => Scene.All.Select(scene => scene.FindObject(name)).FirstOrDefault(found => found != null);

    private AnimationTrack? FindTrack(string name) => _director?.Asset?.Tracks.Find(track => track.Name == name) as AnimationTrack;

    private void Follow(SceneObject? marker, SceneObject? leader)
    {
        if (!_isEditable && marker != null && leader.IsAlive())
        {
            (marker.Transform.Position, marker.Transform.Rotation) = (leader.Transform.Position, leader.Transform.Rotation);
        }
    }
}
