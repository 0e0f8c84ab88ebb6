/*
 * Keeps the list of supported players and mirrors it in the slots. Setup takes the starting list;
 * Add and Remove send a request under the input guard and, on success, change the list, redraw the
 * slots and call the owner's callback. A click on a filled slot opens a dialog whose confirmation
 * leads to Remove.
 */
using PBAApiSupportReg;
using PBAApiSupportRemove;
using PBCommonSupport;
using Tempolane.Engine;
using Vay.FriendSupportNet;

namespace Vay;

/// <summary>The five support slots, filled ones first. They change only when the server has agreed.</summary>
public sealed class ZRNFriendSupportAvatarInfoManager : Component
{
    [FromScene] private List<ZRNFriendSupportAvatarInfo> _avatarInfos;
    [FromScene] private InputGuard _inputGuard;

    private List<SupportPlayer> _players = [];
    private Action? _inputButtonActiveAction;

    public int Count => _players.Count;

    /// <summary>
    /// Copies the players, ordered by SupportValidDt. A collection larger than SUPPORT_MAX is not
    /// taken over and the previous list stays. The callback is only stored, not called.
    /// </summary>
    public void Setup(IReadOnlyCollection<SupportPlayer> players, Action onChanged)
    {
        _inputButtonActiveAction = onChanged;
        if (players.Count <= FriendSupportConstant.SUPPORT_MAX)
        {
            _players = [.. players.OrderBy(player => player.SupportValidDt)];
        }

        ShowSlots();
    }

    /// <summary>The first slot that is empty or holds this player.</summary>
    public ZRNFriendSupportAvatarInfo? Find(SupportPlayer player) => _avatarInfos.Find(slot => slot.SupportPlayer == null || slot.SupportPlayer.PlayerId == player.PlayerId);

    public async Task Add(SupportPlayer player)
    {
        using var scope = _inputGuard.Auto();
        if (await ZRNFriendSupportReq.GetSupportReq(DestroyToken, player.SupportCode) is { SupportRegResult: SupportRegResult.Success })
        {
            // Appended at the end without sorting; the order by date is made in Setup.
            _players.Add(player);
            OnChanged();
        }
    }

    public async Task Remove(SupportPlayer player)
    {
        using var scope = _inputGuard.Auto();
        // A failed request gives null, which does not match the pattern either, so the list stays
        // unchanged.
        if (await ZRNFriendSupportReq.GetSupportRemoveReq(DestroyToken, player.PlayerId) is { SupportRemoveResult: SupportRemoveResult.Success })
        {
            _players.Remove(player);
            OnChanged();
        }
    }

    protected override void OnWake()
    {
        foreach (var slot in _avatarInfos)
        {
            // Subscribed once per slot; the player is read at the click, so later calls of Setup
            // need no new subscription.
            slot.Button.WhenClicked(() => AskToRemove(slot));
        }
    }

    private void AskToRemove(ZRNFriendSupportAvatarInfo slot)
    {
        if (slot.SupportPlayer is { } player)
        {
            NewDialogManager.I.OpenFriendSupportPlayerCheckDialog(slot.Object)?.SetCancel(player, () => Remove(player).Forget("Ending a support"));
        }
    }

    /// <summary>
    /// Slots come first, so the callback finds Count and the display already up to date.
    /// </summary>
    private void OnChanged()
    {
        ShowSlots();
        _inputButtonActiveAction?.Invoke();
    }

    /// <summary>
    /// Fills from index 0 without gaps: with two players, slots 0 and 1 are filled and the rest get
    /// null. Find relies on this to meet a player's own slot before an empty one.
    /// </summary>
    private void ShowSlots()
    {
        foreach (var (i, slot) in _avatarInfos.Index())
        {
            slot.Setup(_players.ElementAtOrDefault(i));
        }
    }
}
