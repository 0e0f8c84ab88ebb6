using static Vay.ZRNHomeMenuController;

namespace Vay;

/// <summary>What decides which of the home's controls can be used: the player's room, the song that it is preparing, the tutorial, and what lies over the home.</summary>
/// <param name="TutorialStep">The step to which the home leads a new player, or none.</param>
/// <param name="HasScreenOver">A screen stands over the home and all that opens inside it, with a way back of its own.</param>
/// <param name="IsStageCovered">The square's chat and the room's header would lie on the controls of another screen.</param>
public readonly record struct HomeLocks(
    TeamType Team, IDRoomSongSeq RoomStep, bool HasSelectedSong, bool IsInGroup, LetsPlaySongSeq GroupStep, int TutorialStep, bool HasScreenOver, bool IsStageCovered)
{
    private const ButtonDisableFlag BeforeSongChoice = ButtonDisableFlag.SubMenu | ButtonDisableFlag.MainMenuNotLive;
    private const ButtonDisableFlag AfterSongChoice = BeforeSongChoice | ButtonDisableFlag.Banner
        | ButtonDisableFlag.HeaderLevel | ButtonDisableFlag.HeaderBoost | ButtonDisableFlag.HeaderBitMoney | ButtonDisableFlag.HeaderConfig;

    public bool IsInTutorial => TutorialStep != ZRNTutorialHomeController.NoStep;

    /// <summary>The player is in a private room and has not chosen a song yet.</summary>
    public bool IsChoosingRoomSong => Team == TeamType.Teamno && RoomStep <= IDRoomSongSeq.Idle && !HasSelectedSong;

    /// <summary>Nobody writes any more once a room's song is drawn or a group's live begins.</summary>
    public bool IsChatLocked => IsInTutorial || RoomStep > IDRoomSongSeq.Idle || GroupStep >= LetsPlaySongSeq.StartingLive;

    public ButtonDisableFlag Flags => (OfRoom & ~(HasScreenOver ? ButtonDisableFlag.HeaderBack : ButtonDisableFlag.None))
        | (IsInTutorial ? ButtonDisableFlag.Banner : ButtonDisableFlag.None)
        | (IsStageCovered ? ButtonDisableFlag.IdRoomHeader : ButtonDisableFlag.None);

    /// <summary>The room is left, or lost, before a live that starts covers the screen.</summary>
    private ButtonDisableFlag OfRoom => Team switch
    {
        _ when RoomStep > IDRoomSongSeq.Idle || GroupStep >= LetsPlaySongSeq.AllPrepFinish => ButtonDisableFlag.All,
        TeamType.Teamno => HasSelectedSong ? AfterSongChoice : BeforeSongChoice,
        TeamType.Free when IsInGroup => GroupStep is >= LetsPlaySongSeq.Entry and <= LetsPlaySongSeq.DeckEdit
            ? ButtonDisableFlag.All & ~ButtonDisableFlag.HeaderBack
            : ButtonDisableFlag.All,
        _ => ButtonDisableFlag.None,
    };
}
