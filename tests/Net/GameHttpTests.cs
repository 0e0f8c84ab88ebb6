/*
 * Tests the game's HTTP client against a local server that answers from a script. The constructor
 * installs a handler that notes the key of every request and takes the next reply from a queue, so
 * a test first queues replies, then sends, then looks at the outcome, the keys and what the
 * failure hook was told. Tests about timing, cancelling or the header put their own handler in its
 * place. The last ones need no server: they cover the offline mode, the counting of keys, the
 * clock and the addresses that Setup accepts.
 */
using System.Collections.Concurrent;
using Google.Protobuf;
using PBAApiFollowReg;
using PBAApiTweetBadReputation;
using PBCommon;
using R3;
using Tempolane.Engine;
using Vay;
using Vay.Network;
using Xunit;

namespace Tempolane.Tests.Net;

public sealed class GameHttpTests : NetTest
{
    private static readonly Reply Accepted = Answer(CommonResponseCode.Success, FollowRegResult.Success);
    /// <summary>
    /// The common code is a success here, so it is the endpoint's own result 2 that makes this a
    /// ServerError, unless the caller lists 2 among the results it handles.
    /// </summary>
    private static readonly Reply Refused = Answer(CommonResponseCode.Success, (FollowRegResult)2);
    private static readonly Reply Maintained = Answer(CommonResponseCode.ErrMaintenance, FollowRegResult.Success);
    private static readonly Reply Down = new(503, []);
    /// <summary>
    /// The status is 200, so the failure comes from reading the body and is reported as a
    /// ProtobufError, not as an HttpError like Down.
    /// </summary>
    private static readonly Reply Garbage = new(200, [0x0F, 0x0F]);
    /// <summary>
    /// An empty body is a readable message with nothing set. It gets past the parser and fails for
    /// want of a header, which gives UnknownError.
    /// </summary>
    private static readonly Reply Headless = new(200, []);
    /// <summary>
    /// Null in place of a reply stands for a connection that ends without an answer.
    /// </summary>
    private static readonly Reply? Cut = null;

    /// <summary>As large as answers may be, but of empty headers, which would become two hundred times as many bytes.</summary>
    private static readonly Reply Swarm = new(200, [.. Enumerable.Repeat<byte[]>([0x0A, 0x00], WebLimits.MostFields + 1).SelectMany(static header => header)]);

    /// <summary>With a text that no screen could show.</summary>
    private static readonly Reply Wordy = new(200, new PBAApiFollowRegResp { RespHeader = new() { ReqKey = new string('a', WebLimits.LongestText) } }.ToByteArray());

    /// <summary>Its header says that it is longer than the answer.</summary>
    private static readonly Reply Short = new(200, [0x0A, 0x7F, 0x08, 0x01]);

    /// <summary>Readable, but not what the server sent.</summary>
    private static readonly Reply Halved = Accepted with { Header = $"{ContentDigest.HeaderName}: {ContentDigest.Of([.. Accepted.Body, 1])}\r\n" };
    /// <summary>
    /// The digest belongs to exactly this body. Together with Halved it shows that a wrong digest
    /// is refused, and not the mere presence of one.
    /// </summary>
    private static readonly Reply Whole = Accepted with { Header = $"{ContentDigest.HeaderName}: {ContentDigest.Of(Accepted.Body)}\r\n" };

    private readonly GameHttp _http;
    /// <summary>
    /// Keys in order of arrival. The server's handler fills the queue while the test reads it, and
    /// the two need not run on the same thread.
    /// </summary>
    private readonly ConcurrentQueue<string> _keys = new();
    private readonly List<string> _asked = [];
    /// <summary>
    /// One entry per expected request, with null for a cut. Dequeue throws when nothing is left, so
    /// a surplus request cannot pass for a good one.
    /// </summary>
    private readonly Queue<Reply?> _replies = new();

    public GameHttpTests()
    {
        Server.OnPost = (_, body) =>
        {
            _keys.Enqueue(PBAApiFollowRegReq.Parser.ParseFrom(body).ReqHeader.ReqKey);
            return Task.FromResult(_replies.Dequeue());
        };
        _http = Make<GameHttp>();
        _http.Setup(new() { Uri = Server.HttpAddress });
    }

