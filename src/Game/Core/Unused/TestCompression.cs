using Tempolane.Engine;

namespace Vay;

/// <summary>Marks an object in test scenes and does nothing.</summary>
public sealed class TestCompression : Component;
