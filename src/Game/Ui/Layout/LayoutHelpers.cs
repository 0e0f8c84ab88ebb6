using System.Collections;
using Tempolane.Engine;

namespace Vay;

/// <summary>Has the layout groups below arranged again a few frames after they were shown, and says when that is done.</summary>
public sealed class LayoutGroupRefresher : Component
{
    public bool IsDone { get; private set; }

    protected override void OnEnable() => StartRoutine(Refresh());

    protected override void OnDisable() => IsDone = false;

    private IEnumerator Refresh()
    {
        var groups = Object.GetAllInChildren<LayoutGroup>();
        yield return null;
        groups.ForEach(static group => group.Enabled = false);
        yield return null;
        groups.ForEach(static group => group.Enabled = true);
        yield return null;
        yield return null;
        IsDone = true;
    }
}

/// <summary>Keeps its object where another one is.</summary>
public sealed partial class PositionTracer : Component
{
    [FromScene(Optional = true)] private Transform? _target;

    public Transform? TargetTransform { get => _target; set => _target = value; }

    protected override void OnLateUpdate()
    {
        if (_target.IsAlive())
        {
            Transform.Position = _target.Position;
        }
    }
}

/// <summary>Gives a canvas the scale that all screens of the game have.</summary>
public sealed class CanvasInitializer : Component
{
    protected override void OnEnable()
    {
        if (Get<Canvas>() is { } canvas)
        {
            canvas.ScaleRule = ScaleRule.Expand;
            canvas.Reference = new System.Numerics.Vector2(1920, 1080);
        }
    }
}