    /// <summary>What the server does, how often the hook says yes, then: outcome, what the hook heard, and how the request key went on.</summary>
    public static TheoryData<string, int, ResultCode, string, string> Exchanges => new()
    {
        { "Accepted", 0, ResultCode.Success, "", "0" },
        { "Refused", 0, ResultCode.ServerError, "ServerError 502 1 2 0", "0" },
        { "Refused Accepted", 1, ResultCode.Success, "ServerError 502 1 2 0", "0 1" },
        { "Maintained Accepted", 1, ResultCode.Success, "ServerError 502 3 0 1700000000", "0 1" },
        { "Down Accepted", 1, ResultCode.Success, "HttpError 502 0 0 0", "0 0" },
        { "Cut Cut Down", 2, ResultCode.HttpError, "HttpError 502 0 0 0|HttpError 502 0 0 0|HttpError 502 0 0 0", "0 0 0" },
        { "Garbage Accepted", 1, ResultCode.Success, "ProtobufError 502 0 0 0", "0 0" },
        { "Swarm Short Accepted", 2, ResultCode.Success, "ProtobufError 502 0 0 0|ProtobufError 502 0 0 0", "0 0 0" },
        { "Wordy Accepted", 1, ResultCode.Success, "ProtobufError 502 0 0 0", "0 0" },
        { "Halved Whole", 1, ResultCode.Success, "ProtobufError 502 0 0 0", "0 0" },
        { "Headless Accepted", 1, ResultCode.Success, "UnknownError 502 0 0 0", "0 0" },
    };

    /// <summary>
    /// The key shows whether the server can tell a repetition from a new request. After an answer
    /// with a readable header it moves on, even if that answer is a refusal: "Refused Accepted"
    /// gives "0 1". After silence or an unreadable answer the same key is sent again: "Down
    /// Accepted" gives "0 0".
    /// </summary>
    [Theory]
    [MemberData(nameof(Exchanges))]
    public void Answers_are_judged_and_repeated_as_the_hook_says(string replies, int repeats, ResultCode code, string asked, string keys)
    {
        // The first answer ever sets the key.
        _replies.Enqueue(Accepted);
        Result(_http.Send(new PBAApiFollowRegReq()));
        Assert.Equal("", _keys.Single());
        // The starting number is not fixed, so the keys are compared as distances from this one.
        // It is what the client took from the first answer and will send next.
        var first = int.Parse(_http.AReqHeader.ReqKey);
        _keys.Clear();

        foreach (var reply in replies.Split(' '))
        {
            _replies.Enqueue(Named(reply));
        }

        // Added after the first exchange, so that _asked holds the failures of the second alone.
        _http.OnFailedSend += (outcome, server, path, number, common, result, option) =>
        {
            Assert.Equal((ServerType.Gs, "/pbaapi/followReg"), (server, path));
            _asked.Add($"{outcome} {number} {common} {result} {option.MaintenanceEndDt}");
            // The current failure is already in the list when it is counted. With two repeats, as
            // in "Cut Cut Down", the counts 1 and 2 say yes and 3 says no, which leaves three
            // entries and an HttpError.
            return Task.FromResult(_asked.Count <= repeats);
        };
        var answer = Result(_http.Send(new PBAApiFollowRegReq()));

        Assert.Equal(code, answer.Code);
        Assert.Equal(code == ResultCode.Success, answer.Succeeded);
        Assert.Equal(asked, string.Join('|', _asked));
        Assert.Equal(keys, string.Join(' ', _keys.Select(key => int.Parse(key) - first)));
        // A reply left over would mean that the client gave up earlier than the row says.
        Assert.Empty(_replies);
        Assert.True(_http.IsEmpty);
    }

    /// <summary>
    /// A result number passed along with the call counts as handled: the same reply that is a
    /// ServerError in the table succeeds here, and the caller can read the 2 from it.
    /// </summary>
    [Fact]
    public void Results_that_the_caller_handles_are_successes()
    {
        _replies.Enqueue(Refused);
        _replies.Enqueue(Refused);
        var handled = Result(_http.Send(new PBAApiFollowRegReq(), [2]));
        Assert.True(handled.Succeeded);
        Assert.Equal(2, (int)handled.Resp.FollowRegResult);

        // This endpoint leaves its result to the caller altogether.
        Assert.True(Result(_http.Send(new PBAApiTweetBadReputationReq())).Succeeded);
    }

    [Fact]
    public void A_silent_server_is_given_up()
    {
        Server.OnPost = async (_, _) =>
        {
            await Task.Delay(TimeSpan.FromSeconds(30));
            return Accepted;
        };
        // Setup is called a second time to replace the timeout. A tenth of a second against the
        // server's thirty leaves no doubt about which ends first.
        _http.Setup(new() { Uri = Server.HttpAddress, ResponseTimeout = TimeSpan.FromMilliseconds(100) });
        Assert.Equal(ResultCode.TimeoutError, Result(_http.Send(new PBAApiFollowRegReq())).Code);
    }

