using PBAApiMasterData;
using PBAApiPlayerAssets;
using PBAApiPlayerAssetsUpdate;
using PBAApiPlayerNameChange;
using PBAApiPlayerParam;
using PBApiAccessPoint;
using PBApiLogin;
using PBCommon;
using Tempolane.Engine;
using Tempolane.StandIn;
using Vay;
using Vay.Network;

namespace Tempolane.Tests.Net;

public sealed class OnlineStartTests : OnlineGame
{
    private const string Table = "CommonIntInfoTable";

    /// <summary>
    /// Looked up anew at each call, so that Until can poll it while tables are being replaced.
    /// </summary>
    private static int TestValue => MasterManager.CommonIntInfoMaster.GetValue("TEST_VALUE");

    [Fact]
    public void A_first_start_creates_a_player_and_the_next_one_returns_to_it() => Play(device =>
    {
        WaitForHome();
        var player = Online.Player;
        Assert.Equal((player.Name, Players.StartingFreeMoney, 10), (PlayerController.PlayerName, PlayerInfoModel.Get().MoneyFree, PlayerInfoModel.Get().BoosterPoint));
        Assert.NotEqual("", player.Name);
        Assert.Equal(player.Cards.Keys, DeckDataModel.Get().GetDeck());
        Assert.Equal(Server.ContentAddress + "2.0.2/", ZrnNetworkManager.Instance.AssetBundleURL);
        // The saved login must not hold the token in readable form.
        Assert.DoesNotContain(player.Token, ServerDataSave.GetJson("PlayerLogin_temp"), StringComparison.Ordinal);
        Assert.False(ServerDataSave.ExistSaveDataByName("PlayerAsset"));

        // These changes are made on the server alone, behind the running game's back, so the
        // values checked after the restart must have come with the new login.
        player.Grant(PBCommonObject.ComIdType.Item, 30010, 7);
        player.Follows.Add(900001);
        player.Blocks.Add(900002);
        player.AddExp(250);
        // The real answer is built first and then gets two entries for the same goods, with counts
        // 1 and 3. The game must end up with 3, neither the first count nor the sum of 4.
        Server.Replace<PBAApiPlayerAssetsReq>(request =>
        {
            var assets = Server.Group<AssetEndpoints>().PlayerAssets(player, request);
            assets.PlayerStoreInfo.GoodsInfoMonthList.Add([new() { GoodsId = 5, BuyCount = 1 }, new PBCommonStore.GoodsInfo { GoodsId = 5, BuyCount = 3 }]);
            return assets;
        });
        StartAgain();
        WaitForHome();
        var lists = PlayerController.Player.PlayerInfoUseCase;
        // Single and Same together show that the restart made no second player.
        Assert.Same(player, Assert.Single(Server.Players.Real));
        Assert.Equal((12, 3, 3), (ItemModel.Get(30010).count, PlayerInfoModel.Get().Level, PurchaseGoodsModel.Get(5).MonthBuyCount));
        Assert.Equal((900001, 900002), (lists.FollowList.Single().PlayerId, lists.BlockList.Single()));
    });

