namespace Tempolane.Engine;

/// <summary>How a surface is drawn. Comes from a .glsl file or from the engine: Unlit, Solid, Lit, Figure, Sprite, Glow, Spark, Gradient.</summary>
public sealed class Shader
{
    private static readonly Dictionary<string, Shader> BuiltIn = [];
    private readonly ShaderSource _source;
    private GraphicsDevice? _device;
    private readonly Dictionary<(bool Skinned, ulong Variant), ShaderProgram> _programs = [];
    private bool _failed;

    public Shader(string name, string text)
    {
        Name = name;
        _source = new ShaderSource(text);
    }

    public string Name { get; }

    /// <summary>The numbers of the properties, in the order in which the file declares them.</summary>
    public IEnumerable<int> Properties => _source.Uniforms.Select(uniform => uniform.Id);

    internal ShaderSource Source => _source;

    /// <summary>A shader by name, from the assets or from the engine; one that is missing is drawn as Unlit.</summary>
    public static Shader Find(string name)
    {
        if (BuiltIn.TryGetValue(name, out var shader))
        {
            return shader;
        }

        if (BuiltInShaders.Exists(name))
        {
            return BuiltIn[name] = new Shader(name, BuiltInShaders.Text(name));
        }

        return Assets.Get<Shader>(name) ?? Find("Unlit");
    }

    public bool IsTexture(int id) => Array.Exists(_source.Uniforms, uniform => uniform.Id == id && uniform.IsTexture);

    /// <summary>Null when the driver refuses the shader; the log says why, once.</summary>
    internal ShaderProgram? Program(GraphicsDevice device, bool skinned, Material? material = null)
    {
        if (_device != device)
        {
            _device = device;
            _programs.Clear();
            _failed = false;
        }

        var variant = material != null ? _source.VariantOf(material) : 0;
        if (!_programs.TryGetValue((skinned, variant), out var program) && !_failed)
        {
            try
            {
                _programs[(skinned, variant)] = program = new ShaderProgram(device, Name, _source, skinned, variant);
            }
            catch (FormatException failure)
            {
                _failed = true;
                Log.Error(failure.Message);
            }
        }

        return program;
    }
}
