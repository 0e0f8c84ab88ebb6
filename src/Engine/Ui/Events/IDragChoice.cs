using System.Numerics;

namespace Tempolane.Engine;

/// <summary>Lets a component leave a drag to the next one above: a row that scrolls sideways inside a list that scrolls up and down.</summary>
public interface IDragChoice
{
    /// <param name="way">Pixels from the press to where the drag began.</param>
    bool TakesDrag(Vector2 way);
}
