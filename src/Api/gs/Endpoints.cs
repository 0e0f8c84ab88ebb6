// Every endpoint of the game API, one line each.
using Vay.Network;

// Login and account
namespace PBApiAccessPoint { [Endpoint("0101")] partial class PBApiAccessPointReq : IApiRequest<PBApiAccessPointResp>; }
namespace PBApiLogin { [Endpoint("0102")] partial class PBApiLoginReq : IApiRequest<PBApiLoginResp>; }
namespace PBApiDeviceChange { [Endpoint("0103")] partial class PBApiDeviceChangeReq : IApiRequest<PBApiDeviceChangeResp>; }
namespace PBAApiClientLog { [Endpoint("0104", JudgesResult = false)] partial class PBAApiClientLogReq : IApiRequest<PBAApiClientLogResp>; }
namespace PBApiPlatformAuthPrep { [Endpoint("0111")] partial class PBApiPlatformAuthPrepReq : IApiRequest<PBApiPlatformAuthPrepResp>; }
namespace PBApiPlatformAuth { [Endpoint("0112")] partial class PBApiPlatformAuthReq : IApiRequest<PBApiPlatformAuthResp>; }
namespace PBAApiPlatformReg { [Endpoint("0113")] partial class PBAApiPlatformRegReq : IApiRequest<PBAApiPlatformRegResp>; }
namespace PBAApiPlatformRemove { [Endpoint("0114")] partial class PBAApiPlatformRemoveReq : IApiRequest<PBAApiPlatformRemoveResp>; }
namespace PBAApiPlatformStatus { [Endpoint("0115", JudgesResult = false)] partial class PBAApiPlatformStatusReq : IApiRequest<PBAApiPlatformStatusResp>; }
namespace PBAApiMasterData { [Endpoint("0191", JudgesResult = false)] partial class PBAApiMasterDataReq : IApiRequest<PBAApiMasterDataResp>; }

