using Tempolane.Engine;

namespace Gpf;

/// <summary>Lets its object live across scene changes. All that lasts here keeps itself.</summary>
public sealed class DontDestroyObject : Component
{
    protected override void OnWake() => Object.Keep();
}
