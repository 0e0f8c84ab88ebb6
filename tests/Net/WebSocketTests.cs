/*
 * Tests the game's client sockets for home, matching and live, with the test itself playing the
 * server by hand. Most tests build a client with Home or Socket, send a request, since that is
 * what makes the client connect, and take the server's end from Connection. Read, Write and
 * Farewell then act on that end, while Until and Result wait for what the client makes of it. The
 * last two tests need no connection and check by reflection that message names, ids, events and
 * answer types fit together.
 */
using System.Linq.Expressions;
using System.Net.WebSockets;
using Google.Protobuf;
using HSCommon;
using LSCommon;
using Tempolane.Engine;
using Vay.Network;
using Xunit;
using HomePacket = HSCommon.CommonPacket;
using LivePacket = LSCommon.CommonPacket;

namespace Tempolane.Tests.Net;

public sealed class WebSocketTests : NetTest
{
    /// <summary>
    /// Shared by the tests. Where two requests must be told apart, the second one says "later"
    /// instead.
    /// </summary>
    private static readonly HSChat.HSWSChatReq Chat = new() { ChatMsg = "hello" };

    [Fact]
    public void A_request_connects_and_gets_its_answer()
    {
        var home = Home();
        // The exchange that follows has to work in spite of this handler.
        home.OnConnect += () => throw new InvalidOperationException("a broken handler must not end the socket");
        home.ReqHeader.PlayerId = 7;
        home.ReqHeader.TeamId = 9;
        var sending = home.Send(Chat);
        // Changed after Send but before there is a connection. The body must still carry 9, so the
        // header is taken when Send is called and not when the request is written.
        home.ReqHeader.TeamId = 10;
        var server = Connection();
        var (id, body) = Read(server);
        Assert.Equal(HSWebSockMsgId.HswsChatReq, id);
        Assert.Equal("hello", HSChat.HSWSChatReq.Parser.ParseFrom(body).ChatMsg);
        Assert.Equal(9, HSChat.HSWSChatReq.Parser.ParseFrom(body).ReqHeader.TeamId);

        // Pushes and the late answers of others pass by.
        HSChat.HSWSChatPush? push = null;
        home.OnHSWSChatPush += _ => throw new InvalidOperationException("a broken screen");
        home.OnHSWSTeamBreakPush += _ => push = new();
        // The order matters: an answer nobody asked for, a push whose handler throws, and last the
        // push that is waited for. Once that one is heard, the two before it have been dealt with
        // and neither has ended the request or the socket.
        Write(server, HSWebSockMsgId.HswsTeamEntryResp, new HSTeamEntry.HSWSTeamEntryResp());
        Write(server, HSWebSockMsgId.HswsChatPush, new HSChat.HSWSChatPush());
        Write(server, HSWebSockMsgId.HswsTeamBreakPush, new HSTeamBreak.HSWSTeamBreakPush());
        Until(() => push != null);
        Assert.False(sending.IsCompleted);

        Write(server, HSWebSockMsgId.HswsChatResp, Answer(HSChat.ChatResult.Success));
        var result = Result(sending);
        Assert.True(result.Succeeded);
        Assert.Equal(HSCommonResponseCode.Success, result.Header.RespCode);
    }