    [Fact]
    public void Tables_come_once_then_from_the_cache_and_again_when_changed_or_lost()
    {
        // The shipped text is kept so that each publication adds one TEST_VALUE row to it instead
        // of piling a second row on the first.
        var shipped = Server.Tables.Csv(Table);
        Server.Tables.Publish(Table, shipped + "TEST_VALUE,1\n");
        Play(device =>
        {
            WaitForHome();
            // With nothing cached, the request names version 0 and no tables, which makes the
            // server send them.
            Assert.Equal((1, 0, 0), (TestValue, LastUpdate().MasterVer, LastUpdate().MasterTableVerList.Count));

            StartAgain();
            WaitForHome();
            Assert.Equal((1, 2, Table), (TestValue, LastUpdate().MasterVer, LastUpdate().MasterTableVerList.Single().TableName));
            // The game's own last request is put to the endpoint once more, to see that a client
            // with these versions is sent no table at all.
            Assert.Empty(Server.Group<LoginEndpoints>().MasterData(LastUpdate()).MasterTableDataList);

            // A change while the game runs: the next call is refused, and its dialog restarts the game.
            Server.Tables.Publish(Table, shipped + "TEST_VALUE,2\n");
            _ = GameHttp.I.Send(new PBAApiPlayerParamReq());
            Assert.EndsWith("05-0999-0005", WaitForError(), StringComparison.Ordinal);
            Player.Tap("Close");
            // The value is awaited before the home, as the home of the old run could otherwise
            // pass for that of the new one.
            Until(() => TestValue == 2, "the new table");
            WaitForHome();

            var cache = MasterDataAccessorUseCase.MasterJsonDir;
            // The folder is deleted while the game is down, between its end and the next start.
            // The request then falls back to version 0, and the value 2 has to be downloaded
            // again.
            StartAgain(between: () => Directory.Delete(cache, recursive: true));
            WaitForHome();
            Assert.Equal((2, 0), (TestValue, LastUpdate().MasterVer));
        });

        // Gives the newest request at the moment of the call, so it has to be read after the start
        // it is meant to describe.
        PBAApiMasterDataReq LastUpdate() => Server.Received<PBAApiMasterDataReq>()[^1];
    }

    [Fact]
    public void New_dates_count_also_for_an_event_that_the_fading_screen_has_asked_for() => Play(device =>
    {
        const string Dates = "DatetimeInfoTable";
        WaitForHome();
        // Only the year of the end date moves, from 2040 to 2041. An event model still built on
        // the old table would keep 2040 and let the wait below run out.
        Server.Tables.Publish(Dates, Server.Tables.Csv(Dates).Replace("2040-12-31", "2041-12-31", StringComparison.Ordinal));
        _ = GameHttp.I.Send(new PBAApiPlayerParamReq());
        WaitForError();
        Player.Tap("Close");
        Until(() => EventModel.GetCurrent().EndDt.Year == 2041, "the new dates");
    });

    [Fact]
    public void Every_refused_login_is_explained_once_and_leads_to_a_new_start()
    {
        (LoginResult Result, string Shown)[] cases =
        [
            (LoginResult.ErrMaintenance, "2031"),
            (LoginResult.ErrMaintenanceEmergency, "05-0999-0004"),
            (LoginResult.ErrStoretype, "another edition"),
            (LoginResult.ErrStoretypeDiff, "another edition"),
            (LoginResult.ErrBan, "closed"),
            (LoginResult.ErrDeleted, "deleted"),
            (LoginResult.ErrDevice, "05-0999-0008"),
        ];
        // Each login takes one result from the queue, so the order of the cases is the order of
        // the dialogs.
        var results = new Queue<LoginResult>(cases.Select(refusal => refusal.Result));
        // Midnight UTC on 1 June lies in 2031 in every time zone, so the text shown for
        // maintenance contains that year wherever the test runs.
        var end = new DateTimeOffset(2031, 6, 1, 0, 0, 0, TimeSpan.Zero).ToUnixTimeSeconds();
        // The replacement lasts for as many logins as there are cases. With seven cases the eighth
        // login gets the real answer and reaches the home, hence the count of cases.Length + 1 at
        // the end.
        Server.Replace<PBApiLoginReq>(_ => new PBApiLoginResp { LoginResult = results.Dequeue(), MaintenanceEndDt = end }, cases.Length);
        Play(device =>
        {
            foreach (var (result, shown) in cases)
            {
                Assert.Contains(shown, WaitForError(), StringComparison.Ordinal);
                Show(device, $"online {result}");
                // Held before the press, so that the wait is for this dialog to go and cannot be
                // confused by the next one.
                var dialog = NewDialogManager.I.CurrentShowingDialog;
                Player.Tap("Close");
                Until(() => !dialog.IsAlive(), "the end of the dialog");
            }

            WaitForHome();
            Assert.Equal(cases.Length + 1, Server.Received<PBApiLoginReq>().Count);
        });
    }

