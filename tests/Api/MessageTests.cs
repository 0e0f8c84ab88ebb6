/*
 * Pins the exact bytes and JSON text of protobuf messages. The rows of Samples go through one
 * theory that writes each message and reads it back from both forms. The other tests read input
 * that the writer itself would not produce: unpacked lists, unknown fields and broken bytes. Bytes
 * and Hex translate between arrays and the spaced hex of the rows.
 */
using Google.Protobuf;
using Google.Protobuf.Collections;
using Xunit;

namespace Tempolane.Tests.Api;

/// <summary>Peers and stored files depend on these bytes and on this text, down to the last name.</summary>
public class MessageTests
{
    /// <summary>
    /// Each row holds a message, its bytes and its text. A tag is the field number times 8 plus the
    /// wire type, so 08 is field 1 as a varint and 12 is field 2 with a length. Varints put the low
    /// seven bits first: 12345 becomes B9 60, which is 57 + 96 × 128. In JSON, 64-bit numbers stand
    /// in quotes and 32-bit ones do not.
    /// </summary>
    public static TheoryData<IMessage, string, string> Samples => new()
    {
        {
            new LSCommon.CommonPacket
            {
                // The inner message is the six bytes 0A 04 08 05 10 07, hence the length in 12 06.
                // JSON shows the same six bytes as base64.
                MsgId = LSCommon.LSWebSockMsgId.LswsRoomEntryReq,
                ByteData = new LSRoomEntry.LSWSRoomEntryReq { ReqHeader = new() { RoomId = 5, PlayerId = 7 } }.ToByteString(),
            },
            "08 01 12 06 0A 04 08 05 10 07",
            """{ "msgId": "LSWS_ROOM_ENTRY_REQ", "byteData": "CgQIBRAH" }"""
        },
        {
            new LSRoomEntry.LSWSRoomEntryReq { ReqHeader = new() },
            "0A 00",
            """{ "reqHeader": { } }"""
        },
        {
            new LSLiveIGScoreShare.PBLiveScoreShare { PlayerId = 12345, Score = 1000, ComboCount = 25, NoteSuccessRate = 0.75f },
            "08 B9 60 10 E8 07 18 19 25 00 00 40 3F",
            """{ "playerId": "12345", "score": 1000, "comboCount": 25, "noteSuccessRate": 0.75 }"""
        },
        {
            new LSChat.LSWSChatReq { ChatMsgType = PBCommonChat.ChatMsgType.Phrase, ChatMsgId = 15 },
            "10 02 20 0F",
            """{ "chatMsgType": "CHAT_MSG_TYPE_PHRASE", "chatMsgId": 15 }"""
        },
        {
            new PBCommonObject.CommonObject { ComIdType = PBCommonObject.ComIdType.Card, ComId = 1003, ComCount = 2 },
            "08 01 10 EB 07 18 02",
            """{ "comIdType": "COM_ID_TYPE_CARD", "comId": 1003, "comCount": 2 }"""
        },
        {
            new PBCommonReplay.ReplayInfo { RoomId = 1, SongInfoId = 100500, TwoDFlag = true },
            "08 01 18 94 91 06 40 01",
            """{ "roomId": "1", "songInfoId": 100500, "twoDFlag": true }"""
        },
        {
            new PBCommonScoreRanking.ScoreRankingData { Rank = 10000 },
            "58 90 4E",
            """{ "rank": 10000 }"""
        },
        {
            new PBAApiScoreRankingStart.PBAApiScoreRankingStartResp { ScoreRankingStartResult = PBAApiScoreRankingStart.ScoreRankingStartResult.ErrCostShort },
            "10 05",
            """{ "ScoreRankingStartResult": "ERR_COST_SHORT" }"""
        },
        {
            new PBAApiFollowList.PBAApiFollowListResp
            {
                // The header is written as 0A 02 and two bytes of content. Each list entry repeats
                // the tag 1A with a length of its own.
                RespHeader = new() { ComRespCode = PBCommon.CommonResponseCode.Success },
                FollowListResult = PBAApiFollowList.FollowListResult.Success,
                FollowInfoList =
                {
                    new PBCommonFollow.FollowInfo { PlayerId = 17, IsFollow = true, IsFavorite = true },
                    new PBCommonFollow.FollowInfo { PlayerId = 42, IsFollow = true, IsBilaterallyFollow = true },
                },
            },
            "0A 02 08 01 10 01 1A 06 08 11 10 01 18 01 1A 06 08 2A 10 01 20 01",
            """{ "respHeader": { "comRespCode": "SUCCESS" }, "followListResult": "SUCCESS", "followInfoList": [ """
                + """{ "playerId": "17", "isFollow": true, "isFavorite": true }, """
                + """{ "playerId": "42", "isFollow": true, "isBilaterallyFollow": true } ] }"""
        },
    };

    [Theory]
    [MemberData(nameof(Samples))]
    public void Message_bytes_and_text_agree(IMessage message, string bytes, string text)
    {
        Assert.Equal(bytes, Hex(message));
        Assert.Equal(text, message.ToString());
        // The static type is only IMessage, so the parser has to come from the descriptor.
        Assert.Equal(message, message.Descriptor.Parser.ParseFrom(Bytes(bytes)));
        Assert.Equal(message, message.Descriptor.Parser.ParseJson(text));
    }

    /// <summary>
    /// The same list in two forms: packed under one tag with a length, and with the tag 10 before
    /// each number. AC 02 is 44 + 2 × 128 = 300.
    /// </summary>
    [Theory]
    [InlineData("12 03 07 AC 02")]
    [InlineData("10 07 10 AC 02")]
    public void Lists_of_ids_are_read_in_both_forms(string bytes)
    {
        var favo = LSLiveFavo.LSWSLiveFavoReq.Parser.ParseFrom(Bytes(bytes));
        Assert.Equal(new RepeatedField<long> { 7, 300 }, favo.TargetPlayerIdList);
        // Whichever form was read, the packed one is written.
        Assert.Equal("12 03 07 AC 02", Hex(favo));
    }

    [Fact]
    public void Fields_of_a_newer_server_survive()
    {
        // 98 06 is 24 + 6 × 128 = 792, the tag of field 99 as a varint, which the header does not
        // know. It must be kept and written back.
        const string bytes = "08 05 10 07 98 06 2A";
        Assert.Equal(bytes, Hex(LSCommon.ReqHeader.Parser.ParseFrom(Bytes(bytes))));
    }

    /// <summary>
    /// In turn: a tag without a value, a length of 127 with one byte left, the wire type 7, which
    /// does not exist, and a varint that goes on past ten bytes.
    /// </summary>
    [Theory]
    [InlineData("08")]
    [InlineData("12 7F 01")]
    [InlineData("0F 0F 0F")]
    [InlineData("08 FF FF FF FF FF FF FF FF FF FF FF")]
    public void Broken_bytes_are_refused(string bytes) =>
        Assert.Throws<InvalidProtocolBufferException>(() => LSCommon.CommonPacket.Parser.ParseFrom(Bytes(bytes)));

    private static byte[] Bytes(string hex) => Convert.FromHexString(hex.Replace(" ", ""));

    /// <summary>
    /// BitConverter joins upper-case pairs with hyphens, so replacing these gives the spelling of
    /// the rows.
    /// </summary>
    private static string Hex(IMessage message) => BitConverter.ToString(message.ToByteArray()).Replace('-', ' ');
}
