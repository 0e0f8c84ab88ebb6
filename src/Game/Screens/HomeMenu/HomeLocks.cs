using static Vay.ZRNHomeMenuController;

namespace Vay;

/// <summary>Which of the home's controls are locked by the player's room and by the song that it is preparing.</summary>
public readonly record struct HomeLocks(TeamType Team, IDRoomSongSeq RoomStep, bool HasSelectedSong, bool IsInGroup, LetsPlaySongSeq GroupStep, bool IsEditingDeck)
{
    private const ButtonDisableFlag AllButBack = ButtonDisableFlag.All & ~ButtonDisableFlag.HeaderBack;
    private const ButtonDisableFlag BeforeSongChoice = ButtonDisableFlag.SubMenu | ButtonDisableFlag.MainMenuNotLive;
    private const ButtonDisableFlag AfterSongChoice = BeforeSongChoice | ButtonDisableFlag.Banner
        | ButtonDisableFlag.HeaderLevel | ButtonDisableFlag.HeaderBoost | ButtonDisableFlag.HeaderBitMoney | ButtonDisableFlag.HeaderConfig;

    /// <summary>The player is in a private room and has not chosen a song yet.</summary>
    public bool IsChoosingRoomSong => Team == TeamType.Teamno && RoomStep <= IDRoomSongSeq.Idle && !HasSelectedSong;

    public ButtonDisableFlag Flags => Team switch
    {
        TeamType.Teamno when RoomStep > IDRoomSongSeq.Idle => ButtonDisableFlag.All,
        TeamType.Teamno => HasSelectedSong ? AfterSongChoice : BeforeSongChoice,
        TeamType.Free when IsInGroup => GroupStep switch
        {
            < LetsPlaySongSeq.Entry => ButtonDisableFlag.All,
            <= LetsPlaySongSeq.DeckEdit => AllButBack,
            _ => IsEditingDeck ? AllButBack : ButtonDisableFlag.All,
        },

        // The room is left, or lost, before the screen is covered.
        _ when GroupStep >= LetsPlaySongSeq.AllPrepFinish => ButtonDisableFlag.All,
        _ => ButtonDisableFlag.None,
    };
}
