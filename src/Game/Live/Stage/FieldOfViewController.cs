using Tempolane.Engine;

namespace Vay.Timeline;

/// <summary>Fits the stage camera's field of view to the screen.</summary>
public sealed partial class FieldOfViewController : Component
{
    /// <summary>The view that the stage was made for, in degrees.</summary>
    public float FovBase { get; set; } = 60;
}
