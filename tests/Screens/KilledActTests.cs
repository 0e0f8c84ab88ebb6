/*
 * Runs whole acts of a player in the live game and checks that the files each act writes belong
 * together. Apart from the table update, a test prepares the game, opens a DiskSteps right before
 * the act, waits until the act is over and has AssertWhole check it against a number of files.
 * Tests with an account set _online before they restart, because BeforeStart connects it on the
 * way up. The table update instead provokes a failed write and reads from the server's last
 * request which version the game still claimed to have.
 */
using PBAApiMasterData;
using R3;
using Tempolane.Engine;
using Vay;
using Vay.Ingame;

namespace Tempolane.Tests.Screens;

/// <summary>One act of the player changes several files. Wherever its writing is cut off, the next start finds all of it or none.</summary>
public sealed class KilledActTests : ScreenFixture
{
    private const int Song = 100100;
    private OnlineSession? _online;

    public override void Dispose()
    {
        base.Dispose();
        _online?.Dispose();
    }

    [Fact]
    public void A_level_up()
    {
        var card = CardModel.Get(1003);
        using var steps = new DiskSteps();
        Assert.True(card.LevelUp());
        Finish(card.SendServerLevelUp());
        steps.AssertWhole(files: 2);
    }

    [Fact]
    public void A_result()
    {
        var context = VolatileContext.Instance;
        context.SetSongSelectedInfoForLetsPlay(Song, SongSoundMaster.DefaultVocalIndex);
        (context.SelectedDifficulty, context.IngameSceneKey) = (ChartPlayer.Difficulty.Easy, SceneKeyDef.MVModeStage);
        context.Is2DMode = context.IsRetry = true;
        DebugGameConfigModel.Get().IngamePlayMode = ChartPlayer.PlayMode.APAuto;
        SceneSystem.Instance!.ChangeMainScene<Gpf.SceneBase>(SceneKeyDef.MVModeStage, new VaySceneEntryParamBase());
        // DiskSteps opens only once the song is playing, so that the preparation stays out of the
        // six files expected at its end.
        Until(() => MainScene is IngameControllerBase { State: IngameControllerBase.PlayState.Playing }, "the song");
        using var steps = new DiskSteps();
        Until(() => SceneSystem.Instance!.IsSubSceneExist(SceneKeyDef.Result), "the result");
        steps.AssertWhole(files: 6);
    }

    [Fact]
    public void A_newcomer()
    {
        // Pending writes go out before the deletion, as one that landed later would bring a file
        // back and the player would not be new.
        DataFolder.Flush();
        Array.ForEach(Directory.GetFiles(Folder, "*.json*", SearchOption.AllDirectories), File.Delete);
        ServerDataSave.ForgetAll();
        PlayerController.CreatePlayer();
        Finish(PlayerController.Player.PlayerDataAccessorUseCase.LoadPlayerData().LastAsync());
        Assert.True(PlayerController.IsFirstProgress());
        using var steps = new DiskSteps();
        Assert.True(Finish(NewPlayer.PrepareAsync()));
        steps.AssertWhole(files: 6);
    }

    [Fact]
    public void A_copy_of_an_account()
    {
        _online = new OnlineSession();
        Restart();
        using var steps = new DiskSteps();
        Finish(ServerDataSave.DownloadServerData());
        steps.AssertWhole(files: 18);
    }

    [Fact]
    public void A_move_of_an_account_to_this_device()
    {
        _online = new OnlineSession();
        Restart();
        Finish(ServerDataSave.DownloadServerData());
        ConfigDataModel.SaveLocalData();
        var other = _online.Server.Players.Create();
        using var steps = new DiskSteps();
        var move = AccountSwitch.RunAsync(other.Id, "elsewhere");
        Until(() => move.IsCompleted, "the new account");
        steps.AssertWhole(files: 25);
    }

    /// <summary>Tables are a cache: the next start asks again for all that came, so the list of their versions is written last.</summary>
    [Fact]
    public void A_table_update()
    {
        const string Table = "CommonIntInfoTable";
        ExpectError("could not be cached");
        _online = new OnlineSession();
        _online.Server.Tables.Publish(Table, _online.Server.Tables.Csv(Table) + "TEST_VALUE,1\n");
        // A directory takes the name under which the table's new file would be written, so the
        // first restart cannot cache this table.
        var obstacle = Directory.CreateDirectory(Path.Combine(MasterDataAccessorUseCase.MasterJsonDir, Table + ".json.gz.new"));
        Restart();
        obstacle.Delete();
        Restart();
        // The failed start left no list of versions, so the second sent 0 and asked for
        // everything. That one succeeded, so the third sends 2.
        Assert.Equal(0, _online.Server.Received<PBAApiMasterDataReq>()[^1].MasterVer);
        Restart();
        Assert.Equal(2, _online.Server.Received<PBAApiMasterDataReq>()[^1].MasterVer);
    }

    protected override void BeforeStart() => _online?.Connect();
}
