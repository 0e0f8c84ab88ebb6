using System.Globalization;
using System.Numerics;
using System.Text.RegularExpressions;

namespace Tempolane.Engine;

/// <summary>A property that a shader declares, with the value it has when a material does not set it.</summary>
internal readonly record struct ShaderUniform(int Id, string Type, int Length, Vector4 Default)
{
    public bool IsTexture => Type == "sampler2D";
}

/// <summary>
/// The text of a shader file. It holds the fragment part; a vertex part may stand before it, between "#pragma vertex" and "#pragma fragment".
/// Further pragmas: "blend alpha|additive|multiply", "cull none|front", "depth test|off", "queue N", "screen" for whole pictures.
/// "variant A B" compiles the int properties A and B in as constants, 0 to 15: each combination of values gets a program without the branches it never takes.
/// </summary>
internal sealed partial class ShaderSource
{
    private const string DefaultVertex = "void main() { PlaceVertex(); }\n";
    private const string ScreenVertex = """
        void main()
        {
            v_Uv = a_Uv;
            v_Color = vec4(1.0);
            gl_Position = vec4(a_Position.xy * 2.0, 0.0, 1.0);
        }

        """;

    public ShaderSource(string text)
    {
        var vertex = "";
        var fragment = "";
        var inVertex = false;
        var isScreen = false;
        foreach (var line in text.ReplaceLineEndings("\n").Split('\n'))
        {
            var words = line.Split(' ', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries);
            if (words is not ["#pragma", ..])
            {
                // The line break also stands for lines of the other part, so that messages of the driver name the right line.
                vertex += inVertex ? line + "\n" : "\n";
                fragment += inVertex ? "\n" : line + "\n";
                continue;
            }

            vertex += "\n";
            fragment += "\n";
            switch (words.AsSpan(1))
            {
                case ["vertex"]: inVertex = true; break;
                case ["fragment"]: inVertex = false; break;
                case ["screen"]: isScreen = true; (DepthTest, DepthWrite, Cull) = (false, false, CullMode.None); break;
                case ["blend", var mode]: Blend = EnumText.Parse<BlendMode>(mode, ignoreCase: true); DepthWrite = false; break;
                case ["cull", var mode]: Cull = EnumText.Parse<CullMode>(mode, ignoreCase: true); break;
                case ["depth", "write"]: DepthWrite = true; break;
                case ["depth", "test"]: DepthWrite = false; break;
                case ["depth", "off"]: (DepthTest, DepthWrite) = (false, false); break;
                case ["variant", .. var names]: Variants = [.. Variants, .. names.ToArray().Select(ShaderProperty.Id)]; break;
                case ["queue", var number]: Queue = int.Parse(number, CultureInfo.InvariantCulture); break;
                default: throw new FormatException($"A shader cannot say \"{line.Trim()}\"");
            }
        }

        var vertexUniforms = Uniform().Matches(vertex);
        Vertex = string.IsNullOrWhiteSpace(vertex) ? isScreen ? ScreenVertex : DefaultVertex : vertex;
        Fragment = fragment;
        Queue = Queue > 0 ? Queue : Blend == BlendMode.Opaque ? 2000 : 3000;
        Uniforms = vertexUniforms.Concat(Uniform().Matches(fragment)).Select(Read).DistinctBy(uniform => uniform.Id).ToArray();
    }

    public string Vertex { get; }

    public string Fragment { get; }

    public ShaderUniform[] Uniforms { get; }

    public BlendMode Blend { get; }

    public CullMode Cull { get; }

    public bool DepthTest { get; } = true;

    public bool DepthWrite { get; } = true;

    public int Queue { get; }

    /// <summary>At most sixteen.</summary>
    public int[] Variants { get; } = [];

    /// <summary>The values of a material's variant properties, four bits each.</summary>
    public ulong VariantOf(Material material)
    {
        var variant = 0UL;
        for (var i = 0; i < Variants.Length; i++)
        {
            variant |= (ulong)Math.Clamp(material.GetInt(Variants[i]), 0, 15) << (4 * i);
        }

        return variant;
    }

    /// <summary>A part of the shader with its variant properties turned into constants.</summary>
    public string Specialize(string part, ulong variant) => Variants.Length == 0 ? part : Uniform().Replace(part, match =>
    {
        var name = match.Groups["name"].Value;
        var index = Array.IndexOf(Variants, ShaderProperty.Id(name));
        var lineBreaks = match.Value[..match.Value.IndexOf("uniform", StringComparison.Ordinal)];
        return index < 0 ? match.Value : $"{lineBreaks}const int {name} = {variant >> (4 * index) & 15};";
    });

    private static ShaderUniform Read(Match match)
    {
        var value = Vector4.Zero;
        var part = 0;
        var initial = match.Groups["value"].Value;
        // "vec4(0.5)" holds no number before the bracket that would count.
        foreach (Match number in Number().Matches(initial[(initial.IndexOf('(') + 1)..]))
        {
            if (part < 4)
            {
                value[part++] = float.Parse(number.Value, CultureInfo.InvariantCulture);
            }
        }

        if (part == 1)
        {
            value = new Vector4(value.X);
        }

        var length = match.Groups["length"].Success ? int.Parse(match.Groups["length"].Value, CultureInfo.InvariantCulture) : 1;
        return new ShaderUniform(ShaderProperty.Id(match.Groups["name"].Value), match.Groups["type"].Value, length, value);
    }

    [GeneratedRegex(@"^\s*uniform\s+(?<type>\w+)\s+(?<name>\w+)\s*(\[(?<length>\d+)\])?\s*(=\s*(?<value>[^;]+))?;", RegexOptions.Multiline)]
    private static partial Regex Uniform();

    [GeneratedRegex(@"-?\d+(\.\d*)?|-?\.\d+")]
    private static partial Regex Number();
}
