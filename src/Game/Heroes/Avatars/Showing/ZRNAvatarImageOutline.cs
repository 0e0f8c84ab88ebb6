using Tempolane.Engine;
using Vay.ZRNAvatar;

namespace Vay;

/// <summary>Draws a line around an avatar, as around a sticker. The image gets an outlined copy of the shared picture, drawn only when that is.</summary>
public sealed partial class ZRNAvatarImageOutline : Component
{
    private const float HiddenAlpha = -1;

    [FromScene] private Shader _shader;
    [FromScene(Optional = true)] private float _alphaThreshold = 0.9f;
    [FromScene(Optional = true)] private float _outlineAlpha = 1;
    [FromScene(Optional = true)] private Color _outlineColor = Color.White;
    [FromScene(Optional = true)] private float _outlineThick = 1;
    [FromScene(Optional = true)] private bool _outlineOn = true;

    private Material? _material;
    private OutlineEffect? _effect;
    private ZRNAvatarRoot? _avatar;
    private Texture? _plain;
    private RenderTarget? _outlined;

    public bool IsOutlineOn
    {
        get => _outlineOn;
        set
        {
            _outlineOn = value;
            ApplyMaterial();
        }
    }

    /// <summary>This and the next two reach the picture with the next switch of the outline.</summary>
    public Color OutlineColor { get => _outlineColor; set => _outlineColor = value; }

    public float OutlineAlpha { get => _outlineAlpha; set => _outlineAlpha = value; }

    public float OutlineThick { get => _outlineThick; set => _outlineThick = value; }

    public void Initialize(Texture? texture, bool isOutlineOn)
    {
        Remove();
        _material = new Material(_shader);
        if (Get<RawImage>() is { } image)
        {
            image.Color = Color.White;
        }

        _outlineOn = isOutlineOn;
        _avatar = ZRNAvatarManager.Instance.FindAvatar(texture);
        _plain = texture;
        if (_avatar != null)
        {
            _outlined ??= new RenderTarget("Outlined avatar", texture!.Width, texture.Height, depth: false);
            _avatar.Effects.Add(_effect = new OutlineEffect(_material, _outlined));
        }

        ApplyMaterial();
    }

    protected override void OnDestroy()
    {
        Remove();
        _outlined?.Dispose();
    }

    private void ApplyMaterial()
    {
        if (_material == null)
        {
            return;
        }

        if (_outlineOn)
        {
            _material.SetFloat("_AlphaThreshold", _alphaThreshold);
            _material.SetFloat("_OutlineAlpha", _outlineAlpha);
            _material.SetColor("_OutlineColor", _outlineColor);
            _material.SetFloat("_OutlineThick", _outlineThick);
        }
        else
        {
            _material.SetFloat("_OutlineAlpha", HiddenAlpha);
        }

        if (Get<RawImage>() is { } image)
        {
            image.Texture = _outlineOn && _avatar != null ? _outlined : _plain;
        }

        _avatar.Alive()?.DrawAnew();
    }

    private void Remove()
    {
        if (_effect != null)
        {
            _avatar.Alive()?.Effects.Remove(_effect);
        }
    }

    private sealed class OutlineEffect(Material material, RenderTarget outlined) : ScreenEffect
    {
        public override bool IsActive => base.IsActive && material.GetFloat("_OutlineAlpha") >= 0;

        public override void Apply(GraphicsDevice device, RenderTarget source, RenderTarget destination)
        {
            outlined.Resize(source.Width, source.Height);
            device.Copy(source, outlined, material);
            device.Copy(source, destination);
        }
    }
}
