/*
 * Turns the live server's unrequested messages into typed events. Raise receives the numeric
 * message id and the still serialized body, the same pair that Unpack in the other half of the
 * class takes out of a frame. The id picks a case, Read parses the body with that push's parser,
 * and the matching event hands the message to its subscribers. Nothing is kept between calls, so a
 * push that arrives before anyone has subscribed is lost to later subscribers. A new kind of push
 * needs both an event and a case.
 */
using Google.Protobuf;
using LSChat;
using LSLiveDebug;
using LSLiveFavo;
using LSLiveFinish;
using LSLiveIGBestPlayer;
using LSLiveIGFeverScore;
using LSLiveIGScoreShare;
using LSLiveIGSkillInvoke;
using LSLiveStart;
using LSMemberAdd;
using LSMemberDel;
using LSRoomCostumeLoadEnd;
using LSRoomEntryClose;
using LSRoomEntryFinish;
using LSRoomEntryLoadEnd;
using LSRoomReconnect;

namespace Vay.Network;

/// <summary>What the live server sends unasked.</summary>
public sealed partial class LiveWebSocket
{
    /// <summary>
    /// Starts with a handler that does nothing, like the events below, so Raise can invoke it
    /// without a null check. Outside code holds no reference to that handler, so the event stays
    /// non-null even after the last subscriber has left.
    /// </summary>
    public event Action<LSWSMemberAddPush> OnLSWSMemberAddPush = static _ => { };
    public event Action<LSWSMemberDelPush> OnLSWSMemberDelPush = static _ => { };
    public event Action<LSWSChatPush> OnLSWSChatPush = static _ => { };
    public event Action<LSWSLiveStartPush> OnLSWSLiveStartPush = static _ => { };
    public event Action<LSWSLiveFinishPush> OnLSWSLiveFinishPush = static _ => { };
    public event Action<LSWSLiveFavoPush> OnLSWSLiveFavoPush = static _ => { };
    public event Action<LSWSRoomEntryFinishPush> OnLSWSRoomEntryFinishPush = static _ => { };
    public event Action<LSWSRoomEntryLoadEndPush> OnLSWSRoomEntryLoadEndPush = static _ => { };
    public event Action<LSWSRoomEntryClosePush> OnLSWSRoomEntryClosePush = static _ => { };
    public event Action<LSWSRoomCostumeLoadEndPush> OnLSWSRoomCostumeLoadEndPush = static _ => { };
    public event Action<LSWSRoomReconnectPush> OnLSWSRoomReconnectPush = static _ => { };
    public event Action<LSWSLiveIGScoreSharePush> OnLSWSLiveIGScoreSharePush = static _ => { };
    public event Action<LSWSLiveIGSkillInvokePush> OnLSWSLiveIGSkillInvokePush = static _ => { };
    public event Action<LSWSLiveIGFeverScorePush> OnLSWSLiveIGFeverScorePush = static _ => { };
    public event Action<LSWSLiveIGBestPlayerPush> OnLSWSLiveIGBestPlayerPush = static _ => { };
    public event Action<LSWSLiveDebugPush> OnLSWSLiveDebugPush = static _ => { };

    /// <summary>
    /// Subscribers run one after another on the calling thread, before Raise returns. An exception
    /// from one of them keeps the later ones from hearing the push and passes on to the caller.
    /// </summary>
    private protected override void Raise(int msgId, ByteString body)
    {
        // The cast accepts any number. An id without a case, even one the enum does not define,
        // leaves the switch with its body unparsed and no event raised.
        switch ((LSCommon.LSWebSockMsgId)msgId)
        {
            // Parser and event must share a message type to compile, but nothing ties the id to
            // them: a wrong pairing would show only at run time.
            case LSCommon.LSWebSockMsgId.LswsMemberAddPush:
                OnLSWSMemberAddPush(Read(LSWSMemberAddPush.Parser, body));
                break;
            case LSCommon.LSWebSockMsgId.LswsMemberDelPush:
                OnLSWSMemberDelPush(Read(LSWSMemberDelPush.Parser, body));
                break;
            case LSCommon.LSWebSockMsgId.LswsChatPush:
                OnLSWSChatPush(Read(LSWSChatPush.Parser, body));
                break;
            case LSCommon.LSWebSockMsgId.LswsLiveStartPush:
                OnLSWSLiveStartPush(Read(LSWSLiveStartPush.Parser, body));
                break;
            case LSCommon.LSWebSockMsgId.LswsLiveFinishPush:
                OnLSWSLiveFinishPush(Read(LSWSLiveFinishPush.Parser, body));
                break;
            case LSCommon.LSWebSockMsgId.LswsLiveFavoPush:
                OnLSWSLiveFavoPush(Read(LSWSLiveFavoPush.Parser, body));
                break;
            case LSCommon.LSWebSockMsgId.LswsRoomEntryFinishPush:
                OnLSWSRoomEntryFinishPush(Read(LSWSRoomEntryFinishPush.Parser, body));
                break;
            case LSCommon.LSWebSockMsgId.LswsRoomEntryLoadEndPush:
                OnLSWSRoomEntryLoadEndPush(Read(LSWSRoomEntryLoadEndPush.Parser, body));
                break;
            case LSCommon.LSWebSockMsgId.LswsRoomEntryClosePush:
                OnLSWSRoomEntryClosePush(Read(LSWSRoomEntryClosePush.Parser, body));
                break;
            case LSCommon.LSWebSockMsgId.LswsRoomCostumeLoadEndPush:
                OnLSWSRoomCostumeLoadEndPush(Read(LSWSRoomCostumeLoadEndPush.Parser, body));
                break;
            case LSCommon.LSWebSockMsgId.LswsRoomReconnectPush:
                OnLSWSRoomReconnectPush(Read(LSWSRoomReconnectPush.Parser, body));
                break;
            // The enum writes "Ig" where the message types write "IG", so a search for one
            // spelling misses the other.
            case LSCommon.LSWebSockMsgId.LswsLiveIgScoreSharePush:
                OnLSWSLiveIGScoreSharePush(Read(LSWSLiveIGScoreSharePush.Parser, body));
                break;
            case LSCommon.LSWebSockMsgId.LswsLiveIgSkillInvokePush:
                OnLSWSLiveIGSkillInvokePush(Read(LSWSLiveIGSkillInvokePush.Parser, body));
                break;
            case LSCommon.LSWebSockMsgId.LswsLiveIgFeverScorePush:
                OnLSWSLiveIGFeverScorePush(Read(LSWSLiveIGFeverScorePush.Parser, body));
                break;
            case LSCommon.LSWebSockMsgId.LswsLiveIgBestPlayerPush:
                OnLSWSLiveIGBestPlayerPush(Read(LSWSLiveIGBestPlayerPush.Parser, body));
                break;
            case LSCommon.LSWebSockMsgId.LswsLiveDebugPush:
                OnLSWSLiveDebugPush(Read(LSWSLiveDebugPush.Parser, body));
                break;
        }
    }
}