    [Fact]
    public void Calls_go_one_at_a_time_and_take_the_header_of_their_moment()
    {
        var inside = 0;
        var tokens = new ConcurrentQueue<string>();
        Server.OnPost = async (_, body) =>
        {
            // Counts the requests that are inside the handler. A second one arriving during the
            // delay below would read 2 and fail.
            Assert.Equal(1, Interlocked.Increment(ref inside));
            tokens.Enqueue(PBAApiFollowRegReq.Parser.ParseFrom(body).ReqHeader.Token);
            await Task.Delay(50);
            Interlocked.Decrement(ref inside);
            return Accepted;
        };
        var first = _http.Send(new PBAApiFollowRegReq());
        var second = _http.Send(new PBAApiFollowRegReq { ReqHeader = new() { Token = "the caller's" } });
        // Set after both calls but before the second one's turn. The first has already left with
        // the empty token; the second takes "new", and the header that its caller supplied is
        // replaced.
        _http.AReqHeader.Token = "new";
        Assert.True(Result(first).Succeeded && Result(second).Succeeded);
        Assert.Equal(["", "new"], tokens);
    }

    /// <summary>
    /// Three calls share the queue: one is at the server, one waits, and one belongs to somebody
    /// who stays. Cancelling ends the first two at once, without waiting for the server. The hook
    /// throws if it is asked, so the late Down must not reach it.
    /// </summary>
    [Fact]
    public void Who_has_gone_waits_for_nothing_is_asked_nothing_and_sends_nothing_more()
    {
        var arrived = 0;
        var reply = new TaskCompletionSource<Reply?>();
        Server.OnPost = (_, _) => Interlocked.Increment(ref arrived) == 1 ? reply.Task : Task.FromResult<Reply?>(Accepted);
        _http.OnFailedSend += (_, _, _, _, _, _, _) => throw new InvalidOperationException("nobody may be asked");
        using var gone = new CancellationTokenSource();
        var running = _http.Send(new PBAApiFollowRegReq(), cancellationToken: gone.Token);
        var waiting = _http.Send(new PBAApiFollowRegReq(), cancellationToken: gone.Token);
        var other = _http.Send(new PBAApiFollowRegReq());
        // Cancelling before the request has arrived would test something else, as the first call
        // might then not be sent at all.
        Until(() => arrived == 1);
        gone.Cancel();
        Assert.True(running.IsCanceled && waiting.IsCanceled);
        Assert.False(other.IsCompleted);
        reply.SetResult(Down);
        Assert.True(Result(other).Succeeded);
        // The first call and the last one make two. The waiting call was never sent, and the
        // abandoned one was not repeated after its Down.
        Assert.Equal(2, arrived);
    }

    [Fact]
    public void Nobody_has_to_wait_for_the_answer_to_one_who_has_gone()
    {
        var silence = new TaskCompletionSource<Reply?>();
        Server.OnPost = (_, body) =>
        {
            _keys.Enqueue(PBAApiFollowRegReq.Parser.ParseFrom(body).ReqHeader.ReqKey);
            // The first request gets a task that stays open until the end of the test, and the
            // next one is answered at once.
            return _keys.Count == 1 ? silence.Task : Task.FromResult<Reply?>(Accepted);
        };
        using var gone = new CancellationTokenSource();
        _http.Send(new PBAApiFollowRegReq(), cancellationToken: gone.Token).Forget();
        Until(() => _keys.Count == 1);
        gone.Cancel();
        // This succeeds while the first answer is still outstanding, so an abandoned call has to
        // give up its turn.
        Assert.True(Result(_http.Send(new PBAApiFollowRegReq())).Succeeded);

        // A server answers a request that it knows from memory.
        Assert.Equal(2, _keys.Distinct().Count());
        // Releases the handler that is still waiting for the first reply.
        silence.SetResult(null);
    }

    /// <summary>
    /// The two calls end with different codes: the one under way as a TimeoutError, the one that
    /// was still waiting its turn as a ServerError. Neither may hang until the server's thirty
    /// seconds are over.
    /// </summary>
    [Fact]
    public void Destroying_the_client_ends_every_call()
    {
        Server.OnPost = async (_, _) =>
        {
            await Task.Delay(TimeSpan.FromSeconds(30));
            return Accepted;
        };
        var running = _http.Send(new PBAApiFollowRegReq());
        var waiting = _http.Send(new PBAApiFollowRegReq());
        _http.Object.Destroy();
        Assert.Equal(ResultCode.TimeoutError, Result(running).Code);
        Assert.Equal(ResultCode.ServerError, Result(waiting).Code);
        Assert.False(GameHttp.Exists);
    }