    [Fact]
    public void An_update_demand_stays_open_and_nothing_more_is_sent()
    {
        Server.Replace<PBApiLoginReq>(_ => new PBApiLoginResp { LoginResult = LoginResult.ErrAppverup });
        Play(device =>
        {
            Assert.EndsWith("05-0999-0002", WaitForError(), StringComparison.Ordinal);
            Show(device, "online update demand");

            // Without an address the press opens no browser.
            MasterManager.OverwriteMasterWithJsonString("TextSystemTable", 1, $$"""{"{{MasterManager.TextSystemMaster.ListName}}":[]}""");
            // The two seconds give a wrongly repeated login time to reach the server before the
            // requests are counted.
            Player.Tap("Close").Seconds(2);
            Assert.Equal(1, NewDialogManager.I.ShowingDialogCount);
            // Asking for IMessage covers requests of all types, so the login being the last one
            // means that nothing followed it.
            Assert.IsType<PBApiLoginReq>(Server.Received<Google.Protobuf.IMessage>()[^1]);
            Assert.Single(Server.Received<PBApiLoginReq>());
        });
    }

    /// <summary>As with a server that is started without its players, and then with them again.</summary>
    [Fact]
    public void Who_had_to_start_anew_gets_back_whichever_player_the_server_knows() => Play(device =>
    {
        WaitForHome();
        var first = Online.Player;
        var key = first.DeviceId;
        // The server now expects another device for this player, so the stored login no longer
        // fits and the game has to begin with a new player.
        first.DeviceId = "another";
        StartAgain();
        WaitForHome();
        var second = Online.Player;
        Assert.NotSame(first, second);
        // The first 0 is the very first start. The restart tries the first player's number twice
        // without success and then sends 0, which creates the second player.
        Assert.Equal([0, first.Id, first.Id, 0], Logins());

        // The tuple reads its right side before it writes. In round one, first gets its own device
        // id back and key takes that of second; in round two it is the reverse. Key therefore ends
        // as the id of first, which is what FormerDeviceIds needs further down.
        foreach (var (known, forgotten) in new[] { (first, second), (second, first) })
        {
            (known.DeviceId, key, forgotten.DeviceId) = (key, forgotten.DeviceId, "another");
            StartAgain();
            WaitForHome();
            Assert.Same(known, Online.Player);
            // The player used last is tried first and refused, then the remembered one is
            // accepted, with no login as 0 and so no third player.
            Assert.Equal([forgotten.Id, known.Id], Logins().TakeLast(2));
        }

        // A killed game finds the same player, and one who has moved away meanwhile is nobody's any more.
        (first.DeviceId, second.DeviceId) = ("another", "another");
        first.FormerDeviceIds.Add(key);
        StartAgain();
        WaitForHome();
        // Neither of the two can be reached with this device any more, so a third player has been
        // made.
        Assert.Equal(3, Server.Players.Real.Count());

        var keys = Path.Combine(ServerDataSave.FolderPath, FormerAccounts.DocumentName + ".json");
        // Announced before the restart, because the error is reported while the game starts.
        ExpectError("is damaged and was kept");
        StartAgain(between: () => File.WriteAllText(keys, "damaged"));
        WaitForHome();
        // Still three: the damaged list of former accounts does not cost the current player its
        // login.
        Assert.Equal(3, Server.Players.Real.Count());

        IEnumerable<long> Logins() => Server.Received<PBApiLoginReq>().Select(login => login.PlayerId);
    });

