/*
 * Shows one costume's icon, name and availability, and reports clicks by costume id. Setup may be
 * called again and again on the same cell; it redoes the work when the costume id changes and
 * otherwise just moves the mark. Icons requested through SetCostumeImage are kept by the cell and
 * used if they have finished loading, else the image loads its own. ResetCostumeId gives the icons
 * back and makes the next Setup start afresh.
 */
using R3;
using Tempolane.Engine;

namespace Vay;

/// <summary>The icon of one costume.</summary>
public sealed class ZRNHeroCostumeListCell : Component
{
    private const int NoCostume = -1;

    private readonly Subject<int> _onSelected = new();

    /// <summary>Icons loaded in advance, by costume id.</summary>
    private readonly Dictionary<int, ResourceAssetHandle<Sprite>> _allCostumeSprite = [];

    [FromScene] private UIImage _costumeImage;
    [FromScene] private UIButton _button;
    [FromScene] private SceneObject _selected;
    [FromScene] private SceneObject _unavailable;
    [FromScene(Optional = true)] private RichText? _costumeName;

    private bool _initialized;
    private int _costumeId = NoCostume;

    public Observable<int> OnSelected => _onSelected;

    public void Setup(int heroId, int costumeId, bool selected)
    {
        // Set before the early return, since the mark can change while the costume stays the same.
        _selected.SetActive(selected);
        if (costumeId == _costumeId)
        {
            return;
        }

        _costumeId = costumeId;
        var costume = CostumeModel.Get(heroId, costumeId);
        if (_allCostumeSprite.GetValueOrDefault(costumeId) is { IsCompleted: true, IsError: false } icon)
        {
            // Ends the image's own earlier load first, so that it cannot arrive late and replace
            // this icon.
            _costumeImage.CancelAndReleaseImage();
            (_costumeImage.Sprite, _costumeImage.Enabled) = (icon.WaitForCompletion(), true);
        }
        else
        {
            _costumeImage.LoadHidden(costume.IconImageAsset);
        }

        _costumeName?.Text = costume.Name;
        // The default costume counts as available even if the inventory does not own it.
        _unavailable.SetActive(costumeId != CostumeModel.DefaultCostumeId && !costume.Inventory.Owned);
        if (!_initialized)
        {
            _initialized = true;
            // Subscribed once per cell. The lambda reads the field at the click, so a reused cell
            // sends the id it shows now.
            _button.OnAcceptedClickAsObservable().Subscribe(_ => _onSelected.OnNext(_costumeId)).AddTo(this);
        }
    }

    public void ButtonEnable(bool isEnabled) => _button.Enabled = isEnabled;

    public void ResetCostumeId()
    {
        _costumeId = NoCostume;
        // Hidden before the release, as the sprite on show may belong to one of these handles.
        _costumeImage.Enabled = false;
        foreach (var icon in _allCostumeSprite.Values)
        {
            icon.CancelAndRelease();
        }

        _allCostumeSprite.Clear();
    }

    public void SetCostumeImage(int costumeId, string iconAsset)
    {
        // One handle per costume: a second request would overwrite the first, which then could not
        // be released.
        if (!string.IsNullOrEmpty(iconAsset) && !_allCostumeSprite.ContainsKey(costumeId))
        {
            _allCostumeSprite[costumeId] = ResourceManager.RequestLoadAssetAsync<Sprite>(iconAsset);
        }
    }

    protected override void OnDestroy()
    {
        ResetCostumeId();
        _onSelected.Dispose();
    }
}