    [Fact]
    public void Offline_the_answer_is_a_quick_no()
    {
        DebugSettingsAsset.UseAsset.ChangeOffline(true);
        _http.OnFailedSend += (_, _, _, _, _, _, _) => throw new InvalidOperationException("nobody may be asked");
        var notices = new List<NoServerMessage>();
        // Subscribed before sending, because the message is published during the call itself.
        using var listening = Messages.Receive<NoServerMessage>().Subscribe(notices.Add);
        var answer = _http.Send(new PBAApiFollowRegReq());
        // Nothing is awaited on this path: the task is complete when Send returns, so no frame has
        // to run in between.
        Assert.True(answer.IsCompleted);
        Assert.Equal(ResultCode.HttpError, Result(answer).Code);
        Assert.Equal([new("/pbaapi/followReg")], notices);
    }

    /// <summary>
    /// Finds the marked request types by reflection and sends one of each, so a new endpoint is
    /// covered without a line here. All get the same bytes as their answer, which tests the path
    /// and the header but not the contents of the answers.
    /// </summary>
    [Fact]
    public void A_service_inside_the_program_answers_every_endpoint_offline()
    {
        DebugSettingsAsset.UseAsset.ChangeOffline(true);
        var service = new Yes();
        _http.OfflineApi = service;
        var requests = typeof(IApiRequest<>).Assembly.GetTypes()
            .Where(type => type.IsDefined(typeof(EndpointAttribute), false))
            .ToArray();
        foreach (var request in requests)
        {
            // Send needs the answer's type as its type argument, and that is the argument of the
            // IApiRequest interface which the request implements.
            var answer = request.GetInterfaces().Single(type => type.IsGenericType && type.GetGenericTypeDefinition() == typeof(IApiRequest<>)).GenericTypeArguments[0];
            var send = typeof(GameHttp).GetMethod(nameof(GameHttp.Send))!.MakeGenericMethod(answer);
            // Reflection does not fill in optional parameters, so all three are passed, with null
            // for the handled results. The task's type differs from request to request, hence
            // dynamic.
            dynamic call = send.Invoke(_http, [Activator.CreateInstance(request), null, CancellationToken.None])!;
            Until(() => call.IsCompleted);
            Assert.True(call.Result.Succeeded, request.Name);
        }

        // These counts have to be changed whenever an endpoint is added or removed. Paths are
        // compared as written: the two information tables differ in their prefix and in one
        // letter, and both must be there.
        Assert.Equal(126, service.Paths.Distinct().Count());
        Assert.Equal(7, service.Paths.Count(path => path.StartsWith("/pbapi/")));
        Assert.Contains("/pbapi/infomationTable", service.Paths);
        Assert.Contains("/pbaapi/informationTable", service.Paths);
    }

    [Fact]
    public void A_request_without_login_carries_version_and_store()
    {
        byte[] sent = [];
        Server.OnPost = (_, body) =>
        {
            sent = body;
            return Task.FromResult<Reply?>(Accepted);
        };
        _http.AReqHeader.AppVer = "9.9";
        _http.AReqHeader.StoreType = CommonStoreType.GooglePlay;
        Result(_http.Send(new PBApiLogin.PBApiLoginReq()));
        // Messages are equal when all their fields are, so a token or a request key in the login's
        // header would fail this too.
        Assert.Equal(new ReqHeader { AppVer = "9.9", StoreType = CommonStoreType.GooglePlay }, PBApiLogin.PBApiLoginReq.Parser.ParseFrom(sent).ReqHeader);
    }

    /// <summary>
    /// After the largest int the count goes on with 1. It neither overflows into negative numbers
    /// nor passes through 0.
    /// </summary>
    [Theory]
    [InlineData(1, 2)]
    [InlineData(int.MaxValue - 1, int.MaxValue)]
    [InlineData(int.MaxValue, 1)]
    public void Request_keys_begin_again_after_the_last(int key, int next) => Assert.Equal(next, GameHttp.NextKey(key));