    [Fact]
    public void An_account_that_moved_to_another_device_can_be_deleted_here() => Play(device =>
    {
        WaitForHome();
        var moved = Online.Player;
        // The old device id is recorded as a former one, which makes the server answer that the
        // account has moved. Without it the player would merely be unknown, as in the test before.
        moved.FormerDeviceIds.Add(moved.DeviceId);
        moved.DeviceId = "another";
        StartAgain();
        Assert.EndsWith("05-0999-0008", WaitForError(), StringComparison.Ordinal);
        Player.Tap("Ok");
        WaitForHome();
        // After the dialog's Ok the game does not try the moved account again but logs in with 0,
        // as on a first start.
        Assert.Equal([0, moved.Id, 0], Server.Received<PBApiLoginReq>().Select(login => login.PlayerId));
        Assert.NotEqual("", Online.Player.Name);
    });

    [Fact]
    public void A_failed_step_on_the_way_home_restarts_and_a_newcomer_asks_for_less() => Play(device =>
    {
        WaitForHome();
        Assert.Equal([ReqPlayerAssetsUpdateType.All], Server.Received<PBAApiPlayerAssetsUpdateReq>()[0].ReqPlayerAssetsUpdateTypeList);
        // Takes a finished tutorial away on the server, so that the next login finds a player who
        // is not through with them.
        Online.Player.Tutorials.Remove((int)TutorialID.HeroDetail);
        // The next update of the assets is cut off, and going to the home menu is what sends it.
        Server.Fail<PBAApiPlayerAssetsUpdateReq>(Fault.Cut);
        GameInstance.Instance!.GotoHomeMenuScene(NeedCheckDownload: false, isTutorialEnd: false);
        WaitForError();
        Player.Tap("Close");
        // The second login proves that the restart has begun, so the home awaited next is not the
        // old one.
        Until(() => Server.Received<PBApiLoginReq>().Count == 2, "the new start");
        WaitForHome();
        // Requests for a single type, the one for All among them, are passed over. The comparison
        // is by sequence, so the order of the types counts as well as their choice.
        Assert.Equal([3, 1, 9, 4, 7, 91, 90, 92, 8, 6], Server.Received<PBAApiPlayerAssetsUpdateReq>().Last(request => request.ReqPlayerAssetsUpdateTypeList.Count > 1).ReqPlayerAssetsUpdateTypeList.Select(type => (int)type));
    });

    [Fact]
    public void The_access_point_can_send_the_game_to_a_review_server()
    {
        // A second complete server. The first one answers only with its address, so the player has
        // to appear there and not here.
        using var review = new OnlineSession();
        Server.Replace<PBApiAccessPointReq>(_ => new PBApiAccessPointResp { ApResult = AccessPointResult.ErrReview, ReviwServerUrl = review.Server.Address });
        Play(device =>
        {
            WaitForHome();
            Assert.Equal((0, 1, 0), (Server.Players.Real.Count(), review.Server.Players.Real.Count(), NewDialogManager.I.ShowingDialogCount));
        });
    }

    [Fact]
    public void A_lost_connection_is_retried_and_nothing_is_paid_twice()
    {
        // One cut is for the first start and one for the second. Close on the first message
        // restarts the game, Ok on the second repeats the request, and the third request succeeds.
        Server.Fail<PBAApiMasterDataReq>(Fault.Cut, times: 2);
        Play(device =>
        {
            // Giving up restarts the game, and the old start must not go on asking beside the new one.
            Assert.EndsWith("05-9999-0001", WaitForError(), StringComparison.Ordinal);
            Show(device, "online lost connection");
            Player.Tap("Close");
            Until(() => Server.Received<PBAApiMasterDataReq>().Count == 2, "the second start");
            // Leaves a leftover of the first start time to send a request of its own, which would
            // raise the final count above 3.
            Player.Seconds(1);
            WaitForError();
            Player.Tap("Ok");
            WaitForHome();
            Assert.Equal(3, Server.Received<PBAApiMasterDataReq>().Count);

            // The first change is free, so that the next one is the first to cost money.
            Assert.True(Await(GameHttp.I.Send(new PBAApiPlayerNameChangeReq { PlayerName = "Free" })).Succeeded);
            // The server carries out the change but its answer gets lost, so the game cannot tell
            // whether it has paid.
            Server.Fail<PBAApiPlayerNameChangeReq>(Fault.LoseResponse);
            // Not awaited yet, since the call ends only after the dialog has been answered.
            var paid = GameHttp.I.Send(new PBAApiPlayerNameChangeReq { PlayerName = "Paid", IsUseMoney = true });
            WaitForError();
            Player.Tap("Ok");
            Assert.Equal(Players.StartingStoreMoney - 100, Await(paid).Resp!.MoneyStore);
            // Three requests were received, the free one, the lost one and its repetition, yet 100
            // was taken only once.
            Assert.Equal((Players.StartingStoreMoney - 100, 3), (Online.Player.MoneyStore, Server.Received<PBAApiPlayerNameChangeReq>().Count));
        });
    }

