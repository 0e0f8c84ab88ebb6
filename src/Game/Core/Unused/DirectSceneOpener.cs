using Tempolane.Engine;

namespace Vay;

/// <summary>Notes on a trial scene which screen it was made for.</summary>
public sealed class DirectSceneOpener : Component
{
    [FromScene(Optional = true)] public string ReservedSceneKey = "";
}
