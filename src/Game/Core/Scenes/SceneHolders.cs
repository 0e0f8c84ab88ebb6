using Tempolane.Engine;

namespace Vay;

/// <summary>Shaders that a build must include although no scene names them.</summary>
[SceneData]
public sealed class ShaderReferences
{
    public List<Shader> shaders = [];
}

/// <summary>Notes on a trial scene which screen it was made for.</summary>
public sealed class DirectSceneOpener : Component
{
    [FromScene(Optional = true)] public string ReservedSceneKey = "";
}
