/*
 * Caches bindings and render settings, and calls OpenGL only when a requested value differs from
 * the cached one. GraphicsDevice calls Release before Skia gets the context and Forget when it
 * comes back, because Skia changes settings unseen by this cache. Code that changes a cached
 * setting directly must invalidate it here, or later calls will be skipped wrongly.
 */
using Silk.NET.OpenGL;

namespace Tempolane.Engine;

/// <summary>Remembers what OpenGL is set to, so that only changes reach the driver.</summary>
internal sealed class GlState(GL gl)
{
    public const int TextureUnits = 8;

    /// <summary>A texture unit that no shader reads, so that uploads don't disturb bound textures.</summary>
    public const int UploadUnit = TextureUnits;

    /// <summary>
    /// Indexed by unit, 0 to 8; the last slot belongs to UploadUnit.
    /// </summary>
    private readonly uint[] _textures = new uint[TextureUnits + 1];
    /// <summary>
    /// uint.MaxValue marks a binding as unknown, since 0 is a valid request that unbinds.
    /// </summary>
    private uint _program, _vertexArray;
    /// <summary>
    /// Here -1 means unknown, because 0 is the default framebuffer.
    /// </summary>
    private int _framebuffer = -1;
    private int _activeUnit = -1;
    /// <summary>
    /// While false, Set sends blend, cull and depth settings whatever the fields below hold.
    /// </summary>
    private bool _known;
    private BlendMode _blend;
    private CullMode _cull;
    private bool _depthTest, _depthWrite;
    private (int X, int Y, int Width, int Height) _viewport;

    /// <summary>Invalidates the cached state after other code has used the context.</summary>
    public void Forget()
    {
        _known = false;
        _activeUnit = -1;
        _viewport = default;
        ForgetBindings();
        // The settings from here on are not cached, so they are sent each time.
        gl.Disable(EnableCap.ScissorTest);
        gl.Disable(EnableCap.StencilTest);
        gl.Disable(EnableCap.FramebufferSrgb);
        gl.ColorMask(true, true, true, true);
        gl.BlendEquation(BlendEquationModeEXT.FuncAdd);
        gl.FrontFace(FrontFaceDirection.CW);
        gl.DepthFunc(DepthFunction.Lequal);
        gl.PixelStore(PixelStoreParameter.UnpackAlignment, 4);
        gl.PixelStore(PixelStoreParameter.UnpackRowLength, 0);
        // With a buffer bound here, OpenGL would read the pointers of texture uploads as offsets
        // into it.
        gl.BindBuffer(BufferTargetARB.PixelUnpackBuffer, 0);
        gl.BindBuffer(BufferTargetARB.PixelPackBuffer, 0);
        for (uint unit = 0; unit < TextureUnits; unit++)
        {
            // A bound sampler object would override the texture's own filtering and wrapping.
            gl.BindSampler(unit, 0);
        }
    }

    /// <summary>Leaves nothing behind that Skia would not expect.</summary>
    public void Release()
    {
        gl.BindVertexArray(0);
        gl.UseProgram(0);
        gl.Disable(EnableCap.DepthTest);
        gl.Disable(EnableCap.CullFace);
        // The mask also governs clearing, so leaving it off would keep depth from being cleared.
        gl.DepthMask(true);
        _known = false;
        _program = _vertexArray = uint.MaxValue;
    }

    public void BindFramebuffer(uint handle)
    {
        if (_framebuffer != (int)handle)
        {
            _framebuffer = (int)handle;
            gl.BindFramebuffer(FramebufferTarget.Framebuffer, handle);
        }
    }

    /// <summary>A mirrored view turns every triangle round.</summary>
    public void FlipFront(bool flip) => gl.FrontFace(flip ? FrontFaceDirection.Ccw : FrontFaceDirection.CW);

    public void ForgetFramebuffer() => _framebuffer = -1;

    /// <summary>Objects were deleted: a new one may get the number of one that still seems to be bound.</summary>
    public void ForgetBindings()
    {
        _framebuffer = -1;
        _program = _vertexArray = uint.MaxValue;
        // The active unit stays cached, since deleting objects doesn't change it.
        Array.Fill(_textures, uint.MaxValue);
    }

    public void Viewport(int x, int y, int width, int height)
    {
        if (_viewport != (x, y, width, height))
        {
            _viewport = (x, y, width, height);
            gl.Viewport(x, y, (uint)width, (uint)height);
        }
    }

    public void UseProgram(uint handle)
    {
        if (_program != handle)
        {
            _program = handle;
            gl.UseProgram(handle);
        }
    }

    public void BindVertexArray(uint handle)
    {
        if (_vertexArray != handle)
        {
            _vertexArray = handle;
            gl.BindVertexArray(handle);
        }
    }

    /// <summary>
    /// The active unit is switched only when the binding changes, so it need not be the given unit
    /// afterwards.
    /// </summary>
    public void BindTexture(int unit, uint handle)
    {
        if (_textures[unit] == handle)
        {
            return;
        }

        if (_activeUnit != unit)
        {
            _activeUnit = unit;
            gl.ActiveTexture(TextureUnit.Texture0 + unit);
        }

        _textures[unit] = handle;
        gl.BindTexture(TextureTarget.Texture2D, handle);
    }

    public void Set(BlendMode blend, CullMode cull, bool depthTest, bool depthWrite)
    {
        if (!_known || _blend != blend)
        {
            SetBlend(blend);
        }

        if (!_known || _cull != cull)
        {
            Switch(EnableCap.CullFace, cull != CullMode.None);
            // Without culling the face doesn't matter; it is sent when culling is next switched
            // on.
            if (cull != CullMode.None)
            {
                gl.CullFace(cull == CullMode.Front ? TriangleFace.Front : TriangleFace.Back);
            }
        }

        if (!_known || _depthTest != depthTest)
        {
            Switch(EnableCap.DepthTest, depthTest);
        }

        if (!_known || _depthWrite != depthWrite)
        {
            gl.DepthMask(depthWrite);
        }

        (_known, _blend, _cull, _depthTest, _depthWrite) = (true, blend, cull, depthTest, depthWrite);
    }

    /// <summary>
    /// Opaque only switches blending off. The other modes send their factors on each change, so
    /// nothing depends on the mode before.
    /// </summary>
    private void SetBlend(BlendMode blend)
    {
        Switch(EnableCap.Blend, blend != BlendMode.Opaque);
        switch (blend)
        {
            // Colours are premultiplied everywhere, so pictures of pictures keep clean edges.
            case BlendMode.Alpha:
                // Source 0.5 with alpha 0.5 over 0.2 gives 0.5 + 0.2 × 0.5 = 0.6.
                gl.BlendFunc(BlendingFactor.One, BlendingFactor.OneMinusSrcAlpha);
                break;
            case BlendMode.Additive:
                // Colours add up, while the target keeps its alpha.
                gl.BlendFuncSeparate(BlendingFactor.One, BlendingFactor.One, BlendingFactor.Zero, BlendingFactor.One);
                break;
            case BlendMode.Multiply:
                // Source 0.25 with alpha 0.5 over 0.8 gives 0.25 × 0.8 + 0.8 × 0.5 = 0.6; a fully
                // transparent source changes nothing. The target keeps its alpha.
                gl.BlendFuncSeparate(BlendingFactor.DstColor, BlendingFactor.OneMinusSrcAlpha, BlendingFactor.Zero, BlendingFactor.One);
                break;
        }
    }

    private void Switch(EnableCap what, bool on)
    {
        if (on)
        {
            gl.Enable(what);
        }
        else
        {
            gl.Disable(what);
        }
    }
}
