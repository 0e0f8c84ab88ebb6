using Tempolane.Engine;

namespace Vay;

/// <summary>A small panel that a button opens and closes. The back key closes it too, and so does a press anywhere else.</summary>
public sealed partial class PopUpBubble : Component, PlatformEvent.IBackKeyHandler
{
    /// <summary>The button that switches it on and off.</summary>
    [FromScene] private RectTransform _opener;

    public void OnPressBackKey() => Object.SetActive(false);

    protected override void OnEnable() => PlatformEvent.PushBackKeyHandler(this);

    protected override void OnDisable() => PlatformEvent.RemoveBackKeyHandler(this);

    protected override void OnUpdate()
    {
        foreach (var touch in Input.Touches)
        {
            if (touch.Phase == TouchPhase.Began && !IsOver(touch, Rect) && !IsOver(touch, _opener))
            {
                Object.SetActive(false);
                return;
            }
        }
    }

    private static bool IsOver(Touch touch, RectTransform rect) => rect.Area.Contains(new PointerEvent { Position = touch.Position }.In(rect));
}
