/*
 * Compiles and links one variant of a shader and hands it the values of materials. The constructor
 * does all that is needed once: it links, ties the uniform blocks to their bindings and gives each
 * texture a fixed unit. Use then runs for a material, makes the program current, binds the
 * textures and sends the other values through Set only when they may have changed. Mistakes in the
 * shader text surface as a FormatException, which Shader.Program catches and logs.
 */
using Silk.NET.OpenGL;

namespace Tempolane.Engine;

/// <summary>A shader as the graphics driver holds it.</summary>
internal sealed class ShaderProgram
{
    private readonly GraphicsDevice _device;
    /// <summary>
    /// Location is -1 where the linked program has no such uniform, Unit is -1 for what is not a
    /// texture.
    /// </summary>
    private readonly (ShaderUniform Uniform, int Location, int Unit)[] _uniforms;
    /// <summary>
    /// The material and version whose values the program holds. OpenGL keeps uniforms per program,
    /// so they outlast a switch to another program.
    /// </summary>
    private Material? _lastMaterial;
    private int _lastVersion;
    private bool _hasDrawn;

    public ShaderProgram(GraphicsDevice device, string name, ShaderSource source, bool skinned, ulong variant)
    {
        _device = device;
        ProcessMemory.KeepShadersApart(isMakingShader: true);
        var gl = device.Gl;
        // GLSL wants the version before everything else, and SKINNED must be defined before the
        // common text can test for it.
        var common = "#version 330 core\n" + (skinned ? "#define SKINNED\n" : "") + BuiltInShaders.Text("Common");
        var vertex = Compile(gl, name, ShaderType.VertexShader, common + BuiltInShaders.Text("Vertex") + "\n#line 1\n" + source.Specialize(source.Vertex, variant));
        var fragment = Compile(gl, name, ShaderType.FragmentShader, common + BuiltInShaders.Text("Fragment") + "\n#line 1\n" + source.Specialize(source.Fragment, variant));
        Handle = gl.CreateProgram();
        gl.AttachShader(Handle, vertex);
        gl.AttachShader(Handle, fragment);
        gl.LinkProgram(Handle);
        var linked = gl.GetProgram(Handle, ProgramPropertyARB.LinkStatus) != 0;
        // The log has to be read here, because the program is deleted before the exception is
        // thrown.
        var message = linked ? "" : gl.GetProgramInfoLog(Handle);

        // The driver keeps the compiled form of a shader for as long as it is attached.
        gl.DetachShader(Handle, vertex);
        gl.DetachShader(Handle, fragment);
        gl.DeleteShader(vertex);
        gl.DeleteShader(fragment);
        if (!linked)
        {
            gl.DeleteProgram(Handle);
            throw new FormatException($"The shader {name} cannot be linked: {message}");
        }

        // Unit 0 stays reserved for the main texture even if the shader has none. The others count
        // from 1, so TextureUnits - 1 textures still end at the last unit.
        if (source.Uniforms.Count(uniform => uniform.IsTexture) > GlState.TextureUnits - 1)
        {
            throw new FormatException($"The shader {name} uses more than {GlState.TextureUnits - 1} textures");
        }

        BindBlock(gl, "Frame", FrameBlock.Binding);
        BindBlock(gl, "Bones", BonePalette.Binding);
        _uniforms = new (ShaderUniform, int, int)[source.Uniforms.Length];
        // Uniform1 writes to the current program, so this one must be current before the units are
        // set below.
        device.State.UseProgram(Handle);
        // The main texture is always the first, so that copies can say how it is read.
        var next = 1;
        for (var i = 0; i < _uniforms.Length; i++)
        {
            var uniform = source.Uniforms[i];
            // Negative when the driver dropped an unused uniform, or when Specialize turned a
            // variant property into a constant.
            var location = gl.GetUniformLocation(Handle, ShaderProperty.Name(uniform.Id));
            // A shader with _Color, _MainTex and two more textures gets the units -1, 0, 1 and 2.
            var unit = !uniform.IsTexture ? -1 : uniform.Id == ShaderProperty.MainTex ? 0 : next++;
            _uniforms[i] = (uniform, location, unit);
            if (uniform.IsTexture && location >= 0)
            {
                // The program remembers the unit of a sampler, so Use only has to bind textures to
                // units.
                gl.Uniform1(location, unit);
            }
        }
    }

