using Tempolane.Engine;

namespace Vay;

/// <summary>Draws nothing and still catches touches.</summary>
public sealed class NonRenderGraphic : Graphic
{
    protected override void Draw(Painter painter) { }
}