// Player
namespace PBAApiPlayerParam { [Endpoint("0201", JudgesResult = false)] partial class PBAApiPlayerParamReq : IApiRequest<PBAApiPlayerParamResp>; }
namespace PBAApiPlayerAssets { [Endpoint("0202", JudgesResult = false)] partial class PBAApiPlayerAssetsReq : IApiRequest<PBAApiPlayerAssetsResp>; }
namespace PBAApiPlayerAssetsUpdate { [Endpoint("0203", JudgesResult = false)] partial class PBAApiPlayerAssetsUpdateReq : IApiRequest<PBAApiPlayerAssetsUpdateResp>; }
namespace PBAApiPlayerNameReg { [Endpoint("0211")] partial class PBAApiPlayerNameRegReq : IApiRequest<PBAApiPlayerNameRegResp>; }
namespace PBAApiPlayerNameChange { [Endpoint("0212")] partial class PBAApiPlayerNameChangeReq : IApiRequest<PBAApiPlayerNameChangeResp>; }
namespace PBAApiPlayerSelfMessageReg { [Endpoint("0213")] partial class PBAApiPlayerSelfMessageRegReq : IApiRequest<PBAApiPlayerSelfMessageRegResp>; }
namespace PBAApiPlayerNameChangeCheck { [Endpoint("0214")] partial class PBAApiPlayerNameChangeCheckReq : IApiRequest<PBAApiPlayerNameChangeCheckResp>; }
namespace PBAApiPlayerNoticeTokenSet { [Endpoint("0221")] partial class PBAApiPlayerNoticeTokenSetReq : IApiRequest<PBAApiPlayerNoticeTokenSetResp>; }
namespace PBAApiPlayerSearchRecommend { [Endpoint("0231", JudgesResult = false)] partial class PBAApiPlayerSearchRecommendReq : IApiRequest<PBAApiPlayerSearchRecommendResp>; }
namespace PBAApiPlayerSearch { [Endpoint("0232", JudgesResult = false)] partial class PBAApiPlayerSearchReq : IApiRequest<PBAApiPlayerSearchResp>; }
namespace PBAApiPlayLog { [Endpoint("0241", JudgesResult = false)] partial class PBAApiPlayLogReq : IApiRequest<PBAApiPlayLogResp>; }
namespace PBAApiPlayLogSong { [Endpoint("0242", JudgesResult = false)] partial class PBAApiPlayLogSongReq : IApiRequest<PBAApiPlayLogSongResp>; }
namespace PBAApiProfile { [Endpoint("0251", JudgesResult = false)] partial class PBAApiProfileReq : IApiRequest<PBAApiProfileResp>; }
namespace PBAApiProfileLabelSetting { [Endpoint("0252")] partial class PBAApiProfileLabelSettingReq : IApiRequest<PBAApiProfileLabelSettingResp>; }
namespace PBAApiProfileVisitor { [Endpoint("0253", JudgesResult = false)] partial class PBAApiProfileVisitorReq : IApiRequest<PBAApiProfileVisitorResp>; }
namespace PBAApiProfileMiniList { [Endpoint("0254")] partial class PBAApiProfileMiniListReq : IApiRequest<PBAApiProfileMiniListResp>; }
namespace PBAApiProfileMiniListEncount { [Endpoint("0255", JudgesResult = false)] partial class PBAApiProfileMiniListEncountReq : IApiRequest<PBAApiProfileMiniListEncountResp>; }
namespace PBAApiPresentBoxList { [Endpoint("0261", JudgesResult = false)] partial class PBAApiPresentBoxListReq : IApiRequest<PBAApiPresentBoxListResp>; }
namespace PBAApiPresentBoxOpen { [Endpoint("0262", JudgesResult = false)] partial class PBAApiPresentBoxOpenReq : IApiRequest<PBAApiPresentBoxOpenResp>; }
namespace PBAApiInformationRead { [Endpoint("0271")] partial class PBAApiInformationReadReq : IApiRequest<PBAApiInformationReadResp>; }
namespace PBAApiBoostPointBuy { [Endpoint("0272")] partial class PBAApiBoostPointBuyReq : IApiRequest<PBAApiBoostPointBuyResp>; }
namespace PBAApiTutorialClear { [Endpoint("0273")] partial class PBAApiTutorialClearReq : IApiRequest<PBAApiTutorialClearResp>; }

// Purchases
namespace PBAApiPurchaseAgeType { [Endpoint("0301", JudgesResult = false)] partial class PBAApiPurchaseAgeTypeReq : IApiRequest<PBAApiPurchaseAgeTypeResp>; }
namespace PBAApiPurchaseCheckMonthly { [Endpoint("0302", JudgesResult = false)] partial class PBAApiPurchaseCheckMonthlyReq : IApiRequest<PBAApiPurchaseCheckMonthlyResp>; }
namespace PBAApiPurchaseStart { [Endpoint("0303")] partial class PBAApiPurchaseStartReq : IApiRequest<PBAApiPurchaseStartResp>; }
namespace PBAApiPurchaseCancel { [Endpoint("0304", JudgesResult = false)] partial class PBAApiPurchaseCancelReq : IApiRequest<PBAApiPurchaseCancelResp>; }
namespace PBAApiPurchaseFinish { [Endpoint("0305", JudgesResult = false)] partial class PBAApiPurchaseFinishReq : IApiRequest<PBAApiPurchaseFinishResp>; }
namespace PBAApiPurchaseResend { [Endpoint("0306")] partial class PBAApiPurchaseResendReq : IApiRequest<PBAApiPurchaseResendResp>; }

