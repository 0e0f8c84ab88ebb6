/*
 * Writes the player's figures and the tickets into the header. Status.Now gathers the player's
 * values into one snapshot, and UpdateViewState spreads a snapshot over the labels, gauges and
 * icons. Tickets come separately, through SetGachaTicketInfo and SetShopTicketInfo, and each of
 * these hides the other's ticket. The flag _hasGachaTicket is shared with SetActive, which decides
 * on ticket visibility again whenever the screen changes.
 */
using Tempolane.Engine;

namespace Vay;

// Level, coins, boost points and tickets.
public sealed partial class ZRNOutgameHeaderController
{
    private const char Thousands = ',';

    [FromScene] private UITextPro _playerLevelValueText;
    [FromScene] private SceneObject _primeIcon;
    [FromScene] private UISimpleGauge _playerExpGauge;
    [FromScene] private UITextPro _currentExpValueText;
    [FromScene] private UITextPro _nextExpValueText;
    [FromScene] private UITextPro _bitMoneyValueText;
    [FromScene] private UISimpleGauge _boosterGauge;
    [FromScene] private UITextPro _boosterValueText;
    [FromScene] private UITextPro _boosterTimeText;
    [FromScene] private SceneObject _boosterTimeRoot;
    [FromScene] private SceneObject _boosterPrimeLockIcon;
    [FromScene] private UITextPro _gachaBitMoneyStoreValueText;
    [FromScene] private UITextPro _gachaBitMoneyFreeValueText;
    [FromScene] private SceneObject _gachaTicketObject;
    [FromScene] private ZRNCallItemDialog _gachaTicketCallItem;
    [FromScene] private UITextPro _gachaTicketValueText;
    [FromScene] private UIImage _gachaTicketIconImage;
    [FromScene] private SceneObject _gachaTicketCallItemObj;
    [FromScene] private SceneObject _shopTicketObject;
    [FromScene] private UIImage _shopTicketItemImage;
    [FromScene] private ZRNCallItemDialog _shopTicketCallItem;
    [FromScene] private UITextPro _shopTicketValueText;
    /// <summary>
    /// True until SetGachaTicketInfo says otherwise. SetActive reads it, so a ticket that was
    /// switched off doesn't come back with the next scene.
    /// </summary>
    private bool _hasGachaTicket = true;

    /// <param name="ticketName">The text id of the ticket's name.</param>
    public void SetGachaTicketInfo(bool isEnable, int num, string assetName, string ticketName)
    {
        _hasGachaTicket = isEnable;
        _gachaTicketObject.SetActive(isEnable);
        _shopTicketObject.SetActive(false);
        _gachaTicketValueText.RichText.SetTextWithSeparator(num, Thousands);
        if (isEnable)
        {
            // The id is set before Init, here and for the shop ticket, so that Init runs with the
            // new ticket's id.
            _gachaTicketCallItem.itemId = ticketName;
            _gachaTicketCallItem.Init();
        }

        // Runs for a disabled ticket too, so its icon is kept up to date under the hidden object.
        ShowTicket(_gachaTicketIconImage, _gachaTicketCallItemObj, assetName);
    }

    public void SetShopTicketInfo(bool isEnable, ItemModel itemModel)
    {
        _shopTicketObject.SetActive(isEnable);
        _gachaTicketObject.SetActive(false);
        _shopTicketValueText.RichText.SetTextWithSeparator(itemModel.count, Thousands);
        if (isEnable)
        {
            // An item missing from the master falls back to the Empty record instead of throwing.
            _shopTicketCallItem.itemId = MasterManager.ItemInfoMaster.Records.GetValueOrDefault(itemModel.id, ItemInfoMasterRecord.Empty).ItemNameTextId;
            _shopTicketCallItem.Init();
            ShowTicket(_shopTicketItemImage, _shopTicketCallItem.Object, itemModel.ImageAsset);
        }
    }

