namespace Tempolane.Engine;

/// <summary>Tells a layout how large it wants to be. Widths are asked before heights, so a height may depend on the width.</summary>
internal interface ILayoutSize
{
    float MinWidth { get; }

    float MinHeight { get; }

    /// <summary>Below 0 means no preference.</summary>
    float WantedWidth { get; }

    float WantedHeight { get; }
}

/// <summary>Sets sizes and places, its own or its children's.</summary>
internal interface ILayoutArranger
{
    void ArrangeWidths();

    void ArrangeHeights();
}
