using Tempolane.Engine;

namespace Vay;

/// <summary>Draws the list of a drop-down in the order of its parent canvas.</summary>
public sealed class DropdownSortOrder : Component
{
    protected override void OnFirstFrame() => Get<Canvas>()?.OverrideSorting = false;
}
