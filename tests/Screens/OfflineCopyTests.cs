/*
 * Runs the game by turns with and without a server session on the same save folder, and checks
 * which data survive. A test sets _isOnline and calls Restart; BeforeStart reads the flag and
 * connects the session only when it is true. The server's copy has to be downloaded before a run
 * without it can show the account's data.
 */
using Tempolane.Engine;
using Vay;

namespace Tempolane.Tests.Screens;

/// <summary>Who has copied an account's data plays them without the server, in the same folder.</summary>
public sealed class OfflineCopyTests : ScreenFixture
{
    private readonly OnlineSession _online = new();
    /// <summary>
    /// Field initialisers run before the base constructor, so the flag and the session are ready
    /// even if BeforeStart is called during construction.
    /// </summary>
    private bool _isOnline = true;

    public override void Dispose()
    {
        // The game ends before the session it may still be using.
        base.Dispose();
        _online.Dispose();
    }

    [Fact]
    public void The_server_still_knows_the_player_after_a_run_without_it()
    {
        var account = PlayerController.PlayerId;
        Finish(ServerDataSave.DownloadServerData());
        _isOnline = false;
        Restart();
        Assert.True(DebugSettingsAsset.IsOffline);
        _isOnline = true;
        Restart();
        Assert.Equal(account, PlayerController.PlayerId);
    }

    [Fact]
    public void Who_began_offline_is_replaced_only_after_a_question_and_then_kept_beside_the_copy()
    {
        var account = PlayerController.PlayerName;
        _isOnline = false;
        Restart();
        ServerDataSave.UpdateName("Wren");
        _isOnline = true;
        Restart();
        NewDialogManager.I.OpenUserdataCreateDialog();
        Tap("CreateButton");
        Until(IsAsked, "the question");
        Picture("offline copy replaces");
        Press(Key.Return);
        // Enter takes the choice that copies nothing: the offline name stands and no copy time is
        // set.
        Assert.Equal(("Wren", 0), (OfflineName(), ZRNUserdataCreateDialog.LastCopyTime));

        Tap("CreateButton");
        Until(IsAsked, "the question");
        Tap("Buttons/Ok");
        Until(() => ZRNUserdataCreateDialog.LastCopyTime != 0 && CanTap("CloseButton"), "the copy");
        Assert.Equal(account, OfflineName());
        // The replaced offline data are moved to a numbered folder beside the copy, not deleted.
        Assert.Contains("Wren", File.ReadAllText(Path.Combine(ServerDataSave.FolderPath + ".backup1", "UserProfile.json")), StringComparison.Ordinal);

        // The account's own copy is replaced as announced.
        Tap("CreateButton");
        Until(() => CanTap("CloseButton"), "the second copy");
        Assert.IsType<ZRNUserdataCreateDialog>(TopDialog);
        // The second copy replaces data that came from this same account, so it asks nothing and
        // makes no further backup.
        Assert.False(Directory.Exists(ServerDataSave.FolderPath + ".backup2"));

        bool IsAsked() => Texts().Exists(text => text.StartsWith("Wren plays offline here already", StringComparison.Ordinal));

        // Read from the saved document, because PlayerController holds the online account during
        // this run.
        static string OfflineName() => ServerDataSave.GetDocument("UserProfile").Text("profileInfo.playerName");
    }

    protected override void BeforeStart()
    {
        if (_isOnline)
        {
            _online.Connect();
        }
    }
}