    public uint Handle { get; }

    /// <summary>Makes the program current with a material's values. <paramref name="picture"/> takes the place of the main texture.</summary>
    public void Use(Material material, Texture? picture)
    {
        // A driver makes the greater part of a program when it first draws with it.
        ProcessMemory.KeepShadersApart(isMakingShader: !_hasDrawn);
        _hasDrawn = true;
        var state = _device.State;
        state.UseProgram(Handle);
        // A change to a material gets through only if its Version differs from the one sent last.
        // Textures are left out of this test.
        var unchanged = _lastMaterial == material && _lastVersion == material.Version;
        foreach (var (uniform, location, unit) in _uniforms)
        {
            if (location < 0)
            {
                continue;
            }

            if (uniform.IsTexture)
            {
                // Other shaders use the same units, so textures are bound each time; the state skips what is bound already.
                var texture = uniform.Id == ShaderProperty.MainTex && picture != null ? picture : material.TextureOf(uniform.Id);
                if (texture == null || texture.IsDisposed)
                {
                    // White stands in for a texture that is not set or already disposed, so the
                    // unit does not keep another material's picture.
                    texture = _device.White;
                }

                state.BindTexture(unit, texture.Handle(_device));
            }
            else if (!unchanged)
            {
                Set(uniform, location, material);
            }
        }

        (_lastMaterial, _lastVersion) = (material, material.Version);
    }

    /// <summary>
    /// Sends one value that is not a texture. The program must be current, which Use sees to.
    /// </summary>
    private unsafe void Set(in ShaderUniform uniform, int location, Material material)
    {
        var gl = _device.Gl;
        if (uniform is { Length: > 1, Type: "vec4" } && material.GetVectorArray(uniform.Id) is { } vectors)
        {
            fixed (void* at = vectors)
            {
                // The shorter side decides: with 8 places in the shader and 3 vectors in the
                // material, 3 are sent and nothing is read past the array.
                gl.Uniform4(location, (uint)Math.Min(uniform.Length, vectors.Length), (float*)at);
            }

            return;
        }

        if (uniform.Length > 1)
        {
            var values = material.ArrayOf(uniform.Id);
            if (values != null)
            {
                fixed (float* at = values)
                {
                    gl.Uniform1(location, (uint)Math.Min(uniform.Length, values.Length), at);
                }
            }

            // An array never falls through to the single value below; if the material has none,
            // nothing is sent.
            return;
        }

        // The shader's declared default serves where the material sets nothing.
        var value = material.ValueOf(uniform.Id, uniform.Default);
        switch (uniform.Type)
        {
            case "float": gl.Uniform1(location, value.X); break;
            case "int" or "bool": gl.Uniform1(location, (int)value.X); break;
            case "vec2": gl.Uniform2(location, value.X, value.Y); break;
            case "vec3": gl.Uniform3(location, value.X, value.Y, value.Z); break;
            case "vec4": gl.Uniform4(location, value.X, value.Y, value.Z, value.W); break;
        }
    }

    private void BindBlock(GL gl, string name, uint binding)
    {
        // OpenGL answers with the greatest uint when the program has no such block, for example
        // when a shader makes no use of bones.
        var index = gl.GetUniformBlockIndex(Handle, name);
        if (index != uint.MaxValue)
        {
            gl.UniformBlockBinding(Handle, index, binding);
        }
    }

    /// <summary>
    /// Returns a shader object that the caller must delete. On a mistake it reads the log, deletes
    /// the object itself and throws.
    /// </summary>
    private static uint Compile(GL gl, string name, ShaderType type, string text)
    {
        var handle = gl.CreateShader(type);
        gl.ShaderSource(handle, text);
        gl.CompileShader(handle);
        if (gl.GetShader(handle, ShaderParameterName.CompileStatus) != 0)
        {
            return handle;
        }

        var message = gl.GetShaderInfoLog(handle);
        gl.DeleteShader(handle);
        throw new FormatException($"The {(type == ShaderType.VertexShader ? "vertex" : "fragment")} part of the shader {name} has a mistake: {message}");
    }
}
