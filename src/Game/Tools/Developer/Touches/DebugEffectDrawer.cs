/*
 * Keeps two fixed pools of marks and drives them from the current touches while the overlay is
 * active. In each update, touches that are still down claim markers, and then the markers settle,
 * which hides those without a claim; after that, new presses take free rings and the rings
 * advance. The pools are filled in the first frame, after which the overlay switches itself off
 * until its object is activated from outside.
 */
using Tempolane.Engine;

namespace Vay;

/// <summary>Marks where and when input was registered: a ring for each press, and a marker under each finger.</summary>
public sealed class DebugEffectDrawer : Component
{
    /// <summary>
    /// Size of each pool; a press that finds no free ring is not shown.
    /// </summary>
    public static readonly int PoolNum = 20;
    private static DebugEffectDrawer? _instance;

    [FromScene] private DebugTapEffect _tapEffectTemplate;
    [FromScene] private DebugHoldEffect _holdEffectTemplate;
    private readonly List<DebugTapEffect> _tapEffects = [];
    private readonly List<DebugHoldEffect> _holdEffects = [];

    static DebugEffectDrawer() => Statics.OnReset(() => _instance = null);

    public static DebugEffectDrawer? Instance => _instance.Alive();

    public void UpdateHoldEffects()
    {
        for (var i = 0; i < Input.Touches.Count; i++)
        {
            // An ended or cancelled touch makes no claim, so its marker is hidden in the same
            // update.
            if (Input.Touches[i] is { Phase: not (TouchPhase.Ended or TouchPhase.Cancelled) } touch)
            {
                (FindMarker(touch.Finger) ?? _holdEffects.Find(static marker => !marker.IsActive))?.Activate(touch.Finger, touch.Position.X, touch.Position.Y);
            }
        }

        // Has to follow the claims: it compares them with the shown state and then clears them for
        // the next frame.
        _holdEffects.ForEach(static marker => marker.UpdateState());
    }

    public void UpdateTapEffects()
    {
        for (var i = 0; i < Input.Touches.Count; i++)
        {
            if (Input.Touches[i] is { Phase: TouchPhase.Began } touch)
            {
                // Activate marks the ring as in use at once, so two presses in one frame take two
                // rings.
                _tapEffects.Find(static ring => !ring.IsActive)?.Activate(touch.Position.X, touch.Position.Y);
            }
        }

        _tapEffects.ForEach(static ring => ring.UpdateState(GameTime.RealDelta));
    }

    protected override void OnWake() => _instance = this;

    protected override void OnFirstFrame()
    {
        for (var i = 0; i < PoolNum; i++)
        {
            _tapEffects.Add(_tapEffectTemplate.Copy(Transform));
            _holdEffects.Add(_holdEffectTemplate.Copy(Transform));
        }

        Object.SetActive(false);
    }

    protected override void OnUpdate()
    {
        UpdateHoldEffects();
        UpdateTapEffects();
    }

    private DebugHoldEffect? FindMarker(int finger)
    {
        foreach (var marker in _holdEffects)
        {
            // Free markers carry -1 and so do not match a finger id of zero or more.
            if (marker.FingerId == finger)
            {
                return marker;
            }
        }

        return null;
    }
}
