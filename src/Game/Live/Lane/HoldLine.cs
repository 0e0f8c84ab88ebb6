using Tempolane.Engine;

namespace Vay.Ingame;

/// <summary>A line along the lane from the head of a hold note to its end.</summary>
public sealed partial class HoldLine : Component;
