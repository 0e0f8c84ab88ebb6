using System.Globalization;
using System.Numerics;
using System.Xml.Linq;

namespace Tempolane.Engine;

/// <summary>
/// Reads a material: one element with the shader, what differs from the shader's way to draw, and values for its properties.
/// <code>&lt;Material Shader="Glow" Queue="3100" _Color="#FF7A66" _MainTex="Beam" _Intensity="1.5" /&gt;</code>
/// </summary>
internal sealed class MaterialReader : IAssetReader
{
    public Type Kind => typeof(Material);

    public IReadOnlyList<string> Endings { get; } = [".material.xml"];

    public object Read(string path) => XElement.Load(path);

    /// <summary>Each of the engine's shaders is also a plain material.</summary>
    public object? BuiltIn(string key) => BuiltInShaders.Exists(key) ? new Material(key) : null;

    public IEnumerable<(Type Type, string Key)> Needs(object read) => ((XElement)read).Attributes()
        .Select(attribute => (attribute.Name == "Shader" ? typeof(Shader) : typeof(Texture), attribute.Value));

    public object Finish(string key, object read)
    {
        var file = (XElement)read;
        var material = new Material(Shader.Find(file.Attribute("Shader")?.Value ?? "Unlit"), key);
        var uses = new AssetUses();
        SharedData.Add(material, uses);
        foreach (var attribute in file.Attributes())
        {
            var (name, text) = (attribute.Name.LocalName, attribute.Value);
            switch (name)
            {
                case "Shader": break;
                case "Queue": material.Queue = int.Parse(text, CultureInfo.InvariantCulture); break;
                case "Blend": material.Blend = EnumText.Parse<BlendMode>(text); break;
                case "Cull": material.Cull = EnumText.Parse<CullMode>(text); break;
                case "DepthTest": material.DepthTest = bool.Parse(text); break;
                case "DepthWrite": material.DepthWrite = bool.Parse(text); break;
                default: Set(material, name, text, uses); break;
            }
        }

        return material;
    }

    private static void Set(Material material, string name, string text, AssetUses uses)
    {
        var id = ShaderProperty.Id(name);
        if (material.Shader.IsTexture(id))
        {
            material.SetTexture(id, uses.Get<Texture>(text));
        }
        else if (text.StartsWith('#'))
        {
            material.SetColor(id, Color.Parse(text));
        }
        else
        {
            var value = Vector4.Zero;
            var parts = text.Split([' ', ','], StringSplitOptions.RemoveEmptyEntries);
            for (var i = 0; i < Math.Min(4, parts.Length); i++)
            {
                value[i] = float.Parse(parts[i], CultureInfo.InvariantCulture);
            }

            material.SetVector(id, value);
        }
    }
}
