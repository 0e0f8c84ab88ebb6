/*
 * Shows one offer of the point exchange, as a list row or inside the confirmation dialog. Init
 * connects the buttons, and Set then fills the cell for an offer and can be called again for
 * another. The kind of the offer in _info decides which group of objects is visible and whether
 * ShowCard or ShowItem fills it. The click handlers also read _info, so they act on the offer last
 * set.
 */
using PBCommonObject;
using R3;
using Tempolane.Engine;

namespace Vay;

/// <summary>An offer of the point exchange: a card, an item, or an empty row for any other kind.</summary>
public sealed partial class GachaExchangeCell : ListScrollerCellView
{
    [FromScene] private UITextPro _nameText;
    [FromScene] private UITextPro _neededPointText;
    [FromScene] private UIButton _exchangeButton;
    [FromScene] private SceneObject[] _cardObjects = [];
    [FromScene] private ZRNCardImageView _cardImage;
    [FromScene] private UIImage _attributeImage;
    [FromScene] private MotifObject _motif1 = new();
    [FromScene] private MotifObject _motif2 = new();
    [FromScene] private SceneObject _eventUpRoot;
    [FromScene] private UITextPro _eventUpText;
    [FromScene] private UIImage _costumeIcon;
    [FromScene] private UIButton _cardDetailButton;
    [FromScene] private SceneObject[] _itemObjects = [];
    [FromScene] private UIImage _itemImage;
    [FromScene] private UITextPro _itemCount;
    [FromScene] private UITextPro _itemDescription;

    /// <summary>
    /// The name of the picture last requested, passed by reference to LoadIfChanged. Each image
    /// needs a field of its own, or one picture's name would be compared with another's.
    /// </summary>
    private string _loadedAttributeAsset = "";
    private string _loadedItemAsset = "";
    private GachaPointTradeMasterRecord _info = GachaPointTradeMasterRecord.Empty;

    public Action<GachaPointTradeMasterRecord>? OnExchange { get; set; }

    private bool IsCard => _info.ComIdType == ComIdType.Card;

    /// <summary>
    /// Notes share the item layout, and ShowItem looks them up through ItemModel as well.
    /// </summary>
    private bool IsItem => _info.ComIdType is ComIdType.Item or ComIdType.Note;

    /// <summary>
    /// Call it once per cell; another call would add second handlers and run each click twice.
    /// </summary>
    public void Init()
    {
        _exchangeButton.OnAcceptedClickAsObservable().Subscribe(_ => OnExchange?.Invoke(_info)).AddTo(this);
        _cardDetailButton.OnAcceptedClickAsObservable().Subscribe(_ => GachaScenes.OpenCardAsync(_info.ComId).Forget("Opening a card")).AddTo(this);
    }

    public void Set(GachaPointTradeMasterRecord info, EventModel currentEvent)
    {
        // Stored first, because IsCard, IsItem, the button's state and ShowItem read it and would
        // otherwise judge by the previous offer.
        _info = info;
        ZRNGachaSceneController.SetExchangePointText(_neededPointText, info.NeededGachaPoint, this);
        RefreshExchangeButtonInteractable(ZRNGachaSceneController.GetGachaExchangePoint(GachaModel.Get(info.GachaInfoId)));
        Array.ForEach(_cardObjects, part => part.SetActive(IsCard));
        Array.ForEach(_itemObjects, part => part.SetActive(IsItem));
        // Neither branch below runs for other kinds, so a reused row would keep the name of its
        // last offer.
        _nameText.Text = "";
        if (IsCard)
        {
            ShowCard(CardModel.Get(info.ComId), currentEvent);
        }
        else if (IsItem)
        {
            ShowItem(ItemModel.Get(info.ComId));
        }
    }

    /// <summary>
    /// Takes the balance as an argument, so that the list can refresh its visible rows after a
    /// trade without a full Set. For an offer of 200 points, 200 enables the button and 199 does
    /// not; an offer that is neither card nor item stays disabled.
    /// </summary>
    public void RefreshExchangeButtonInteractable(int point) => _exchangeButton.Interactable = (IsCard || IsItem) && point >= _info.NeededGachaPoint;

    private void ShowCard(CardModel card, EventModel currentEvent)
    {
        _cardImage.SetCard(card, isThumbnail: true, ZRNCardImageView.FrameState.NoFrame);
        _nameText.Text = card.CardName;
        _attributeImage.LoadIfChanged(ref _loadedAttributeAsset, card.AttributeColor.IconImageAsset);
        _motif1.Show(card.Motif.HeroInfoId1);
        _motif2.Show(card.Motif.HeroInfoId2);
        var bonus = GachaRules.EventBonusPercent(card, currentEvent);
        _eventUpRoot.SetActive(bonus != null);
        _eventUpText.Text = TextFormat.Of("TXT_UI@Gacha_Exchange_EventPtMaxFormat", bonus ?? 0);
        _costumeIcon.Object.SetActive(card.AllCostumes.Count > 0);
        _costumeIcon.LoadHidden(card.GetFirstCostumes(needOwned: false)?.IconImageAsset);
    }

    private void ShowItem(ItemModel item)
    {
        _nameText.Text = item.ItemName;
        _itemImage.LoadIfChanged(ref _loadedItemAsset, item.ImageAsset);
        _itemCount.Text = $"×{_info.ComCount}";
        _itemDescription.Text = item.GetExplainText();
    }

    /// <summary>A hero's face in its frame.</summary>
    [SceneData]
    public sealed class MotifObject
    {
        public UIImage frame = null!;
        public UIImage image = null!;

        private string loadedImageAsset = "";

        public void Show(int heroId)
        {
            // A hero id without a record gives an empty name, which hides the frame.
            var icon = GachaRules.FaceIconOf(heroId);
            frame.Object.SetActive(icon.Length > 0);
            image.LoadIfChanged(ref loadedImageAsset, icon);
        }
    }
}