    /// <summary>The explanation is found by the sprite's name, so it is offered only once the sprite is there.</summary>
    private static void ShowTicket(UIImage icon, SceneObject explanation, string assetName)
    {
        // If the icon already holds the sprite of this name, both parts show at once and nothing
        // is loaded again.
        var isLoaded = icon.Sprite?.Name == assetName;
        icon.Enabled = isLoaded;
        explanation.SetActive(isLoaded);
        if (!isLoaded)
        {
            // The old sprite is dropped first so that it can't appear under the new ticket. The
            // explanation returns only in the load callback.
            icon.Sprite = null;
            icon.LoadHidden(assetName, () => explanation.SetActive(true));
        }
    }

    private void UpdateViewState(Status status)
    {
        ShowLevel(status.Level, status.Exp);
        // The header shows bought and free coins as one sum, while the two gacha labels below
        // split them.
        _bitMoneyValueText.RichText.SetTextWithSeparator(status.MoneyStore + status.MoneyFree, Thousands);
        _gachaBitMoneyStoreValueText.RichText.SetTextWithSeparator(status.MoneyStore, Thousands);
        _gachaBitMoneyFreeValueText.RichText.SetTextWithSeparator(status.MoneyFree, Thousands);
        _primeIcon.SetActive(status.IsPrime);
        _boosterPrimeLockIcon.SetActive(!status.IsPrime);
        ShowBoost(status.Boost);
    }

    /// <summary>
    /// Experience is a running total, so the level's starting value is taken off both numbers. With
    /// a start of 1000, a next level at 1500 and 1200 points, the header shows 200 of 500.
    /// </summary>
    private void ShowLevel(int level, long exp)
    {
        var levels = MasterManager.PlayerExpMaster.Records;
        var start = levels.GetValueOrDefault(level, PlayerExpMasterRecord.Empty).PlayerExp;
        _playerLevelValueText.RichText.SetText(level);
        _currentExpValueText.RichText.SetTextWithSeparator(exp - start, Thousands);
        if (levels.TryGetValue(level + 1, out var next))
        {
            _playerExpGauge.SetValue(exp - start, next.PlayerExp - start);
            _nextExpValueText.RichText.SetTextWithSeparator(next.PlayerExp - start, Thousands);
        }
        else
        {
            // The last level has no next record: the gauge stays empty and the target is a dash,
            // while the points above the level's start still show.
            _playerExpGauge.SetValue(0, 1);
            _nextExpValueText.Text = "-";
        }
    }

    private void ShowBoost(BoostRecovery boost)
    {
        // Not only display: the shown points are also stored in the PlayerInfoModel.
        PlayerInfoModel.Get().BoosterPointLatest = boost.Points;

        // The gauge spans the prime cap for everybody, so that it shows what a membership would add.
        _boosterGauge.SetValue(boost.Points, BoostRecovery.CapFor(isPrime: true));
        // The text uses the player's own cap, so it can differ from the end of the gauge.
        _boosterValueText.Text = $"{CountText.OfBoost(boost.Points)}／{boost.Cap}";
        _boosterTimeRoot.SetActive(boost.IsRecovering);
        // Minutes and two-digit seconds: 125 seconds gives 2:05.
        _boosterTimeText.Text = $"{boost.SecondsToNext / 60}:{boost.SecondsToNext % 60:00}";
    }

    /// <summary>
    /// As a record struct it compares by value, so two snapshots with the same figures are equal.
    /// </summary>
    private readonly record struct Status(int Level, long Exp, int MoneyStore, int MoneyFree, bool IsPrime, BoostRecovery Boost)
    {
        public static Status Now
        {
            get
            {
                if (PlayerController.Player?.PlayerInfoUseCase is not { Model: { } player } useCase)
                {
                    // Without a player or its model, all values are zero or false.
                    return default;
                }

                var boost = BoostRecovery.Now();
                // Seconds are cleared when nothing recovers, so a leftover count neither shows nor
                // makes two otherwise equal snapshots differ.
                return new(player.Level, player.Exp, player.MoneyStore, player.MoneyFree, useCase.IsPrime, boost.IsRecovering ? boost : boost with { SecondsToNext = 0 });
            }
        }
    }
}
