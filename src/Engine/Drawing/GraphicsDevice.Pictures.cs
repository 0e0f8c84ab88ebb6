using Silk.NET.OpenGL;

namespace Tempolane.Engine;

public sealed partial class GraphicsDevice
{
    private readonly List<RenderTarget> _free = [];
    private readonly Dictionary<RenderTarget, int> _idleSince = [];
    private readonly Material _copy = new("Copy");
    private readonly Material _lay = new("Copy") { Blend = BlendMode.Alpha };
    private Texture? _white;
    private readonly Stack<DrawPass> _idlePasses = [];
    private readonly HashSet<(int Material, bool IsSkinned)> _prepared = [];
    private DrawListPainter? _copier;
    private uint _exact;

    private uint Exact
    {
        get
        {
            if (_exact == 0)
            {
                _exact = Gl.GenSampler();
                Gl.SamplerParameter(_exact, SamplerParameterI.MinFilter, (int)TextureMinFilter.Nearest);
                Gl.SamplerParameter(_exact, SamplerParameterI.MagFilter, (int)TextureMagFilter.Nearest);
                Gl.SamplerParameter(_exact, SamplerParameterI.WrapS, (int)TextureWrapMode.ClampToEdge);
                Gl.SamplerParameter(_exact, SamplerParameterI.WrapT, (int)TextureWrapMode.ClampToEdge);
            }

            return _exact;
        }
    }

    /// <summary>Number of full-size passes that post volumes drew in the present frame.</summary>
    public int PostPasses { get; internal set; }

    internal Texture White => _white ??= Texture.FromColor("White", Color.White);

    /// <summary>What one camera needs to draw. A camera may draw another one in the middle of its own pass, as reflections do.</summary>
    internal DrawPass BeginPass() => _idlePasses.TryPop(out var pass) ? pass : new DrawPass(new DrawList(), new DrawListPainter(this));

    internal void EndPass(DrawPass pass)
    {
        pass.List.End();
        _idlePasses.Push(pass);
    }

    /// <summary>Rents a temporary render target with undefined content; give it back with <see cref="Return"/>.</summary>
    public RenderTarget Rent(int width, int height, bool depth = true, int samples = 0)
    {
        for (var i = _free.Count - 1; i >= 0; i--)
        {
            var free = _free[i];
            if (free.Width == width && free.Height == height && free.HasDepth == depth && free.Samples == samples)
            {
                _free.RemoveAt(i);
                return free;
            }
        }

        return new RenderTarget($"Temporary {width} x {height}", width, height, depth, samples);
    }

    public void Return(RenderTarget target)
    {
        _free.Add(target);
        _idleSince[target] = GameTime.Frame;
    }

    /// <summary>Draws once off screen with a material, so that the driver compiles its shader now.</summary>
    /// <param name="skinned">A mesh that follows bones and is drawn with the material.</param>
    internal void Prepare(Material material, Mesh? skinned = null)
    {
        if (!_prepared.Add((material.Number, skinned != null)))
        {
            return;
        }

        var unseen = Rent(4, 4);
        unseen.Bind(this);
        _copier ??= new DrawListPainter(this);
        _copier.SetFrame(default);
        _copier.DrawOne(skinned ?? Shapes.Quad, material, null, isSkinned: skinned != null);
        Return(unseen);
    }

    /// <summary>Draws one picture over the whole of another, through a material if given.</summary>
    /// <param name="smooth">The material reads between pixels, so they are filtered even when both pictures have one size.</param>
    public void Copy(Texture source, RenderTarget destination, Material? material = null, bool smooth = false)
    {
        _ = source.Handle(this);
        destination.Bind(this);
        // A one-to-one copy needs no filtering, which is expensive in software rendering.
        var isExact = !smooth && source.Width == destination.Width && source.Height == destination.Height;
        Gl.BindSampler(0, isExact ? Exact : 0);
        (_copier ??= new DrawListPainter(this)).DrawOne(Shapes.Quad, material ?? _copy, source);
        Gl.BindSampler(0, 0);
        destination.Finish();
    }

    /// <summary>Draws a whole-picture material over a render target, without a source.</summary>
    public void Fill(RenderTarget destination, Material material) => Copy(material.MainTexture ?? White, destination, material, smooth: true);

    /// <summary>Keeps the current picture of a render target, the screen when none is given, in another one, which takes this share of its size.</summary>
    public void Keep(RenderTarget destination, RenderTarget? source = null, float scale = 1)
    {
        source ??= Screen;
        destination.Resize((int)(source.Width * scale), (int)(source.Height * scale));
        Blit(source, destination);
        destination.Finish();
    }

    /// <summary>Composites a camera's intermediate picture onto its destination.</summary>
    internal void Lay(RenderTarget drawn, RenderTarget shown, bool covers)
    {
        if (!covers || drawn.Width != shown.Width || drawn.Height != shown.Height)
        {
            Copy(drawn, shown, covers ? _copy : _lay);
            return;
        }

        Blit(drawn, shown);
    }

    /// <summary>Copies the depth of one target to another, where OpenGL can: samples cannot be stretched.</summary>
    internal void CopyDepth(RenderTarget source, RenderTarget destination)
    {
        var isSameSize = source.Width == destination.Width && source.Height == destination.Height;
        if (source.HasDepth && destination.HasDepth && destination.Samples == 0 && (isSameSize || source.Samples == 0))
        {
            Blit(source, source.BoundFramebuffer, destination, ClearBufferMask.DepthBufferBit);
        }
    }

    internal void Blit(RenderTarget source, RenderTarget destination) => Blit(source, source.ReadableFramebuffer(), destination, ClearBufferMask.ColorBufferBit);

    private void Blit(RenderTarget source, uint from, RenderTarget destination, ClearBufferMask what)
    {
        destination.Bind(this);
        var to = destination.BoundFramebuffer;
        State.ForgetFramebuffer();
        Gl.BindFramebuffer(FramebufferTarget.ReadFramebuffer, from);
        Gl.BindFramebuffer(FramebufferTarget.DrawFramebuffer, to);
        var isStretched = source.Width != destination.Width || source.Height != destination.Height;
        var filter = isStretched && what == ClearBufferMask.ColorBufferBit ? BlitFramebufferFilter.Linear : BlitFramebufferFilter.Nearest;
        Gl.BlitFramebuffer(0, 0, source.Width, source.Height, 0, 0, destination.Width, destination.Height, what, filter);
    }

    /// <summary>Gives up render targets that nobody rented for a second.</summary>
    private void DropIdleTargets()
    {
        for (var i = _free.Count - 1; i >= 0; i--)
        {
            if (GameTime.Frame - _idleSince[_free[i]] > 60)
            {
                _idleSince.Remove(_free[i]);
                _free[i].Dispose();
                _free.RemoveAt(i);
            }
        }
    }
}