    /// <summary>
    /// The columns are what the server does, an own result that the caller handles itself, the
    /// expected code and what the hook hears. The first two rows get the same answer: unhandled, it
    /// reaches the hook with own result 3, but with 3 passed to Send the hook stays silent and the
    /// code is Success. In the third row 3 does not help, because there the header itself lacks the
    /// success code.
    /// </summary>
    [Theory]
    [InlineData("refused", null, ResultCode.ServerError, "ServerError 2 107 1 3")]
    [InlineData("refused", 3, ResultCode.Success, "")]
    [InlineData("rejected", 3, ResultCode.ServerError, "ServerError 2 107 0 0")]
    [InlineData("broken", null, ResultCode.UnknownError, "UnknownError 2 107 0 0")]
    [InlineData("headless", null, ResultCode.UnknownError, "UnknownError 2 107 0 0")]
    [InlineData("silent", null, ResultCode.TimeoutError, "TimeoutError 2 107 0 0")]
    [InlineData("lost", null, ResultCode.UnknownError, "UnknownError 2 107 0 0")]
    public void Every_failure_reaches_the_hook_and_the_caller(string server, int? handled, ResultCode code, string asked)
    {
        // Only the silent server is meant to run into the timeout, so it gets a short one. The
        // other rows keep 60 seconds, so that a slow answer is not taken for a timeout.
        var home = Home(server == "silent" ? 5 : 60);
        var heard = "";
        home.OnFailedSend += (outcome, kind, id, common, own) =>
        {
            heard += $"{outcome} {kind} {id} {common} {own}";
            // False means that the request is not repeated, so the hook is heard once and the
            // failure goes on to the caller.
            return Task.FromResult(false);
        };
        var sending = home.Send(Chat, handled is { } value ? [value] : null);
        var connection = Connection();
        Read(connection);
        switch (server)
        {
            case "refused":
                Write(connection, HSWebSockMsgId.HswsChatResp, Answer(HSChat.ChatResult.ErrCharInvalid));
                break;
            case "rejected":
                Write(connection, HSWebSockMsgId.HswsChatResp, new HSChat.HSWSChatResp { RespHeader = new(), ChatResult = HSChat.ChatResult.Success });
                break;
            case "broken":
                // The outer packet can be read and names the right answer, but the message inside
                // it cannot be parsed.
                Write(connection, new HomePacket { MsgId = HSWebSockMsgId.HswsChatResp, ByteData = ByteString.CopyFrom(0x0F) }.ToByteArray());
                break;
            case "headless":
                // The result says success, but without a header the answer counts as unreadable
                // and not as a refusal.
                Write(connection, HSWebSockMsgId.HswsChatResp, new HSChat.HSWSChatResp { ChatResult = HSChat.ChatResult.Success });
                break;
            case "lost":
                connection.Abort();
                break;
        }

        Assert.Equal(code, Result(sending).Code);
        Assert.Equal(asked, heard);
        // A failed request must leave the queue, or it would block the ones behind it.
        Assert.True(home.IsEmpty);
    }

    [Fact]
    public void A_repeated_request_is_written_again()
    {
        var home = Home();
        // True asks for a repetition. The second Read gets the same request on the same
        // connection, and the task of the one Send ends only with the second answer, so the caller
        // never sees the refusal.
        home.OnFailedSend += (_, _, _, _, _) => Task.FromResult(true);
        var sending = home.Send(Chat);
        var connection = Connection();
        Read(connection);
        Write(connection, HSWebSockMsgId.HswsChatResp, Answer(HSChat.ChatResult.ErrCharEmpty));
        Read(connection);
        Write(connection, HSWebSockMsgId.HswsChatResp, Answer(HSChat.ChatResult.Success));
        Assert.True(Result(sending).Succeeded);
    }

    [Fact]
    public void A_request_that_was_given_up_before_there_was_a_connection_is_never_sent()
    {
        // Half a second is less than the second between two looks for a connection, so the request
        // runs out before it can be written.
        var home = Home(patience: 0.5);
        Assert.Equal(ResultCode.TimeoutError, Result(home.Send(Chat)).Code);
        var connection = Connection();
        // Gives a request left behind the time to go out first. The next Read would then find
        // "hello" and not "later".
        Pass(1.1);
        _ = home.Send(new HSChat.HSWSChatReq { ChatMsg = "later" });
        Assert.Equal("later", HSChat.HSWSChatReq.Parser.ParseFrom(Read(connection).Body).ChatMsg);
    }

