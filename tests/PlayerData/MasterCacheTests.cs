/*
 * Checks the local cache of master tables: saving, loading, skipping unused tables and reporting
 * damaged ones. The helpers at the end reduce each call to the state of its single answer or to
 * the error, and run frames until the result is there. The first test goes through one cached file
 * from missing to saved to damaged, so the order of its steps matters.
 */
using R3;
using Vay;
using Vay.MasterDataAccessor;

namespace Tempolane.Tests.PlayerData;

public sealed class MasterCacheTests : PlayerDataFixture
{
    private const string Table = "SongSoundTable";
    private const string Json = """{"SongSoundTable":[{"songInfoId":7,"vocalIndex":1,"cueSheet":"Cached"}]}""";

    private static MasterDataAccessorUseCase Cache => Player.MasterDataAccessorUseCase;

    [Fact]
    public void Tables_that_the_game_does_not_use_are_skipped_and_a_missing_one_is_an_error()
    {
        Run(MasterManager.LoadMastersFromLocal());
        Assert.Equal(LoadMasterDataInfoResponse.ResponseState.NotFound, LoadState());
        Assert.Equal(SaveMasterDataInfoResponse.ResponseState.Succeeded, SaveState(Table));
        // None means that nothing was written, which the search for a single .gz file confirms.
        Assert.Equal(SaveMasterDataInfoResponse.ResponseState.None, SaveState("../NgWordTable"));
        var file = Assert.Single(Directory.GetFiles(Folder, "*.gz", SearchOption.AllDirectories));

        // Any number other than 0 would do: a load that succeeds leaves it alone, while the failed
        // one further down sets it back to 0.
        MasterManagerModel.LoadModel.ClientMasterMainVersion = 3;
        Assert.Null(LoadTables("NgWordTable", Table));
        // The cached table has replaced the records loaded at the start, so only song 7 is left.
        Assert.Equal([7], MasterManager.SongSoundMaster.Records.Keys);
        Assert.Equal(3, MasterManagerModel.LoadModel.ClientMasterMainVersion);

        File.WriteAllText(file, "cut");
        Assert.Equal(LoadMasterDataInfoResponse.ResponseState.Failed, LoadState());
        Assert.Equal($"LoadLocalMasterData Error:[{Table}]", LoadTables(Table)?.Message);
        Assert.Equal(0, MasterManagerModel.LoadModel.ClientMasterMainVersion);
    }

    [Fact]
    public void Pending_calls_of_a_replaced_player_stay_silent()
    {
        var heard = 0;
        // Values, errors and completion all raise the same counter, so any sign of life from the
        // old player is noticed.
        Player.PlayerDataAccessorUseCase.LoadPlayerData().Subscribe(_ => heard++, _ => heard++, _ => heard++);
        Cache.SaveMasterDataToLocal(Player.MasterManagerUseCaseSave, Table, Json).Subscribe(_ => heard++, _ => heard++, _ => heard++);
        Restart();
        // Runs frames in which the abandoned calls could still have answered.
        Load();
        Assert.Equal(0, heard);
    }

    private static SaveMasterDataInfoResponse.ResponseState SaveState(string table) =>
        Run(Cache.SaveMasterDataToLocal(Player.MasterManagerUseCaseSave, table, Json)).InfoResponses.Single().State;

    private static LoadMasterDataInfoResponse.ResponseState LoadState() =>
        RunFrames.Result(Cache.LoadMasterDataFromLocalAsync(Table, 1, default)).InfoResponses.Single().State;

    private static MasterDataError? LoadTables(params string[] tables) =>
        RunFrames.Result(Cache.LoadLocalMasterDataAsync([.. tables.Select(table => new MasterDataInfo { tableName = table, tableVer = 1 })]));
}
