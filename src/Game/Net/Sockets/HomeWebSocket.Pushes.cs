/*
 * Turns messages that the home server sends on its own account into typed events for the rest of
 * the game. The base socket's OnUpdate takes one received frame, Dispatch unpacks it, and Raise
 * gets it unless it answers the waiting request. Raise picks the message type by id, has Read
 * parse the body, and calls the matching event within that same update. Nothing is stored here but
 * the subscribers, so a push that comes before anybody has subscribed is gone.
 */
using Google.Protobuf;
using HSChat;
using HSMemberAdd;
using HSMemberDel;
using HSPlayerAvatarChange;
using HSPlayerFrameItemChange;
using HSPlayerInviteTeam;
using HSPlayerNameChange;
using HSProfileLabelSetting;
using HSTeamBreak;
using HSTfLiveGroupCreate;
using HSTfLiveGroupEntry;
using HSTfLiveGroupLeave;
using HSTfLiveGroupOfferEnd;
using HSTfLiveGroupPrepEnd;
using HSTnHomeBack;
using HSTnSongLivePrep;
using HSTnSongPrep;
using HSTnSongPrepCancel;
using HSTnSongSelect;
using HSTnSongSelectConfirm;

namespace Vay.Network;

/// <summary>What the home server sends unasked.</summary>
public sealed partial class HomeWebSocket
{
    /// <summary>
    /// Each event starts with an empty handler, so Raise can call it without a null check, even
    /// after the last subscriber has left. The socket keeps its subscribers reachable until they
    /// unsubscribe.
    /// </summary>
    public event Action<HSWSMemberAddPush> OnHSWSMemberAddPush = static _ => { };
    public event Action<HSWSMemberDelPush> OnHSWSMemberDelPush = static _ => { };
    public event Action<HSWSChatPush> OnHSWSChatPush = static _ => { };
    public event Action<HSWSPlayerInviteTeamPush> OnHSWSPlayerInviteTeamPush = static _ => { };
    public event Action<HSWSPlayerAvatarChangePush> OnHSWSPlayerAvatarChangePush = static _ => { };
    public event Action<HSWSPlayerNameChangePush> OnHSWSPlayerNameChangePush = static _ => { };
    public event Action<HSWSTeamBreakPush> OnHSWSTeamBreakPush = static _ => { };
    public event Action<HSWSPlayerFrameItemChangePush> OnHSWSPlayerFrameItemChangePush = static _ => { };
    public event Action<HSWSProfileLabelSettingPush> OnHSWSProfileLabelSettingPush = static _ => { };
    /// <summary>
    /// Handlers run one after another and get the same message object, so a change made by one is
    /// seen by the next. If one throws, those after it don't hear the push; Dispatch logs the
    /// failure and the next frame is handled as usual.
    /// </summary>
    public event Action<HSWSTnSongPrepPush> OnHSWSTnSongPrepPush = static _ => { };
    public event Action<HSWSTnSongPrepCancelPush> OnHSWSTnSongPrepCancelPush = static _ => { };
    public event Action<HSWSTnSongSelectPush> OnHSWSTnSongSelectPush = static _ => { };
    public event Action<HSWSTnSongSelectFinishPush> OnHSWSTnSongSelectFinishPush = static _ => { };
    public event Action<HSWSTnSongLivePrepPush> OnHSWSTnSongLivePrepPush = static _ => { };
    public event Action<HSWSTnSongLivePrepFinishPush> OnHSWSTnSongLivePrepFinishPush = static _ => { };
    public event Action<HSWSTnHomeBackPush> OnHSWSTnHomeBackPush = static _ => { };
    public event Action<HSWSTnSongSelectConfirmStartPush> OnHSWSTnSongSelectConfirmStartPush = static _ => { };
    public event Action<HSWSTnSongSelectConfirmPush> OnHSWSTnSongSelectConfirmPush = static _ => { };
    /// <summary>
    /// An async handler comes back at its first await. The next push may then be raised before it
    /// has finished, and what it throws later no longer reaches the catch in Dispatch.
    /// </summary>
    public event Action<HSWSTfLiveGroupCreatePush> OnHSWSTfLiveGroupCreatePush = static _ => { };
    public event Action<HSWSTfLiveGroupEntryPush> OnHSWSTfLiveGroupEntryPush = static _ => { };
    public event Action<HSWSTfLiveGroupLeavePush> OnHSWSTfLiveGroupLeavePush = static _ => { };
    public event Action<HSWSTfLiveGroupOfferEndPush> OnHSWSTfLiveGroupOfferEndPush = static _ => { };
    public event Action<HSWSTfLiveGroupPrepEndPush> OnHSWSTfLiveGroupPrepEndPush = static _ => { };
    public event Action<HSWSTfLiveGroupPrepEndFinishPush> OnHSWSTfLiveGroupPrepEndFinishPush = static _ => { };

