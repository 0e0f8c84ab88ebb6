using Tempolane.StandIn;
using Vay;
using Vay.Ingame;

namespace Tempolane.Tests.Screens;

/// <summary>A song that comes from the server: its rows with the tables, its files when they are needed.</summary>
public sealed class AddedSongTests : PlayingFixture
{
    private readonly OnlineSession _online = new();

    private StandInServer Server => _online.Server;

    private static bool IsHere => ResourceManager.Content.SizeToDownload([AddedSong.PackageKey]) == 0;

    public override void Dispose()
    {
        base.Dispose();
        _online.Dispose();
    }

    [Fact]
    public void It_is_played_from_the_list_to_its_result_and_comes_again_after_its_space_was_freed()
    {
        GoHome();
        ChooseAddedSong();
        Picture("added-song-list");
        Assert.False(IsHere);
        Play();
        Assert.True(IsHere);
        Picture("added-song-live");
        PlayOn();
        WaitForRewards();
        Picture("added-song-result");
        Assert.True(_online.Player.Records.ContainsKey((AddedSong.Id, (int)Context.SelectedDifficulty)));
        LeaveResult();

        ZRNConfigOtherView.DoCacheClear();
        AcceptDownload();
        Assert.False(IsHere);
        ChooseAddedSong();
        Play();
        Assert.True(IsHere);
    }

    protected override void BeforeStart()
    {
        Server.PublishAddedSong();
        _online.Connect();
    }

    private void GoHome()
    {
        GameInstance.Instance!.GotoHomeMenuScene(NeedCheckDownload: true, isTutorialEnd: false);
        AcceptDownload();
    }

    private void AcceptDownload()
    {
        TapWhenReady("Download");
        WaitFor(() => IsHomeIdle, "the home");
    }

    private void ChooseAddedSong()
    {
        TapWhenReady("ToSongSelect");
        WaitFor(() => CanTap("SelectButton"), "the songs");
        for (var turns = 0; Text("SelectedSong/SongName") != AddedSong.Title; turns++)
        {
            Assert.True(turns < 20, "The song is not on the wheel");
            Press(Tempolane.Engine.Key.Down);
        }
    }

    private void Play()
    {
        Tap("SelectButton");
        TapWhenReady("ToLiveOrPrimeButton");
        StartSong();
        Assert.Equal(AddedSong.Id, Context.SelectedSongInfoId);
    }
}
