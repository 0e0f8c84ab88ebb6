/*
 * Holds the home's stage of progress, its short ways to the global managers, and its per-frame and
 * closing work. The start-up chain advances _homeSequence, and OnUpdate reads it to know when
 * avatars may be sorted. OnDestroy takes back what the start-up registered or created: the chat
 * handler, the shared overlays, the voice bank and the avatars.
 */
using Tempolane.Engine;

namespace Vay;

/// <summary>The home: the festival square with its avatars, and the hub from which every other menu screen opens.</summary>
public sealed partial class ZRNHomeMenuController : UIMenuControllerBase
{
    [FromScene] private SceneObject _homeRoot;
    [FromScene] private SceneObject _homeModel;
    [FromScene] private InputGuard _inputGuard;
    [FromScene] private InputGuard _subInputGuard;
    [FromScene] private ZRNOutgameGlobalMenuController _mainMenu;

    private HomeSeq _homeSequence;
    private string _SceneKey = SceneKeyDef.HomeMenu;

    /// <summary>How far the start-up has come. It only moves forward.</summary>
    public enum HomeSeq { Init, DoneSetupAvatar, DoneSetupNetwork, DoneLoadPartScene, DoneRebuildPrevScene, Idle, ToInGame }

    public enum IDRoomSongSeq { Init, Idle, SongLot, GetSongConfig, DeckEdit, PrepFinish, StartingLive, ToInGame }

    public enum LetsPlaySongSeq { Init, Idle, Entry, DeckEditOpening, DeckEdit, PrepFinish, OfferEnd, PrepFinishOfferEnd, AllPrepFinish, StartingLive, ToInGame }

    public HomeSeq HomeSequence => _homeSequence;

    public ZRNOutgameGlobalMenuController MainMenu => _mainMenu;

    public InputGuard SubInputGuard => _subInputGuard;

    /// <summary>
    /// True only while the gacha menu is in front, and then if either the flag is set or a
    /// performance scene is found.
    /// </summary>
    public bool IsGachaPerformancing => MenuState == ZRNGrandMenuEnum.Gacha && (_isGachaPerformancing || SceneUtils.TryGetGachaPerformanceScene(out _));

    private static GameInstance Game => GameInstance.Instance!;

    private static SceneSystem Scenes => SceneSystem.Instance!;

    private static InputGuard GlobalGuard => GlobalCanvasManager.Instance!.InputGuard;

    private static CommonUIManager CommonUI => CommonUIManager.Instance!;

    public override void OnBeforeUnload()
    {
        _tutorialController.Release();
        base.OnBeforeUnload();
    }

    protected override void OnUpdate()
    {
        // No flashing is updated while a tutorial step runs; step 0 means none does.
        if (_isTutorial == 0)
        {
            UpdateFlashing();
        }

        if (_homeSequence >= HomeSeq.Idle)
        {
            _avatarOrder?.SortAvatars();
        }
    }

    /// <summary>
    /// At shutdown the global managers may be gone before the home. They are therefore tested here,
    /// not taken through the short properties above, which expect them to exist.
    /// </summary>
    protected override void OnDestroy()
    {
        base.OnDestroy();
        UnregisterHomeWebSocketPushEvents();
        // Follows the removal of the chat handler: the connection itself lives on, and only its
        // way of treating a loss changes.
        ChangeHomeWebSocketEventsOutGameToInGame();
        SoundManager.Instance.Alive()?.UnloadBank("BGM_RESULT");
        if (CommonUIManager.Instance is { } common)
        {
            common.RemoveOutgameHeader();
            common.RemoveIDRoomHeader();
            common.RemoveRoomInviteNotice();
            common.RemoveCommunication();
        }

        if (VolatileContext.Instance is { } context)
        {
            // The room of the live stays: the next home tells the server about it.
            context.LiveGroupId = 0;
        }

        ReleaseGuestVoice();
        ReleaseAvatarBodies();
    }
}
