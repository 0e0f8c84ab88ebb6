namespace Tempolane.Engine;

/// <summary>Draws nothing and takes touches.</summary>
public class HitArea : Graphic
{
    protected internal override void Draw(Painter painter) { }
}
