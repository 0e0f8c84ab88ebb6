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
        Assert.True(Run(Observable.FromAsync(async _ => await NewPlayer.PrepareAsync())));
        var name = PlayerController.PlayerName;
        Assert.NotEmpty(name);

        Restart();
        Assert.False(PlayerController.IsFirstProgress());
        Assert.Equal([1003, 1009, 1012, 1018, 1027], DeckDataModel.Get().GetDeck());
        Assert.Equal(name, ServerDataSave.GetDocument("UserProfile").Text("profileInfo.playerName"));
        Assert.Equal(12, ServerDataSave.GetDocument("PlayerAssetTutorial").Items("playerTutorialInfo.tutorialInfoList").Count());
        Assert.Equal(MasterManager.SongSoundMaster.Records.Values.Sum(vocals => vocals.Count), ServerDataSave.GetDocument("PlayerAsset").Items("playerSongInfo.songVocalInfoList").Count());
        Assert.True(ServerDataSave.GetDocument("SongFavo").Has("favoriteSongInfoIdList"));
    }
}
