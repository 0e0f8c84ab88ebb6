/*
 * Shows how many song tickets the player holds. Setup finds the ticket item of the running
 * collaboration and fills its icon and dialog, then calls UpdateTicketNum, which sets visibility
 * and counts. UpdateTicketNum can be called alone once a count has changed, as it reads the items
 * afresh.
 */
using R3;
using Tempolane.Engine;

namespace Vay;

/// <summary>The tickets that open songs, for whom a server keeps them: the normal ones, and those of a running collaboration.</summary>
public sealed class SongTickets : Component
{
    public const int NormalSongTicketItemId = 2010;

    [FromScene] private UIButton _ticketButton;
    [FromScene] private SceneObject _normalTicket;
    [FromScene] private RichText _normalTicketNum;
    [FromScene] private SceneObject _collaborationTicket;
    [FromScene] private RichText _collaborationTicketNum;
    [FromScene] private UIImage _collaborationTicketIcon;
    [FromScene] private ZRNCallItemDialog _collaborationTicketDialog;

    /// <summary>The ticket of the running collaboration event; 0 without one.</summary>
    public int CollaborationSongTicketItemId { get; private set; }

    public void Setup(EventModel? currentEvent)
    {
        // Set first, because the rest of Setup and UpdateTicketNum depend on it. Without a
        // collaboration, icon and dialog keep their old content, but the ticket is hidden.
        CollaborationSongTicketItemId = CheckCollabEvent(currentEvent);
        if (CollaborationSongTicketItemId != 0)
        {
            _collaborationTicketIcon.LoadImage(ItemModel.Get(CollaborationSongTicketItemId).ImageAsset);
            // Built the same in every culture: item 2010 would give "TXT_GEN@Name_Item_2010".
            _collaborationTicketDialog.itemId = FormattableString.Invariant($"TXT_GEN@Name_Item_{CollaborationSongTicketItemId}");
        }

        UpdateTicketNum();
    }

    public void UpdateTicketNum()
    {
        var isOnline = !DebugSettingsAsset.IsOffline;
        _ticketButton.SetActive(isOnline);
        _normalTicket.SetActive(isOnline);
        _collaborationTicket.SetActive(isOnline && CollaborationSongTicketItemId != 0);
        _normalTicketNum.SetCount(ItemModel.Get(NormalSongTicketItemId).count);
        // The id 0 means no ticket, so no item is looked up for it.
        _collaborationTicketNum.SetCount(CollaborationSongTicketItemId == 0 ? 0 : ItemModel.Get(CollaborationSongTicketItemId).count);
    }

    protected override void OnWake() => _ticketButton.OnAcceptedClickAsObservable()
        .Subscribe(_ => NewDialogManager.I.OpenPossessionTicketDialog()?.SetDisableLifetimeParent(Object).Setup(PBCommonItem.ItemType.Songticket)).AddTo(this);

    /// <summary>
    /// Follows event, song and item: the event must be an open collaboration, its first song that
    /// passes FilterCollabSong is taken, and the item that opens this song's default vocal is the
    /// ticket. A missing link anywhere gives 0.
    /// </summary>
    private static int CheckCollabEvent(EventModel? current) =>
        current is { EventType: PBCommonEvent.EventType.Collabo, Period: EventModel.PeriodType.Open }
        && current.SongInfoList.Values.FirstOrDefault(entry => SongListFilter.FilterCollabSong(entry.Song.Id)) is { } collab
            ? MasterManager.SongSoundMaster.GetRecord(collab.Song.Id, SongSoundMaster.DefaultVocalIndex)?.OpenItemInfoId ?? 0
            : 0;
}
