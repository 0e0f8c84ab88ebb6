// Every request that the home socket sends. Its message id has the same name.
using Vay.Network;

// Answered
namespace HSHealthCheck { partial class HSWSHealthCheckReq : IHomeRequest<HSWSHealthCheckResp>; }
namespace HSTeamEntry { partial class HSWSTeamEntryReq : IHomeRequest<HSWSTeamEntryResp>; }
namespace HSTeamLeave { partial class HSWSTeamLeaveReq : IHomeRequest<HSWSTeamLeaveResp>; }
namespace HSChat { partial class HSWSChatReq : IHomeRequest<HSWSChatResp>; }
namespace HSPlayerOnlineStatus { partial class HSWSPlayerOnlineStatusReq : IHomeRequest<HSWSPlayerOnlineStatusResp>; }
namespace HSPlayerInviteTeam { partial class HSWSPlayerInviteTeamReq : IHomeRequest<HSWSPlayerInviteTeamResp>; }
namespace HSPlayerAvatarChange { partial class HSWSPlayerAvatarChangeReq : IHomeRequest<HSWSPlayerAvatarChangeResp>; }
namespace HSPlayerNameChange { partial class HSWSPlayerNameChangeReq : IHomeRequest<HSWSPlayerNameChangeResp>; }
namespace HSPlayerFrameItemChange { partial class HSWSPlayerFrameItemChangeReq : IHomeRequest<HSWSPlayerFrameItemChangeResp>; }
namespace HSProfileLabelSetting { partial class HSWSProfileLabelSettingReq : IHomeRequest<HSWSProfileLabelSettingResp>; }
namespace HSTnSongSelect { partial class HSWSTnSongSelectReq : IHomeRequest<HSWSTnSongSelectResp>; }
namespace HSTnSongSelectConfirm { partial class HSWSTnSongSelectConfirmReq : IHomeRequest<HSWSTnSongSelectConfirmResp>; }
namespace HSTfLiveGroupCreate { partial class HSWSTfLiveGroupCreateReq : IHomeRequest<HSWSTfLiveGroupCreateResp>; }
namespace HSTfLiveGroupEntry { partial class HSWSTfLiveGroupEntryReq : IHomeRequest<HSWSTfLiveGroupEntryResp>; }
namespace HSTfLiveGroupLeave { partial class HSWSTfLiveGroupLeaveReq : IHomeRequest<HSWSTfLiveGroupLeaveResp>; }
namespace HSTfLiveGroupOfferEnd { partial class HSWSTfLiveGroupOfferEndReq : IHomeRequest<HSWSTfLiveGroupOfferEndResp>; }
namespace HSTfLiveGroupPrepEnd { partial class HSWSTfLiveGroupPrepEndReq : IHomeRequest<HSWSTfLiveGroupPrepEndResp>; }

// Never answered
namespace HSTnSongPrep { partial class HSWSTnSongPrepReq : IHomeReport; }
namespace HSTnSongPrepCancel { partial class HSWSTnSongPrepCancelReq : IHomeReport; }
namespace HSTnSongLivePrep { partial class HSWSTnSongLivePrepReq : IHomeReport; }
namespace HSTnHomeBack { partial class HSWSTnHomeBackReq : IHomeReport; }
