/*
 * Hooks a screen effect onto the avatar whose picture the image shows, and lets that effect draw
 * the picture through the outline material. Initialize finds the avatar by its texture and adds
 * the effect; ApplyMaterial sets the material and then has the images of that avatar choose
 * between the shared picture and a copy. These images know each other only through the avatar's
 * list of effects, so a change to one runs ShowAll for the whole group.
 */
using Tempolane.Engine;
using Vay.ZRNAvatar;

namespace Vay;

/// <summary>
/// Draws a line around an avatar, as around a sticker. Usually the shared picture itself has the line; when several images show
/// one avatar, each gets an outlined copy of its own.
/// </summary>
public sealed partial class ZRNAvatarImageOutline : Component
{
    /// <summary>
    /// Any alpha below zero makes the effect inactive, while zero itself still counts as active.
    /// </summary>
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
        // The earlier binding has to go first, or its effect would stay with the former avatar and
        // be counted there as another image.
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
            // The effect must be in the list before ApplyMaterial runs, because ShowAll counts and
            // reaches the images through that list, this one included.
            _avatar.Effects.Add(_effect = new OutlineEffect(this, _material));
        }

        ApplyMaterial();
    }

    protected override void OnDestroy() => Remove();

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

        ShowAll();
    }

    /// <summary>Whether an image needs a copy depends on the others that show the same avatar.</summary>
    private void ShowAll()
    {
        if (_avatar.Alive() is not { } avatar)
        {
            Show(isShared: false);
            return;
        }

        var effects = avatar.Effects.OfType<OutlineEffect>().ToList();
        // With two effects the count is 2, so each image with its outline on gets a copy. When one
        // leaves, the count falls to 1 and the other drops its copy and goes back to the shared
        // picture.
        effects.ForEach(effect => effect.Image.Show(isShared: effects.Count > 1));
        // An avatar that stands still is not drawn by itself, so a changed outline would otherwise
        // not appear.
        avatar.DrawAnew();
    }

    private void Show(bool isShared)
    {
        if (isShared && _outlineOn && _plain != null)
        {
            _outlined ??= new RenderTarget("Outlined avatar", _plain.Width, _plain.Height, depth: false);
        }
        else
        {
            DropCopy();
        }

        if (Get<RawImage>() is { } image)
        {
            image.Texture = _outlined ?? _plain;
        }
    }

    private void Remove()
    {
        if (_effect != null && _avatar.Alive() is { } avatar)
        {
            // Taken out before ShowAll, so that the remaining images are counted without this one.
            avatar.Effects.Remove(_effect);
            ShowAll();
        }

        _effect = null;
        DropCopy();
    }

    private void DropCopy()
    {
        _outlined?.Dispose();
        _outlined = null;
    }

    private sealed class OutlineEffect(ZRNAvatarImageOutline image, Material material) : ScreenEffect
    {
        public ZRNAvatarImageOutline Image => image;

        public override bool IsActive => base.IsActive && material.GetFloat("_OutlineAlpha") >= 0;

        public override void Apply(GraphicsDevice device, RenderTarget source, RenderTarget destination)
        {
            if (image._outlined is not { } outlined)
            {
                device.Copy(source, destination, material);
                return;
            }

            // The avatar's picture can change size after the copy was made, so the copy follows it
            // at each drawing.
            outlined.Resize(source.Width, source.Height);
            device.Copy(source, outlined, material);
            // The shared picture passes on without this outline, so an image whose outline is off
            // can still show it plain.
            device.Copy(source, destination);
        }
    }
}
