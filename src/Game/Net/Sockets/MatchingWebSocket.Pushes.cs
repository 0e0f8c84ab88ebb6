/*
 * Parses the matching server's two unrequested messages and raises one event for each; Raise
 * chooses by message id, and an id without a case is dropped with its body unparsed.
 */
using Google.Protobuf;
using MSRoomJoin;

namespace Vay.Network;

/// <summary>What the matching server sends unasked.</summary>
public sealed partial class MatchingWebSocket
{
    /// <summary>
    /// The empty handler keeps the event non-null, so Raise can invoke it with no subscribers.
    /// </summary>
    public event Action<MSWSRoomJoinPush> OnMSWSRoomJoinPush = static _ => { };
    public event Action<MSWSRoomJoinFailPush> OnMSWSRoomJoinFailPush = static _ => { };

    private protected override void Raise(int msgId, ByteString body)
    {
        switch ((MSCommon.MSWebSockMsgId)msgId)
        {
            case MSCommon.MSWebSockMsgId.MswsRoomJoinPush:
                OnMSWSRoomJoinPush(Read(MSWSRoomJoinPush.Parser, body));
                break;
            case MSCommon.MSWebSockMsgId.MswsRoomJoinFailPush:
                OnMSWSRoomJoinFailPush(Read(MSWSRoomJoinFailPush.Parser, body));
                break;
        }
    }
}