    /// <summary>
    /// Three requests stand in line: the first is written, the second waits, and both are cancelled
    /// together. Their tasks end at once, but the first keeps its place until its answer has come.
    /// All answers to a chat bear the same id, so if "later" went out at once, it would take the
    /// late ErrCharEmpty for its own. The second is never written, as the next Read shows.
    /// </summary>
    [Fact]
    public void A_request_whose_sender_has_gone_keeps_the_line_until_its_answer_cannot_pass_for_another()
    {
        var home = Home();
        // A refusal that arrives for a cancelled request must not reach the hook.
        home.OnFailedSend += (_, _, _, _, _) => throw new InvalidOperationException("nobody may be asked");
        using var gone = new CancellationTokenSource();
        var running = home.Send(Chat, cancellationToken: gone.Token);
        var waiting = home.Send(Chat, cancellationToken: gone.Token);
        var other = home.Send(new HSChat.HSWSChatReq { ChatMsg = "later" });
        var connection = Connection();
        Read(connection);
        gone.Cancel();
        Assert.True(running.IsCanceled && waiting.IsCanceled);
        Assert.False(home.IsEmpty);
        Write(connection, HSWebSockMsgId.HswsChatResp, Answer(HSChat.ChatResult.ErrCharEmpty));
        Assert.Equal("later", HSChat.HSWSChatReq.Parser.ParseFrom(Read(connection).Body).ChatMsg);
        Write(connection, HSWebSockMsgId.HswsChatResp, Answer(HSChat.ChatResult.Success));
        Assert.True(Result(other).Succeeded);
    }

    [Fact]
    public void Requests_wait_for_each_other_and_reports_for_nobody()
    {
        var live = Socket<LiveWebSocket>(new LiveWebSocketSetting());
        // A report has no answer to wait for. Without a connection it fails at once and is not
        // kept for later.
        Assert.Equal(ResultCode.UnknownError, Result(live.Send(new LSChat.LSWSChatReq())));

        var first = live.Send(new LSRoomEntry.LSWSRoomEntryReq());
        var second = live.Send(new LSLiveFavo.LSWSLiveFavoReq());
        var connection = Connection();
        Assert.Equal((int)LSWebSockMsgId.LswsRoomEntryReq, (int)Read(connection).Id);
        // The report overtakes the second request, which still waits for the first one's answer.
        // It succeeds as soon as it is written, since the server has answered nothing so far.
        Assert.Equal(ResultCode.Success, Result(live.Send(new LSChat.LSWSChatReq())));
        Assert.Equal((int)LSWebSockMsgId.LswsChatReq, (int)Read(connection).Id);

        // The header reports success but the entry's own result is not set, and that counts as a
        // refusal. The answer is still handed to the caller.
        Write(connection, Live(LSWebSockMsgId.LswsRoomEntryResp, new LSRoomEntry.LSWSRoomEntryResp { RespHeader = new() { RespCode = LSCommonResponseCode.Success } }));
        var refused = Result(first);
        Assert.Equal(ResultCode.ServerError, refused.Code);
        Assert.False(refused.Succeeded);
        Assert.NotNull(refused.Resp);

        // One result for each player liked: the caller reads them.
        Assert.Equal((int)LSWebSockMsgId.LswsLiveFavoReq, (int)Read(connection).Id);
        Write(connection, Live(LSWebSockMsgId.LswsLiveFavoResp, new LSLiveFavo.LSWSLiveFavoResp { RespHeader = new() { RespCode = LSCommonResponseCode.Success } }));
        Assert.True(Result(second).Succeeded);
    }

    [Fact]
    public void A_lost_connection_is_reported_and_comes_back()
    {
        var home = Home();
        var losses = 0;
        // The count rises only after a wait, so the handler's work goes on beyond the loss itself.
        home.OnDisConnect += async () =>
        {
            await Wait.Seconds(0.1);
            losses++;
        };
        _ = home.Send(Chat);
        Connection().Abort();
        Until(() => losses == 1);
        // No request was sent after the loss, so this connection is one that the socket opened by
        // itself.
        Connection().Abort();
        Until(() => losses == 2);
    }

    [Fact]
    public void A_connection_that_ended_in_silence_counts_as_lost()
    {
        // Both times are short, so that a missing answer to a sign of life shows within moments.
        var moment = TimeSpan.FromMilliseconds(50);
        var home = Socket<HomeWebSocket>(new HomeWebSocketSetting { KeepAliveInterval = moment, KeepAliveTimeout = moment });
        var isLost = false;
        home.OnDisConnect += () =>
        {
            isLost = true;
            return Task.CompletedTask;
        };
        _ = home.Send(Chat);

        // Who reads nothing answers no sign of life either.
        Connection();
        Until(() => isLost);
    }

