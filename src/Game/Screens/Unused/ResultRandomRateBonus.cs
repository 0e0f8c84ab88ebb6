using Tempolane.Engine;

namespace Vay;

/// <summary>Marks the part of a result view that tells of a chance bonus.</summary>
public sealed class ResultRandomRateBonus : Component;
