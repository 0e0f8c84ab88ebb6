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

    private protected override void Raise(int msgId, ByteString body)
    {
        switch ((LSCommon.LSWebSockMsgId)msgId)
        {
            case LSCommon.LSWebSockMsgId.LswsMemberAddPush:
                OnLSWSMemberAddPush(PlayerTexts.Cut(LSWSMemberAddPush.Parser.ParseFrom(body)));
                break;
            case LSCommon.LSWebSockMsgId.LswsMemberDelPush:
                OnLSWSMemberDelPush(PlayerTexts.Cut(LSWSMemberDelPush.Parser.ParseFrom(body)));
                break;
            case LSCommon.LSWebSockMsgId.LswsChatPush:
                OnLSWSChatPush(PlayerTexts.Cut(LSWSChatPush.Parser.ParseFrom(body)));
                break;
            case LSCommon.LSWebSockMsgId.LswsLiveStartPush:
                OnLSWSLiveStartPush(PlayerTexts.Cut(LSWSLiveStartPush.Parser.ParseFrom(body)));
                break;
            case LSCommon.LSWebSockMsgId.LswsLiveFinishPush:
                OnLSWSLiveFinishPush(PlayerTexts.Cut(LSWSLiveFinishPush.Parser.ParseFrom(body)));
                break;
            case LSCommon.LSWebSockMsgId.LswsLiveFavoPush:
                OnLSWSLiveFavoPush(PlayerTexts.Cut(LSWSLiveFavoPush.Parser.ParseFrom(body)));
                break;
            case LSCommon.LSWebSockMsgId.LswsRoomEntryFinishPush:
                OnLSWSRoomEntryFinishPush(PlayerTexts.Cut(LSWSRoomEntryFinishPush.Parser.ParseFrom(body)));
                break;
            case LSCommon.LSWebSockMsgId.LswsRoomEntryLoadEndPush:
                OnLSWSRoomEntryLoadEndPush(PlayerTexts.Cut(LSWSRoomEntryLoadEndPush.Parser.ParseFrom(body)));
                break;
            case LSCommon.LSWebSockMsgId.LswsRoomEntryClosePush:
                OnLSWSRoomEntryClosePush(PlayerTexts.Cut(LSWSRoomEntryClosePush.Parser.ParseFrom(body)));
                break;
            case LSCommon.LSWebSockMsgId.LswsRoomCostumeLoadEndPush:
                OnLSWSRoomCostumeLoadEndPush(PlayerTexts.Cut(LSWSRoomCostumeLoadEndPush.Parser.ParseFrom(body)));
                break;
            case LSCommon.LSWebSockMsgId.LswsRoomReconnectPush:
                OnLSWSRoomReconnectPush(PlayerTexts.Cut(LSWSRoomReconnectPush.Parser.ParseFrom(body)));
                break;
            case LSCommon.LSWebSockMsgId.LswsLiveIgScoreSharePush:
                OnLSWSLiveIGScoreSharePush(PlayerTexts.Cut(LSWSLiveIGScoreSharePush.Parser.ParseFrom(body)));
                break;
            case LSCommon.LSWebSockMsgId.LswsLiveIgSkillInvokePush:
                OnLSWSLiveIGSkillInvokePush(PlayerTexts.Cut(LSWSLiveIGSkillInvokePush.Parser.ParseFrom(body)));
                break;
            case LSCommon.LSWebSockMsgId.LswsLiveIgFeverScorePush:
                OnLSWSLiveIGFeverScorePush(PlayerTexts.Cut(LSWSLiveIGFeverScorePush.Parser.ParseFrom(body)));
                break;
            case LSCommon.LSWebSockMsgId.LswsLiveIgBestPlayerPush:
                OnLSWSLiveIGBestPlayerPush(PlayerTexts.Cut(LSWSLiveIGBestPlayerPush.Parser.ParseFrom(body)));
                break;
            case LSCommon.LSWebSockMsgId.LswsLiveDebugPush:
                OnLSWSLiveDebugPush(PlayerTexts.Cut(LSWSLiveDebugPush.Parser.ParseFrom(body)));
                break;
        }
    }
}
