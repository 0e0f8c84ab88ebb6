/*
 * Lets the player pick one of the rewards of a reserved login and sends the choice to the server.
 * Init wires the items and buttons, Setup loads the reservation of a cell, and OnClosed lets go of
 * that cell. The toggles only move _currentSelectedRewardNo; OnDecidedAsync compares it with
 * _beforeChangeRewardNo to see whether a request is needed. The decide button's Interactable
 * doubles as the flag for a decision under way or finished, and the back key obeys it.
 */
using PBAApiLogboReserveReg;
using PBCommonLogbo;
using PBCommonObject;
using R3;
using Tempolane.Engine;
using Vay.Network;

namespace Vay;

/// <summary>The panel in the present box that chooses the reward of the next login.</summary>
public sealed partial class ZRNSelectNextLogboController : Component, PlatformEvent.IBackKeyHandler
{
    private const int InvalidIdAndDay = -1;

    [FromScene] private Animator _rootAnim;
    [FromScene] private ToggleGroup _itemsToggleGroup;
    [FromScene] private List<LoginBonusItem> _nextItems;
    [FromScene] private UIButton _primeLockButton;
    [FromScene] private UIButton _decideButton;
    [FromScene] private PrimeAppealDialog _primeAppealDialogPrefab;

    /// <summary>The whole box, which would cover the store.</summary>
    [FromScene] private AlphaGroup _box;

    private int _logboId;
    private int _reserveDay;
    private LogboReserveRewardNo _currentSelectedRewardNo;
    private LogboReserveRewardNo _beforeChangeRewardNo;
    private PresentItemCell? _presentItemCell;

    public Animator RootAnim => _rootAnim;

    /// <summary>Raised when a decision has ended, whether it changed anything or not.</summary>
    public Action? OnDecidedNextLoginBonus { get; set; }

    public void Init()
    {
        _decideButton.Interactable = true;
        ResetParameters();
        foreach (var item in _nextItems)
        {
            item.Init(_itemsToggleGroup);
            item.OnToggleOn = OnToggleOn;
        }

        // Each call of Init subscribes anew, so a second call would make one tap run its handler
        // twice.
        _primeLockButton.OnAcceptedClickAsObservable().Subscribe(_ => OnClickPrimeLockButton()).AddTo(this);
        _decideButton.OnAcceptedClickAsObservable().Subscribe(_ => OnDecidedAsync().Forget("Choosing the next login bonus")).AddTo(this);
    }

    public void Setup(PresentItemCell presentItemCell)
    {
        _decideButton.Interactable = true;
        _presentItemCell = presentItemCell;
        ResetParameters();
        // A cell without a reservation leaves the ids at -1 and the choice at Invalid, and no item
        // is set up.
        if (presentItemCell.LogboReserveBoxInfo is not { } entry)
        {
            return;
        }

        (_logboId, _reserveDay) = (entry.LogboReserveInfoId, entry.ReserveDay);
        // Both start from the stored reward, so deciding without touching a toggle sends nothing.
        var chosen = _currentSelectedRewardNo = _beforeChangeRewardNo = entry.ReserveRewardNo;
        if (MasterManager.LogboReserveRewardMaster.GetRecord(_logboId, _reserveDay) is { } day)
        {
            SetupItem(chosen, LogboReserveRewardNo._1, day.RewardComIdType1, day.RewardComId1, day.RewardComCount1);
            SetupItem(chosen, LogboReserveRewardNo._2, day.RewardComIdType2, day.RewardComId2, day.RewardComCount2);
            SetupItem(chosen, LogboReserveRewardNo.Prime, day.RewardComIdTypePrime, day.RewardComIdPrime, day.RewardComCountPrime);
        }

        RefreshPrimeLock();
    }

    public void OnClosed()
    {
        _nextItems.ForEach(item => item.SetEmpty());
        _presentItemCell = null;
    }

    /// <summary>Leaves the choice as it was, unless one is being sent or the panel is closing.</summary>
    public void OnPressBackKey()
    {
        // Turning the button off first makes a second press do nothing until Setup turns it on
        // again. No request is sent, so the reservation keeps its reward.
        if (_decideButton.Interactable)
        {
            _decideButton.Interactable = false;
            OnDecidedNextLoginBonus?.Invoke();
        }
    }

    /// <summary>
    /// Pushed and removed along with the enabled state, so a hidden panel does not catch the back
    /// key.
    /// </summary>
    protected override void OnEnable() => PlatformEvent.PushBackKeyHandler(this);

    protected override void OnDisable() => PlatformEvent.RemoveBackKeyHandler(this);

    /// <summary>
    /// A reward number is one above its place in _nextItems, so number 1 belongs to index 0.
    /// SetupItem skips a number that has no item in the list.
    /// </summary>
    private static int GetItemListIndex(LogboReserveRewardNo rewardNo) => (int)rewardNo - 1;

    private void ResetParameters()
    {
        _logboId = _reserveDay = InvalidIdAndDay;
        _currentSelectedRewardNo = _beforeChangeRewardNo = LogboReserveRewardNo.Invalid;
    }

    private void SetupItem(LogboReserveRewardNo selectedRewardNo, LogboReserveRewardNo targetRewardNo, ComIdType type, int id, int count) =>
        _nextItems.ElementAtOrDefault(GetItemListIndex(targetRewardNo))?.Setup(targetRewardNo, type, id, count, selectedRewardNo == targetRewardNo);

    private void RefreshPrimeLock() => _primeLockButton.SetActive(!PrimeOffer.IsPrime);

    private void OnToggleOn(LogboReserveRewardNo rewardNo)
    {
        // Invalid is ignored so that the last real choice stands.
        if (rewardNo != LogboReserveRewardNo.Invalid)
        {
            _currentSelectedRewardNo = rewardNo;
        }
    }

    private void OnClickPrimeLockButton() => PrimeOffer.Appeal(this, _primeAppealDialogPrefab, OnClickBecomePrimeAsync);

    private async Task OnClickBecomePrimeAsync()
    {
        (_box.Alpha, _box.TakesTouches) = (0, false);
        // The finally brings the box back even when the visit throws or is cancelled; the lock is
        // refreshed only after a visit that returned normally.
        try
        {
            await PrimeOffer.VisitStoreAsync(DestroyToken);
            RefreshPrimeLock();
        }
        finally
        {
            (_box.Alpha, _box.TakesTouches) = (1, true);
        }
    }

    private async Task OnDecidedAsync()
    {
        _decideButton.Interactable = false;
        try
        {
            // Copied before the request, because the toggles can still move
            // _currentSelectedRewardNo while it is under way, and the cell has to show what was
            // sent.
            var chosen = _currentSelectedRewardNo;
            if (chosen == _beforeChangeRewardNo)
            {
                return;
            }

            var result = await GameHttp.I.Send(new PBAApiLogboReserveRegReq { LogboReserveInfoId = _logboId, ReserveDay = _reserveDay, ReserveRewardNo = chosen });
            // The panel may have closed or the cell may be gone by the time the answer arrives, so
            // the cell is checked only now. With any other result the entry keeps its old reward.
            if (result is { Succeeded: true, Resp.LogboReserveRegResult: LogboReserveRegResult.Success } && _presentItemCell.Alive() is { LogboReserveBoxInfo: { } entry } cell)
            {
                entry.ReserveRewardNo = chosen;
                cell.SetupNextLoginBonus(entry);
            }
        }
        finally
        {
            // The early return and an exception pass here as well, so the owner is not left
            // waiting for the end.
            OnDecidedNextLoginBonus?.Invoke();
        }
    }
}
