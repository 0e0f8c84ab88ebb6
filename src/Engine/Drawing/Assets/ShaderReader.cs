namespace Tempolane.Engine;

internal sealed class ShaderReader : IAssetReader
{
    public Type Kind => typeof(Shader);

    public IReadOnlyList<string> Endings { get; } = [".glsl"];

    public object Read(string path) => new Shader(Path.GetFileNameWithoutExtension(path), ShaderText.Read(path));
}
