/*
 * Checks what an offline player has at the very first start, and which vocals are opened when the
 * game knows more songs than the saved files. Both tests load the master tables first, because the
 * expected number of vocals is the sum over all songs in SongSoundMaster.
 */
using R3;
using Tempolane.Engine;
using Vay;
using Xunit;

namespace Tempolane.Tests.PlayerData;

public sealed class NewPlayerTests : PlayerDataFixture
{
    [Fact]
    public void An_empty_data_folder_gives_a_full_first_evening()
    {
        Run(MasterManager.LoadMastersFromLocal());
        Load();
        Assert.True(PlayerController.IsFirstProgress());
        // Wrapped in an observable so that Run can drive frames until the preparation has ended.
        Assert.True(Run(Observable.FromAsync(async _ => await NewPlayer.PrepareAsync())));
        var name = PlayerController.PlayerName;
        Assert.NotEmpty(name);

        // From here on everything has to come from disk, which shows that the preparation was
        // saved.
        Restart();
        Assert.False(PlayerController.IsFirstProgress());
        Assert.Equal([1003, 1009, 1012, 1018, 1027], DeckDataModel.Get().GetDeck());
        Assert.Equal(name, ServerDataSave.GetDocument("UserProfile").Text("profileInfo.playerName"));
        Assert.Equal(12, ServerDataSave.GetDocument("PlayerAssetTutorial").Items("playerTutorialInfo.tutorialInfoList").Count());
        Assert.Equal(MasterManager.SongSoundMaster.Records.Values.Sum(vocals => vocals.Count), ServerDataSave.GetDocument("PlayerAsset").Items("playerSongInfo.songVocalInfoList").Count());
        Assert.True(ServerDataSave.GetDocument("SongFavo").Has("favoriteSongInfoIdList"));
    }

    /// <summary>Offline nothing can be opened, so a vocal that came with an update is open, also the second one of a song that the files know. What a server had locked stays locked in a copy of its data.</summary>
    [Theory]
    [InlineData("1", true)]
    [InlineData("1042", false)]
    public void Vocals_newer_than_the_files_are_open_offline(string playerId, bool opens)
    {
        Run(MasterManager.LoadMastersFromLocal());
        // The capital ID occurs only as the value to replace; the keys are spelled with Id and
        // stay intact.
        ServerDataSave.WriteJson("""{"playerSongInfo":{"playerId":"ID","songVocalInfoList":[{"songInfoId":100500,"vocalIndex":100,"isOpen":true,"playFinishCount":"7"}]}}""".Replace("ID", playerId, StringComparison.Ordinal), "PlayerAsset");
        NewPlayer.OpenSongs();
        var vocals = ServerDataSave.GetDocument("PlayerAsset").Items("playerSongInfo.songVocalInfoList").ToList();
        Assert.Equal(opens ? MasterManager.SongSoundMaster.Records.Values.Sum(vocals => vocals.Count) : 1, vocals.Count);
        // The vocal already in the file stays first with its count, which is stored as a string
        // and read as a number.
        Assert.Equal(7, vocals[0].Long("playFinishCount"));
    }
}
