using Tempolane.Engine;

namespace Vay;

// Stub: only the members that the deck editor uses.
/// <summary>The deck editor's step of the tutorial.</summary>
public sealed class ZRNTutorialDeckEditController : Component
{
    public UIButton? FirstCardButton { get; set; }

    public Action? OnTutorialStart { get; set; }
}