    [Fact]
    public void A_wrong_token_is_refused_and_the_game_logs_in_again() => Play(device =>
    {
        WaitForHome();
        // Only the game's copy of the token is spoilt; the server keeps the right one and must
        // refuse the call without changing the name.
        GameHttp.I.AReqHeader.Token = "wrong";
        var name = Online.Player.Name;
        var refused = GameHttp.I.Send(new PBAApiPlayerNameChangeReq { PlayerName = "Thief" });
        WaitForError();
        Player.Tap("Close");
        Assert.Equal(CommonResponseCode.ErrNologin, Await(refused).ResponseCode);
        Until(() => Server.Received<PBApiLoginReq>().Count == 2, "the second login");
        WaitForHome();
        Assert.Equal((name, false), (Online.Player.Name, GameInstance.Instance!.ErrorRelogin));
    });

    [Fact]
    public void The_data_copy_lets_the_player_go_on_offline() => Play(device =>
    {
        WaitForHome();
        var player = Online.Player;
        player.Grant(PBCommonObject.ComIdType.Card, 1001, 2);
        player.RecordOf(100200, 1).HighScore = 4321;
        player.Follows.Add(900003);
        Server.Players.Find(900003)!.HeroFavo[1] = 8;
        var before = Server.Received<Google.Protobuf.IMessage>().Count;
        RunFrames.UntilEnded(ServerDataSave.DownloadServerData());
        // The copy takes exactly fifteen requests. One more or one less in the download has to be
        // followed here.
        Assert.Equal(15, Server.Received<Google.Protobuf.IMessage>().Count - before);
        Assert.Equal(8, ServerDataSave.Read<JsonFollowFavo>("FollowFavo").followFavoList.Single().favo);

        DebugSettingsAsset.UseAsset.ChangeOffline(true);
        GameInstance.GotoInitializeScene(isCacheClear: false);
        // The old home would satisfy WaitForHome at once, so its disappearance is awaited first.
        Until(() => MainScene is not ZRNHomeMenuController, "the restart");
        WaitForHome();
        Assert.Equal((player.Name, player.Id, 2), (PlayerController.PlayerName, PlayerController.PlayerId, CardModel.Get(1001).count));
        Assert.Equal(4321, SongModel.Get(100200).GetPlayData((Vay.Ingame.ChartPlayer.Difficulty)1).HighScore);
    });

    [Fact]
    public void A_table_that_unpacks_without_bounds_is_refused()
    {
        // The leading byte order mark has to be gone after unpacking, as only the braces are
        // expected.
        Assert.Equal("{}", Vay.Initialize.ZRNInitializeSceneController.MasterDataDecompress(Gzip.Pack("\uFEFF{}"u8.ToArray())));
        // 33 << 20 is 34,603,008 zero bytes, which pack into very little. Unpacking must stop with
        // an exception instead of filling the memory.
        Assert.Throws<InvalidDataException>(() => Vay.Initialize.ZRNInitializeSceneController.MasterDataDecompress(Gzip.Pack(new byte[33 << 20])));
    }
}
