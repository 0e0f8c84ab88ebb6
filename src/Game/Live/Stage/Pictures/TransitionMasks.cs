using Tempolane.Engine;

namespace Vay;

/// <summary>Something that a pattern cuts, by a range from 0 to 1.</summary>
public interface ITransition
{
    float Range { get; set; }
}

/// <summary>Draws a pattern into the mask on the same object: at range 0 what lies below is whole, at 1 it is gone.</summary>
public sealed class TransitionUI : Component, ITransition
{
    [FromScene(Optional = true)] private float _cutoutRange;
    [FromScene(Optional = true)] private Material? _material;
    [FromScene(Optional = true)] private Texture? _paternTexture;

    private readonly RenderTarget _renderTexture = new("Wipe", 640, 360, depth: false);

    public float Range
    {
        get => _cutoutRange;
        set
        {
            _cutoutRange = value;
            if (_material == null)
            {
                return;
            }

            _material.SetFloat("_Range", value);
            if (GraphicsDevice.Current is { } device && Get<Mask>() is { } mask)
            {
                device.Fill(_renderTexture, _material);
                mask.Texture = value > 0 ? _renderTexture : null;
            }
        }
    }

    public void SetPaternSprite(Texture? texture)
    {
        _paternTexture = texture;
        _material?.SetTexture("_MaskTex", texture);
    }

    protected override void OnWake()
    {
        _material = _material != null ? new Material(_material) : null;
        SetPaternSprite(_paternTexture);
    }

    protected override void OnDestroy() => _renderTexture.Dispose();
}

/// <summary>A plate of one colour that grows along a pattern: nothing at range 0, whole at 1.</summary>
public sealed class TransitionImage : MaterialImage, ITransition
{
    [FromScene(Optional = true)] private Texture? _maskTexture;
    private float _cutoutRange;

    [FromScene(Optional = true)]
    public float Range
    {
        get => _cutoutRange;
        set
        {
            _cutoutRange = value;
            if (_hasOwnMaterial)
            {
                Material?.SetFloat("_Range", 1 - value);
                Enabled = value > 0;
            }
        }
    }

    private bool _hasOwnMaterial;

    public void UpdateMaskTexture(Texture? texture)
    {
        Material?.SetTexture("_MaskTex", texture);
        Material?.Color = Color;
    }

    protected override void OnWake()
    {
        (Material, _hasOwnMaterial) = (Material != null ? new Material(Material) : null, true);
        UpdateMaskTexture(_maskTexture);
        Range = _cutoutRange;
    }
}
