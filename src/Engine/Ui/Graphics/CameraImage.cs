namespace Tempolane.Engine;

/// <summary>Shows what a camera sees, in a picture as large as the rectangle. The camera draws only while this is switched on.</summary>
public sealed class CameraImage : RawImage
{
    private RenderTarget? _target;

    [FromScene] public Camera Camera { get; set; }

    /// <summary>Samples per pixel where a graphics card draws.</summary>
    [FromScene(Optional = true)] public int Samples { get; set; } = 4;

    /// <summary>Pixels drawn for each one shown, where a software renderer smooths no edges.</summary>
    [FromScene(Optional = true)] public float Oversampling { get; set; } = 1;

    protected override void OnEnable()
    {
        base.OnEnable();
        Fit();
        Camera.Enabled = true;
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        if (Camera.IsAlive())
        {
            Camera.Enabled = false;
        }
    }

    protected internal override void OnLateUpdate() => Fit();

    protected override void OnDestroy()
    {
        if (Camera.IsAlive() && Camera.Target == _target)
        {
            Camera.Target = null;
        }

        _target?.Dispose();
    }

    /// <summary>Follows the rectangle and the window.</summary>
    private void Fit()
    {
        var mostSamples = GraphicsDevice.Current?.MostSamples ?? 0;
        var scale = (Rect.Canvas?.Scale ?? 1) * (mostSamples > 1 ? 1 : Oversampling);
        var (width, height) = (Math.Max(1, (int)MathF.Round(Rect.Width * scale)), Math.Max(1, (int)MathF.Round(Rect.Height * scale)));
        if (_target?.Width == width && _target.Height == height)
        {
            return;
        }

        _target?.Dispose();
        _target = new RenderTarget($"Picture of {Camera.Name}", width, height, depth: true, Math.Min(Samples, mostSamples));
        Texture = Camera.Target = _target;
    }
}
