/*
 * Shows power, luck and bonus of the slot's card beside those of the candidate, as numbers and as
 * gauges. SetBaseCard starts a comparison and clears the candidate, SetSelectedCard sets one, and
 * both end in ApplyStatus, which redraws from the stored ids. ApplyStatus can therefore be called
 * again whenever a card's values may have changed. The gauge lengths come from OnWake, which has
 * to run before the first redraw.
 */
using Tempolane.Engine;

namespace Vay;

/// <summary>Compares the slot's card with the candidate, for one song.</summary>
public sealed class ZRNDeckEditStatusInfo : Component
{
    /// <summary>
    /// Stands for no card, both for an empty slot and for a candidate not yet chosen.
    /// </summary>
    public const int InvalidCardId = 0;
    /// <summary>
    /// Only the bar stops here; the number beside it still gets the full power.
    /// </summary>
    public const int MaxPowerGaugeValue = 9999;

    private const float GaugeInset = 10;

    [FromScene] private ZRNDeckEditStatusInfoCardView _previousCard;
    [FromScene] private ZRNDeckEditStatusInfoCardView _selectedCard;
    [FromScene] private ZRNDeckEditDeckParameterValues _deckPower;
    [FromScene] private ZRNDeckEditDeckParameterValues _deckLuck;
    [FromScene] private ZRNDeckEditDeckParameterValues _deckBonus;
    [FromScene] private Color _gaugeColorUp;
    [FromScene] private Color _gaugeColorDown;
    [FromScene] private RectTransform _beforeDeckPowerGaugeRect;
    [FromScene] private RectTransform _afterDeckPowerGaugeFrontRect;
    [FromScene] private RectTransform _afterDeckPowerGaugeBackRect;
    [FromScene] private Graphic _afterDeckPowerGaugeBackImage;
    [FromScene] private ZRNDeckEditImageGauge _beforeDeckLuckImageGauge;
    [FromScene] private ZRNDeckEditImageGauge _afterDeckLuckImageGauge;
    [FromScene] private UIImage _songAttributeIcon;
    [FromScene] private List<UIImage> _heros = [];

    private bool _isLeader;
    private int _songId;
    private int _previousCardId;
    private int _selectedCardId;
    private int[] _baseDeckCardIds = [];
    private float _beforeDeckPowerGaugeSize;
    private float _afterDeckPowerGaugeSize;

    /// <summary>
    /// Cast to float before dividing, since whole numbers would give 0 for anything below the
    /// maximum. With length 300 and maximum 9999, a value of 3333 gives a width of 100, and 12000
    /// is cut to 9999 and gives 300.
    /// </summary>
    public static void ApplyGaugeValue(RectTransform bar, float length, int maxValue, int value) => bar.Width = (float)Math.Min(maxValue, value) / maxValue * length;

    public void Initialize(ZRNCardDetailSceneController.CantEditCard isCardEditNg)
    {
        _previousCard.Initialize(isCardEditNg);
        _selectedCard.Initialize(isCardEditNg);
    }

    /// <summary>
    /// The deck needs at least one card, because its first entry decides who leads. The array is
    /// kept, not copied.
    /// </summary>
    public void SetBaseCard(int[] deck, int cardId, int songId)
    {
        (_baseDeckCardIds, _previousCardId, _selectedCardId, _songId) = (deck, cardId, InvalidCardId, songId);
        // The candidate would take the same slot, so this one answer serves both card views.
        _isLeader = cardId == _baseDeckCardIds[0];
        _songAttributeIcon.LoadHidden(ColorOf(songId).IconImageAsset2);
        ShowHeroes();
        ApplyStatus();
    }

    public void SetSelectedCard(int[] deck, int cardId)
    {
        _selectedCardId = cardId;
        ApplyStatus();
    }

    public void ApplyStatus()
    {
        _previousCard.Show(_previousCardId, _isLeader, _songId);
        _selectedCard.Show(_selectedCardId, _isLeader, _songId);

        var before = ValuesOf(_previousCardId);
        _deckPower.SetBaseValue(before.Power);
        _deckLuck.SetBaseValue(before.Luck);
        _deckBonus.SetBaseValue(before.Bonus);
        ApplyGaugeValue(_beforeDeckPowerGaugeRect, _beforeDeckPowerGaugeSize, MaxPowerGaugeValue, before.Power);
        _beforeDeckLuckImageGauge.Value.Value = before.Luck;

        // Without a candidate these zeros empty both power bars and the luck gauge on the after
        // side.
        var (front, back, luck) = (0, 0, 0);
        if (_selectedCardId != InvalidCardId)
        {
            var after = ValuesOf(_selectedCardId);
            _deckPower.SetNewValue(after.Power);
            _deckLuck.SetNewValue(after.Luck);
            _deckBonus.SetNewValue(after.Bonus);
            // The front bar shows the smaller power and the back bar the larger, so the part that
            // sticks out is the difference. Going from 3000 to 4500 gives front 3000 and back 4500
            // in the up colour; from 4500 to 3000 the widths are the same, but in the down colour.
            // Equal powers use the up colour, with nothing sticking out.
            _afterDeckPowerGaugeBackImage.Color = after.Power < before.Power ? _gaugeColorDown : _gaugeColorUp;
            (front, back, luck) = (Math.Min(before.Power, after.Power), Math.Max(before.Power, after.Power), after.Luck);
        }

        ApplyGaugeValue(_afterDeckPowerGaugeFrontRect, _afterDeckPowerGaugeSize, MaxPowerGaugeValue, front);
        ApplyGaugeValue(_afterDeckPowerGaugeBackRect, _afterDeckPowerGaugeSize, MaxPowerGaugeValue, back);
        _afterDeckLuckImageGauge.Value.Value = luck;
    }

    /// <summary>The empty colour for a song that has none.</summary>
    internal static AttributeColorModel ColorOf(int songId) => AttributeColorModel.Get(MasterManager.SongInfoMaster.Records.GetValueOrDefault(songId)?.AttributeColorId ?? 0);

    protected override void OnWake()
    {
        // Measured on waking, because ApplyGaugeValue later overwrites these same widths. The back
        // bar shares the front bar's length, so that the two can be compared.
        _beforeDeckPowerGaugeSize = _beforeDeckPowerGaugeRect.Width - GaugeInset;
        _afterDeckPowerGaugeSize = _afterDeckPowerGaugeFrontRect.Width - GaugeInset;
    }

    private (int Power, int Luck, float Bonus) ValuesOf(int cardId)
    {
        if (cardId == InvalidCardId)
        {
            // No card counts as power 0 and luck 0, but as bonus 1.
            return (0, 0, 1);
        }

        var card = CardModel.Get(cardId);
        var (power, bonus) = DeckEditRules.Rate(card.CardPower, card.GetAttributeColorBonus(_songId), card.GetMotifBonus(_songId));
        return (power, card.luck, bonus);
    }

    private void ShowHeroes()
    {
        // A song without stage data gives an empty list, so each icon is then loaded with null.
        var heroIds = MasterManager.SongStageMaster.Records.TryGetValue(_songId, out var stage) ? SongSelect.Utils.GetPrioritySortedSongStageHeroIds(stage) : [];
        foreach (var (place, icon) in _heros.Index())
        {
            // Places beyond the end of the list give 0: with two heroes and three icons, the third
            // icon gets null.
            var heroId = heroIds.ElementAtOrDefault(place);
            icon.LoadHidden(heroId == 0 ? null : HeroModel.Get(heroId).FaceIconImageAssetName);
        }
    }
}
