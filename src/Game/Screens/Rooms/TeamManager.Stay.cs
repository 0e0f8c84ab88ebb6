using Tempolane.Engine;

namespace Vay;

// What is open or on its way for the player's room, its song or their group ends with it, by whatever way.
public sealed partial class TeamManager
{
    /// <summary>The player is in a room that has not drawn its song yet: they may choose, invite and leave.</summary>
    public Lifespan Stay => field ??= new(this);

    /// <summary>The way of a private room's song into its live. It goes on when the room breaks up, and ends when the player leaves or enters another.</summary>
    public Lifespan Song => field ??= new(this);

    /// <summary>Ends when the player is out of their group.</summary>
    public Lifespan Group => field ??= new(this);

    /// <summary>The news that the player's private room is gone, until a home has told them. A live or a story may lie before it.</summary>
    public string? EndOfRoom { get; set; }

    /// <summary>The room is gone although the player has not left it.</summary>
    /// <param name="news">Told only about a private room: another square is as good.</param>
    public void LoseRoom(string news)
    {
        var untold = EndOfRoom;
        if (IsSelfInIDRoom)
        {
            untold = news;
            Header?.Hide();
        }

        ResetTeamInfo();
        EndOfRoom = untold;
    }

    private void JoinGroup(RoomRole role, int liveGroupIndex)
    {
        (LetsPlayRole, LetsPlayGroupIndex) = (role, liveGroupIndex);
        if (!Group.IsRunning)
        {
            Group.Begin();
        }
    }

    private void ResetSelfLetsPlayInfo()
    {
        (LetsPlayRole, LetsPlayGroupIndex) = (RoomRole.None, InvalidLetsPlayGroupIndex);
        if (Group.IsRunning)
        {
            Group.End();
            Home?.OnLetsPlayGroupDeleteForPlayer();
        }
    }
}
