using Tempolane.Engine;

namespace Vay.Ingame;

/// <summary>A square along a note that is tapped many times.</summary>
public sealed partial class LaneSquare : Component;