    [Fact]
    public void The_reconnection_that_a_handler_asks_for_stays()
    {
        var live = Socket<LiveWebSocket>(new LiveWebSocketSetting());
        Task<LiveResult<LSRoomReconnect.LSWSRoomReconnectResp>>? back = null;
        // The handler returns the task of its own request, so it is not done before the
        // reconnection is answered. That request is made while the loss is being handled and must
        // not fail along with the ones that the loss ends.
        live.OnDisConnect += () => back = live.Send(new LSRoomReconnect.LSWSRoomReconnectReq());
        _ = live.Send(new LSRoomEntry.LSWSRoomEntryReq());
        Connection().Abort();

        var connection = Connection();
        Assert.Equal((int)LSWebSockMsgId.LswsRoomReconnectReq, (int)Read(connection).Id);
        Write(connection, Live(LSWebSockMsgId.LswsRoomReconnectResp, new LSRoomReconnect.LSWSRoomReconnectResp
        {
            RespHeader = new() { RespCode = LSCommonResponseCode.Success },
            RoomReconnectResult = LSRoomReconnect.RoomReconnectResult.Success,
        }));
        Assert.True(Result(back!).Succeeded);
        // Long enough for the socket to look at its connection again. It must not replace the one
        // that the handler's request has just restored.
        Pass(1);
        Assert.True(live.IsActive);
        // A report succeeds only over a working connection, so this shows more than the flag does.
        Assert.Equal(ResultCode.Success, Result(live.Send(new LSLiveIGScoreShare.LSWSLiveIGScoreShareReq())));
    }

    [Fact]
    public void Without_a_server_a_request_ends_after_a_few_looks()
    {
        var home = Home();
        // The server goes before the request is sent, so no attempt to connect can succeed. The
        // result is HttpError, unlike the UnknownError of a connection that was lost.
        Server.Dispose();
        Assert.Equal(ResultCode.HttpError, Result(home.Send(Chat)).Code);
    }

    /// <summary>
    /// The size is that of the whole packet and has to stay below 8192: 8191 bytes arrive, 8192 end
    /// the connection.
    /// </summary>
    [Theory]
    [InlineData(8191, true)]
    [InlineData(8192, false)]
    public void Messages_have_a_longest_size(int size, bool accepted)
    {
        var home = Home();
        var heard = 0;
        home.OnHSWSChatPush += _ => heard++;
        _ = home.Send(Chat);
        var connection = Connection();
        var frame = ChatOfSize(size);

        // Texts don't count, and a message may come in pieces.
        Result(Sent(connection.SendAsync("text"u8.ToArray(), WebSocketMessageType.Text, true, default)));
        // The limit holds for the sum of the pieces. Of 8192 bytes the second piece has only 8092,
        // which would pass on its own.
        Result(Sent(connection.SendAsync(frame.AsMemory(0, 100), WebSocketMessageType.Binary, false, default).AsTask()));
        Result(Sent(connection.SendAsync(frame.AsMemory(100), WebSocketMessageType.Binary, true, default).AsTask()));
        if (accepted)
        {
            Until(() => heard == 1);
            return;
        }

        // The client closes the connection itself and gives the limit as its reason.
        var farewell = Farewell(connection);
        Assert.Equal(WebSocketCloseStatus.InvalidPayloadData, farewell.CloseStatus);
        Assert.Equal("That's too long.: max=8192", farewell.CloseStatusDescription);
    }

