/*
 * Holds the scene parts and settings of a card view and offers the calls that fill it. SetCard
 * stores the card, the event rate and the display settings, then has UpdateViewState draw from
 * these fields and sets up the particle. The other public methods change single parts without a
 * full redraw. OnWake keeps the sprite for empty places, and OnDestroy releases the loaded images.
 */
using Tempolane.Engine;

namespace Vay;

/// <summary>A card as lists, decks and details show it: its picture, and around it what makes it worth having.</summary>
public sealed partial class ZRNCardImageView : Component
{
    [FromScene] private UIImage _cardImage;
    [FromScene(Optional = true)] private Sprite? _cardDummySprite;
    [FromScene(Optional = true)] private AlphaGroup? _decoRoot;
    [FromScene] private UIImage _frameImage;
    [FromScene] private UIImage _attributeColorIconImage;
    [FromScene] private UIImage _heroIconImage;
    [FromScene] private UIImage _heroIconImage2;
    [FromScene] private List<UIImage?> _stars;
    [FromScene(Optional = true)] private UITextPro? _limitBreakLevelText;
    [FromScene(Optional = true)] private SceneObject? _eventRateRoot;
    [FromScene(Optional = true)] private UITextPro? _eventRateValueText;
    [FromScene] private UITextPro _cardLevelText;
    [FromScene] private SceneObject _leaderFrame;
    [FromScene] private SceneObject _normalFrame;
    [FromScene(Optional = true)] private SceneObject? _newThumbnail;
    [FromScene(Optional = true)] private SceneObject? _newNormal;
    [FromScene(Optional = true)] private SceneObject? _random;
    [FromScene(Optional = true)] private UIImage? _levelBaseNormal;
    [FromScene(Optional = true)] private UIImage? _levelBaseLerge;
    [FromScene(Optional = true)] private Canvas? _canvasForFrontParticle;
    [FromScene(Optional = true)] private SceneObject? _getCard;
    [FromScene(Optional = true)] private SceneObject? _SupportBonusEffRoot;

    /// <summary>Attribute, first and second hero icon.</summary>
    [FromScene(Optional = true)] private List<SceneObject> _SupportBonusEffList = [];
    [FromScene(Optional = true)] private SceneObject? _SupportBonusArrRoot;

    /// <summary>Attribute, hero, event.</summary>
    [FromScene(Optional = true)] private List<SceneObject> _SupportBonusArrList = [];
    /// <summary>One decoration for each star number, from one star up; only that of the card shows.</summary>
    [FromScene(Optional = true)] private List<SceneObject?> _rarityLooks = [];
    [FromScene(Optional = true)] private SceneTemplate? _particlePrefab;
    [FromScene(Optional = true)] private List<ZRNGetCardIView> _getCardIViewList = [];

    /// <summary>
    /// These settings are kept from the last SetCard, so that UpdateViewState can draw the view
    /// again without being given them.
    /// </summary>
    private bool _isThumbnail;
    private bool _useNew;
    private FrameState _frameState;
    private CardImageDisp _cardImageDisp;
    private int _imageVoiceLimitBreakStep;
    private CardModel? _cardModel;
    private EventModel? _currentEvent;
    private Sprite? _defaultCardSprite;
    private SceneObject? _childParticle;

    public enum FrameState { NoFrame, Leader, Normal, Large }

    /// <summary>Shows what the card brings to <see cref="songId"/> and to the event.</summary>
    public bool bonusInfoDisplay { get; set; }

    /// <summary>Of the bonuses only the arrows.</summary>
    public bool dispArrowOnly { get; set; }

    /// <summary>
    /// Setting this, or either bonus switch above, draws nothing by itself. The new value shows at
    /// the next SetCard or UpdateViewState.
    /// </summary>
    public int songId { get; set; }

    /// <summary>
    /// Gives 0 as long as no card has been set.
    /// </summary>
    public int CardId => _cardModel?.id ?? 0;

    /// <summary>
    /// Looks the card up by its id and leaves the rest to the overload that takes a model.
    /// </summary>
    public void SetCard(
        int cardId, bool isThumbnail, FrameState frameState, bool useParticle = false, bool useNew = false,
        CardImageDisp cardImageDisp = CardImageDisp.Current, int imageVoiceLimitBreakStep = 0) =>
        SetCard(CardModel.Get(cardId), isThumbnail, frameState, useParticle, useNew, cardImageDisp, imageVoiceLimitBreakStep);

