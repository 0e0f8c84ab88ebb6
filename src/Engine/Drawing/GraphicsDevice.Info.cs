/*
 * Asks the OpenGL driver for its vendor, version and size limits anew on each call to Describe,
 * while the renderer's name comes from the property filled at construction.
 */
using Silk.NET.OpenGL;

namespace Tempolane.Engine;

/// <summary>What the graphics driver says about itself.</summary>
public sealed record GraphicsInfo(string Name, string? Vendor, string? Version, int LargestTexture, int LargestCubemap, int RenderTargets);

public sealed partial class GraphicsDevice
{
    public GraphicsInfo Describe() => new(
        Renderer, Gl.GetStringS(StringName.Vendor), Gl.GetStringS(StringName.Version),
        Gl.GetInteger(GetPName.MaxTextureSize), Gl.GetInteger(GetPName.MaxCubeMapTextureSize), Gl.GetInteger(GetPName.MaxDrawBuffers));
}
