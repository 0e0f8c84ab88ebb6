using PBAApiSongAutoSelect;
using PBAApiSongConfigGet;
using PBAApiSongFavorite;
using PBAApiSongOpen;
using PBCommonHero;
using PBCommonSong;
using Tempolane.Engine;
using Tempolane.StandIn;
using Vay;
using Vay.Network;

namespace Tempolane.Tests.Models;

public sealed class SongRequestsTests : ModelsFixture
{
    private const int Song = 100100;
    private const int LockedVocal = 101;
    private const int Ticket = 2010;

    /// <summary>
    /// Field initialisers run before the base constructor, so the session exists before
    /// ModelsFixture sets itself up. The guard is made in the constructor body and comes after
    /// that.
    /// </summary>
    private readonly OnlineSession _online = new();
    private readonly InputGuard _guard;
    /// <summary>
    /// Failed sends that may still be repeated. It is read at the moment of failure, so Disturb can
    /// set it after GoOnline has hooked up the handler.
    /// </summary>
    private int _retries;

    public SongRequestsTests() => _guard = new SceneObject("Guard").Add<InputGuard>();

    private StandInServer Server => _online.Server;

    public override void Dispose()
    {
        base.Dispose();
        _online.Dispose();
    }

    /// <summary>
    /// Repeating a request whose answer was lost still ends in a marked song. In the last row the
    /// server had the song before the client asked, and the client does not mark it.
    /// </summary>
    [Theory]
    [InlineData(null, 0, false, true)]
    [InlineData(Fault.LoseResponse, 1, false, true)]
    [InlineData(Fault.Cut, 0, false, false)]
    [InlineData(null, 0, true, false)]
    public void A_song_is_a_favourite_once_the_server_has_said_so(Fault? fault, int retries, bool isMarkedThere, bool isMarked)
    {
        var player = GoOnline();
        if (isMarkedThere)
        {
            // Changes only the server's player; the client's model knows nothing of it.
            Server.Edit(() => player.FavoriteSongs.Add(Song));
        }

        Disturb<PBAApiSongFavoriteReq>(fault, retries);
        Finish(SongRequests.SetFavoriteAsync(Song, true));
        Assert.Equal(isMarked, SongModel.Get(Song).Favorite);
        if (isMarked)
        {
            Finish(SongRequests.SetFavoriteAsync(Song, false));
            Assert.False(SongModel.Get(Song).Favorite || player.FavoriteSongs.Contains(Song));
        }
    }

    [Fact]
    public void Offline_favourites_are_kept_once_each_in_the_order_in_which_they_were_marked()
    {
        // Marking a song again moves it to the end: 100100, 100200, 100500 becomes 100200, 100500,
        // 100100, and taking out 100200 leaves the two expected below.
        foreach (var (song, isFavorite) in new[] { (Song, true), (100200, true), (100500, true), (Song, true), (100200, false) })
        {
            Finish(SongRequests.SetFavoriteAsync(song, isFavorite));
            Assert.Equal(isFavorite, SongModel.Get(song).Favorite);
        }

        // Drops what is held in memory, so that the list is read back from what was really
        // written.
        ServerDataSave.ForgetAll();
        Assert.Equal([100500, Song], ServerDataSave.Read<JsonSongFavo>("SongFavo").favoriteSongInfoIdList);
    }

    /// <summary>
    /// The vocal costs three tickets. Five leave two, even when the answer is lost and the request
    /// sent twice, and a cut request or a purse of two changes nothing.
    /// </summary>
    [Theory]
    [InlineData(null, 0, 5, true, 2)]
    [InlineData(Fault.LoseResponse, 1, 5, true, 2)]
    [InlineData(Fault.Cut, 0, 5, false, 5)]
    [InlineData(null, 0, 2, false, 2)]
    public void A_vocal_is_opened_and_paid_once_or_stays_locked_and_costs_nothing(Fault? fault, int retries, int tickets, bool isOpened, int left)
    {
        // The end is trimmed so that the added row follows directly on the last one, with no empty
        // line between them.
        var sounds = Server.Tables.Csv("SongSoundTable").TrimEnd();
        Server.Tables.Publish("SongSoundTable", $"{sounds}\n{Song},{LockedVocal},Song_100100_Tempo,Song_100100,Song_100100,Song_100100_Preview,TXT_SONG@VocalOriginal,Vocal_Original,100001,Song_100100_Voice,{Ticket},3,true,\n");
        var player = GoOnline();
        Server.Edit(() => player.Items[Ticket] = tickets);
        // Edit reaches only the server's player, so the new count is carried over to the client's
        // model; both sides must start out equal.
        ItemModel.Get(Ticket).SetServerData(player.Item(Ticket), setId: false);
        Disturb<PBAApiSongOpenReq>(fault, retries);
        Assert.Equal(isOpened, Finish(SongRequests.OpenVocalAsync(Song, LockedVocal, _guard)));
        Assert.Equal((isOpened, left, left), (SongVocalModel.Get(Song, LockedVocal).Inventory.Owned, ItemModel.Get(Ticket).count, player.Items[Ticket]));
        Assert.False(_guard.IsActive);
    }

