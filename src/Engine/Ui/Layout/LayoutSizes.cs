namespace Tempolane.Engine;

/// <summary>The sizes that a rectangle's components ask for: the largest minimum, and the preferred size if any.</summary>
internal static class LayoutSizes
{
    public static LayoutElement? Element(RectTransform rect) => rect.Object.Get<LayoutElement>() is { IsActiveAndEnabled: true } element ? element : null;

    public static float Min(RectTransform rect, bool width)
    {
        var min = 0f;
        foreach (var component in rect.Object.Components)
        {
            if (component is ILayoutSize size && component.IsActiveAndEnabled)
            {
                min = MathF.Max(min, width ? size.MinWidth : size.MinHeight);
            }
        }

        return min;
    }

    /// <summary>The preferred size, never below the minimum. A layout element wins; without any preference the rectangle keeps its size.</summary>
    public static float Wanted(RectTransform rect, bool width)
    {
        var wanted = -1f;
        foreach (var component in rect.Object.Components)
        {
            if (component is not ILayoutSize size || !component.IsActiveAndEnabled)
            {
                continue;
            }

            var wish = width ? size.WantedWidth : size.WantedHeight;
            if (component is LayoutElement && wish >= 0)
            {
                wanted = wish;
                break;
            }

            wanted = MathF.Max(wanted, wish);
        }

        if (wanted < 0)
        {
            wanted = width ? rect.Width : rect.Height;
        }

        return MathF.Max(wanted, Min(rect, width));
    }

    public static float Stretch(RectTransform rect, bool width) =>
        Element(rect) is { } element ? MathF.Max(0, width ? element.StretchWidth : element.StretchHeight) : 0;
}
