/*
 * Copies overlays from their prefabs on demand, each under its own root, and destroys them on
 * request. For each overlay a field holds the copy and a property reads it, giving null once the
 * object is destroyed. The create methods go through that property, so calling them twice makes no
 * second copy, and calling them after a removal makes a new one. OnWake settles which manager is
 * the Instance through which others reach all this.
 */
using Tempolane.Engine;

namespace Vay;

/// <summary>Creates and owns the overlays that outlive the menu screens below them. Each exists at most once.</summary>
public sealed partial class CommonUIManager : Component
{
    [FromScene] private InputGuard _inputGuard;
    [FromScene] private Transform _outgameHeaderRoot;
    [FromScene] private ZRNOutgameHeaderController _outgameHeaderPrefab;
    [FromScene] private Transform _storeMenuRoot;
    [FromScene] private ZRNStoreMenuController _storeMenuPrefab;
    [FromScene] private Transform _idRoomHeaderRoot;
    [FromScene] private ZRNIDRoomHeader _idRoomHeaderPrefab;
    [FromScene] private Transform _roomInviteNoticeRoot;
    [FromScene] private ZRNIDRoomInviteNotice _roomInviteNoticePrefab;
    [FromScene] private Transform _communicateRoot;
    [FromScene] private ZRNCommunicateController _communicatePrefab;
    private ZRNOutgameHeaderController? _outgameHeaderObject;
    private ZRNStoreMenuController? _storeMenu;
    private ZRNIDRoomHeader? _idRoomHeader;
    private ZRNIDRoomInviteNotice? _roomInviteNotice;
    private ZRNCommunicateController? _communicate;

    /// <summary>
    /// Gives null once the manager is destroyed, which lets a later one take its place in OnWake.
    /// </summary>
    public static CommonUIManager? Instance { get => field.Alive(); private set; }

    /// <summary>Lies over all overlays, and with them over the screens below.</summary>
    public InputGuard InputGuard => _inputGuard;

    /// <summary>
    /// Read the overlays through these properties, since a field can still refer to an object that
    /// was destroyed elsewhere.
    /// </summary>
    public ZRNOutgameHeaderController? OutgameHeader => _outgameHeaderObject.Alive();

    public ZRNStoreMenuController? StoreMenu => _storeMenu.Alive();

    public ZRNIDRoomHeader? IDRoomHeader => _idRoomHeader.Alive();

    public ZRNIDRoomInviteNotice? RoomInviteNotice => _roomInviteNotice.Alive();

    public ZRNCommunicateController? Communicate => _communicate.Alive();

    /// <summary>Creates the header if there is none.</summary>
    public ZRNOutgameHeaderController CreateOutgameHeader() => _outgameHeaderObject = OutgameHeader ?? _outgameHeaderPrefab.Copy(_outgameHeaderRoot);

    public void RemoveOutgameHeader() => Remove(ref _outgameHeaderObject);

    /// <summary>
    /// The back button has a flag of its own, so it can stay usable while the other buttons are
    /// off. Without a header nothing happens.
    /// </summary>
    public void SetInteractableOutgameHeader(bool active, bool BackActive)
    {
        OutgameHeader?.SetBackButtonInteractable(BackActive);
        OutgameHeader?.SetButtonsInteractable(active, active, active, active);
    }

    public void CreateStoreMenu() => _storeMenu = StoreMenu ?? _storeMenuPrefab.Copy(_storeMenuRoot);

    public void RemoveStoreMenu() => Remove(ref _storeMenu);

    public void CreateIDRoomHeader()
    {
        // OnInstantiate must run once for each new copy, hence the explicit check in place of the
        // shorter form used for the other overlays.
        if (IDRoomHeader == null)
        {
            _idRoomHeader = _idRoomHeaderPrefab.Copy(_idRoomHeaderRoot);
            _idRoomHeader.OnInstantiate();
        }
    }

    public void RemoveIDRoomHeader() => Remove(ref _idRoomHeader);

    public void CreateRoomInviteNotice() => _roomInviteNotice = RoomInviteNotice ?? _roomInviteNoticePrefab.Copy(_roomInviteNoticeRoot);

    public void RemoveRoomInviteNotice() => Remove(ref _roomInviteNotice);

    public void CreateCommunication(ZRNFreePostRootParam freePostRootParam)
    {
        _communicate = Communicate ?? _communicatePrefab.Copy(_communicateRoot);
        // Runs on every call, so an overlay that already exists takes on the new parameter.
        _communicate.SetUp(freePostRootParam);
    }

    public void RemoveCommunication() => Remove(ref _communicate);

    protected override void OnWake()
    {
        // A second manager destroys its own object and leaves the first one registered.
        if (Instance != null)
        {
            Object.Destroy();
            return;
        }

        Instance = this;
    }

    /// <summary>
    /// Takes the field by reference so that it can empty it. An overlay that is missing or already
    /// destroyed is no error.
    /// </summary>
    private static void Remove<T>(ref T? overlay) where T : Component
    {
        overlay.Alive()?.Object.Destroy();
        overlay = null;
    }
}
