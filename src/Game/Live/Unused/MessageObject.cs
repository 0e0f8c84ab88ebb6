/*
 * Pops a text up by growing it from nothing while it rises, then switches the object off. A call
 * during a running message starts over with the new text and place.
 */
using System.Numerics;
using Tempolane.Engine;

namespace Vay;

/// <summary>A text that pops up, rises and hides itself.</summary>
public sealed class MessageObject : Component
{
    private const float Rise = 200;

    [FromScene] private RichText _messageText;

    private float baseY;
    private Tween? _sequence;

    public void Initialize(string message, Color colour, float positionX, float positionY)
    {
        Object.SetActive(true);
        (_messageText.Text, _messageText.Color, baseY) = (message, colour, positionY);
        // A sequence left running would keep writing the position, and its end would hide the new
        // text.
        _sequence?.Stop();
        Tween.StopAll(Transform);
        (Transform.LocalPosition, Transform.LocalScale) = (new Vector3(positionX, baseY, 0), Vector3.Zero);
        // Both tweens start together, and the rise of 0.5 outlasts the scaling of 0.2, so hiding
        // waits for the rise.
        _sequence = Tween.Sequence()
            .Append(Tween.Scale(Transform, Vector3.One, 0.2).With(Ease.OutBounce))
            .Join(Tween.Float(baseY, baseY + Rise, 0.5, y => Transform.LocalPosition = new Vector3(positionX, y, 0)).With(Ease.OutCirc))
            .OnEnd(() => Object.SetActive(false)).BoundTo(this);
    }

    public void Initialize_Fever(string message, Color colour, float positionX, float positionY) => Initialize(message, colour, positionX, positionY);
}
