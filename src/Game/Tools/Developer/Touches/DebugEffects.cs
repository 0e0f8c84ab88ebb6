using System.Numerics;
using Tempolane.Engine;

namespace Vay;

/// <summary>A pooled mark of the touch overlay, hidden while it is not in use.</summary>
public abstract class DebugEffectBase : Component
{
    [FromScene] private Graphic _image;

    public bool IsActive { get; protected set; }

    protected Graphic Image => _image;

    protected override void OnWake() => Object.SetActive(false);
}

/// <summary>A ring that grows and fades where a finger went down.</summary>
public sealed class DebugTapEffect : DebugEffectBase
{
    [FromScene(Optional = true)] private float _duration = 0.2f;
    [FromScene(Optional = true)] private float _scaleFactor = 2;
    private float _remaining;
    private float _initialScale;

    public void Activate(float x, float y)
    {
        (IsActive, _remaining) = (true, _duration);
        Transform.Position = new Vector3(x, y, 0);
        Show(0);
        Object.SetActive(true);
    }

    public void UpdateState(float deltaTime)
    {
        if (_remaining <= 0)
        {
            return;
        }

        var left = _remaining / _duration;
        Show(1 - left * left);
        _remaining -= deltaTime;
        if (_remaining <= 0)
        {
            IsActive = false;
            Object.SetActive(false);
        }
    }

    protected override void OnWake()
    {
        base.OnWake();
        _initialScale = Transform.LocalScale.X;
    }

    private void Show(float eased)
    {
        var scale = _initialScale * float.Lerp(1, _scaleFactor, Math.Clamp(eased, 0, 1));
        (Transform.LocalScale, Image.Alpha) = (new Vector3(scale, scale, 1), 1 - eased);
    }
}

/// <summary>A marker that follows a finger for as long as the finger claims it in every frame.</summary>
public sealed class DebugHoldEffect : DebugEffectBase
{
    private bool _isClaimed;

    /// <summary>-1 while the marker is free.</summary>
    public int FingerId { get; private set; } = -1;

    public void Activate(int fingerId, float x, float y) => (FingerId, _isClaimed, Transform.Position) = (fingerId, true, new Vector3(x, y, 0));

    public void UpdateState()
    {
        if (IsActive != _isClaimed)
        {
            FingerId = _isClaimed ? FingerId : -1;
            Object.SetActive(_isClaimed);
        }

        (IsActive, _isClaimed) = (_isClaimed, false);
    }
}
