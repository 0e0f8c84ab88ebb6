using Tempolane.Engine;

namespace Vay.Timeline;

/// <summary>Fits the stage camera's field of view to the screen.</summary>
public sealed partial class FieldOfViewController : Component;
