/*
 * Checks from a table what a HomeFront lets come up over the home in a given situation. The rows
 * are copies of Free with a few fields changed, and the test turns the three Admits properties
 * into one string to compare with the row's own. It works on plain values and opens no screen.
 */
using Vay;
using Xunit;
using static Vay.ZRNHomeMenuController;

namespace Tempolane.Tests.Screens;

public class HomeFrontTests
{
    /// <summary>
    /// All three sequences are idle and the flags are left at their defaults; a row's copy changes
    /// just the fields it names and leaves this value as it is.
    /// </summary>
    private static readonly HomeFront Free = new() { Start = HomeSeq.Idle, RoomStep = IDRoomSongSeq.Idle, GroupStep = LetsPlaySongSeq.Idle };

    /// <summary>What is in front of the home, and which of the pop-ups, the invitations and a lost server it admits.</summary>
    private static readonly (string Front, HomeFront Value, string Admitted)[] Cases =
    [
        ("the home alone", Free, "pop-ups invitations loss"),
        ("its start", Free with { Start = HomeSeq.DoneRebuildPrevScene }, "pop-ups loss"),
        ("a lesson", Free with { IsInTutorial = true }, "loss"),
        ("another screen or a dialog", Free with { IsCovered = true }, "invitations loss"),
        ("a login bonus", Free with { IsCovered = true, HasPopUpScreen = true }, "loss"),
        ("a draw", Free with { IsCovered = true, IsDrawing = true }, "loss"),
        ("the way back to a lost server", Free with { IsWithoutOthers = true }, "pop-ups loss"),
        ("a group of which the home has not heard yet", Free with { IsInGroup = true }, "loss"),
        ("a group's preparation", Free with { IsInGroup = true, GroupStep = LetsPlaySongSeq.DeckEdit }, "loss"),
        ("a group's last count-down, without its server", Free with { GroupStep = LetsPlaySongSeq.AllPrepFinish }, ""),
        ("a room's song draw", Free with { RoomStep = IDRoomSongSeq.SongLot }, "loss"),
        ("a room's live that starts", Free with { RoomStep = IDRoomSongSeq.StartingLive }, ""),
        ("a live that starts from the song select", Free with { IsCovered = true, IsSongStarting = true }, ""),
    ];

    [Fact]
    public void What_is_in_front_decides_what_else_may_come() => Assert.All(Cases, static row =>
    {
        // The first two words bring their own trailing space and Trim removes one left at the end,
        // so a row that admits nothing gives an empty string.
        var (pops, invites, loss) = (row.Value.AdmitsPopUps ? "pop-ups " : "", row.Value.AdmitsInvitations ? "invitations " : "", row.Value.AdmitsLostServer ? "loss" : "");
        // The row's name stands on both sides so that a failed comparison tells which row it was.
        Assert.Equal((row.Front, row.Admitted), (row.Front, (pops + invites + loss).Trim()));
    });
}
