/*
 * Shows one vocal's icon with its lock mark and, when tapped, reports the index that the last
 * Setup stored.
 */
using R3;
using Tempolane.Engine;

namespace Vay;

/// <summary>The icon of the chosen vocal.</summary>
public sealed partial class ZRNSongSelectSongVariationIconListCell : Component
{
    [FromScene] private UIImage _iconImage;
    [FromScene] private UIButton _button;
    [FromScene] private SceneObject _lockIcon;

    private int _vocalIndex;

    /// <summary>Gets the vocal index of the tapped icon.</summary>
    public Action<int>? OnSelected { get; set; }

    public void Setup(int vocalIndex, string icon, bool isLocked)
    {
        _vocalIndex = vocalIndex;
        _iconImage.LoadImage(icon, isClear: false);
        _lockIcon.SetActive(isLocked);
    }

    /// <summary>
    /// Both the callback and the index are read at the click, so either may be replaced after
    /// waking without subscribing again.
    /// </summary>
    protected override void OnWake() => _button.OnAcceptedClickAsObservable().Subscribe(_ => OnSelected?.Invoke(_vocalIndex)).AddTo(this);
}
