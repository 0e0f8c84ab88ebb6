using Tempolane.Engine;

namespace Vay;

/// <summary>Shaders that a build must include although no scene names them.</summary>
[SceneData]
public sealed class ShaderReferences
{
    public List<Shader> shaders = [];
}
