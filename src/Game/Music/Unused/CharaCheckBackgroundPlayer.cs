using Tempolane.Engine;

namespace Vay.BeatSync;

/// <summary>Marks the stage of a scene in which models are looked at.</summary>
public sealed class CharaCheckBackgroundPlayer : Component;
