/*
 * Collects OpenGL handles and Skia images under a lock until GraphicsDevice.UseGl calls Empty,
 * after any pending Skia work has been flushed. Empty's result tells it whether cached bindings
 * must be forgotten.
 */
using Silk.NET.OpenGL;
using SkiaSharp;

namespace Tempolane.Engine;

/// <summary>OpenGL objects waiting to be deleted. Owners may be disposed on any thread; deleting works only on the render thread.</summary>
internal sealed class GlTrash
{
    /// <summary>
    /// OpenGL numbers each kind separately, so a handle alone doesn't identify an object. A new
    /// kind also needs a case in Empty, or its handles are dropped undeleted.
    /// </summary>
    internal enum Kind { Texture, Buffer, VertexArray, Framebuffer, Renderbuffer, Program }

    private readonly Lock _gate = new();
    private readonly List<(Kind Kind, uint Handle)> _handles = [];
    private readonly List<SKImage> _images = [];

    public void Add(SKImage image)
    {
        lock (_gate)
        {
            _images.Add(image);
        }
    }

    public void Add(Kind kind, uint handle)
    {
        // Zero is OpenGL's name for no object, so owners may pass handles they never created.
        if (handle == 0)
        {
            return;
        }

        lock (_gate)
        {
            _handles.Add((kind, handle));
        }
    }

    /// <summary>Deletes what has gathered; false when there was nothing.</summary>
    public bool Empty(GL gl)
    {
        // Checked before locking, as this runs whenever GraphicsDevice.State is read.
        if (_handles.Count + _images.Count == 0)
        {
            return false;
        }

        lock (_gate)
        {
            foreach (var (kind, handle) in _handles)
            {
                switch (kind)
                {
                    case Kind.Texture: gl.DeleteTexture(handle); break;
                    case Kind.Buffer: gl.DeleteBuffer(handle); break;
                    case Kind.VertexArray: gl.DeleteVertexArray(handle); break;
                    case Kind.Framebuffer: gl.DeleteFramebuffer(handle); break;
                    case Kind.Renderbuffer: gl.DeleteRenderbuffer(handle); break;
                    case Kind.Program: gl.DeleteProgram(handle); break;
                }
            }

            _handles.Clear();
            _images.ForEach(static image => image.Dispose());
            _images.Clear();
        }

        return true;
    }
}
