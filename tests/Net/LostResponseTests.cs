/*
 * Sends requests that spend, claim or move something, spoils the response of each, and checks that
 * the server still did the work once. The theory runs the whole list for four kinds of fault. Its
 * local function Lose arms the fault, sends through GameHttp and compares the answer with what the
 * listener HandledRequests recorded, while the OnFailedSend handler answers in the player's place
 * and counts the retries. The requests work on one server and share its state, so some depend on
 * their place in the list.
 */
using System.Collections;
using System.Globalization;
using Google.Protobuf;
using PBAApiAvatarPartsBuy;
using PBAApiCardLevelUp;
using PBAApiCardLimitBreak;
using PBAApiCardLuckGrow;
using PBAApiDeviceChangeCodeIssuance;
using PBAApiEventTopView;
using PBAApiFollowReg;
using PBAApiFollowRemove;
using PBAApiFriendCodeChange;
using PBAApiFriendCodeInput;
using PBAApiGachaPlay;
using PBAApiGachaPlayRelot;
using PBAApiGachaPointTrade;
using PBAApiHeroMedalUse;
using PBAApiMatchingPrep;
using PBAApiMissionCountUpdate;
using PBAApiMissionRandomChange;
using PBAApiMissionRewardGet;
using PBAApiPlatformReg;
using PBAApiPlatformRemove;
using PBAApiPlayerAssetsUpdate;
using PBAApiPlayerNameChange;
using PBAApiPresentBoxOpen;
using PBAApiScoreRankingResult;
using PBAApiScoreRankingRetry;
using PBAApiScoreRankingStart;
using PBAApiSongOpen;
using PBAApiStoreGoodsBuy;
using PBAApiStoryRead;
using PBAApiSupportReg;
using PBAApiSupportRemove;
using PBAApiTutorialClear;
using PBAApiTweet;
using PBApiDeviceChange;
using PBCommonMission;
using PBCommonObject;
using Tempolane.StandIn;
using Vay;
using Vay.Network;

namespace Tempolane.Tests.Net;

/// <summary>Whatever spends, claims or moves something does so once, however its response gets lost, and "Try again" brings the response.</summary>
public sealed class LostResponseTests : NetTest
{
    /// <summary>
    /// Five copies are granted before the first request, because level, limit break and luck are
    /// all changed on this same card.
    /// </summary>
    private const int CardId = 1001;
    private const int HeroId = 1;
    private const int RunningRanking = 200010;
    /// <summary>
    /// Its vocal 100 is taken away in the setup, bought back by the SongOpen request and then used
    /// by the ranking requests, so SongOpen has to stay ahead of them.
    /// </summary>
    private const int RankedSong = 100900;

    /// <summary>
    /// Holds the server these requests go to. It is separate from the LocalServer inherited as
    /// Server.
    /// </summary>
    private readonly OnlineSession _online = new();
    private readonly HandledRequests _handled = new();
    private readonly ServerPlayer _player;
    private readonly GameHttp _http;
    /// <summary>
    /// Calls of OnFailedSend since Lose last set this to 0. A request that gets through without one
    /// fails the test, since its fault would have proved nothing.
    /// </summary>
    private int _retries;

    /// <summary>
    /// Registers the listener before anything is sent, and takes the master version from the
    /// server's own tables so that the header agrees with them whatever their version is.
    /// </summary>
    public LostResponseTests()
    {
        _online.Server.AddListener(_handled);
        _player = NewPlayer("Mira");
        _http = Make<GameHttp>();
        _http.AReqHeader = new() { MyPlayerId = _player.Id, Token = _player.Token, MasterVer = _online.Server.Tables.Version };
        // Answers true only for a result of 0 and false for any other, so a failure of another
        // kind isn't confirmed on the player's behalf.
        _http.OnFailedSend += (_, _, _, _, result, _, _) =>
        {
            _retries++;
            return Task.FromResult(result == 0);
        };
    }

