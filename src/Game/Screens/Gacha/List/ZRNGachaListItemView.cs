/*
 * Shows a gacha's name and picture in a row that can be set up again for another gacha. Setup
 * first drops the previous loads, then starts the shipped picture and, if there is one, the
 * server's banner. _loadImageTokenSource belongs to the latest Setup.
 */
using R3;
using Tempolane.Engine;

namespace Vay;

/// <summary>One banner of the gacha list. The picture that ships with the game stands in until the server's has loaded.</summary>
public sealed partial class ZRNGachaListItemView : ListScrollerCellView
{
    [FromScene] private UIButton _button;
    [FromScene] private UIImage _image;
    [FromScene] private UITextPro _nameText;

    private CancellationTokenSource? _loadImageTokenSource;

    public int GachaId { get; private set; }

    public Action<ZRNGachaListItemView>? OnClicked { get; set; }

    public void Setup(int gachaId, Sprite loadingImage)
    {
        GachaId = gachaId;
        // Without this, a late banner of the previous gacha could appear in the reused row.
        CancelLoad();
        _loadImageTokenSource = new CancellationTokenSource();
        _image.CancelAndReleaseAll();
        _image.Sprite = loadingImage;

        var record = MasterManager.GachaInfoMaster.GetRecord(gachaId);
        _nameText.Text = record == null ? "" : MasterManager.GetText(record.GachaNameTextId);
        // A banner loaded for the previous gacha may have hidden the name.
        _nameText.Object.SetActive(true);
        _image.LoadImage(record?.ListItemImageAsset);
        if (record is { BannerInfoId: > 0 } && !DebugSettingsAsset.IsOffline)
        {
            _image.LoadImageUrlAsync(BannerModel.Get(record.BannerInfoId).BannerUri, OnBannerLoaded, _loadImageTokenSource.Token).Forget(Object.Path);
        }
    }

    protected override void OnWake() => _button.OnAcceptedClickAsObservable().Subscribe(_ => OnClicked?.Invoke(this)).AddTo(this);

    protected override void OnDestroy() => CancelLoad();

    // The server's banner carries its own title.
    private void OnBannerLoaded()
    {
        // Drops the shipped picture, which might otherwise arrive after the banner and replace it.
        _image.CancelAndReleaseImage();
        _nameText.Object.SetActive(false);
    }

    private void CancelLoad()
    {
        _loadImageTokenSource?.Cancel();
        _loadImageTokenSource?.Dispose();
        // Cleared so that a later call, from Setup or OnDestroy, does not touch a disposed source.
        _loadImageTokenSource = null;
    }
}
