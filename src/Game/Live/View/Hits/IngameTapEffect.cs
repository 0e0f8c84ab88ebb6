/*
 * Switches the images of the left or the right side on and off, while the caller keeps track of
 * which side is lit.
 */
using Tempolane.Engine;

namespace Vay.Ingame;

/// <summary>Lights the side of the screen that is touched.</summary>
public sealed class IngameTapEffect : Component
{
    [FromScene(Optional = true)] private Graphic[] _leftImages = [];
    [FromScene(Optional = true)] private Graphic[] _rightImages = [];

    public void Show(bool isLeft) => ShowImages(isLeft ? _leftImages : _rightImages, true);

    public void Hide(bool isLeft) => ShowImages(isLeft ? _leftImages : _rightImages, false);

    public void Cleanup()
    {
        ShowImages(_leftImages, false);
        ShowImages(_rightImages, false);
    }

    /// <summary>
    /// Entries that are gone are skipped. Only the graphics are switched, so their objects stay
    /// active.
    /// </summary>
    public void ShowImages(Graphic[] images, bool flag)
    {
        foreach (var image in images)
        {
            if (image.IsAlive())
            {
                image.Enabled = flag;
            }
        }
    }
}
