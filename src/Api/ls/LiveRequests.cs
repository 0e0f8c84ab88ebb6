// Every request that the live socket sends. Its message id has the same name.
using Vay.Network;

// Answered
namespace LSRoomEntry { partial class LSWSRoomEntryReq : ILiveRequest<LSWSRoomEntryResp>; }
namespace LSHealthCheck { partial class LSWSHealthCheckReq : ILiveRequest<LSWSHealthCheckResp>; }
namespace LSRoomEntryFinish { partial class LSWSRoomEntryFinishReq : ILiveRequest<LSWSRoomEntryFinishResp>; }
namespace LSLiveFinish { partial class LSWSLiveFinishReq : ILiveRequest<LSWSLiveFinishResp>; }
namespace LSLiveResult { partial class LSWSLiveResultReq : ILiveRequest<LSWSLiveResultResp>; }
namespace LSLiveFavo { partial class LSWSLiveFavoReq : ILiveRequest<LSWSLiveFavoResp>; }
namespace LSRoomEntryLoadEnd { partial class LSWSRoomEntryLoadEndReq : ILiveRequest<LSWSRoomEntryLoadEndResp>; }
namespace LSRoomCostumeLoadEnd { partial class LSWSRoomCostumeLoadEndReq : ILiveRequest<LSWSRoomCostumeLoadEndResp>; }
namespace LSRoomReconnect { partial class LSWSRoomReconnectReq : ILiveRequest<LSWSRoomReconnectResp>; }

// Never answered
namespace LSChat { partial class LSWSChatReq : ILiveReport; }
namespace LSLiveIGScoreShare { partial class LSWSLiveIGScoreShareReq : ILiveReport; }
namespace LSLiveIGSkillInvoke { partial class LSWSLiveIGSkillInvokeReq : ILiveReport; }
namespace LSLiveIGFeverScore { partial class LSWSLiveIGFeverScoreReq : ILiveReport; }
namespace LSLiveIGBestPlayer { partial class LSWSLiveIGBestPlayerReq : ILiveReport; }
