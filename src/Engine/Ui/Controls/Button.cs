namespace Tempolane.Engine;

/// <summary>Reports a click when it is released over itself after being pressed.</summary>
public class Button : Control, IPointerClick
{
    [FromScene(Optional = true)]
    public ControlEvent Clicked { get; } = new();

    /// <summary>Takes both clicks of a double click, as plus and minus do. Without it they are one decision.</summary>
    [FromScene(Optional = true)]
    public bool CountsEveryPress { get; set; }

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
