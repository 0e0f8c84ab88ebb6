/*
 * Owns the instantiated model of one hero's place, with its camera and gaze points. LoadAsync
 * drops the previous request, waits for the new one and prepares the model; Release, also run on
 * destruction, cancels and releases the current request. The gaze points live apart from the
 * model: SetEyeTargets replaces them all, and loading or releasing a model leaves them alone.
 */
using System.Numerics;
using Tempolane.Engine;

namespace Vay;

/// <summary>The 3D side of a hero's place: the camera, the model and the points that it can look at.</summary>
public sealed class ZRNStoryModelUnit : Component
{
    private readonly List<RectTransform> _eyeTargets = [];

    [FromScene] private Camera _camera;
    [FromScene] private Transform _modelRoot;
    [FromScene] private Transform _eyeTargetsRoot;
    [FromScene(Optional = true)] private Timeline.UICharacterColorIndexController? _colorController;

    private ResourceAssetHandle<SceneObject>? _request;

    public Camera Camera => _camera;

    /// <summary>How many metres the camera sees from bottom to top where the hero stands.</summary>
    public float ViewHeight => 2 * MathF.Abs(_camera.Transform.LocalPosition.Z) * MathF.Tan(float.DegreesToRadians(_camera.FieldOfView / 2));

    /// <summary>Creates the model. Null when the asset is missing.</summary>
    public async Task<SceneObject?> LoadAsync(string assetKey, CancellationToken token)
    {
        Release();
        // The local variable keeps this call's own request, since a Release or another load during
        // the wait changes the field.
        var request = _request = ResourceManager.RequestInstantiateAsync(assetKey, _modelRoot);
        using var either = CancellationTokenSource.CreateLinkedTokenSource(token, DestroyToken);
        await Wait.Until(() => request.IsCompleted, either.Token);
        if (request.IsCanceled || request.Result is not { } model)
        {
            return null;
        }

        model.Get<CharacterControllerBase>()?.Initialize();
        if (_colorController != null)
        {
            await _colorController.LoadColorAsset();
            // LoadColorAsset takes no token, so a cancellation during it is noticed only here,
            // before the lighting is changed.
            either.Token.ThrowIfCancellationRequested();
            _colorController.ChangeCharacterLighting();
        }

        return model;
    }

    public void Release()
    {
        _request?.CancelAndRelease();
        _request = null;
    }

    public void SetEyeTargets(Vector2[] defines)
    {
        _eyeTargets.ForEach(target => target.Object.Destroy());
        _eyeTargets.Clear();
        foreach (var point in defines)
        {
            // The count before adding is also the list index, so the first point is EyeTarget0 and
            // GetEyeTarget(0) finds it.
            var target = new SceneObject($"EyeTarget{_eyeTargets.Count}", _eyeTargetsRoot, rect: true).Rect;
            target.AnchoredPosition = point;
            _eyeTargets.Add(target);
        }
    }

    /// <summary>
    /// A negative or too large index gives null, which SetLookAtTarget passes on as no target.
    /// </summary>
    public Transform? GetEyeTarget(int index) => _eyeTargets.ElementAtOrDefault(index);

    protected override void OnDestroy() => Release();
}