    /// <summary>
    /// Late answers end up here too. Say request 10 has timed out and its answer 11 arrives: no
    /// attempt waits for 11 any more, so Dispatch passes it on, and it is dropped because no case
    /// has that id.
    /// </summary>
    private protected override void Raise(int msgId, ByteString body)
    {
        // The cast accepts any number, also one the enum doesn't define. Without a default case
        // such an id falls through silently, with its body unparsed.
        switch ((HSCommon.HSWebSockMsgId)msgId)
        {
            case HSCommon.HSWebSockMsgId.HswsMemberAddPush:
                // The body is parsed before any handler runs. A malformed one throws
                // InvalidProtocolBufferException out of Raise, which Dispatch turns into a
                // warning; an empty one is valid and gives a message with default values.
                OnHSWSMemberAddPush(Read(HSWSMemberAddPush.Parser, body));
                break;
            case HSCommon.HSWebSockMsgId.HswsMemberDelPush:
                OnHSWSMemberDelPush(Read(HSWSMemberDelPush.Parser, body));
                break;
            case HSCommon.HSWebSockMsgId.HswsChatPush:
                // One frame is handed on per update, so a burst of 30 messages takes 30 updates to
                // be heard, and other pushes and answers queue behind it.
                OnHSWSChatPush(Read(HSWSChatPush.Parser, body));
                break;
            case HSCommon.HSWebSockMsgId.HswsPlayerInviteTeamPush:
                OnHSWSPlayerInviteTeamPush(Read(HSWSPlayerInviteTeamPush.Parser, body));
                break;
            case HSCommon.HSWebSockMsgId.HswsPlayerAvatarChangePush:
                OnHSWSPlayerAvatarChangePush(Read(HSWSPlayerAvatarChangePush.Parser, body));
                break;
            case HSCommon.HSWebSockMsgId.HswsPlayerNameChangePush:
                OnHSWSPlayerNameChangePush(Read(HSWSPlayerNameChangePush.Parser, body));
                break;
            case HSCommon.HSWebSockMsgId.HswsTeamBreakPush:
                OnHSWSTeamBreakPush(Read(HSWSTeamBreakPush.Parser, body));
                break;
            case HSCommon.HSWebSockMsgId.HswsPlayerFrameItemChangePush:
                OnHSWSPlayerFrameItemChangePush(Read(HSWSPlayerFrameItemChangePush.Parser, body));
                break;
            case HSCommon.HSWebSockMsgId.HswsProfileLabelSettingPush:
                OnHSWSProfileLabelSettingPush(Read(HSWSProfileLabelSettingPush.Parser, body));
                break;
            case HSCommon.HSWebSockMsgId.HswsTnSongPrepPush:
                OnHSWSTnSongPrepPush(Read(HSWSTnSongPrepPush.Parser, body));
                break;
            case HSCommon.HSWebSockMsgId.HswsTnSongPrepCancelPush:
                OnHSWSTnSongPrepCancelPush(Read(HSWSTnSongPrepCancelPush.Parser, body));
                break;
            case HSCommon.HSWebSockMsgId.HswsTnSongSelectPush:
                OnHSWSTnSongSelectPush(Read(HSWSTnSongSelectPush.Parser, body));
                break;
            case HSCommon.HSWebSockMsgId.HswsTnSongSelectFinishPush:
                // The compiler checks that parser and event fit together, but not that they fit
                // the case label. Under a wrong label the bytes might still parse, as protobuf
                // doesn't carry the message's type.
                OnHSWSTnSongSelectFinishPush(Read(HSWSTnSongSelectFinishPush.Parser, body));
                break;
            case HSCommon.HSWebSockMsgId.HswsTnSongLivePrepPush:
                OnHSWSTnSongLivePrepPush(Read(HSWSTnSongLivePrepPush.Parser, body));
                break;
            case HSCommon.HSWebSockMsgId.HswsTnSongLivePrepFinishPush:
                OnHSWSTnSongLivePrepFinishPush(Read(HSWSTnSongLivePrepFinishPush.Parser, body));
                break;
            case HSCommon.HSWebSockMsgId.HswsTnHomeBackPush:
                OnHSWSTnHomeBackPush(Read(HSWSTnHomeBackPush.Parser, body));
                break;
            case HSCommon.HSWebSockMsgId.HswsTnSongSelectConfirmStartPush:
                OnHSWSTnSongSelectConfirmStartPush(Read(HSWSTnSongSelectConfirmStartPush.Parser, body));
                break;
            case HSCommon.HSWebSockMsgId.HswsTnSongSelectConfirmPush:
                OnHSWSTnSongSelectConfirmPush(Read(HSWSTnSongSelectConfirmPush.Parser, body));
                break;
            case HSCommon.HSWebSockMsgId.HswsTfLiveGroupCreatePush:
                OnHSWSTfLiveGroupCreatePush(Read(HSWSTfLiveGroupCreatePush.Parser, body));
                break;
            case HSCommon.HSWebSockMsgId.HswsTfLiveGroupEntryPush:
                OnHSWSTfLiveGroupEntryPush(Read(HSWSTfLiveGroupEntryPush.Parser, body));
                break;
            case HSCommon.HSWebSockMsgId.HswsTfLiveGroupLeavePush:
                // A push that was already queued is still raised after its connection is lost, so
                // it can be heard later than OnDisConnect.
                OnHSWSTfLiveGroupLeavePush(Read(HSWSTfLiveGroupLeavePush.Parser, body));
                break;
            case HSCommon.HSWebSockMsgId.HswsTfLiveGroupOfferEndPush:
                OnHSWSTfLiveGroupOfferEndPush(Read(HSWSTfLiveGroupOfferEndPush.Parser, body));
                break;
            case HSCommon.HSWebSockMsgId.HswsTfLiveGroupPrepEndPush:
                OnHSWSTfLiveGroupPrepEndPush(Read(HSWSTfLiveGroupPrepEndPush.Parser, body));
                break;
            // A new push needs its event and its case here; without the case it is dropped and
            // nothing is logged.
            case HSCommon.HSWebSockMsgId.HswsTfLiveGroupPrepEndFinishPush:
                OnHSWSTfLiveGroupPrepEndFinishPush(Read(HSWSTfLiveGroupPrepEndFinishPush.Parser, body));
                break;
        }
    }
}
