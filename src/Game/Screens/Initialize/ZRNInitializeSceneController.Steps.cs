/*
 * Holds steps of the start that set the addresses, the login, the player's parameters and the
 * belongings. Each one checks IsOffline first: against a server it ends in OnlineStartMissing and
 * gives false, which the caller turns into an error for that step. Offline it sets its values at
 * once, from documents of ServerDataSave or by handing empty server data to the models, and gives
 * a finished task with true. The login has to come before the assets, because the avatar is looked
 * up by the player id that the login sets.
 */
using Tempolane.Engine;
using Vay.Net;
using Vay.Network;

namespace Vay.Initialize;

// The single steps of the start. Offline each reads the local store.
public sealed partial class ZRNInitializeSceneController
{
    /// <summary>Where pages and content come from. The game ships with its content, so that offline no host is named.</summary>
    private Task<bool> SendAPI_AccessPointAsync()
    {
        if (!DebugSettingsAsset.IsOffline)
        {
            return OnlineStartMissing();
        }

        ZrnNetworkManager.Instance.WebViewURL = "";
        ZrnNetworkManager.Instance.AssetBundleURL = "";
        return Task.FromResult(true);
    }

    private Task<bool> SendAPI_LoginAsync()
    {
        if (!DebugSettingsAsset.IsOffline)
        {
            return OnlineStartMissing();
        }

        var login = ServerDataSave.GetDocument("PlayerLogin");

        // The clock runs on the device's time at once; a time server may correct it later.
        GameHttp.I.TimeGet().Forget("Asking for the time");
        // The ids and the token are kept in more than one place: the request header and
        // PlayerController both hold the player and device ids, and the header and
        // VayServerManager both hold the token. A change to one has to reach the other.
        var header = GameHttp.I.AReqHeader;
        header.MyPlayerId = login.Long("playerId");
        header.DeviceId = login.Text("deviceId");
        header.Token = login.Text("token");
        PlayerController.PlayerId = login.Long("playerId");
        PlayerController.DeviceId = login.Text("deviceId");
        PlayerController.InquireId = login.Text("inquireId");
        // The name lies in the profile document, not in the login, and the dotted path reaches
        // into profileInfo. It is set this early because a restart skips the parameter step for a
        // player who is not registered.
        PlayerController.PlayerName = ServerDataSave.GetDocument("UserProfile").Text("profileInfo.playerName");
        PlayerInfoModel.Get().FriendCode = login.Text("friendCode");
        VayServerManager.Instance!.Token = login.Text("token");
        return Task.FromResult(true);
    }

    private static Task<bool> SendAPI_PlayerParamAsync(CancellationToken cancellationToken)
    {
        if (!DebugSettingsAsset.IsOffline)
        {
            return OnlineStartMissing();
        }

        // Copies the stored values straight into the models. A missing level counts as 1, and a
        // missing message becomes DefaultSelfMessage.
        var param = ServerDataSave.GetDocument("PlayerParam");
        var profile = ServerDataSave.GetDocument("UserProfile").At("profileInfo");
        var player = PlayerInfoModel.Get();
        player.Level = param.Int("playerLevel", 1);
        player.Exp = param.Long("playerExp");
        // Written as zeros on purpose: a restart happens within the same process, so the model
        // could still hold values from the run before.
        player.MoneyStore = player.MoneyFree = 0;
        player.SelfMessage = profile.Text("selfMessage", JsonProfileInfo.DefaultSelfMessage);
        player.PrimeStartDt = player.PrimeEndDt = player.PrimeNextLogboDt = 0;
        player.IsOfficial = profile.Bool("isOfficial");
        PlayerController.PlayerName = profile.Text("playerName");
        ConfigDataModel.Get().StreamerMode = false;
        return Task.FromResult(true);
    }

    /// <summary>Fills the models, each from its own file of the local store.</summary>
    private static Task<bool> SendAPI_PlayerAssetsAsync(CancellationToken cancellationToken)
    {
        if (!DebugSettingsAsset.IsOffline)
        {
            return OnlineStartMissing();
        }

        var player = PlayerController.Player;
        // Empty messages are passed, not null, because the content comes from the local store.
        // Keep the order of the calls, since later models read earlier ones: the heroes, for
        // instance, come after items, cards and costumes.
        player.TranslateFromServerData(new PBCommonFavo.FavoInfo());
        player.TranslateFromServerData(new PBCommonChat.PlayerChatInfo());
        ItemModel.TranslateFromServerData(new PBCommonItem.PlayerItemInfo());
        CardModel.TranslateFromServerData(new PBCommonCard.PlayerCardInfo());
        SongModel.TranslateFromServerData(new PBCommonSong.PlayerSongInfo(), new PBCommonHighScore.PlayerSongHighScoreInfo());
        AvatarPartsModel.TranslateFromServerData(new PBCommonAvatar.PlayerAvatarPartsInfo());
        ProfileModel.Get(PlayerController.PlayerId).Avatar.SetServerData(new PBCommonAvatar.AvatarInfo());
        ProfileLabelModel.TranslateFromServerData(new PBCommonProfile.PlayerProfileLabelInfo());
        CostumeModel.TranslateFromServerData(new PBCommonHero.PlayerHeroCostumeInfo());
        StoryModel.TranslateFromServerData(new PBCommonStory.PlayerStoryInfo());
        HeroModel.TranslateFromServerData(new PBCommonHero.PlayerHeroInfo(), []);
        TutorialModel.TranslateFromServerData(new PBCommonTutorial.PlayerTutorialInfo());
        NoteUIPatternModel.TranslateFromServerData(new PBCommonNote.PlayerNoteInfo());
        return Task.FromResult(true);
    }

    /// <summary>
    /// Gives false and throws nothing, so that the caller can name the step that failed: a false
    /// from SendAPI_LoginAsync, for example, becomes NetworkError.Code.Login.
    /// </summary>
    private static Task<bool> OnlineStartMissing()
    {
        Log.Error("The game cannot start against a server yet");
        return Task.FromResult(false);
    }
}
