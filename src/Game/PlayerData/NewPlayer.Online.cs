using PBAApiPlayerAssets;
using PBAApiPlayerNameReg;
using PBAApiTutorialClear;
using R3;
using Tempolane.Engine;
using Vay.Network;

namespace Vay;

public static partial class NewPlayer
{
    static NewPlayer() => Statics.OnReset(() => OnlineName = null);

    /// <summary>The name to register in place of a random one.</summary>
    internal static string? OnlineName { get; set; }

    /// <summary>The same through a server. A name that the account already has is kept.</summary>
    private static async Task<bool> PrepareOnlineAsync()
    {
        var http = GameHttp.I;
        if (PlayerController.PlayerName == "")
        {
            if (await http.Send(new PBAApiPlayerNameRegReq { PlayerName = OnlineName ?? PickName() }) is not { Succeeded: true } named)
            {
                return false;
            }

            PlayerController.PlayerName = named.Resp.RegPlayerName;
        }

        if (!(await http.Send(new PBAApiTutorialClearReq { TutorialIdList = { Enum.GetValues<TutorialID>().Select(id => (int)id) } })).Succeeded
            || await http.Send(new PBAApiPlayerAssetsReq { ReqPlayerAssetsTypeList = { ReqPlayerAssetsType.Card } }) is not { Succeeded: true } assets)
        {
            return false;
        }

        foreach (var (place, card) in (assets.Resp.PlayerCardInfo?.CardInfoList ?? []).Take(DeckDataEntity.DeckSize).Index())
        {
            DeckDataModel.Get().GetDeck()[place] = card.CardInfoId;
        }

        SavedAccountInfoModel.Get().acceptFlag = true;
        var player = PlayerController.Player;
        return await player.PlayerDataAccessorUseCase.SaveLocalPlayerData(player.DeckDataUseCase, player.SavedAccountInfoUseCase).LastAsync();
    }
}