    [Fact]
    public void The_saved_settings_of_a_song_come_while_the_screen_is_guarded_unless_the_asker_has_gone()
    {
        GoOnline();
        using var gone = new CancellationTokenSource();
        var wasGuarded = false;
        // The step runs while the server is answering, the only time at which the guard can be
        // seen to be up.
        AnswerAfter(() => wasGuarded = _guard.IsActive);
        Assert.Equal(Song, Finish(SongRequests.GetSongConfigAsync(Song, _guard, gone.Token))?.SongInfoId);
        Assert.Equal((true, false), (wasGuarded, _guard.IsActive));
        // Cancels in the middle of the request: the answer still comes, but the caller gets the
        // cancellation. ThrowsAny is needed because a subclass such as TaskCanceledException may
        // be thrown.
        AnswerAfter(gone.Cancel);
        Assert.ThrowsAny<OperationCanceledException>(() => Finish(SongRequests.GetSongConfigAsync(Song, null, gone.Token)));

        // An unusable answer gives null instead of an exception, and the guard is released all the
        // same.
        Server.Fail<PBAApiSongConfigGetReq>(Fault.ReplaceResponse);
        Assert.Null(Finish(SongRequests.GetSongConfigAsync(Song, _guard, CancellationToken.None)));
        Assert.False(_guard.IsActive);

        void AnswerAfter(Action step) => Server.Replace<PBAApiSongConfigGetReq>(request =>
        {
            step();
            return new PBAApiSongConfigGetResp { SongConfigInfo = new SongConfigInfo { SongInfoId = request.SongInfoId } };
        });
    }

    [Fact]
    public void Offline_a_song_gets_its_last_deck_back_and_one_never_played_an_empty_one()
    {
        var hero = SongModel.Get(Song).CostumeInfoIds.Keys.First();
        SongModel.Get(Song).CostumeInfoIds[hero] = 2;
        ServerDataSave.UpdateDeck(Song);
        var saved = Finish(SongRequests.GetSongConfigAsync(Song, null, CancellationToken.None))!;
        // The saved cards are sorted by position first, so the test does not depend on the order
        // in which they were stored.
        Assert.Equal(DeckDataModel.Get().GetDeck(), saved.DeckPositionInfoList.OrderBy(card => card.DeckPosition).Select(card => card.CardInfoId));
        Assert.Contains(new LiveCostumeInfo { HeroInfoId = hero, CostumeInfoId = 2 }, saved.LiveCostumeInfoList);
        // Protobuf messages compare by value, so this also proves that deck and costumes are
        // empty.
        Assert.Equal(new SongConfigInfo { SongInfoId = 100200 }, Finish(SongRequests.GetSongConfigAsync(100200, null, CancellationToken.None)));
    }

    [Fact]
    public void Saved_costumes_are_put_on_once_and_never_replace_a_later_choice()
    {
        var worn = SongModel.Get(Song).CostumeInfoIds;
        var heroes = worn.Keys.ToList();
        // Both heroes start in a costume that is not among the saved ones, so each change below
        // must come from ApplyCostumes.
        worn[heroes[0]] = worn[heroes[1]] = 3;
        CostumeModel.Get(heroes[0], 2).Inventory.Own();
        var saved = new SongConfigInfo
        {
            SongInfoId = Song,
            LiveCostumeInfoList = { new LiveCostumeInfo { HeroInfoId = heroes[0], CostumeInfoId = 2 }, new LiveCostumeInfo { HeroInfoId = heroes[1], CostumeInfoId = 1 } },
        };
        SongRequests.ApplyCostumes(saved);
        Assert.Equal((2, 1), (worn[heroes[0]], worn[heroes[1]]));
        worn[heroes[0]] = 1;
        // The same settings a second time: hero 0 keeps the 1 chosen in between and does not go
        // back to 2.
        SongRequests.ApplyCostumes(saved);
        Assert.Equal(1, worn[heroes[0]]);
    }

    [Theory]
    [InlineData(true, 1)]
    [InlineData(false, 3)]
    public void The_server_draws_a_song_for_the_wanted_stage_or_none(bool is2DMode, int liveMode)
    {
        GoOnline();
        // Song is returned only for the expected live mode and 1 for another, so a wrong mode
        // fails the assertion. Limited to one answer, the replacement does not stand in the way of
        // the failure set up below.
        Server.Replace<PBAApiSongAutoSelectReq>(request => new PBAApiSongAutoSelectResp
        {
            SongAutoSelectResult = SongAutoSelectResult.Success,
            SongInfoId = request.LiveMode == liveMode ? Song : 1,
        }, times: 1);
        Assert.Equal(Song, Finish(SongRequests.DrawSongAsync(is2DMode)));
        Server.Fail<PBAApiSongAutoSelectReq>(Fault.ReplaceResponse);
        Assert.Equal(0, Finish(SongRequests.DrawSongAsync(is2DMode)));
    }

    private ServerPlayer GoOnline()
    {
        var player = _online.LogIn();
        // True means send again. With _retries at 1 the first failure is repeated and the second
        // is not; at 0 the first one is final.
        GameHttp.I.OnFailedSend += (_, _, _, _, _, _, _) => Task.FromResult(_retries-- > 0);
        return player;
    }

    private void Disturb<TRequest>(Fault? fault, int retries) where TRequest : Google.Protobuf.IMessage
    {
        _retries = retries;
        // Without a fault the server is left to answer normally.
        if (fault is { } value)
        {
            Server.Fail<TRequest>(value);
        }
    }
}