    [Theory]
    [InlineData(Fault.LoseResponse)]
    [InlineData(Fault.HalveResponse)]
    [InlineData(Fault.DelayResponse)]
    [InlineData(Fault.ReplaceResponse)]
    public void Nothing_is_paid_twice_and_nothing_is_lost(Fault fault)
    {
        // The delayed response must take longer than the client waits, and the next one must not.
        _http.Setup(new() { Uri = _online.Server.Address, ResponseTimeout = TimeSpan.FromSeconds(fault == Fault.DelayResponse ? 0.2 : 30) });
        // Picks the targets from the player's actual data instead of fixed ids: a mission still
        // counting, the one random daily mission, and a part on sale that the player doesn't own.
        // Single also fails the test if there is no random daily mission or more than one.
        var missions = _online.Server.Group<MissionEndpoints>().MissionsOf(_player);
        var finished = missions.Values.First(mission => mission.MissionState == MissionState.Counting);
        var random = missions.Values.Single(mission => _online.Server.Tables.Get<MissionInfoMaster>().Records.GetValueOrDefault(mission.MissionInfoId)?.MissionType == MissionType.RandDaily);
        var part = _online.Server.Tables.Get<AvPartsInfoMaster>().Records.Values.First(part => part.IsBuyEnable && !_player.AvatarParts.Contains(part.AvPartsInfoId));
        // Makes the later requests possible: the counting mission becomes one whose reward can be
        // claimed, and the vocal is removed so that there is something to open.
        _online.Server.Edit(() =>
        {
            finished.MissionState = MissionState.Clear;
            _player.Grant(ComIdType.Card, CardId, 5);
            _player.Items[30010] = 1000;
            _player.Vocals.Remove((RankedSong, 100));
        });

        Lose(new PBAApiGachaPlayReq { GachaInfoId = 1, GachaCostNum = 3 });
        Lose(new PBAApiGachaPointTradeReq { GachaInfoId = 1, GachaPointTradeSeq = 4 });
        Lose(new PBAApiGachaPlayRelotReq { GachaInfoId = 1000, GachaCostNum = 1 });
        Lose(new PBAApiGachaPlayReq { GachaInfoId = 1000, GachaCostNum = 1 });
        Lose(new PBAApiStoreGoodsBuyReq { GoodsId = 201 });
        Lose(new PBAApiAvatarPartsBuyReq { AvPartsInfoIdList = { part.AvPartsInfoId } });
        // The first change of name goes without money, the second sets IsUseMoney, so both ways of
        // changing it meet the fault.
        Lose(new PBAApiPlayerNameChangeReq { PlayerName = "Free" });
        Lose(new PBAApiPlayerNameChangeReq { PlayerName = "Paid", IsUseMoney = true });
        Lose(new PBAApiSongOpenReq { SongInfoId = RankedSong, VocalIndex = 100 });
        Lose(new PBAApiStoryReadReq { StoryInfoId = _player.Stories.First(id => !_player.ReadStories.Contains(id)) });

        Lose(new PBAApiCardLevelUpReq { CardInfoId = CardId, UpCardLevel = 29 });
        Lose(new PBAApiCardLimitBreakReq { CardInfoId = CardId });
        Lose(new PBAApiCardLuckGrowReq { CardInfoId = CardId });
        Lose(new PBAApiHeroMedalUseReq { HeroInfoId = HeroId });

        Lose(new PBAApiPresentBoxOpenReq { PresentSeqList = { 3 } });
        Lose(new PBAApiMissionRewardGetReq { MissionKeyInfoList = { new MissionKeyInfo { MissionInfoId = finished.MissionInfoId } } });
        Lose(new PBAApiMissionRandomChangeReq { MissionKeyInfo = new() { MissionInfoId = random.MissionInfoId } });
        // Takes the first task that CheckIsCountClient accepts, since this request reports a count
        // made by the client.
        Lose(new PBAApiMissionCountUpdateReq { MissionTask = Enum.GetValues<MissionTask>().First(ZRNMissionCountUp.CheckIsCountClient), UpdateMissionCount = 1 });
        Lose(new PBAApiEventTopViewReq { EventId = 2 });
        Lose(new PBAApiPlayerAssetsUpdateReq { ReqPlayerAssetsUpdateTypeList = { ReqPlayerAssetsUpdateType.All } });
        Lose(new PBAApiTutorialClearReq { TutorialIdList = { 700 } });

        Lose(new PBAApiMatchingPrepReq { UseBoostPoint = 15, IsBuyBoostPoint = true });
        // Start, retry and result follow one another as in a real attempt. The result names no
        // ranking, so it relies on the attempt begun here.
        Lose(new PBAApiScoreRankingStartReq { ScoreRankingId = RunningRanking, SongInfoId = RankedSong, VocalIndex = 100 });
        Lose(new PBAApiScoreRankingRetryReq { ScoreRankingId = RunningRanking, SongInfoId = RankedSong, VocalIndex = 100 });
        Lose(new PBAApiScoreRankingResultReq { Score = 9000, PerfectCount = 9 });

        Lose(new PBAApiTweetReq { Message = "Once is enough" });
        // The removal names the player followed here. The support and platform pairs below
        // likewise register first and remove second.
        Lose(new PBAApiFollowRegReq { FollowPlayerId = 900001 });
        Lose(new PBAApiFollowRemoveReq { FollowPlayerId = 900001 });
        // The friend code is 10,000,000 plus the player id, here 10900002.
        Lose(new PBAApiFriendCodeInputReq { FriendCode = (10_000_000 + 900002).ToString(CultureInfo.InvariantCulture) });
        Lose(new PBAApiFriendCodeChangeReq());
        Lose(new PBAApiSupportRegReq { SupportCode = "S900001" });
        Lose(new PBAApiSupportRemoveReq { SupportPlayerId = 900001 });
        Lose(new PBAApiPlatformRegReq { PlatformId = "platform" });
        Lose(new PBAApiPlatformRemoveReq());
        Lose(new PBAApiDeviceChangeCodeIssuanceReq());

        // Moves a second account, so that the player whose id and token are in the header keeps
        // its device. One former device after the retry shows that the move took place once.
        var moved = NewPlayer("Wren");
        var code = _online.Server.Group<AccountEndpoints>().NewCodeFor(moved);
        var move = Lose(new PBApiDeviceChangeReq { DeviceChangeCode = code, PlayerName = "Wren" });
        Assert.Equal((moved.Id, moved.DeviceId, 1), (move.PlayerId, move.DeviceId, moved.FormerDeviceIds.Count));

        // Sends one request under the fault and returns its response. The record and the count are
        // cleared first, so they speak of this request alone, and the fault is armed by request
        // type just before sending.
        T Lose<T>(IApiRequest<T> request) where T : class, IMessage<T>, new()
        {
            var name = request.Descriptor.Name;
            _handled.Responses.Clear();
            _retries = 0;
            _online.Server.Fail(request.GetType(), fault);
            var result = Result(_http.Send(request));
            Assert.True(result.Succeeded && _retries > 0, $"{name}: {result}");
            // Success of the call alone isn't enough, as a refusal also arrives as a proper
            // response. A response without such fields passes.
            Assert.All(ResultsIn(result.Resp), code => Assert.True(code == 1, $"{name} was refused: {result.Resp}"));
            // Only requests that need a login are checked against the listener. For them, one
            // handled request and an equal response mean that the retry got the first outcome
            // again and not a second one.
            if (ApiCall<T>.Of(request).NeedsLogin)
            {
                Assert.True(_handled.Responses.Count == 1, $"{name} was handled {_handled.Responses.Count} times");
                Assert.Equal(_handled.Responses[0], result.Resp);
            }

            return result.Resp;
        }
    }