    [Fact]
    public void A_server_that_sends_faster_than_the_game_hears_has_to_wait()
    {
        // Twice what may wait, so the server cannot get rid of everything before the game has
        // heard some of it.
        const int sent = HomeWebSocket.MostWaitingMessages * 2;
        var home = Home();
        var (heard, mostWaiting) = (0, 0);
        home.OnHSWSChatPush += _ => heard++;
        _ = home.Send(Chat);
        var connection = Connection();
        var frame = ChatOfSize(8000);
        // Runs beside the test, because sending stalls as soon as the client stops reading, and
        // the game must go on hearing meanwhile.
        var sending = Task.Run(async () =>
        {
            for (var i = 0; i < sent; i++)
            {
                await connection.SendAsync(frame, WebSocketMessageType.Binary, true, default);
            }
        });
        // Makes sure that the client has taken in at least one full load before the difference is
        // measured.
        Until(() => home.Traffic.Received >= HomeWebSocket.MostWaitingMessages);
        Until(() =>
        {
            // The condition also measures: at each look it compares what was received with what
            // was heard. The end is reached only when every message was heard, so none may be
            // dropped to keep the number low.
            mostWaiting = Math.Max(mostWaiting, home.Traffic.Received - heard);
            return heard == sent;
        });
        Result(Sent(sending));
        Assert.InRange(mostWaiting, 0, HomeWebSocket.MostWaitingMessages);
    }

    [Fact]
    public void Closing_says_why_and_is_no_loss()
    {
        var home = Home();
        home.OnDisConnect += () => throw new InvalidOperationException("nothing was lost");
        var sending = home.Send(Chat);
        var connection = Connection();
        Read(connection);
        // Not awaited here, since the closing is to end only after Farewell has replied on the
        // server's side.
        var closing = home.Close("HomePrep", false);
        Assert.Equal("closed by client. Reason: HomePrep", Farewell(connection).CloseStatusDescription);
        Until(() => closing.IsCompleted);
        // The request that was still open ends as failed and does not wait for its timeout.
        Assert.Equal(ResultCode.UnknownError, Result(sending).Code);
        Assert.False(home.IsActive);
    }

    [Fact]
    public void A_request_right_after_the_closing_gets_a_connection_of_its_own()
    {
        var live = Socket<LiveWebSocket>(new LiveWebSocketSetting());
        var old = live.Send(new LSRoomEntry.LSWSRoomEntryReq());
        var first = Connection();
        Read(first);
        // The closing is not awaited, so the next request is made while the old connection is
        // still going down. The old request must fail with its connection, while the new one must
        // neither fail with it nor be written to it.
        live.Close("Start Matching", false).Forget();
        var sending = live.Send(new LSLiveFavo.LSWSLiveFavoReq());
        Farewell(first);
        Assert.Equal(ResultCode.UnknownError, Result(old).Code);

        var second = Connection();
        Assert.Equal((int)LSWebSockMsgId.LswsLiveFavoReq, (int)Read(second).Id);
        Write(second, Live(LSWebSockMsgId.LswsLiveFavoResp, new LSLiveFavo.LSWSLiveFavoResp { RespHeader = new() { RespCode = LSCommonResponseCode.Success } }));
        Assert.True(Result(sending).Succeeded);
        Assert.True(live.IsActive);
    }

    [Fact]
    public void Another_network_means_another_connection()
    {
        // The network's state is shared by the whole process, so it is kept here and put back at
        // the end.
        var before = Reachability.Now;
        Reachability.Now = NetworkReachability.LocalNetwork;
        var home = Home();
        _ = home.Send(Chat);
        var connection = Connection();
        Read(connection);
        // Lets the socket run on with the first network before the change, so that there is a
        // difference to notice.
        Pass(0.1);
        Reachability.Now = NetworkReachability.CarrierData;
        Assert.Equal("closed by client. Reason: network has changed.", Farewell(connection).CloseStatusDescription);
        // The new connection comes without a new request.
        Connection();
        Reachability.Now = before;
    }

    [Fact]
    public void A_second_socket_makes_way_for_the_first()
    {
        var first = Home();
        var second = Make<HomeWebSocket>();
        Assert.Same(first, HomeWebSocket.I);
        Assert.False(second.IsAlive());
        // The frame lets the second socket finish its end, which must not clear the place that the
        // first one holds.
        Loop.Current.RunFrame();
        Assert.True(HomeWebSocket.Exists);
    }

