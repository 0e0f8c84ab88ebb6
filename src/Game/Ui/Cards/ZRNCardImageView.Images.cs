/*
 * Loads the view's pictures into named slots and keeps track of which have arrived. Load compares
 * the wanted name with the one remembered for the slot and asks for a picture only when they
 * differ, and its callback marks the slot as loaded. ReleaseImages drops the pictures and the
 * names together.
 */
using Tempolane.Engine;

namespace Vay;

// The pictures, each loaded only when its name changes: a view may be drawn anew as often as its settings change.
public sealed partial class ZRNCardImageView
{
    /// <summary>
    /// Both arrays are indexed by LoadId and sized by MAX, so MAX must stay the last value.
    /// </summary>
    private readonly bool[] _isLoaded = new bool[(int)LoadId.MAX];
    private readonly string?[] _imageAssets = new string?[(int)LoadId.MAX];

    public enum LoadId { Card, HeroIcon1, HeroIcon2, AttributeIcon, Frame, MAX }

    /// <summary>Everything asked for has come.</summary>
    public bool IsLoaded => Array.TrueForAll(_isLoaded, isLoaded => isLoaded);

    private void Load(UIImage image, LoadId slot, string assetName, Sprite? placeholder = null)
    {
        if (_imageAssets[(int)slot] == assetName)
        {
            _isLoaded[(int)slot] = true;
            return;
        }

        _imageAssets[(int)slot] = assetName;
        // Without a placeholder the image is switched off, so that the former picture does not
        // stand in for the new one while it loads.
        image.Enabled = placeholder != null;
        if (placeholder != null)
        {
            image.Sprite = placeholder;
        }

        _isLoaded[(int)slot] = assetName.Length == 0;
        if (assetName.Length > 0)
        {
            image.LoadImage(assetName, () =>
            {
                image.Enabled = true;
                _isLoaded[(int)slot] = true;
            });
        }
    }

    private void ReleaseImages()
    {
        foreach (var image in (UIImage[])[_cardImage, _heroIconImage, _heroIconImage2, _attributeColorIconImage, _frameImage])
        {
            image.CancelAndReleaseImage();
        }

        _heroIconImage2.Object.SetActive(false);
        // If the names stayed, Load would skip a released picture as one already shown.
        Array.Clear(_imageAssets);
    }
}
