namespace Tempolane.Engine;

/// <summary>Lays out what changed, once a frame: widths from the top down, then heights. Code that cannot wait asks for <see cref="Rebuild"/>.</summary>
public static class LayoutPass
{
    private const int MostRounds = 8;
    private static readonly List<RectTransform> Dirty = [];
    private static bool _arranging;

    /// <summary>Lays out a rectangle and everything below it inside this call.</summary>
    public static void Rebuild(RectTransform rect)
    {
        if (!rect.Object.IsActive)
        {
            return;
        }

        var outer = _arranging;
        _arranging = true;
        try
        {
            Arrange(rect, widths: true);
            Arrange(rect, widths: false);
        }
        finally
        {
            _arranging = outer;
        }
    }

    internal static void Run()
    {
        for (var round = 0; round < MostRounds; round++)
        {
            for (var i = 0; i < Dirty.Count; i++)
            {
                var rect = Dirty[i];
                rect.AwaitsLayout = false;
                try
                {
                    if (rect.IsAlive())
                    {
                        Rebuild(rect);
                    }
                }
                catch (Exception failure)
                {
                    // Left in the list, a failing entry would block the layout of all later ones.
                    Log.Error($"{rect} could not be laid out", failure);
                }
            }

            Dirty.Clear();
            var resized = UiChanges.ReportSizes();

            // A larger list viewport creates new rows, which must not be drawn before their first frame.
            Loop.Current.FirstFrames();
            if (!resized && Dirty.Count == 0)
            {
                break;
            }
        }
    }

    internal static void Forget() => Dirty.Clear();

    /// <summary>A text or picture may want another size now.</summary>
    internal static void ContentChanged(Component component)
    {
        if (component.IsActiveAndEnabled)
        {
            Mark(component.Rect);
        }
    }

    internal static void SizeWasSet(RectTransform rect)
    {
        if (!_arranging && rect.Object.IsActive)
        {
            Mark(rect);
        }
    }

    internal static void ChildrenChanged(RectTransform rect)
    {
        if (!_arranging && rect.HasArranger)
        {
            Mark(rect);
        }
    }

    /// <summary>Starts from the highest rectangle whose layout can depend on this one.</summary>
    internal static void Mark(RectTransform rect)
    {
        var top = rect.HasArranger ? rect : null;
        for (var at = rect.Parent as RectTransform; at is { HasArranger: true }; at = at.Parent as RectTransform)
        {
            top = at;
        }

        if (top is { AwaitsLayout: false })
        {
            top.AwaitsLayout = true;
            Dirty.Add(top);
        }
    }

    private static void Arrange(RectTransform rect, bool widths)
    {
        if (rect.HasArranger)
        {
            var components = rect.Object.Components;

            // What sizes the rectangle itself comes before what places the children in it.
            for (var i = 0; i < components.Count; i++)
            {
                if (components[i] is ILayoutArranger arranger and not LayoutGroup && components[i].IsActiveAndEnabled)
                {
                    Call(arranger, widths);
                }
            }

            for (var i = 0; i < components.Count; i++)
            {
                if (components[i] is LayoutGroup { IsActiveAndEnabled: true } group)
                {
                    Call(group, widths);
                }
            }
        }

        for (var i = 0; i < rect.Children.Count; i++)
        {
            if (rect.Children[i] is RectTransform child && child.Object.IsActive)
            {
                Arrange(child, widths);
            }
        }
    }

    private static void Call(ILayoutArranger arranger, bool widths)
    {
        if (widths)
        {
            arranger.ArrangeWidths();
        }
        else
        {
            arranger.ArrangeHeights();
        }
    }
}