    /// <summary>Every push of a server's list arrives at the event that bears its name, and nothing else does.</summary>
    [Theory]
    [InlineData(typeof(HomeWebSocket), typeof(HSWebSockMsgId), 24)]
    [InlineData(typeof(MatchingWebSocket), typeof(MSCommon.MSWebSockMsgId), 2)]
    [InlineData(typeof(LiveWebSocket), typeof(LSWebSockMsgId), 16)]
    public void Pushes_find_their_events(Type type, Type ids, int count)
    {
        // Built without Make and Setup, because only the way from an id to an event is tested and
        // no connection is needed.
        var socket = type.Assembly.GetType(type.FullName!)!.GetConstructor([])!.Invoke(null);
        var heard = new List<string>();
        foreach (var push in type.GetEvents().Where(push => push.Name.EndsWith("Push")))
        {
            var message = Expression.Parameter(push.EventHandlerType!.GenericTypeArguments[0]);
            var hear = Expression.Call(Expression.Constant(heard), nameof(List<string>.Add), null, Expression.Constant(push.Name));
            // The events take messages of different types, so a handler is compiled for each. It
            // ignores the message and notes the event's name.
            push.AddEventHandler(socket, Expression.Lambda(push.EventHandlerType, hear, message).Compile());
        }

        // Found by its name, so renaming Raise in the sockets breaks this test and not the build.
        var raise = type.GetMethod("Raise", System.Reflection.BindingFlags.Instance | System.Reflection.BindingFlags.NonPublic)!;
        foreach (var id in Enum.GetValues(ids))
        {
            // Goes through all ids and not just the pushes, so a request or an answer that raised
            // an event would show as a surplus. Empty bytes are a valid protobuf message with
            // nothing set.
            raise.Invoke(socket, [(int)id, ByteString.Empty]);
        }

        // HswsChatPush, for example, becomes OnHswsChatPush and matches the event OnHSWSChatPush,
        // because case is ignored.
        var expected = Enum.GetNames(ids).Where(name => name.EndsWith("Push")).Select(name => "On" + name);
        Assert.Equal(expected.Order(StringComparer.OrdinalIgnoreCase), heard.Order(StringComparer.OrdinalIgnoreCase), StringComparer.OrdinalIgnoreCase);
        // The names alone would also agree if a push were missing from both sides. A new push has
        // to raise the number in its row.
        Assert.Equal(count, heard.Count);
    }

    /// <summary>Requests take their id from their name, and their answer's follows it.</summary>
    [Fact]
    public void Every_request_has_an_id_and_every_answer_the_next()
    {
        // One table for all three servers. It throws on a double key, so no two ids may have names
        // that differ only in case.
        var ids = Enum.GetValues<HSWebSockMsgId>().Cast<Enum>()
            .Concat(Enum.GetValues<MSCommon.MSWebSockMsgId>().Cast<Enum>())
            .Concat(Enum.GetValues<LSWebSockMsgId>().Cast<Enum>())
            .ToDictionary(id => id.ToString(), Convert.ToInt32, StringComparer.OrdinalIgnoreCase);
        // Home and live messages are known by their interfaces, matching requests by the start of
        // their name together with an interface.
        var requests = typeof(IHomeMessage).Assembly.GetTypes().Where(type => !type.IsInterface
            && (type.IsAssignableTo(typeof(IHomeMessage)) || type.IsAssignableTo(typeof(ILiveMessage)) || type.Name.StartsWith("MSWS") && type.GetInterfaces().Any(face => face.Name.StartsWith("IMatchingRequest"))))
            .ToArray();
        // Guards the search above: if it found too little, the loop would pass without checking
        // much. A new request changes the number.
        Assert.Equal(37, requests.Length);
        foreach (var request in requests)
        {
            // Null for a report, which then must not have an id for an answer either. For
            // HSWSChatReq the last three letters are cut off and the name HSWSChatResp is looked
            // up.
            var answered = request.GetInterfaces().SingleOrDefault(face => face.IsGenericType && face.Name.EndsWith("Request`1"));
            Assert.Equal(answered != null, ids.TryGetValue(request.Name[..^3] + "Resp", out var answer));
            if (answered != null)
            {
                Assert.Equal(request.Name[..^3] + "Resp", answered.GenericTypeArguments[0].Name);
                Assert.Equal(ids[request.Name] + 1, answer);
            }
        }
    }

    private HomeWebSocket Home(double patience = 60) => Socket<HomeWebSocket>(new HomeWebSocketSetting(), patience);

