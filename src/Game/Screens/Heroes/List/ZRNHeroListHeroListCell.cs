/*
 * Shows a hero in a scroller cell that can be filled again for another hero. Initialize wires the
 * tap once per instance, and Setup then replaces the contents from a ViewModel. Taps leave through
 * one subject, carrying the id that the latest Setup stored.
 */
using R3;
using Tempolane.Engine;

namespace Vay;

/// <summary>One hero of the hero list.</summary>
public sealed partial class ZRNHeroListHeroListCell : ListScrollerCellView
{
    private readonly Subject<int> _onHeroSelectedSubject = new();

    [FromScene] private UIButton _button;
    [FromScene] private UIImage _standing;
    [FromScene] private UIImage _name;
    [FromScene] private SceneObject _event;
    [FromScene] private SceneObject _exclamation;
    [FromScene] private SceneObject _lock;
    [FromScene] private UIImage _ground;
    [FromScene] private RichText _nameText;

    private int _heroInfoId;
    private Sprite? _defaultSprite;
    /// <summary>
    /// The standing image requested last. A Setup with the same name skips the load and leaves the
    /// sprite untouched.
    /// </summary>
    private string _lastUsedSpriteName = "";
    private string _groundName = "";

    public Observable<int> OnHeroSelectedAsObservable() => _onHeroSelectedSubject;

    public void Initialize()
    {
        // Taken before any hero's picture is loaded, so it holds the sprite that came with the
        // prefab.
        _defaultSprite = _standing.Sprite;
        // The id is read when the tap comes, so this one subscription stays right after the cell
        // is filled for another hero.
        _button.OnAcceptedClickAsObservable().Subscribe(_ => _onHeroSelectedSubject.OnNext(_heroInfoId)).AddTo(this);
    }

    public void Setup(ViewModel model)
    {
        _heroInfoId = model.HeroId;
        LoadHeroStandingImage(model.HeroStandingImageAssetName);
        LoadHeroNameImage(model.HeroNameImageAssetName);
        DisplayEventIcon(model.IsDispEventIcon);
        DisplayExclamationIcon(model.IsDispExclamationIcon);
        Lock(model.IsLocked);

        var hero = HeroModel.Get(model.HeroId);
        _nameText.Text = hero.HeroShortName;
        _ground.LoadIfChanged(ref _groundName, hero.DetailBackImage);
    }

    public void LoadHeroStandingImage(string assetName)
    {
        if (assetName != _lastUsedSpriteName)
        {
            // Back to the default first, so that the previous hero's picture does not stand under
            // the new name while the load runs.
            _standing.Sprite = _defaultSprite;
            _standing.LoadImage(assetName);
            _lastUsedSpriteName = assetName;
        }
    }

    public void LoadHeroNameImage(string assetName) => _name.LoadHidden(assetName);

    public void DisplayEventIcon(bool isShown) => _event.SetActive(isShown);

    public void DisplayExclamationIcon(bool isShown) => _exclamation.SetActive(isShown);

    public void Lock(bool isLocked)
    {
        // A locked hero sends no id, because the button takes no taps.
        _button.Interactable = !isLocked;
        _lock.SetActive(isLocked);
    }

    protected override void OnDestroy() => _onHeroSelectedSubject.Dispose();

    public sealed record ViewModel(int HeroId, string HeroStandingImageAssetName, string HeroNameImageAssetName, bool IsDispEventIcon, bool IsDispExclamationIcon, bool IsLocked);
}