    /// <summary>
    /// Until the server has named a time, the device's clock is used. From then on the loop's time
    /// is added to what was given, in whole seconds: 2.5 seconds later the clock shows 2 more.
    /// </summary>
    [Fact]
    public void The_clock_follows_the_last_time_it_was_given()
    {
        Assert.Equal(NtpWebRequest.DeviceTime(), _http.UtcNowSeconds);
        _http.UpdateServerTime(1_700_000_000);
        Assert.Equal(1_700_000_000, _http.UtcNowSeconds);
        Loop.Current.RunFrame(0, 2.5);
        Assert.Equal(1_700_000_002, _http.UtcNowSeconds);
    }

    /// <summary>
    /// Time that passes while the device sleeps reaches the client through SleepClock. A jump of
    /// the device's clock without a matching sleep is taken for a change by hand and ignored.
    /// </summary>
    [Fact]
    public void A_night_of_sleep_counts_and_a_clock_set_by_hand_does_not()
    {
        // Both clocks are static and are read by other code as well, so they are put back in the
        // finally block even if an assertion fails.
        var (device, sleep) = (NtpWebRequest.DeviceTime, SleepClock.Seconds);
        try
        {
            var (now, slept) = (_http.UtcNowSeconds, 100.0);
            NtpWebRequest.DeviceTime = () => now;
            SleepClock.Seconds = () => slept;
            // One frame under the replaced clocks comes first, so that the change from the real
            // ones is not taken for a jump after the time has been set.
            Loop.Current.RunFrame(0, 1);
            _http.UpdateServerTime(now);

            slept += 30_000;
            now += 30_000;
            Loop.Current.RunFrame(0, 1);
            // Sleep and device clock have both advanced by 30,000, and the frame adds its own
            // second on top.
            Assert.Equal(now + 1, _http.UtcNowSeconds);

            var before = _http.UtcNowSeconds;
            now += 30_000;
            Loop.Current.RunFrame(0, 1);
            Loop.Current.RunFrame(0, 1);
            // Two frames of one second each are all that counts; the 30,000 seconds by which the
            // device clock jumped are left out. The second frame would reveal a jump that is
            // noticed late.
            Assert.Equal(before + 2, _http.UtcNowSeconds);
        }
        finally
        {
            (NtpWebRequest.DeviceTime, SleepClock.Seconds) = (device, sleep);
        }
    }

    /// <summary>
    /// Setup throws for an address that it does not accept. Plain http passes for localhost alone,
    /// https for another host too; a file, a bare path and an empty string are refused.
    /// </summary>
    [Theory]
    [InlineData("https://real.example.invalid/", true)]
    [InlineData("http://localhost:80/", true)]
    [InlineData("http://real.example.invalid/", false)]
    [InlineData("file:///etc/passwd", false)]
    [InlineData("/pbaapi/x", false)]
    [InlineData("", false)]
    public void The_token_goes_only_where_nobody_listens(string address, bool accepted)
    {
        var refusal = Record.Exception(() => _http.Setup(new() { Uri = address }));
        Assert.Equal(accepted, refusal == null);
    }

    /// <summary>
    /// The end of maintenance is set in every answer, but the hook is told it for Maintained only:
    /// the rows with Refused expect 0 there.
    /// </summary>
    private static Reply Answer(CommonResponseCode code, FollowRegResult result) =>
        new(200, new PBAApiFollowRegResp { RespHeader = new() { ComRespCode = code, MaintenanceEndDt = 1_700_000_000 }, FollowRegResult = result }.ToByteArray());

    /// <summary>
    /// Turns the words of an Exchanges row into replies. A name that is not listed here, "Cut"
    /// among them, becomes null and so a cut connection.
    /// </summary>
    private static Reply? Named(string name) => name switch
    {
        nameof(Accepted) => Accepted,
        nameof(Refused) => Refused,
        nameof(Maintained) => Maintained,
        nameof(Down) => Down,
        nameof(Garbage) => Garbage,
        nameof(Headless) => Headless,
        nameof(Halved) => Halved,
        nameof(Swarm) => Swarm,
        nameof(Short) => Short,
        nameof(Wordy) => Wordy,
        nameof(Whole) => Whole,
        _ => Cut,
    };

    /// <summary>
    /// Stands in for the server in offline mode: it notes the path and answers with the body of
    /// Accepted, whatever was asked.
    /// </summary>
    private sealed class Yes : IGameApi
    {
        public List<string> Paths { get; } = [];

        public Task<byte[]> Post(string path, byte[] request, CancellationToken token)
        {
            Paths.Add(path);
            return Task.FromResult(Accepted.Body);
        }
    }
}
