/*
 * Fills the player's models during the start, in two steps that give true on success and false
 * when the server request fails. InitializeNetworkForRegisteredPlayerAsync runs the parameter step
 * first, for level, experience, money, membership dates and name, and then the assets step, for
 * items, cards, songs, stories, heroes and the like. Both steps use the same apply methods online
 * and offline: offline the first builds its response from stored documents, and the second passes
 * an empty one. A false stops the sequence, and the caller turns it into an error that names the
 * step.
 */
using PBAApiPlayerAssets;
using PBAApiPlayerParam;
using Vay.Network;

namespace Vay.Initialize;

// The steps that fill the player's models: from the server, or offline from the local store.
public sealed partial class ZRNInitializeSceneController
{
    private static async Task<bool> SendAPI_PlayerParamAsync(CancellationToken cancellationToken)
    {
        if (DebugSettingsAsset.IsOffline)
        {
            ApplyParameters(ReadStoredParameters());
        }
        else
        {
            var result = await GameHttp.I.Send(new PBAApiPlayerParamReq(), cancellationToken: cancellationToken);
            if (!result.Succeeded)
            {
                return false;
            }

            ApplyParameters(result.Resp);
            // The response from ReadStoredParameters carries no boost or auto song values, so only
            // a server's answer is applied here.
            ApplyRecoveries(result.Resp);
        }

        var config = ConfigDataModel.Get();
        // Both paths end here, so streamer mode is off after each start, whatever the config held
        // before. The screen lock follows the player's own setting.
        config.StreamerMode = false;
        ScreenUtility.SetLock(config.FixDisplay);
        return true;
    }

    /// <summary>Offline there is neither money nor a membership.</summary>
    private static PBAApiPlayerParamResp ReadStoredParameters()
    {
        var param = ServerDataSave.GetDocument("PlayerParam");
        var profile = ServerDataSave.GetDocument("UserProfile").At("profileInfo");
        // Fields that are not set here, such as the money and the prime dates, keep their default
        // of 0, and ApplyParameters copies these zeros over what the model held. A document
        // without a playerLevel gives level 1.
        return new PBAApiPlayerParamResp
        {
            PlayerLevel = param.Int("playerLevel", 1),
            PlayerExp = param.Long("playerExp"),
            SelfMessage = profile.Text("selfMessage", JsonProfileInfo.DefaultSelfMessage),
            IsOfficial = profile.Bool("isOfficial"),
            PlayerName = profile.Text("playerName"),
        };
    }

    private static void ApplyParameters(PBAApiPlayerParamResp param)
    {
        var player = PlayerInfoModel.Get();
        player.Level = param.PlayerLevel;
        player.Exp = param.PlayerExp;
        player.MoneyStore = param.MoneyStore;
        player.MoneyFree = param.MoneyFree;
        player.SelfMessage = JsonProfileInfo.ShownSelfMessage(param.SelfMessage);
        player.PrimeStartDt = param.PrimeStartDt;
        player.PrimeEndDt = param.PrimeEndDt;
        player.PrimeNextLogboDt = param.PrimeNextLogboDt;
        player.IsOfficial = param.IsOfficial;
        PlayerController.PlayerName = param.PlayerName;
    }

    private static void ApplyRecoveries(PBAApiPlayerParamResp param)
    {
        var useCase = PlayerController.Player.PlayerInfoUseCase;
        BoostRecovery.Set(param.BoostPoint, param.BoostPointRecoveryDt);
        useCase.AutoSongDayCount = param.AutoSongDayCount;
        useCase.AutoSongNextRecoveryDt = TimeUtils.GetAppDtoFromUnixTime(param.AutoSongNextRecoveryDt);
    }

    private static async Task<bool> SendAPI_PlayerAssetsAsync(CancellationToken cancellationToken)
    {
        if (DebugSettingsAsset.IsOffline)
        {
            // Each model reads its own document of the local store.
            ApplyAssets(new PBAApiPlayerAssetsResp());
            return true;
        }

        var result = await GameHttp.I.Send(new PBAApiPlayerAssetsReq { ReqPlayerAssetsTypeList = { ReqPlayerAssetsType.All } }, cancellationToken: cancellationToken);
        if (!result.Succeeded)
        {
            return false;
        }

        ApplyAssets(result.Resp);
        // Runs after ApplyAssets, which fills PurchaseGoodsModel from the same store info, so that
        // the monthly counts are written last. A response without store info gives an empty list,
        // and the loop does nothing.
        foreach (var goods in result.Resp.PlayerStoreInfo?.GoodsInfoMonthList ?? [])
        {
            PurchaseGoodsModel.Get(goods.GoodsId).MonthBuyCount = (int)goods.BuyCount;
        }

        foreach (var goods in result.Resp.PlayerStoreInfo?.PurchaseGoodsInfoMonthList ?? [])
        {
            PurchaseGoodsModel.Get(goods.PurchaseGoodsId).MonthBuyCount = (int)goods.BuyCount;
        }

        return true;
    }

    /// <summary>The order matters: later models read earlier ones.</summary>
    private static void ApplyAssets(PBAApiPlayerAssetsResp assets)
    {
        var player = PlayerController.Player;
        player.TranslateFromServerData(assets.FavoInfo);
        // The empty response used offline has no chat info, so an empty object takes its place and
        // this call gets no null. The other fields are passed on as they are.
        player.TranslateFromServerData(assets.PlayerChatInfo ?? new PBCommonChat.PlayerChatInfo());
        ItemModel.TranslateFromServerData(assets.PlayerItemInfo);
        CardModel.TranslateFromServerData(assets.PlayerCardInfo);
        SongModel.TranslateFromServerData(assets.PlayerSongInfo, assets.PlayerSongHighScoreInfo);
        AvatarPartsModel.TranslateFromServerData(assets.PlayerAvatarPartsInfo);
        // The avatar belongs to the profile of PlayerController.PlayerId, so the login step must
        // have set that id before.
        ProfileModel.Get(PlayerController.PlayerId).Avatar.SetServerData(assets.AvatarInfo);
        ProfileLabelModel.TranslateFromServerData(assets.PlayerProfileLabelInfo);
        CostumeModel.TranslateFromServerData(assets.PlayerHeroCostumeInfo);
        StoryModel.TranslateFromServerData(assets.PlayerStoryInfo);
        HeroModel.TranslateFromServerData(assets.PlayerHeroInfo, assets.EventIdList);
        // Gacha records and store goods come from the server alone. Offline the empty response is
        // not applied to these models, so they keep what they hold.
        if (!DebugSettingsAsset.IsOffline)
        {
            GachaModel.TranslateFromServerData(assets.PlayerGachaRecordInfo);
            GachaPointGroupModel.TranslateFromServerData(assets.PlayerGachaRecordInfo);
            PurchaseGoodsModel.TranslateFromServerData(assets.PlayerStoreInfo);
        }

        TutorialModel.TranslateFromServerData(assets.PlayerTutorialInfo);
        NoteUIPatternModel.TranslateFromServerData(assets.PlayerNoteInfo);
    }
}
