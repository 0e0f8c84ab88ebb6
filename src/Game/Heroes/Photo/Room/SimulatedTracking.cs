/*
 * Moves and turns its own object as a walking person would the device. Keys are read each frame,
 * while the two handlers set in OnWake receive leftover pans and pinches. Both ways end in Walk
 * and Turn, which keep the position and the pitch within limits.
 */
using System.Numerics;
using Tempolane.Engine;

namespace Vay;

/// <summary>Stands in for carrying the device around: keys, and the gestures that no object takes, move the camera.</summary>
public sealed class SimulatedTracking : Component
{
    private const float WalkSpeed = 3;
    private const float TurnSpeed = 50;
    private const float DegreesPerPanUnit = 0.012f;
    private const float StepsPerPinch = 1;
    private static readonly Vector3 Lowest = new(-14, 0.2f, -14);
    private static readonly Vector3 Highest = new(14, 8, 14);

    [FromScene] private GestureKit _gestures;

    protected override void OnWake()
    {
        // A pan is turned into pitch and yaw: 100 units along X give a yaw of -1.2 degrees.
        _gestures.UnusedPan = pan => Turn(new Vector2(pan.Y, -pan.X) * DegreesPerPanUnit);
        _gestures.UnusedPinch = pinch => Walk(Transform.Forward * pinch * StepsPerPinch);
    }

    protected override void OnUpdate()
    {
        // Perpendicular to up, so walking by keys stays level even when the view points down. A
        // pinch follows the view direction and can change the height.
        var ahead = Vector3.Cross(Transform.Right, Vector3.UnitY);
        Walk((Transform.Right * GestureKit.Axis(Key.A, Key.D) + ahead * GestureKit.Axis(Key.S, Key.W)) * WalkSpeed * GameTime.Delta);
        Turn(new Vector2(GestureKit.Axis(Key.R, Key.F), GestureKit.Axis(Key.Q, Key.E)) * TurnSpeed * GameTime.Delta);
    }

    private void Walk(Vector3 way) => Transform.Position = Vector3.Clamp(Transform.Position + way, Lowest, Highest);

    private void Turn(Vector2 degrees)
    {
        if (degrees != default)
        {
            var angles = Transform.LocalAngles;
            // The remainder brings the pitch to between -180 and 180 before clamping: 350 becomes
            // -10, where clamping 350 itself would jump to 85. Roll is set to 0.
            Transform.LocalAngles = new Vector3(Math.Clamp(float.Ieee754Remainder(angles.X, 360) + degrees.X, -80, 85), angles.Y + degrees.Y, 0);
        }
    }
}
