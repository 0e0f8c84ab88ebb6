using System.Numerics;
using Tempolane.Engine;

namespace Vay.Ingame;

/// <summary>A short text that rises, fades and gives itself back. It moves itself: one comes with every hit, and none may cost memory.</summary>
public sealed class MessageTextMeshObject : Component
{
    private const float RiseSeconds = 0.3f;
    private const float FadeSeconds = 0.1f;
    private const float StopSeconds = 0.05f;

    [FromScene] private RichText _messageText = null!;
    private Action? _onAnimationComplete;
    private Color? _ownColour;
    private float _moveY;
    private float _elapsed;

    /// <summary>How much was to be seen when it was stopped; negative while it runs.</summary>
    private float _stoppedAt;

    public void Initialize(ReadOnlySpan<char> message, float moveY, Color colour, Action? onComplete)
    {
        _onAnimationComplete = onComplete;
        Object.SetActive(true);
        _messageText.SetDynamic(message);
        _ownColour ??= _messageText.Color;
        _messageText.Color = (_ownColour.Value * colour).WithAlpha(0);
        Transform.LocalPosition = Vector3.Zero;
        Transform.LocalScale = Vector3.One;
        (_moveY, _elapsed, _stoppedAt) = (moveY, 0, -1);
    }

    /// <summary>Makes room for the next message.</summary>
    public void Stop() => (_elapsed, _stoppedAt) = (0, _messageText.Alpha);

    protected override void OnUpdate()
    {
        _elapsed += GameTime.Delta;
        if (_stoppedAt >= 0)
        {
            Fade(_stoppedAt, _elapsed / StopSeconds);
        }
        else if (_elapsed < RiseSeconds)
        {
            _messageText.Alpha = Math.Min(_elapsed / FadeSeconds, 1);
            var left = 1 - _elapsed / RiseSeconds;
            Transform.LocalPosition = new Vector3(0, _moveY * MathF.Sqrt(1 - left * left), 0);
        }
        else
        {
            Transform.LocalPosition = new Vector3(0, _moveY, 0);
            Fade(1, (_elapsed - RiseSeconds) / FadeSeconds);
        }
    }

    private void Fade(float from, float progress)
    {
        _messageText.Alpha = from * Math.Max(1 - progress, 0);
        if (progress >= 1)
        {
            Object.SetActive(false);
            _onAnimationComplete?.Invoke();
        }
    }
}