    public void SetCard(
        CardModel cardModel, bool isThumbnail, FrameState frameState, bool useParticle = false, bool useNew = false,
        CardImageDisp cardImageDisp = CardImageDisp.Current, int imageVoiceLimitBreakStep = 0)
    {
        _cardModel = cardModel;
        _currentEvent = EventModel.GetCurrent();
        // A slayer rate of 1.125 becomes (1.125 - 1) * 1000 = 125, divided by 10 gives 12.5.
        // Rounding comes before the division, which is what leaves one decimal.
        if (!_currentEvent.IsEmpty)
        {
            // In percent with one decimal.
            eventSlayerRate = MathF.Round((cardModel.GetEventSlayerRate(_currentEvent) - 1) * 1000) / 10;
        }

        (_frameState, _cardImageDisp, _isThumbnail) = (frameState, cardImageDisp, isThumbnail);
        (_useNew, _imageVoiceLimitBreakStep) = (useNew, imageVoiceLimitBreakStep);
        // Comes after the assignments above, since the drawing reads the card, the rate and the
        // settings from the fields.
        UpdateViewState(isRandomSong: false, dispRandom: false);
        ShowParticle(useParticle);
    }

    /// <summary>Hides everything but the picture.</summary>
    public void SetImageOnly(bool imageOnly)
    {
        if (_decoRoot != null)
        {
            // Uses the alpha of the group and leaves the parts' active states alone, so they
            // reappear as they were last drawn.
            _decoRoot.Alpha = imageOnly ? 0 : 1;
        }
    }

    /// <summary>
    /// Puts a ready sprite in the picture's place without loading. Frame, stars and icons stay as
    /// last drawn, and the former card is let go, so CardId no longer gives its id.
    /// </summary>
    public void SetCardImageDirect(Sprite image)
    {
        _cardModel = CardModel.Empty;
        _cardImage.Sprite = image;
    }

    public void DisplayRandom(bool isDisplay) => _random?.SetActive(isDisplay);

    public void ShowGetIcon(bool isShow) => _getCard?.SetActive(isShow);

    /// <summary>Lights as many lamps as the player has copies.</summary>
    public void SetGetCard(int cardInfoId)
    {
        var copies = CardModel.Get(cardInfoId).count;
        foreach (var (place, lamp) in _getCardIViewList.Index())
        {
            // Setup runs for every lamp before any is lit, including those beyond the count. With
            // two copies, places 0 and 1 are then switched on; with more copies than lamps, all of
            // them are.
            lamp.Setup();
            if (place < copies)
            {
                lamp.ChangeCardOn();
            }
        }
    }

    /// <summary>
    /// Must be read before a card is drawn, because Load overwrites the sprite; SetEmpty puts this
    /// one back.
    /// </summary>
    protected override void OnWake() => _defaultCardSprite = _cardImage.Sprite;

    /// <summary>
    /// Hides the random mark at the start, which also undoes a DisplayRandom(true) made before the
    /// first frame.
    /// </summary>
    protected override void OnFirstFrame() => _random?.SetActive(false);

    protected override void OnDestroy()
    {
        ReleaseImages();
        // Released separately because ReleaseImages covers only the five images that Load fills.
        _levelBaseLerge?.CancelAndReleaseImage();
    }

    private void ShowParticle(bool useParticle)
    {
        // At most one particle is kept: setting another card with particles reuses the living one,
        // and setting a card without them destroys it. Without a prefab none is made.
        if (useParticle && !_childParticle.IsAlive())
        {
            _childParticle = _particlePrefab?.Instantiate(Transform);
        }
        else if (!useParticle && _childParticle.IsAlive())
        {
            _childParticle.Destroy();
            _childParticle = null;
        }

        if (_canvasForFrontParticle != null)
        {
            // Follows the request and not the particle, so the canvas has its own sorting even
            // when no prefab is set.
            _canvasForFrontParticle.OverrideSorting = useParticle;
        }
    }
}
