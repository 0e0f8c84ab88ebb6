using Tempolane.Engine;

namespace Vay;

/// <summary>One picture, enlarged. A picture that does not load stays hidden.</summary>
public sealed class ImageViewDialog : BaseDialog
{
    [FromScene] private UIImage _content;

    public void SetupImage(string imageAsset) => _content.LoadHidden(imageAsset);

    public Task SetupImageUrlAsync(string imageUrl, CancellationToken cancellationToken = default)
    {
        _content.Enabled = false;
        return _content.LoadImageUrlAsync(imageUrl, () => _content.Enabled = true, cancellationToken);
    }
}
