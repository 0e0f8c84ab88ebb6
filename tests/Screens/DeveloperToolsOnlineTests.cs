/*
 * Drives the debug menu's copying of server data into the local store, once to its end and once
 * with a refusal on the way. OpenQuestion brings up the confirmation, which each test then answers
 * with OK. Documents reads a folder as file names with their contents, so whole stores can be
 * compared.
 */
using PBAApiFollowList;
using Tempolane.Engine;
using Tempolane.StandIn;
using Vay;

namespace Tempolane.Tests.Screens;

public sealed class DeveloperToolsOnlineTests : OnlineScreenFixture
{
    private static string Store => Path.Combine(DataFolder.Path, "SavedServerData");

    private static string Backup => Store + ".backup1";

    [Fact]
    public void Copying_the_server_data_asks_first_and_fills_the_store()
    {
        // A score that is easy to recognise is set on the account first; finding 4321 in the store
        // later shows that the account's records arrived.
        Account.RecordOf(100200, 1).HighScore = 4321;
        OpenQuestion();
        // Asking alone must leave the disk as it is; the backup is expected after OK.
        Assert.False(Directory.Exists(Backup));
        TapText("OK");
        Until(() => Texts().Contains("Copied the server data"), "the copy");
        Picture("DevServerCopied");

        Assert.Contains(Account.Name, ServerDataSave.GetJson("UserProfile"));
        Assert.Contains("4321", ServerDataSave.GetJson("PlayerAssetScore"));
        Assert.True(Directory.Exists(Backup));
        Assert.True(CanTap("CopyServer"));
        Assert.StartsWith(new Uri(Server.Address).Authority + " ", Text("Version"));
    }

    [Fact]
    public void A_copy_that_breaks_off_halfway_changes_nothing_and_says_so()
    {
        OpenQuestion();
        // Read while the question is still open, so nothing of the copy can be in it.
        var before = Documents(Store);
        Server.Refuse<PBAApiFollowListReq>(PBCommon.CommonResponseCode.ErrMaintenance);
        TapText("OK");
        Until(() => CanTap("Close"), "the server's refusal");

        // The game starts over, and the notice would be gone by the time that everything is quiet again.
        TapInHaste("Close");
        Until(() => Texts().Any(text => text.Contains("did not arrive")), "the notice");
        Picture("DevServerRefused");
        Assert.Equal(before, Documents(Store));
        // The backup exists even though the copy failed, and it matches the store as it was
        // before.
        Assert.Equal(before, Documents(Backup));
        Assert.True(CanTap("CopyServer"));
    }

    /// <summary>Without that of the login, which every start writes.</summary>
    private static Dictionary<string, string> Documents(string folder) =>
        Directory.GetFiles(folder).Where(path => !path.Contains("PlayerLogin_temp")).ToDictionary(path => Path.GetFileName(path), File.ReadAllText);

    private void OpenQuestion()
    {
        Open<BootMenuController>(SceneKeyDef.BootMenu);
        Press(Key.F1);
        Tap("CopyServer");
    }
}
