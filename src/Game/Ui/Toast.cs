using System.Numerics;
using Tempolane.Engine;

namespace Vay;

/// <summary>A short message that appears over everything and goes by itself.</summary>
public sealed partial class Toast : Component
{
    private const float ShownSeconds = 3;
    private static Toast? _instance;

    [FromScene] private AlphaGroup _group;
    [FromScene] private RichText _message;
    [FromScene] private float _bottomGap;
    [FromScene] private float _topGap;
    private double _end;

    /// <param name="isAtTop">For a live, whose notes run along the bottom, and for a lesson, whose button to press often stands there.</param>
    public static void Show(string text, bool isAtTop = false)
    {
        if (_instance.IsAlive())
        {
            var rect = _instance.Rect;
            rect.AnchorMin = rect.AnchorMax = rect.Pivot = new Vector2(0.5f, isAtTop ? 1 : 0);
            rect.AnchoredPosition = new Vector2(0, isAtTop ? -_instance._topGap : _instance._bottomGap);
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
        _group.Alpha = (float)Math.Clamp(Math.Min(left * 4, (ShownSeconds - left) * 6), 0, 1);
    }
}
