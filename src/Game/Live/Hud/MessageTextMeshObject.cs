using System.Numerics;
using Tempolane.Engine;

namespace Vay.Ingame;

/// <summary>A short text that rises, fades and gives itself back.</summary>
public sealed class MessageTextMeshObject : Component
{
    private const double RiseSeconds = 0.3;
    private const double FadeSeconds = 0.1;
    private const double StopSeconds = 0.05;

    [FromScene] private RichText _messageText = null!;
    private Action? _onAnimationComplete;
    private Tween? _mainSequence;
    private Color? _ownColour;

    public void Initialize(string message, float moveY, Color colour, Action? onComplete)
    {
        _mainSequence?.Stop();
        _onAnimationComplete = onComplete;
        Object.SetActive(true);
        _messageText.Text = message;
        _ownColour ??= _messageText.Color;
        _messageText.Color = (_ownColour.Value * colour).WithAlpha(0);
        Transform.LocalPosition = Vector3.Zero;
        Transform.LocalScale = Vector3.One;
        _mainSequence = Tween.Sequence()
            .Append(Tween.Move(Transform, new Vector3(0, moveY, 0), RiseSeconds).With(Ease.OutCirc))
            .Join(Tween.Alpha(_messageText, 1, FadeSeconds))
            .Append(Tween.Alpha(_messageText, 0, FadeSeconds))
            .OnEnd(End)
            .BoundTo(this);
    }

    /// <summary>Makes room for the next message.</summary>
    public void Stop()
    {
        _mainSequence?.Stop();
        _mainSequence = Tween.Alpha(_messageText, 0, StopSeconds).OnEnd(End).BoundTo(this);
    }

    protected override void OnDisable() => _mainSequence?.Stop();

    private void End()
    {
        _mainSequence = null;
        Object.SetActive(false);
        _onAnimationComplete?.Invoke();
    }
}