// Songs, story, store and cards
namespace PBAApiSongConfigGet { [Endpoint("0401", JudgesResult = false)] partial class PBAApiSongConfigGetReq : IApiRequest<PBAApiSongConfigGetResp>; }
namespace PBAApiSongFavorite { [Endpoint("0402")] partial class PBAApiSongFavoriteReq : IApiRequest<PBAApiSongFavoriteResp>; }
namespace PBAApiSongOpen { [Endpoint("0403")] partial class PBAApiSongOpenReq : IApiRequest<PBAApiSongOpenResp>; }
namespace PBAApiSongAutoSelect { [Endpoint("0404")] partial class PBAApiSongAutoSelectReq : IApiRequest<PBAApiSongAutoSelectResp>; }
namespace PBAApiStoryRead { [Endpoint("0411")] partial class PBAApiStoryReadReq : IApiRequest<PBAApiStoryReadResp>; }
namespace PBAApiStoreGoodsBuy { [Endpoint("0421")] partial class PBAApiStoreGoodsBuyReq : IApiRequest<PBAApiStoreGoodsBuyResp>; }
namespace PBAApiAvatarBirthdayReg { [Endpoint("0431")] partial class PBAApiAvatarBirthdayRegReq : IApiRequest<PBAApiAvatarBirthdayRegResp>; }
namespace PBAApiAvatarChange { [Endpoint("0432")] partial class PBAApiAvatarChangeReq : IApiRequest<PBAApiAvatarChangeResp>; }
namespace PBAApiAvatarPartsBuy { [Endpoint("0433")] partial class PBAApiAvatarPartsBuyReq : IApiRequest<PBAApiAvatarPartsBuyResp>; }
namespace PBAApiCardLevelUp { [Endpoint("0441")] partial class PBAApiCardLevelUpReq : IApiRequest<PBAApiCardLevelUpResp>; }
namespace PBAApiCardLimitBreak { [Endpoint("0442")] partial class PBAApiCardLimitBreakReq : IApiRequest<PBAApiCardLimitBreakResp>; }
namespace PBAApiCardLuckGrow { [Endpoint("0443")] partial class PBAApiCardLuckGrowReq : IApiRequest<PBAApiCardLuckGrowResp>; }
namespace PBAApiCardInfoChange { [Endpoint("0444")] partial class PBAApiCardInfoChangeReq : IApiRequest<PBAApiCardInfoChangeResp>; }
namespace PBAApiDeckRecommend { [Endpoint("0451")] partial class PBAApiDeckRecommendReq : IApiRequest<PBAApiDeckRecommendResp>; }
namespace PBAApiMissionCountUpdate { [Endpoint("0461")] partial class PBAApiMissionCountUpdateReq : IApiRequest<PBAApiMissionCountUpdateResp>; }
namespace PBAApiMissionRandomChange { [Endpoint("0462")] partial class PBAApiMissionRandomChangeReq : IApiRequest<PBAApiMissionRandomChangeResp>; }
namespace PBAApiMissionRead { [Endpoint("0463")] partial class PBAApiMissionReadReq : IApiRequest<PBAApiMissionReadResp>; }
namespace PBAApiMissionRewardGet { [Endpoint("0464", JudgesResult = false)] partial class PBAApiMissionRewardGetReq : IApiRequest<PBAApiMissionRewardGetResp>; }
namespace PBAApiLogboReserveReg { [Endpoint("0471")] partial class PBAApiLogboReserveRegReq : IApiRequest<PBAApiLogboReserveRegResp>; }
namespace PBAApiGachaPlay { [Endpoint("0481")] partial class PBAApiGachaPlayReq : IApiRequest<PBAApiGachaPlayResp>; }
namespace PBAApiGachaRate { [Endpoint("0482", JudgesResult = false)] partial class PBAApiGachaRateReq : IApiRequest<PBAApiGachaRateResp>; }
namespace PBAApiGachaPointTrade { [Endpoint("0483")] partial class PBAApiGachaPointTradeReq : IApiRequest<PBAApiGachaPointTradeResp>; }
namespace PBAApiGachaPlayRelot { [Endpoint("0484")] partial class PBAApiGachaPlayRelotReq : IApiRequest<PBAApiGachaPlayRelotResp>; }
namespace PBAApiFrameItemSet { [Endpoint("0491")] partial class PBAApiFrameItemSetReq : IApiRequest<PBAApiFrameItemSetResp>; }

