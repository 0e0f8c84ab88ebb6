using Tempolane.Engine;

namespace Vay;

/// <summary>Puts the canvas of its object on a named sorting layer: "Front" lies above the screen, "Back" below it.</summary>
public sealed class DropDownSoringLayer : Component
{
    private const int OrdersPerLayer = 50;

    [FromScene(Optional = true)] public string SortingLayerName = "Front";

    protected override void OnWake()
    {
        if (Get<Canvas>() is { } canvas && SortingLayerName is "Front" or "Back")
        {
            canvas.Order = canvas.Root.Order + (SortingLayerName == "Front" ? OrdersPerLayer : -OrdersPerLayer);
            canvas.OverrideSorting = true;
        }
    }
}