    /// <summary>
    /// Runs last in the base class's Dispose, after the game has been reset and the inherited
    /// server disposed.
    /// </summary>
    protected override void End() => _online.Dispose();

    /// <summary>
    /// Every player gets the same token and device id, so only the id tells two of them apart.
    /// </summary>
    private ServerPlayer NewPlayer(string name)
    {
        var player = _online.Server.Players.Create();
        (player.Name, player.Token, player.DeviceId) = (name, "token", "device");
        return player;
    }

    /// <summary>Of every field that says how the request, or a part of it, went: 1 is a success.</summary>
    private static IEnumerable<int> ResultsIn(IMessage response) => response.Descriptor.Fields.InFieldNumberOrder()
        .Where(field => field.FieldType == Google.Protobuf.Reflection.FieldType.Enum && (field.Name.EndsWith("Result", StringComparison.Ordinal) || field.Name.EndsWith("ResultList", StringComparison.Ordinal)))
        .SelectMany(field => field.Accessor.GetValue(response) is IList list ? list.Cast<object>() : [field.Accessor.GetValue(response)])
        .Select(value => Convert.ToInt32(value, CultureInfo.InvariantCulture));

    private sealed class HandledRequests : EndpointGroup
    {
        /// <summary>
        /// Filled by OnHandled in the order of handling and emptied by Lose before each request.
        /// </summary>
        public List<IMessage> Responses { get; } = [];

        protected override void OnHandled(ServerPlayer player, IMessage request, IMessage response) => Responses.Add(response);
    }
}