// Social
namespace PBAApiFollowList { [Endpoint("0501")] partial class PBAApiFollowListReq : IApiRequest<PBAApiFollowListResp>; }
namespace PBAApiFollowReg { [Endpoint("0502")] partial class PBAApiFollowRegReq : IApiRequest<PBAApiFollowRegResp>; }
namespace PBAApiFollowRemove { [Endpoint("0503")] partial class PBAApiFollowRemoveReq : IApiRequest<PBAApiFollowRemoveResp>; }
namespace PBAApiFollowFavorite { [Endpoint("0504")] partial class PBAApiFollowFavoriteReq : IApiRequest<PBAApiFollowFavoriteResp>; }
namespace PBAApiFollowInfoList { [Endpoint("0505")] partial class PBAApiFollowInfoListReq : IApiRequest<PBAApiFollowInfoListResp>; }
namespace PBAApiFollowerProfileList { [Endpoint("0506")] partial class PBAApiFollowerProfileListReq : IApiRequest<PBAApiFollowerProfileListResp>; }
namespace PBAApiFollowProfileList { [Endpoint("0507")] partial class PBAApiFollowProfileListReq : IApiRequest<PBAApiFollowProfileListResp>; }
namespace PBAApiFollowerCount { [Endpoint("0508", JudgesResult = false)] partial class PBAApiFollowerCountReq : IApiRequest<PBAApiFollowerCountResp>; }
namespace PBAApiFollowSortList { [Endpoint("0509")] partial class PBAApiFollowSortListReq : IApiRequest<PBAApiFollowSortListResp>; }
namespace PBAApiTweetList { [Endpoint("0511")] partial class PBAApiTweetListReq : IApiRequest<PBAApiTweetListResp>; }
namespace PBAApiTweet { [Endpoint("0512")] partial class PBAApiTweetReq : IApiRequest<PBAApiTweetResp>; }
namespace PBAApiTweetBadReputation { [Endpoint("0513", JudgesResult = false)] partial class PBAApiTweetBadReputationReq : IApiRequest<PBAApiTweetBadReputationResp>; }
namespace PBAApiBlockList { [Endpoint("0521")] partial class PBAApiBlockListReq : IApiRequest<PBAApiBlockListResp>; }
namespace PBAApiBlockReg { [Endpoint("0522")] partial class PBAApiBlockRegReq : IApiRequest<PBAApiBlockRegResp>; }
namespace PBAApiBlockRemove { [Endpoint("0523")] partial class PBAApiBlockRemoveReq : IApiRequest<PBAApiBlockRemoveResp>; }
namespace PBAApiBlockProfileList { [Endpoint("0524")] partial class PBAApiBlockProfileListReq : IApiRequest<PBAApiBlockProfileListResp>; }
namespace PBAApiChatMute { [Endpoint("0531")] partial class PBAApiChatMuteReq : IApiRequest<PBAApiChatMuteResp>; }
namespace PBAApiFriendCodeInput { [Endpoint("0541")] partial class PBAApiFriendCodeInputReq : IApiRequest<PBAApiFriendCodeInputResp>; }
namespace PBAApiFriendCodeChange { [Endpoint("0542")] partial class PBAApiFriendCodeChangeReq : IApiRequest<PBAApiFriendCodeChangeResp>; }
namespace PBAApiReplayList { [Endpoint("0551")] partial class PBAApiReplayListReq : IApiRequest<PBAApiReplayListResp>; }
namespace PBAApiReplayDataGet { [Endpoint("0552")] partial class PBAApiReplayDataGetReq : IApiRequest<PBAApiReplayDataGetResp>; }
namespace PBAApiReplaySongDataGet { [Endpoint("0553")] partial class PBAApiReplaySongDataGetReq : IApiRequest<PBAApiReplaySongDataGetResp>; }
namespace PBAApiHeroMedalUse { [Endpoint("0561")] partial class PBAApiHeroMedalUseReq : IApiRequest<PBAApiHeroMedalUseResp>; }
namespace PBAApiHeroFavoGet { [Endpoint("0562", JudgesResult = false)] partial class PBAApiHeroFavoGetReq : IApiRequest<PBAApiHeroFavoGetResp>; }
namespace PBAApiSupportInfo { [Endpoint("0571", JudgesResult = false)] partial class PBAApiSupportInfoReq : IApiRequest<PBAApiSupportInfoResp>; }
namespace PBAApiSupportCodeIssuance { [Endpoint("0572")] partial class PBAApiSupportCodeIssuanceReq : IApiRequest<PBAApiSupportCodeIssuanceResp>; }
namespace PBAApiSupportReg { [Endpoint("0573")] partial class PBAApiSupportRegReq : IApiRequest<PBAApiSupportRegResp>; }
namespace PBAApiSupportRemove { [Endpoint("0574")] partial class PBAApiSupportRemoveReq : IApiRequest<PBAApiSupportRemoveResp>; }
namespace PBAApiSupportRegConfirm { [Endpoint("0575")] partial class PBAApiSupportRegConfirmReq : IApiRequest<PBAApiSupportRegConfirmResp>; }

