namespace Tempolane.Engine;

/// <summary>Moves by itself, frame by frame, at a speed that can be set; at 0 it keeps what it shows.</summary>
public interface IPaced
{
    float Speed { get; set; }
}
