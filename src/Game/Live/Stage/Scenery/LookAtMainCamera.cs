using Tempolane.Engine;

namespace Vay;

/// <summary>Turns the registered objects of a stage towards its camera every frame.</summary>
public sealed class LookAtMainCameraContainer : Component
{
    private readonly List<LookAtMainCamera> _listLockAt = [];

    [FromScene] private Transform _target;

    static LookAtMainCameraContainer() => Statics.OnReset(() => Instance = null);

    public static LookAtMainCameraContainer? Instance { get; private set; }

    public void Add(LookAtMainCamera item) => _listLockAt.Add(item);

    public void Remove(LookAtMainCamera item) => _listLockAt.Remove(item);

    protected override void OnWake() => Instance ??= this;

    // After the timelines, so that a cut shows no stale frame.
    protected override void OnLateUpdate()
    {
        foreach (var item in _listLockAt)
        {
            item.OnUpdate(_target);
        }
    }

    protected override void OnDestroy()
    {
        _listLockAt.Clear();
        Instance = Instance == this ? null : Instance;
    }
}

/// <summary>Points its forward axis at the camera.</summary>
public class LookAtMainCamera : Component
{
    public virtual void OnUpdate(Transform target) => Transform.LookAt(target.Position);

    protected override void OnFirstFrame() => LookAtMainCameraContainer.Instance?.Add(this);

    protected override void OnDestroy() => LookAtMainCameraContainer.Instance?.Remove(this);
}

/// <summary>Shows the camera its front, which for a plane is -Z.</summary>
public sealed class LookAtMainCameraBillboard : LookAtMainCamera
{
    public override void OnUpdate(Transform target) => Transform.Rotation = Angles.Look(Transform.Position - target.Position, target.Up);
}
