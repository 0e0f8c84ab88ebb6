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
    public event Action<HSWSMemberAddPush> OnHSWSMemberAddPush = static _ => { };
    public event Action<HSWSMemberDelPush> OnHSWSMemberDelPush = static _ => { };
    public event Action<HSWSChatPush> OnHSWSChatPush = static _ => { };
    public event Action<HSWSPlayerInviteTeamPush> OnHSWSPlayerInviteTeamPush = static _ => { };
    public event Action<HSWSPlayerAvatarChangePush> OnHSWSPlayerAvatarChangePush = static _ => { };
    public event Action<HSWSPlayerNameChangePush> OnHSWSPlayerNameChangePush = static _ => { };
    public event Action<HSWSTeamBreakPush> OnHSWSTeamBreakPush = static _ => { };
    public event Action<HSWSPlayerFrameItemChangePush> OnHSWSPlayerFrameItemChangePush = static _ => { };
    public event Action<HSWSProfileLabelSettingPush> OnHSWSProfileLabelSettingPush = static _ => { };
    public event Action<HSWSTnSongPrepPush> OnHSWSTnSongPrepPush = static _ => { };
    public event Action<HSWSTnSongPrepCancelPush> OnHSWSTnSongPrepCancelPush = static _ => { };
    public event Action<HSWSTnSongSelectPush> OnHSWSTnSongSelectPush = static _ => { };
    public event Action<HSWSTnSongSelectFinishPush> OnHSWSTnSongSelectFinishPush = static _ => { };
    public event Action<HSWSTnSongLivePrepPush> OnHSWSTnSongLivePrepPush = static _ => { };
    public event Action<HSWSTnSongLivePrepFinishPush> OnHSWSTnSongLivePrepFinishPush = static _ => { };
    public event Action<HSWSTnHomeBackPush> OnHSWSTnHomeBackPush = static _ => { };
    public event Action<HSWSTnSongSelectConfirmStartPush> OnHSWSTnSongSelectConfirmStartPush = static _ => { };
    public event Action<HSWSTnSongSelectConfirmPush> OnHSWSTnSongSelectConfirmPush = static _ => { };
    public event Action<HSWSTfLiveGroupCreatePush> OnHSWSTfLiveGroupCreatePush = static _ => { };
    public event Action<HSWSTfLiveGroupEntryPush> OnHSWSTfLiveGroupEntryPush = static _ => { };
    public event Action<HSWSTfLiveGroupLeavePush> OnHSWSTfLiveGroupLeavePush = static _ => { };
    public event Action<HSWSTfLiveGroupOfferEndPush> OnHSWSTfLiveGroupOfferEndPush = static _ => { };
    public event Action<HSWSTfLiveGroupPrepEndPush> OnHSWSTfLiveGroupPrepEndPush = static _ => { };
    public event Action<HSWSTfLiveGroupPrepEndFinishPush> OnHSWSTfLiveGroupPrepEndFinishPush = static _ => { };

    private protected override void Raise(int msgId, ByteString body)
    {
        switch ((HSCommon.HSWebSockMsgId)msgId)
        {
            case HSCommon.HSWebSockMsgId.HswsMemberAddPush:
                OnHSWSMemberAddPush(PlayerTexts.Cut(HSWSMemberAddPush.Parser.ParseFrom(body)));
                break;
            case HSCommon.HSWebSockMsgId.HswsMemberDelPush:
                OnHSWSMemberDelPush(PlayerTexts.Cut(HSWSMemberDelPush.Parser.ParseFrom(body)));
                break;
            case HSCommon.HSWebSockMsgId.HswsChatPush:
                OnHSWSChatPush(PlayerTexts.Cut(HSWSChatPush.Parser.ParseFrom(body)));
                break;
            case HSCommon.HSWebSockMsgId.HswsPlayerInviteTeamPush:
                OnHSWSPlayerInviteTeamPush(PlayerTexts.Cut(HSWSPlayerInviteTeamPush.Parser.ParseFrom(body)));
                break;
            case HSCommon.HSWebSockMsgId.HswsPlayerAvatarChangePush:
                OnHSWSPlayerAvatarChangePush(PlayerTexts.Cut(HSWSPlayerAvatarChangePush.Parser.ParseFrom(body)));
                break;
            case HSCommon.HSWebSockMsgId.HswsPlayerNameChangePush:
                OnHSWSPlayerNameChangePush(PlayerTexts.Cut(HSWSPlayerNameChangePush.Parser.ParseFrom(body)));
                break;
            case HSCommon.HSWebSockMsgId.HswsTeamBreakPush:
                OnHSWSTeamBreakPush(PlayerTexts.Cut(HSWSTeamBreakPush.Parser.ParseFrom(body)));
                break;
            case HSCommon.HSWebSockMsgId.HswsPlayerFrameItemChangePush:
                OnHSWSPlayerFrameItemChangePush(PlayerTexts.Cut(HSWSPlayerFrameItemChangePush.Parser.ParseFrom(body)));
                break;
            case HSCommon.HSWebSockMsgId.HswsProfileLabelSettingPush:
                OnHSWSProfileLabelSettingPush(PlayerTexts.Cut(HSWSProfileLabelSettingPush.Parser.ParseFrom(body)));
                break;
            case HSCommon.HSWebSockMsgId.HswsTnSongPrepPush:
                OnHSWSTnSongPrepPush(PlayerTexts.Cut(HSWSTnSongPrepPush.Parser.ParseFrom(body)));
                break;
            case HSCommon.HSWebSockMsgId.HswsTnSongPrepCancelPush:
                OnHSWSTnSongPrepCancelPush(PlayerTexts.Cut(HSWSTnSongPrepCancelPush.Parser.ParseFrom(body)));
                break;
            case HSCommon.HSWebSockMsgId.HswsTnSongSelectPush:
                OnHSWSTnSongSelectPush(PlayerTexts.Cut(HSWSTnSongSelectPush.Parser.ParseFrom(body)));
                break;
            case HSCommon.HSWebSockMsgId.HswsTnSongSelectFinishPush:
                OnHSWSTnSongSelectFinishPush(PlayerTexts.Cut(HSWSTnSongSelectFinishPush.Parser.ParseFrom(body)));
                break;
            case HSCommon.HSWebSockMsgId.HswsTnSongLivePrepPush:
                OnHSWSTnSongLivePrepPush(PlayerTexts.Cut(HSWSTnSongLivePrepPush.Parser.ParseFrom(body)));
                break;
            case HSCommon.HSWebSockMsgId.HswsTnSongLivePrepFinishPush:
                OnHSWSTnSongLivePrepFinishPush(PlayerTexts.Cut(HSWSTnSongLivePrepFinishPush.Parser.ParseFrom(body)));
                break;
            case HSCommon.HSWebSockMsgId.HswsTnHomeBackPush:
                OnHSWSTnHomeBackPush(PlayerTexts.Cut(HSWSTnHomeBackPush.Parser.ParseFrom(body)));
                break;
            case HSCommon.HSWebSockMsgId.HswsTnSongSelectConfirmStartPush:
                OnHSWSTnSongSelectConfirmStartPush(PlayerTexts.Cut(HSWSTnSongSelectConfirmStartPush.Parser.ParseFrom(body)));
                break;
            case HSCommon.HSWebSockMsgId.HswsTnSongSelectConfirmPush:
                OnHSWSTnSongSelectConfirmPush(PlayerTexts.Cut(HSWSTnSongSelectConfirmPush.Parser.ParseFrom(body)));
                break;
            case HSCommon.HSWebSockMsgId.HswsTfLiveGroupCreatePush:
                OnHSWSTfLiveGroupCreatePush(PlayerTexts.Cut(HSWSTfLiveGroupCreatePush.Parser.ParseFrom(body)));
                break;
            case HSCommon.HSWebSockMsgId.HswsTfLiveGroupEntryPush:
                OnHSWSTfLiveGroupEntryPush(PlayerTexts.Cut(HSWSTfLiveGroupEntryPush.Parser.ParseFrom(body)));
                break;
            case HSCommon.HSWebSockMsgId.HswsTfLiveGroupLeavePush:
                OnHSWSTfLiveGroupLeavePush(PlayerTexts.Cut(HSWSTfLiveGroupLeavePush.Parser.ParseFrom(body)));
                break;
            case HSCommon.HSWebSockMsgId.HswsTfLiveGroupOfferEndPush:
                OnHSWSTfLiveGroupOfferEndPush(PlayerTexts.Cut(HSWSTfLiveGroupOfferEndPush.Parser.ParseFrom(body)));
                break;
            case HSCommon.HSWebSockMsgId.HswsTfLiveGroupPrepEndPush:
                OnHSWSTfLiveGroupPrepEndPush(PlayerTexts.Cut(HSWSTfLiveGroupPrepEndPush.Parser.ParseFrom(body)));
                break;
            case HSCommon.HSWebSockMsgId.HswsTfLiveGroupPrepEndFinishPush:
                OnHSWSTfLiveGroupPrepEndFinishPush(PlayerTexts.Cut(HSWSTfLiveGroupPrepEndFinishPush.Parser.ParseFrom(body)));
                break;
        }
    }
}