    /// <summary>A socket that waits long for answers, since its time runs fast.</summary>
    private T Socket<T>(WebSocketSetting setting, double patience = 60) where T : CommonWebSocket<T>, new()
    {
        setting.Uri = Server.SocketAddress;
        // The patience replaces the timeout of each message in the setting, and that has to happen
        // before Setup receives it.
        foreach (var id in setting.MsgIDsResponseTimeout.Keys)
        {
            setting.MsgIDsResponseTimeout[id] = TimeSpan.FromSeconds(patience);
        }

        var socket = Make<T>();
        socket.Setup(setting);
        return socket;
    }

    /// <summary>
    /// Hands out each connection once, so a second call waits for a new one. The client's time and
    /// the server's acceptance run separately: the loop lets a little more than one look pass,
    /// gives the server a moment and starts over if nothing has come.
    /// </summary>
    private WebSocket Connection()
    {
        WebSocket? connection = null;
        do
        {
            // Sockets look once a second whether they should connect.
            Pass(1.05);
        }
        while (!Soon(() => Server.Sockets.TryTake(out connection)));
        return connection!;
    }

    /// <summary>
    /// Takes one frame and expects it to hold a whole packet of at most 8192 bytes. Live packets
    /// are read with the home parser too, which works because id and body lie in the same fields.
    /// Callers then compare the id as a number.
    /// </summary>
    private static (HSWebSockMsgId Id, ByteString Body) Read(WebSocket connection)
    {
        var buffer = new byte[8192];
        var received = Result(connection.ReceiveAsync(buffer, default));
        var packet = HomePacket.Parser.ParseFrom(buffer, 0, received.Count);
        return (packet.MsgId, packet.ByteData);
    }

    /// <summary>
    /// Passes over whatever was sent before the close, then answers it so that the client's closing
    /// can end.
    /// </summary>
    private static WebSocketReceiveResult Farewell(WebSocket connection)
    {
        WebSocketReceiveResult received;
        do
        {
            received = Result(connection.ReceiveAsync(new byte[8192], default));
        }
        while (received.MessageType != WebSocketMessageType.Close);

        _ = connection.CloseOutputAsync(WebSocketCloseStatus.NormalClosure, "", default);
        return received;
    }

    private static void Write(WebSocket connection, HSWebSockMsgId id, IMessage message) =>
        Write(connection, new HomePacket { MsgId = id, ByteData = message.ToByteString() }.ToByteArray());

    private static void Write(WebSocket connection, byte[] frame) =>
        Result(Sent(connection.SendAsync(frame, WebSocketMessageType.Binary, true, default)));

    /// <summary>
    /// Result needs a task with a value, which a plain sending task does not have. A failed sending
    /// still throws through the await.
    /// </summary>
    private static async Task<bool> Sent(Task sending)
    {
        await sending;
        return true;
    }

    private static byte[] Live(LSWebSockMsgId id, IMessage message) => new LivePacket { MsgId = id, ByteData = message.ToByteString() }.ToByteArray();

    /// <summary>
    /// The header always reports success, so only the chat's own result decides whether the answer
    /// is a refusal.
    /// </summary>
    private static HSChat.HSWSChatResp Answer(HSChat.ChatResult result) =>
        new() { RespHeader = new() { RespCode = HSCommonResponseCode.Success }, ChatResult = result };

    private static byte[] ChatOfSize(int size)
    {
        // Starts 30 letters short and adds one at a time until the packet has exactly the size
        // asked for. The wrapping must take no more than those 30 bytes, or the search would begin
        // beyond its goal. At the sizes used here the length prefixes do not grow, so each letter
        // adds one byte and no size is skipped.
        for (var text = size - 30; ; text++)
        {
            var push = new HSChat.HSWSChatPush { ChatObjList = { new PBCommonChat.ChatObject { ChatMsg = new string('a', text) } } };
            var frame = new HomePacket { MsgId = HSWebSockMsgId.HswsChatPush, ByteData = push.ToByteString() }.ToByteArray();
            if (frame.Length == size)
            {
                return frame;
            }
        }
    }
}
