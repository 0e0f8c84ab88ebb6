/*
 * Connects a layout component to LayoutPass. Enabling, disabling, a changed rectangle or a changed
 * setting marks the rectangle, and the pass calls back through the interface into the two abstract
 * methods.
 */
namespace Tempolane.Engine;

/// <summary>Base of the layout components; keeps the rectangle's count of them up to date.</summary>
public abstract class LayoutArranger : Component, ILayoutArranger
{
    void ILayoutArranger.ArrangeWidths() => ArrangeWidths();

    void ILayoutArranger.ArrangeHeights() => ArrangeHeights();

    protected abstract void ArrangeWidths();

    protected abstract void ArrangeHeights();

    protected override void OnEnable()
    {
        Rect.Arrangers++;
        UiChanges.Attach();
        LayoutPass.Mark(Rect);
    }

    protected override void OnDisable()
    {
        // Marked while this component still counts, because Mark looks for rectangles that have an
        // arranger.
        LayoutPass.Mark(Rect);
        Rect.Arrangers--;
    }

    protected internal override void OnRectChanged() => LayoutPass.Mark(Rect);

    protected void Change<T>(ref T field, T value)
    {
        if (!EqualityComparer<T>.Default.Equals(field, value))
        {
            field = value;
            // A disabled component needs no mark, as OnEnable sets one.
            if (IsActiveAndEnabled)
            {
                LayoutPass.Mark(Rect);
            }
        }
    }
}
