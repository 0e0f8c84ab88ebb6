namespace Tempolane.Engine;

/// <summary>
/// Shows what a camera sees in several images, cut side by side: figures that stand in a row cost one drawing in place of one each.
/// The camera draws only while this is switched on.
/// </summary>
public sealed class CameraRow : Component
{
    private RenderTarget? _target;

    [FromScene] public Camera Camera { get; set; }

    /// <summary>From left to right. The first one's size decides how finely the row is drawn.</summary>
    [FromScene] public RawImage[] Images { get; set; } = [];

    /// <summary>Frames of the game for each picture: small figures need not move as smoothly as the stage.</summary>
    [FromScene(Optional = true)] public int Every { get; set; } = 1;

    protected override void OnEnable()
    {
        Fit();
        Camera.Enabled = true;
    }

    protected override void OnDisable()
    {
        if (Camera.IsAlive())
        {
            Camera.Enabled = false;
        }
    }

    protected internal override void OnLateUpdate()
    {
        Fit();
        Camera.Enabled = GameTime.Frame % Every == 0;
    }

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
        var first = Images[0].Rect;
        var scale = first.Canvas?.Scale ?? 1;
        var (width, height) = (Math.Max(1, (int)MathF.Round(first.Width * scale)), Math.Max(1, (int)MathF.Round(first.Height * scale)));
        if (_target?.Width == width * Images.Length && _target.Height == height)
        {
            return;
        }

        _target?.Dispose();
        Camera.Enabled = true;
        Camera.Target = _target = new RenderTarget($"Picture of {Camera.Name}", width * Images.Length, height);
        for (var i = 0; i < Images.Length; i++)
        {
            Images[i].Texture = _target;
            Images[i].Part = new Area((float)i / Images.Length, 0, 1f / Images.Length, 1);
        }
    }
}
