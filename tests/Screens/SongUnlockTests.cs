/*
 * Checks that a locked song opens for three of its own tickets and stays locked for fewer.
 * BeforeStart rewrites the server's tables to create the lock and the ticket; OpenWithTickets then
 * sets the account's stock and opens the screen on the song.
 */
using System.Text.RegularExpressions;
using Tempolane.StandIn;
using Vay;

namespace Tempolane.Tests.Screens;

/// <summary>The running event is a collaboration, whose song is locked behind a ticket of its own.</summary>
public sealed class SongUnlockTests : OnlineScreenFixture
{
    /// <summary>
    /// Both ids are also written out in the patterns of BeforeStart and must be changed there too.
    /// </summary>
    private const int Song = 100500;
    private const int Ticket = 2011;

    [Fact]
    public void A_collaboration_song_is_unlocked_with_its_own_tickets_and_then_starts()
    {
        OpenWithTickets(5);
        Picture("song locked");
        Assert.Equal("5", Text("CollaborationTicket/Value"));
        Tap("SelectButton");
        Assert.Contains(MasterManager.GetText("TXT_UI@SongSelect_SongUnlock_Desc2"), Texts());
        Picture("song unlock whole");
        Tap("OkButton");
        Until(() => TopDialog is ZRNSongSelectSongLockedOpenDialog, "the announcement");
        Seconds(0.5);
        Assert.Contains(SongModel.Get(Song).Title, Texts(TopDialog!.Object));
        TapText("OK");
        // The price of 3 comes off the 5 special tickets, and the normal ones stay untouched.
        Assert.Equal(("2", $"{Players.StartingSongTickets}"), (Text("CollaborationTicket/Value"), Text("NormalTicket/Value")));
        Picture("song unlocked whole");

        Tap("SelectButton");
        Tap("ToLiveOrPrimeButton");
        Until(() => TopScene == SceneKeyDef.Matching, "the choice of the difficulty");
        Assert.Equal(Song, VolatileContext.Instance.SelectedSongInfoId);
    }

    [Fact]
    public void Too_few_tickets_leave_the_song_locked()
    {
        OpenWithTickets(2);
        Tap("SelectButton");
        Picture("song unlock short");
        // With 2 tickets against a price of 3, the value shown is the missing 1, without a sign.
        Assert.Equal(("1", true, false), (Text("AfterPossesionValueText"), IsShown("NotEnoughCostText"), CanTap("OkButton")));
        Back();
        Assert.True(CanTap("SelectButton"));
        Assert.Empty(Server.Received<PBAApiSongOpen.PBAApiSongOpenReq>());
    }

    protected override void BeforeStart()
    {
        Change("EventTable", "^2,Story,", "2,Collabo,");
        Change("SongInfoTable", "^(100500,.*),,THREEORTWO", "$1,true,THREEORTWO");
        // Fills the two empty columns before the flag with ticket 2011 and the price 3.
        Change("SongSoundTable", "^(100500,.*),,,(true|false)", "$1,2011,3,$2");
        Change("ItemInfoTable", "^2010(,.*)$", "$0\n2011$1");
        base.BeforeStart();

        // Multiline lets ^ and $ match at each row. Regex.Replace returns its input when nothing
        // matches, so the patterns must follow the tables' columns.
        void Change(string table, string pattern, string replacement) =>
            Server.Tables.Publish(table, Regex.Replace(Server.Tables.Csv(table), pattern, replacement, RegexOptions.Multiline));
    }

    private void OpenWithTickets(int count)
    {
        // Comes before Restart, so that the client starts with the new stock.
        Server.Edit(() => Account.Items[Ticket] = count);
        Restart();
        Open<ZRNSongSelectSceneController>("ZRNSongSelect?song=100500");
        Seconds(0.3);
    }
}