// Server services
namespace PBAApiServerTimeGet { [Endpoint("0601", JudgesResult = false)] partial class PBAApiServerTimeGetReq : IApiRequest<PBAApiServerTimeGetResp>; }
namespace PBAApiHomePrep { [Endpoint("0602")] partial class PBAApiHomePrepReq : IApiRequest<PBAApiHomePrepResp>; }
namespace PBAApiMatchingPrep { [Endpoint("0603")] partial class PBAApiMatchingPrepReq : IApiRequest<PBAApiMatchingPrepResp>; }
namespace PBAApiTeamCreate { [Endpoint("0611")] partial class PBAApiTeamCreateReq : IApiRequest<PBAApiTeamCreateResp>; }
namespace PBAApiDeviceChangeCodeIssuance { [Endpoint("0621", JudgesResult = false)] partial class PBAApiDeviceChangeCodeIssuanceReq : IApiRequest<PBAApiDeviceChangeCodeIssuanceResp>; }
namespace PBAApiTwitterAccountReg { [Endpoint("0641")] partial class PBAApiTwitterAccountRegReq : IApiRequest<PBAApiTwitterAccountRegResp>; }
namespace PBAApiTwitterAccountRemove { [Endpoint("0642")] partial class PBAApiTwitterAccountRemoveReq : IApiRequest<PBAApiTwitterAccountRemoveResp>; }
namespace PBAApiTwitterAccountGet { [Endpoint("0643")] partial class PBAApiTwitterAccountGetReq : IApiRequest<PBAApiTwitterAccountGetResp>; }

// Events
namespace PBAApiEventPointRewardGet { [Endpoint("0701", JudgesResult = false)] partial class PBAApiEventPointRewardGetReq : IApiRequest<PBAApiEventPointRewardGetResp>; }
namespace PBAApiEventProgress { [Endpoint("0702")] partial class PBAApiEventProgressReq : IApiRequest<PBAApiEventProgressResp>; }
namespace PBAApiEventTopView { [Endpoint("0703")] partial class PBAApiEventTopViewReq : IApiRequest<PBAApiEventTopViewResp>; }
namespace PBAApiEventRankingSelf { [Endpoint("0704")] partial class PBAApiEventRankingSelfReq : IApiRequest<PBAApiEventRankingSelfResp>; }
namespace PBAApiEventRankingFollow { [Endpoint("0705")] partial class PBAApiEventRankingFollowReq : IApiRequest<PBAApiEventRankingFollowResp>; }
namespace PBAApiEventRankingRank { [Endpoint("0706")] partial class PBAApiEventRankingRankReq : IApiRequest<PBAApiEventRankingRankResp>; }
namespace PBAApiEventRankingViewData { [Endpoint("0707")] partial class PBAApiEventRankingViewDataReq : IApiRequest<PBAApiEventRankingViewDataResp>; }
namespace PBAApiEventRankingPastList { [Endpoint("0708", JudgesResult = false)] partial class PBAApiEventRankingPastListReq : IApiRequest<PBAApiEventRankingPastListResp>; }

