namespace Tempolane.Engine;

/// <summary>Reports a click when it is released over itself after being pressed.</summary>
public class Button : Control, IPointerClick
{
    public Button() => CountsEveryPress = false;

    [FromScene(Optional = true)]
    public ControlEvent Clicked { get; } = new();

    public virtual void OnPointerClick(PointerEvent pointer)
    {
        if (CanAct)
        {
            Clicked.Raise();
        }
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        Clicked.End();
    }
}
