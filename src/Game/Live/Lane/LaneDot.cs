using Tempolane.Engine;

namespace Vay.Ingame;

/// <summary>A mark on the lane.</summary>
public sealed partial class LaneDot : Component;