// Information and notices
namespace PBApiInfomationTable { [Endpoint("0801", JudgesResult = false)] partial class PBApiInfomationTableReq : IApiRequest<PBApiInfomationTableResp>; }
namespace PBApiInfoRotationTable { [Endpoint("0802", JudgesResult = false)] partial class PBApiInfoRotationTableReq : IApiRequest<PBApiInfoRotationTableResp>; }
namespace PBAApiInformationTable { [Endpoint("0803")] partial class PBAApiInformationTableReq : IApiRequest<PBAApiInformationTableResp>; }
namespace PBAApiInfoRotationTable { [Endpoint("0804")] partial class PBAApiInfoRotationTableReq : IApiRequest<PBAApiInfoRotationTableResp>; }
namespace PBAApiNoticeImage { [Endpoint("0805", JudgesResult = false)] partial class PBAApiNoticeImageReq : IApiRequest<PBAApiNoticeImageResp>; }
namespace PBAApiNoticeImageOne { [Endpoint("0806", JudgesResult = false)] partial class PBAApiNoticeImageOneReq : IApiRequest<PBAApiNoticeImageOneResp>; }
namespace PBAApiPushTable { [Endpoint("0807")] partial class PBAApiPushTableReq : IApiRequest<PBAApiPushTableResp>; }

// Score ranking
namespace PBAApiScoreRankingStart { [Endpoint("0901")] partial class PBAApiScoreRankingStartReq : IApiRequest<PBAApiScoreRankingStartResp>; }
namespace PBAApiScoreRankingRetire { [Endpoint("0902")] partial class PBAApiScoreRankingRetireReq : IApiRequest<PBAApiScoreRankingRetireResp>; }
namespace PBAApiScoreRankingRetry { [Endpoint("0903")] partial class PBAApiScoreRankingRetryReq : IApiRequest<PBAApiScoreRankingRetryResp>; }
namespace PBAApiScoreRankingResult { [Endpoint("0904")] partial class PBAApiScoreRankingResultReq : IApiRequest<PBAApiScoreRankingResultResp>; }
namespace PBAApiScoreRankingHighScore { [Endpoint("0905")] partial class PBAApiScoreRankingHighScoreReq : IApiRequest<PBAApiScoreRankingHighScoreResp>; }
namespace PBAApiScoreRankingReplayList { [Endpoint("0906")] partial class PBAApiScoreRankingReplayListReq : IApiRequest<PBAApiScoreRankingReplayListResp>; }
namespace PBAApiScoreRankingReplayDataGet { [Endpoint("0907")] partial class PBAApiScoreRankingReplayDataGetReq : IApiRequest<PBAApiScoreRankingReplayDataGetResp>; }

// Automatic lives
namespace PBAApiLiveAutoCountSet { [Endpoint("1001")] partial class PBAApiLiveAutoCountSetReq : IApiRequest<PBAApiLiveAutoCountSetResp>; }
namespace PBAApiLiveAutoCountGet { [Endpoint("1002")] partial class PBAApiLiveAutoCountGetReq : IApiRequest<PBAApiLiveAutoCountGetResp>; }

// The player's whole data, for the local copy
namespace PBAApiFollowProfileAll { [Endpoint("2001")] partial class PBAApiFollowProfileAllReq : IApiRequest<PBAApiFollowProfileAllResp>; }
namespace PBAApiPlayLogSongAll { [Endpoint("2002")] partial class PBAApiPlayLogSongAllReq : IApiRequest<PBAApiPlayLogSongAllResp>; }
namespace PBAApiSongConfigAllGet { [Endpoint("2003")] partial class PBAApiSongConfigAllGetReq : IApiRequest<PBAApiSongConfigAllGetResp>; }
