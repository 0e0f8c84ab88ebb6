/*
 * Shows one message at a time through a single scene component that the static methods reach by
 * way of _instance. Show only sets the text and an end time; OnUpdate derives the opacity from
 * that time.
 */
using Tempolane.Engine;

namespace Vay;

/// <summary>A short message that appears over everything and goes by itself.</summary>
public sealed class Toast : Component
{
    private const float ShownSeconds = 2;
    private static Toast? _instance;

    [FromScene] private AlphaGroup _group = null!;
    [FromScene] private RichText _message = null!;
    private double _end;

    public static void Show(string text)
    {
        // With no live component the text is dropped.
        if (_instance.IsAlive())
        {
            _instance._message.Text = text;
            _instance._end = GameTime.RealNow + ShownSeconds;
        }
    }

    /// <summary>Puts a text on the clipboard and says so.</summary>
    public static void Copy(string text)
    {
        GameWindow.Clipboard = text;
        Show(MasterManager.GetText("TXT_UI@General_Copied"));
    }

    protected override void OnWake()
    {
        _instance = this;
        _group.Alpha = 0;
        _group.TakesTouches = false;
    }

    protected override void OnUpdate()
    {
        var left = _end - GameTime.RealNow;
        // Fades in over a sixth of a second and out over the last quarter: 0.1 s after Show, left
        // is 1.9 and the alpha min(7.6, 0.6) = 0.6. Once the end has passed, left is negative and
        // clamps to 0.
        _group.Alpha = (float)Math.Clamp(Math.Min(left * 4, (ShownSeconds - left) * 6), 0, 1);
    }
}
