using System.Numerics;
using Tempolane.Engine;

namespace Vay.Ingame;

/// <summary>A short text that rises, fades and gives itself back. It moves itself: one comes with every hit, and none may cost memory.</summary>
public sealed class MessageTextMeshObject : Component
{
    private const float RiseSeconds = 0.3f;
    private const float FadeSeconds = 0.1f;
    private const float PlateMargin = 24;

    [FromScene] private RichText _messageText;

    /// <summary>Keeps the text readable over whatever the stage shows.</summary>
    [FromScene] private Plate _plate;
    private Action? _onAnimationComplete;
    private Color? _ownColour;
    private float _moveY;
    private float _elapsed;

    /// <summary>Makes room for the longest message.</summary>
    public void Prepare()
    {
        _messageText.SetDynamic("+00000000 (×00.0)");
        _plate.Rect.Width = _messageText.PreferredWidth;
        Show(0);
    }

    /// <param name="takesOver">It follows another message at once, and must be readable as soon.</param>
    public void Initialize(ReadOnlySpan<char> message, float moveY, Color colour, Action? onComplete, bool takesOver = false)
    {
        _onAnimationComplete = onComplete;
        Object.SetActive(true);
        _messageText.SetDynamic(message);
        _ownColour ??= _messageText.Color;
        _messageText.Color = (_ownColour.Value * colour).WithAlpha(0);
        Transform.LocalPosition = Vector3.Zero;
        Transform.LocalScale = Vector3.One;
        _plate.Rect.Width = _messageText.PreferredWidth + 2 * PlateMargin;
        (_moveY, _elapsed) = (moveY, takesOver ? FadeSeconds : 0);
        Show(takesOver ? 1 : 0);
    }

    /// <summary>Makes room for the next message, at once: two of them cannot be read.</summary>
    public void Stop()
    {
        Object.SetActive(false);
        _onAnimationComplete?.Invoke();
    }

    protected override void OnUpdate()
    {
        _elapsed += GameTime.Delta;
        if (_elapsed < RiseSeconds)
        {
            Show(Math.Min(_elapsed / FadeSeconds, 1));
            var left = 1 - _elapsed / RiseSeconds;
            Transform.LocalPosition = new Vector3(0, _moveY * MathF.Sqrt(1 - left * left), 0);
        }
        else
        {
            Transform.LocalPosition = new Vector3(0, _moveY, 0);
            var left = 1 - (_elapsed - RiseSeconds) / FadeSeconds;
            Show(Math.Max(left, 0));
            if (left <= 0)
            {
                Stop();
            }
        }
    }

    private void Show(float alpha) => _messageText.Alpha = _plate.Alpha = alpha;
}
