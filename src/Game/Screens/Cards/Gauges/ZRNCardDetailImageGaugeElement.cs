/*
 * Swaps an image between its lit look and the look it had in the scene whenever On changes, and
 * can play an effect on lighting up.
 */
using R3;
using Tempolane.Engine;

namespace Vay;

/// <summary>One pip of a gauge.</summary>
public sealed class ZRNCardDetailImageGaugeElement : Component
{
    [FromScene] private Sprite _onSprite;
    [FromScene] private Color _onColor;
    [FromScene(Optional = true)] private ParticleSystem? _effect;

    private Image? _image;
    private Sprite? _offSprite;
    private Color _offColor;

    public Image Image => _image ??= Get<Image>()!;

    public ReactiveProperty<bool> On { get; } = new();

    public bool EffectEnabled { get; set; }

    /// <summary>Turns the first <paramref name="count"/> pips on and the others off.</summary>
    public static void Light(IReadOnlyList<ZRNCardDetailImageGaugeElement> elements, int count)
    {
        for (var i = 0; i < elements.Count; i++)
        {
            // With a count of 2, indexes 0 and 1 turn on. An unchanged pip emits nothing, so one
            // that stays lit does not replay its effect.
            elements[i].On.Value = i < count;
        }
    }

    /// <summary>
    /// The scene's sprite and colour are saved before subscribing, because the subscription emits
    /// at once and overwrites them.
    /// </summary>
    protected override void OnWake()
    {
        (_offSprite, _offColor) = (Image.Sprite, Image.Color);
        On.Subscribe(isOn =>
        {
            (Image.Sprite, Image.Color) = isOn ? (_onSprite, _onColor) : (_offSprite, _offColor);
            if (isOn && EffectEnabled)
            {
                _effect?.Play();
            }
        }).AddTo(this);
    }
}
